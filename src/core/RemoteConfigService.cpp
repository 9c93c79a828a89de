#include "core/RemoteConfigService.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "core/RemoteConfigDefaults.h"
#include "core/TimeLimit.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "online/FirebaseService.h"
#include "online/OnlineSettings.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "save/GameData.h"

namespace Korvane::Services {
namespace {

using Platform::RemoteConfigClient;
using Tessivar::Game::GameData;
using Tessivar::Game::SettingsContainer;

constexpr std::string_view RateMode = "rate_mode";
constexpr TimeSpan LongestFetch = TimeSpan::FromSeconds(10);

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (std::size_t start = 0;;) {
        const std::size_t end = text.find(separator, start);
        pieces.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return pieces;
        start = end + 1;
    }
}

std::string Trim(std::string_view text) {
    const std::size_t first = text.find_first_not_of(" \t\r\n");
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1));
}

std::optional<double> ParsePlain(std::string_view text) {
    const std::optional<double> number = ParseNumber(text, Culture::Invariant().Numbers());
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<double> ParseWithAnyPoint(std::string text) {
    std::replace(text.begin(), text.end(), ',', '.');
    return ParsePlain(text);
}

void Reject(std::string_view key, std::string_view value) {
    Log::Warning(FormatInvariant("[REMOTE_CONFIG] \"{0}\" cannot be \"{1}\": the last value stays", key, value));
}

void ApplyInteger(std::string_view key, const std::function<void(int)>& apply, int least = 0) {
    const std::string text = RemoteConfigClient::GetText(key);
    const std::optional<double> value = ParsePlain(text);
    if (!value || *value != std::floor(*value) || *value < least || *value > std::numeric_limits<int>::max())
        return Reject(key, text);
    apply(static_cast<int>(*value));
}

void StoreInteger(std::string_view key, std::string_view preference, int least = 0) {
    ApplyInteger(
        key, [preference](int value) { Preferences::SetInt(preference, value); }, least);
}

void StoreBool(std::string_view key) {
    Preferences::SetInt(key, RemoteConfigClient::GetBool(key) ? 1 : 0);
}

void StoreFloat(std::string_view key, float defaultValue) {
    Preferences::SetFloat(key, RemoteConfigService::ConvertToFloat(RemoteConfigClient::GetText(key), defaultValue));
}

/// Stores a list of amounts if each of them is a number above 0.
void StoreAmounts(std::string_view key) {
    const std::string text = RemoteConfigClient::GetText(key);
    for (const std::string& piece : Split(text, ',')) {
        if (ParsePlain(Trim(piece)).value_or(0) <= 0) return Reject(key, text);
    }
    Preferences::SetString(key, text);
}

template <class Kept>
void KeepPercent(std::string_view key, const Kept& kept) {
    const std::string text = RemoteConfigClient::GetText(key);
    const std::optional<double> value = ParseWithAnyPoint(text);
    if (!value || *value < 0) return Reject(key, text);
    kept = static_cast<float>(*value);
}

void KeepNewYearDates() {
    const std::string text = RemoteConfigClient::GetText(RemoteConfigService::NewYearDates);
    std::string slashed = text;
    std::replace(slashed.begin(), slashed.end(), '.', '/');
    const std::vector<std::string> dates = Split(slashed, ';');
    const bool areDates = dates.size() == 2 && ParseTime(dates[0]) && ParseTime(dates[1]);
    if (!areDates) return Reject(RemoteConfigService::NewYearDates, text);
    GameData::NewYearDatesString = text;
}

Platform::EventParameters Defaults() {
    using Keys = RemoteConfigService;
    const OnlineSettings settings = OnlineSettings::Load();
    Platform::EventParameters defaults;
    defaults.Set(Keys::RatingMode, 1);
    defaults.Set(Keys::AppStore, 1);
    defaults.Set(Keys::FeatureTaxes, true);
    defaults.Set(Keys::EnabledPlacements, RemoteConfigDefaults::Placements);
    defaults.Set(Keys::IncomeSendingDelay, 300);
    defaults.Set(Keys::InterstitialDelay, 60000);
    defaults.Set(Keys::DiscordUrl, settings.discordUrl);
    defaults.Set(Keys::ClickerIncomeValues, RemoteConfigDefaults::ClickerIncomes);
    defaults.Set(Keys::TicketPackSize, "5,25,75");
    defaults.Set(Keys::TicketBundleSize, "6,14");
    defaults.Set(Keys::ClickerUpdateLevelValues, RemoteConfigDefaults::ClickerPrices);
    defaults.Set(Keys::ClickerMaxLevel, 21);
    defaults.Set(Keys::ShouldTrackAdsCacheTimeString, true);
    defaults.Set(Keys::AdBreakInterval, 180);
    defaults.Set(Keys::AdWakeUpPeriod, 60);
    defaults.Set(Keys::AdsInitialDelay, 0);
    defaults.Set(Keys::BusinessAllBoosterPercentValue, 0.3);
    defaults.Set(Keys::BusinessAllBoosterTime, 4);
    defaults.Set(Keys::BusinessBoosterPercentValue, 1);
    defaults.Set(Keys::BusinessBoosterTime, 6);
    defaults.Set(Keys::NoAdsOfferInterstitialCount, 3);
    defaults.Set(Keys::NoAdsCheckTime, 900);
    defaults.Set(Keys::UserOnlineSendDelay, 60);
    defaults.Set(Keys::FakeSmallBundlePricePercent, "2,005");
    defaults.Set(Keys::FakeMediumBundlePricePercent, "2,005");
    defaults.Set(Keys::NewYearDates, "12.05.2024;01.10.2025");
    defaults.Set(Keys::AdDisabled, false);
    defaults.Set(Keys::SupportEmails, settings.supportEmails);
    return defaults;
}

}  // namespace

