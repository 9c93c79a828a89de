/*
 * Runs the life of a business: its income step, its tick, its paid changes, its booster and its
 * closing. Every write to the common row goes through `ChangeRow`, which the payment variants wrap
 * in a balance operation, and listeners hear of it after the commit. The income step cuts its
 * interval where waits end, while the tick lets the same waits follow the clock. Once `Stop` has
 * set `_hasEnded`, changes and removal are refused. The last part measures merger requirements and
 * picks status lines.
 */
#include "business/framework/DefaultBusiness.h"

#include <algorithm>
#include <stdexcept>

#include "business/framework/ITaxObject.h"
#include "business/framework/TaxRegular.h"
#include "business/framework/TaxSimple.h"
#include "business/mergers/ConditionContainer.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "core/settings/SettingsContainer.h"
#include "engine/text/Utf8.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "residence/Residence14UpgradesReward.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

std::unique_ptr<Taxes::ITax> MakeTax(const DefaultBusiness::Terms& terms, BusinessRow& row) {
    if (terms.hasRegularTax) return std::make_unique<Taxes::TaxRegular>(row.Tax, terms.taxPercent);
    return std::make_unique<Taxes::TaxSimple>(terms.taxPercent);
}

// Takes a share on top, so 200 with a share of 0.5 becomes 300, while -200 stays -200: a booster
// must not deepen a loss.
double Raised(double amount, double share) {
    return amount > 0 ? (1 + share) * amount : amount;
}

}  // namespace

// The initializers depend on the order of the members: `Common()` reads `_info`, so that must
// exist before `_tax`, and `_booster` joins `_waits`.
DefaultBusiness::DefaultBusiness(const Terms& terms, std::unique_ptr<DefaultBusinessInfo> info)
    : _terms(terms),
      _info(std::move(info)),
      _tax(MakeTax(terms, Common())),
      _booster(_waits, {.period = [this]() -> std::optional<Period> {
                            // No period means that the wait is not running. It is read from the
                            // row each time, so a change of the row that is taken back takes the
                            // wait back too.
                            if (!IsBoosterActive()) return std::nullopt;
                            const Booster booster = Booster::OfBusiness(Common().BoosterStartTime);
                            return Period{booster.start, booster.End()};
                        },
                        .complete = [this] { return SetIsBoosterActive(false); },
                        .move = [this](Period to) { return MoveBooster(to.start); }}) {
    // A new business starts its tax period at its opening; a saved one keeps the times of its row.
    if (Common().Id == 0) Common().OpenTime = Common().Tax.LastPayment = Clock::UtcNow();
    _info->_afterInsert = [this] { return OnOpening(); };
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &DefaultBusiness::Tick);
}

bool DefaultBusiness::ChangeRow(const std::function<bool()>& change) {
    // `_hasEnded` is tested first, so an ended business does not even run `change`. The event is
    // queued after `change` has succeeded, and a refused one announces nothing.
    return !_hasEnded && _info->Change([&] {
        if (!change()) return false;
        AfterCommit([this] { OnBusinessInfoChanged.Raise(); });
        return true;
    });
}

bool DefaultBusiness::BuyChange(double price, const std::function<bool()>& change) {
    // The row changes inside the payment, so a false from `change` reaches the balance and neither
    // side goes through alone.
    return BalanceCounter::Instance->Buy(price, [&] { return ChangeRow(change); });
}

bool DefaultBusiness::ReceiveChange(double amount, const std::function<bool()>& change) {
    return BalanceCounter::Instance->Receive(amount, [&] { return ChangeRow(change); });
}

bool DefaultBusiness::CollectChange(double income, const std::function<bool()>& change) {
    return BalanceCounter::Instance->Earn(IncomeSource::Business, income, [&] {
        return ChangeRow([&] {
            // Added before `change` runs, which therefore sees the new total; a false from it
            // takes this back as well.
            Common().AllTimeEarnings += income;
            return change();
        });
    });
}

void DefaultBusiness::AfterCommit(std::function<void()> announce) {
    // The commit may come after the business has gone, so the callback carries its own `Life` and
    // asks that before `announce` touches the object.
    Database().AfterCommit([life = GetLife(), announce = std::move(announce)] {
        if (!life.HasEnded()) announce();
    });
}

void DefaultBusiness::Report(std::string event) {
    AfterCommit([event = std::move(event)] { Services::FirebaseService::SendSimpleMessageToAll(event); });
}

double DefaultBusiness::WithOwnBooster(double amount) const {
    // The start time is left empty because only the share is read.
    return IsBoosterActive() ? Raised(amount, Booster::OfBusiness({}).share) : amount;
}

double DefaultBusiness::WithBoosterOfAll(double amount) {
    return SettingsContainer::IsBoosterEnabled() ? Raised(amount, Booster::OfAll().share) : amount;
}

