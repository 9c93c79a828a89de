/*
 * Plays the daily tasks through to completion against the game's own economy. The fixture keeps
 * one action for each task id, and Solve repeats that action until the task reports that it is
 * done. Before each attempt Solve copies the task's text into _task and its target into _goal, and
 * the actions find out from these what to buy, build or win, mostly by looking for names in the
 * text. A test sets up the owned things and the balance, draws tasks and then solves them, so the
 * text, the target and the counting are checked together. Actions for a business or a residence
 * need it to be owned first.
 */
#include <functional>
#include <gmock/gmock.h>
#include <map>
#include <numeric>
#include <set>

#include "business/airline/AirlinesBusiness.h"
#include "business/bank/BankBusiness.h"
#include "business/clothing/ClothingBrandBusiness.h"
#include "business/construction/ConstructionBusiness.h"
#include "business/dealer/CarDealerBusiness.h"
#include "business/fleet/FleetBusiness.h"
#include "business/it/ITBusiness.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/StringFormatter.h"
#include "daily/kinds/OwnBusinesses.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "markets/taxes/TaxesManager.h"
#include "possessions/Items.h"
#include "possessions/ItemsContainer.h"
#include "residence/Residence.h"
#include "save/GameData.h"
#include "shell/texts/LocalizationManager.h"
#include "tests/daily/DailyTest.h"

namespace Korvane::Tessivar::Game {
namespace {

using Localization::Localize;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using enum BusinessType;

// Above 2^53 neighbouring doubles lie 2 apart, so a payment of a few cents can leave this balance
// unchanged. Tests that depend on an exact amount set a balance of their own.
constexpr double Plenty = 1e16;

/// A player who reads a task and does what it says, with the game's own operations. Money is no object to him.
class DailyKindsTest : public DailyTest {
public:
    // The actions are only stored here and run later from Solve. The id ranges do not overlap, and
    // a second Learn for the same id would silently replace the first.
    DailyKindsTest() {
        CheatsConfig::AlwaysVictoryInSportClub = true;
        LearnMoney();
        LearnMarkets();
        LearnPossessions();
        LearnStages();
        LearnFleet(24, Taxi);
        LearnFleet(27, Transportation);
        LearnAirline();
        LearnConstruction();
        LearnSport();
        LearnIT();
        LearnOilGas();
        LearnDealer();
        LearnClothing();
        LearnResidence();
    }
    // The victory switch is static and would otherwise stay on for the tests that run after this
    // one.
    ~DailyKindsTest() override { CheatsConfig::DeactivateCheats(); }

    // The balance is left near Plenty afterwards, so a test about means must set its balance after
    // opening. A wrong Business argument ends in std::bad_cast, since the cast is to a reference.
    template <class Business = IBusiness>
    static Business& OpenBusiness(BusinessType type, int variant = 0) {
        Economy().SetBalance(Plenty);
        return dynamic_cast<Business&>(*BusinessKind::Open(type, variant, "Maple"));
    }
    // Takes the first business of the type when there are several. With none owned, at(0) throws,
    // which is how an action run without its business shows itself.
    template <class Business>
    static Business& Own(BusinessType type) {
        return *OwnBusinesses<Business>(type).at(0);
    }
    // Lets one test go through several kinds of business, with none left over from the round
    // before.
    static void CloseBusinesses() {
        for (const auto& business : Economy().GetBusinessList())
            Economy().CloseBusiness(business);
    }

    /// Acts until one of today's tasks is completed; false when that gets him nowhere.
    bool Solve(int id) {
        // Many actions take one step at a time, such as enlarging an office first and hiring on
        // the next attempt. The limit of 20 turns an action that makes no headway into a failed
        // test instead of an endless loop.
        for (int attempt = 0; attempt < 20 && !IsDone(id); ++attempt) {
            // Renewed for each attempt, because the one before may have spent it; the action of
            // task 3 empties it on purpose.
            Economy().SetBalance(Plenty);
            // Shares are not sold to somebody who is late with their tax.
            for (const auto& payer : Economy().GetTaxesManager().TaxInvestments())
                Economy().GetTaxesManager().PayTax(payer);
            // Both must be set before the action runs, as it reads them instead of asking the task
            // again.
            _task = Task(id).GetDescription();
            _goal = Task(id).TargetValue();
            // An id that has no action throws here.
            _actions.at(id)();
        }
        return IsDone(id);
    }
    /// Each is drawn, outlasts a restart and is completed.
    void ExpectSolved(const std::vector<int>& ids) {
        for (const int id : ids) {
            SCOPED_TRACE(id);
            NextDay();
            // Goes from rich to poor and keeps the first balance at which the task is available.
            // If there is none, the last one, 200,000, stays set.
            for (const double balance : {Plenty, 1e8, 2e5}) {
                Economy().SetBalance(balance);
                if (Task(id).IsAvailable()) break;
            }
            Draw({id});
            // A failed ASSERT leaves only this method: the remaining ids are skipped, but the
            // calling test goes on.
            ASSERT_THAT(Ids(), Contains(id));
            const std::string description = Task(id).GetDescription();
            // A brace left in the text means a placeholder that was never filled in.
            EXPECT_THAT(description, Not(HasSubstr("{")));
            Economy().ReloadInfo();
            EXPECT_EQ(Task(id).GetDescription(), description);
            // Solve returns at once for a task that is already done, so without this check the
            // next line could pass with no action taken.
            EXPECT_FALSE(IsDone(id));
            EXPECT_TRUE(Solve(id)) << description;
        }
    }
    void ExpectThirtyDaysSolved(double balance) {
        std::set<int> drawn;
        for (int day = 0; day < 30; ++day) {
            // Set before the day changes, so that whatever NextDay draws is measured against this
            // wealth and not against what Solve left behind.
            Economy().SetBalance(balance);
            NextDay();
            // Solving can let hours pass and run over midnight, which replaces the tasks listed
            // below.
            const int dayNumber = Record().dayNumber;
            // One task must not take the slot or the hours that another was drawn for.
            const std::size_t slot = static_cast<std::size_t>(day) % DailyRecord::DAILIES_MAX_COUNT;
            std::vector<int> ids = Ids();
            // With ids a, b, c, day 1 gives b, c, a and day 2 gives c, a, b, so the first go moves
            // from slot to slot.
            std::rotate(ids.begin(), ids.begin() + static_cast<int>(slot), ids.end());
            for (const int id : ids) {
                // The front id has to be solved without exception. The others are left out once an
                // earlier solution has used up their target or the day is over.
                if (id != ids.front() && (!Task(id).HasTarget() || Record().dayNumber != dayNumber)) continue;
                EXPECT_TRUE(Solve(id)) << "day " << day << ": " << _task;
                drawn.insert(id);
            }
        }
        // A run that kept drawing the same few tasks would prove little, so more than 20 different
        // ones must have come up.
        EXPECT_GT(drawn.size(), 20u);
    }

