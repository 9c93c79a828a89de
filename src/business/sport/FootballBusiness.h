#pragma once

#include "business/framework/BusinessOf.h"
#include "business/framework/IOwnLook.h"
#include "business/sport/FootballClubsDataTable.h"
#include "business/sport/SportClubValueContainer.h"

namespace Korvane::Tessivar::Game {

using FootballBusinessInfo = BusinessRecord<FootballClubsDataTable>;

/// A club of any of the five sports. Advertising contracts pay by the hour and championships once; its rating, which
/// its best players and its recent results make, says which of both are open to it.
///
/// Each operation checks for itself that it is possible, and is false when nothing happened.
class FootballBusiness : public BusinessOf<FootballClubsDataTable>, public IOwnLook {
public:
    /// Of a saved club, the row has been through `ReadSavedClub`.
    explicit FootballBusiness(DataTable row);
    static DataTable NewRow(int variant);

    SportClubType ClubType() const { return Row().ClubType; }
    int Rating() const { return Row().Rating; }
    const SportClubData& Data() const { return Settings::SportClubValueContainer->GetSportClubData(ClubType()); }
    const SportClubUIData& UIData() const { return Settings::SportClubValueContainer->GetSportClubUIData(ClubType()); }
    /// What tickets are noted under: "BusFCExtendContract" for "ExtendContract".
    std::string Placement(std::string_view action) const;

    // Championships. One is drawn whole at its start; its matches are then revealed one by one.

    bool CanTakePart(const FootballChampionship& championship) const;
    bool StartChampionship(FootballChampionship championship);
    Wait& Match() { return _match; }
    /// Localisation key.
    const std::string& GetLeagueKey(int league) const;

    // Advertising contracts.

    int GetActiveContractsNum() const { return static_cast<int>(Row().RunningContracts.size()); }
    static int MaxContracts();
    bool IsRunning(const FootballAdContract& contract) const;
    bool CanConclude(const FootballAdContract& contract) const;
    /// How many more could be concluded now.
    int OpenContractsNum() const;
    /// The next conclusion of this contract lasts longer. Kept until then.
    bool ExtendContract(const FootballAdContract& contract);
    bool IsExtended(const FootballAdContract& contract) const;
    bool ConcludeContract(const FootballAdContract& contract);

    // Players.

    /// The start line-up and those who were bought, the best first.
    std::vector<FootballPlayer> Players() const;
    /// Those of the sport whom no club has.
    std::vector<FootballPlayer> Market() const;
    /// Leaving the money aside.
    bool CanBuy(const FootballPlayer& player) const;
    bool BeginTransfer(const FootballPlayer& player);
    Wait& Transfer() { return _transfer; }
    /// Who is on his way to the club.
    std::optional<FootballPlayer> TransferPlayer() const;
    bool CanSell(const FootballPlayer& player) const;
    /// For the price that he was bought for.
    bool SellPlayer(const FootballPlayer& player);

    /// It raises prizes, too.
    bool GainsFromBoosterOfAll() const override { return true; }
    bool ChangeName(const std::string& name) override;
    NotifyInfo GetNotifyInfo() const override;
    int RandomNamesLevel() const override { return static_cast<int>(ClubType()) - 1; }
    ThemeColour OwnColour() const override { return UIData().AccentColor; }
    std::string OwnLogo() const override { return UIData().BusinessLogo; }

private:
    double HourlyProfit() const override;
    Earnings EarnInterval(const IncomeInterval& interval) override;
    std::vector<Indication> Indications() const override;
    bool OnOpening() override;
    bool OnClosing() override;

    bool FinishMatch();
    bool FinishChampionship(UtcTime end);
    void UpdateTrophies(DataTable& row);
    bool FinishTransfer();
    /// From the start of the youngest contract, had it been extended, to the end of the one that runs out next.
    std::optional<Period> ContractPeriod() const;
    std::string ExtensionKey(const FootballAdContract& contract) const;
    bool InvalidateContracts();
    bool MoveContracts(Period to);
    void UpdateRating(DataTable& row) const;
    /// An analytics event of this sport: "soccer_opened" for "opened".
    void ReportOfSport(std::string_view event);

    Wait _match;
    Wait _transfer;
    Wait _contracts;
};

}  // namespace Korvane::Tessivar::Game
