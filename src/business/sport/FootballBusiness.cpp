#include "business/sport/FootballBusiness.h"

#include <algorithm>
#include <cmath>

#include "business/sport/SavedClub.h"
#include "business/sport/SavedPlayers.h"
#include "core/BalanceUtil.h"
#include "core/PrefsService.h"
#include "core/settings/SettingsContainer.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

using namespace FootballParameters;

namespace {

using RunningContract = FootballClubsDataTable::RunningContract;

std::vector<BusinessKind::Variant> Sports() {
    const SportClubValueContainer& values = *Settings::SportClubValueContainer;
    std::vector<BusinessKind::Variant> variants;
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        variants.push_back({std::string(Sport::Of(sport).DefaultSportKey),
                            values.GetSportClubUIData(sport).BusinessLogo,
                            values.GetSportClubBusinessInfo(sport).Capitalization});
    }
    return variants;
}

void ReadFootballBusinessFromDB(DataBase::DatabaseService& database, SavedBusinesses::List& businesses) {
    SavedBusinesses::Build(DataBase::SavedRow<FootballClubsDataTable>::Read(), businesses, [&](const auto& row) {
        return std::make_shared<FootballBusiness>(ReadSavedClub(row, database));
    });
}

const BusinessKind::Registered kind(BusinessType::SportClub, {.name = "sport_club_business",
                                                              .view = "FootballBusinessView",
                                                              .variantQuestion = "choose_sports_club_type",
                                                              .nameQuestion = "write_sports_club_name",
                                                              .variants = Sports,
                                                              .create = BusinessKind::New<FootballBusiness>,
                                                              .load = ReadFootballBusinessFromDB,
                                                              .events = {"sport_club_opened"}});

/// Adds to a list that keeps only its latest entries.
template <class T>
void Push(std::vector<T>& list, const T& entry, std::size_t kept) {
    list.push_back(entry);
    if (list.size() > kept) list.erase(list.begin());
}

}  // namespace

FootballBusiness::FootballBusiness(DataTable row)
    : BusinessOf({.type = BusinessType::SportClub, .taxPercent = 5, .hasBooster = true}, std::move(row)),
      _match(
          Waits(),
          {.period = [this] { return Period::Until(Row().IsChampionshipActive, Row().MatchEndTime, MATCH_DURATION); },
           .complete = [this] { return FinishMatch(); },
           .move = [this](Period to) { return Change([to](DataTable& own) { own.MatchEndTime = to.end; }); },
           .placement = Placement("SpeedUpMatch")}),
      _transfer(
          Waits(),
          {.period = [this] { return Period::Until(Row().IsTransferActive, Row().TransferEndTime, TRANSFER_TIME); },
           .complete = [this] { return FinishTransfer(); },
           .move = [this](Period to) { return Change([to](DataTable& own) { own.TransferEndTime = to.end; }); },
           .placement = Placement("BoostTransfer")}),
      _contracts(Waits(), {.period = [this] { return ContractPeriod(); },
                           .complete = [this] { return InvalidateContracts(); },
                           .move = [this](Period to) { return MoveContracts(to); }}) {
    UpdateRating(RepairRow());
}

FootballClubsDataTable FootballBusiness::NewRow(int variant) {
    DataTable row;
    row.ClubType = static_cast<SportClubType>(variant + 1);
    row.Capitalization = Settings::SportClubValueContainer->GetSportClubBusinessInfo(row.ClubType).Capitalization;
    return row;
}

std::string FootballBusiness::Placement(std::string_view action) const {
    return FormatInvariant("Bus{0}{1}", Sport::Of(ClubType()).ClubAbbreviation, action);
}

void FootballBusiness::ReportOfSport(std::string_view event) {
    Report(FormatInvariant("{0}_{1}", Sport::Of(ClubType()).ClubEventName, event));
}

bool FootballBusiness::OnOpening() {
    ReportOfSport("opened");
    return true;
}

bool FootballBusiness::OnClosing() {
    std::vector<FootballPlayer> leaving = SavedPlayers::OwnedBy(Row().Id, ClubType());
    if (const auto arriving = TransferPlayer()) leaving.push_back(*arriving);
    return std::ranges::all_of(leaving, [](const FootballPlayer& player) {
        return SavedPlayers::Move(player.Id, player.OwnerId, FootballPlayer::InPool);
    });
}

