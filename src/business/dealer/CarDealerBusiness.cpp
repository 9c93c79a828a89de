/*
 * Runs a used car dealership: its cars, its share in the common market, its expansions and its
 * change of specialization. The saved row holds the lasting state, and the waits read their
 * periods from it through callbacks. Operations alter the row inside Change or Buy, and leave
 * events and additions to the car list to AfterCommit. A bought car starts from a market card,
 * takes a place in the service department and leaves the list through HandOver. Each tick may
 * renew the market, guided by the best repair experience among the player's dealers.
 */
#include "business/dealer/CarDealerBusiness.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "business/framework/BusinessConstants.h"
#include "core/BalanceCounter.h"
#include "core/economy/IncomeTimers.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "save/Limits.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace CarDealership;
using State = OwnedUsedCar::State;

namespace {

constexpr double OpeningPrice = BusinessConstants::CarDealershipInvestments;
constexpr double RefreshRetryMinutes = 1;

// The only variant costs the opening price, the same amount with which NewRow begins the
// capitalization.
const BusinessKind::Registered kind(BusinessType::CarDealership,
                                    {.name = "car_business",
                                     .view = "CarDealerBusinessView",
                                     .nameQuestion = "write_car_dealer_title",
                                     .variants =
                                         [] { return std::vector<BusinessKind::Variant>{{.price = OpeningPrice}}; },
                                     .create = BusinessKind::New<CarDealerBusiness>,
                                     .load = BusinessKind::Rows<CarDealerBusiness>(),
                                     .events = {"car_dealer_opened"}});

/// For a damaged type the nearest one that there is: it was paid for.
const CarDealership::Expansion& ExpansionOf(Department department, int type) {
    const Expansions& all = ExpansionsOf(department);
    // With three entries, type 7 gives entry 2 and type -1 gives entry 0. The list must not be
    // empty, or the upper bound would fall below the lower one.
    return all[static_cast<std::size_t>(std::clamp(type, 0, static_cast<int>(all.size()) - 1))];
}

// Specializations count from 1, so 0 is not one of them.
bool IsSpecialization(int number) {
    return number >= 1 && number <= SpecializationCount;
}

/// Also when the clock was set back that far, which would hold everything up until it has caught up.
bool HasPassed(double minutes, UtcTime since) {
    return std::abs((Clock::UtcNow() - since).TotalMinutes()) >= minutes;
}

}  // namespace

CarDealerBusiness::CarDealerBusiness(const DataTable& row)
    : CarDealerBusiness(row,
                        row.Id == 0 ? std::vector<OwnedUsedCar::DataTable>()
                                    : DataBase::SavedRow<OwnedUsedCar::DataTable>::Read("OWNER_ID = ?", row.Id),
                        UsedCarMarket::Shared) {}

