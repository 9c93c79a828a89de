#pragma once

#include <optional>
#include <string>

#include "core/GameServices.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"
#include "platform/cloud/CloudStorage.h"

namespace Korvane::Tessivar::Game::Saves {

/// One copy of the save for each account, uploaded every hour and on the way to the background. Nothing is merged:
/// after a sign-in the player decides between the copy and the device, and until then nothing is uploaded. An upload
/// replaces only the copy that this device last wrote or took; when there is another, this device signs out.
///
/// No task of it fails: what went wrong is in the log.
class CloudSaveService : public Services::IGameService, public Subscriber {
public:
    enum class CloudCopy { Found, Missing, Unknown };

    /// What the player tells one game from another by. A copy need not tell them.
    struct Figures {
        std::optional<double> fortune;
        /// They count nothing in the net worth, and may have been bought.
        std::optional<int> tickets;
    };

    static constexpr const char* NextDBSyncKey = "NextDBSync";

    Task<> Init() override;

    /// Asks for the signed-in user's copy, three times at most. He must decide anew afterwards.
    Task<CloudCopy> HasDataOnServer();
    /// Of the copy, as last read or written.
    const Figures& SavedFigures() const { return _savedFigures; }
    static Figures DeviceFigures();

    // The three ways to decide.

    Task<> UploadAfterLoginIfNoCloud();
    /// Gives up the copy that was found.
    Task<> SyncLocalProgressToCloud();
    /// Gives up the device's progress. False when nothing has changed.
    Task<bool> LoadFromStorage();

    bool CanWrite() const;
    /// Uploads now, or after the upload that runs.
    Task<> SaveToStorage();
    Task<> TrySaveOnBackground();

    /// It has signed the player out; `AccountLink::TakeSignOutReason` says why.
    Event<> SignedOut;

    /// Completes when no upload runs any more.
    Task<> PauseForAccountDeletion();
    /// Of the signed-in user. True also when there was none.
    Task<bool> DeleteRemoteSaveAsync();
    /// Nothing unless they are paused.
    void ResumeWritesAfterFailedDeletion();
    void MarkRemoteAccountDeleted();

private:
    void SyncDB();
    void SetNextSync(UtcTime time);
    void MoveSchedulePastNow();
    Task<> WhenNoUploadRuns();
    Task<> Upload();
    Task<> Transfer(std::string userId);
    void SignOut(const std::string& reason);
    std::string SignedInAddress() const;

    std::string _saveFolderPath;
    Figures _savedFigures;
    /// Of the copy that the last check found.
    std::string _foundGeneration;
    UtcTime _nextSyncTime;
    UtcTime _lastBackgroundSaveTime;
    Task<> _upload = Task<>::Completed();
    /// While a restore runs.
    std::optional<CancellationSource> _download;
    bool _isPaused = false;
};

}  // namespace Korvane::Tessivar::Game::Saves
