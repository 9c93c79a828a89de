#pragma once

#include <string_view>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// A gain in green or a loss in red. Layouts: `<use template="change" id="difference" arrow="true"/>`.
class ChangeView : public View {
public:
    /// "+ $ 1,200.50 (12.31%)".
    void Show(double amount, double percent);
    /// With the amount in its short form: "+ $ 3.4 million (12.31%)".
    void ShowShort(double amount, double percent);
    /// "+ 12.31%".
    void ShowPercent(double amount, double percent);
    /// Something else in its place, in a quiet colour.
    void ShowNote(std::string_view key);

    void Bind(Binder& find) override;

private:
    void ShowText(double amount, const std::string& text);

    Image* _arrow = nullptr;
    Label* _text = nullptr;
};

}  // namespace Korvane::Tessivar::Game