CarDealerBusiness::CarDealerBusiness(DataTable saved, const std::vector<OwnedUsedCar::DataTable>& cars,
                                     std::shared_ptr<UsedCarMarket> market)
    : BusinessOf({.type = BusinessType::CarDealership, .childTables = {"CAR_DEALERSHIP_OWNED_CARS"}}, std::move(saved)),
      _market(std::move(market)),
      _serviceExpansion(Waits(), ExpansionRules(Department::Service, "BusCarDealerSkipExp1")),
      _showroomExpansion(Waits(), ExpansionRules(Department::Showroom, "BusCarDealerSkipExp2")),
      _changeover(
          Waits(),
          {.period =
               [this] {
                   // The period is derived from the row each time, so the row alone decides
                   // whether the changeover runs. The callbacks hold this object's address, so it
                   // must not be copied or moved elsewhere.
                   return Period::Until(Row().Changeover.IsRunning, Row().Changeover.EndTime,
                                        TimeSpan::FromMinutes(ChangeoverMinutes));
               },
           .complete = [this] { return FinishUpdatingSpecialization(); },
           .move = [this](Period to) { return Change([to](DataTable& own) { own.Changeover.EndTime = to.end; }); },
           .placement = "BusCarDealerSkipSpec"}) {
    DataTable& row = RepairRow();
    // Missing counts become 0 and surplus ones are dropped. BestExperience relies on this length
    // when it indexes the rows of other dealers.
    row.RepairWorksCount.resize(AssemblyCount);
    for (int& repairs : row.RepairWorksCount)
        DataBase::KeepCountSound(repairs);
    row.Specialization = std::clamp(row.Specialization, 1, SpecializationCount);
    // A changeover with an unknown target is cancelled, not clamped, because finishing it copies
    // the target without another check. A present specialization of 0, by contrast, becomes 1
    // above.
    row.Changeover.IsRunning = row.Changeover.IsRunning && IsSpecialization(row.Changeover.Type);
    for (DataTable::Premises* premises : {&row.Service, &row.Showroom})
        DataBase::KeepCountSound(premises->Capacity, DataTable::Premises().Capacity);
    // The cars receive a reference to this dealer, so they are built after its row has been
    // repaired.
    _cars = DataBase::BuildEach(cars, [this](const auto& car) { return std::make_shared<OwnedUsedCar>(car, *this); });
}

CarDealershipsDataTable CarDealerBusiness::NewRow(int /*variant*/) {
    DataTable row;
    row.Capitalization = OpeningPrice;
    return row;
}

// ---- Its cars

CarDealerBusiness::Cars CarDealerBusiness::CarsIn(Department department) const {
    Cars cars = _cars;
    // A car for sale belongs to the showroom and any other to the service department, whether it
    // is pending or in repair. The work is done on a copy, so the dealer's own list keeps all
    // cars.
    std::erase_if(cars, [=](const auto& car) { return car->Row().IsSelling != (department == Department::Showroom); });
    return cars;
}

int CarDealerBusiness::Count(State state) const {
    return static_cast<int>(std::ranges::count(_cars, state, &OwnedUsedCar::GetState));
}

bool CarDealerBusiness::HasRoomIn(Department department) const {
    return std::ssize(CarsIn(department)) < Row().Of(department).Capacity;
}

double CarDealerBusiness::ShowroomValue() const {
    double value = 0;
    for (const auto& car : CarsIn(Department::Showroom))
        value += car->Row().MarketValue;
    return value;
}

void CarDealerBusiness::HandOver(const std::shared_ptr<OwnedUsedCar>& sold) {
    // The car is removed before the event, so listeners already find the list without it.
    std::erase(_cars, sold);
    OnShowroomCarDataChanged.Raise();
}

// ---- The market

void CarDealerBusiness::OnTick() {
    const UtcTime updated = BalanceCounter::Instance->Timers().ReadyTime(Row().CarMarketUpdateTime, TimeSpan::Zero());
    // The row is changed only if the time differs, so a tick with nothing to adjust causes no
    // write.
    if (updated != Row().CarMarketUpdateTime) Change([updated](DataTable& row) { row.CarMarketUpdateTime = updated; });
    // After a failed renewal the market is still due, and the second condition spaces the attempts
    // a minute apart instead of repeating them on each tick.
    if (HasPassed(USED_CAR_MARKET_UPDATE_TIME, Row().CarMarketUpdateTime) &&
        HasPassed(RefreshRetryMinutes, _lastFailedRefresh)) {
        RefreshUsedCarMarket();
    }
}

std::vector<int> CarDealerBusiness::BestExperience() const {
    // Starting from its own counts, the dealer raises each to the highest found. Own counts of 3
    // and 0 beside another dealer's 1 and 5 give 3 and 5. Other kinds of business fail the cast
    // and are skipped.
    std::vector<int> best = Row().RepairWorksCount;
    for (const auto& business : BalanceCounter::Instance->GetBusinessList()) {
        const auto* dealer = dynamic_cast<const CarDealerBusiness*>(business.get());
        for (std::size_t k = 0; dealer && k < AssemblyCount; ++k)
            best[k] = std::max(best[k], dealer->Row().RepairWorksCount[k]);
    }
    return best;
}

