/*
 * Formats each analytics call as a line with JSON arguments and gives it to the logger, while the
 * experiments have already been added to events by `BaseAnalytics`.
 */
#include "lib/services/analytics/DebugLoggingAnalytics.h"

#include "lib/services/json/Json.h"

namespace Velloria::Analytics {
namespace {

std::string ToJson(const EventValue& value) {
    return std::visit(
        [](const auto& kind) -> std::string {
            // Decided at compile time for each kind of value, so `Serialize` is never instantiated
            // for the empty alternative.
            if constexpr (std::is_same_v<std::decay_t<decltype(kind)>, std::monostate>) {
                return "null";
            } else {
                return JsonUtility::Json::Serialize(kind);
            }
        },
        value.Get());
}

}  // namespace

void DebugLoggingAnalytics::LogEventImplementation(std::string_view eventName, const EventParameters& data) {
    std::string members;
    // The comma goes before each member but the first. Event "a" with "x" = "1" and an empty "y"
    // ends up as ["a",{"x":"1","y":null}], and an event without parameters gets {}.
    for (const auto& [name, value] : data)
        members += (members.empty() ? "" : ",") + ToJson(name) + ":" + ToJson(value);
    Write("LogEvent", ToJson(eventName) + ",{" + members + "}");
}

void DebugLoggingAnalytics::SetUserProperty(std::string_view name, const EventValue& value) {
    Write("SetUserProperty", ToJson(name) + "," + ToJson(value));
}

void DebugLoggingAnalytics::LogAdRevenue(const AdRevenue& revenue) {
    Write("LogAdRevenue", JsonUtility::Json::Serialize(revenue));
}

void DebugLoggingAnalytics::LogPurchase(const PurchaseRevenue& purchase) {
    Write("LogPurchase", JsonUtility::Json::Serialize(purchase));
}

}  // namespace Velloria::Analytics