    // Plays the whole championship within the call: Complete is repeated until it returns false,
    // and the loop needs no body.
    static void PlayChampionship(FootballBusiness& club, int league) {
        club.StartChampionship(club.Data().GetChampionship(league));
        while (club.Match().Complete()) {
        }
    }
    static void SignBestPlayer(FootballBusiness& club) {
        // std::ranges::max must not be given an empty range, hence the check. Nobody new is signed
        // when the market is empty.
        if (!club.Market().empty()) club.BeginTransfer(std::ranges::max(club.Market(), {}, &FootballPlayer::Rating));
        club.Transfer().Complete();
    }
    // Each round signs a player before it plays, so the club enters the leagues stronger than in
    // the round before. The super championship comes last, which makes its results the most recent
    // ones.
    static void MakeChampions(FootballBusiness& club) {
        for (int round = 0; round < 12; ++round) {
            SignBestPlayer(club);
            for (int league = 0; league < FootballParameters::LEAGUE_COUNT; ++league)
                PlayChampionship(club, league);
        }
        for (std::size_t result = 0; result < FootballParameters::RESULTS_STACK_SIZE; ++result)
            PlayChampionship(club, FootballParameters::SUPER_ID);
    }
    // Takes a region one flight level further without waiting, and tells whether the level really
    // rose. Callers loop on the result, so it has to become false when nothing more can be
    // launched.
    static bool LaunchFlight(AirlinesBusiness& airline, AirlinesRegion& region) {
        if (region.IsMaxFlightLevel()) return false;
        // Ends either when the hub is high enough for the next flight or when a further hub
        // upgrade is refused.
        while (!region.FlightAvailable() && region.StartHubUpgrade())
            region.UpgradeHubLevel();
        // The aircraft that the next flight asks for have to be there before its upgrade is
        // started.
        airline.AddAircrafts(region.GetNextFlight().AirplanesType, region.GetNextFlight().AirplanesAmount);
        // The start can be refused, so the levels are compared: 3 before and 3 after gives false,
        // 4 after gives true.
        const int level = region.FlightLevel();
        if (region.StartFlightUpgrade()) region.UpgradeFlightLevel();
        return region.FlightLevel() > level;
    }

    // Finishes the enlargement on the spot. Hiring needs free desks, so actions and tests call
    // this when a task asks for more people than fit.
    static void ExpandOffice() {
        Own<ITBusiness>(ITCompany).BeginRaisingOffice(2);
        Own<ITBusiness>(ITCompany).Upgrade().Complete();
    }

private:
    // Several ids can share one action, which then tells them apart by _task. Each id gets its own
    // copy of the function.
    void Learn(const std::vector<int>& ids, const std::function<void()>& action) {
        for (const int id : ids)
            _actions[id] = action;
    }
    // A plain search that minds upper and lower case: "gas" is not found in "Gas".
    bool Says(const std::string& text) const { return _task.find(text) != std::string::npos; }
    /// The one with the longest name that the task has in it.
    template <class List, class NameOf>
    auto Named(const List& list, NameOf nameOf) const {
        // If the text holds both "Model 3" and "Model 3 Plus", they score 7 and 12, so the longer
        // one wins. A name that is not in the text scores 0, and when all do, the first entry is
        // returned, so a failed match is not reported here. The list must not be empty.
        return std::ranges::max(list, {},
                                [&](const auto& each) { return Says(nameOf(each)) ? nameOf(each).size() : 0; });
    }

    void LearnMoney() {
        Learn({1}, [] {
            // With 20 attempts in Solve this allows 4,000 taps at the most.
            for (int tap = 0; tap < 200; ++tap)
                Economy().ClickerHandler->OnClickerButtonDown();
        });
        Learn({2}, [] { Economy().ClickerHandler->UpgradeLevel(); });
        Learn({3}, [this] {
            // Leaves exactly the goal in the account and spends it in a single purchase.
            Economy().SetBalance(_goal);
            Economy().Buy(_goal, [] { return true; });
        });
        // Ids follow the order of the list: Shop is 12, Factory 13, Bank 17 and CarDealership 21.
        // Moving an entry changes which task it answers.
        int id = 12;
        for (const BusinessType type :
             {Shop, Factory, Taxi, Transportation, Construction, Bank, SportClub, ITCompany, OilGas, CarDealership})
            Learn({id++}, [type] { BusinessKind::Open(type, 0, "Maple"); });
    }

    // Here the goal is a number of lots, and all of them are bought in one order.
    void BuyNamedLots(Market& market) {
        market.Buy(Named(market.Assets(), [](const auto& asset) { return asset->Title; }), _goal);
    }
    // Makes a profit without waiting for the market: buys, doubles the price, sells and puts the
    // old price back.
    void SellWithProfit(Market& market) {
        // The asset with the most money's worth of lots still available leaves the most room for a
        // large goal.
        const Market::Asset asset = std::ranges::max(
            market.Assets(), {}, [&](const auto& each) { return market.AvailableLots(*each) * each->CurrentPrice; });
        // With a goal of 1,000 and a price of 30 it takes 34 lots, and selling them at 60 brings
        // 1,020 of profit. When fewer whole lots are left, the rest has to come from further
        // attempts.
        const double lots = std::min(std::ceil(_goal / asset->CurrentPrice), std::floor(market.AvailableLots(*asset)));
        market.Buy(asset, lots);
        // std::exchange hands back the old price while it stores the doubled one, so the price can
        // be restored after the sale.
        const double price = std::exchange(asset->CurrentPrice, 2 * asset->CurrentPrice);
        market.Sell(asset, lots);
        asset->CurrentPrice = price;
    }
    void LearnMarkets() {
        Learn({4}, [this] { BuyNamedLots(Economy().GetStockManager()); });
        Learn({5}, [] {
            // Needs nothing from the text: one share of each stock whose capitalization is below
            // 50 billion.
            for (const auto& stock : Economy().GetStockManager().Stocks()) {
                if (stock->Capitalization() < 5e10) Economy().GetStockManager().Buy(stock, 1);
            }
        });
        Learn({6}, [this] { BuyNamedLots(Economy().GetCryptoManager()); });
        Learn({7}, [this] { SellWithProfit(Economy().GetStockManager()); });
        Learn({8}, [this] { SellWithProfit(Economy().GetCryptoManager()); });
        // A text that names no location scores 0 for all buildings, and then the first one on sale
        // is bought.
        Learn({9, 11}, [this] {
            RealEstate& estate = Economy().GetRealEstate();
            estate.TryBuy(Named(estate.SellingBuildings(), [](const auto& each) { return each->GetLocation(); }));
        });
        Learn({10}, [] {
            // Tries each slot of each owned building and ignores refusals, so it does nothing
            // until a building is owned.
            for (const auto& building : Economy().GetRealEstate().OwnedBuildings()) {
                for (std::size_t slot = 0; slot < building->options.size(); ++slot)
                    Economy().GetRealEstate().BuyUpgrade(building, slot);
            }
        });
    }

