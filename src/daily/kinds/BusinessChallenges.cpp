/*
 * Builds the kinds of daily task that hang on a business the player owns and adds them under fixed
 * ids. A plain kind joins an event that moves it forward to a condition on the owned businesses.
 * Where a project or a car part must be chosen, a class derived from DailyChallenge does so in
 * Draw and reads the choice back in Listen and Arguments. Many conditions compare the time needed
 * with the rest of the day, or a price with what the player can spend. They are handed over as
 * functions, so what they hold by reference must outlive the calls that add them.
 */
#include <algorithm>
#include <array>

#include "business/clothing/ClothingBrandBusiness.h"
#include "business/construction/ConstructionBusiness.h"
#include "business/framework/IStagedBusiness.h"
#include "business/it/ITBusiness.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "daily/DailyChallengeController.h"
#include "daily/DailyEvents.h"
#include "daily/kinds/OwnBusinesses.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

// Fails at the top stage, where no upgrade is left to count. The default interface lets shops,
// factories and banks share it, while AddOilGas names its own class.
template <class Business = IStagedBusiness>
std::function<bool()> Growing(BusinessType type) {
    return Owning<Business>(type, [](const Business& business) { return !business.IsMaxStage(); });
}

/// For what no ticket finishes.
bool EndsToday(TimeSpan duration) {
    // The comparison is strict: with three hours left, something that takes exactly three hours
    // does not count.
    return duration < DailyChallengeController::TimeLeft();
}

// The two percentage kinds of the bank share the condition of its upgrade, so a bank at its top
// stage makes none of the three available.
void AddStaged(DailyKinds& kinds) {
    using enum BusinessType;
    kinds.Add(22).Counts(DailyEvents::OnShopUpgraded).Needs(Growing(Shop));
    kinds.Add(23).Counts(DailyEvents::OnFactoryUpgraded).Needs(Growing(Factory));
    kinds.Add(35).Counts(DailyEvents::OnBankCreditPercentChanged).Needs(Growing(Bank));
    kinds.Add(36).Counts(DailyEvents::OnBankDepositPercentChanged).Needs(Growing(Bank));
    kinds.Add(37).Counts(DailyEvents::OnBankUpgraded).Needs(Growing(Bank));
}

bool CanGrowToday(const SuperBusiness& business) {
    if (business.IsMaxStage()) return false;
    // A running upgrade counts with what is left of it, a new one with its whole duration.
    const TimeSpan left = business.IsUpdating() ? business.Upgrade().TimeLeft() : business.Row().UpgradeDuration();
    // Without a boost yet, the time is judged as if the player will use one; with one, it is taken
    // as it stands. Were the factor 4, eight hours would count as two. The 1.0 keeps the quotient
    // a fraction even if the factor is an integer.
    return EndsToday(business.Row().IsBoosted ? left : left * (1.0 / SuperBusiness::BoostFactor));
}

// Collections need the top stage, the opposite of CanGrowToday. One slot is enough, either with an
// offer now or with a wait that ends today.
bool CanLaunchToday(const ClothingBrandBusiness& brand) {
    return brand.IsMaxStage() && std::ranges::any_of(ClothingBrandBusiness::Slots, [&](int slot) {
               return brand.GetOffer(slot) || EndsToday(brand.GetSlotRemainingTime(slot));
           });
}

void AddSuperBusinesses(DailyKinds& kinds) {
    using enum BusinessType;
    const auto addStage = [&](int id, BusinessType type, Event<>& upgraded) {
        kinds.Add(id)
            .Counts(upgraded)
            .Needs(Owning<SuperBusiness>(type, CanGrowToday))
            .Names(BusinessKind::Get(type).name);
    };
    addStage(61, ClothingBrand, DailyEvents::OnClothingBrandUpgraded);
    addStage(62, SpaceAgency, DailyEvents::OnSpaceAgencyUpgraded);
    addStage(63, HoldingCompany, DailyEvents::OnHoldingCompanyUpgraded);
    // Both collection kinds share this condition, as each of them is about starting a collection.
    const auto canLaunch = Owning<ClothingBrandBusiness>(ClothingBrand, CanLaunchToday);
    kinds.Add(119).Counts(DailyEvents::OnClothingCollectionStarted).Needs(canLaunch);
    kinds.Add(120).Counts(DailyEvents::OnClothingCollectionPerfectStarted).Needs(canLaunch);
}

TimeSpan WhenBoosted(TimeSpan construction) {
    return construction * (1.0 / ConstructionProject::BoostFactor);
}

