#pragma once

#include <string_view>

#include "platform/analytics/EventValue.h"

namespace Platform {

/// The analytics service DevToDev. On a desktop every call is recorded (see `CallRecorder`).
///
/// Nothing reaches it without the player's consent (see `ConsentedCalls`).
class DevToDevClient {
public:
    static void Initialize(std::string_view appKey, bool debugLogs);

    static void LogEvent(std::string_view name, const EventParameters& parameters = {});
    static void LogAdImpression(std::string_view network, double revenue, std::string_view placement,
                                std::string_view unit);
    static void LogPayment(std::string_view orderId, double price, std::string_view productId,
                           std::string_view currencyCode);
    /// A value of the player's card.
    static void SetUserValue(std::string_view name, const EventValue& value);
    static void LogTutorialStep(int step);
    static void StartProgression(std::string_view name, int difficulty, std::string_view source);
    static void FinishProgression(std::string_view name, bool success, int durationSeconds);
};

}  // namespace Platform
