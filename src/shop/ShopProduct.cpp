#include "shop/ShopProduct.h"

#include <algorithm>
#include <stdexcept>

#include "core/settings/LogosContainer.h"
#include "lib/services/json/Json.h"

namespace Korvane::Tessivar::Game {
namespace {

using enum Platform::ProductKind;
using enum ProductTypes;

constexpr ShopProduct Products[] = {
    {ShopProduct::NoAdsSevenDaysId, "noadssevendays", Consumable, NoAds, 1},
    {ShopProduct::NoAdsLifetimeId, "noadslifetime", NonConsumable, NoAds, 2},
    {"softCurrenciesSmall", "moneypack1", Consumable, Money, 1},
    {"softCurrenciesMedium", "moneypack2", Consumable, Money, 2},
    {"softCurrenciesBig", "moneypack3", Consumable, Money, 3},
    {"adTicketsSmall", "adticketspack1", Consumable, Tickets, 1},
    {"adTicketsMedium", "adticketspack2", Consumable, Tickets, 2},
    {"AdTicketsBig", "adticketspack3", Consumable, Tickets, 3},
    {"Bundle1", "bundle1", NonConsumable, Bundle, 1},
    {"Bundle2", "bundle2", NonConsumable, Bundle, 2},
    {"Bundle3", "bundle3", NonConsumable, Bundle, 3},
    {"Bundle4", "bundle4", NonConsumable, Bundle, 4},
    {"Bundle5", "bundle5", NonConsumable, Bundle, 5},
    {"Bundle6", "bundle6", NonConsumable, Bundle, 6},
};

struct Payload : Goods {
    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("money", money);
        fields("tickets", tickets);
    }
};

}  // namespace

std::string Goods::ToPayload() const {
    return Velloria::JsonUtility::Json::Serialize(Payload{*this});
}

Goods Goods::FromPayload(std::string_view payload) {
    const auto read = Velloria::JsonUtility::Json::Deserialize<Payload>(payload);
    return read ? Goods(read.Value()) : Goods();
}

std::string ShopProduct::Logo() const {
    return Settings::LogosContainer->GetProductLogo(StoreId());
}

std::span<const ShopProduct> ShopProduct::All() {
    return Products;
}

const ShopProduct* ShopProduct::Find(std::string_view key) {
    const auto* found = std::ranges::find(Products, key, &ShopProduct::key);
    return found == std::end(Products) ? nullptr : found;
}

const ShopProduct& ShopProduct::Of(ProductTypes type, int number) {
    for (const ShopProduct& product : Products) {
        if (product.type == type && product.number == number) return product;
    }
    throw std::out_of_range("the shop has no such product");
}

std::vector<Platform::ProductDefinition> ShopProduct::BuildProductDefinitions() {
    std::vector<Platform::ProductDefinition> definitions;
    for (const ShopProduct& product : Products)
        definitions.push_back({std::string(product.key), product.StoreId(), product.kind});
    return definitions;
}

}  // namespace Korvane::Tessivar::Game