bool CarDealerBusiness::RefreshUsedCarMarket() {
    if (Row().Id == 0) return false;
    // The wording depends on whether the market was empty beforehand, so it is chosen before
    // Refresh can fill it.
    const std::string error =
        _market->UsedCars().empty() ? "Generate Used Cars Market Error: " : "Refresh Used Car Market Error: ";
    const bool isSaved = Change([this](DataTable& row) {
        row.CarMarketUpdateTime = Clock::UtcNow();
        return _market->Refresh(BestExperience());
    });
    if (isSaved) return true;
    // This time lives only in memory, so it does not delay a renewal after the game is loaded
    // again.
    _lastFailedRefresh = Clock::UtcNow();
    Log::Error(error + "the cards could not be saved");
    return false;
}

bool CarDealerBusiness::PerformDiagnostics(const std::shared_ptr<UsedCar>& card) {
    return Buy(card->DiagnosticsPrice(), [&](DataTable&) {
        if (!card->PerformDiagnostics()) return false;
        // Raised through AfterCommit, so a diagnosis that fails does not announce a change.
        AfterCommit([this] { _market->OnCarDataChanged.Raise(); });
        return true;
    });
}

bool CarDealerBusiness::ToggleFavorite(const std::shared_ptr<UsedCar>& card) {
    return Change([&](DataTable&) {
        if (!card->ToggleFavorite()) return false;
        AfterCommit([this] { _market->OnCarDataChanged.Raise(); });
        return true;
    });
}

bool CarDealerBusiness::BuyCar(const std::shared_ptr<UsedCar>& card) {
    // Room and availability are checked first, so a card that cannot be taken never reaches the
    // payment.
    return CanBuy(*card) && Buy(card->Row().BuyPrice, [&](DataTable& row) {
               OwnedUsedCar::DataTable bought;
               // Only the part common to both kinds of car is copied. The id is then cleared for a
               // new row, the owner is set, and the market value is worked out from the copied
               // data.
               static_cast<Car&>(bought) = card->Row();
               bought.Id = 0;
               bought.OwnerId = row.Id;
               bought.UpdateMarketValue();
               const auto car = std::make_shared<OwnedUsedCar>(bought, *this);
               row.Capitalization += bought.BuyPrice;
               // The list grows only after the commit, so a failed insert or a card that cannot be
               // taken leaves no car behind in memory.
               AfterCommit([this, car] { _cars.push_back(car); });
               Report("car_dealer_car_bought");
               AfterCommit([] { DailyEvents::OnCarDealerCarBought.Raise(); });
               // The card leaves the market only if the car's own row was inserted.
               return car->_row.Insert() && _market->Take(card);
           });
}

// ---- Expansions and the specialization

Wait::Rules CarDealerBusiness::ExpansionRules(Department department, std::string placement) {
    const auto period = [this, department] {
        const DealerUpdate& update = Row().Of(department).Expansion;
        // The row keeps just the end time and the type, so the full length comes from the
        // catalogue.
        return Period::Until(update.IsRunning, update.EndTime,
                             TimeSpan::FromMinutes(ExpansionOf(department, update.Type).minutes));
    };
    const auto move = [this, department](Period to) {
        return Change([&](DataTable& row) { row.Of(department).Expansion.EndTime = to.end; });
    };
    return {period, [this, department] { return FinishRaising(department); }, move, std::move(placement)};
}

bool CarDealerBusiness::StartRaising(Department department, int type) {
    // The type is checked here because ExpansionOf would clamp a wrong number and sell the nearest
    // expansion instead. Each department can run one expansion at a time.
    if (type < 0 || type >= std::ssize(ExpansionsOf(department)) || Expansion(department).IsRunning()) return false;
    const CarDealership::Expansion& expansion = ExpansionOf(department, type);
    return Buy(expansion.price, [&](DataTable& row) {
        row.Of(department).Expansion = {true, Clock::UtcNow().AddMinutes(expansion.minutes), type};
    });
}

