/*
 * Keeps one copy of the save per account in cloud storage. Uploads start from the global tick,
 * from the background or after a decision at sign-in; they pass through SaveToStorage, which lets
 * one run at a time. AccountLink holds the decided account and what this device knows of the copy,
 * and CanWrite bars uploads while either is undecided, paused or being restored. After a sign-in,
 * HasDataOnServer must come first, then one of the three decisions. The next upload time is kept
 * in the preferences, so that a due upload outlives the process.
 */
#include "online/cloud/CloudSaveService.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "core/BalanceCounter.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/OnlineSettings.h"
#include "online/account/AccountLink.h"
#include "online/account/SignInService.h"
#include "online/cloud/SaveRestore.h"
#include "platform/base/Secrets.h"
#include "save/DatabaseService.h"
#include "save/SaveReplacement.h"

namespace Korvane::Tessivar::Game::Saves {

using Platform::CloudError;
using Platform::CloudStorage;
using Platform::ObjectMetadata;
using Services::AccountLink;
using Services::GameServices;

namespace {

using Figures = CloudSaveService::Figures;

constexpr TimeSpan SyncCooldown = TimeSpan::FromHours(1);
// A failed upload is tried again after this time instead of the full hour.
constexpr TimeSpan RetryAfterFailure = TimeSpan::FromMinutes(1);
constexpr int BackgroundSaveCooldownMinutes = 5;
constexpr int DownloadRetryTimeoutMilliseconds = 5000;
constexpr int UploadRetryTimeoutMilliseconds = 10000;
constexpr int MetadataLoadAttemptLimit = 3;
constexpr int MetadataRetryDelayMilliseconds = 2000;

/// The cloud holds a copy that this device has neither written nor taken.
struct ForeignCopy : std::runtime_error {
    ForeignCopy() : std::runtime_error("another device has written since") {}
};

void Report(std::string_view event) {
    Services::FirebaseService::SendSimpleMessageToAll(event);
}

/// Nothing when there is no such object.
Task<std::optional<ObjectMetadata>> FindCopy(std::string address) {
    try {
        auto request = CloudStorage::GetMetadata(address);
        const ObjectMetadata copy = co_await request;
        co_return copy;
    } catch (const CloudError& error) {
        if (!CloudError::Has(error, CloudError::Code::ObjectNotFound)) throw;
    }
    co_return std::nullopt;
}

/// The generation that an upload may replace: that of the copy in the cloud, if it is this device's own.
Task<std::string> FindOwnGeneration(std::string address, AccountLink::KnownCopy known) {
    auto search = FindCopy(address);
    const std::optional<ObjectMetadata> copy = co_await search;
    if (!copy) co_return std::string();
    // The copy is this device's own if the generation matches or, where the answer to an upload
    // was lost, if the content is what was last sent. With known generation 7 and 8 in the cloud,
    // only an equal hash makes 8 acceptable.
    if (copy->generation != known.generation && copy->md5Hash != known.sentHash) throw ForeignCopy();
    co_return copy->generation;
}

// Both figures must be set, as DeviceFigures sets them. The invariant culture lets a device with
// another language read the number back.
Platform::CustomMetadata ToMetadata(const Figures& figures) {
    return {{"balance", FormatNumber(*figures.fortune, "0.00", Culture::Invariant().Numbers())},
            {"tickets", std::to_string(*figures.tickets)}};
}

Figures FiguresOf(const ObjectMetadata& copy) {
    const auto read = [&](const char* name) {
        const auto text = copy.custom.find(name);
        const auto figure =
            text == copy.custom.end() ? std::nullopt : ParseNumber(text->second, Culture::Invariant().Numbers());
        // Text that is absent, unreadable or not finite counts as no figure, which also keeps NaN
        // away from the cast below.
        return figure && std::isfinite(*figure) ? figure : std::nullopt;
    };
    Figures figures{.fortune = read("balance")};
    // The clamp keeps the cast within int: 3000000000 becomes 1000000000, and -5 becomes 0.
    if (const auto tickets = read("tickets")) figures.tickets = static_cast<int>(std::clamp(*tickets, 0.0, 1e9));
    return figures;
}

/// The file that a restore works on.
std::string DownloadPath() {
    return std::filesystem::path(Database().DatabasePath()).replace_filename("main_loaded.db");
}

}  // namespace

CloudSaveService::Figures CloudSaveService::DeviceFigures() {
    return {BalanceCounter::Instance->GetFortune(), BalanceCounter::Instance->TicketsBalance};
}

Task<> CloudSaveService::Init() {
    // The last run may have died within a restore.
    RunGuarded("Removing an old download", [] { DataBase::RemoveSave(DownloadPath()); });
    _saveFolderPath = Services::OnlineSettings::Load().saveFolderPath;
    CloudStorage::SetMaxRetryTimes(TimeSpan::FromMilliseconds(DownloadRetryTimeoutMilliseconds),
                                   TimeSpan::FromMilliseconds(UploadRetryTimeoutMilliseconds));
    // An absent or unreadable time counts as now, so the first tick that may write uploads. The
    // text holds local time, as SetNextSync writes it.
    _nextSyncTime = Clock::ToUtc(ParseTime(Preferences::GetString(NextDBSyncKey)).value_or(Clock::Now()));
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &CloudSaveService::SyncDB);
    return Task<>::Completed();
}