/// For the kind after the last open one: until the buildings whose sale opens it are ready, all built side by side and
/// without an advert for each.
TimeSpan TimeToOpen(const ConstructionBusiness& company, const ConstructionProjectValues& kind) {
    // An open kind needs no sales first. This also spares the first kind the lookup below, which
    // has no place before type 0 and would throw.
    if (company.IsOpen(kind)) return TimeSpan::Zero();
    const ConstructionProjectValues& previous = Settings::ConstructionBuildings->projects.at(kind.Type - 1);
    const int sold = std::max(0, company.Row().ConditionCompletedProjects);
    // At least 1, because the result is read at missing - 1. With 5 sales needed and 3 made, 2 are
    // missing.
    const int missing = std::max(1, kind.CompletedPreviousToUnlock - sold);
    // Begins with as many new buildings as are missing, so the list is long enough even when
    // nothing is under construction. The sites already begun are added to compete with them.
    std::vector<TimeSpan> times(missing, previous.Duration());
    for (const auto& site : company.GetProjects()) {
        if (site->Values().Type == previous.Type) times.push_back(site->TimeLeft());
    }
    std::sort(times.begin(), times.end());
    // Once sorted, this is the moment when enough buildings are ready. With 2 missing, a duration
    // of 6 hours and sites with 1 and 4 hours left, the list is 1, 4, 6, 6 and the answer is 4
    // hours.
    return times[missing - 1];
}

// There are two ways to a sale: a site of this kind that is finished in time, whatever a new one
// costs, or a new building that is affordable and whose kind is open or next to open. With 2 as
// the highest opened id, type 3 may still qualify and type 4 may not.
bool CanSellToday(const ConstructionBusiness& company, const ConstructionProjectValues& kind) {
    const auto isReadyToday = [&](const auto& site) {
        return site->Values().Type == kind.Type && EndsToday(site->TimeLeft());
    };
    // The next kind opens with a few sales.
    const bool isInReach =
        kind.Type <= company.Row().MaxOpenedBuildingId + 1 && DailyChallenge::IsInReach(kind.Cost().Value());
    // The check of isInReach comes before TimeToOpen, which takes just the sales of the kind
    // directly before into account and would be too hopeful for kinds further on.
    return std::ranges::any_of(company.GetProjects(), isReadyToday) ||
           (isInReach && EndsToday(TimeToOpen(company, kind) + WhenBoosted(kind.Duration())));
}

void AddConstruction(DailyKinds& kinds) {
    constexpr std::array Ids{30, 31, 32, 33, 34, 113, 114, 115};
    const auto& buildings = Settings::ConstructionBuildings->projects;
    // Ids and buildings are paired by place, and the shorter list ends the loop. Changing the
    // order of either gives existing ids another building.
    for (std::size_t i = 0; i < std::min(Ids.size(), buildings.size()); ++i) {
        // Has to stay a reference into the settings: the lambdas below capture it by reference,
        // and a copy made here would be gone when they run.
        const ConstructionProjectValues& kind = buildings[i];
        kinds.Add(Ids[i])
            .Counts(DailyEvents::OnConstructionProjectSold, [&kind](int sold) { return sold == kind.Type; })
            .Needs(Owning<ConstructionBusiness>(BusinessType::Construction,
                                                [&kind](auto& company) { return CanSellToday(company, kind); }))
            .Names(kind.Name);
    }
}

/// The tasks of one sport.
struct ClubIds {
    SportClubType sport;
    // The id of the kind for starting a championship.
    int start;
    /// A first place in each league; 0 for a league without a task.
    std::array<int, FootballParameters::LEAGUE_COUNT> win;
    // The id of the kind for adding a player to the team.
    int transfer;
};

// Clubs of every sport have the same business type, so the sport is compared here. Without a
// second test, owning such a club is enough. The lambda copies both arguments, because it outlives
// this call.
std::function<bool()> OwningClub(SportClubType sport, std::function<bool(const FootballBusiness&)> fits = {}) {
    return Owning<FootballBusiness>(BusinessType::SportClub, [=](const FootballBusiness& club) {
        return club.ClubType() == sport && (!fits || fits(club));
    });
}

/// A club that has outgrown a league wins it within a few tries. The dearest team has not outgrown the highest.
int RatingToWin(const ChampionshipData& league) {
    // A league with a maximum of 80 asks for 80, one with 100 asks for 95. Without the cap, the
    // highest league might ask for a rating that no team reaches.
    return std::min(league.MaxRating, 95);
}