double DefaultBusiness::WithResidenceReward(double amount) const {
    const bool isChosen = Residence14UpgradesReward::IsBusinessUsedReward(*this);
    // `BoosterValue` is a whole factor, unlike the shares given to `Raised`, which are added to 1.
    return isChosen && amount > 0 ? amount * Residence14UpgradesReward::BoosterValue : amount;
}

double DefaultBusiness::AfterTax(double amount) const {
    return amount > 0 ? _tax->CalculateIncomeTakingIntoAccountTax(amount) : amount;
}

double DefaultBusiness::GetIncome(bool includingTax) const {
    const double income = WithBoosters(HourlyProfit());
    return includingTax ? AfterTax(income) : income;
}

double DefaultBusiness::Proceeds(double price) const {
    // A sale gets the residence's reward but neither booster, unlike the hourly income.
    const double gross = WithResidenceReward(price);
    return SettingsContainer::IncludingTaxSystem() ? AfterTax(gross) : gross;
}

double DefaultBusiness::AddIncome(bool includingTax) {
    // Built before the change, because the booster may run out within the step and clear its flag,
    // while its hours up to then still count. Passing 1 to `WithResidenceReward` yields the bare
    // factor.
    const IncomeInterval interval(
        BalanceCounter::Instance->LastUpdateTime, GetLateTaxPaymentTime(includingTax),
        IsBoosterActive() ? std::optional(Booster::OfBusiness(Common().BoosterStartTime)) : std::nullopt,
        WithResidenceReward(1));
    double income = 0;
    const bool isSaved = ChangeRow([&] {
        const Earnings earnings = EarnInterval(interval);
        // Assigned, not added, so that a repeated run of the change does not count the income
        // twice.
        income = earnings.income;
        if (includingTax && _terms.stepTakesTax) {
            income = AfterTax(income);
            _tax->AddTaxAmount(_tax->CalculateIncomeTax(earnings.taxed));
        }
        // What was once earned stays, and with it the mergers and positions that it opened.
        Common().AllTimeEarnings += std::max(0.0, income);
        return true;
    });
    // Thrown before the balance is touched, so income that was not recorded is not paid. An ended
    // business lands here too, as `ChangeRow` refuses it.
    if (!isSaved) throw std::runtime_error("its record was not written");
    BalanceCounter::Instance->AddToBalance(income);
    return income;
}

DefaultBusiness::Earnings DefaultBusiness::EarnInterval(const IncomeInterval& interval) {
    // Taken before any wait completes, since completing one may change `HourlyProfit`.
    Earnings earnings{.taxed = interval.Earned(HourlyProfit())};
    IncomeInterval rest = interval;
    // For a step from 10:00 to 11:00 with a wait ending at 10:20, this earns 10:00 to 10:20 and
    // leaves the rest from 10:20 for the last `EarnPart`. Without waits, that call gets the whole
    // interval.
    _waits.CompleteUntil(interval.End(), [&](UtcTime end) {
        earnings.income += EarnPart(rest.Until(end));
        rest = rest.Since(end);
    });
    earnings.income += EarnPart(rest);
    return earnings;
}

void DefaultBusiness::Tick() {
    // A listener may close the business, and with that let go of it.
    const Life life = GetLife();
    // A last payment that lies ahead is moved back by the surplus, so 2 hours ahead means 2 hours
    // earlier.
    if (const TimeSpan ahead = ITaxObject::TimeAhead(Common().Tax.LastPayment);
        _terms.hasRegularTax && ahead > TimeSpan::Zero()) {
        ChangeRow([&] {
            Common().Tax.LastPayment -= ahead;
            return true;
        });
    }
    // The life is asked again before each step, as the one before may have raised events.
    if (!life.HasEnded()) _waits.FollowClock();
    if (!life.HasEnded()) OnTick();
    // The screens show the time that is left.
    if (!life.HasEnded() && _waits.IsAnyRunning()) OnBusinessInfoChanged.Raise();
}

bool DefaultBusiness::SetIsBoosterActive(bool isActive) {
    // Starting a running booster is refused, so its start time cannot be renewed that way.
    if (IsBoosterActive() == isActive || !_terms.hasBooster) return false;
    return ChangeRow([&] {
        Common().IsBoosterActive = isActive;
        if (isActive) Common().BoosterStartTime = Clock::UtcNow();
        return true;
    });
}

bool DefaultBusiness::MoveBooster(UtcTime start) {
    return ChangeRow([&] {
        // The start is enough, as the end follows from it through `Booster::End`.
        Common().BoosterStartTime = start;
        return true;
    });
}

TimeSpan DefaultBusiness::GetBoosterRemainingTime() const {
    return _terms.hasBooster ? _booster.TimeLeft() : TimeSpan::MinValue();
}

