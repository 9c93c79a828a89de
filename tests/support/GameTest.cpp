#include "tests/support/GameTest.h"

#include <algorithm>

#include "app/ScreenSearch.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "save/Connection.h"
#include "save/GameData.h"
#include "tests/support/NewCardPopups.h"

using namespace Engine;
using Korvane::Tessivar::DataBase::Connection;
using Korvane::Tessivar::Game::BalanceCounter;

namespace {

/// No window takes longer to come or to go.
constexpr double WindowSeconds = 0.7;

Game::Options MakeOptions(int width, int height, const std::string& locale, GameTest::Bars bars) {
    Game::Options options;
    options.dataFolder = Device::DataFolder();
    options.locale = locale;
    options.width = width;
    options.height = height;
    options.coveredTop = bars.top;
    options.coveredBottom = bars.bottom;
    return options;
}

void DropNewCard() {
    if (!NewCardPopups::AreWanted()) BalanceCounter::Instance->BankCardHandler().TakeCardToPresent();
}

void Start(GameDriver& driver) {
    driver.Start();
    if (!BalanceCounter::Instance) return;
    DropNewCard();
    BalanceCounter::Instance->BankCardHandler().OnBankCardOpened.Subscribe([](const auto&) { DropNewCard(); });
}

}  // namespace

GameTest::GameTest(int width, int height, const std::string& locale, Bars bars)
    : _driver(MakeOptions(width, height, locale, bars)) {
    Random::Seed(1);
    _executing = Connection::Executing().Subscribe([this](std::string_view sql) { _statements.emplace_back(sql); });
    Start(_driver);
    // What a player has answered before the game begins.
    if (IsShown("ConsentWindow")) Tap("accept");
    // It would cover the first large factory of every test.
    Korvane::Tessivar::Game::GameData::TaxesTutorialCompleted = true;
}

GameTest::~GameTest() {
    _driver.Close();
    Connection::Executing().Unsubscribe(_executing);
}

bool GameTest::IsShown(std::string_view id) const {
    return !ScreenSearch::FindShown(id).empty();
}

bool GameTest::CanTap(std::string_view id) {
    return Reveal(id).Get<Button>()->IsInteractable();
}

void GameTest::Go(std::initializer_list<std::string_view> ids) {
    for (const std::string_view id : ids) {
        Tap(id);
        Wait(WindowSeconds);
    }
}

void GameTest::GoBack() {
    Back();
    Wait(WindowSeconds);
}

void GameTest::NoInterstitials() {
    auto& remote = *Korvane::Services::GameServices::Get<Korvane::Services::RemoteConfigService>();
    for (const std::string& placement : remote.Placements)
        remote.InterstitialChances[placement] = 0;
}

long GameTest::Interstitials(const std::string& placement) const {
    return std::ranges::count_if(
        Messages(), [&](const std::string& text) { return text.find(placement + ',') != std::string::npos; });
}

void GameTest::Reopen(TimeSpan away) {
    _driver.Close();
    Clock::Advance(away);
    Start(_driver);
}

void GameTest::KillAndReopen(TimeSpan away) {
    // What the system ends gets no word: the objects go without their hooks for the end of the app, and what was not
    // saved is lost.
    Scenes::Clear();
    Preferences::Reload();
    _driver.Close();
    Clock::Advance(away);
    Start(_driver);
}