void AddClub(DailyKinds& kinds, const ClubIds& ids) {
    const SportClubType sport = ids.sport;
    const std::string name(Sport::Of(sport).DefaultSportKey);
    const auto isOurs = [sport](SportClubType club) { return club == sport; };
    // The club can take on a player if a transfer is under way or the market has someone to offer.
    const auto canSign = [](auto& club) { return club.Row().IsTransferActive || !club.Market().empty(); };
    kinds.Add(ids.start).Counts(DailyEvents::OnSportChampionshipStarted, isOurs).Needs(OwningClub(sport)).Names(name);
    kinds.Add(ids.transfer)
        .Counts(DailyEvents::OnSportsPlayerAdded, isOurs)
        .Needs(OwningClub(sport, canSign))
        .Names(name);

    for (const ChampionshipData& league :
         Settings::SportClubValueContainer->GetSportClubData(sport).championshipDatas) {
        // The league's id is the index into the array, and an id beyond it throws. A new league
        // therefore needs an entry in each ClubIds, even if that is 0.
        const int id = ids.win.at(static_cast<std::size_t>(league.Id));
        if (id == 0) continue;
        kinds.Add(id)
            .Counts(DailyEvents::OnSportMatchWon,
                    [sport, &league](int won, SportClubType club) { return club == sport && won == league.Id; })
            .Needs(OwningClub(sport, [&league](auto& club) { return club.Rating() >= RatingToWin(league); }))
            .Names(name)
            .Names(league.TitleKey);
    }
}

void AddSport(DailyKinds& kinds) {
    using enum SportClubType;
    // The 0 leaves the fourth league of football without a task.
    AddClub(kinds, {Football, 38, {40, 41, 42, 0}, 43});
    AddClub(kinds, {Hockey, 89, {90, 91, 92, 93}, 94});
    AddClub(kinds, {Basketball, 95, {96, 97, 98, 99}, 100});
    AddClub(kinds, {Baseball, 101, {102, 103, 104, 105}, 106});
    AddClub(kinds, {AmericanFootball, 107, {108, 109, 110, 111}, 112});
    const ChampionshipData& lowest =
        Settings::SportClubValueContainer->GetSportClubData(Football).championshipDatas.front();
    // Counts a win in whichever league, so the rating for the first one in the list is enough.
    kinds.Add(39)
        .Counts(DailyEvents::OnSportMatchWon, [](int, SportClubType club) { return club == Football; })
        .Needs(OwningClub(Football, [&lowest](auto& club) { return club.Rating() >= RatingToWin(lowest); }))
        .Names(std::string(Sport::Of(Football).DefaultSportKey));
}

/// Sell one named project, never the dearest.
class DailyChallengeITCompleteConcreteProject : public DailyChallenge {
public:
    bool HasTarget() const override { return !InReach().empty(); }

private:
    static const std::vector<ITProjectTemplate>& Projects() { return Settings::ITProjectsContainer->itProjects; }
    // Sorts a copy of the free staff with the most skilled in front, so that the team lead who
    // counts is the best one and the predicted time is the shortest that lead allows.
    static bool CanBuild(const ITBusiness& company, const ITProjectTemplate& project) {
        ITPeople team = company.FreeEmployees();
        // Of the team leads only the first counts.
        std::ranges::stable_sort(team, std::greater(), &ITEmployee::Skill);
        return project.IsReady(team) && EndsToday(project.GetPredictedProjectTime(team, true));
    }
    // A project qualifies if it can be started and finished today, or if one of that name is
    // already active or completed with no more time left than the day has.
    static bool CanSellToday(const ITBusiness& company, const ITProjectTemplate& project) {
        const auto isReadyToday = [&](const auto& own) {
            return own->Row().NameKey == project.NameKey && EndsToday(own->Work().TimeLeft());
        };
        return CanBuild(company, project) || std::ranges::any_of(company.ActiveProjects(), isReadyToday) ||
               std::ranges::any_of(company.CompletedProjects(), isReadyToday);
    }
    /// Places in the catalogue.
    static std::vector<int> InReach() {
        const auto companies = OwnBusinesses<ITBusiness>(BusinessType::ITCompany);
        std::vector<int> places;
        // Leaves out the last project of the catalogue, but keeps a lone one: of 12 projects,
        // places 0 to 10 are tried.
        for (std::size_t i = 0; i < std::max<std::size_t>(Projects().size() - 1, 1); ++i) {
            if (std::ranges::any_of(companies, [i](auto& company) { return CanSellToday(*company, Projects()[i]); }))
                places.push_back(static_cast<int>(i));
        }
        return places;
    }
    const std::string& Wanted() const { return Projects()[static_cast<std::size_t>(Choice())].NameKey; }

    void Draw(RandomGenerator& chance) override { Choose(chance.Pick(InReach())); }
    // Has to hold before Wanted() is called, which indexes the catalogue without a check of its
    // own.
    bool IsChoiceValid() const override { return Choice() >= 0 && Choice() < std::ssize(Projects()); }
    void Listen() override {
        Follow(DailyEvents::OnITProjectSold, [wanted = Wanted()](auto& sold) { return sold == wanted; });
    }
    FormatArguments Arguments() const override { return {Localize(Wanted())}; }
};

