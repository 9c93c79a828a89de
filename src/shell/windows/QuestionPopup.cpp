/*
 * Puts one question at a time to the player and passes the answer to its callback. Ask stores the
 * question and shows the popup; the yes buttons lead to Agree, and the start of the closing leads
 * to Decline. Both share _isAnswered: whichever comes first sets it, and the other then does
 * nothing.
 */
#include "shell/windows/QuestionPopup.h"

#include <utility>

#include "engine/scene/ComponentTypes.h"
#include "engine/tasks/MainThread.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(QuestionPopup);

void QuestionPopup::Bind(Binder& find) {
    find("title", _title);
    find("text", _text);
    find("agree", _agree);
    find("destroy", _destroy);
    find("no/noText", _no);
    for (Button* yes : {_agree, _destroy})
        yes->Clicked().Subscribe(this, &QuestionPopup::Agree);
}

void QuestionPopup::Ask(Question question) {
    auto& popup = ScreenOf<QuestionPopup>();
    // Must come before the new question is stored, as it posts the old one's onNo. With nothing
    // open the flag is already true and this does nothing.
    popup.Decline();
    popup._question = std::move(question);
    popup._isAnswered = false;
    popup.FollowAnew();
    ScreenManager::Instance->Show<QuestionPopup>();
}

void QuestionPopup::OpenPrepared() {
    Ask({.title = Localize("clear_progress_question"),
         .text = Localize("clear_progress_description"),
         .yes = Localize("clear_progress"),
         .destroys = true});
}

void QuestionPopup::Follow() {
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &QuestionPopup::Decline);
}

void QuestionPopup::Redraw() {
    _title->SetText(_question.title);
    _text->SetText(_question.text);
    _text->Object().SetActive(!_question.text.empty());
    _agree->Object().SetActive(!_question.destroys);
    _destroy->Object().SetActive(_question.destroys);
    // Both get the text, though just one of them is visible, depending on whether the answer
    // destroys.
    for (Button* yes : {_agree, _destroy})
        yes->GetLabel()->SetText(_question.yes);
    _no->SetText(_question.no.empty() ? Localize("cancel") : _question.no);
}

// The flag is set before GetBack, because closing raises onGetBackBegin and so calls Decline,
// which must find the question answered.
void QuestionPopup::Agree() {
    if (std::exchange(_isAnswered, true)) return;
    // First, as the answer may ask the next question.
    ScreenOpener::Of(*this).GetBack();
    // Runs a copy: the callback may call Ask, which overwrites _question while the function is
    // still running.
    if (const auto onYes = _question.onYes) onYes();
}

void QuestionPopup::Decline() {
    if (std::exchange(_isAnswered, true)) return;
    // Not before the popup is on its way out, as the answer may ask the next question.
    if (_question.onNo) MainThread::Post(_question.onNo);
}

}  // namespace Korvane::Tessivar::Game