std::string CloudSaveService::SignedInAddress() const {
    const auto user = AccountLink::SignedInUser();
    // The id becomes one folder name in the address, so an id such as "a/b" is refused. The
    // parameter is unsigned because std::isalnum is undefined for negative values.
    const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    if (!user || user->userId.empty() || !std::ranges::all_of(user->userId, isPlain))
        throw CloudError(CloudError::Code::NotAuthenticated, "nobody is signed in");
    return _saveFolderPath + "/" + user->userId + "/main.db";
}

bool CloudSaveService::CanWrite() const {
    // An empty decided user id means that the player has not yet chosen between copy and device;
    // uploading then could overwrite the game he wants.
    return !_isPaused && !_download && !AccountLink::DecidedUserId().empty();
}

void CloudSaveService::SyncDB() {
    // Runs on a copy of the source, which stays valid even if LoadFromStorage resets _download
    // meanwhile.
    if (_download && !Device::IsOnline()) CancellationSource(*_download).Cancel();
    // A time further ahead was set by a clock that has been put back since.
    const TimeSpan left = _nextSyncTime - Clock::UtcNow();
    const bool isDue = left <= TimeSpan() || left > SyncCooldown;
    if (!isDue || !_upload.IsCompleted() || !CanWrite()) return;
    // Moved before the upload starts, so the following ticks do not find it due again. A failure
    // brings the time forward to one minute from then.
    MoveSchedulePastNow();
    SaveToStorage().Forget();
}

void CloudSaveService::SetNextSync(UtcTime time) {
    _nextSyncTime = time;
    Preferences::SetString(NextDBSyncKey, FormatTime(Clock::ToLocal(time), "", Culture::Invariant()));
}

/// By whole steps, however many were missed.
void CloudSaveService::MoveSchedulePastNow() {
    const UtcTime now = Clock::UtcNow();
    const std::int64_t step = SyncCooldown.Ticks();
    // The second modulo makes the remainder positive for times ahead too. Due at 10:00 and now
    // 12:25, 145 minutes leave 25, so the next is at 13:00. Due at 15:10 and now 10:00, -310 gives
    // 50, so the next is at 10:10.
    const std::int64_t sinceStep = ((now - _nextSyncTime).Ticks() % step + step) % step;
    SetNextSync(now + TimeSpan(step - sinceStep));
}

Task<> CloudSaveService::TrySaveOnBackground() {
    const UtcTime now = Clock::UtcNow();
    // The absolute value keeps a clock that was put back from blocking saves: two hours back
    // counts as 120 minutes, not as less than five.
    if (!CanWrite() || std::abs((now - _lastBackgroundSaveTime).TotalMinutes()) < BackgroundSaveCooldownMinutes)
        return Task<>::Completed();
    _lastBackgroundSaveTime = now;
    return SaveToStorage();
}

Task<> CloudSaveService::WhenNoUploadRuns() {
    // A loop, because another waiter may have resumed first and started the next upload. The local
    // copy keeps the awaited task when _upload is replaced.
    while (!_upload.IsCompleted()) {
        auto running = _upload;
        co_await running;
    }
}

Task<> CloudSaveService::SaveToStorage() {
    auto turn = WhenNoUploadRuns();
    co_await turn;
    // Asked after the wait, during which the account may have changed or a pause or restore may
    // have begun.
    if (!CanWrite()) {
        Log::Warning(AccountLink::SignedInUser() ? "[CloudSave] Upload skipped: CanWrite is false."
                                                 : "[CloudSave] Upload skipped: no signed-in Firebase user.");
        co_return;
    }
    auto upload = _upload = Upload();
    co_await upload;
}

