/*
 * Brings the remote values into the running game. Init first puts the built-in placements and
 * chances in force, then, with network, registers defaults with the client, fetches under a time
 * limit and applies the result. Applying sends each declared RemoteValue to the preferences and
 * the rest to the fields of the service, GameData and SettingsContainer. The parsers below turn
 * texts into values; on unusable text they either report failure, so that the caller keeps what it
 * had, or give a documented fallback.
 */
#include "core/RemoteConfigService.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "core/RemoteConfigDefaults.h"
#include "core/SharedRemoteValues.h"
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
#include "online/rating/RatingRequests.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "save/GameData.h"

namespace Korvane::Services {
namespace {

using namespace RemoteText;
using Platform::RemoteConfigClient;
using Tessivar::Game::GameData;
using Tessivar::Game::SettingsContainer;

// Init awaits the fetch, so without a limit a silent server would hold up the start.
constexpr TimeSpan LongestFetch = TimeSpan::FromSeconds(10);

// Keeps a number from 0 up; text that is no number, or a negative one, leaves the old value. The
// target is taken by const reference and still assigned, so its type must have an assignment
// operator that is const.
template <class Kept>
void KeepPercent(std::string_view key, const Kept& kept) {
    const std::string text = RemoteConfigClient::GetText(key);
    const std::optional<double> value = ParseWithAnyPoint(text);
    if (!value || *value < 0) return Reject(key, text);
    kept = static_cast<float>(*value);
}

// Stores the text only once ParsePeriod accepts it. ParsePeriod works on its own copy, so the
// stored text still has its points.
void KeepNewYearDates() {
    const std::string text = RemoteConfigClient::GetText(RemoteConfigService::NewYearDates);
    if (!RemoteConfigService::ParsePeriod(text)) return Reject(RemoteConfigService::NewYearDates, text);
    GameData::NewYearDatesString = text;
}

}  // namespace

// What the client answers for keys that the server does not send. The fields of this object serve
// as defaults as they are now, so a missing key gives back the value already in force.
Platform::EventParameters RemoteConfigService::Defaults() const {
    const OnlineSettings settings = OnlineSettings::Load();
    Platform::EventParameters defaults;
    for (const RemoteValueEntry* value : RemoteValueEntry::All())
        value->AddDefaultTo(defaults);
    defaults.Set(FeatureTaxes, true);
    defaults.Set(EnabledPlacements, RemoteConfigDefaults::Placements);
    defaults.Set(IncomeSendingDelay, IncomeDelaySeconds);
    defaults.Set(InterstitialDelay, InterstitialMillisecondsDelay);
    defaults.Set(DiscordUrl, settings.discordUrl);
    defaults.Set(ShouldTrackAdsCacheTimeString, true);
    // Read back by KeepPercent, where the comma becomes a point: 1.005.
    for (const std::string_view key : {FakeSmallBundlePricePercent, FakeMediumBundlePricePercent})
        defaults.Set(key, "1,005");
    defaults.Set(NewYearDates, GameData::NewYearDatesString.Default());
    defaults.Set(AdDisabled, IsAdDisabled);
    defaults.Set(SupportEmails, settings.supportEmails);
    return defaults;
}

// AddDefaults comes before the network check, so an offline start has its first values and chances
// too.
Task<> RemoteConfigService::Init() {
    Placements.clear();
    for (std::string& placement : Split(RemoteConfigDefaults::Placements, ','))
        Placements.insert(std::move(placement));
    AddDefaults();
    // Offline, the built-in placements and the preferences of earlier starts hold, while the
    // rating mode goes back to its built-in value.
    if (!Device::IsOnline()) {
        Remote::RatingMode.Reset();
        co_return;
    }
    // Has to finish before the fetch is applied, or ApplyRemoteValues could find nothing under a
    // key that the server leaves out.
    auto setting = RemoteConfigClient::SetDefaults(Defaults());
    co_await setting;
    auto loading = LoadValues([this] { ApplyRemoteValues(); });
    co_await loading;
}

void RemoteConfigService::AddDefaults() {
    // The preference marks an install that has its first values, so this block runs once and later
    // starts do not overwrite fetched values.
    if (Preferences::GetInt(HasSetDefaultValues) == 0) {
        for (const RemoteValueEntry* value : RemoteValueEntry::All())
            value->Install();
        Preferences::SetInt(HasSetDefaultValues, 1);
        Preferences::SetString(DiscordUrl, OnlineSettings::Load().discordUrl);
        IsFirstSession = true;
        SettingsContainer::SetIncludingTaxSystem(true);
    }
    // Runs at each start, because the map is not saved. Existing entries stay as they are, so a
    // repeated call does not undo remote chances.
    for (const auto& [placement, chance] : RemoteConfigDefaults::InterstitialChances)
        InterstitialChances.emplace(placement, chance);
}

// Errors of the fetch end here as warnings, and the callback still runs, on whatever values the
// client has. An exception from the callback itself does reach the caller.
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
    // Set last, so that whoever sees the flag finds the values already applied.
    FirebaseService::RemoteConfigDone = true;
}