bool FootballBusiness::ChangeName(const std::string& name) {
    if (!BalanceUtil::CanBuy(GetCapitalization() * RenamePriceShare)) return false;
    const std::string oldName = Info().Name();
    const bool isSaved = BusinessOf::ChangeName(name);
    Log::Info(FormatInvariant("[FootballBusiness] Rename clubId={0}, oldName={1}, newName={2}, saved={3}", Row().Id,
                              oldName, name, isSaved ? "True" : "False"));
    return isSaved;
}

std::vector<DefaultBusiness::Indication> FootballBusiness::Indications() const {
    return {{BusinessIndicationType::AdContracts, "slash_template", {GetActiveContractsNum(), MaxContracts()}},
            {BusinessIndicationType::FootballLeague,
             Row().IsChampionshipActive ? GetLeagueKey(Row().ChampionshipType) : ""}};
}

NotifyInfo FootballBusiness::GetNotifyInfo() const {
    const int count = Row().IsChampionshipActive ? OpenContractsNum() : 1;
    return {count > 0, count, false};
}

void FootballBusiness::UpdateRating(DataTable& row) const {
    const std::size_t teamSize = Sport::Of(row.ClubType).TeamSize;
    const std::vector<FootballPlayer> players = Players();
    double sum = 0;
    for (std::size_t i = 0; i < std::min(teamSize, players.size()); ++i)
        sum += players[i].Rating / static_cast<double>(teamSize) * PLAYERS_IMPACT;
    for (const int points : row.RecentResults)
        sum += points / static_cast<double>(RESULTS_STACK_SIZE) * RESULTS_IMPACT;
    // A half goes to the even neighbour.
    row.Rating = static_cast<int>(std::lrint(sum));
}

// Championships.

const std::string& FootballBusiness::GetLeagueKey(int league) const {
    return Data().championshipDatas.at(static_cast<std::size_t>(league)).TitleKey;
}

bool FootballBusiness::CanTakePart(const FootballChampionship& championship) const {
    return !Row().IsChampionshipActive && Rating() >= championship.MinRating;
}

bool FootballBusiness::StartChampionship(FootballChampionship championship) {
    if (!CanTakePart(championship)) return false;
    if (!championship.GenerateData(Data().Teams, Rating())) {
        Log::Error("The " + championship.Title + " has too few teams to be played");
        return false;
    }
    Log::Info(championship.GetStringResult());
    return Change([&](DataTable& row) {
        row.IsChampionshipActive = true;
        row.ChampionshipType = championship.ChampionshipType;
        row.MatchEndTime = Clock::UtcNow() + MATCH_DURATION;
        row.EnemiesId = championship.EnemiesID;
        row.Results = championship.Results;
        row.Stages = championship.Stages;
        row.Place = championship.Place;
        row.PointsEarned = championship.PointsEarned;
        row.MoneyEarned = static_cast<int>(championship.MoneyEarned);
        ReportOfSport("championship_started");
        AfterCommit([this] { DailyEvents::OnSportChampionshipStarted.Raise(ClubType()); });
    });
}

bool FootballBusiness::FinishMatch() {
    // The next match follows one that was played out at once, also in the player's absence; a skipped one ends now.
    const UtcTime end = std::min(Row().MatchEndTime, Clock::UtcNow());
    return Change([&](DataTable& row) {
        const FootballMatchResult match = row.MatchAhead(0);
        if (!Database().Insert(match)) return false;
        Push(row.MatchHistory, match, MATCH_HISTORY_STACK_SIZE);
        for (std::vector<int>* list : {&row.EnemiesId, &row.Results, &row.Stages})
            list->erase(list->begin());
        if (row.EnemiesId.empty()) return FinishChampionship(end);
        row.MatchEndTime = end + MATCH_DURATION;
        return true;
    });
}

