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
    static constexpr std::string_view Signed = "{0} ${1:N2} ({2:N2} %)";

    /// Puts the amount and the percentage into the pattern, both without their signs: `{0}` is "+" or "-", `{1}` the
    /// amount, `{2}` the percentage.
    void Show(double amount, double percent, std::string_view pattern = Signed);
    /// Something else in its place, in a quiet colour.
    void ShowNote(std::string_view key);

    void Bind(Binder& find) override;

private:
    Image* _arrow = nullptr;
    Label* _text = nullptr;
};

}  // namespace Korvane::Tessivar::Game