// Each value is judged by itself: one that is rejected does not stop those after it.
void RemoteConfigService::ApplyRemoteValues() {
    for (const RemoteValueEntry* value : RemoteValueEntry::All())
        value->Apply();
    SettingsContainer::SetIncludingTaxSystem(RemoteConfigClient::GetBool(FeatureTaxes));
    Placements.clear();
    // Replaces the built-in set completely. Split returns one empty piece for an empty text, so
    // the set then holds just an empty name.
    for (std::string& placement : Split(RemoteConfigClient::GetText(EnabledPlacements), ','))
        Placements.insert(std::move(placement));
    // A text such as "300.5" or "-1" is rejected and the current delay stays.
    IncomeDelaySeconds = FetchedInteger(IncomeSendingDelay).value_or(IncomeDelaySeconds);
    Log::Info(FormatInvariant("{0} {1}", IncomeSendingDelay, IncomeDelaySeconds));
    ParseInterstitialChances();
    InterstitialMillisecondsDelay = FetchedInteger(InterstitialDelay).value_or(InterstitialMillisecondsDelay);
    // Installs from before there were taxes get them once, whatever the remote value says.
    if (Preferences::GetInt(ForcedTaxesFeature) == 0) {
        // Has to come after the FeatureTaxes value was applied above, which would otherwise
        // overwrite the forced one. From the next start on the remote value decides.
        Preferences::SetInt(ForcedTaxesFeature, 1);
        SettingsContainer::SetIncludingTaxSystem(true);
    }
    Preferences::SetString(DiscordUrl, RemoteConfigClient::GetText(DiscordUrl));
    ShouldTrackAdsCacheTime = RemoteConfigClient::GetBool(ShouldTrackAdsCacheTimeString);
    KeepPercent(FakeSmallBundlePricePercent, GameData::FakeSmallBundlePricePercent);
    KeepPercent(FakeMediumBundlePricePercent, GameData::FakeMediumBundlePricePercent);
    KeepNewYearDates();
    GameData::NewYearForceState = RemoteConfigClient::GetBool(NewYearEdition);
    DisabledB2BAdUnitIds = RemoteConfigClient::GetText(DisableB2B);
    const std::string disabledRetries = RemoteConfigClient::GetText(DisableAutoRetries);
    // Cleared first, so an empty remote text means no ids rather than the last ones. The test for
    // empty text spares the log the parser's warning.
    DisabledAutoRetryAdUnitIds.clear();
    if (!disabledRetries.empty()) DisabledAutoRetryAdUnitIds = ParseDisabledAutoRetryAdUnitIdsFromJson(disabledRetries);
    // Takes a point or a comma, so "1,25" is 1.25, and falls back to the current factor. The way
    // through float rounds: 0.3 arrives as 0.30000001192092896.
    const auto multiplicator = [](std::string_view key, double current) -> double {
        return ConvertToFloat(RemoteConfigClient::GetText(key), static_cast<float>(current));
    };
    InterstitialBidFloorMultiplicator = multiplicator(InterstitialMultiplicator, InterstitialBidFloorMultiplicator);
    RewardedBidFloorMultiplicator = multiplicator(RewardedMultiplicator, RewardedBidFloorMultiplicator);
    IsPlayerReportFullLogEnabled = RemoteConfigClient::GetBool(PlayerReportFullLogEnabled);
    IsAdDisabled = RemoteConfigClient::GetBool(AdDisabled);
    SupportEmailRecipients = ParseSupportEmails(RemoteConfigClient::GetText(SupportEmails));
}

