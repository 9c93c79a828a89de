#include "shop/PurchaseEvents.h"

#include "core/config/EnumNames.h"
#include "online/FirebaseService.h"
#include "shop/BundleValueInfo.h"

namespace Korvane::Tessivar::Game {

using Services::FirebaseService;

const KeptValue<int>& PurchaseEvents::CounterOf(const ShopProduct& product) {
    if (product.type == ProductTypes::Bundle) {
        const bool isSmall = BundleInfo(product.number).type == BundleType::small;
        return isSmall ? GameData::SmallBundlePurchaseNum : GameData::MediumBundlePurchaseNum;
    }
    // By `ProductTypes` and number.
    static constexpr const KeptValue<int>* Counters[][ShopProduct::PackCount] = {
        {&GameData::NoAdsSevenPurchasesNum, &GameData::NoAdsLifetimePurchasesNum},
        {&GameData::Ap1BundlePurchaseNum, &GameData::Ap2BundlePurchaseNum, &GameData::Ap3BundlePurchaseNum},
        {&GameData::Mp1BundlePurchaseNum, &GameData::Mp2BundlePurchaseNum, &GameData::Mp3BundlePurchaseNum}};
    return *Counters[static_cast<int>(product.type)][product.number - 1];
}

std::string PurchaseEvents::BundleTypeOf(const ShopProduct& bundle) {
    return NameOf(BundleInfo(bundle.number).type);
}

void PurchaseEvents::SendPurchaseEvents(const ShopProduct& product) {
    if (product.type == ProductTypes::NoAds) return SendNoAdsPurchaseEvents(product, false);
    if (product.type == ProductTypes::Bundle) {
        FirebaseService::SendSimpleMessageToAll("iap_" + BundleTypeOf(product) + "_bundle_buy",
                                                {{"bundleID", product.number}});
    } else {
        FirebaseService::SendSimpleMessageToAll("iap_" + product.PackCode() + "_buy");
    }
}

void PurchaseEvents::SendNoAdsPurchaseEvents(const ShopProduct& product, bool wasForced) {
    const bool isLifetime = product.key == ShopProduct::NoAdsLifetimeId;
    const std::string name = isLifetime ? "noads_lifetime" : "noads_7";
    const KeptValue<int>& counter = CounterOf(product);
    using Entry = Platform::EventParameters::Entry;
    const Entry all{"inAppPurchasesNum", GameData::InAppPurchasesNum.Get()};
    const Entry earlier{isLifetime ? "noAdsLifetimePurchaseNum" : "noAds7PurchaseNum", counter.Get()};
    FirebaseService::SendSimpleMessageToAll(wasForced ? name + "_forced_buy" : "iap_shop_" + name + "_buy",
                                            {all, earlier});
    FirebaseService::SendSimpleMessageToAll(name + "_buy",
                                            {Entry{"Source", wasForced ? "forced_offer" : "self"}, all, earlier});
    counter = counter + 1;
}

void PurchaseEvents::SendBundlePurchaseEvent(const ShopProduct& bundle, bool fromShop) {
    const std::string type = BundleTypeOf(bundle);
    FirebaseService::SendSimpleMessageToAll(
        fromShop ? "iap_shop_" + type + "_bundle_buy" : "bundle_" + type + "_forced_buy",
        {{"bundleID", std::to_string(bundle.number)},
         {"inAppPurchasesNum", GameData::InAppPurchasesNum.Get()},
         {type + "BundlePurchaseNum", CounterOf(bundle).Get()}});
}

}  // namespace Korvane::Tessivar::Game
