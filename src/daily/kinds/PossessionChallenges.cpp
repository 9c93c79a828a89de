#include <algorithm>
#include <limits>

#include "core/BalanceCounter.h"
#include "daily/DailyCatalogue.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "possessions/Items.h"
#include "possessions/ItemsContainer.h"
#include "shell/exhibits/Exhibit.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

constexpr const char* PlainFinish = "standart";
constexpr const char* NoCrew = "no_team";

/// Whether the player owns what the cheapest of the things costs that fit.
template <class Thing, class Fits, class Price>
bool IsAnyInReach(const Records<Thing>& things, Fits fits, Price price) {
    return std::ranges::any_of(things, [&](const auto& each) {
        return std::invoke(fits, *each) && DailyChallenge::IsInReach(std::invoke(price, *each));
    });
}

bool IsAnyInReach(const Records<TransportInfo>& catalogue) {
    return IsAnyInReach(catalogue, &TransportInfo::AvailableForPurchase, &TransportInfo::Price);
}

/// Buy one model of a catalogue. The save keeps the seed from which it and its options follow.
template <class Entry>
class VehicleChallenge : public DailyChallenge {
public:
    bool HasTarget() const override { return !_models.empty(); }
    std::string GetPrice() const override { return WholeAmount(PriceOfSeed(Choice(SeedKey()))); }

protected:
    VehicleChallenge(Records<Entry> catalogue, double Entry::* price) : _models(std::move(catalogue)), _price(price) {
        std::erase_if(_models, [](const auto& model) { return !model->AvailableForPurchase; });
    }

    RandomGenerator Seeded() const { return RandomGenerator(static_cast<std::uint32_t>(Choice(SeedKey()))); }
    const Entry& PickModel(RandomGenerator&& seeded) const { return PickModel(seeded); }
    const Entry& PickModel(RandomGenerator& seeded) const { return *seeded.Pick(_models); }
    /// Of the options, which follow the model from the seed.
    virtual int PickSurcharge(RandomGenerator& /*seeded*/) const { return 0; }

private:
    std::string SeedKey() const { return Key("dc_param_"); }
    double PriceOfSeed(int seed) const {
        RandomGenerator seeded(static_cast<std::uint32_t>(seed));
        const Entry& model = PickModel(seeded);
        return VehicleOptions::WithSurcharge(model.*_price, PickSurcharge(seeded));
    }
    void Draw(RandomGenerator& chance) override {
        const Entry& cheapest = *std::ranges::min(_models, {}, _price);
        const double most = MostToAsk(VehicleOptions::WithSurcharge(cheapest.*_price, 0));
        // The seed alone names the vehicle, so that it stays the same when the net worth changes.
        int seed = 0;
        do {
            seed = chance.Integer(0, std::numeric_limits<int>::max());
        } while (PriceOfSeed(seed) > most);
        Choose(SeedKey(), seed);
    }
    bool IsChoiceValid() const override { return !_models.empty(); }

    Records<Entry> _models;
    double Entry::* _price;
};

class DailyChallengeBuyConcreteCar : public VehicleChallenge<CarInfo> {
public:
    DailyChallengeBuyConcreteCar() : VehicleChallenge(ItemsContainer::GetCars(), &CarInfo::carPrice) {}

private:
    /// One of the two cheaper ones.
    static const VehicleOption& PickEngine(RandomGenerator& seeded) {
        return VehicleOptions::Engines[static_cast<std::size_t>(seeded.Integer(0, 2))];
    }
    int PickSurcharge(RandomGenerator& seeded) const override { return PickEngine(seeded).surcharge; }
    CarInfo Wanted() const {
        RandomGenerator seeded = Seeded();
        const CarInfo& model = PickModel(seeded);
        return {model, PickEngine(seeded).key, PlainFinish, 0};
    }
    void Listen() override {
        Follow(Items::Instance().OnCarBought, [wanted = Wanted()](const auto& car) {
            return car->carName == wanted.carName && car->MotorType == wanted.MotorType &&
                   car->DesignType == wanted.DesignType;
        });
    }
    FormatArguments Arguments() const override {
        const CarInfo wanted = Wanted();
        return {wanted.carName, wanted.MotorType, Localize(wanted.DesignType)};
    }
};