bool FootballBusiness::FinishChampionship(UtcTime end) {
    // What counts is the booster that ran at the final whistle, which may lie hours back. No tax is due on a prize.
    const Booster booster = Booster::OfAll();
    const float factor = booster.start <= end && end < booster.End() ? 1 + booster.share : 1;
    const double prize = WithResidenceReward(static_cast<float>(Row().MoneyEarned) * factor);
    return Collect(prize, [this, prize](DataTable& row) {
        row.IsChampionshipActive = false;
        // As the screen tells of the last championship.
        row.MoneyEarned = static_cast<int>(std::min(prize, 2e9));
        Push(row.RecentResults, row.PointsEarned, RESULTS_STACK_SIZE);
        UpdateTrophies(row);
        UpdateRating(row);
    });
}

void FootballBusiness::UpdateTrophies(DataTable& row) {
    if (row.Place < PLACE_1 || row.Place > PLACE_3) return;
    ++row.Trophies(row.ChampionshipType)[static_cast<std::size_t>(row.Place)];
    if (row.Place != PLACE_1) return;
    AfterCommit([this, league = row.ChampionshipType] { DailyEvents::OnSportMatchWon.Raise(league, ClubType()); });
    ReportOfSport(FormatInvariant("championship{0}_won", row.ChampionshipType + 1));
}

// Advertising contracts.

int FootballBusiness::MaxContracts() {
    return SettingsContainer::Instance->maximumAllowedActiveFootballContracts;
}

double FootballBusiness::HourlyProfit() const {
    double profit = 0;
    for (const RunningContract& running : Row().RunningContracts)
        profit += running.Terms->Payment;
    return profit;
}

DefaultBusiness::Earnings FootballBusiness::EarnInterval(const IncomeInterval& interval) {
    Earnings earnings;
    for (const RunningContract& running : Row().RunningContracts)
        earnings.income += interval.EndedAt(running.ExpireTime).Earned(running.Terms->Payment);
    Waits().CompleteUntil(interval.End());
    return earnings;
}

bool FootballBusiness::IsRunning(const FootballAdContract& contract) const {
    return std::ranges::any_of(Row().RunningContracts,
                               [&](const RunningContract& running) { return running.Terms->Name == contract.Name; });
}

bool FootballBusiness::CanConclude(const FootballAdContract& contract) const {
    return Rating() >= contract.MinLevel && GetActiveContractsNum() < MaxContracts() && !IsRunning(contract);
}

int FootballBusiness::OpenContractsNum() const {
    const auto inReach = std::ranges::count_if(Data().AdContracts,
                                               [this](const auto& contract) { return contract->MinLevel <= Rating(); });
    return std::max(0, std::min(MaxContracts(), static_cast<int>(inReach)) - GetActiveContractsNum());
}

std::string FootballBusiness::ExtensionKey(const FootballAdContract& contract) const {
    return FormatInvariant("extended_{0}_{1}", contract.Name, Row().Id);
}

bool FootballBusiness::IsExtended(const FootballAdContract& contract) const {
    const std::string key = ExtensionKey(contract);
    return Prefs().HasKey(key) && Prefs().GetBoolValue(key, false);
}

bool FootballBusiness::ExtendContract(const FootballAdContract& contract) {
    return !IsExtended(contract) && Change([&](DataTable&) { Prefs().SetBoolValue(ExtensionKey(contract), true); });
}

bool FootballBusiness::ConcludeContract(const FootballAdContract& contract) {
    const auto terms = Data().FindAdContract(contract.Name);
    return terms && CanConclude(*terms) && Change([&](DataTable& row) {
               const bool isExtended = IsExtended(*terms);
               if (isExtended) Prefs().SetBoolValue(ExtensionKey(*terms), false);
               const UtcTime end = Clock::UtcNow().AddHours(terms->Hours(isExtended));
               const auto id = Database().Insert(FootballAdContractsDataTable{
                   .Title = terms->Name, .Payment = terms->Payment, .ExpireTime = end, .OwnerId = row.Id});
               if (!id) return false;
               row.AddRunningContract({terms, end, *id});
               ReportOfSport("ad_contract_concluded");
               return true;
           });
}