    void LearnPossessions() {
        // Being static, it can be used in the lambdas below without a capture. It is bound once
        // for the whole run, so Instance must keep returning the same object from test to test.
        static Items& items = Items::Instance();
        const auto nameOf = [](const auto& entry) { return entry->Name; };
        Learn({64, 65}, [this] {
            const auto model = Named(ItemsContainer::GetCars(), [](const auto& car) { return car->carName; });
            // The engine follows the text, and the trim is the one that the price test also
            // expects. Another engine or trim does not count for the task.
            items.BuyCar(*model, Says("BST engine") ? "BST" : "DF", "standart");
        });
        Learn({66, 67}, [=, this] { items.BuyAircraft(*Named(ItemsContainer::GetAircrafts(), nameOf), false, false); });
        Learn({68, 69}, [=, this] { items.BuyYacht(*Named(ItemsContainer::GetYachts(), nameOf), false, false, {}); });
        // The item types take ids 70 to 73 in the order of the list, from coin to jewelry.
        int id = 70;
        for (const ItemType type : {ItemType::coin, ItemType::painting, ItemType::stamp, ItemType::jewelry}) {
            Learn({id++}, [type] {
                // any_of serves as a loop that ends with the first purchase that succeeds, so one
                // attempt buys one item.
                std::ranges::any_of(items.GetItems(type), std::bind_front(&Items::BuyCollectionItem, &items));
            });
        }
        Learn({74}, [] { std::ranges::any_of(items.GetIslandInfos(), std::bind_front(&Items::BuyIsland, &items)); });
        for (const int collection : {0, 1}) {
            Learn({75 + collection}, [collection] {
                // There must still be an unbought one in the collection, as the result of the
                // search is used without a check.
                const auto nft = *std::ranges::find(items.GetNFTInfos(collection), false, &NFTInfo::IsBought);
                // The price is in the token's own coin, so exactly that amount of the coin is
                // bought first.
                Economy().GetCryptoManager().Buy(nft->Coin(), nft->PriceInCryptocurrency);
                items.BuyNFT(nft);
            });
        }
    }

    // Goes through all owned businesses of the type and finishes each upgrade at once, without
    // letting time pass.
    static void Grow(BusinessType type) {
        for (const auto& business : OwnBusinesses<IStagedBusiness>(type)) {
            business->StartUpgrade();
            business->Upgrade().Complete();
        }
    }
    void LearnStages() {
        for (const auto& [id, type] : {std::pair{22, Shop},
                                       {23, Factory},
                                       {37, Bank},
                                       {61, ClothingBrand},
                                       {62, SpaceAgency},
                                       {63, HoldingCompany}})
            Learn({id}, std::bind_front(Grow, type));
        // Adds to the rates that are in force, so repeated attempts go on moving: twenty steps of
        // 0.02 make 0.4. Tasks 35 and 36 each leave the other rate as it is, which keeps one from
        // counting for the other.
        const auto moveRates = [](double deposit, double credit) {
            BankBusiness& bank = Own<BankBusiness>(Bank);
            bank.SetValues(bank.Row().DepositPercent + deposit, bank.Row().CreditPercent + credit);
        };
        Learn({35}, [=] { moveRates(0, 0.02); });
        Learn({36}, [=] { moveRates(0.02, 0); });
    }

    // A fleet has three ids in a row: the first enlarges the garage, the next two buy cars. For
    // Taxi these are 24, 25 and 26.
    void LearnFleet(int firstId, BusinessType type) {
        const auto expand = [type] {
            Own<FleetBusiness>(type).ExpandGarage(0);
            Own<FleetBusiness>(type).Upgrade().Complete();
        };
        Learn({firstId}, expand);
        Learn({firstId + 1, firstId + 2}, [=, this] {
            FleetBusiness& fleet = Own<FleetBusiness>(type);
            // A full garage has no place for the new car, so it is enlarged first. One car is
            // added per attempt.
            if (fleet.FreePlaces() == 0) expand();
            const auto categoryOf = [&](const auto& car) { return Localize(fleet.Values().CategoryOf(*car).Name); };
            // The text names a category and not a car, so the choice is the first car of that
            // category.
            fleet.AddNewCars(Named(fleet.Values().Cars, categoryOf), 1);
        });
    }

    void LearnAirline() {
        // Refers to the settings and not to a copy. The lambdas use it long after this method has
        // returned, so the container has to stay in place for as long as the actions are used.
        const auto& licenses = Settings::LicensesListValuesContainer->licenses;
        Learn({116}, [&, this] {
            Own<AirlinesBusiness>(Airlines).BuyLicense(
                Named(licenses, [](auto& each) { return Localize(each.Region); }));
        });
        Learn({117}, [&] {
            AirlinesBusiness& airline = Own<AirlinesBusiness>(Airlines);
            // Stops at the first region that manages a launch. A licence is bought only when none
            // does, and the region it opens is used on the next attempt.
            if (std::ranges::any_of(airline.OwnedRegions(),
                                    [&](auto& region) { return LaunchFlight(airline, *region); }))
                return;
            std::ranges::any_of(licenses, std::bind_front(&AirlinesBusiness::BuyLicense, &airline));
        });
        Learn({118}, [this] {
            AirlinesBusiness& airline = Own<AirlinesBusiness>(Airlines);
            LaunchFlight(airline,
                         *Named(airline.OwnedRegions(), [](auto& region) { return Localize(region->Name()); }));
        });
    }

    void LearnConstruction() {
        Learn({30, 31, 32, 33, 34, 113, 114, 115}, [this] {
            ConstructionBusiness& company = Own<ConstructionBusiness>(Construction);
            const auto& kinds = Settings::ConstructionBuildings->projects;
            const auto wanted = Named(kinds, [](const auto& kind) { return Localize(kind.Name); });
            // A kind that is still locked is opened by selling the one before it. If the wanted
            // Type is 5 and locked, this picks index 4 and the loop starts as many of it as are
            // required; the next attempt then builds number 5 itself. The projects must therefore
            // be listed in the order of Type, starting from 0.
            const auto& kind = kinds[static_cast<std::size_t>(wanted.Type - (company.IsOpen(wanted) ? 0 : 1))];
            for (int i = 0; i < (company.IsOpen(wanted) ? 1 : wanted.CompletedPreviousToUnlock); ++i)
                company.RefillAndBuild(kind, [&] { return company.StartProject(kind); });
            // Held by value, so selling sites in the last loop cannot disturb the list being
            // walked.
            const ConstructionBusiness::Projects sites = company.GetProjects();
            for (const auto& site : sites)
                company.SpeedUpProject(site);
            // The sites were started together and are of one kind, so the first one's remaining
            // time stands for all. If nothing could be started, at(0) throws.
            Pass(sites.at(0)->TimeLeft());
            for (const auto& site : sites)
                company.SellProject(site);
        });
    }

