#pragma once

#include <memory>
#include <string>
#include <vector>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "save/DatabaseService.h"
#include "tests/support/ServicesTest.h"

using Korvane::Database, Korvane::Economy, Korvane::Prefs;

/// What the save file would keep of a test business.
struct SavedTestBusiness {
    int id = 0;
    double incomePerHour = 0;
    double capitalization = 0;
    double allTimeIncome = 0;
    Engine::UtcTime openTime;
};

/// A business with a constant income, whose record the test keeps in place of the save file.
class TestBusiness : public Korvane::Tessivar::Game::IBusiness {
public:
    explicit TestBusiness(SavedTestBusiness saved);

    /// Breaks after it has paid and written.
    bool isBroken = false;
    int ticks = 0;

    Korvane::Tessivar::Game::IBusinessInfo& Info() const override;
    Korvane::Tessivar::Game::Taxes::ITax* Tax() const override { return nullptr; }
    std::string GetName() const override { return "Test"; }
    Korvane::Tessivar::Game::BusinessType GetBusinessType() const override;
    double GetIncome(bool) const override { return _saved.incomePerHour; }
    double GetCapitalization() const override { return _saved.capitalization; }
    double GetAllTimeIncome() const override { return _saved.allTimeIncome; }
    Engine::TimeSpan GetBoosterRemainingTime() const override { return {}; }
    bool IsBoosterActive() const override { return false; }
    bool SetIsBoosterActive(bool) override { return false; }
    double AddIncome(bool includingTax) override;
    bool ChangeName(const std::string&) override { return false; }
    bool RemoveBusiness() override;
    bool CheckForComplianceBusinessRequirements(const Requirements&) const override { return false; }
    Korvane::Tessivar::Game::ConditionProgress GetConditionProgress(const Requirements&) const override {
        return {0, 0, false};
    }
    std::set<Korvane::Tessivar::Game::BusinessIndicationType> GetActualIndications() const override { return {}; }
    bool ShouldDisplayIndicator(Korvane::Tessivar::Game::BusinessIndicationType, std::string&,
                                Engine::FormatArguments&) const override {
        return false;
    }

private:
    void Tick() { ++ticks; }

    SavedTestBusiness _saved;
    std::unique_ptr<Korvane::Tessivar::Game::IBusinessInfo> _info;
};

/// The economy with its services on a data folder of its own, up to an empty game scene.
class EconomyTest : public ServicesTest {
public:
    EconomyTest();
    ~EconomyTest() override;

    /// Starts the game and waits until the saved game is loaded.
    void Start();
    /// Only creates the economy.
    void Create();
    /// Ends the app as a full memory does: nobody gets to save.
    void Kill();

    /// A new business with a row of its own.
    std::shared_ptr<TestBusiness> Open(double incomePerHour, double capitalization = 0);
    /// Moves the clock, and tells what the income step then pays.
    static double EarnedAfter(Engine::TimeSpan time, bool includingTax = false);
    /// How often an analytics event was reported in this run.
    long Events(const std::string& name) const;

    /// What happened, in order: "income", "tick".
    static std::vector<std::string> happened;
    static std::vector<SavedTestBusiness> savedBusinesses;
};
