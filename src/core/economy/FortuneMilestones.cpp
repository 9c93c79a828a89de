/*
 * Reports milestones of the player's fortune once each and fetches the pictures that belong to
 * them. `Check` collects the new milestones and `TrySend` marks and sends them; those with
 * pictures go into a queue in the preferences, which `LoadSprites` empties in the background.
 * Because the queue is stored, a download that failed or was cut short is taken up again by a
 * later call. Nothing is downloaded before `Start`.
 */
#include "core/economy/FortuneMilestones.h"

#include <algorithm>
#include <cmath>

#include "core/BalanceCounter.h"
#include "core/DownloadService.h"
#include "core/FortuneExclusions.h"
#include "core/FortuneThresholds.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "markets/real_estate/RealEstate.h"
#include "online/FirebaseService.h"
#include "online/retention/TikTokBusinessService.h"

namespace Korvane::Tessivar::Game {

using Platform::EventParameters;
using Services::FirebaseService;
using Services::GameServices;
using Services::IDownloadService;

namespace {

/// Bundles that are still to be downloaded. The list outlives the run: the milestone itself does not come again.
class QueuedBundles {
public:
    static std::vector<std::string> Get() {
        std::vector<std::string> keys;
        const std::string text = Preferences::GetString(Key);
        for (std::size_t start = 0; start < text.size();) {
            // Without a further separator `find` gives `npos`, and `min` turns that into the end
            // of the text. "a;bc" yields "a" from 0 to 1 and "bc" from 2 to 4; an empty text
            // yields no keys.
            const std::size_t end = std::min(text.find(';', start), text.size());
            keys.push_back(text.substr(start, end - start));
            start = end + 1;
        }
        return keys;
    }
    static void Add(std::string_view key) {
        std::vector<std::string> keys = Get();
        if (std::find(keys.begin(), keys.end(), key) != keys.end()) return;
        keys.emplace_back(key);
        Set(keys);
    }
    static void Remove(const std::vector<std::string>& done) {
        // Reads the list afresh, so keys that were added during the download survive.
        std::vector<std::string> keys = Get();
        std::erase_if(keys,
                      [&](const std::string& key) { return std::find(done.begin(), done.end(), key) != done.end(); });
        Set(keys);
    }

private:
    static constexpr const char* Key = "fortune_pictures_to_load";

    static void Set(const std::vector<std::string>& keys) {
        std::string text;
        // The separator is not escaped, so a key must not contain a semicolon.
        for (const std::string& key : keys)
            text += (text.empty() ? "" : ";") + key;
        Preferences::SetString(Key, text);
        Preferences::Save();
    }
};

/// A whole percentage in steps of ten.
int RoundToTens(double share) {
    // A share of 0.37 gives 3.7, rounded to 4, and so 40.
    return static_cast<int>(std::nearbyint(share * 10)) * 10;
}

EventParameters SharesOfFortune(const BalanceCounter& economy) {
    const double fortune = economy.GetFortune();
    // Without a fortune there is nothing to divide by, and the shares are 0.
    const auto share = [fortune](double part) { return fortune > 0 ? RoundToTens(part / fortune) : 0; };
    return {{"BusinessPercent", share(economy.GetCapitalization())},
            {"REPercent", share(economy.GetRealEstate().GetOwnedBuildingsTotalPrice())}};
}

/// False for a milestone without pictures.
bool AddSpritesToLoad(std::string_view eventName) {
    if (!FortuneThresholds::LoadsSprites(eventName)) return false;
    QueuedBundles::Add(eventName);
    return true;
}

}  // namespace

void FortuneMilestones::Start() {
    // Must come first: `LoadSprites` returns at once while this is false, also when called from
    // `Check`.
    _isStarted = true;
    Check();
    // Needed even if `Check` found nothing new, for bundles left in the queue by an earlier run.
    LoadSprites().Forget();
}

void FortuneMilestones::CheckIfRequested() {
    // The request stays set until the start is over and the window closed, so it is put off, not
    // lost.
    if (!_isCheckRequested || !_isStarted || FortuneExclusions::IsWindowOpen()) return;
    _isCheckRequested = false;
    Check();
}

void FortuneMilestones::Check() {
    // A window that is still stored is ended before the milestones are collected, as
    // `IsSentOrExcluded` decides below which of them are new.
    if (FortuneExclusions::HasPersistedWindow()) EndExclusionWindow(FortuneExclusions::Interrupted);
    std::vector<std::string> names;
    FortuneThresholds::CollectNew(_economy.GetFortune(), FortuneExclusions::IsSentOrExcluded, names);
    bool isQueued = false;
    for (const std::string& name : names) {
        // Pictures are queued only for a milestone that was really sent; one that has to wait
        // comes back in a later check.
        if (TrySend(name)) isQueued |= AddSpritesToLoad(name);
    }
    if (Preferences::GetInt("max_construction_level") > 2 && !Preferences::HasKey("loaded_construction")) {
        // Queued before the mark is set: if the run ends in between, the next check merely calls
        // `Add` again, which drops a duplicate.
        QueuedBundles::Add("building_level_3_reached");
        isQueued = true;
        Preferences::SetInt("loaded_construction", 1);
        Log::Info("loaded_construction");
    }
    if (isQueued) LoadSprites().Forget();
}

bool FortuneMilestones::TrySend(const std::string& eventName) const {
    // Until AppsFlyer takes events, the milestone waits for a later check.
    if (!FirebaseService::Instance || !FirebaseService::Instance->AppsflyerReady()) return false;
    // Saved before the events go out, so that a crash in between cannot leave a sent event without
    // its mark.
    Preferences::SetInt(eventName, 1);
    Preferences::Save();
    FirebaseService::SendFirst(eventName, SharesOfFortune(_economy));
    Services::TikTokBusinessService::TrackMilestone(eventName);
    return true;
}

void FortuneMilestones::EndExclusionWindow(std::string_view source) {
    bool isQueued = false;
    for (const std::string& name : FortuneExclusions::EndWindow(_economy.GetFortune(), source))
        isQueued |= AddSpritesToLoad(name);
    if (isQueued) LoadSprites().Forget();
}

Task<> FortuneMilestones::LoadSprites() {
    auto* service = GameServices::Get<IDownloadService>();
    // Keys stay in the queue when this returns. A run that is already going on finds them when it
    // reads the queue again.
    if (!_isStarted || !service || service->IsDownloading) co_return;
    // More may be queued while a run goes on.
    for (std::vector<std::string> keys = QueuedBundles::Get(); !keys.empty(); keys = QueuedBundles::Get()) {
        Log::Info(FormatInvariant("started download {0}", keys.size()));
        try {
            auto loading = service->LoadSprites(keys);
            co_await loading;
        } catch (const std::exception& error) {
            Log::Error(std::string("The pictures of a milestone were not downloaded: ") + error.what());
        }
        // The keys are not removed after a failure, and leaving here keeps the loop from trying
        // the same ones without end.
        if (service->IsFailed) co_return;
        // Removes just the keys of this round: if "a" was loading while "b" was added, the next
        // round gets "b".
        QueuedBundles::Remove(keys);
    }
    // Also reached when the queue was empty from the start.
    service->IsDownloaded = true;
}

}  // namespace Korvane::Tessivar::Game