    void LearnSport() {
        using enum SportClubType;
        // Each sport has six ids in a row, five for championships and one for a transfer: Football
        // has 38 to 42 and then 43.
        for (const auto& [first, sport] :
             {std::pair{38, Football}, {89, Hockey}, {95, Basketball}, {101, Baseball}, {107, AmericanFootball}}) {
            const auto withClubs = [sport = sport](const std::function<void(FootballBusiness&)>& action) {
                // Clubs of all sports share one business type, so they have to be told apart by
                // ClubType.
                for (const auto& club : OwnBusinesses<FootballBusiness>(SportClub)) {
                    if (club->ClubType() == sport) action(*club);
                }
            };
            Learn({first, first + 1, first + 2, first + 3, first + 4}, [=, this] {
                withClubs([this](FootballBusiness& club) {
                    const auto titleOf = [](const ChampionshipData& league) { return Localize(league.TitleKey); };
                    // The championship is picked by its title, so one action serves all five ids
                    // of the sport.
                    PlayChampionship(club, Named(club.Data().championshipDatas, titleOf).Id);
                });
            });
            Learn({first + 5}, [=] { withClubs(SignBestPlayer); });
        }
    }

    // Either starts the project that the text names or prepares the company for it. When the start
    // is refused, the office grows and ten people are hired for each position, and the next
    // attempt tries again.
    void StartNamedProject() {
        ITBusiness& company = Own<ITBusiness>(ITCompany);
        const auto project =
            Named(Settings::ITProjectsContainer->itProjects, [](const auto& each) { return Localize(each.NameKey); });
        company.AccelerateProject(project);
        if (company.StartProject(project, company.FreeEmployees())) return;
        ExpandOffice();
        for (const ITEmployeeCode position : ITPositions)
            company.HireRandomEmployees(position, 10);
    }
    void LearnIT() {
        Learn({44, 45, 46}, [] {
            // When the hiring is refused, only the office is enlarged here; the hiring itself is
            // left to the next attempt.
            if (!Own<ITBusiness>(ITCompany).HireRandomEmployees(ITEmployeeCode::JUNIOR, 9)) ExpandOffice();
        });
        Learn({47}, [this] { StartNamedProject(); });
        Learn({48}, [this] {
            StartNamedProject();
            ITBusiness& company = Own<ITBusiness>(ITCompany);
            // Lets the remaining time of the running projects pass, so that they can be finished
            // below. After an attempt that only enlarged the company there may be none, and both
            // loops do nothing.
            for (const auto& project : company.ActiveProjects())
                Pass(project->Work().TimeLeft());
            for (const auto& project : company.CompletedProjects())
                company.FinishProject(project);
        });
        Learn({49}, ExpandOffice);
    }

    void LearnOilGas() {
        Learn({50, 51, 52, 53, 54, 55}, [this] {
            // Orders half of the goal, so 10 wells take two attempts of 5. Purchases made one
            // after the other have to add up.
            Own<OilGasBusiness>(OilGas).BuyWells(Says("gas") ? WellsType::GasWells : WellsType::OilWells, _goal / 2);
        });
        Learn({56}, [] {
            OilGasBusiness& company = Own<OilGasBusiness>(OilGas);
            // The wells that are still missing for the next stage are bought before the upgrade is
            // started.
            for (const WellsType type : WellsTypes)
                company.BuyWells(type, company.MissingWells(type));
            company.StartUpgrade();
            company.Upgrade().Complete();
        });
    }

    static CarDealerBusiness& Dealer() { return Own<CarDealerBusiness>(CarDealership); }
    static void ExpandDealer(CarDealerBusiness::Department department) {
        Dealer().StartRaising(department, 0);
        Dealer().Expansion(department).Complete();
    }
    void LearnDealer() {
        using enum CarDealerBusiness::Department;
        Learn({57, 58}, [this] {
            // A bought car needs a place in the service department, so that is enlarged first when
            // it is full.
            if (!Dealer().HasRoomIn(Service)) ExpandDealer(Service);
            // Held by value, as buying can change what the market offers.
            const auto cards = Dealer().Market().UsedCars();
            std::ranges::any_of(cards, std::bind_front(&CarDealerBusiness::BuyCar, &Dealer()));
            // The type comes from the car itself, so the number of flags follows the game. The
            // loop below gives each of them a value, since the declaration need not.
            decltype(Dealer().OwnedCars().back()->RepairsInProcess()) named;
            // Flags and AssemblyNames share the same order; an assembly is repaired only if the
            // text names it.
            for (std::size_t i = 0; i < named.size(); ++i)
                named[i] = Says(Localize(Game::CarDealership::AssemblyNames[i]));
            // The newest car is the last in the list, which is the one just bought.
            Dealer().OwnedCars().back()->StartRepairing(named);
            Dealer().OwnedCars().back()->Repair().Complete();
        });
        Learn({59}, [] { ExpandDealer(Service); });
        Learn({60}, [] { ExpandDealer(Showroom); });
    }

    void LearnClothing() {
        Learn({119, 120}, [this] {
            ClothingBrandBusiness& brand = Own<ClothingBrandBusiness>(ClothingBrand);
            // Without an offer in the slot there is nothing to make yet, so the waiting time
            // passes and the next attempt goes on from there.
            if (!brand.GetOffer(1)) return Pass(brand.GetSlotRemainingTime(1));
            ClothingBrandCollection collection(*brand.GetOffer(1));
            // A second collection from the same offer, used only to find out the right choices.
            // The one that is started gets nothing but its own selections.
            ClothingBrandCollection expert(*brand.GetOffer(1));
            for (const CollectionParameters parameter : AllCollectionParameters) {
                expert.SelectRight(parameter);
                const int right = expert.Selected(parameter);
                // For a perfect collection the right choice is taken, otherwise a wrong one on
                // purpose: 1 becomes 2 and anything else becomes 1, so 3 gives 1. The result can
                // never be right by chance.
                collection.Select(parameter, Says("perfect") ? right : right == 1 ? 2 : 1);
            }
            brand.StartCollection(collection);
        });
    }