Task<> CloudSaveService::Upload() {
    // Pins the account for the whole upload; Transfer and the error handling compare it with the
    // one decided later.
    const std::string userId = AccountLink::DecidedUserId();
    Report("cloud_upload_start");
    try {
        auto transfer = Transfer(userId);
        co_await transfer;
        // Needed for uploads that SyncDB did not start, such as the one after a decision, which
        // leaves the time due. While paused the time stays due, so that the next run uploads.
        if (_nextSyncTime <= Clock::UtcNow() && !_isPaused) MoveSchedulePastNow();
        Report("cloud_upload_success");
    } catch (const std::exception& error) {
        Log::Warning(std::string("Upload Not Finished: ") + error.what());
        SetNextSync(Clock::UtcNow() + RetryAfterFailure);
        Report("cloud_upload_fail");
        // The failure belongs to the earlier account and must not sign out whoever is there now.
        if (AccountLink::DecidedUserId() != userId) co_return;
        if (dynamic_cast<const ForeignCopy*>(&error)) SignOut("signed_out_other_device_desc");
        if (CloudError::Has(error, CloudError::Code::NotAuthenticated)) SignOut("signed_out_no_account_desc");
    }
}

/// As a rule the file is on its way within this call: in the background no further frame may come.
Task<> CloudSaveService::Transfer(std::string userId) {
    if (!Device::IsOnline()) throw std::runtime_error("there is no network");
    const std::string address = SignedInAddress();
    const auto remember = [&userId](const AccountLink::KnownCopy& copy) {
        // A wait may have outlasted the account. Without this check, the copy of one account would
        // be noted for another.
        if (AccountLink::DecidedUserId() != userId) throw std::runtime_error("the account has changed");
        if (!AccountLink::SetCopy(copy)) throw std::runtime_error("the device cannot keep track of the copy");
    };
    AccountLink::KnownCopy known = AccountLink::Copy();
    // A remaining hash means that the outcome of the last upload is unknown, so the cloud is asked
    // first. Otherwise the first round sends at once, relying on the known generation, and only a
    // failed precondition leads to a second round that looks.
    for (bool looksFirst = !known.sentHash.empty();; looksFirst = true) {
        if (looksFirst) {
            auto search = FindOwnGeneration(address, known);
            known.generation = co_await search;
        }
        BalanceCounter::Instance->UpdateBalanceInDatabase();
        std::string content = DataBase::ReadWholeSave(Database());
        known.sentHash = Platform::ToHex(Platform::Md5(content));
        // Stored before sending: should the process end or the answer get lost, the hash lets
        // FindOwnGeneration recognise the copy as this device's own.
        remember(known);
        try {
            auto request =
                CloudStorage::Upload(address, std::move(content), ToMetadata(DeviceFigures()), known.generation);
            const ObjectMetadata copy = co_await request;
            // The answer has come, so the generation alone identifies the copy and the next upload
            // can skip the look.
            remember({copy.generation});
            _savedFigures = FiguresOf(copy);
            Log::Info("Finished uploading... md5 hash = " + copy.md5Hash);
            co_return;
        } catch (const CloudError& error) {
            // Say the upload expected generation 7 and the cloud has 8. The next round accepts 8
            // if its hash is that of the content just sent, and throws ForeignCopy otherwise. A
            // precondition that fails after a look is passed on.
            if (looksFirst || !CloudError::Has(error, CloudError::Code::PreconditionFailed)) throw;
        }
    }
}

void CloudSaveService::SignOut(const std::string& reason) {
    GameServices::Get<Services::SignInService>()->ForceSignOut();
    // Kept before the event is raised, so that its listeners can already read the reason.
    AccountLink::KeepSignOutReason(reason);
    SignedOut.Raise();
}

