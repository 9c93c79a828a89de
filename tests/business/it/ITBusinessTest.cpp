/*
 * Plays an IT company from its first sale to the last project of the catalogue and compares each
 * change of the balance with prices, tax and salaries. The fixture opens the company on a stopped
 * clock, and Pass is how the tests let time go by. HireTeamFor finds the people a project asks
 * for, hiring through Hire, and RunAndSell then takes that project from start to payment with the
 * whole staff. Some helpers use ASSERT, which leaves only the helper itself, so their callers wrap
 * them in ASSERT_NO_FATAL_FAILURE.
 */
#include <algorithm>
#include <cmath>

#include "business/it/ITBusiness.h"
#include "business/it/ITParams.h"
#include "engine/time/Clock.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using enum ITEmployeeCode;

namespace {

// What is left of a sale after tax: 100,000 brings 95,000.
constexpr double AfterTax = 0.95;
// Pay of the people a new company begins with, for one hour: 16 minutes cost 37,500 * 16 / 60 =
// 10,000.
constexpr double StarterSalaries = 37'500;

class ITBusinessTest : public EconomyTest {
public:
    ITBusinessTest() {
        Start();
        // With the clock stopped, the salaries due depend on the time that Pass adds and not on
        // how long the test runs.
        Clock::Stop(Clock::UtcNow());
        Economy().SetBalance(1e11);
        BusinessKind::Open(BusinessType::ITCompany, 0, "Lighthouse");
        Economy().AddIncome(true);
    }

    // Looked up at each call, because Pass has the company read from the save again. Don't keep
    // the reference across a Pass.
    static ITBusiness& Company() { return dynamic_cast<ITBusiness&>(*Economy().GetBusinessList().at(0)); }
    static const std::vector<ITProjectTemplate>& Catalogue() { return Settings::ITProjectsContainer->itProjects; }