    static void Hire(PersonnelType type) {
        Personnel& personnel = Residence::Owned()->GetPersonnel(type);
        // The small expansion is tried only if the large one is refused.
        personnel.Expand(ExpandType::Large) || personnel.Expand(ExpandType::Small);
        personnel.Expansion().Complete();
    }
    // Anything that names neither Gold nor Silver is taken for Diamonds.
    PreciousResource& NamedResource() const {
        using enum ResourceType;
        return Residence::Owned()->ResidenceVault().Of(Says("Gold") ? Gold : Says("Silver") ? Silver : Diamonds);
    }
    void LearnResidence() {
        // The other residence actions use Residence::Owned(), so this one has to come first.
        Learn({77}, [] { Residence::Buy(Settings::ResidenceContainer->ResidencesInfo.front()); });
        Learn({78}, [] {
            ResidenceImprovements& improvements = Residence::Owned()->Improvements();
            // When the improvement cannot be bought, more staff is hired and the purchase is tried
            // again on the next attempt.
            if (!improvements.Buy(improvements.ForSale().front())) Hire(PersonnelType::Staff);
        });
        Learn({79, 80, 81}, [this] {
            NamedResource().ExpandVault(ExpandType::Small);
            NamedResource().Expansion().Complete();
        });
        // Buys a single unit per attempt, so Solve gets to 20 units at the most.
        Learn({82, 83, 84}, [this] { NamedResource().Buy(1); });
        Learn({85, 86}, [this] { Hire(Says("staff") ? PersonnelType::Staff : PersonnelType::Security); });
    }

