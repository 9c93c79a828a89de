/*
 * Splits an amount into what stands before its main digits, the digits, and the rest, and dims the
 * outer two with an alpha tag.
 */
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr std::string_view Minus = "− ";
constexpr std::string_view Digits = "0123456789";
constexpr std::size_t Cents = 2;

std::string Quiet(std::string_view text) {
    if (text.empty()) return {};
    // Over the background, this is the theme's second text colour in every season.
    return "<alpha=#B3>" + std::string(text) + "</alpha>";
}

}  // namespace

std::string MarkAmount(std::string_view amount) {
    if (amount.starts_with(Minus)) return std::string(Minus) + MarkAmount(amount.substr(Minus.size()));
    const std::size_t from = amount.find_first_of(Digits);
    if (from == std::string_view::npos) return std::string(amount);
    std::size_t to = amount.find_last_of(Digits) + 1;
    const bool isPercentage = amount.front() == '%';
    if (to == amount.size() && to - from > Cents + 1 && !isPercentage) {
        // Two digits after a non-digit at the very end are cents: "$ 1,234.50" keeps "1,234"
        // bright and dims ".50", while in "$ 1,234" the place tested holds the 2 and nothing is
        // cut.
        const std::size_t point = to - Cents - 1;
        if (Digits.find(amount[point]) == std::string_view::npos) to = point;
    }
    return Quiet(amount.substr(0, from)) + std::string(amount.substr(from, to - from)) + Quiet(amount.substr(to));
}

}  // namespace Korvane::Tessivar::Game