/// An aircraft or a yacht, as it comes.
template <class Owned>
class TransportChallenge : public VehicleChallenge<TransportInfo> {
public:
    TransportChallenge(Records<TransportInfo> catalogue, Event<const std::shared_ptr<Owned>&>& bought)
        : VehicleChallenge(catalogue, &TransportInfo::Price), _catalogue(std::move(catalogue)), _bought(bought) {}

    bool HasTarget() const override { return IsAnyInReach(_catalogue); }

private:
    void Listen() override {
        Follow(_bought, [name = PickModel(Seeded()).Name](const auto& own) {
            return own->Name == name && own->team == NoCrew && own->decor == PlainFinish;
        });
    }
    FormatArguments Arguments() const override {
        return {PickModel(Seeded()).Name, Localize(PlainFinish), Localize(NoCrew)};
    }

    const Records<TransportInfo> _catalogue;
    Event<const std::shared_ptr<Owned>&>& _bought;
};

void AddCollection(DailyKinds& kinds, int id, ItemType type, double minBalance) {
    Items& items = Items::Instance();
    kinds.Add(id)
        .Counts(items.OnCollectionItemChanged,
                [type](const auto& item) { return item->IsBought && item->Type == type; })
        .Needs([&items, type] {
            return IsAnyInReach(
                items.GetItems(type), [](const auto& item) { return !item.IsBought; }, &CollectionItemInfo::price);
        })
        .SuitsBalance(minBalance);
}

/// The player holds the lots that it costs, or the market still has them.
bool CanBeHad(const NFTInfo& nft) {
    const auto coin = nft.Coin();
    if (nft.IsBought || !coin) return false;
    const double left = BalanceCounter::Instance->GetCryptoManager().AvailableLots(*coin);
    return nft.PriceInCryptocurrency <= coin->SoldLotsCount + left;
}

void AddNfts(DailyKinds& kinds, int id, int collection, double minBalance) {
    Items& items = Items::Instance();
    kinds.Add(id)
        .Counts(items.OnNFTItemChanged,
                [collection](const auto& nft) { return nft->IsBought && nft->CollectionNumber() == collection; })
        .Needs([&items, collection] {
            return IsAnyInReach(items.GetNFTInfos(collection), CanBeHad, &NFTInfo::GetPriceInMonetary);
        })
        .SuitsBalance(minBalance)
        .Mentions(collection == 0 ? NFTInfo::FirstCollection : NFTInfo::SecondCollection);
}

bool IsAnyIslandLeft() {
    return IsAnyInReach(
        Items::Instance().GetIslandInfos(), [](const auto& island) { return !island.IsOwned && island.CanBeBought; },
        &IslandInfo::Price);
}

}  // namespace

void AddPossessionChallenges(DailyKinds& kinds) {
    Items& items = Items::Instance();
    kinds.Add(64).Counts(items.OnCarBought);
    kinds.Add<DailyChallengeBuyConcreteCar>(65);
    kinds.Add(66).Counts(items.OnAircraftBought).Needs([] { return IsAnyInReach(ItemsContainer::GetAircrafts()); });
    kinds.Add<TransportChallenge<AircraftInfo>>(67, ItemsContainer::GetAircrafts(), items.OnAircraftBought);
    kinds.Add(68).Counts(items.OnYachtBought).Needs([] { return IsAnyInReach(ItemsContainer::GetYachts()); });
    kinds.Add<TransportChallenge<YachtInfo>>(69, ItemsContainer::GetYachts(), items.OnYachtBought);

    AddCollection(kinds, 70, ItemType::coin, 1'000'000);
    AddCollection(kinds, 71, ItemType::painting, 1'000'000);
    AddCollection(kinds, 72, ItemType::stamp, 20'000);
    AddCollection(kinds, 73, ItemType::jewelry, 10'000'000);
    kinds.Add(74)
        .Counts(items.OnIslandInfoChanged, [](const auto& island) { return island->IsOwned; })
        .Needs(IsAnyIslandLeft)
        .SuitsBalance(10'000'000);
    AddNfts(kinds, 75, 0, 0);
    AddNfts(kinds, 76, 1, 10'000'000'000);
}

}  // namespace Korvane::Tessivar::Game
