/*
 * Keeps the level of the money clicker, pays for each click and sells upgrades and a timed
 * booster. Incomes and prices come from remote lists, and the saved row holds the level and the
 * plain pay per click, which `LoadInfo` brings into line with those lists. An upgrade changes the
 * members first and lets the purchase save them, undoing the change if that fails. The booster
 * lives only in memory: `BoosterActive` measures it by the clock, and `OnFrame` tidies up after
 * it.
 */
#include "clicker/ClickerHandler.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "clicker/ClickerLevels.h"
#include "core/BalanceCounter.h"
#include "core/SharedRemoteValues.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/Limits.h"
#include "save/PlayerDataTables.h"

namespace Korvane::Tessivar::Game {

using DataBase::ClickerDataTable;
using DataBase::Money;
using Services::FirebaseService;
namespace Remote = Services::Remote;

REGISTER_COMPONENT(ClickerHandler);

namespace {

constexpr const char* SessionClicks = "session_clicks";
/// For players without remote adverts.
constexpr double GenerousModifier = 20;

}  // namespace

double ClickerHandler::GetMoneyPerClick() const {
    // `SyncLevel` can put a player above the top level when the save pays more than the lists do.
    // Such a player keeps the saved amount.
    if (_currentLevel > _maxLevel) return _clickerIncomeDbAmount;
    return _clickerIncomeValues[static_cast<std::size_t>(_currentLevel - 1)];
}

double ClickerHandler::GetUpdateMoney() const {
    // The booster and the modifier are applied on the way out. `UpdateDBStats` saves the plain
    // amount, so a reload does not multiply it twice.
    return GetMoneyPerClick() * (BoosterActive() ? BoosterFactor : 1) * _modifier;
}

double ClickerHandler::GetNextLevelIncome() const {
    // Levels count from 1 and the list from 0, so the current level is already the index of the
    // next one: at level 3, index 3 is level 4.
    const auto next = static_cast<std::size_t>(_currentLevel);
    return next < _clickerIncomeValues.size() ? _clickerIncomeValues[next] * _modifier : 0;
}

double ClickerHandler::GetNextLevelGrowth() const {
    const auto next = static_cast<std::size_t>(_currentLevel);
    if (next >= _clickerIncomeValues.size()) return 0;
    return (_clickerIncomeValues[next] - _clickerIncomeValues[next - 1]) * _modifier;
}

double ClickerHandler::UpgradeLevelPrice() const {
    // At the top no balance reaches this price. The stored price is 0 there, which would look like
    // a free upgrade.
    return IsMaxLevel() ? std::numeric_limits<double>::max() : _upgradeLevelPrice;
}

// Buys levels in thought, on a copy of the balance, until one is too dear. With 100 in hand and
// prices of 30, 50 and 40 ahead, two are bought and the 20 left do not pay for the third, so the
// answer is 2.
int ClickerHandler::GetAvailableLevels() const {
    double balance = BalanceCounter::Instance->Balance;
    int level = _currentLevel;
    for (; level < _maxLevel; ++level) {
        const double price = _clickerUpgradeValues[static_cast<std::size_t>(level - 1)];
        if (balance < price) break;
        balance -= price;
    }
    return level - _currentLevel;
}

void ClickerHandler::OnClickerButtonDown() {
    // The count is kept in the preferences so that it outlasts the game: `OnCreated` sends it at
    // the next start.
    Preferences::SetInt(SessionClicks, Preferences::GetInt(SessionClicks) + 1);
    const double amount = GetUpdateMoney();
    BalanceCounter::Instance->AddClickIncome(amount);
    FirebaseService::SendSimpleMessageToAllOnce("first_clicker_click");
    Clicked.Raise(amount);
}

void ClickerHandler::UpgradeLevel() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    const double price = _upgradeLevelPrice;
    if (IsMaxLevel() || economy.Balance < price) return;

    // Level and price change before the purchase, because `UpdateDBStats`, which `Buy` is given,
    // writes these members to the row. The old price stays in `price`, both to be paid and to be
    // put back if the purchase fails.
    ++_currentLevel;
    _upgradeLevelPrice = NextLevelPrice();
    if (!economy.Buy(price, [this] { return UpdateDBStats(); })) {
        --_currentLevel;
        _upgradeLevelPrice = price;
        return;
    }
    economy.OnEarningsUpdated.Raise();
    ClickerUpgraded.Raise();
    FirebaseService::SendSimpleMessageToAll("clicker_new_stage_reached");
    OnClickerUpgraded.Raise();
    if (static_cast<std::size_t>(_currentLevel) >= _clickerIncomeValues.size()) {
        FirebaseService::SendSimpleMessageToAll("clicker_max_stage_reached");
    }
    FirebaseService::SendSimpleMessageToAllOnce("first_clicker_upgrade");
    MarkChanged();
}

RewardOffer ClickerHandler::BoosterOffer() {
    const Ref<ClickerHandler> self = this;
    return {.placement = "RewardedMoneyClickerBooster",
            .isPossible = [self] { return self && !self->BoosterActive(); },
            // The booster has no row: it ends with the game.
            .afterwards = [self] { self->StartBooster(); },
            .staysWithoutAdvert = !_adActive};
}

void ClickerHandler::ReadLevels() {
    _clickerIncomeValues = Remote::ClickerIncomes.Get();
    _clickerUpgradeValues = Remote::ClickerPrices.Get();
    _adActive = Remote::AppStore.Get() == 1;
    _modifier = _adActive ? 1 : GenerousModifier;
    // The last level needs an income but no price, hence the one added: 10 incomes and 8 prices
    // make 9 levels. The remote maximum can only lower this, so the price lookups below the top
    // stay within the list.
    const int levels = static_cast<int>(std::min(_clickerIncomeValues.size(), _clickerUpgradeValues.size() + 1));
    _maxLevel = std::min(Remote::ClickerMaxLevel.Get(), levels);
}

