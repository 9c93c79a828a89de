/*
 * Translates the shared analytics calls into DevToDev client calls. Event parameters and user
 * properties are first converted to kinds the client takes, while ads, purchases, tutorial steps
 * and progressions hand over fields of their records as they are. The allow-list is checked in
 * LogEventImplementation alone, so those direct reports go out whatever it holds.
 */
#include "lib/services/analytics/DtdAnalytics.h"

#include <stdexcept>

#include "lib/services/analytics/AnalyticsVocabulary.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "platform/analytics/DevToDevClient.h"

namespace Velloria::Analytics {
namespace {

/// DevToDev takes flags, whole numbers, doubles and texts.
EventValue ToDevToDev(const EventValue& value) {
    const EventValue::Kinds& kind = value.Get();
    // Widened to 64 bits: an int32 of 7 goes out as an int64 of 7.
    if (const auto* number = std::get_if<std::int32_t>(&kind)) return std::int64_t{*number};
    // A float goes out as text, not as a double, and so does a missing value; the remaining kinds
    // pass unchanged.
    if (std::holds_alternative<float>(kind) || value.IsMissing()) return value.ToText();
    return value;
}

}  // namespace

using Platform::DevToDevClient;

DtdAnalytics::DtdAnalytics(std::string appKey, bool enableLogs, bool ignoreAllowlist,
                           std::shared_ptr<Session::IStatsService> stats)
    : BaseAnalytics(std::move(stats)),
      _appKey(std::move(appKey)),
      _enableLogs(enableLogs),
      _ignoreAllowlist(ignoreAllowlist) {}

void DtdAnalytics::Initialize() {
    DevToDevClient::Initialize(_appKey, _enableLogs);
    // Under MultipleAnalyticsService this throw is caught and logged, and the back ends after this
    // one are still started.
    if (!Platform::AppsFlyerClient::IsInitialized())
        throw std::runtime_error("Initialize AppsFlyer before calling DTDAnalytics Initialize");
    SetUserProperty(UserPropertyName::AdTrackerID, Platform::AppsFlyerClient::DeviceId());
}

void DtdAnalytics::LogEventImplementation(std::string_view eventName, const EventParameters& data) {
    // An event off the list is dropped without a log line, before any value is converted.
    if (!_ignoreAllowlist && !AnalyticsEventNames::IsAllowed(eventName)) return;
    EventParameters parameters;
    for (const auto& [name, value] : data)
        parameters.Set(name, ToDevToDev(value));
    DevToDevClient::LogEvent(eventName, parameters);
}

void DtdAnalytics::SetUserProperty(std::string_view name, const EventValue& value) {
    DevToDevClient::SetUserValue(name, ToDevToDev(value));
}

void DtdAnalytics::LogAdRevenue(const AdRevenue& revenue) {
    DevToDevClient::LogAdImpression(revenue.networkName, revenue.revenue, revenue.placement, revenue.adUnitName);
}

void DtdAnalytics::LogPurchase(const PurchaseRevenue& purchase) {
    DevToDevClient::LogPayment(purchase.orderId, purchase.price, purchase.productId, purchase.currencyCode);
}

void DtdAnalytics::LogTutorialProgress(const TutorialProgress& progress) {
    DevToDevClient::LogTutorialStep(progress.Step());
}

void DtdAnalytics::LogProgressionStart(const ProgressionStart& start) {
    DevToDevClient::StartProgression(start.eventName, start.difficulty, start.previousEventName);
}

void DtdAnalytics::LogProgressionEnd(const ProgressionEnd& end) {
    DevToDevClient::FinishProgression(end.eventName, end.successfulCompletion, end.duration);
}

}  // namespace Velloria::Analytics
