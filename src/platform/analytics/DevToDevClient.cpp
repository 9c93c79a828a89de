/*
 * Gives each analytics call a record name and a set of parameters, and passes both through the one
 * helper `Send` to the recorder for devtodev. No method returns anything or depends on an earlier
 * one.
 */
#include "platform/analytics/DevToDevClient.h"

#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct DevToDevState {
    ConsentedCalls calls{"devtodev"};
};

// The state is made by the first call of a run, whichever method that is.
void Send(std::string_view call, std::string_view name, const EventParameters& parameters = {}) {
    static PerRun<DevToDevState> state;
    state.Get().calls.Send(call, name, parameters);
}

}  // namespace

// The app key is left out of the record.
void DevToDevClient::Initialize(std::string_view, bool debugLogs) {
    Send("initialize", {}, {{"debug_logs", debugLogs}});
}

void DevToDevClient::LogEvent(std::string_view name, const EventParameters& parameters) {
    Send("event", name, parameters);
}

void DevToDevClient::LogAdImpression(std::string_view network, double revenue, std::string_view placement,
                                     std::string_view unit) {
    Send("ad_impression", {}, {{"network", network}, {"revenue", revenue}, {"placement", placement}, {"unit", unit}});
}

void DevToDevClient::LogPayment(std::string_view orderId, double price, std::string_view productId,
                                std::string_view currencyCode) {
    // The product is the name of the record, not one of its parameters.
    Send("payment", productId, {{"order_id", orderId}, {"price", price}, {"currency", currencyCode}});
}

void DevToDevClient::SetUserValue(std::string_view name, const EventValue& value) {
    // The value keeps its kind, and a missing one is passed on as missing.
    Send("user_value", name, {{"value", value}});
}

void DevToDevClient::LogTutorialStep(int step) {
    Send("tutorial", {}, {{"step", step}});
}

void DevToDevClient::StartProgression(std::string_view name, int difficulty, std::string_view source) {
    Send("progression_start", name, {{"difficulty", difficulty}, {"source", source}});
}

// Nothing here checks that a progression was started; the name alone links this record to that of
// `StartProgression`.
void DevToDevClient::FinishProgression(std::string_view name, bool success, int durationSeconds) {
    Send("progression_finish", name, {{"success", success}, {"duration", durationSeconds}});
}

}  // namespace Platform