void ClickerHandler::LoadInfo() {
    ReadLevels();
    // What a player without a row starts from: the first income at level 1. The remote list of
    // incomes must not be empty here.
    ClickerDataTable saved{_clickerIncomeValues.front(), 1, 0};
    const auto rows = Database().Query<ClickerDataTable>("SELECT * FROM CLICKER_TABLE");
    if (!rows.empty()) saved = rows.front();
    _clickerIncomeDbAmount = saved.PayPerClick;
    _currentLevel = saved.Level;
    DataBase::KeepCountSound(_currentLevel, 1);
    SyncLevel(saved.PayPerClick);
    _upgradeLevelPrice = NextLevelPrice();
    // The row is written only if the level was corrected, and only after the new price is known,
    // as the price is saved with it.
    if (_currentLevel != saved.Level) UpdateDBStats();
}

// Finds the lowest level that pays no less than the saved amount, so changed lists do not cut a
// player's pay. With incomes of 1, 2, 5 and 10, a saved pay of 3 leads to level 3, whether the
// saved level was 1 or 4. A pay of 12 leads to level 5, past the list, where `GetMoneyPerClick`
// falls back on the saved amount.
void ClickerHandler::SyncLevel(double payPerClick) {
    const auto income = [this](int level) { return _clickerIncomeValues[static_cast<std::size_t>(level - 1)]; };
    const int levels = static_cast<int>(_clickerIncomeValues.size());
    const int savedLevel = _currentLevel;
    while (_currentLevel <= levels && payPerClick > income(_currentLevel))
        ++_currentLevel;
    // The search down from the top is only for a level that the first loop left alone. One whose
    // pay is above the top income stays where it is.
    if (_currentLevel == savedLevel && payPerClick <= income(_maxLevel)) {
        int level = _maxLevel;
        while (level >= 2 && payPerClick < income(level))
            --level;
        _currentLevel = payPerClick > income(level) ? level + 1 : level;
    }
}

double ClickerHandler::NextLevelPrice() const {
    return IsMaxLevel() ? 0 : _clickerUpgradeValues[static_cast<std::size_t>(_currentLevel - 1)];
}

bool ClickerHandler::UpdateDBStats() {
    // True only if exactly one row was changed. With no row to update, `UpgradeLevel` thus takes
    // its step back.
    return Database().ExecuteCommand("UPDATE CLICKER_TABLE SET PAY_PER_CLICK = ?, LEVEL = ?, TO_LEVEL_UP = ?",
                                     GetMoneyPerClick(), _currentLevel, Money(_upgradeLevelPrice)) == 1;
}

void ClickerHandler::ReloadClickerInfo() {
    LoadInfo();
    MarkChanged();
}

void ClickerHandler::ResetProgress() {
    ReadLevels();
    _currentLevel = 1;
    _clickerIncomeDbAmount = _clickerIncomeValues.front();
    _upgradeLevelPrice = NextLevelPrice();
    UpdateDBStats();
    _timerActive = false;
    // Raised whether or not a booster was running, unlike in `ResetTimer`.
    OnClickerBoostFinished.Raise();
    MarkChanged();
}

bool ClickerHandler::BoosterActive() const {
    // A clock that was set back ends it too.
    const double seconds = (Clock::UtcNow() - _boosterStart).TotalSeconds();
    return _timerActive && seconds >= 0 && seconds < BoosterSeconds;
}

void ClickerHandler::StartBooster() {
    _timerActive = true;
    _boosterStart = Clock::UtcNow();
    MarkChanged();
    ShowBooster();
    FirebaseService::SendSimpleMessageToAll(
        "money_clicker_booster_used",
        {{"balance", BalanceCounter::Instance->Balance}, {"total_fortune", BalanceCounter::Instance->GetFortune()}});
}

void ClickerHandler::ResetTimer() {
    if (!_timerActive) return;
    _timerActive = false;
    OnClickerBoostFinished.Raise();
    MarkChanged();
}

void ClickerHandler::SendSessionClicks() {
    const int clicks = Preferences::GetInt(SessionClicks);
    if (clicks < 1) return;
    const BalanceCounter& economy = *BalanceCounter::Instance;
    FirebaseService::SendSimpleMessageToAll(
        "money_clicker_clicks_per_session",
        {{"clicks", clicks}, {"balance", economy.Balance}, {"total_fortune", economy.GetFortune()}});
    // Set back to 0 once sent, so that the same clicks are not reported at the next start.
    Preferences::SetInt(SessionClicks, 0);
}

void ClickerHandler::OnCreated() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnDatabaseCleared.Subscribe(this, &ClickerHandler::ResetProgress);
    LoadInfo();
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    // Either way the state ends up equal to `hasTaxes`; nothing is written if both are already
    // true.
    if (!hasTaxes || !BalanceCounter::TaxSystemActiveState()) BalanceCounter::SetTaxSystemActiveState(hasTaxes);
    SendSessionClicks();
    FirebaseService::SendSimpleMessageToAllOnce("first_app_loaded");
    // The levels are loaded by now, so listeners of the event below that reach the clicker through
    // the economy find it ready.
    economy.ClickerHandler = this;
    economy.OnEarningsUpdated.Raise();
}

void ClickerHandler::OnFrame() {
    // The extra pay stops by the clock, even before this runs. What is left to do here is to clear
    // the flag and raise the event, once for each booster.
    if (_timerActive && !BoosterActive()) ResetTimer();
}

void ClickerHandler::OnQuit() {
    GameData::NewPlayerStatus = false;
}

}  // namespace Korvane::Tessivar::Game
