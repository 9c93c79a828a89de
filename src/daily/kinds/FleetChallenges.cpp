#include <algorithm>
#include <set>

#include "business/airline/AirlinesBusiness.h"
#include "business/fleet/FleetValues.h"
#include "daily/DailyCatalogue.h"
#include "daily/DailyEvents.h"
#include "daily/kinds/OwnBusinesses.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

/// Buy 2 to 15 cars of one category.
template <class Category>
class BuyCarsOfTypeChallenge : public DailyChallenge {
public:
    BuyCarsOfTypeChallenge(BusinessType type, const FleetValues& values, Event<Category, int>& bought)
        : DailyChallenge(Drawn), _type(type), _values(values), _bought(bought) {}

    bool HasTarget() const override { return !OwnBusinesses(_type).empty(); }

private:
    void Draw(RandomGenerator& chance) override {
        constexpr int Least = 2;
        constexpr int Most = 15;
        const double money = MostToAsk(Least * _values.MinCarPrice);
        Records<CarModel> cars = _values.Cars;
        std::erase_if(cars, [money](const auto& car) { return Least * car->Price > money; });
        const CarModel& car = *chance.Pick(cars);
        SetGoal(chance.Integer(Least, static_cast<int>(std::min<double>(Most, money / car.Price)) + 1));
        Choose(car.Category);
    }
    bool IsChoiceValid() const override { return _values.HasCategory(Choice()); }
    void Listen() override {
        Follow(_bought, [wanted = Category{Choice()}](Category category, int amount) {
            return category == wanted ? amount : 0;
        });
    }
    FormatArguments Arguments() const override {
        return {TargetValue(), Localize(_values.Categories[static_cast<std::size_t>(Choice())].Name)};
    }

    BusinessType _type;
    const FleetValues& _values;
    Event<Category, int>& _bought;
};

/// Three ids: ten more places, any car, cars of a category.
template <class Category>
void AddGarage(DailyKinds& kinds, int firstId, BusinessType type, const FleetValues& values, Event<int>& expanded,
               Event<Category, int>& bought) {
    constexpr int Places = 10;
    kinds.Add(firstId, Places).Counts(expanded, std::identity()).Needs(Owning(type)).Mentions(Places);
    kinds.Add(firstId + 1).Counts(bought).Needs(Owning(type));
    kinds.Add<BuyCarsOfTypeChallenge<Category>>(firstId + 2, type, values, bought);
}

auto OwnAirlines() {
    return OwnBusinesses<AirlinesBusiness>(BusinessType::Airlines);
}

class DailyChallengeAirlinesBuyLicense : public DailyChallenge {
public:
    bool HasTarget() const override { return !OnOffer().empty(); }

private:
    static const std::vector<AirlinesLicense>& Licenses() { return Settings::LicensesListValuesContainer->licenses; }
    static std::set<std::string> OnOffer() {
        std::set<std::string> regions;
        for (const auto& airline : OwnAirlines()) {
            for (const AirlinesLicense& license : Licenses()) {
                if (airline->CanBuyLicense(license)) regions.insert(license.Region);
            }
        }
        return regions;
    }
    void Draw(RandomGenerator& chance) override { Choose(chance.Pick(OnOffer())); }
    bool IsChoiceValid() const override {
        return std::ranges::count(Licenses(), ChosenName(), &AirlinesLicense::Region) > 0;
    }
    void Listen() override {
        Follow(DailyEvents::AirlinesLicenseBought, [wanted = ChosenName()](auto& region) { return region == wanted; });
    }
    FormatArguments Arguments() const override { return {Localize(ChosenName())}; }
};

/// Launch up to five flights anywhere.
class DailyChallengeAirlinesStartFlights : public DailyChallenge {
public:
    DailyChallengeAirlinesStartFlights() : DailyChallenge(Drawn) {}

    bool HasTarget() const override { return !FlightsLeft().empty(); }

private:
    /// Of each airline that has any.
    static std::vector<int> FlightsLeft() {
        const int all = static_cast<int>(Settings::FlightsListValuesContainer->flights.size());
        std::vector<int> left;
        for (const auto& airline : OwnAirlines()) {
            if (airline->GetCompletedFlights() < all) left.push_back(all - airline->GetCompletedFlights());
        }
        return left;
    }
    void Draw(RandomGenerator& chance) override {
        const int left = chance.Pick(FlightsLeft());
        SetGoal(chance.Integer(1, std::min(left, 5) + 1));
    }
    void Listen() override {
        Follow(DailyEvents::AirlinesFlightStarted, [](auto&) { return true; });
    }
    FormatArguments Arguments() const override { return {TargetValue()}; }
};

/// Launch up to three flights in one region.
class DailyChallengeAirlinesStartFlightsInRegion : public DailyChallenge {
public:
    DailyChallengeAirlinesStartFlightsInRegion() : DailyChallenge(Drawn) {}

    bool HasTarget() const override { return !OpenRegions().empty(); }

private:
    struct OpenRegion {
        std::string name;
        /// The next flights, up to the first that needs a licence which the airline lacks.
        int flights;
    };

    static std::vector<OpenRegion> OpenRegions() {
        std::vector<OpenRegion> open;
        for (const auto& airline : OwnAirlines()) {
            for (const auto& region : airline->OwnedRegions()) {
                const auto& flights = region->Values().flights;
                const auto next = flights.begin() + region->FlightLevel();
                const auto end =
                    airline->HasInternationalLicense()
                        ? flights.end()
                        : std::ranges::find(next, flights.end(), FlightType::International, &AirlinesFlight::Type);
                if (next != end) open.push_back({region->Name(), static_cast<int>(end - next)});
            }
        }
        return open;
    }
    void Draw(RandomGenerator& chance) override {
        const OpenRegion region = chance.Pick(OpenRegions());
        Choose(region.name);
        SetGoal(chance.Integer(1, std::min(region.flights, 3) + 1));
    }
    bool IsChoiceValid() const override { return Settings::RegionsListValuesContainer->Find(ChosenName()) != nullptr; }
    void Listen() override {
        Follow(DailyEvents::AirlinesFlightStarted, [wanted = ChosenName()](auto& region) { return region == wanted; });
    }
    FormatArguments Arguments() const override { return {TargetValue(), Localize(ChosenName())}; }
};

}  // namespace

void AddFleetChallenges(DailyKinds& kinds) {
    AddGarage(kinds, 24, BusinessType::Taxi, *Settings::TaxiCarsValuesContainer, DailyEvents::OnTaxiFleetUpgraded,
              DailyEvents::OnTaxiCarBought);
    AddGarage(kinds, 27, BusinessType::Transportation, *Settings::TransportationCarsValuesContainer,
              DailyEvents::OnTransportationFleetUpgraded, DailyEvents::OnTransportationCarBought);
    kinds.Add<DailyChallengeAirlinesBuyLicense>(116);
    kinds.Add<DailyChallengeAirlinesStartFlights>(117);
    kinds.Add<DailyChallengeAirlinesStartFlightsInRegion>(118);
}

}  // namespace Korvane::Tessivar::Game
