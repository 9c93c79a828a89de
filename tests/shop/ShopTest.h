#pragma once

#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "online/adverts/AdsService.h"
#include "platform/store/TestStore.h"
#include "shop/PurchaseConsumablesController.h"
#include "tests/support/GameTest.h"

namespace Korvane::Tessivar::Game {

/// The running game with a store that is ready.
class ShopTest : public GameTest {
protected:
    explicit ShopTest(const std::string& locale = "en-US") : GameTest(1080, 2400, locale) { Settle(); }

    static IAPManager& Store() { return *IAPManager::Instance; }
    static PurchaseConsumablesController& Shop() { return *PurchaseConsumablesController::Instance; }
    static Services::AdsService& Ads() { return *Services::GameServices::Get<Services::AdsService>(); }
    static const ShopProduct& Product(std::string_view key) { return *ShopProduct::Find(key); }
    static void SetOnline(bool isOnline) {
        Device::SetReachability(isOnline ? Reachability::LocalNetwork : Reachability::NotReachable);
    }

    /// Up to the player's answer to the store; the game has not heard of it yet.
    void Order(std::string_view key, Platform::PaymentAnswer answer = Platform::PaymentAnswer::Pay,
               TimeSpan delay = {}) {
        Store().BuyProduct(Product(key), Shop().GoodsOf(Product(key)));
        StepUntil([] { return Platform::TestStore::Question() != nullptr; }, 10);
        Platform::TestStore::Answer(answer, delay);
    }
    void Buy(std::string_view key) {
        Order(key);
        Settle();
    }
    /// Long enough for the next attempt to connect.
    void Reconnect() {
        Step(6);
        Settle();
    }
    /// The events whose name begins like this.
    std::vector<std::string> Events(const std::string& name) const { return Calls("firebase", R"("name":")" + name); }
};

}  // namespace Korvane::Tessivar::Game
