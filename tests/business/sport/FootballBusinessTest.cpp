#include "business/sport/FootballBusiness.h"
#include "engine/time/Clock.h"
#include "shell/developer/CheatsConfig.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using enum SportClubType;
using testing::ElementsAre;

namespace {

constexpr double Price = 40'000'000;

class FootballBusinessTest : public EconomyTest {
public:
    FootballBusinessTest() {
        BalanceCounter::SetTaxSystemActiveState(true);
        Start();
        Economy().SetBalance(2e9);
    }
    ~FootballBusinessTest() override { CheatsConfig::AlwaysVictoryInSportClub = false; }

    static std::shared_ptr<FootballBusiness> OpenClub(SportClubType sport, const std::string& name = "Lions") {
        return std::static_pointer_cast<FootballBusiness>(
            BusinessKind::Open(BusinessType::SportClub, static_cast<int>(sport) - 1, name));
    }
    /// The object of this run.
    static std::shared_ptr<FootballBusiness> Club(SportClubType sport) {
        for (const auto& business : Economy().GetBusinessList()) {
            const auto club = std::dynamic_pointer_cast<FootballBusiness>(business);
            if (club && club->ClubType() == sport) return club;
        }
        throw std::runtime_error("there is no such club");
    }
    static const FootballAdContract& Contract(SportClubType sport, std::size_t index) {
        return *Club(sport)->Data().AdContracts.at(index);
    }
    static bool StartLeague(SportClubType sport, int league = 0) {
        return Club(sport)->StartChampionship(Club(sport)->Data().GetChampionship(league));
    }
    static int Count(const std::string& rows) { return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows); }

    /// The app dies without saving, and is started again later.
    void Away(double minutes) {
        Kill();
        Clock::Advance(TimeSpan::FromMinutes(minutes));
        Start();
    }
    void Refuse(const std::string& statement) {
        AllowLog("refused");
        Database().ExecuteCommand("CREATE TRIGGER REFUSE BEFORE " + statement +
                                  " BEGIN SELECT RAISE(ABORT, 'refused'); END");
    }
    static void Accept() { Database().ExecuteCommand("DROP TRIGGER REFUSE"); }
};

