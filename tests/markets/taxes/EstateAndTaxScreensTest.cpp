/*
 * Plays the building market, the central bank window and the profile screen in a running game by
 * tapping ids and reading texts, then compares them with the economy behind. A typical test sets a
 * balance, buys something taxable, lets hours pass with Reopen and opens the screen that has to
 * show the outcome. Income keeps moving the balance, so it is set shortly before the step that
 * depends on it. A tax period lasts 72 hours here, which is why 80 hours away means overdue and 5
 * or 40 hours do not.
 */
#include "business/bank/BankBusiness.h"
#include "business/framework/BusinessKind.h"
#include "core/BalanceCounter.h"
#include "engine/device/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/taxes/TaxesManager.h"
#include "platform/adverts/MediationClient.h"
#include "save/GameData.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using namespace Korvane::Services;
using testing::AllOf, testing::Each, testing::Pointee, testing::Property, testing::SizeIs, testing::StartsWith;

namespace {

class EstateAndTaxScreensTest : public GameTest {
protected:
    EstateAndTaxScreensTest() { NoInterstitials(); }

    static RealEstate& Estate() { return Economy().GetRealEstate(); }

    /// Far above the threshold.
    void BuyTower() {
        // The balance is exactly the price, so the purchase leaves nothing and a test that needs
        // money must set it afterwards. A failed ASSERT_TRUE ends only this helper, and the
        // calling test runs on.
        const RealEstate::Building tower = Estate().SellingBuildings().back();
        Economy().SetBalance(tower->GetMarketValue());
        ASSERT_TRUE(Estate().TryBuy(tower));
        Wait(0.7);
    }
};

TEST_F(EstateAndTaxScreensTest, ABuildingIsBoughtImprovedAndSold) {
    // The figures fit a rent of 1.58 percent of the money put in: 2500 * 0.0158 = 39.50 after the
    // purchase, and with an upgrade for 150, 2650 * 0.0158 = 41.87. That uses up the whole
    // balance, and the sale returns 88 percent of it, 2332.
    Economy().SetBalance(2650);
    Open("InvestmentsScreen");
    Go({"realEstateTab", "openBuildingMarket"});
    EXPECT_FALSE(CanTap("buildings[1]"));
    Go({"buildings[Plovdiv]", "offered/buy"});
    EXPECT_FALSE(IsShown("RealEstateMarketView"));
    EXPECT_EQ(Text("realEstate/rent"), "$ 39.50");

    // The new building has no upgrade yet, so the first filter finds nothing and the second one
    // lists it.
    Go({"openMyBuildings", "improved"});
    EXPECT_TRUE(IsShown("noMatch"));
    Go({"toImprove", "buildings[0]", "upgrades[]/buy"});
    EXPECT_EQ(Text("RealEstatePanel/rent"), "$ 41.87");
    Go({"sell"});
    EXPECT_TRUE(IsShown("RealEstateOwned/nothing"));
    EXPECT_NEAR(Economy().Balance, 2650 * 0.88, 1);
}

TEST_F(EstateAndTaxScreensTest, BadgesLeadToAnImprovementAndACityStateIsNamedOnce) {
    const RealEstate::Buildings offered = Estate().SellingBuildings();
    const RealEstate::Building flat = *std::ranges::find(offered, "Monaco", &RealEstateBuildingInfo::BuildingCity);
    // Nothing is left after the purchase, so no upgrade can be paid for and the badge has to stay
    // away until the balance is raised below.
    Economy().SetBalance(flat->GetMarketValue());
    ASSERT_TRUE(Estate().TryBuy(flat));
    Open("InvestmentsScreen");
    Wait(1);
    EXPECT_FALSE(IsShown("realEstateTab/notify/number"));
    // The price of the cheapest upgrade is the smallest balance at which a badge is due. The wait
    // gives the screen time to notice the change.
    Economy().SetBalance(std::ranges::min(flat->OpenUpgradePrices()));
    Wait(1);
    EXPECT_EQ(Text("realEstateTab/notify/number"), "1");

    Go({"realEstateTab"});
    EXPECT_EQ(Text("improvable/number"), "1");
    Go({"openMyBuildings"});
    EXPECT_EQ(Text("buildings[0]/badge/number"), "1");
    EXPECT_EQ(Text("buildings[0]/city"), "Monaco");
    EXPECT_EQ(Text("buildings[0]/country"), "");
    // A city state has the same name for city and country, so the country is left out. The
    // ordinary "Plovdiv, Bulgaria" shows that the others keep both parts.
    EXPECT_EQ(flat->GetLocation(), "Monaco");
    EXPECT_EQ(offered.front()->GetLocation(), "Plovdiv, Bulgaria");
    Go({"buildings[0]"});
    EXPECT_TRUE(IsShown("RealEstatePanel/badge/dot"));
}

TEST_F(EstateAndTaxScreensTest, AnOverdueTaxIsPaidAtTheBankAndTheNextWithATicket) {
    BuyTower();
    // Eight hours beyond the 72 of a period, so the buildings are stopped and a penalty has been
    // added to the tax.
    Reopen(TimeSpan::FromHours(80));
    // With nothing in hand the window has to explain that the debt cannot be paid and offer a
    // top-up, which it does only while the device has a network.
    Economy().SetBalance(0);
    Open("CentralBankWindow");
    const auto colour = [this](const char* id) { return Reveal(id).Get<Label>()->GetThemeColour(); };
    EXPECT_EQ(Text("taxedInvestments/timeLeft"), "Stopped");
    EXPECT_EQ(colour("taxedInvestments/timeLeft"), ThemeColour("warning"));
    EXPECT_EQ(Text("closestPayment"), "Tax overdue");
    EXPECT_EQ(colour("closestPayment"), ThemeColour("warning"));
    EXPECT_FALSE(IsShown("nextPaymentDue"));
    EXPECT_TRUE(IsShown("cannotPay") && IsShown("penalties"));
    EXPECT_TRUE(IsShown("topUp"));
    Device::SetReachability(Reachability::NotReachable);
    Wait(1);
    EXPECT_FALSE(IsShown("topUp"));
    Device::SetReachability(Reachability::LocalNetwork);
    // Exactly the debt, penalty included. It must be enough, and a new period of 72 hours then
    // begins, shown as 71 h 59 min because some seconds have already gone.
    Economy().SetBalance(Estate().AmountDue());
    Go({"taxedInvestments/name", "pay/buyButton"});
    EXPECT_EQ(Estate().Status(), BusinessStatus::Active);
    EXPECT_EQ(Text("closestPayment"), "71 h 59 min");
    EXPECT_EQ(colour("taxedInvestments/timeLeft"), ThemeColour("textSecondary"));
    EXPECT_EQ(colour("closestPayment"), ThemeColour("text"));
    EXPECT_TRUE(IsShown("nextPaymentDue"));
    EXPECT_FALSE(IsShown("penalties"));
    Go({"taxedInvestments/name"});
    EXPECT_FALSE(CanTap("pay/buyButton")) << "nothing is owed yet";

    // Five hours bring in rent, and with it a new debt and the money to pay it. They also take the
    // time left down to about 67 hours, so more than 71 further down proves that the ticket began
    // a new period.
    Reopen(TimeSpan::FromHours(5));
    Economy().SetTicketBalance(2);
    Open("CentralBankWindow");
    Wait(1);
    Go({"payAll"});
    EXPECT_EQ(Economy().TicketsBalance, 1);
    EXPECT_GT(Estate().PaymentTimeLeft(), TimeSpan::FromHours(71));
    EXPECT_TRUE(IsShown("resting") && IsShown("noDebt"));
    // Rent goes on during these seconds, so there is something to pay again, but the pause after a
    // ticket payment still holds the button back.
    Wait(20);
    EXPECT_FALSE(IsShown("noDebt")) << "the next debt grows while the button rests";
    EXPECT_TRUE(IsShown("resting"));
    EXPECT_FALSE(IsShown("payAll"));
}

// A bank at a loss owed nothing, could not be paid for, and was stopped at its deadline.
TEST_F(EstateAndTaxScreensTest, DeadlineWithoutADebtIsRenewedForNothing) {
    Economy().SetBalance(1e8);
    const auto bank = std::dynamic_pointer_cast<BankBusiness>(BusinessKind::Open(BusinessType::Bank, 0, "Maple"));
    // Paying the most for deposits and asking the least for credits makes the bank lose money, so
    // there is a deadline but no tax to go with it.
    ASSERT_TRUE(bank->SetValues(BanksDataTable::DepositRate.most, BanksDataTable::CreditRate.least));
    Reopen(TimeSpan::FromHours(40));
    Open("CentralBankWindow");
    EXPECT_TRUE(IsShown("noDebt"));
    EXPECT_FALSE(IsShown("penalties")) << "only stocks and buildings cost one";
    // The payment costs nothing but must still be possible: after 40 hours away, only a renewed
    // period can show 71 h 59 min.
    Go({"taxedBusinesses/name", "pay/buyButton"});
    EXPECT_EQ(Text("closestPayment"), "71 h 59 min");
    EXPECT_FALSE(IsShown("taxedBusinesses/pay"));
}

TEST_F(EstateAndTaxScreensTest, TheProfileLeadsToTheBankAndPaysForABusinessAndTheBuildingsAtOnce) {
    Open("ProfileScreen");
    Wait(1);
    EXPECT_FALSE(IsShown("centralBank"));
    BuyTower();
    // BuyTower has emptied the balance, and the factory has to be paid for as well.
    Economy().SetBalance(1e9);
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Factory, 1, "Falcon Steel"));

    Reopen(TimeSpan::FromHours(80));
    Economy().SetTicketBalance(1);
    // The total covers the factory's tax and the buildings' tax with their penalty. One coin more
    // than that must be enough for the single button.
    Economy().SetBalance(Economy().GetTaxesManager().GetTotalTaxPayment() + 1);
    Open("ProfileScreen");
    Wait(2);
    // The popup may or may not turn up, and it would lie over the screen.
    if (IsShown("MagazinePopup")) GoBack();
    EXPECT_THAT(Text("realEstateCount/value"), StartsWith("1 "));
    EXPECT_TRUE(IsShown("centralBank/badge/number"));
    Go({"centralBank"});
    EXPECT_EQ(Text("taxedBusinesses/name"), "Falcon Steel");
    EXPECT_EQ(Text("taxedBusinesses/timeLeft"), "Stopped");
    GoBack();
    // Kept so that the same sum can be put back: only the balance changes between the two checks,
    // so only the balance can switch the button off and on.
    const double enough = Economy().Balance;
    Economy().SetBalance(0);
    Wait(0.1);
    EXPECT_FALSE(CanTap("payAllTaxes")) << "it stays, and is off";
    Economy().SetBalance(enough);
    Wait(0.1);
    Go({"payAllTaxes"});
    Wait(1);
    EXPECT_FALSE(IsShown("payAllTaxes"));
    // One ticket has paid for both debts, and both payers have to be active again.
    EXPECT_EQ(Economy().TicketsBalance, 0);
    EXPECT_FALSE(IsShown("centralBank/badge/number"));
    EXPECT_THAT(Economy().GetTaxesManager().TaxItems(),
                AllOf(SizeIs(2), Each(Pointee(Property(&ITaxObject::Status, BusinessStatus::Active)))));
}

