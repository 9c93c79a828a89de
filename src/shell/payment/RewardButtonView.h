#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// How the player pays for a speed-up.
enum class SpendMode { Reward = 0, Ticket = 1 };

/// A button that is paid by advert or by tickets; its face says which. It only reports the tap: whoever owns it takes
/// the payment. Layouts: `<use template="reward_button" id="skip" text="@finish_now"/>`.
class RewardButtonView : public View {
public:
    /// A tap, with the present mode.
    Event<SpendMode> OnButtonClicked;

    SpendMode GetSpendMode() const { return _spendMode; }
    void SetSpendMode(SpendMode mode);
    void SetTicketPrice(int price);
    void SetButtonBackgroundColor(const ThemeColour& color);
    bool Interactable() const { return Get<Button>()->IsInteractable(); }
    void SetInteractable(bool interactable) { Get<Button>()->SetInteractable(interactable); }

    void Bind(Binder& find) override;

private:
    void OnButtonClickedInvoke() { OnButtonClicked.Raise(_spendMode); }
    void ShowFace();

    Image* _face = nullptr;
    Label* _ticketPrice = nullptr;
    SpendMode _spendMode = SpendMode::Reward;
    int _price = 1;
};

}  // namespace Korvane::Tessivar::Game