std::optional<Period> FootballBusiness::ContractPeriod() const {
    if (Row().RunningContracts.empty()) return std::nullopt;
    Period period{UtcTime::MinValue(), UtcTime::MaxValue()};
    for (const RunningContract& running : Row().RunningContracts) {
        period.start = std::max(period.start, running.ExpireTime.AddHours(-running.Terms->Hours(true)));
        period.end = std::min(period.end, running.ExpireTime);
    }
    return period;
}

bool FootballBusiness::MoveContracts(Period to) {
    return Change([by = to.end - ContractPeriod()->end](DataTable& row) {
        return std::ranges::all_of(row.RunningContracts, [by](RunningContract& running) {
            running.ExpireTime = running.ExpireTime + by;
            return Database().ExecuteCommand("UPDATE FOOTBALL_AD_CONTRACTS_TABLE SET TIME_LEFT = ? WHERE ID = ?",
                                             DataBase::LocalTicks(running.ExpireTime), running.Id) >= 0;
        });
    });
}

bool FootballBusiness::InvalidateContracts() {
    const auto hasEnded = [end = ContractPeriod()->end](const RunningContract& running) {
        return running.ExpireTime <= end;
    };
    return Change([&](DataTable& row) {
        for (const RunningContract& running : row.RunningContracts) {
            if (!hasEnded(running)) continue;
            if (Database().ExecuteCommand("DELETE FROM FOOTBALL_AD_CONTRACTS_TABLE WHERE ID = ?", running.Id) < 0)
                return false;
        }
        std::erase_if(row.RunningContracts, hasEnded);
        return true;
    });
}

// Players.

std::vector<FootballPlayer> FootballBusiness::Players() const {
    std::vector<FootballPlayer> players = Data().GetStartPlayer();
    std::ranges::move(SavedPlayers::OwnedBy(Row().Id, ClubType()), std::back_inserter(players));
    return SortPlayers(std::move(players), PlayerOrder::BestFirst);
}

std::vector<FootballPlayer> FootballBusiness::Market() const {
    return SavedPlayers::OwnedBy(FootballPlayer::InPool, ClubType());
}

std::optional<FootballPlayer> FootballBusiness::TransferPlayer() const {
    return Row().IsTransferActive ? SavedPlayers::Find(Row().TransferPlayerId) : std::nullopt;
}

bool FootballBusiness::CanBuy(const FootballPlayer& player) const {
    const auto saved = SavedPlayers::Find(player.Id);
    return !Row().IsTransferActive && saved && saved->OwnerId == FootballPlayer::InPool &&
           saved->ClubType == ClubType();
}

bool FootballBusiness::BeginTransfer(const FootballPlayer& player) {
    return CanBuy(player) && Buy(player.TransferPrice, [&](DataTable& row) {
               row.IsTransferActive = true;
               row.TransferPlayerId = player.Id;
               row.TransferEndTime = Clock::UtcNow() + TRANSFER_TIME;
               row.Capitalization += player.TransferPrice;
               ReportOfSport("new_player_bought");
               return SavedPlayers::Move(player.Id, FootballPlayer::InPool, FootballPlayer::InTransfer);
           });
}

bool FootballBusiness::FinishTransfer() {
    return Change([this](DataTable& row) {
        if (!SavedPlayers::Move(row.TransferPlayerId, FootballPlayer::InTransfer, row.Id)) return false;
        row.IsTransferActive = false;
        row.TransferPlayerId = DataTable::NoPlayer;
        UpdateRating(row);
        AfterCommit([this] { DailyEvents::OnSportsPlayerAdded.Raise(ClubType()); });
        return true;
    });
}

bool FootballBusiness::CanSell(const FootballPlayer& player) const {
    const auto saved = SavedPlayers::Find(player.Id);
    return !player.IsDefault && saved && saved->OwnerId == Row().Id;
}

bool FootballBusiness::SellPlayer(const FootballPlayer& player) {
    return CanSell(player) && Receive(player.TransferPrice, [&](DataTable& row) {
               if (!SavedPlayers::Move(player.Id, row.Id, FootballPlayer::InPool)) return false;
               row.Capitalization -= player.TransferPrice;
               UpdateRating(row);
               return true;
           });
}

}  // namespace Korvane::Tessivar::Game
