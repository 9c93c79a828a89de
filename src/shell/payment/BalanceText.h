#pragma once

#include <optional>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

enum class CurrencyType { Money = 0, Tickets = 1 };

/// Shows the player's money or tickets and follows every change. It fills the first label of its element and, when that
/// has a picture named "currencyIcon", this too: `<row component="BalanceText" set-tickets="true">`.
///
/// `set-hides-empty` hides the element while the player has no tickets. `set-keeps-size` is for a large figure: it does
/// not jump in size on a small change.
class BalanceText : public View {
public:
    /// The largest letters of a figure that keeps its size.
    static constexpr float FontSize = 110;

    void Setup();
    void ResetWithSubscribe(CurrencyType currencyType);
    void SetColor(const ThemeColour& color);
    CurrencyType Currency() const { return _currencyType; }

    void Bind(Binder& find) override;
    void OnCreated() override { Setup(); }

private:
    void Follow() override;
    void Redraw() override;
    void SetCurrencyIcon(CurrencyType currencyType);
    void HideWhenEmpty(int ticketBalance) { Object().SetActive(ticketBalance > 0); }
    void KeepFontSize(double balance);

    Ref<Image> _currencyIcon;
    Ref<Label> _text;
    CurrencyType _currencyType = CurrencyType::Money;
    std::optional<ThemeColour> _color;
    bool _hidesEmpty = false;
    bool _needUpdateFontSize = false;
    double _previousBalance = 0;
};

}  // namespace Korvane::Tessivar::Game
