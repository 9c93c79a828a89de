#include "platform/analytics/DevToDevClient.h"

#include "platform/analytics/CallRecorder.h"

namespace Platform {
namespace {

void Record(std::string_view call, std::string_view name, const EventParameters& parameters = {}) {
    CallRecorder("devtodev").Record(call, name, parameters);
}

}  // namespace

void DevToDevClient::Initialize(std::string_view, bool debugLogs) {
    Record("initialize", {}, {{"debug_logs", debugLogs}});
}

void DevToDevClient::LogEvent(std::string_view name, const EventParameters& parameters) {
    Record("event", name, parameters);
}

void DevToDevClient::LogAdImpression(std::string_view network, double revenue, std::string_view placement,
                                     std::string_view unit) {
    Record("ad_impression", {}, {{"network", network}, {"revenue", revenue}, {"placement", placement}, {"unit", unit}});
}

void DevToDevClient::LogPayment(std::string_view orderId, double price, std::string_view productId,
                                std::string_view currencyCode) {
    Record("payment", productId, {{"order_id", orderId}, {"price", price}, {"currency", currencyCode}});
}

void DevToDevClient::SetUserValue(std::string_view name, const EventValue& value) {
    Record("user_value", name, {{"value", value}});
}

void DevToDevClient::LogTutorialStep(int step) {
    Record("tutorial", {}, {{"step", step}});
}

void DevToDevClient::StartProgression(std::string_view name, int difficulty, std::string_view source) {
    Record("progression_start", name, {{"difficulty", difficulty}, {"source", source}});
}

void DevToDevClient::FinishProgression(std::string_view name, bool success, int durationSeconds) {
    Record("progression_finish", name, {{"success", success}, {"duration", durationSeconds}});
}

}  // namespace Platform
