/*
 * Adds the daily tasks about fleets: garage places and cars for taxis and transport, and licences
 * and flights for airlines. AddGarage serves both car businesses, which differ in their settings
 * and events. The drawn tasks look at what the player's businesses can take and what the balance
 * allows, choose a goal within that, and then follow the matching event. For flights, OpenPartOf
 * plays through the next launches of a region on paper, and both flight tasks take their limits
 * from its result.
 */
#include <algorithm>
#include <cmath>
#include <set>
#include <span>

#include "business/airline/AirlinesBusiness.h"
#include "business/fleet/FleetBusiness.h"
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
    // Keeps references to the settings and the event, so both must outlive the challenge.
    BuyCarsOfTypeChallenge(BusinessType type, const FleetValues& values, Event<Category, int>& bought)
        : DailyChallenge(Drawn), _type(type), _values(values), _bought(bought) {}

    // Asks about the cheapest car: if two of those are out of reach, so are two of anything
    // dearer. A yes also means that Draw has a car left to pick.
    bool HasTarget() const override { return MostOf(_values.MinCarPrice) >= Least; }

private:
    static constexpr int Least = 2;

    /// How many cars at that price there is the money and a place for.
    int MostOf(double price) const {
        // A double, so that std::min can compare it with the others and a huge quotient is capped
        // at 15 before the cast to int.
        double most = 0;
        for (const auto& fleet : OwnBusinesses<FleetBusiness>(_type))
            most += fleet->FreePlaces();
        // The cast cuts off the fraction. With 8 free places over all fleets and money for 5.7
        // cars, the answer is 5.
        return static_cast<int>(std::min({15.0, most, MostForSeveral() / price}));
    }
    void Draw(RandomGenerator& chance) override {
        Records<CarModel> cars = _values.Cars;
        // Works on a copy of the list, so the settings keep their cars. What stays can be bought
        // at least twice, so the range below is never empty.
        std::erase_if(cars, [this](const auto& car) { return MostOf(car->Price) < Least; });
        const CarModel& car = *chance.Pick(cars);
        // The upper bound is not drawn itself, hence the + 1: if 6 cars are possible, the goal is
        // 2 to 6.
        SetGoal(chance.Integer(Least, MostOf(car.Price) + 1));
        // Keeps just the category. The price of the picked car limited the goal, but other cars of
        // the category count too.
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
    const auto canExpand = [&values](const IBusiness&) {
        return std::ranges::any_of(values.Expansions, [](const GarageExpansion& each) {
            // Tries to reach the ten places with one size of expansion alone. Size 4 needs 3 of
            // them, as 10 / 4 is 2.5 and rounds up; without the 1.0 an integer division would give
            // 2.
            return std::ceil(1.0 * Places / each.ExpandSize) * each.Price <= DailyChallenge::MostForSeveral();
        });
    };
    // The identity counts the places added, not the number of purchases.
    kinds.Add(firstId, Places)
        .Counts(expanded, std::identity())
        .Needs(Owning<IBusiness>(type, canExpand))
        .Mentions(Places);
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
    // A set, so that a region has one entry in the draw even if several licences or airlines lead
    // to it. The price is held against the whole balance, since one licence completes the task.
    static std::set<std::string> OnOffer() {
        std::set<std::string> regions;
        for (const auto& airline : OwnAirlines()) {
            for (const AirlinesLicense& license : Licenses()) {
                if (license.Cost <= Economy().Balance && airline->CanBuyLicense(license))
                    regions.insert(license.Region);
            }
        }
        return regions;
    }
    void Draw(RandomGenerator& chance) override { Choose(chance.Pick(OnOffer())); }
    bool IsChoiceValid() const override {
        // Asks whether the region is still in the catalogue, not whether its licence can still be
        // bought.
        return std::ranges::count(Licenses(), ChosenName(), &AirlinesLicense::Region) > 0;
    }
    void Listen() override {
        Follow(DailyEvents::AirlinesLicenseBought, [wanted = ChosenName()](auto& region) { return region == wanted; });
    }
    FormatArguments Arguments() const override { return {Localize(ChosenName())}; }
};

/// A region with as many of its next flights as half the balance pays for. The first that needs a licence which the
/// airline lacks is none of them.
struct OpenRegion {
    std::string name;
    int flights = 0;
};

OpenRegion OpenPartOf(const AirlinesBusiness& airline, const AirlinesRegion& region) {
    OpenRegion open{region.Name()};
    double money = DailyChallenge::MostForSeveral();
    // A copy that is used up along the way, so an aircraft given to one flight is not counted
    // again for the next.
    AircraftCounts unused = airline.GetUnusedFleet();
    const std::span hubs(region.Values().hubs);
    auto signedHubs = static_cast<std::size_t>(region.HubLevel());
    // Flights are launched in the order of the list, so the number already launched is the place
    // of the next one.
    for (const AirlinesFlight& flight :
         std::span(region.Values().flights).subspan(region.GetLaunchedFlights().size())) {
        if (flight.Type == FlightType::International && !airline.HasInternationalLicense()) break;
        // Hubs are signed in order too, so those before the flight's origin must be paid for as
        // well. With one signed and the origin in third place, the second and third are paid.
        // Later flights from them cost no hub again.
        while (signedHubs < hubs.size() &&
               std::ranges::count(hubs.first(signedHubs), flight.OriginCode, &AirlinesHub::Code) == 0)
            money -= hubs[signedHubs++].Cost;
        // If a flight needs 3 aircraft and 2 are unused, 1 has to be bought, and the next line
        // takes the 2 and leaves 0.
        const int missing = std::max(0, flight.AirplanesAmount - unused[flight.AirplanesType]);
        unused[flight.AirplanesType] -= flight.AirplanesAmount - missing;
        money -= flight.MoneyCost + missing * Settings::AirplanesListValuesContainer->Of(flight.AirplanesType).Price;
        // Checked after paying: a flight that uses up the money exactly still counts, one that
        // goes below zero does not.
        if (money < 0) break;
        ++open.flights;
    }
    return open;
}

std::vector<OpenRegion> OpenRegions() {
    std::vector<OpenRegion> open;
    for (const auto& airline : OwnAirlines()) {
        for (const auto& region : airline->OwnedRegions())
            open.push_back(OpenPartOf(*airline, *region));
    }
    // Regions without a possible flight would give the draws below an empty range.
    std::erase_if(open, [](const OpenRegion& region) { return region.flights == 0; });
    return open;
}

/// Launch up to five flights anywhere.
class DailyChallengeAirlinesStartFlights : public DailyChallenge {
public:
    DailyChallengeAirlinesStartFlights() : DailyChallenge(Drawn) {}

    bool HasTarget() const override { return !OpenRegions().empty(); }

private:
    void Draw(RandomGenerator& chance) override {
        // The goal fits into one region, though flights anywhere count. A region with 8 flights
        // gives 1 to 5, one with 3 gives 1 to 3.
        SetGoal(chance.Integer(1, std::min(chance.Pick(OpenRegions()).flights, 5) + 1));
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
    void Draw(RandomGenerator& chance) override {
        // Picked once and kept, so that the name and the limit belong to the same region.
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

// The garages take three ids each, 24 to 26 and 27 to 29. Their settings are dereferenced here and
// must be loaded before.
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
