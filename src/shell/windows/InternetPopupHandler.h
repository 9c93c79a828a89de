#pragma once

#include "core/DownloadService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Panel.h"
#include "shell/texts/LocalizationText.h"
#include "shell/windows/PopupOpener.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// Follows a running download of the game's pictures and closes when it is done. Without a network, or when the
/// download fails, it offers to try again. The player can close it at any time; the download goes on.
class InternetPopupHandler : public PopupOpener, public IPreparedScreen {
public:
    /// A download that is over at once still shows the bar for so long.
    static constexpr double MinDisplayDurationSeconds = 1.5;

    /// Opens it and begins to follow the download.
    void ShowPopup();

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OpenPrepared() override;

private:
    void UpdatePopupState(bool isDownloading);
    void LoadContent();
    Routine DoDownload();
    void SetProgress(float value);
    void Close() { GetBack(); }

    SceneObject* _offline = nullptr;
    Localization::LocalizationText* _title = nullptr;
    Localization::LocalizationText* _subtitle = nullptr;
    SceneObject* _progress = nullptr;
    Panel* _progressBar = nullptr;
    Label* _progressText = nullptr;
    Button* _closeButton = nullptr;
    Button* _retryButton = nullptr;
    RoutineHandle _downloadRoutine;
};

}  // namespace Korvane::Tessivar::Game
