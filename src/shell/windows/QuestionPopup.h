#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// Texts are in the player's language, not keys.
struct Question {
    std::string title = {};
    std::string text = {};
    /// What the first button does, as a verb: "Sell".
    std::string yes = {};
    /// "Cancel" when empty.
    std::string no = {};
    /// Yes ends something for good: its button is red.
    bool destroys = false;
    /// Let it hold what it acts on. The model checks again whether that is still possible.
    std::function<void()> onYes = {};
    /// Also for the back key, and when the popup is closed by anybody else.
    std::function<void()> onNo = {};
};

/// A question with two answers, of which exactly one is given, once:
///
///     QuestionPopup::Ask({.title = Localize(titleKey, car->Name()), .yes = Localize(verbKey),
///                         .onYes = [car] { car->Sell(); }});
class QuestionPopup : public View, public IPreparedScreen {
public:
    /// A question that is still open counts as answered with no.
    static void Ask(Question question);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void Follow() override;
    void Redraw() override;
    void Agree();
    void Decline();

    Question _question;
    Label* _title = nullptr;
    Label* _text = nullptr;
    Button* _agree = nullptr;
    Button* _destroy = nullptr;
    Label* _no = nullptr;
    bool _isAnswered = true;
};

}  // namespace Korvane::Tessivar::Game
