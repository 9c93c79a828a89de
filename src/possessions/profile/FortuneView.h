#pragma once

#include <array>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The net worth and what it consists of, as figures and as one bar.
class FortuneView : public View {
public:
    static constexpr std::size_t PartCount = 8;
    /// Money, businesses, stocks, real estate, vehicles, collections, crypto with NFTs, residence.
    using Parts = std::array<double, PartCount>;

    /// They add up to `BalanceCounter::GetFortune`.
    static Parts GetParts();
    /// Of the bar's segments; 0 for one that is too narrow to be seen. Debts take no room, and a fortune of nothing is
    /// all money.
    static Parts SegmentWidths(Parts parts, double barWidth);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    Label* _sum = nullptr;
    std::array<Label*, PartCount> _amounts{};
    std::vector<SceneObject*> _segments;
};

}  // namespace Korvane::Tessivar::Game
