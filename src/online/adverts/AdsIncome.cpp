#include "online/adverts/AdsIncome.h"

#include <cmath>

#include "core/GameServices.h"
#include "core/RemoteConfigService.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/MaxAdsTelemetry.h"
#include "online/retention/RetentionController.h"
#include "online/retention/TikTokBusinessService.h"
#include "shell/phone/SessionController.h"

namespace Korvane::Services {
namespace {

using Platform::AdInfo;
using Platform::EventParameters;
using Platform::MediationClient;
using Tessivar::Game::SessionController;

constexpr std::string_view PreviousIncomeDate = "PreviousIncomeDate";
constexpr std::string_view AccumulatedIncome = "AccumulatedIncome";
constexpr std::string_view AccumulatedIncomeSession = "AccumulatedIncomeSession";
constexpr std::string_view LastDate = "LastDate";
constexpr const char* Currency = "USD";
constexpr const char* CollectorVersion = "1.2";
/// Impressions are also counted for players who have been here for so many days.
constexpr int FirstLoyalDay = 2;
constexpr int LastLoyalDay = 7;
constexpr int LastSessionRevenueDay = 8;

double GetNumber(std::string_view key) {
    return ParseNumber(Preferences::GetString(key, "0"), Culture::Invariant().Numbers()).value_or(0);
}
void SetNumber(std::string_view key, double value) {
    Preferences::SetString(key, FormatInvariant("{0}", value));
}
void SetTime(std::string_view key, LocalTime time) {
    Preferences::SetString(key, FormatTime(time, {}, Culture::Invariant()));
}

std::string SessionId() {
    return SessionController::Instance ? SessionController::Instance->SessionId() : std::string();
}
std::string SessionUptime() {
    return std::to_string(SessionController::SessionUptime());
}

EventParameters ForFacebook(const AdInfo& advert) {
    return {{"country", MediationClient::CountryCode()},
            {"ad_unit", advert.adUnitId},
            {"placement", advert.placement},
            {"ad_type", Platform::ToText(advert.format)},
            {"revenue_precision", advert.revenuePrecision},
            {"network_placement", advert.networkPlacement},
            {"dsp_name", advert.dspName},
            {"session_id", SessionId()},
            {"session_uptime", SessionUptime()},
            {"iAAcollectorVersion", CollectorVersion},
            {"revenue", FormatInvariant("{0}", advert.revenue)},
            {"network_name", advert.networkName}};
}

int DaysSinceInstall() {
    const auto* retention = GameServices::Get<RetentionController>();
    return retention ? retention->Day() : 0;
}

}  // namespace

void AdsIncome::OnImpression(const AdInfo& advert) {
    // First of all: no report that fails may cost the sum.
    _needUpdateAccumulatedIncome = true;
    _addedIncome += advert.revenue;

    TikTokBusinessService::TrackAdRevenue({.revenue = advert.revenue,
                                           .countryCode = MediationClient::CountryCode(),
                                           .networkName = advert.networkName,
                                           .adFormat = std::string(Platform::ToText(advert.format)),
                                           .adUnitId = advert.adUnitId,
                                           .placement = advert.placement,
                                           .networkPlacement = advert.networkPlacement});
    FirebaseService::LogFacebookEvent("impression", ForFacebook(advert));

    const EventParameters parameters{{"ad_platform", MaxAdsTelemetry::MediationPlatform},
                                     {"ad_source", advert.networkName},
                                     {"ad_unit_name", advert.adUnitId},
                                     {"ad_format", Platform::ToText(advert.format)},
                                     {"value", advert.revenue},
                                     {"currency", Currency}};
    for (int day = FirstLoyalDay; day <= std::min(LastLoyalDay, DaysSinceInstall()); ++day)
        FirebaseService::LogEvent(FormatInvariant("custom_ad_impression_afterd{0}", day), parameters);
    for (const char* event : {"custom_ad_impression", "custom_ad_impression2", "custom_ad_impression3"})
        FirebaseService::LogEvent(event, parameters);
}

void AdsIncome::Update() {
    if (!_needUpdateAccumulatedIncome) return;
    _accumulatedIncome += _addedIncome;
    SetNumber(AccumulatedIncome, _accumulatedIncome);
    SetNumber(AccumulatedIncomeSession, GetNumber(AccumulatedIncomeSession) + _addedIncome);
    _needUpdateAccumulatedIncome = false;
    _addedIncome = 0;
}

void AdsIncome::InitAccumulatedIncome() {
    if (const auto previous = ParseTime(Preferences::GetString(PreviousIncomeDate))) {
        _incomeSendDate = *previous;
        _accumulatedIncome = GetNumber(AccumulatedIncome);
        return;
    }
    _incomeSendDate = Clock::Now();
    SetTime(PreviousIncomeDate, _incomeSendDate);
    SetNumber(AccumulatedIncome, 0);
}

void AdsIncome::SendIncomeEvent() {
    const auto* remoteConfig = GameServices::Get<RemoteConfigService>();
    const LocalTime now = Clock::Now();
    // A clock that was set back starts a new period.
    if (now >= _incomeSendDate &&
        (now - _incomeSendDate).TotalSeconds() <=
            (remoteConfig ? remoteConfig->IncomeDelaySeconds : RemoteConfigService::DefaultIncomeDelaySeconds))
        return;
    _incomeSendDate = now;
    SetTime(PreviousIncomeDate, now);
    FirebaseService::SendSimpleMessageToAll("income_for_period",
                                            {{"revenue", FormatInvariant("{0}", _accumulatedIncome)},
                                             {"country", ""},
                                             {"session_id", SessionId()},
                                             {"session_uptime", SessionUptime()}});
    _accumulatedIncome = 0;
    SetNumber(AccumulatedIncome, 0);
}

void AdsIncome::SendAccumulatedIncome() {
    const auto* retention = GameServices::Get<RetentionController>();
    if (!retention) return;
    const double session = GetNumber(AccumulatedIncomeSession);
    const int day = retention->Day();
    const std::string retentionDay = FormatInvariant("d{0}_retention", day);
    if (retention->NeedSend()) {
        FirebaseService::LogFacebookEvent(retentionDay, {});
        FirebaseService::LogAppsflyerEvent(retentionDay);
    }
    const auto installed = ParseTime(Preferences::GetString("InstallDate"));
    if (!installed) return;
    const int days = (Clock::Now() - Clock::ToLocal(UtcTime(installed->Ticks()))).Days();
    if (days < 1 || days > LastSessionRevenueDay || !std::isfinite(session)) return;
    if (day - Preferences::GetInt(LastDate) == 1 && session > 0) {
        Preferences::SetInt(LastDate, day);
        FirebaseService::LogFacebookPurchase(session, {},
                                             {{"retentionDay", retentionDay},
                                              {"fb_currency", Currency},
                                              {"sdkVersion", "17.0.1"},
                                              {"clientVersion", Device::Version()},
                                              {"client", Device::Platform()},
                                              {"iAAcollectorVersion", CollectorVersion},
                                              {"_session_id", SessionId()}});
        SetNumber(AccumulatedIncomeSession, 0);
    }
    FirebaseService::LogAppsflyerEvent("session_revenue", {{"revenue", FormatInvariant("{0}", session)},
                                                           {"session_id", SessionId()},
                                                           {"session_uptime", SessionUptime()}});
}

}  // namespace Korvane::Services
