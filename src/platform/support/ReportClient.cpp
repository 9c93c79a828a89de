/*
 * Writes a player's report to disk as a folder of its own, after a simulated answer of the service
 * that may fail first. The sending coroutine picks a free folder name, stores the attachments and
 * writes the description only after all of them were stored.
 */
#include "platform/support/ReportClient.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "platform/base/PerRun.h"

namespace Platform {
namespace {

Behaviour& Shared() {
    static PerRun<Behaviour> behaviour;
    return behaviour.Get();
}

std::string FreeFolder() {
    const std::string path =
        Device::DataFolder() + "/reports/" + FormatTime(Clock::UtcNow(), "yyyy-MM-dd HH-mm-ss", Culture::Invariant());
    std::string free = path;
    // A second report within the same second gets " (2)" after its name, the next " (3)".
    for (int i = 2; std::filesystem::exists(free); ++i)
        free = path + " (" + std::to_string(i) + ")";
    return free;
}

void Store(const std::string& path, const std::string& content) {
    if (!Files::Write(path, content)) throw std::runtime_error("The report could not be stored");
}

}  // namespace

Task<> ReportClient::Send(UserReport report) {
    const Behaviour behaviour = Device::IsOnline() ? Shared() : Behaviour::Fail;
    co_await Respond(behaviour, "The report service could not be reached");

    const std::string folder = FreeFolder();
    nlohmann::ordered_json description{{"summary", report.summary}, {"description", report.description}};
    for (const ReportAttachment& attachment : report.attachments) {
        description["attachments"].push_back(
            {{"title", attachment.title}, {"file", attachment.fileName}, {"type", attachment.contentType}});
        // Only the last part of the name counts: "logs/a.txt" is stored as "a.txt" in the report's
        // folder.
        Store(folder + "/" + std::filesystem::path(attachment.fileName).filename().string(), attachment.data);
    }
    // Bytes that are not valid UTF-8 are replaced; by default dump would throw on them.
    Store(folder + "/report.json", description.dump(4, ' ', false, nlohmann::json::error_handler_t::replace));
}

void ReportClient::SetBehaviour(Behaviour behaviour) {
    Shared() = behaviour;
}

}  // namespace Platform