// Counts expansions that are paid for but not yet part of the capitalization. With 5000 and 8000
// running it gives 13000; once the first ends, 8000 remain here and 5000 move to the
// capitalization.
double CarDealerBusiness::GetMoneyInWork() const {
    double money = 0;
    for (const Department department : {Department::Service, Department::Showroom}) {
        const DealerUpdate& update = Row().Of(department).Expansion;
        if (update.IsRunning) money += ExpansionOf(department, update.Type).price;
    }
    return money;
}

bool CarDealerBusiness::FinishRaising(Department department) {
    return Change([&](DataTable& row) {
        DataTable::Premises& premises = row.Of(department);
        const CarDealership::Expansion& expansion = ExpansionOf(department, premises.Expansion.Type);
        // The running mark is cleared in the same change that adds the places and the value, so
        // one expansion is not credited twice.
        premises.Expansion.IsRunning = false;
        premises.Capacity += expansion.places;
        row.Capitalization += expansion.price;
        Report(department == Department::Service ? "car_dealer_service_expanded" : "car_dealer_showroom_expanded");
        AfterCommit([department] {
            if (department == Department::Service) return DailyEvents::OnCarDealerServiceExpanded.Raise();
            DailyEvents::OnCarDealerShowroomExpanded.Raise();
        });
    });
}

bool CarDealerBusiness::CanChangeTo(int specialization) const {
    return IsSpecialization(specialization) && specialization != Row().Specialization && !_changeover.IsRunning();
}

bool CarDealerBusiness::StartUpdatingSpecialization(int specialization) {
    return CanChangeTo(specialization) && Change([=](DataTable& row) {
               // The target waits in Changeover.Type, and Specialization itself stays untouched
               // until the wait completes.
               row.Changeover = {true, Clock::UtcNow().AddMinutes(ChangeoverMinutes), specialization};
           });
}

bool CarDealerBusiness::FinishUpdatingSpecialization() {
    return Change([](DataTable& row) {
        row.Changeover.IsRunning = false;
        row.Specialization = row.Changeover.Type;
    });
}

// ---- In the list of businesses

std::optional<double> CarDealerBusiness::ValueFor(MergeConditionType) const {
    // No merge condition can be measured on this kind of business, so any request for one is an
    // error.
    throw std::invalid_argument("Requirements do not match the Car dealer business");
}

std::vector<DefaultBusiness::Indication> CarDealerBusiness::Indications() const {
    using enum BusinessIndicationType;
    // There is one time line for two expansions, and it shows the longer wait. With 20 minutes
    // left for the service and 45 for the showroom, the showroom is shown. The service is used
    // when the showroom is idle.
    const bool isServiceLonger =
        !_showroomExpansion.IsRunning() || _serviceExpansion.TimeLeft() > _showroomExpansion.TimeLeft();
    return {{RepairCars, "num_template", {Count(State::InRepair)}},
            {PendingCars, "num_template", {Count(State::Pending)}},
            {SaleCars, "num_template", {Count(State::OnSale)}},
            Indication::TimeLeft(isServiceLonger ? _serviceExpansion : _showroomExpansion)};
}

NotifyInfo CarDealerBusiness::GetNotifyInfo() const {
    // A dealer without cars asks for attention with a count of 1. Otherwise pending cars count
    // only while no repair is running: three pending give 3, but nothing if a fourth is in repair.
    if (_cars.empty()) return {true, 1, false};
    const int pending = Count(State::Pending);
    if (pending == 0 || Count(State::InRepair) > 0) return {};
    return {true, pending, false};
}

}  // namespace Korvane::Tessivar::Game
