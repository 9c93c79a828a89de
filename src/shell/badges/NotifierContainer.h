#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "business/framework/BusinessType.h"
#include "engine/base/Names.h"
#include "engine/scene/Component.h"
#include "possessions/bank_cards/BankCardInfo.h"
#include "possessions/collections/ItemType.h"
#include "shell/badges/NotifyInfo.h"

namespace Korvane::Services {
class PrefsService;
}

namespace Korvane::Tessivar::Game {

class IBusiness;

/// Decides what the badges say: a kind of thing is new while the player can afford it and has neither had nor seen it.
/// What was had and seen is kept in the save file. Everybody reaches it through `BalanceCounter::NotifyContainer`.
///
/// Whoever calls a setter raises the economy's event for that tab afterwards (`OnItemsUpdated`, …), which the bottom
/// bar follows.
class NotifierContainer : public Component {
public:
    // The balance from which each is affordable.
    static constexpr double SharesThreshold = 15000;
    static constexpr double CryptoThreshold = 1000000;
    static constexpr double RealEstateThreshold = 25000;
    static constexpr double CarThreshold = 1000000;
    static constexpr double AircraftThreshold = 124000;
    static constexpr double YachtThreshold = 20500000;
    static constexpr double CoinsThreshold = 414000;
    static constexpr double StampsThreshold = 38000;
    static constexpr double PaintingsThreshold = 1100000;
    static constexpr double JewelryThreshold = 10000000;
    static constexpr double UniqueItemsThreshold = 5000000;
    static constexpr double IslandsThreshold = 23000000;
    static constexpr double RetroCarsThreshold = 120000;
    static constexpr double MergeForOldThreshold = 20000000000;
    /// Of the net worth.
    static constexpr double ResidenceThreshold = 500000000;
    /// The balance has to be above it.
    static constexpr double ForbesThreshold = 5000000;

    /// Once, when the saved game is loaded.
    void Setup();
    /// Notes what the player owns as had; nothing is ever taken back.
    void UpdatePlayerOwnedAssets();

    // One kind of thing.

    NotifyInfo GetStockNotifyInfo() const { return NewMark("stock", SharesThreshold); }
    NotifyInfo GetCryptoNotifyInfo() const;
    NotifyInfo GetRealEstateNotifyInfo() const { return NewMark("real_estate", RealEstateThreshold); }
    NotifyInfo GetOwnedRealEstateNotifyInfo() const;
    NotifyInfo GetCarsNotifyInfo() const { return NewMark("auto", CarThreshold); }
    NotifyInfo GetAircraftNotifyInfo() const { return NewMark("aircraft", AircraftThreshold); }
    NotifyInfo GetYachtsNotifyInfo() const { return NewMark("yacht", YachtThreshold); }
    NotifyInfo GetCoinsNotifyInfo() const { return NewMark(Collection(ItemType::coin), CoinsThreshold); }
    NotifyInfo GetStampsNotifyInfo() const { return NewMark(Collection(ItemType::stamp), StampsThreshold); }
    NotifyInfo GetPaintingsNotifyInfo() const { return NewMark(Collection(ItemType::painting), PaintingsThreshold); }
    NotifyInfo GetJewelryNotifyInfo() const { return NewMark(Collection(ItemType::jewelry), JewelryThreshold); }
    NotifyInfo GetUniqueItemsNotifyInfo() const {
        return NewMark(Collection(ItemType::unique_item), UniqueItemsThreshold);
    }
    NotifyInfo GetIslandsNotifyInfo() const { return NewMark("island", IslandsThreshold); }
    NotifyInfo GetRetroCarsNotifyInfo() const { return NewMark("retro_car", RetroCarsThreshold); }
    NotifyInfo GetResidenceNotifyInfo() const;
    NotifyInfo GetForbesNotifyInfo() const;
    NotifyInfo GetDailyNotifyStatus() const;
    NotifyInfo GetNewBusinessNotifyStatus(BusinessType type) const;
    NotifyInfo GetNewBusinessSlotsNotifyStatus() const;
    NotifyInfo GetBusinessMergesNotifyStatus(BusinessType type) const;
    NotifyInfo GetOldPlayerMergeNotifyStatus(BusinessType type) const;
    NotifyInfo GetCardsNotifyStatus(CardType cardType) const;
    NotifyInfo GetClothingCollectionNotifyInfo(int id) const;

    // Sums: a tab, a list.

    NotifyInfo GetInvestNotifyStatus() const;
    NotifyInfo GetSummaryRealEstateInfo() const;
    NotifyInfo GetItemsNotifyStatus() const;
    NotifyInfo GetNewBusinessesNotifyStatus() const;
    NotifyInfo GetTotalCardsNotifyStatus() const;
    NotifyInfo GetTotalMergesNotifyStatus() const;
    NotifyInfo GetTotalBusinessesNotifyStatus() const;

    // What the player has had or seen.

    void SetStockBoughtStatus() { SetBought("stock"); }
    void SetStockSeenStatus() { SetSeen("stock"); }
    void SetCryptoBoughtStatus() { SetBought("crypto"); }
    void SetCryptoSeenStatus() { SetSeen("crypto"); }
    void SetRealEstateBoughtStatus() { SetBought("real_estate"); }
    void SetRealEstateSeenStatus() { SetSeen("real_estate"); }
    void SetBoughtCarStatus() { SetBought("auto"); }
    void SetSeenCarStatus() { SetSeen("auto"); }
    void SetBoughtAircraftStatus() { SetBought("aircraft"); }
    void SetSeenAircraftStatus() { SetSeen("aircraft"); }
    void SetBoughtYachtStatus() { SetBought("yacht"); }
    void SetSeenYachtStatus() { SetSeen("yacht"); }
    void SetBoughtRetroCarStatus() { SetBought("retro_car"); }
    void SetRetroCarSeenStatus() { SetSeen("retro_car"); }
    void SetSeenIslandStatus() { SetSeen("island"); }
    void SetSeenResidenceStatus() { SetSeen("residence"); }
    void SetCollectionItemBoughtStatus(ItemType type) { SetBought(Collection(type)); }
    void SetCollectionItemSeenStatus(ItemType type) { SetSeen(Collection(type)); }
    void SetBusinessBoughtStatus(BusinessType type) { SetBought(Business(type)); }
    void SetBusinessSeenStatus(BusinessType type) { SetSeen(Business(type)); }
    void SetMergeSeenStatusForOld(BusinessType type);
    void SetSeenClothingCollection(int id);
    void SetSeenCardStatus(CardType cardType);
    /// Works before `Setup` too.
    void SetUnlockedCardStatus(CardType cardType);
    /// All but the unique card's.
    void ResetCardNotifications();
    void SetSeenBusinessSlotsStatus(bool seen) { SetFlag("has_seen_business_slots", seen); }
    void SetSeenForbesStatus(bool seen) { SetFlag("has_seen_forbes", seen); }
    void SetSeenDailyStatus(bool seen) { SetFlag("has_seen_daily", seen); }

    void OnCreated() override;

private:
    static std::string Business(BusinessType type);
    static std::string Collection(ItemType type);
    void UpdateOpenedBusiness(const std::shared_ptr<IBusiness>& business);

    NotifyInfo NewMark(std::string_view kind, double threshold) const;
    bool WasBoughtOrSeen(std::string_view kind) const;
    void SetBought(std::string_view kind);
    void SetSeen(std::string_view kind);
    bool GetFlag(std::string_view key) const;
    void SetFlag(std::string_view key, bool value);
};

}  // namespace Korvane::Tessivar::Game
