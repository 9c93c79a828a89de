#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "business/dealer/CarDealership.h"
#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

enum class PersonnelType;
enum class ResourceType;
enum class SportClubType;
enum class TaxiCategory;
enum class TransportationCategory;
enum class WellsType;

/// What takes its time may end while the game loads, before today's tasks listen. The latch keeps it for them.
class DailyLatch {
public:
    /// A save is about to be loaded: keeps what ends from now on, and nothing from before.
    static void Close();
    /// Raises again what was kept, for tasks that were drawn before it happened.
    static void PassOn();
    /// Forgets it: new tasks count only what comes after them.
    static void Drop();

    static void Keep(std::function<void()> raise);

    DailyLatch() = delete;
};

template <class... Args>
class LatchedEvent : public Event<Args...> {
public:
    void Raise(Args... args) const {
        DailyLatch::Keep([this, args...] { Event<Args...>::Raise(args...); });
        Event<Args...>::Raise(args...);
    }
};

/// What the player has done, for the daily tasks to count. A feature raises its events once the action is saved:
///
///     AfterCommit([] { DailyEvents::OnCarDealerCarBought.Raise(); });
///
/// The clicker, the economy, the markets and the possessions have events of their own, which the tasks follow.
struct DailyEvents {
    static inline LatchedEvent<> OnShopUpgraded;
    static inline LatchedEvent<> OnFactoryUpgraded;

    // With the places that a garage gained, and the number of cars.
    static inline LatchedEvent<int> OnTaxiFleetUpgraded;
    static inline LatchedEvent<int> OnTransportationFleetUpgraded;
    static inline Event<TaxiCategory, int> OnTaxiCarBought;
    static inline Event<TransportationCategory, int> OnTransportationCarBought;

    /// With the kind of building.
    static inline Event<int> OnConstructionProjectSold;

    static inline LatchedEvent<> OnBankUpgraded;
    static inline Event<> OnBankCreditPercentChanged;
    static inline Event<> OnBankDepositPercentChanged;

    static inline Event<SportClubType> OnSportChampionshipStarted;
    /// A first place, with its league.
    static inline LatchedEvent<int, SportClubType> OnSportMatchWon;
    static inline LatchedEvent<SportClubType> OnSportsPlayerAdded;

    static inline LatchedEvent<> OnITOfficeExpanded;
    static inline Event<int> OnEmployeesHired;
    // With the project's name key.
    static inline Event<const std::string&> OnITProjectStarted;
    static inline Event<const std::string&> OnITProjectSold;

    static inline LatchedEvent<> OnOilGasContractConcluded;
    static inline Event<double, WellsType> OnOilGasWellsBought;

    static inline Event<> OnCarDealerCarBought;
    static inline LatchedEvent<CarDealership::Assemblies> OnCarDealerPartsRepaired;
    static inline LatchedEvent<> OnCarDealerServiceExpanded;
    static inline LatchedEvent<> OnCarDealerShowroomExpanded;

    // A stage is complete.
    static inline LatchedEvent<> OnClothingBrandUpgraded;
    static inline LatchedEvent<> OnSpaceAgencyUpgraded;
    static inline LatchedEvent<> OnHoldingCompanyUpgraded;
    static inline LatchedEvent<> OnHotelIndustryUpgraded;
    static inline LatchedEvent<> OnBlockchainPlatformUpgraded;

    /// A perfect one raises both.
    static inline Event<> OnClothingCollectionPerfectStarted;
    static inline Event<> OnClothingCollectionStarted;

    static inline Event<> OnResidenceBought;
    static inline Event<ResourceType, std::int64_t> OnResidenceResourceBought;
    static inline LatchedEvent<ResourceType> OnResidenceVaultExpanded;
    static inline LatchedEvent<PersonnelType> OnResidencePersonnelExpanded;

    // With the name of the region.
    static inline Event<const std::string&> AirlinesLicenseBought;
    static inline LatchedEvent<const std::string&> AirlinesFlightStarted;
};

}  // namespace Korvane::Tessivar::Game
