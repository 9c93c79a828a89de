/*
 * Runs the economy with simple test businesses that pay a constant income and are kept in a static
 * list instead of the save file. Open adds a business, which enters the list through its info
 * object; a later load builds new businesses from that list. The list belongs to the process and
 * not to the game, so it outlives Kill and has to be emptied at the end of each test. Income
 * follows the clock, which EarnedAfter moves before it asks for the payment.
 */
#include "tests/support/EconomyTest.h"

#include <algorithm>
#include <stdexcept>

#include "core/TimeFormatter.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "save/SavedFeature.h"
#include "tests/support/GameCatalogues.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;
using Services::GameServices;
using Tessivar::DataBase::DatabaseService;

std::vector<std::string> EconomyTest::happened;
std::vector<SavedTestBusiness> EconomyTest::savedBusinesses;

namespace {

// Works on the record inside its business by reference, so it must not outlive that business. The
// list receives a copy in AddToDB; later changes through the setters do not reach it, as
// UpdateDBInfo writes nothing.
class TestInfo : public IBusinessInfo {
public:
    explicit TestInfo(SavedTestBusiness& saved) : _saved(saved) {}

    int Id() const override { return _saved.id; }
    void SetId(int id) override { _saved.id = id; }
    std::string Name() const override { return "Test"; }
    void SetBusinessName(const std::string&) override {}
    UtcTime OpenTime() const override { return _saved.openTime; }
    void SetOpenTime(UtcTime time) override { _saved.openTime = time; }
    BusinessType Type() const override { return BusinessType::Airlines; }
    UtcTime BoosterStartTime() const override { return {}; }
    std::string DefaultNameKey() const override { return "airlines_business"; }
    std::optional<int> AddToDB(DatabaseService&) override {
        // The id is set before the record is copied, so the business and the list agree on it. The
        // first business gets 0 + 1 = 1.
        _saved.id = static_cast<int>(EconomyTest::savedBusinesses.size()) + 1;
        EconomyTest::savedBusinesses.push_back(_saved);
        return _saved.id;
    }
    bool UpdateDBInfo(DatabaseService&) override { return true; }

private:
    SavedTestBusiness& _saved;
};

/// While a test keeps any, they take the place of those in the file.
void LoadTestBusinesses(DatabaseService&) {
    OwnedBusinesses::List businesses;
    for (const SavedTestBusiness& saved : EconomyTest::savedBusinesses)
        businesses.push_back(std::make_shared<TestBusiness>(saved));
    // An empty list leaves the loaded businesses alone, so tests without their own see what the
    // file holds.
    if (!businesses.empty()) BalanceCounter::Instance->Owned().Replace(std::move(businesses));
}

// Registered to load after "businesses", because Replace would otherwise be undone by the regular
// load.
const Tessivar::DataBase::SavedFeature::Registered testBusinesses({.name = "test businesses",
                                                                   .stage = Tessivar::DataBase::LoadStage::Businesses,
                                                                   .after = {"businesses"},
                                                                   .load = LoadTestBusinesses,
                                                                   .wipe = [](DatabaseService&) {
                                                                       EconomyTest::savedBusinesses.clear();
                                                                   }});

}  // namespace

// The info refers to the member and not to the parameter, which is gone after the constructor.
// This relies on _saved being declared before _info.
TestBusiness::TestBusiness(SavedTestBusiness saved) : _saved(saved), _info(std::make_unique<TestInfo>(_saved)) {
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &TestBusiness::Tick);
}

IBusinessInfo& TestBusiness::Info() const {
    return *_info;
}
BusinessType TestBusiness::GetBusinessType() const {
    return BusinessType::Airlines;
}

double TestBusiness::AddIncome(bool) {
    EconomyTest::happened.push_back("income");
    BalanceCounter& economy = *BalanceCounter::Instance;
    // Paid for the time since the economy's last update, and never for a negative span if the
    // clock went back. At 100 per hour, 90 minutes give 150.
    const TimeSpan span = TimeFormatter::ClampNonNegative(Clock::UtcNow() - economy.LastUpdateTime);
    const double income = _saved.incomePerHour * span.TotalHours();
    economy.AddToBalance(income);
    // The failure comes after the payment and a write to the database, so a test can check what
    // becomes of both when an income step breaks halfway.
    if (isBroken) {
        Database().ExecuteCommand("UPDATE CLICKER_TABLE SET LEVEL = 99");
        throw std::runtime_error("out of order");
    }
    return income;
}

bool TestBusiness::RemoveBusiness() {
    // The record goes only after the commit, so a removal that is rolled back keeps it. The
    // callback uses this object, which must live until then.
    Database().AfterCommit([this] {
        std::erase_if(EconomyTest::savedBusinesses, [this](const auto& saved) { return saved.id == _saved.id; });
        Stop();
        OnBusinessRemoved.Raise();
    });
    return true;
}

EconomyTest::EconomyTest() {
    UseGameCatalogues();
    happened.clear();
    // The order gives the scenes their numbers: "Start" is 0 and "Game" is 1, the number that
    // Start waits for.
    Scenes::Describe({{"Start", {}}, {"Game", {}}});
}

EconomyTest::~EconomyTest() {
    // Left in place, the records would turn up as businesses in the next test's game.
    savedBusinesses.clear();
    SettingsContainer::Instance = nullptr;
    Scenes::Describe({});
}

void EconomyTest::Create() {
    Scenes::AddRoot("Economy").Add<BalanceCounter>();
}

void EconomyTest::Start() {
    Create();
    StepUntil([] { return Scenes::Current() == 1; });
}

void EconomyTest::Kill() {
    // Without the save file, the economy's farewell has nowhere to write.
    GameServices::Clear();
    // The services must be gone before this, or the old game would still save on its way out.
    Restart();
}

std::shared_ptr<TestBusiness> EconomyTest::Open(double incomePerHour, double capitalization) {
    // The id of 0 is a placeholder until AddBusiness has the record stored. Opening at the current
    // time gives the business no past.
    auto business =
        std::make_shared<TestBusiness>(SavedTestBusiness{0, incomePerHour, capitalization, 0, Clock::UtcNow()});
    EXPECT_TRUE(Economy().AddBusiness(business, business->Info()));
    return business;
}

double EconomyTest::EarnedAfter(TimeSpan time, bool includingTax) {
    // Returns the change of the whole balance, so other businesses that pay in the same step are
    // included. One business at 60 per hour earns 120 in two hours.
    const double before = Economy().Balance;
    Clock::Advance(time);
    Economy().AddIncome(includingTax);
    return Economy().Balance - before;
}

long EconomyTest::Events(const std::string& name) const {
    return std::count_if(Messages().begin(), Messages().end(),
                         [&](const std::string& message) { return message.starts_with("Event " + name + " "); });
}