Task<> RemoteConfigService::Init() {
    Placements.clear();
    for (std::string& placement : Split(RemoteConfigDefaults::Placements, ','))
        Placements.insert(std::move(placement));
    AddDefaults();
    if (!Device::IsOnline()) {
        Preferences::SetInt(RateMode, 1);
        co_return;
    }
    auto setting = RemoteConfigClient::SetDefaults(Defaults());
    co_await setting;
    auto loading = LoadValues([this] { ApplyRemoteValues(); });
    co_await loading;
}

void RemoteConfigService::AddDefaults() {
    if (Preferences::GetInt(HasSetDefaultValues) == 0) {
        Preferences::SetString(ClickerIncomeValues, RemoteConfigDefaults::ClickerIncomes);
        Preferences::SetString(ClickerUpdateLevelValues, RemoteConfigDefaults::ClickerPrices);
        Preferences::SetInt(ClickerMaxLevel, 21);
        Preferences::SetInt(HasSetDefaultValues, 1);
        Preferences::SetString(DiscordUrl, OnlineSettings::Load().discordUrl);
        Preferences::SetInt(AppStore, 1);
        Preferences::SetString(TicketBundleSize, "6, 14");
        Preferences::SetString(TicketPackSize, "5,25,75");
        IsFirstSession = true;
        SettingsContainer::SetIncludingTaxSystem(true);
    }
    for (const auto& [placement, chance] : RemoteConfigDefaults::InterstitialChances)
        InterstitialChances.emplace(placement, chance);
}

Task<> RemoteConfigService::LoadValues(std::function<void()> onLoad) {
    if (Device::IsOnline()) {
        try {
            auto fetching = WithTimeLimit(RemoteConfigClient::FetchAndActivate(), LongestFetch);
            co_await fetching;
        } catch (const TaskCancelled& error) {
            Log::Warning(std::string("[REMOTE_CONFIG] Cancel error: ") + error.what());
        } catch (const std::exception& error) {
            Log::Warning(std::string("[REMOTE_CONFIG] Config error: ") + error.what());
        }
    }
    if (onLoad) onLoad();
    Log::Info("[REMOTE_CONFIG] Remote config done");
    FirebaseService::RemoteConfigDone = true;
}

