#pragma once

#include <functional>

#include "business/sport/screens/FootballScreen.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// An advertiser and what it pays an hour: an offer, or a contract that runs.
class FootballContractItem : public View {
public:
    void ShowRunning(const FootballClubsDataTable::RunningContract& running);
    void ShowOffer(const FootballBusiness& club, const FootballAdContract& contract, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    void Show(const FootballAdContract& contract, const std::string& time);

    Image* _logo = nullptr;
    Label* _companyName = nullptr;
    Label* _paymentPerHour = nullptr;
    Label* _time = nullptr;
    Label* _requiredRating = nullptr;
    SceneObject* _lock = nullptr;
    std::function<void()> _onTap;
};

/// The contracts of a club that run, with their countdowns.
class FootballAdContractsView : public FootballScreen<>, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override { _list->SetSource(*this); }

    int GetItemCount() override { return static_cast<int>(_running.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;

    Label* _income = nullptr;
    Label* _count = nullptr;
    List* _list = nullptr;
    SceneObject* _empty = nullptr;
    SceneObject* _addNewContractButton = nullptr;
    SceneObject* _allTaken = nullptr;
    std::vector<FootballClubsDataTable::RunningContract> _running;
};

/// Every contract that does not run, also those beyond the club's rating.
class FootballNewContractsView : public FootballScreen<>, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override { _list->SetSource(*this); }
    void OnShown() override { _list->Reload(true); }

    int GetItemCount() override { return static_cast<int>(_offers.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return _offers[static_cast<std::size_t>(index)]->Logo; }

private:
    void SetupView() override;

    Label* _rating = nullptr;
    List* _list = nullptr;
    std::vector<std::shared_ptr<const FootballAdContract>> _offers;
};

/// The terms of one contract, which an advert or a ticket extends before it is concluded, now or later.
class FootballContractDetailsView : public FootballScreen<> {
public:
    void Open(std::shared_ptr<FootballBusiness> club, std::shared_ptr<const FootballAdContract> contract);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void ConcludeContract();

    std::shared_ptr<const FootballAdContract> _contract;
    Image* _logo = nullptr;
    Label* _contractName = nullptr;
    Label* _contractRequirements = nullptr;
    Label* _contractHourlyPayment = nullptr;
    Label* _contractPeriod = nullptr;
    Label* _contractBudget = nullptr;
    SceneObject* _extension = nullptr;
    Label* _extensionText = nullptr;
    RewardButtonView* _extendContract = nullptr;
    SceneObject* _extended = nullptr;
    Button* _concludeContract = nullptr;
};

}  // namespace Korvane::Tessivar::Game