TEST_F(FootballBusinessTest, TwoClubsPlayASeasonWhileTheGameIsClosedAgainAndAgain) {
    OpenClub(Football);
    OpenClub(Basketball, "");
    EXPECT_EQ(Club(Basketball)->GetName(), "Basketball club");
    const FootballPlayer striker = Club(Football)->Market().front();
    const FootballPlayer centre = Club(Basketball)->Market().front();
    ASSERT_EQ(striker.Rating, 99);
    ASSERT_EQ(centre.Rating, 99);
    const FootballAdContract brief = Contract(Football, 0);
    const FootballAdContract extended = Contract(Basketball, 1);
    const int market = Count("FOOTBALL_PLAYERS_TABLE WHERE OWNER_ID = -2");

    Economy().AddIncome(true);
    ASSERT_TRUE(StartLeague(Basketball));
    const FootballClubsDataTable drawn = Club(Basketball)->Row();
    CheatsConfig::AlwaysVictoryInSportClub = true;
    ASSERT_TRUE(StartLeague(Football));
    ASSERT_TRUE(Club(Football)->BeginTransfer(striker) && Club(Basketball)->BeginTransfer(centre));
    ASSERT_TRUE(Club(Football)->ConcludeContract(brief) && Club(Basketball)->ExtendContract(extended) &&
                Club(Basketball)->ConcludeContract(extended));
    const UtcTime kickOff = Clock::UtcNow();
    const double spent = 2 * Price + striker.TransferPrice + centre.TransferPrice;
    EXPECT_EQ(Economy().Balance, 2e9 - spent);
    for (const char* event : {"soccer_opened", "basketball_opened", "soccer_championship_started",
                              "basketball_new_player_bought", "soccer_ad_contract_concluded"})
        EXPECT_EQ(Events(event), 1) << event;
    EXPECT_EQ(Events("sport_club_opened"), 2);

    Away(7);
    EXPECT_EQ(Club(Football)->Row().MatchHistory.size(), 1u);
    EXPECT_EQ(Club(Football)->Row().MatchEndTime, kickOff.AddMinutes(10));
    EXPECT_EQ(Club(Football)->TransferPlayer()->Name, striker.Name);
    EXPECT_EQ(Club(Football)->Players().size(), 11u);
    EXPECT_EQ(Club(Football)->GetIncome(false), brief.Payment);

    Away(20);
    EXPECT_EQ(Club(Football)->Row().MatchEndTime, kickOff.AddMinutes(30));
    EXPECT_EQ(Club(Football)->Players().front().Name, striker.Name);
    std::vector<int> ratings;
    for (const FootballMatchResult& match : Club(Football)->Row().MatchHistory)
        ratings.push_back(match.MyClubRating);
    EXPECT_THAT(ratings, ElementsAre(60, 62, 62, 62, 62)) << "he arrived during the second match";

    Away(60);
    EXPECT_EQ(Events("soccer_championship1_won"), 1);
    Away(20 * 60);
    Away(60);
    const double footballIncome = 4'000'000 + 0.95 * brief.Payment * brief.Duration;
    const double basketballIncome = drawn.MoneyEarned + 0.95 * extended.Payment * 4 * extended.Duration;
    EXPECT_NEAR(Club(Football)->GetAllTimeIncome(), footballIncome, 1);
    EXPECT_NEAR(Club(Basketball)->GetAllTimeIncome(), basketballIncome, 1);
    EXPECT_NEAR(Economy().TotalBusinessIncome, footballIncome + basketballIncome, 1);
    EXPECT_NEAR(Economy().Balance, 2e9 - spent + footballIncome + basketballIncome, 1);
    EXPECT_EQ(Club(Football)->GetCapitalization(), Price + striker.TransferPrice);
    EXPECT_THAT(Club(Football)->Row().LocalTrophies, ElementsAre(1, 0, 0));
    EXPECT_THAT(Club(Football)->Row().RecentResults, ElementsAre(60, 60, 60, 60, 70));
    EXPECT_EQ(Club(Football)->Rating(), 63);
    EXPECT_EQ(Club(Basketball)->Rating(), std::lrint(0.63 * (99 + 240) / 5 + 0.37 * (240 + drawn.PointsEarned) / 5));
    std::vector<int> enemies;
    for (const FootballMatchResult& match : Club(Basketball)->Row().MatchHistory)
        enemies.push_back(match.EnemyId);
    EXPECT_EQ(enemies, drawn.EnemiesId);
    EXPECT_EQ(Count("FOOTBALL_MATCH_RESULTS_TABLE"), 6 + std::ssize(enemies));
    EXPECT_EQ(Count("FOOTBALL_AD_CONTRACTS_TABLE"), 0);
    EXPECT_EQ(Count("FOOTBALL_PLAYERS_TABLE WHERE OWNER_ID = -2"), market - 2);
    EXPECT_EQ(Club(Basketball)->Players().size(), 6u);
    EXPECT_TRUE(Club(Football)->ConcludeContract(brief)) << "it can run again";
}

TEST_F(FootballBusinessTest, BoostersPayWhatTheyShow) {
    OpenClub(Hockey);
    Economy().AddIncome(true);
    CheatsConfig::AlwaysVictoryInSportClub = true;
    const FootballAdContract contract = Contract(Hockey, 0);
    ASSERT_TRUE(Club(Hockey)->ConcludeContract(contract) && StartLeague(Hockey));
    ASSERT_TRUE(Club(Hockey)->StartBoosterTimer() && Economy().StartBooster());
    const float all = 1 + Booster::OfAll().share;
    const double shown = Club(Hockey)->GetIncome(true);
    EXPECT_NEAR(shown, 0.95 * 2 * all * contract.Payment, 1);

    // Both boosters are over when the player returns. The prize knows neither the club's own booster nor a tax.
    Away(10 * 60);
    const double prize = 4'000'000.f * all;
    EXPECT_NEAR(Club(Hockey)->GetAllTimeIncome(), shown * contract.Duration + prize, 1);
    EXPECT_NEAR(Club(Hockey)->Row().MoneyEarned, prize, 1) << "as the last championship tells it";
}

