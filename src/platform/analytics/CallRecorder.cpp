/*
 * Turns a call into one JSON line and appends it to the service's file, after moving a full file
 * aside. The file is opened and closed within each call, and file errors are ignored, so a full
 * disk costs records but does not stop the game.
 */
#include "platform/analytics/CallRecorder.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"

namespace Platform {
namespace {

// Compared before a line is added, so a file of 524,287 bytes still takes one more line and ends
// up above the limit.
constexpr std::uintmax_t LargestFile = 512 * 1024;

nlohmann::ordered_json ToJson(const EventValue& value) {
    return std::visit(
        [](const auto& kind) -> nlohmann::ordered_json {
            // A missing value is written as null, so its name still shows in the line.
            if constexpr (std::is_same_v<std::decay_t<decltype(kind)>, std::monostate>) {
                return nullptr;
            } else {
                return kind;
            }
        },
        value.Get());
}

}  // namespace

void CallRecorder::Record(std::string_view call, std::string_view name, const EventParameters& parameters) const {
    nlohmann::ordered_json line;
    line["time"] = FormatTime(Clock::UtcNow(), "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", Culture::Invariant());
    line["call"] = call;
    if (!name.empty()) line["name"] = name;
    for (const auto& [parameter, value] : parameters)
        line["parameters"][parameter] = ToJson(value);

    const std::filesystem::path folder = std::filesystem::path(Device::DataFolder()) / "services";
    const std::filesystem::path file = folder / (_service + ".jsonl");
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    // On the first call there is no file: `file_size` then sets the error and the renaming is
    // skipped.
    if (const auto size = std::filesystem::file_size(file, ignored); !ignored && size >= LargestFile)
        std::filesystem::rename(file, folder / (_service + ".old.jsonl"), ignored);
    // Text that is not valid UTF-8 gets replacement characters; by default `dump` would throw.
    std::ofstream(file, std::ios::app) << line.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) << '\n';
}

}  // namespace Platform