    /// The company is read from the save file again and finds that time gone by.
    static void Pass(TimeSpan time) {
        Economy().ReloadInfo();
        // One absence counts for a day at most.
        while (time > TimeSpan()) {
            // Steps of twelve hours stay below the day that one absence may count for, so ten days
            // are paid in full as twenty steps.
            const TimeSpan step = std::min(time, TimeSpan::FromHours(12));
            Clock::Advance(step);
            Economy().AddIncome(true);
            time = time - step;
        }
    }
    static void Hire(ITEmployeeCode position, int count) {
        // One raise of level 2 brings 250 desks and is finished at once by the skip, so the loop
        // ends after a round or two for the numbers used here.
        while (Company().FreeWorkstations() < count)
            ASSERT_TRUE(Company().BeginRaisingOffice(2) && Company().SkipExpandTime());
        ASSERT_TRUE(Company().HireRandomEmployees(position, count));
    }
    static void HireTeamFor(const ITProjectTemplate& project) {
        for (const ITEmployeeCode group : ITGroups) {
            // The need for developers is met with seniors; the other groups are hired as
            // themselves.
            const ITEmployeeCode position = group == DEVELOPER ? SENIOR : group;
            // A lambda and not a value, because the skill still missing has to be counted again
            // after each hiring or dismissal.
            const auto missing = [&] { return project.Need(group) - SkillOf(Company().Employees(), group); };
            while (missing() > 0) {
                // Leads are replaced, not added to. The earlier ones go first, so the count below
                // is taken from the need without them, and the loop draws again until the skill is
                // enough.
                if (group == TEAM_LEAD) {
                    for (const auto& lead : PeopleOf(Company().Employees(), group))
                        ASSERT_TRUE(Company().FireEmployee(lead));
                }
                // Integer division by the highest skill one person can have, so a round doesn't
                // hire more than may be needed. With 250 missing and a highest skill of 100 it
                // hires 2 and leaves the rest to the next round; with 30 missing the division
                // gives 0, which is raised to 1.
                const int count = std::clamp(missing() / ITParams::Of(position).MaxSkill, 1, 100);
                ASSERT_NO_FATAL_FAILURE(Hire(position, count));
            }
        }
    }
    /// With the whole staff, who are juniors and seniors.
    static void RunAndSell(const ITProjectTemplate& project) {
        const ITPeople team = Company().Employees();
        const auto juniors = static_cast<double>(PeopleOf(team, JUNIOR).size());
        const auto seniors = static_cast<double>(PeopleOf(team, SENIOR).size());
        // Juniors work at the full duration and seniors at 0.6 of it, averaged by head. One of
        // each on a project of 100 minutes takes 100 * 1.6 / 2 = 80 minutes.
        const double minutes = project.Duration * (juniors + 0.6 * seniors) / (juniors + seniors);
        const double before = Economy().Balance;
        ASSERT_TRUE(Company().StartProject(project, team));
        EXPECT_FALSE(Company().StartProject(project, team)) << "the team is at work";
        // Stops just before the end, and the next Pass goes just beyond it. For 80.4 minutes that
        // is 79, when the work must still be active, and then 81, when it must be done. Salaries
        // are therefore expected for floor(minutes) + 1 minutes.
        Pass(TimeSpan::FromMinutes(std::floor(minutes) - 1));
        ASSERT_EQ(Company().ActiveProjects().size(), 1u);
        EXPECT_FALSE(Company().FinishProject(Company().ActiveProjects()[0]));
        Pass(TimeSpan::FromMinutes(2));
        ASSERT_EQ(Company().CompletedProjects().size(), 1u);
        EXPECT_EQ(Company().FreeEmployees().size(), team.size());
        const auto done = Company().CompletedProjects()[0];
        // Finished work can no longer be dropped, only sold, and a second sale of the same project
        // is refused.
        EXPECT_FALSE(Company().DropProject(done));
        EXPECT_TRUE(Company().FinishProject(done));
        EXPECT_FALSE(Company().FinishProject(done));
        // Reloading may shift the last payday by less than a millisecond.
        EXPECT_NEAR(Economy().Balance - before,
                    project.Cost * AfterTax - SalariesOf(team) * (std::floor(minutes) + 1) / 60,
                    0.1 + 2 * SalariesOf(team) / 3'600'000);
    }
};

TEST_F(ITBusinessTest, StartersOpenTheLadderAndEveryProjectIsSoldOnce) {
    // A website leaves the starters about 115,000.
    EXPECT_FALSE(Company().HireRandomEmployees(SENIOR, 1));
    // Sales open the positions: team leads after two, seniors after five. These nine sales and the
    // one in the loop over the catalogue make the ten events expected for the first project.
    for (int sold = 0; sold < 9; ++sold) {
        EXPECT_EQ(Company().CanHire(TEAM_LEAD), sold >= 2);
        EXPECT_EQ(Company().CanHire(SENIOR), sold >= 5);
        ASSERT_NO_FATAL_FAILURE(RunAndSell(Catalogue().front()));
    }
    ASSERT_EQ(Catalogue().size(), 10u);
    int number = 0;
    for (const ITProjectTemplate& project : Catalogue()) {
        SCOPED_TRACE(project.NameKey);
        ASSERT_NO_FATAL_FAILURE(HireTeamFor(project));
        ASSERT_NO_FATAL_FAILURE(RunAndSell(project));
        ++number;
        EXPECT_EQ(Events("it_project" + std::to_string(number) + "_completed"), number == 1 ? 10 : 1);
    }
}

TEST_F(ITBusinessTest, SalePaysWhatWasShownAndSalariesLeaveTheEarningsAlone) {
    const double plain = Catalogue().front().Cost * AfterTax;
    ASSERT_TRUE(Company().StartProject(Catalogue().front(), Company().FreeEmployees()));
    // A day is more than the first project needs, so it waits finished but unsold, and the pending
    // sum is its price after tax.
    Pass(TimeSpan::FromDays(1));
    EXPECT_NEAR(Company().GetPending(), plain, 0.01);
    ASSERT_TRUE(Economy().StartBooster());
    const double shown = Company().GetPending();
    EXPECT_GT(shown, 1.2 * plain);
    const double before = Economy().Balance;
    ASSERT_TRUE(Company().FinishProject(Company().CompletedProjects().at(0)));
    // No time passes between reading the pending sum and the sale, so the booster counts alike in
    // both and no salary comes in between.
    EXPECT_NEAR(Economy().Balance - before, shown, 0.01);

    ASSERT_TRUE(Company().StartProject(Catalogue().front(), Company().FreeEmployees()));
    EXPECT_NEAR(Company().GetPending(), plain, 0.01) << "the booster may end before the work";
    Pass(TimeSpan::FromDays(10));
    // Ten days of salaries and a second project that is not yet sold leave the earnings at the one
    // sale made so far.
    EXPECT_NEAR(Company().GetAllTimeIncome(), shown, 0.01);
    EXPECT_NEAR(Economy().TotalBusinessIncome, shown, 0.01);

    // A negative total written into the save must be read back as zero.
    Database().ExecuteCommand("UPDATE IT_COMPANIES_TABLE SET ALL_TIME_EARNINGS = -4e9");
    Economy().ReloadInfo();
    EXPECT_EQ(Company().GetAllTimeIncome(), 0) << "of a save whose sales could never make up for old salaries";
}

TEST_F(ITBusinessTest, OfficeGrowsByEachSizeAgainAndAgain) {
    // The last row repeats the first, which shows that the same size can be bought again at the
    // same price and adds the same number of desks.
    const struct {
        int level, desks, minutes;
        double price;
    } cases[] = {{0, 15, 15, 15'000}, {1, 70, 60, 350'000}, {2, 250, 120, 3'750'000}, {0, 15, 15, 15'000}};
    for (const auto& each : cases) {
        const int desks = Company().GetCapacity();
        const double value = Company().GetCapitalization();
        const double before = Economy().Balance;
        ASSERT_TRUE(Company().BeginRaisingOffice(each.level));
        // Only one raise can run at a time.
        EXPECT_FALSE(Company().BeginRaisingOffice(each.level));
        // One minute short of the end the desks are still the old number. The following two
        // minutes go past it, which is why salaries are expected for each.minutes + 1. Each Pass
        // also reloads, so the building work has to survive the save.
        Pass(TimeSpan::FromMinutes(each.minutes - 1));
        EXPECT_EQ(Company().GetCapacity(), desks);
        Pass(TimeSpan::FromMinutes(2));
        EXPECT_FALSE(Company().SkipExpandTime());
        EXPECT_EQ(Company().GetCapacity(), desks + each.desks);
        EXPECT_EQ(Company().GetCapitalization(), value + each.price);
        EXPECT_NEAR(before - Economy().Balance, each.price + StarterSalaries * (each.minutes + 1) / 60, 0.1);
    }
}

TEST_F(ITBusinessTest, HiringAndDismissalHappenOnce) {
    EXPECT_FALSE(Company().UpdateEmployeeOffers());
    // Makes room for the people hired below. Its 15 minutes are over after the first Pass of 16,
    // and its price is paid before the balance and the value are read.
    ASSERT_TRUE(Company().BeginRaisingOffice(0));
    std::shared_ptr<ITEmployee> offer;
    // Offers are drawn at random and may all be for positions that are not open yet, so new ones
    // are fetched until one can be accepted.
    while (!offer) {
        Pass(TimeSpan::FromMinutes(16));
        ASSERT_TRUE(Company().UpdateEmployeeOffers());
        ASSERT_EQ(Company().EmployeeOffers().size(), 5u);
        for (const auto& each : Company().EmployeeOffers()) {
            if (Company().CanHire(each->Type)) offer = each;
        }
    }
    const double before = Economy().Balance;
    const double value = Company().GetCapitalization();
    // Someone who is only an offer is not on the staff and cannot be dismissed.
    EXPECT_FALSE(Company().FireEmployee(offer));
    EXPECT_TRUE(Company().HireEmployee(offer));
    EXPECT_EQ(Company().GetCapitalization(), value) << "free, and closing the company would pay it out";
    EXPECT_FALSE(Company().HireEmployee(offer));
    EXPECT_TRUE(Company().HireRandomEmployees(MIDDLE, 2));
    // The whole sum is for the two random hires, 16,000 each; the recruiter's offer cost nothing.
    EXPECT_NEAR(before - Economy().Balance, 32'000, 0.01);
    EXPECT_TRUE(Company().FireEmployee(offer));
    EXPECT_FALSE(Company().FireEmployee(offer));
    // The price of the random hires stays in the value, and dismissing the person who came for
    // free takes nothing from it.
    EXPECT_EQ(Company().GetCapitalization(), value + 32'000);

    ASSERT_TRUE(Company().AccelerateProject(Catalogue().front()));
    ASSERT_TRUE(Company().StartProject(Catalogue().front(), Company().Employees()));
    EXPECT_FALSE(Company().IsAccelerated(Catalogue().front())) << "an advert is for one project";
    Economy().ReloadInfo();
    // Three starters and the two hired at random. The project must still hold them after the
    // reload, so the dismissal is refused until it is dropped.
    ASSERT_EQ(Company().Employees().size(), 5u);
    EXPECT_FALSE(Company().FireEmployee(Company().Employees()[0])) << "at work";
    ASSERT_TRUE(Company().DropProject(Company().ActiveProjects().at(0)));
    EXPECT_TRUE(Company().FireEmployee(Company().Employees()[0]));
}

}  // namespace