    std::map<int, std::function<void()>> _actions;
    /// What he is working on.
    std::string _task;
    // Its unit depends on the task: money to spend, lots of an asset or a number of wells.
    double _goal = 0;
};

// Both ends are included: From(24, 26) gives 24, 25, 26. If last is below first - 1, the cast
// turns the negative size into a huge one.
std::vector<int> From(int first, int last) {
    std::vector<int> ids(static_cast<std::size_t>(last - first + 1));
    std::iota(ids.begin(), ids.end(), first);
    return ids;
}

TEST_F(DailyKindsTest, CatalogueHasEveryIdButTwo) {
    // Comparing two truth values checks both directions: 87 and 88 must be absent and all the
    // others present.
    for (const int id : From(1, 120))
        EXPECT_EQ(Daily().Catalogue().Find(id) == nullptr, id == 87 || id == 88) << id;
}

TEST_F(DailyKindsTest, MoneyAndMarkets) {
    // No building is owned yet, so there is nothing to improve. The ids then run in order, and
    // task 9 buys the building that task 10 needs.
    EXPECT_FALSE(Task(10).HasTarget());
    ExpectSolved(From(1, 11));
}

TEST_F(DailyKindsTest, Openings) {
    for (const int id : From(12, 21)) {
        ExpectSolved({id});
        CloseBusinesses();
    }
}

TEST_F(DailyKindsTest, Possessions) {
    ExpectSolved(From(64, 76));
}

TEST_F(DailyKindsTest, BusinessesHaveTheirTasksOnlyWhileTheyAreOwned) {
    const std::map<BusinessType, std::vector<int>> tasks{{Shop, {22}},
                                                         {Factory, {23}},
                                                         {Taxi, From(24, 26)},
                                                         {Transportation, From(27, 29)},
                                                         {Bank, From(35, 37)},
                                                         {ITCompany, From(44, 49)},
                                                         {OilGas, From(50, 56)},
                                                         {CarDealership, From(57, 60)},
                                                         {Airlines, From(116, 118)}};
    for (const auto& [type, ids] : tasks) {
        // Checked before the business is opened, when its tasks must have nothing to aim at.
        for (const int id : ids)
            EXPECT_FALSE(Task(id).HasTarget()) << id;
        OpenBusiness(type);
        if (type == ITCompany) {
            EXPECT_FALSE(Task(45).HasTarget()) << "two of its five desks are free";
            // A new company has too few free desks for task 45, so the office must grow before the
            // tasks are solved.
            ExpandOffice();
        }
        ExpectSolved(ids);
        CloseBusinesses();
    }
}

TEST_F(DailyKindsTest, Residence) {
    // Nothing can be improved, stored or staffed without a residence, so only the purchase, task
    // 77, makes sense at first. It stands first in the list below for the same reason.
    for (const int id : From(78, 86))
        EXPECT_FALSE(Task(id).HasTarget()) << id;
    Economy().SetBalance(500'000'000);
    EXPECT_FALSE(Task(77).IsAvailable());
    ExpectSolved(From(77, 86));
    // Once a residence is owned, its purchase must not be asked for again.
    EXPECT_FALSE(Task(77).HasTarget());
}

TEST_F(DailyKindsTest, SuperBusinessesAndTheCollectionsOfAGrownBrand) {
    // Puts a business straight into the economy instead of opening it through BusinessKind::Open.
    const auto own = [](const auto& business) { Economy().AddBusiness(business, business->Info()); };
    own(std::make_shared<ClothingBrandBusiness>(ClothingBrandBusiness::NewRow(0)));
    own(std::make_shared<SuperBusinessOf<SpaceAgency>>(SuperBusinessOf<SpaceAgency>::NewRow(0)));
    own(std::make_shared<SuperBusinessOf<HoldingCompany>>(SuperBusinessOf<HoldingCompany>::NewRow(0)));
    ExpectSolved(From(61, 63));
    EXPECT_FALSE(Task(119).HasTarget());

    ClothingBrandBusiness& brand = Own<ClothingBrandBusiness>(ClothingBrand);
    // Runs until an upgrade is refused, so the brand ends at its last stage and the growth task
    // has no target left.
    while (brand.StartUpgrade())
        brand.Upgrade().Complete();
    EXPECT_FALSE(Task(61).HasTarget());
    // The two tasks share one action and differ in the quality that their text asks for, so
    // finishing one must leave the other open.
    Draw({119, 120});
    EXPECT_TRUE(Solve(119));
    EXPECT_FALSE(IsDone(120));
    ExpectSolved({119, 120});
}

TEST_F(DailyKindsTest, ConstructionReachesOneKindBeyondWhatIsOpen) {
    OpenBusiness(Construction);
    NextDay();
    // Task 31 is one kind beyond what is open and task 32 is two beyond, so only the first can be
    // offered.
    EXPECT_TRUE(Task(31).IsAvailable());
    EXPECT_FALSE(Task(32).IsAvailable());
    // The order matters, since the sales made for one task help to open the kind that the next one
    // names.
    ExpectSolved({30, 31, 32, 33, 34, 113, 114});
    // The last kind opens with six sales, which no player can make in a day.
    ExpectSolved({114, 114, 114, 114, 114, 115});

    // Leaves one hour of the day, enough for the building of task 30 but not for that of task 115.
    Pass(DailyChallengeController::TimeLeft() - TimeSpan::FromHours(1));
    EXPECT_TRUE(Task(30).IsAvailable());
    EXPECT_FALSE(Task(115).IsAvailable()) << "it cannot be built by midnight";
}

TEST_F(DailyKindsTest, LockedBuildingNeedsTheTimeToOpenItToo) {
    OpenBusiness(Construction);
    ExpectSolved({31, 32, 33, 34});
    NextDay();
    // 10 hours for the buildings that open it and, with an advert, 4 for itself.
    Pass(DailyChallengeController::TimeLeft() - TimeSpan::FromHours(14.1));
    EXPECT_TRUE(Task(113).IsAvailable());
    // Of the 14.1 hours 13.9 are left, just under the 14 that are needed.
    Pass(TimeSpan::FromHours(0.2));
    EXPECT_FALSE(Task(113).IsAvailable());

    // Those that are under way count as far as they have come.
    ConstructionBusiness& company = Own<ConstructionBusiness>(Construction);
    const auto& kinds = Settings::ConstructionBuildings->projects;
    // Task 113 is about kinds[5], which sales of kinds[4] open. Exactly the required number is
    // started, and nothing is sold yet.
    for (int i = 0; i < kinds[5].CompletedPreviousToUnlock; ++i)
        ASSERT_TRUE(company.RefillAndBuild(kinds[4], [&] { return company.StartProject(kinds[4]); }));
    // Goes past midnight and 19.5 hours into the next day, so 4.5 hours remain. That covers the 4
    // hours of the building itself, but would not cover another 10 for those before it.
    Pass(DailyChallengeController::TimeLeft() + TimeSpan::FromHours(19.5));
    EXPECT_TRUE(Task(113).IsAvailable());
}

TEST_F(DailyKindsTest, NamedThingCostsAtMostTheNetWorthOrIsTheCheapest) {
    // By task: the words that name a thing, and the least that it costs.
    std::map<int, std::multimap<double, std::string>> prices;
    // A multimap sorts by price, so the first entry of each task is the cheapest, and things of
    // equal price are all kept.
    for (const auto& building : Economy().GetRealEstate().SellingBuildings())
        prices[11].emplace(building->buildingPrice, building->GetLocation());
    for (const auto& car : ItemsContainer::GetCars()) {
        for (const char* engine : {"DF", "BST"}) {
            if (car->AvailableForPurchase)
                prices[65].emplace(*car->PriceWith(engine, "standart"),
                                   Localize("dc_buy_car_model", car->carName, engine, Localize("standart")));
        }
    }
    for (const auto& [id, models] :
         {std::pair{67, ItemsContainer::GetAircrafts()}, {69, ItemsContainer::GetYachts()}}) {
        for (const auto& model : models) {
            if (model->AvailableForPurchase) prices[id].emplace(model->Price, model->Name);
        }
    }

    for (const auto& [id, things] : prices) {
        // Who cannot pay the cheapest vessel is asked for none.
        for (const bool isPenniless : {id < 66, false}) {
            // A penniless player may only get the cheapest thing. Otherwise the balance is the
            // fourth lowest price, which needs at least four entries for each task.
            const double most = std::next(things.begin(), isPenniless ? 0 : 3)->first;
            Economy().SetBalance(isPenniless ? 0 : most);
            std::set<std::string> drawn;
            for (int i = 0; i < 30; ++i) {
                Draw({id});
                const std::string task = Task(id).GetDescription();
                // Goes up from the cheapest and takes the first entry whose words are in the text.
                const auto named =
                    std::ranges::find_if(things, [&](const auto& each) { return task.find(each.second) != task.npos; });
                ASSERT_TRUE(named != things.end()) << task;
                ASSERT_LE(named->first, most) << task;
                ASSERT_THAT(Task(id).GetPrice(), HasSubstr("$ " + StringFormatter::FormatNumber(named->first))) << task;
                drawn.insert(task);
            }
            // Without money the thirty draws must all name the same thing; with four within reach
            // they must vary.
            EXPECT_EQ(drawn.size() > 1, !isPenniless) << id;
        }
    }
}

TEST_F(DailyKindsTest, DearThingsAreAskedOnlyOfWhoOwnsWhatTheCheapestCosts) {
    std::vector<int> dear = From(66, 76);
    std::ranges::copy(From(16, 21), std::back_inserter(dear));
    for (const int id : dear) {
        Economy().SetBalance(0);
        EXPECT_FALSE(Task(id).HasTarget()) << id;
        Economy().SetBalance(Plenty);
        EXPECT_TRUE(Task(id).HasTarget()) << id;
    }
    // The first island is much cheaper than the second.
    const auto& islands = Items::Instance().GetIslandInfos();
    const double first = (*std::ranges::min_element(islands, {}, &IslandInfo::Price))->Price;
    // Exactly the price of the cheapest island is enough for the task to have a target.
    Economy().SetBalance(first);
    EXPECT_TRUE(Task(74).HasTarget());
    // Spends the whole balance, so the cheapest island left is far beyond what the player is
    // worth.
    ASSERT_TRUE(Items::Instance().BuyIsland(*std::ranges::min_element(islands, {}, &IslandInfo::Price)));
    EXPECT_FALSE(Task(74).HasTarget());
}

TEST_F(DailyKindsTest, NoBusinessOrResidenceIsAskedToGrowBeyondItsOwnersMeans) {
    OpenBusiness(Construction);
    OpenBusiness(OilGas);
    Residence::Buy(Settings::ResidenceContainer->ResidencesInfo.front());
    // Brings the whole fortune to the given worth, not just the cash. The balance is emptied first
    // so that GetFortune counts only possessions: if these come to 3 billion, own(5e9) adds 2
    // billion in cash.
    const auto own = [](double worth) {
        Economy().SetBalance(0);
        Economy().SetBalance(worth - Economy().GetFortune());
    };
    for (const auto& [id, tooLittle] : std::map<int, double>{{31, 2e4}, {52, 5e10}, {55, 1e11}, {81, 5e9}}) {
        own(Plenty);
        EXPECT_TRUE(Task(id).HasTarget()) << id;
        own(tooLittle);
        EXPECT_FALSE(Task(id).HasTarget()) << id;
    }

    CloseBusinesses();
    OpenBusiness(Transportation);
    own(2e5);
    // Number and category may change from draw to draw, so the limit is checked on thirty of them.
    for (int i = 0; i < 30; ++i) {
        Draw({29});
        EXPECT_LE(Task(29).TargetValue() * Settings::TransportationCarsValuesContainer->MinCarPrice, 2e5);
        EXPECT_THAT(Task(29).GetDescription(), Not(HasSubstr(Localize("transportation_intercity"))));
    }
}

TEST_F(DailyKindsTest, SeveralThingsCostHalfTheBalanceAtMost) {
    for (const BusinessType type : {Taxi, Transportation, ITCompany, OilGas, Airlines})
        OpenBusiness(type);
    ExpandOffice();
    const double license = Settings::LicensesListValuesContainer->licenses.front().Cost;
    // Each amount is the least balance that gives the task a target, mostly twice the cost. For
    // task 24 that is 2 * 2 * 17,500 = 70,000, so at 69,999 there must be none. A single licence,
    // task 116, needs only its own price.
    const std::pair<int, double> cases[] = {
        {24, 2 * 2 * 17'500}, {26, 2 * 2 * 7853},   {27, 2 * 2 * 30'000}, {46, 2 * 100 * (1200 + 24 * 5000)},
        {50, 2 * 10 * 64e6},  {53, 2 * 10 * 180e6}, {116, license}};
    for (const auto& [id, least] : cases) {
        Economy().SetBalance(least - 1);
        EXPECT_FALSE(Task(id).HasTarget()) << id;
        Economy().SetBalance(least);
        EXPECT_TRUE(Task(id).HasTarget()) << id;
    }

    Economy().SetBalance(Plenty);
    AirlinesBusiness& airline = Own<AirlinesBusiness>(Airlines);
    ASSERT_TRUE(airline.BuyLicense(Settings::LicensesListValuesContainer->licenses.front()));
    const AirlinesRegion& region = *airline.OwnedRegions().at(0);
    const AirlinesFlight& first = region.GetNextFlight();
    // The launch is counted with all that it takes: the next hub, the flight itself and the
    // aircraft for it.
    const double launch = region.GetNextHub().Cost + first.MoneyCost +
                          first.AirplanesAmount * Settings::AirplanesListValuesContainer->Of(first.AirplanesType).Price;
    for (const int id : {117, 118}) {
        Economy().SetBalance(2 * launch - 1);
        EXPECT_FALSE(Task(id).HasTarget()) << id;
        Economy().SetBalance(2 * launch);
        Draw({id});
        EXPECT_EQ(Task(id).TargetValue(), 1) << id;
    }
}

TEST_F(DailyKindsTest, MoneyToSpendIsThereAndReadsInFull) {
    for (const double balance : {7'654'321.0, 98'765'432'109.0}) {
        for (int i = 0; i < 20; ++i) {
            Economy().SetBalance(balance);
            Draw({3});
            const double goal = Task(3).TargetValue();
            // For 7,654,321 the goal has to lie between about 695,847 and 3,827,160.
            EXPECT_LE(goal, balance / 2);
            EXPECT_GE(goal, balance / 11);
            // The displayed amount must change when the goal drops by one; a shortened figure
            // would hide digits that the player has to reach.
            EXPECT_NE(StringFormatter::FormatNumberMoney(goal - 1), StringFormatter::FormatNumberMoney(goal));
        }
    }
}

TEST_F(DailyKindsTest, ClubsAreAskedToWinOnlyLeaguesThatTheyHaveOutgrown) {
    int variant = 0;
    // The sports stand in the order of the club variants, so variant 0 goes with 38 and variant 4
    // with 89. Reordering the ids would open the wrong club.
    for (const int first : {38, 95, 101, 107, 89}) {
        EXPECT_FALSE(Task(first).IsAvailable());
        auto& club = OpenBusiness<FootballBusiness>(SportClub, variant++);
        // A new club has not outgrown any but the lowest league, so the harder ones must not be
        // asked for yet.
        EXPECT_FALSE(Task(first + 1).IsAvailable());
        EXPECT_FALSE(Task(first + 4).IsAvailable());
        MakeChampions(club);
        // The hardest first: a cup of a lower league takes a little off the rating.
        ExpectSolved({first + 4, first + 3, first + 2, first + 1, first, first + 5});
    }
}

TEST_F(DailyKindsTest, AirlineIsAskedOnlyForWhatItsLicencesAllow) {
    auto& airline = OpenBusiness<AirlinesBusiness>(Airlines);
    for (const AirlinesLicense& license : Settings::LicensesListValuesContainer->licenses)
        airline.BuyLicense(license);
    EXPECT_FALSE(Task(116).HasTarget()) << "the international one needs all domestic flights";

    // Uses up the flights of each region, after which there is nothing left to launch for task
    // 118.
    for (const auto& region : airline.OwnedRegions()) {
        while (LaunchFlight(airline, *region)) {
        }
    }
    EXPECT_FALSE(Task(118).HasTarget());
    // Solving 116 first buys the licence that has now become available, and its region gives 118
    // something to launch again.
    ExpectSolved({116, 118});
}

TEST_F(DailyKindsTest, FlightLaunchedWhileTheGameWasClosedCounts) {
    OpenBusiness(Airlines);
    ExpectSolved({116});
    auto& airline = Own<AirlinesBusiness>(Airlines);
    AirlinesRegion& region = *airline.OwnedRegions().at(0);
    // Drawn before the launch, so that the launch falls within the task.
    Draw({117});
    while (!region.FlightAvailable() && region.StartHubUpgrade())
        region.UpgradeHubLevel();
    airline.AddAircrafts(region.GetNextFlight().AirplanesType, region.GetNextFlight().AirplanesAmount);
    ASSERT_TRUE(region.StartFlightUpgrade());
    // The game is closed until a minute after the preparation ends, so the flight is finished
    // while nobody plays.
    Reopen(region.Preparation().TimeLeft() + TimeSpan::FromMinutes(1));
    Wait(20);
    EXPECT_EQ(Task(117).CurrentValue(), 1);
}

TEST_F(DailyKindsTest, SomethingElseOfTheSameFeatureDoesNotCount) {
    OpenBusiness(Bank);
    OpenBusiness(OilGas);
    OpenBusiness(Construction);
    // Variants 0 and 4 are the Football and Hockey clubs that the pairs below refer to.
    for (const int sport : {0, 4})
        MakeChampions(OpenBusiness<FootballBusiness>(SportClub, sport));
    // The task that is done, and the one that must stay as it is.
    for (const auto& [done, other] : {std::pair{35, 36},
                                      {36, 35},
                                      {50, 53},
                                      {30, 31},
                                      {90, 91},
                                      {90, 40},
                                      {89, 38},
                                      {94, 43},
                                      {70, 71},
                                      {75, 76},
                                      {5, 6},
                                      {9, 11},
                                      {19, 21}}) {
        Draw({done, other});
        // Both must be among the day's tasks, or a count of 0 for the other one would mean
        // nothing.
        ASSERT_THAT(Ids(), testing::IsSupersetOf({done, other}));
        EXPECT_TRUE(Solve(done));
        EXPECT_EQ(Task(other).CurrentValue(), 0) << done << " counted for " << other;
    }
}

TEST_F(DailyKindsTest, NamedVehicleCountsOnlyWithItsOptions) {
    Economy().SetBalance(1e17);
    Draw({65, 67});
    for (const auto& car : ItemsContainer::GetCars()) {
        // Each car is bought twice, both times with one thing wrong: first the engine, then the
        // trim. The named model is among them and still must not count.
        Items::Instance().BuyCar(*car, "S+", "standart");
        Items::Instance().BuyCar(*car, Task(65).GetDescription().find("BST") == std::string::npos ? "DF" : "BST",
                                 "premium");
    }
    for (const auto& aircraft : ItemsContainer::GetAircrafts())
        Items::Instance().BuyAircraft(*aircraft, true, false);
    EXPECT_FALSE(IsDone(65));
    EXPECT_FALSE(IsDone(67));
}

TEST_F(DailyKindsTest, LotsAreAQuarterOfTheBalanceAndNeverMoreThanIsLeft) {
    CryptocurrencyManager& market = Economy().GetCryptoManager();
    Economy().SetBalance(1e18);
    // Buys up the whole market except half a lot of the first coin, the only thing left to ask
    // for.
    for (const auto& coin : market.Assets())
        ASSERT_TRUE(market.Buy(coin, market.AvailableLots(*coin) - (coin == market.Assets().front() ? 0.5 : 0)));
    Economy().SetBalance(1e6);
    Draw({4, 6});
    EXPECT_EQ(Task(6).TargetValue(), 0.5);
    EXPECT_TRUE(Solve(6));
    EXPECT_FALSE(Task(6).HasTarget());

    StockManager& stocks = Economy().GetStockManager();
    const auto stock = *std::ranges::find(stocks.Assets(), Prefs().GetIntValue("dc_value_type_4", 0), &TradedAsset::Id);
    // The target was fixed at the draw, when the balance was 1,000,000, and Solve has changed the
    // balance since. A quarter is 250,000, so a price of 300 gives 834 lots, limited to those that
    // exist.
    EXPECT_EQ(Task(4).TargetValue(), std::min(std::ceil(250'000 / stock->CurrentPrice), stock->LotsCount));
    stocks.Buy(stock, 3);
    stocks.Sell(stock, 2);
    // Selling takes lots back out of the count: 3 bought and 2 sold leave 1.
    EXPECT_EQ(Task(4).CurrentValue(), 1);
}

TEST_F(DailyKindsTest, NobodyIsAskedForACoinThatHeCannotPay) {
    for (int i = 0; i < 30; ++i) {
        Economy().SetBalance(6000);
        Draw({6});
        const auto& coins = Economy().GetCryptoManager().Assets();
        // The draw stores the id of the chosen coin under this key, which is surer than looking
        // for its name in the text.
        const auto coin = std::ranges::find(coins, Prefs().GetIntValue("dc_value_type_6", 0), &TradedAsset::Id);
        EXPECT_LE((*coin)->CurrentPrice, 6000) << Task(6).GetDescription();
    }
}

TEST_F(DailyKindsTest, HousesOfTheNewYearAreNotAskedFor) {
    GameData::NewYearActivated = true;
    RealEstate& estate = Economy().GetRealEstate();
    for (const auto& building : estate.SellingBuildings()) {
        Economy().SetBalance(Plenty);
        // Buys all that can be bought, so whatever stays on the list is not available for
        // purchase.
        if (building->AvailableForPurchase) estate.TryBuy(building);
    }
    // Makes sure that such houses are still listed; with an empty list the two checks below would
    // hold for another reason.
    EXPECT_FALSE(estate.SellingBuildings().empty());
    EXPECT_FALSE(Task(9).HasTarget());
    EXPECT_FALSE(Task(11).HasTarget());
}

TEST_F(DailyKindsTest, ImprovementsOfAFormerOwnerArePartOfTheLeastPrice) {
    RealEstate& estate = Economy().GetRealEstate();
    const RealEstate::Building cheapest = estate.SellingBuildings().front();
    Economy().SetBalance(Plenty);
    estate.TryBuy(cheapest);
    // The improvement stays with the building when it is sold back, so it is no longer the
    // cheapest on the list.
    estate.BuyUpgrade(cheapest, 4);
    estate.SellItem(cheapest);
    Economy().SetBalance(0);
    Draw({11});
    EXPECT_THAT(Task(11).GetDescription(), Not(HasSubstr(cheapest->GetLocation())));

    // Points the stored task at this very building, so that its price can be compared with the
    // improved market value.
    Prefs().SetStringValue("dc_value_11_city", cheapest->BuildingCity);
    Prefs().SetStringValue("dc_value_11_country", cheapest->BuildingCountry);
    EXPECT_EQ(Task(11).GetPrice(), "from $ " + StringFormatter::FormatNumber(cheapest->GetMarketValue()));
}

TEST_F(DailyKindsTest, LossesTakeAProfitBackToNothingAtMost) {
    Draw({7});
    std::vector<double> progress;
    for (const double profit : {80.0, -30.0, -500.0, 99.994, 0.01}) {
        // Raises the event directly, which allows exact profits that real trades would hardly
        // give.
        Economy().GetStockManager().OnOwnedSold.Raise(profit);
        progress.push_back(Task(7).CurrentValue());
    }
    // 80 - 30 is 50, then 50 - 500 stops at 0. The 99.994 reads as 99.99 and is not rounded up to
    // a finished task; 0.01 more completes it.
    EXPECT_THAT(progress, testing::ElementsAre(80, 50, 0, 99.99, 100));
    EXPECT_TRUE(IsDone(7));
}

TEST_F(DailyKindsTest, ThirtyDaysOfABeginnerDrawNothingImpossible) {
    ExpectThirtyDaysSolved(30'000);
}

TEST_F(DailyKindsTest, ThirtyDaysOfARichPlayerWhoHasAlmostEverythingDrawNothingImpossible) {
    for (const BusinessType type : {Construction, Bank, SportClub, ITCompany, CarDealership, OilGas, Airlines})
        OpenBusiness(type);
    Economy().SetBalance(1e18);
    Items& items = Items::Instance();
    // Ends only when the highest level is reached, so the balance set above has to last for all
    // the upgrades.
    while (!Economy().ClickerHandler->IsMaxLevel())
        Economy().ClickerHandler->UpgradeLevel();
    for (const auto& island : items.GetIslandInfos())
        items.BuyIsland(island);
    for (const auto& stamp : items.GetItems(ItemType::stamp))
        items.BuyCollectionItem(stamp);
    for (const auto& stock : Economy().GetStockManager().Stocks()) {
        // Buys up the smaller stocks completely, including those below 50 billion that the action
        // of task 5 relies on.
        if (stock->Capitalization() < 1e11) Economy().GetStockManager().Buy(stock, stock->LotsCount);
    }
    while (!Own<BankBusiness>(Bank).IsMaxStage() && Own<BankBusiness>(Bank).StartUpgrade())
        Own<BankBusiness>(Bank).Upgrade().Complete();
    // The setup leaves many tasks with nothing to aim at, and the thirty days must get by with the
    // rest.
    ExpectThirtyDaysSolved(1e14);
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