TEST_F(FootballBusinessTest, ContractsThatEndTogetherAreBothPaidUpToThen) {
    const auto club = OpenClub(Football);
    ASSERT_TRUE(club->ConcludeContract(Contract(Football, 0)) && club->ConcludeContract(Contract(Football, 1)));
    const double perHour = club->GetIncome(true);
    Economy().AddIncome(true);
    // As old saves hold it: the milliseconds that were left.
    Database().ExecuteCommand("UPDATE FOOTBALL_AD_CONTRACTS_TABLE SET TIME_LEFT = 3600000");
    const double before = club->GetAllTimeIncome();
    Away(5 * 60);
    EXPECT_NEAR(Club(Football)->GetAllTimeIncome() - before, perHour, 1);
    EXPECT_EQ(Club(Football)->GetActiveContractsNum(), 0);
}

TEST_F(FootballBusinessTest, ContractsNeedTheRatingAndAFreePlace) {
    auto club = OpenClub(Football);
    EXPECT_EQ(club->GetNotifyInfo(), (NotifyInfo{true, 1, false})) << "asks for a championship";
    EXPECT_FALSE(club->ConcludeContract(Contract(Football, 2)));
    Database().ExecuteCommand("UPDATE FOOTBALL_CLUBS_TABLE SET RECENT_RESULTS = '100,100,100,100,100'");
    Away(0);
    club = Club(Football);
    ASSERT_EQ(club->Rating(), 75);
    ASSERT_TRUE(StartLeague(Football, 1));
    for (const std::size_t index : {4, 0, 2}) {
        EXPECT_EQ(club->GetNotifyInfo(), (NotifyInfo{true, 3 - club->GetActiveContractsNum(), false}));
        EXPECT_TRUE(club->ConcludeContract(Contract(Football, index)));
        EXPECT_FALSE(club->ConcludeContract(Contract(Football, index))) << "once";
    }
    EXPECT_FALSE(club->ConcludeContract(Contract(Football, 1)));
    EXPECT_EQ(Count("FOOTBALL_AD_CONTRACTS_TABLE"), 3);
    EXPECT_EQ(club->GetNotifyInfo(), NotifyInfo());
}

TEST_F(FootballBusinessTest, ChampionshipNeedsTheRatingAFreeTeamAndSixOpponents) {
    const auto club = OpenClub(Baseball);
    EXPECT_FALSE(StartLeague(Baseball, 1));
    FootballChampionship small = club->Data().GetChampionship(0);
    small.MaxRating = club->Data().GetTeamById(0).Rating;
    ExpectLog("too few teams");
    EXPECT_FALSE(club->StartChampionship(small));
    EXPECT_FALSE(club->Match().IsRunning());

    ASSERT_TRUE(StartLeague(Baseball));
    const std::vector<int> enemies = club->Row().EnemiesId;
    EXPECT_FALSE(StartLeague(Baseball));
    EXPECT_EQ(club->Row().EnemiesId, enemies);
}