/// The interview, and what the cheapest of the staff may cost until tomorrow.
double FirstDayOfJunior() {
    // The salary is per hour, hence the 24. With an interview at 100 and a highest salary of 10,
    // the first day costs 340.
    const ITParams& junior = ITParams::Of(ITEmployeeCode::JUNIOR);
    return junior.InterviewCost + 24.0 * junior.MaxSalary;
}

void AddIT(DailyKinds& kinds) {
    const auto hasCompany = Owning(BusinessType::ITCompany);
    int id = 44;
    // The ids follow the order of these numbers: 1 has 44, 10 has 45 and 100 has 46. A number put
    // in between would shift the ids after it.
    for (const int people : {1, 10, 100}) {
        const auto canHire = Owning<ITBusiness>(BusinessType::ITCompany, [people](const auto& company) {
            return company.FreeWorkstations() >= people &&
                   people * FirstDayOfJunior() <= DailyChallenge::MostForSeveral();
        });
        // The identity passes on the number hired, so ten people hired at once bring ten steps and
        // not one.
        kinds.Add(id++, people).Counts(DailyEvents::OnEmployeesHired, std::identity()).Needs(canHire).Mentions(people);
    }
    kinds.Add(47).Counts(DailyEvents::OnITProjectStarted).Needs(hasCompany);
    kinds.Add<DailyChallengeITCompleteConcreteProject>(48);
    kinds.Add(49).Counts(DailyEvents::OnITOfficeExpanded).Needs(hasCompany);
}

void AddOilGas(DailyKinds& kinds) {
    int id = 50;
    // Gas takes ids 50 to 52 and oil 53 to 55, so 100 oil wells have 54. Both loops must keep
    // their order.
    for (const WellsType wanted : {WellsType::GasWells, WellsType::OilWells}) {
        // Wells of the other type add 0, so a mixed day of buying moves each task by its own
        // wells.
        const auto wellsOf = [wanted](double count, WellsType type) { return type == wanted ? count : 0; };
        for (const int wells : {10, 100, 1000}) {
            const auto canUse = Owning<OilGasBusiness>(BusinessType::OilGas, [=](const auto& company) {
                return company.UsefulWells(wanted) >= wells &&
                       OilGasBusiness::GetWellsPrice(wanted, wells) <= DailyChallenge::MostForSeveral();
            });
            kinds.Add(id++, wells).Counts(DailyEvents::OnOilGasWellsBought, wellsOf).Needs(canUse).Mentions(wells);
        }
    }
    kinds.Add(56).Counts(DailyEvents::OnOilGasContractConcluded).Needs(Growing<OilGasBusiness>(BusinessType::OilGas));
}

/// Repair one assembly 2 to 9 times.
class DailyChallengeCarDealerRepairCar : public DailyChallenge {
public:
    DailyChallengeCarDealerRepairCar() : DailyChallenge(Drawn) {}

    bool HasTarget() const override { return !OwnBusinesses(BusinessType::CarDealership).empty(); }

private:
    std::size_t Assembly() const { return static_cast<std::size_t>(Choice()); }

    void Draw(RandomGenerator& chance) override {
        // The upper bound is not drawn itself, which gives 2 to 9 here and a valid index below.
        SetGoal(chance.Integer(2, 10));
        Choose(chance.Integer(0, CarDealership::AssemblyCount));
    }
    // A negative choice turns into a huge unsigned number in Assembly(), so this one comparison
    // covers both ends.
    bool IsChoiceValid() const override { return Assembly() < CarDealership::AssemblyCount; }
    void Listen() override {
        Follow(DailyEvents::OnCarDealerPartsRepaired,
               [wanted = Assembly()](CarDealership::Assemblies repaired) { return repaired.test(wanted); });
    }
    FormatArguments Arguments() const override {
        return {Localize(CarDealership::AssemblyNames[Assembly()]), TargetValue()};
    }
};

void AddDealer(DailyKinds& kinds) {
    const auto hasDealer = Owning(BusinessType::CarDealership);
    kinds.Add(57).Counts(DailyEvents::OnCarDealerCarBought).Needs(hasDealer);
    kinds.Add<DailyChallengeCarDealerRepairCar>(58);
    kinds.Add(59).Counts(DailyEvents::OnCarDealerServiceExpanded).Needs(hasDealer);
    kinds.Add(60).Counts(DailyEvents::OnCarDealerShowroomExpanded).Needs(hasDealer);
}

}  // namespace

// The construction and sport settings must be loaded by now, since their lists are walked here.
// The IT catalogue is not read until a task looks for a project.
void AddBusinessChallenges(DailyKinds& kinds) {
    AddStaged(kinds);
    AddSuperBusinesses(kinds);
    AddConstruction(kinds);
    AddSport(kinds);
    AddIT(kinds);
    AddOilGas(kinds);
    AddDealer(kinds);
}

}  // namespace Korvane::Tessivar::Game
