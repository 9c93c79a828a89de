#include "business/sport/SavedPlayers.h"
#include "business/sport/screens/FootballLook.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "engine/drawing/Picture.h"
#include "engine/storage/Resources.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "platform/adverts/MediationClient.h"
#include "shell/developer/CheatsConfig.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

/// The screen of a new basketball club is open.
class FootballScreensTest : public GameTest {
public:
    FootballScreensTest() {
        for (int i = 0; i < 2; ++i) {
            if (IsShown("accept")) Tap("accept");
            Wait(1);
        }
        Economy().SetBalance(1e9);
        Economy().SetTicketBalance(10);
        Go({"businesses", "openBusiness", "SportClub", "SportClub2"});
        Type("businessName", "Lions ");
        Go({"confirm"});
    }
    ~FootballScreensTest() override { CheatsConfig::AlwaysVictoryInSportClub = false; }

    static std::shared_ptr<FootballBusiness> Club() {
        return std::dynamic_pointer_cast<FootballBusiness>(Economy().GetBusinessList().at(0));
    }
};

TEST_F(FootballScreensTest, ChampionshipFromTheListToTheTrophy) {
    CheatsConfig::AlwaysVictoryInSportClub = true;
    Go({"clubTrophiesButton"});
    EXPECT_TRUE(IsShown("noTrophies"));
    GoBack();
    Go({"seeChampionshipsInfo", "league1"});
    EXPECT_EQ(Text("participantRating/value"), "70-80");
    EXPECT_EQ(Text("place5_8/value"), "$ 93,750");
    EXPECT_FALSE(Reveal("takePart").Get<Button>()->IsInteractable());
    GoBack();
    Go({"league0", "takePart"});
    EXPECT_FALSE(IsShown("FootballChampionshipDetailsView") || IsShown("FootballClubChampionshipsView"));
    const FootballTeam& first = Club()->Data().GetTeamById(Club()->Row().EnemiesId.front());
    EXPECT_EQ(Text("championshipStage"), "Group stage");
    EXPECT_EQ(Text("enemyTeam/name"), first.Title);
    Wait(10);
    EXPECT_THAT(Text("matchTimer"), testing::MatchesRegex("04:(4[89]|50)"));

    for (int match = 0; match < 6; ++match)
        Go({"skipMatch"});
    EXPECT_EQ(Economy().TicketsBalance, 4);
    EXPECT_EQ(Text("lastResult"), "1st place: $ 4,000,000");
    EXPECT_EQ(Text("lastMatch/matchStage"), "Local League - Final");
    EXPECT_EQ(Text("lastMatch/result"), "Victory");
    EXPECT_EQ(Text("clubRating"), "61");
    Go({"lastMatch"});
    EXPECT_EQ(Text("matches[0]/participants"), FormatInvariant("{0} ({1}) - Lions (60)", first.Title, first.Rating));
    GoBack();
    Go({"clubTrophiesButton"});
    EXPECT_EQ(Text("trophyCount"), "1");
}

TEST_F(FootballScreensTest, AdvertDuringWhichTheMatchEndsSkipsTheNext) {
    Platform::MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Economy().SetTicketBalance(0);
    Go({"seeChampionshipsInfo", "league0", "takePart"});
    Wait(60);
    Clock::Advance(Club()->Match().TimeLeft() - TimeSpan::FromSeconds(5));
    Go({"skipMatch"});
    Wait(16);
    ASSERT_EQ(Club()->Row().MatchHistory.size(), 1u);
    Go({"TestAdvertScreen/close"});
    EXPECT_EQ(Club()->Row().MatchHistory.size(), 2u);
}

TEST_F(FootballScreensTest, PlayerIsBoughtAndSoldAgain) {
    const std::vector<FootballPlayer> market = Club()->Market();
    const FootballPlayer cheapest = SortPlayers(market, PlayerOrder::CheapestFirst).front();
    const double balance = Economy().Balance;
    Go({"openOfferListButton"});
    EXPECT_EQ(Text("players[0]/figure"), "99");
    Go({"cheapestFirst", "players[0]", "buyButton"});
    EXPECT_FALSE(IsShown("FootballPlayerCardView") || IsShown("FootballTransferPlayersView"));
    EXPECT_EQ(Text("playerName"), cheapest.Name);
    EXPECT_EQ(Economy().Balance, balance - cheapest.TransferPrice);

    Go({"skipTransfer", "clubPlayersButton", "dearestFirst", "players[1]"});
    EXPECT_EQ(Text("cardPrice/value"), "-");
    EXPECT_FALSE(Reveal("sellPlayer").Get<Button>()->IsInteractable());
    GoBack();
    Go({"players[0]"});
    Button& sell = *Reveal("sellPlayer").Get<Button>();
    sell.Click();
    sell.Click();
    Wait(1);
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(Text("players[0]/details"), "-") << "the list is filled anew";
    EXPECT_EQ(Club()->Market(), market);
}