TEST_F(FootballBusinessTest, SkipsCostATicketOnlyWhileThereIsSomethingToSkip) {
    const auto club = OpenClub(Basketball);
    Economy().SetTicketBalance(2);
    EXPECT_FALSE(club->Match().SkipForTickets() || club->Transfer().SkipForTickets());
    ASSERT_TRUE(StartLeague(Basketball) && club->BeginTransfer(club->Market().back()));
    Step(2);
    EXPECT_TRUE(club->Match().SkipForTickets() && club->Transfer().SkipForTickets());
    EXPECT_EQ(club->Match().TimeLeft(), TimeSpan::FromMinutes(5));
    EXPECT_EQ(club->Players().size(), 6u);
    EXPECT_FALSE(club->Match().SkipForTickets()) << "no ticket is left";
    EXPECT_EQ(club->Match().AdvertPlacement(), "RewardedBusBascCSpeedUpMatch");
    EXPECT_EQ(club->Transfer().Placement(), "BusBascCBoostTransfer");
}

TEST_F(FootballBusinessTest, PlayerIsInOnePlaceAndPaidForOnce) {
    const auto club = OpenClub(Hockey);
    const auto rival = OpenClub(Hockey);
    const std::vector<FootballPlayer> market = club->Market();
    EXPECT_FALSE(club->BeginTransfer(OpenClub(Football)->Market().back())) << "another sport";
    Economy().SetBalance(market[0].TransferPrice - 1);
    EXPECT_FALSE(club->BeginTransfer(market[0]));
    Economy().SetBalance(market[0].TransferPrice);
    ASSERT_TRUE(club->BeginTransfer(market[0]));
    Economy().SetBalance(1e9);
    EXPECT_FALSE(club->BeginTransfer(market[1])) << "one at a time";
    EXPECT_FALSE(rival->BeginTransfer(market[0]));
    EXPECT_FALSE(club->SellPlayer(market[0])) << "he has not arrived";

    ASSERT_TRUE(club->Transfer().Complete());
    EXPECT_EQ(club->Rating(), 64);
    EXPECT_FALSE(rival->SellPlayer(market[0]));
    EXPECT_FALSE(club->SellPlayer(club->Players().back())) << "of the start line-up";
    EXPECT_TRUE(club->SellPlayer(market[0]));
    EXPECT_FALSE(club->SellPlayer(market[0]));
    EXPECT_EQ(Economy().Balance, 1e9 + market[0].TransferPrice);
    EXPECT_EQ(club->GetCapitalization(), Price);
    EXPECT_EQ(club->Rating(), 60);

    // A club that closes gives back its squad and the player who is on his way.
    ASSERT_TRUE(club->BeginTransfer(market[1]) && club->Transfer().Complete() && club->BeginTransfer(market[2]));
    ASSERT_TRUE(Economy().CloseBusiness(club));
    EXPECT_EQ(rival->Market(), market);
    Away(10);
    EXPECT_EQ(Club(Hockey)->Market(), market);
}

TEST_F(FootballBusinessTest, WhatCannotBeSavedHasNotHappened) {
    const auto club = OpenClub(Football);
    const FootballPlayer player = club->Market().front();
    CheatsConfig::AlwaysVictoryInSportClub = true;
    ASSERT_TRUE(StartLeague(Football));
    for (int match = 0; match < 5; ++match)
        club->Match().Complete();
    const double balance = Economy().Balance;

    Refuse("UPDATE ON FOOTBALL_CLUBS_TABLE");
    EXPECT_FALSE(club->Match().Complete());
    EXPECT_FALSE(club->BeginTransfer(player));
    EXPECT_FALSE(club->ConcludeContract(Contract(Football, 0)));
    Accept();
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(club->Market().front(), player);
    EXPECT_EQ(club->GetActiveContractsNum() + Count("FOOTBALL_AD_CONTRACTS_TABLE"), 0);
    EXPECT_EQ(club->Row().MatchHistory.size(), 5u);

    EXPECT_TRUE(club->Match().Complete());
    EXPECT_EQ(Economy().Balance, balance + 4'000'000);
    EXPECT_EQ(Count("FOOTBALL_MATCH_RESULTS_TABLE"), 6);
    EXPECT_EQ(Events("soccer_championship1_won"), 1);
}