bool DefaultBusiness::ChangeName(const std::string& name) {
    // A blank name is refused before any money moves. Otherwise a capitalization of 2,000,000
    // makes the price 100,000.
    if (Utf8::Trim(name).empty()) return false;
    return BuyChange(GetCapitalization() * RenamePriceShare, [&] {
        _info->SetBusinessName(name);
        return true;
    });
}

bool DefaultBusiness::RemoveBusiness() {
    return !_hasEnded && Database().TryRunInTransaction([this] {
        // `OnClosing` comes first, while the row and its child rows can still be read.
        if (!OnClosing() || !_info->Delete()) return false;
        for (const std::string& table : _terms.childTables) {
            // A negative result is a failure; 0 just means that the table held no rows of this
            // business.
            if (Database().ExecuteCommand("DELETE FROM " + table + " WHERE OWNER_ID = ?", Common().Id) < 0)
                return false;
        }
        // Stopping waits for the commit, so a removal that fails leaves the business running.
        AfterCommit([this] {
            Stop();
            OnBusinessRemoved.Raise();
        });
        return true;
    });
}

void DefaultBusiness::Stop() {
    IBusiness::Stop();
    _waits.Stop();
    _hasEnded = true;
}

// Throws when the kind has no value for the requirement; `error` is a pattern whose {0} becomes
// the requirement's name.
double DefaultBusiness::RequiredValue(const ConditionContainer& requirement, std::string_view error) const {
    if (const std::optional<double> value = ValueFor(requirement.RequirementType())) return *value;
    throw std::out_of_range(FormatInvariant(error, NameOf(requirement.RequirementType())));
}

bool DefaultBusiness::CheckForComplianceBusinessRequirements(const Requirements& requirements) const {
    return std::all_of(requirements.begin(), requirements.end(), [this](const auto& requirement) {
        const double value = RequiredValue(*requirement, "Can not check business by requirement {0}");
        const double expected = requirement->GetExpectedValue();
        // A size must match exactly, so 3 does not meet an expected 2, though it would for any
        // other requirement. An empty list is met.
        return requirement->RequirementType() == MergeConditionType::BusinessSize ? value == expected
                                                                                  : value >= expected;
    });
}

ConditionProgress DefaultBusiness::GetConditionProgress(const Requirements& requirements) const {
    double value = 0;
    double expected = 0;
    bool isMoney = false;
    for (const auto& requirement : requirements) {
        const double own = RequiredValue(*requirement, "Can not progress by requirement {0}");
        if (requirement->RequirementType() != MergeConditionType::BusinessSize) {
            value = own;
            expected = requirement->GetExpectedValue();
            isMoney = isMoney || requirement->RequirementTypeIsMoney();
        } else if (own != requirement->GetExpectedValue()) {
            // A wrong size counts as no progress, whatever else is reached.
            return {0, expected, false};
        }
    }
    // 3 of 4 gives 0.75, and 6 of 4 is cut to 1 by `ConditionProgress`. An expected value of 0
    // counts as met and avoids the division.
    return {expected > 0 ? value / expected : 1, expected, isMoney};
}

DefaultBusiness::Indication DefaultBusiness::Indication::Time(BusinessIndicationType type, TimeSpan time) {
    if (time.TotalHours() < 1) return {type, "minutes", {TimeFormatter::MinutesLeft(time)}};
    // Whole days stay in the hours: 1 day, 2 hours and 5 minutes give 26 and 5.
    return {type, "hours_minutes", {static_cast<int>(time.TotalHours()), time.Minutes()}};
}

DefaultBusiness::Indication DefaultBusiness::Indication::TimeLeft(const Wait& wait, BusinessIndicationType type) {
    // A wait that is not running gives a line without a key: `GetActualIndications` still lists
    // its type, but `ShouldDisplayIndicator` passes over it.
    return wait.IsRunning() ? Time(type, wait.TimeLeft()) : Indication{type};
}

DefaultBusiness::Indication DefaultBusiness::Indication::OutOf(BusinessIndicationType type, int reached, int all) {
    return {type, "out_of_template", {reached, all}};
}

std::set<BusinessIndicationType> DefaultBusiness::GetActualIndications() const {
    std::set<BusinessIndicationType> types;
    for (const Indication& line : Indications())
        types.insert(line.type);
    return types;
}

bool DefaultBusiness::ShouldDisplayIndicator(BusinessIndicationType type, std::string& key,
                                             FormatArguments& args) const {
    for (Indication& line : Indications()) {
        // The first line of the type that has a key wins; if there is none, `key` and `args` stay
        // as they were.
        if (line.type != type || line.key.empty()) continue;
        key = std::move(line.key);
        args = std::move(line.args);
        return true;
    }
    return false;
}

}  // namespace Korvane::Tessivar::Game