TEST_F(FootballScreensTest, ExtensionStaysWithItsContractUntilThatIsSigned) {
    Go({"advertisingContractsButton", "addNewContractButton", "newContracts[2]"});
    EXPECT_FALSE(IsShown("extendContract")) << "the club's rating is too low";
    GoBack();
    EXPECT_EQ(Text("newContracts[0]/requiredRating"), "Rating 60+") << "the best that it can sign";
    Go({"newContracts[1]", "extendContract"});
    EXPECT_EQ(Text("contractPeriod/value"), "8 h");
    EXPECT_EQ(Text("contractBudget/value"), "$ 4,320,000");
    EXPECT_FALSE(IsShown("extendContract"));
    GoBack();
    EXPECT_EQ(Text("newContracts[1]/time"), "8 h");
    EXPECT_EQ(Text("newContracts[0]/time"), "4 h") << "the others stay as they are";

    KillAndReopen();
    Go({"businesses", "businessList[0]", "advertisingContractsButton", "addNewContractButton", "newContracts[1]"});
    EXPECT_EQ(Text("contractPeriod/value"), "8 h");
    EXPECT_FALSE(IsShown("extendContract"));
    Go({"concludeContract"});
    EXPECT_EQ(Economy().TicketsBalance, 9);
    EXPECT_FALSE(IsShown("FootballContractDetailsView") || IsShown("FootballNewContractsView"));
    EXPECT_THAT(Text("runningContracts[0]/time"), testing::StartsWith("7 h 59 min"));
    Clock::Advance(TimeSpan::FromHours(8));
    Wait(2);
    EXPECT_TRUE(IsShown("noContracts"));
    Go({"addNewContractButton"});
    EXPECT_EQ(Text("newContracts[1]/time"), "2 h") << "it was used up";
}

TEST_F(FootballScreensTest, EverySportMayShowItsAdverts) {
    const auto& placements = Korvane::Services::GameServices::Get<Korvane::Services::RemoteConfigService>()->Placements;
    for (int sport = 0; sport < static_cast<int>(SportCount); ++sport) {
        FootballBusiness club(FootballBusiness::NewRow(sport));
        EXPECT_THAT(placements,
                    testing::IsSupersetOf({club.Match().AdvertPlacement(), club.Transfer().AdvertPlacement(),
                                           "Rewarded" + club.Placement("ExtendContract")}));
    }
}

TEST_F(FootballScreensTest, ClubWearsItsSportOutsideItsOwnScreens) {
    Go({"settings"});
    EXPECT_EQ(Reveal("businessImage").Get<Image>()->PictureName(), "sport_basketball");
    Go({"edit", "randomName"});
    EXPECT_THAT(Resources::Read("names/CompanyNames/Basketball.txt").value(),
                testing::HasSubstr(Reveal("businessName").Get<InputField>()->Text() + "\n"));
    for (int i = 0; i < 3; ++i)
        GoBack();
    EXPECT_EQ(Reveal("businessList[0]/icon").Get<Image>()->PictureName(), "sport_basketball");
    EXPECT_EQ(Text("businessList[0]/type"), "Basketball club");
}

TEST_F(FootballScreensTest, EveryPlayerHasAFaceOfHisOwn) {
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        auto players = Settings::SportClubValueContainer->GetSportClubData(sport).GetStartPlayer();
        std::ranges::copy(SavedPlayers::OwnedBy(FootballPlayer::InPool, sport), std::back_inserter(players));
        std::set<std::string> faces;
        for (const FootballPlayer& player : players) {
            const std::string face = FootballLook::Portrait(player);
            EXPECT_TRUE(Pictures::Has(face) && faces.insert(face).second) << player.Name << ": " << face;
        }
        EXPECT_GT(faces.size(), 160u) << name;
        EXPECT_TRUE(Pictures::Has(
            FootballLook::Portrait({.Id = 9999, .Name = "Retired", .CountryCode = "de", .ClubType = sport})));
    }
}

TEST_F(FootballScreensTest, EveryLeagueHasItsEmblemAndEnoughTeamsWithCrests) {
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        const SportClubData& data = Settings::SportClubValueContainer->GetSportClubData(sport);
        for (const auto& team : data.Teams)
            EXPECT_TRUE(Pictures::Has(FootballLook::Crest(*team))) << team->Title;
        for (FootballChampionship league : data.GetChampionshipList()) {
            EXPECT_TRUE(Pictures::Has(FootballLook::Emblem(league)));
            EXPECT_TRUE(league.GenerateData(data.Teams, 60)) << name << ": " << league.Title;
        }
    }
}

}  // namespace