// The advert ended after the deadline, and the penalty was due too.
TEST_F(EstateAndTaxScreensTest, NoAdvertPaysTheTaxesThatCouldRunBeyondTheirDeadline) {
    // An advert is available whenever one is asked for, so a missing button can only come from the
    // deadline rule.
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    BuyTower();
    // Puts a minute between the two deadlines, the building's being the earlier one.
    Wait(60);
    Economy().SetBalance(1e9);
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Factory, 1, "Falcon Steel")) << "its tax is due a minute later";
    Economy().SetTicketBalance(0);
    // Moves the clock until the building is minutesLeft away from LateMargin before its deadline,
    // not from the deadline itself. A negative number goes past that point. The balance is
    // refilled after the jump, so that lack of money does not explain a button that is off.
    const auto wait = [this](double minutesLeft) {
        const TimeSpan left = Estate().PaymentTimeLeft() - Taxes::ITax::LateMargin;
        Clock::Advance(left - TimeSpan::FromMinutes(minutesLeft));
        Wait(2);
        Economy().SetBalance(1e12);
        Wait(1);
    };
    Open("CentralBankWindow");
    // Three minutes are enough to watch an advert and 1.9 are not, so the limit lies between them.
    // The building decides, although the factory still has a minute more.
    wait(3);
    EXPECT_TRUE(CanTap("payAll"));
    wait(1.9);
    EXPECT_FALSE(IsShown("payAll"));
    GoBack();
    Open("ProfileScreen");
    Wait(1);
    if (IsShown("MagazinePopup")) GoBack();
    EXPECT_TRUE(IsShown("payAllTaxes"));
    EXPECT_FALSE(CanTap("payAllTaxes"));
    // A ticket pays at once and cannot run past the deadline, so the same button works again
    // without any change of the clock.
    Economy().SetTicketBalance(1);
    Wait(1);
    EXPECT_TRUE(CanTap("payAllTaxes"));
    Economy().SetTicketBalance(0);
    // Two minutes past for the building is about one minute past for the factory. With -1 the
    // factory would be right at its own limit.
    wait(-2);
    EXPECT_TRUE(CanTap("payAllTaxes")) << "both are overdue, and an advert can do no more harm";
}

TEST_F(EstateAndTaxScreensTest, TheTutorialEndsOnlyAfterAPractisedPayment) {
    GameData::TaxesTutorialCompleted = false;
    BuyTower();
    GoBack();
    ASSERT_TRUE(IsShown("TaxesTutorialView"));
    EXPECT_TRUE(GameData::TaxesTutorialInProgress);

    // The third step keeps next off until practise is tapped. After either detour through GoBack
    // it is off again and practise has to be repeated, and only the last next sets
    // TaxesTutorialCompleted.
    Go({"next", "next"});
    EXPECT_FALSE(CanTap("next"));
    Go({"practise"});
    GoBack();
    Go({"next"});
    EXPECT_FALSE(CanTap("next"));
    Go({"practise", "next"});
    GoBack();
    EXPECT_FALSE(CanTap("next"));
    Go({"practise", "next"});
    EXPECT_FALSE(GameData::TaxesTutorialCompleted);
    Go({"next"});
    EXPECT_TRUE(GameData::TaxesTutorialCompleted);
    EXPECT_FALSE(GameData::TaxesTutorialInProgress);
    EXPECT_FALSE(IsShown("TaxesTutorialView"));
}

}  // namespace
