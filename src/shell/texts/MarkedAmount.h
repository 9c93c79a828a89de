#pragma once

#include <string>
#include <string_view>

namespace Korvane::Tessivar::Game {

/// An amount as labels show it: the digits stand out from "$ ", cents and words. Amounts in green, in red and on
/// buttons have one colour and go without this.
///
///     label->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(price)));
std::string MarkAmount(std::string_view amount);

}  // namespace Korvane::Tessivar::Game
