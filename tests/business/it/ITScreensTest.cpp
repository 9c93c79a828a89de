/*
 * Works the screens of an IT company as a player would, pressing elements by their path, and
 * compares the texts shown with the state of the company. The fixture opens a company and goes to
 * its screen, so each test that uses the screens begins there. Presses depend on the screen that
 * the previous one opened, so their order matters.
 */
#include "business/it/ITBusiness.h"
#include "engine/drawing/Picture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class ITScreensTest : public BusinessScreenTest {
public:
    ITScreensTest() {
        Economy().SetBalance(1e9);
        BusinessKind::Open(BusinessType::ITCompany, 0, "Lighthouse");
        Press("businesses");
        Press("businessList[0]");
    }

    // Asks the economy each time, since the game is reopened within a test. The result is null if
    // the first business is of another kind.
    static std::shared_ptr<ITBusiness> Company() {
        return std::dynamic_pointer_cast<ITBusiness>(Economy().GetBusinessList().at(0));
    }
};

TEST_F(ITScreensTest, ATeamIsPickedAndItsProjectTurnedIn) {
    Press("startNewProject");
    EXPECT_EQ(Text("projects[0]/price"), "$ 228,000");
    Press("projects[0]");
    Press("selectDEVELOPER");
    EXPECT_FALSE(IsShown("members[0]/preSelected"));
    Press("members[0]");
    EXPECT_TRUE(IsShown("members[0]/preSelected"));
    EXPECT_FALSE(IsShown("members[1]/preSelected"));
    // With one member chosen, the total must be that member's own figure.
    EXPECT_EQ(Text("totalSkill"), Text("members[0]/figure"));
    Press("members[1]");
    Press("confirmButton");
    Press("selectDESIGNER");
    Press("members[0]");
    Press("confirmButton");
    Press("startProject");
    ASSERT_EQ(Company()->ActiveProjects().size(), 1u);
    // Two developers and one designer are the whole starting staff, so nobody is left free.
    EXPECT_TRUE(Company()->FreeEmployees().empty());
    Back();
    Press("JUNIOR");
    EXPECT_TRUE(IsShown("staff[0]/busy"));
    Press("staff[0]");
    EXPECT_EQ(Text("activeProject/price"), "$ 228,000");
    // The expected text is built from the work's own time left, so the test doesn't depend on how
    // long the presses took.
    const TimeSpan left = Company()->ActiveProjects().front()->Work().TimeLeft();
    EXPECT_EQ(Text("activeProject/projectTime"), FormatInvariant("{0} h {1} min", left.Hours(), left.Minutes()));

    // The company has to come back with the project finished, since it is looked for among the
    // completed ones next.
    Reopen(TimeSpan::FromHours(4));
    Press("businesses");
    Press("businessList[0]");
    Press("showCompletedProjects");
    EXPECT_EQ(Text("completedProjects[0]/price"), "$ 228,000");
    const double before = Economy().Balance;
    Press("turnInAll");
    // A payday may fall into this second.
    EXPECT_NEAR(Economy().Balance - before, 228'000, 200);
    EXPECT_TRUE(Company()->CompletedProjects().empty());
}

TEST_F(ITScreensTest, PeopleAreHiredAndDismissed) {
    Press("offersFromRecruiters");
    // Stops thirty seconds before the refresh: a part of a minute must read as a whole one and not
    // as zero. The next thirty seconds and the waiting make the refresh due.
    Clock::Advance(Company()->OffersRefresh().TimeLeft() - TimeSpan::FromSeconds(30));
    Wait(2);
    EXPECT_EQ(Text("refreshTime"), "1 min");
    Clock::Advance(TimeSpan::FromSeconds(30));
    Wait(2);
    Press("refreshButton");
    const ITPeople offers = Company()->EmployeeOffers();
    // The offers are random, so the first one that may be hired is taken. Its place in the list
    // gives the row, the third being offers[2].
    const auto offer = std::ranges::find_if(offers, [](const auto& each) { return Company()->CanHire(each->Type); });
    ASSERT_TRUE(offer != offers.end());
    const std::string row = "offers[" + std::to_string(offer - offers.begin()) + "]";
    // Read before the hiring, to check that the new employee keeps the face shown on the offer.
    const std::string face = Reveal(row + "/face").Get<Image>()->PictureName();
    Press(row);
    Press("hireButton");
    EXPECT_EQ(Company()->Employees().size(), 4u);
    EXPECT_EQ(Company()->Employees().back()->Portrait(), face);
    Back();

    Press("JUNIOR");
    EXPECT_FALSE(IsShown("staff[0]/busy"));
    const std::string salary = FormatInvariant("$ {0:N0}", Company()->Employees().front()->Salary);
    EXPECT_EQ(Text("staff[0]/details"), "Junior · " + salary);
    Press("staff[0]");
    EXPECT_EQ(Text("employeeSalary/value"), salary);
    Press("fireButton");
    // Three starters and one hired make four, the dismissal leaves three, and the quick hire of
    // two then makes five.
    EXPECT_EQ(Company()->Employees().size(), 3u);
    Press("openQuickHire");
    Type("quantity", "2");
    Press("hire");
    EXPECT_EQ(Company()->Employees().size(), 5u);
}

TEST_F(ITScreensTest, SalariesAreALossOnWhichNoTaxIsDue) {
    Press("settings");
    EXPECT_EQ(Reveal("incomePerHour/value").Get<Label>()->GetThemeColour(), ThemeColour("negative"));
    // The company has sold nothing yet, so its hourly figure is salaries alone.
    EXPECT_EQ(Text("taxPerHour/value"), "$ 0.00");
}

TEST_F(ITScreensTest, HundredsOfPeopleHaveFacesOfTheirOwn) {
    // The set is made anew for each name, so a face must be unique among people of one name but
    // may appear under both. Has() also makes sure that the picture exists and is not just a
    // distinct name.
    for (const auto& [name, count] : {std::pair{"Adam Novak", 600}, {"Alice Novak", 300}}) {
        std::set<std::string> faces;
        for (int id = 1000; id < 1000 + count; ++id) {
            const std::string face = ITEmployee({.Id = id, .Name = name}).Portrait();
            ASSERT_TRUE(Pictures::Has(face) && faces.insert(face).second) << face;
        }
    }
}

TEST_F(ITScreensTest, TheScreenClosesWithItsCompany) {
    // The screen still shows the company when it is closed, and one short wait must be enough for
    // it to notice.
    Economy().CloseBusiness(Company());
    Wait(1);
    EXPECT_FALSE(IsShown("startNewProject"));
}

}  // namespace
