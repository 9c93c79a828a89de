#pragma once

#include <optional>
#include <string>

#include "engine/tasks/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "online/cloud/CloudSaveService.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

enum class RestoreConfirmAction { UseCloud, KeepLocal };

/// The game of the device beside that of the cloud: the player chooses with which he plays on.
class RestoreChoicePopup : public View, public IPreparedScreen {
public:
    using Choice = std::optional<RestoreConfirmAction>;
    using Figures = Saves::CloudSaveService::Figures;

    /// Completes when the popup has gone; with nothing when it was closed without a choice.
    static Task<Choice> Ask(const Figures& device, const Figures& cloud);
    /// "$ 5.10M · 9 tickets"; a question mark for a net worth that nobody knows.
    static std::string TextOf(const Figures& figures);

    void Bind(Binder& find) override;
    void OpenPrepared() override;
    void OnHidden() override;

private:
    struct Option {
        Label* fortune = nullptr;
        Label* tickets = nullptr;
    };

    static void Show(const Option& option, const Figures& figures);
    void Choose(RestoreConfirmAction action);

    Option _device;
    Option _cloud;
    Choice _choice;
    TaskSource<Choice> _answer;
};

/// Keeps the player from the game while his progress is restored or his account deleted.
class AccountWaitPopup : public View, public IPreparedScreen {
public:
    static void Show(std::string_view titleKey);
    static void Hide();

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    Label* _title = nullptr;
};

/// Tells that the progress of the cloud is here. The pictures that it needs are fetched when this closes.
class RestoreCompletedPopup : public View {
public:
    static void Show();

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void LoadContent();

    Label* _fortune = nullptr;
    bool _loadsContent = false;
};

/// The page of a provider on a desktop, see `Platform::ProviderPage`.
class TestSignInPage : public View, public IPreparedScreen {
public:
    static void Show(std::string_view providerId);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void Follow() override;
    void Redraw() override;
    void Answer();

    Label* _title = nullptr;
    InputField* _account = nullptr;
    Button* _approve = nullptr;
    bool _isApproved = false;
};

}  // namespace Korvane::Tessivar::Game