TEST_F(FootballBusinessTest, HistoryKeepsTheLastHundredMatches) {
    const int id = OpenClub(Football)->Info().Id();
    for (int rating = 1; rating <= 150; ++rating)
        Database().Insert(FootballMatchResult{.MyClubRating = rating, .OwnerID = id});
    Away(0);
    ASSERT_TRUE(StartLeague(Football) && Club(Football)->Match().Complete());
    const std::vector<FootballMatchResult>& history = Club(Football)->Row().MatchHistory;
    ASSERT_EQ(history.size(), 100u);
    EXPECT_EQ(history.front().MyClubRating, 52);
    EXPECT_EQ(history.back().MyClubRating, 60);
    EXPECT_EQ(Count("FOOTBALL_MATCH_RESULTS_TABLE"), 151);
}

TEST_F(FootballBusinessTest, DamageCostsOnlyWhatIsDamaged) {
    OpenClub(Football);
    AllowLog("Sport club");
    AllowLog("holds no list of numbers");
    for (const std::string damage : {"ENEMIES_ID = '', RESULTS_ID = '', STAGES = ''", "STAGES = '0'",
                                     "RESULTS_ID = 'x'", "ENEMIES_ID = '999', RESULTS_ID = '1', STAGES = '0'",
                                     "ENEMIES_ID = '1', RESULTS_ID = '1', STAGES = '5'", "CHAMPIONSHIP_TYPE = 4"}) {
        SCOPED_TRACE(damage);
        ASSERT_TRUE(StartLeague(Football));
        Database().ExecuteCommand("UPDATE FOOTBALL_CLUBS_TABLE SET " + damage);
        Away(60);
        EXPECT_FALSE(Club(Football)->Match().IsRunning());
        EXPECT_EQ(Club(Football)->GetAllTimeIncome(), 0);
    }

    const int id = Club(Football)->Info().Id();
    OpenClub(Hockey);
    Database().ExecuteCommand(
        "UPDATE FOOTBALL_CLUBS_TABLE SET RECENT_RESULTS = '', LOCAL_TROPHIES = 'a,b', MINOR_TROPHIES = '2', "
        "IS_TRANSFER_ACTIVE = 1, TRANSFER_PLAYER_ID = 99999");
    Database().ExecuteCommand("UPDATE FOOTBALL_CLUBS_TABLE SET CLUB_TYPE = 9 WHERE ID <> ?", id);
    Database().Insert(FootballMatchResult{.EnemyId = 999, .OwnerID = id});
    Database().Insert(FootballAdContractsDataTable{0, "Gone & Co.", 1e9, Clock::UtcNow().AddHours(5), id});
    ExpectLog("was left in the save file");
    Away(1);
    ASSERT_EQ(Economy().GetBusinessList().size(), 1u);
    const auto club = Club(Football);
    EXPECT_EQ(club->Rating(), 60);
    EXPECT_THAT(club->Row().LocalTrophies, ElementsAre(0, 0, 0));
    EXPECT_THAT(club->Row().MinorTrophies, ElementsAre(2, 0, 0));
    EXPECT_TRUE(club->Row().MatchHistory.empty());
    EXPECT_EQ(club->GetIncome(false), 0);
    EXPECT_TRUE(club->BeginTransfer(club->Market().back()));
}

TEST_F(FootballBusinessTest, ARenameLeavesALineInTheLog) {
    OpenClub(Football);
    const std::string line = "[FootballBusiness] Rename clubId=" + std::to_string(Club(Football)->Info().Id()) +
                             ", oldName=Lions, newName=Tigers, saved=";
    EXPECT_TRUE(Club(Football)->ChangeName("Tigers"));
    EXPECT_THAT(Messages(), testing::Contains(line + "True"));
    Economy().SetBalance(0);
    EXPECT_FALSE(Club(Football)->ChangeName("Lions"));
    EXPECT_THAT(Messages(), testing::Not(testing::Contains(testing::HasSubstr("newName=Lions"))));
}

}  // namespace