Task<CloudSaveService::CloudCopy> CloudSaveService::HasDataOnServer() {
    // Bars new uploads before the wait for the running one. That one then fails in its next
    // remember, and Upload leaves the player signed in because the decided id has changed.
    AccountLink::Undecide();
    auto quiet = WhenNoUploadRuns();
    co_await quiet;
    for (int attempt = 1;; ++attempt) {
        try {
            auto request = CloudStorage::GetMetadata(SignedInAddress());
            const ObjectMetadata copy = co_await request;
            _savedFigures = FiguresOf(copy);
            _foundGeneration = copy.generation;
            Report("cloud_metadata_found");
            co_return CloudCopy::Found;
        } catch (const std::exception& error) {
            if (CloudError::Has(error, CloudError::Code::ObjectNotFound)) {
                _foundGeneration.clear();
                Report("cloud_metadata_not_found");
                co_return CloudCopy::Missing;
            }
            Log::Warning(std::string("Download Not Finished: ") + error.what());
            // Only cloud errors while online are worth another try. With three attempts there are
            // at most two pauses.
            const bool mayPass = dynamic_cast<const CloudError*>(&error) && Device::IsOnline();
            if (!mayPass || attempt == MetadataLoadAttemptLimit) break;
        }
        // The pause stands outside the handler because C++ allows no co_await within a catch
        // block.
        auto pause = Delay(MetadataRetryDelayMilliseconds);
        co_await pause;
    }
    Log::Warning("Cloud metadata load failed");
    co_return CloudCopy::Unknown;
}

Task<> CloudSaveService::UploadAfterLoginIfNoCloud() {
    if (!_foundGeneration.empty()) return Task<>::Completed();
    Report("cloud_login_initial_upload");
    return SyncLocalProgressToCloud();
}

Task<> CloudSaveService::SyncLocalProgressToCloud() {
    // Should the game end before the upload does, the next run makes up for it.
    SetNextSync(Clock::UtcNow());
    // Names the found copy as the one that may be replaced. If another device writes after the
    // check, the generations differ and the upload ends in a sign-out instead of overwriting.
    AccountLink::Decide(_foundGeneration);
    return SaveToStorage();
}

Task<bool> CloudSaveService::LoadFromStorage() {
    if (!AccountLink::SignedInUser()) {
        Log::Warning("Cant load progres of anonymous user");
        co_return false;
    }
    if (_download) co_return false;
    // Set before the first wait: it turns a second call away and makes CanWrite false until the
    // restore is over.
    const CancellationToken token = _download.emplace().Token();
    const std::string target = DownloadPath();
    Report("cloud_download_start");
    bool isReplaced = false;
    try {
        auto quiet = WhenNoUploadRuns();
        co_await quiet;
        DataBase::RemoveSave(target);
        auto download = CloudStorage::Download(SignedInAddress(), target, token);
        const ObjectMetadata copy = co_await download;
        Log::Info("File downloaded.");
        auto replacement = ReplaceDatabase(target);
        co_await replacement;
        // Set before Decide, so that an error there still reports the change of game that has
        // already happened.
        isReplaced = true;
        // Only now is the account decided, with the generation just taken, so that the next upload
        // may replace that copy.
        AccountLink::Decide(copy.generation);
        Log::Info("Database replaced");
    } catch (const std::exception& error) {
        Log::Error("[CloudSave] Critical error during database replacement. Path: " + target + " " + error.what());
    }
    _download.reset();
    RunGuarded("Removing the download", [&] { DataBase::RemoveSave(target); });
    Report(isReplaced ? "cloud_download_success" : "cloud_download_fail");
    co_return isReplaced;
}

Task<> CloudSaveService::PauseForAccountDeletion() {
    // Set before the wait, so that uploads queued behind the running one give up when their turn
    // comes.
    _isPaused = true;
    if (_download) CancellationSource(*_download).Cancel();
    // Should the game end with the copy gone and the account still there, the next run uploads at once.
    SetNextSync(Clock::UtcNow());
    Preferences::Save();
    return WhenNoUploadRuns();
}

Task<bool> CloudSaveService::DeleteRemoteSaveAsync() {
    try {
        auto deletion = CloudStorage::Delete(SignedInAddress());
        co_await deletion;
    } catch (const std::exception& error) {
        if (CloudError::Has(error, CloudError::Code::ObjectNotFound)) co_return true;
        Log::Warning(std::string("[CloudSave] Remote save delete failed: ") + error.what());
        co_return false;
    }
    co_return true;
}

void CloudSaveService::ResumeWritesAfterFailedDeletion() {
    // The time becomes due only if there was a pause; the next tick then uploads.
    if (std::exchange(_isPaused, false)) SetNextSync(Clock::UtcNow());
}

void CloudSaveService::MarkRemoteAccountDeleted() {
    _isPaused = false;
    Preferences::DeleteKey(NextDBSyncKey);
    // With no decided account CanWrite stays false, although the pause has ended.
    AccountLink::Undecide();
}

}  // namespace Korvane::Tessivar::Game::Saves