void RemoteConfigService::ApplyRemoteValues() {
    StoreInteger(RatingMode, RateMode);
    StoreInteger(AppStore, AppStore);
    SettingsContainer::SetIncludingTaxSystem(RemoteConfigClient::GetBool(FeatureTaxes));
    Placements.clear();
    for (std::string& placement : Split(RemoteConfigClient::GetText(EnabledPlacements), ','))
        Placements.insert(std::move(placement));
    ApplyInteger(IncomeSendingDelay, [this](int value) { IncomeDelaySeconds = value; });
    Log::Info(FormatInvariant("{0} {1}", IncomeSendingDelay, IncomeDelaySeconds));
    ParseInterstitialChances();
    ApplyInteger(InterstitialDelay, [this](int value) { InterstitialMillisecondsDelay = value; });
    // Installs from before there were taxes get them once, whatever the remote value says.
    if (Preferences::GetInt(ForcedTaxesFeature) == 0) {
        Preferences::SetInt(ForcedTaxesFeature, 1);
        SettingsContainer::SetIncludingTaxSystem(true);
    }
    Preferences::SetString(DiscordUrl, RemoteConfigClient::GetText(DiscordUrl));
    StoreAmounts(ClickerIncomeValues);
    StoreAmounts(TicketPackSize);
    StoreAmounts(TicketBundleSize);
    StoreAmounts(ClickerUpdateLevelValues);
    StoreInteger(ClickerMaxLevel, ClickerMaxLevel, 1);
    ShouldTrackAdsCacheTime = RemoteConfigClient::GetBool(ShouldTrackAdsCacheTimeString);
    StoreBool(AdBreakEnabled);
    StoreInteger(AdBreakInterval, AdBreakInterval);
    StoreBool(AdWakeUpEnabled);
    StoreInteger(AdWakeUpPeriod, AdWakeUpPeriod);
    StoreInteger(AdsInitialDelay, AdsInitialDelay);
    StoreFloat(BusinessAllBoosterPercentValue, 0.3f);
    StoreFloat(BusinessAllBoosterTime, 4);
    StoreFloat(BusinessBoosterPercentValue, 1);
    StoreFloat(BusinessBoosterTime, 6);
    StoreInteger(NoAdsOfferInterstitialCount, NoAdsOfferInterstitialCount);
    StoreInteger(NoAdsCheckTime, NoAdsCheckTime);
    // It becomes the period of a timer.
    StoreInteger(UserOnlineSendDelay, UserOnlineSendDelay, 1);
    StoreBool(HVAEnabled);
    KeepPercent(FakeSmallBundlePricePercent, GameData::FakeSmallBundlePricePercent);
    KeepPercent(FakeMediumBundlePricePercent, GameData::FakeMediumBundlePricePercent);
    KeepNewYearDates();
    GameData::NewYearForceState = RemoteConfigClient::GetBool(NewYearEdition);
    DisabledB2BAdUnitIds = RemoteConfigClient::GetText(DisableB2B);
    const std::string disabledRetries = RemoteConfigClient::GetText(DisableAutoRetries);
    DisabledAutoRetryAdUnitIds.clear();
    if (!disabledRetries.empty()) DisabledAutoRetryAdUnitIds = ParseDisabledAutoRetryAdUnitIdsFromJson(disabledRetries);
    const auto multiplicator = [](std::string_view key, double current) -> double {
        return ConvertToFloat(RemoteConfigClient::GetText(key), static_cast<float>(current));
    };
    InterstitialBidFloorMultiplicator = multiplicator(InterstitialMultiplicator, InterstitialBidFloorMultiplicator);
    RewardedBidFloorMultiplicator = multiplicator(RewardedMultiplicator, RewardedBidFloorMultiplicator);
    IsPlayerReportFullLogEnabled = RemoteConfigClient::GetBool(PlayerReportFullLogEnabled);
    IsAdDisabled = RemoteConfigClient::GetBool(AdDisabled);
    SupportEmailRecipients = ParseSupportEmails(RemoteConfigClient::GetText(SupportEmails));
}

void RemoteConfigService::ParseInterstitialChances() {
    const std::string text = RemoteConfigClient::GetText(InterstitialChance);
    std::map<std::string, double, std::less<>> chances;
    for (const std::string& piece : Split(text, ';')) {
        if (piece.empty()) continue;
        const std::size_t equals = piece.find('=');
        if (equals == std::string::npos) return Reject(InterstitialChance, text);
        try {
            chances[piece.substr(0, equals)] = ConvertToDouble(piece.substr(equals + 1));
        } catch (const std::invalid_argument&) {
            return Reject(InterstitialChance, text);
        }
    }
    if (!chances.empty()) InterstitialChances = std::move(chances);
}

double RemoteConfigService::ConvertToDouble(std::string_view text) {
    if (text.empty()) return 0;
    if (const auto number = ParseWithAnyPoint(std::string(text))) return *number;
    // With separators between the thousands, as the player's culture or the others write them.
    const NumberStyle& style = Culture::Current().Numbers();
    if (const auto number = ParseNumber(text, style)) return *number;
    std::string swapped(text);
    for (char& c : swapped)
        c = c == ',' ? '.' : c == '.' ? ',' : c;
    if (const auto number = ParseNumber(swapped, style)) return *number;
    throw std::invalid_argument("Wrong string-to-double format");
}

float RemoteConfigService::ConvertToFloat(std::string_view text, float defaultValue) {
    const std::optional<double> number = ParseWithAnyPoint(Trim(text));
    return number ? static_cast<float>(*number) : defaultValue;
}

std::vector<std::string> RemoteConfigService::ParseSupportEmails(std::string_view value) {
    const auto parse = [](std::string_view text) {
        std::vector<std::string> addresses;
        for (const std::string& piece : Split(text, ',')) {
            if (std::string address = Trim(piece); !address.empty()) addresses.push_back(std::move(address));
        }
        return addresses;
    };
    std::vector<std::string> addresses = parse(value);
    return addresses.empty() ? parse(OnlineSettings::Load().supportEmails) : addresses;
}

std::vector<std::string> RemoteConfigService::ParseDisabledAutoRetryAdUnitIdsFromJson(std::string_view json) {
    if (json.empty()) {
        Log::Warning("[RemoteConfigService] JSON string is null or empty. Returning empty list.");
        return {};
    }
    std::vector<std::string> ids;
    try {
        const auto object = nlohmann::json::parse(json);
        const auto list = object.find("disable_auto_retries");
        if (list == object.end()) return {};
        for (const auto& id : *list)
            ids.push_back(id.is_string() ? id.get<std::string>() : id.dump());
    } catch (const nlohmann::json::exception& error) {
        Log::Error(std::string("[RemoteConfigService] Error parsing JSON: ") + error.what());
        return {};
    }
    return ids;
}

}  // namespace Korvane::Services
