// "Close, get all" kept what had been paid for a stage, a garage or an office that was still being built.
#include "business/construction/ConstructionBusiness.h"
#include "business/dealer/CarDealerBusiness.h"
#include "business/fleet/TaxiBusiness.h"
#include "business/framework/BusinessKind.h"
#include "business/it/ITBusiness.h"
#include "business/super/SuperBusiness.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane::Tessivar::Game;
using MoneyInWorkTest = EconomyTest;

namespace {

template <class Business>
Business& As(IBusiness& business) {
    // The cast to a reference throws on a business of another kind, so a wrong row in the table
    // cannot pass unnoticed.
    return dynamic_cast<Business&>(business);
}

// Checks one balance for several kinds of business: capitalization plus money in work must rise by
// exactly what left the player's balance. If a stage takes 100 and none of it is in the value yet,
// money in work must show the 100.
TEST_F(MoneyInWorkTest, ValueAndWorkTogetherAreAllThatWasPaid) {
    const struct {
        BusinessType type;
        std::function<bool(IBusiness&)> begin;
    } cases[] = {{BusinessType::HotelIndustry, [](IBusiness& own) { return As<SuperBusiness>(own).StartUpgrade(); }},
                 {BusinessType::Taxi, [](IBusiness& own) { return As<TaxiBusiness>(own).ExpandGarage(2); }},
                 {BusinessType::ITCompany, [](IBusiness& own) { return As<ITBusiness>(own).BeginRaisingOffice(1); }},
                 {BusinessType::CarDealership,
                  [](IBusiness& own) {
                      // Two departments are built at once, so the money in work has to be the sum
                      // of both.
                      auto& dealer = As<CarDealerBusiness>(own);
                      return dealer.StartRaising(CarDealership::Department::Service, 1) &&
                             dealer.StartRaising(CarDealership::Department::Showroom, 2);
                  }},
                 {BusinessType::Construction, [](IBusiness& own) {
                      // The project can start only after its resources were added. The balance is
                      // read before both steps, so it doesn't matter which of them takes the
                      // money.
                      auto& company = As<ConstructionBusiness>(own);
                      const auto& house = Settings::ConstructionBuildings->projects.front();
                      return company.AddResources(house.Cost()) && company.StartProject(house);
                  }}};
    Start();
    for (const auto& [type, begin] : cases) {
        SCOPED_TRACE(static_cast<int>(type));
        // Refilled for each kind, so that what one case spends cannot make the next one fail.
        Economy().SetBalance(1e12);
        const auto business = BusinessKind::Get(type).Found(0, "Half built", 0);
        const double value = business->GetCapitalization();
        EXPECT_EQ(business->GetMoneyInWork(), 0);
        const double before = Economy().Balance;
        ASSERT_TRUE(begin(*business));
        EXPECT_GT(business->GetMoneyInWork(), 0);
        EXPECT_NEAR(business->GetCapitalization() + business->GetMoneyInWork(), value + before - Economy().Balance,
                    0.01);
    }
}

}  // namespace
