#pragma once

#include <vector>

#include "core/config/Catalogue.h"
#include "shop/BundleValueInfo.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

/// From this net worth on, the smallest pack is sized by that much money.
struct OfferSize {
    double fortune = 0;
    double money = 0;

    friend void Describe(Fields<OfferSize>& fields);
};

namespace Settings {
/// By rising net worth.
extern const ConfigFile<Catalogue<OfferSize>> OfferSizes;
}  // namespace Settings

/// How much the packs and bundles hold. Prices are fixed, so the money follows the player's progress; it never shrinks
/// but by a wipe. The tickets are the operators' to say.
class ShopOffers {
public:
    static constexpr double MaxOffer = 1'130'000'000'000;
    static constexpr double FirstOfferMoney = 5'500'000;

    /// Reads what the device has kept, and recalculates.
    void Load();
    /// True when the money has grown.
    bool Recalculate();
    /// The next `Load` begins at the bottom.
    static void Reset();

    /// Of the packs 1 to 3.
    double MoneyOffer(int pack) const;
    int TicketOffer(int pack) const;
    Goods BundleOffer(BundleType type, bool isFirstOffer) const;
    /// Whether one pack is enough for the amount.
    bool CanCover(double amount) const { return amount <= MoneyOffer(ShopProduct::PackCount); }
    /// The smallest pack that covers the amount, or else the largest.
    int PackFor(double amount) const;

private:
    double _base = 0;
    std::vector<int> _ticketOffer;
    std::vector<int> _ticketBundle;
};

}  // namespace Korvane::Tessivar::Game
