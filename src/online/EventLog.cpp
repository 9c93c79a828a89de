/*
 * Collects reported events in a list held for the current run and turns it into JSON text on
 * request. `Add` appends to the list and `ToJson` reads it without emptying it.
 */
#include "online/EventLog.h"

#include <nlohmann/json.hpp>
#include <vector>

#include "platform/base/PerRun.h"

namespace Korvane::Services {
namespace {

using Json = nlohmann::ordered_json;

struct LoggedEvent {
    std::string message;
    Platform::EventParameters parameters;
};

std::vector<LoggedEvent>& Events() {
    static Platform::PerRun<std::vector<LoggedEvent>> events;
    return events.Get();
}

Json ToJson(const Platform::EventParameters& parameters) {
    Json list = Json::array();
    for (const auto& [name, value] : parameters) {
        Json parameter{{"Key", name}};
        std::visit(
            [&](const auto& kind) {
                // A missing value leaves the "Value" field out, so only "Key" is written.
                if constexpr (!std::is_same_v<std::decay_t<decltype(kind)>, std::monostate>) parameter["Value"] = kind;
            },
            value.Get());
        list.push_back(std::move(parameter));
    }
    return list;
}

}  // namespace

void EventLog::Add(std::string message, Platform::EventParameters parameters) {
    Events().push_back({std::move(message), std::move(parameters)});
}

std::string EventLog::ToJson() {
    Json list = Json::array();
    // The call below needs `Services::`, because inside the class the plain name finds the member.
    for (const LoggedEvent& event : Events())
        list.push_back(Json{{"Message", event.message}, {"Parameters", Services::ToJson(event.parameters)}});
    // Invalid UTF-8 is replaced, where the default handler would throw.
    return list.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace Korvane::Services