// Reads "A=0.5;B=0,25" as 0.5 for A and 0.25 for B. The list is taken whole or not at all: chances
// gather in a local map, and one bad piece rejects the text with the old map untouched. A name
// given twice keeps its last chance.
void RemoteConfigService::ParseInterstitialChances() {
    const std::string text = RemoteConfigClient::GetText(InterstitialChance);
    std::map<std::string, double, std::less<>> chances;
    for (const std::string& piece : Split(text, ';')) {
        // Lets the list end with a semicolon.
        if (piece.empty()) continue;
        const std::size_t equals = piece.find('=');
        if (equals == std::string::npos) return Reject(InterstitialChance, text);
        try {
            // Nothing after the sign, as in "A=", counts as 0.
            chances[piece.substr(0, equals)] = ConvertToDouble(piece.substr(equals + 1));
        } catch (const std::invalid_argument&) {
            return Reject(InterstitialChance, text);
        }
    }
    // A text without entries keeps the chances in force instead of clearing them.
    if (!chances.empty()) InterstitialChances = std::move(chances);
}

// Tries the plain reading first, so "1,234" is 1.234 and not a thousand. Only text that fails
// there is read with separators between the thousands.
double RemoteConfigService::ConvertToDouble(std::string_view text) {
    if (text.empty()) return 0;
    if (const auto number = ParseWithAnyPoint(text)) return *number;
    // With separators between the thousands, as the player's culture or the others write them.
    const NumberStyle& style = Culture::Current().Numbers();
    if (const auto number = ParseNumber(text, style)) return *number;
    // For a culture that groups with commas, "1.234,5" becomes "1,234.5" here. One pass decides
    // each character by its old value, so a swapped comma is not swapped back.
    std::string swapped(text);
    for (char& c : swapped)
        c = c == ',' ? '.' : c == '.' ? ',' : c;
    if (const auto number = ParseNumber(swapped, style)) return *number;
    // ParseInterstitialChances catches exactly this type; another one would escape it.
    throw std::invalid_argument("Wrong string-to-double format");
}

// Does not throw, and unlike ConvertToDouble does not try separators between the thousands.
float RemoteConfigService::ConvertToFloat(std::string_view text, float defaultValue) {
    const std::optional<double> number = ParseWithAnyPoint(text);
    return number ? static_cast<float>(*number) : defaultValue;
}

// The points become slashes before parsing: "12.05.2025" is read as "12/05/2025".
std::optional<RemoteConfigService::Period> RemoteConfigService::ParsePeriod(std::string text) {
    std::replace(text.begin(), text.end(), '.', '/');
    const std::vector<std::string> dates = Split(text, ';');
    // Split keeps empty pieces, so a semicolon at the end makes three and the text is refused.
    if (dates.size() != 2) return std::nullopt;
    const auto first = ParseTime(dates[0]);
    const auto end = ParseTime(dates[1]);
    if (!first || !end) return std::nullopt;
    // The ticks are taken over as UTC without shifting them from the player's time zone.
    return Period(UtcTime(first->Ticks()), UtcTime(end->Ticks()));
}

// Also fills SupportEmailRecipients when the service is built, by way of an empty text. Blank
// pieces are dropped, so "a, ,b" gives two entries.
std::vector<std::string> RemoteConfigService::ParseSupportEmails(std::string_view value) {
    const auto parse = [](std::string_view text) {
        std::vector<std::string> addresses;
        for (const std::string& piece : Split(text, ',')) {
            if (std::string address = Trim(piece); !address.empty()) addresses.push_back(std::move(address));
        }
        return addresses;
    };
    std::vector<std::string> addresses = parse(value);
    // The fallback goes through the lambda and not through this method, so empty settings give an
    // empty list instead of endless recursion.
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
        // On JSON that is not an object, find gives end(), so such text yields an empty list
        // without an error.
        const auto list = object.find("disable_auto_retries");
        if (list == object.end()) return {};
        // Ids that are not strings are kept as their JSON text: ["a",12] gives "a" and "12". A
        // single string in place of the list is visited once, as one id.
        for (const auto& id : *list)
            ids.push_back(id.is_string() ? id.get<std::string>() : id.dump());
    } catch (const nlohmann::json::exception& error) {
        Log::Error(std::string("[RemoteConfigService] Error parsing JSON: ") + error.what());
        return {};
    }
    return ids;
}

}  // namespace Korvane::Services
