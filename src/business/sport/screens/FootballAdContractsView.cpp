#include "business/sport/screens/FootballAdContractsView.h"

#include "business/sport/screens/FootballLook.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Theme.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(FootballContractItem);
REGISTER_COMPONENT(FootballAdContractsView);
REGISTER_COMPONENT(FootballNewContractsView);
REGISTER_COMPONENT(FootballContractDetailsView);

void FootballContractItem::Bind(Binder& find) {
    find("logo", _logo);
    find("companyName", _companyName);
    find("paymentPerHour", _paymentPerHour);
    find("time", _time);
    find("requiredRating", _requiredRating);
    find("lock", _lock);
    Get<Button>()->Clicked().Subscribe(this, [this] {
        if (_onTap) _onTap();
    });
}

void FootballContractItem::Show(const FootballAdContract& contract, const std::string& time) {
    _logo->SetPicture(contract.Logo);
    _companyName->SetText(contract.Name);
    _paymentPerHour->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(contract.Payment, false)));
    _time->SetText(time);
}

void FootballContractItem::ShowRunning(const FootballClubsDataTable::RunningContract& running) {
    Show(*running.Terms, StringFormatter::GetTimeLeftString(TimeFormatter::GetRemainingTime(running.ExpireTime), true));
}

void FootballContractItem::ShowOffer(const FootballBusiness& club, const FootballAdContract& contract,
                                     std::function<void()> onTap) {
    const bool isLocked = club.Rating() < contract.MinLevel;
    Show(contract, Localize("hours", contract.Hours(club.IsExtended(contract))));
    _requiredRating->SetText(Localize("rating_value", FootballLook::LeastRating(contract.MinLevel)));
    _lock->SetActive(isLocked);
    _logo->GetBox().SetOpacity(isLocked ? Theme::Alpha("notOnOffer") : 1);
    GetBox().SetInk(isLocked ? "textSecondary" : "text");
    _onTap = std::move(onTap);
}

void FootballAdContractsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("contractIncome", _income);
    find("contractCount", _count);
    find("runningContracts", _list);
    find("noContracts", _empty);
    find("addNewContractButton", _addNewContractButton);
    find("allTaken", _allTaken);
    find.OnClick("addNewContractButton", this, [this] { Show<FootballNewContractsView>(); });
}

void FootballAdContractsView::SetupView() {
    const auto club = Club();
    const bool hasRoom = club->GetActiveContractsNum() < club->MaxContracts();
    _running = club->Row().RunningContracts;
    _income->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(club->GetIncome(false))));
    _count->SetText(Localize("slash_template", club->GetActiveContractsNum(), club->MaxContracts()));
    _empty->SetActive(_running.empty());
    _addNewContractButton->SetActive(hasRoom);
    _allTaken->SetActive(!hasRoom);
    _list->Reload();
}

void FootballAdContractsView::SetCell(SceneObject& cell, int index) {
    cell.Get<FootballContractItem>()->ShowRunning(_running[static_cast<std::size_t>(index)]);
}

void FootballNewContractsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("yourRating/value", _rating);
    find("newContracts", _list);
}

void FootballNewContractsView::SetupView() {
    const auto club = Club();
    _offers.clear();
    std::ranges::copy_if(club->Data().AdContracts, std::back_inserter(_offers),
                         [&](const auto& contract) { return !club->IsRunning(*contract); });
    // The best that the club can sign, then the next that it will reach.
    const auto locked =
        std::ranges::stable_partition(_offers, [&](const auto& each) { return each->MinLevel <= club->Rating(); });
    std::ranges::sort(_offers.begin(), locked.begin(), std::greater(), &FootballAdContract::Payment);
    _rating->SetText(std::to_string(club->Rating()));
    _list->Reload();
}

void FootballNewContractsView::SetCell(SceneObject& cell, int index) {
    const auto contract = _offers[static_cast<std::size_t>(index)];
    cell.Get<FootballContractItem>()->ShowOffer(
        *Club(), *contract, [this, contract] { ScreenOf<FootballContractDetailsView>().Open(Club(), contract); });
}

void FootballContractDetailsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("contractLogo", _logo);
    find("contractName", _contractName);
    find("contractRequirements/value", _contractRequirements);
    find("contractHourlyPayment/value", _contractHourlyPayment);
    find("contractPeriod/value", _contractPeriod);
    find("contractBudget/value", _contractBudget);
    find("extension", _extension);
    find("extensionText", _extensionText);
    find("extendContract", _extendContract);
    find("extended", _extended);
    find("concludeContract", _concludeContract);
    _concludeContract->Clicked().Subscribe(this, &FootballContractDetailsView::ConcludeContract);
}

void FootballContractDetailsView::Open(std::shared_ptr<FootballBusiness> club,
                                       std::shared_ptr<const FootballAdContract> contract) {
    _contract = std::move(contract);
    BusinessScreen::Open(std::move(club));
}

void FootballContractDetailsView::OpenPrepared() {
    const auto club = MakePreparedClub();
    Open(club, club->Data().AdContracts.back());
}

void FootballContractDetailsView::Follow() {
    BusinessScreen::Follow();
    RedrawOn(_extendContract->OnOfferChanged);
}

void FootballContractDetailsView::SetupView() {
    const auto club = Club();
    const FootballAdContract& contract = *_contract;
    const bool isExtended = club->IsExtended(contract);
    const int hours = contract.Hours(isExtended);
    _logo->SetPicture(contract.Logo);
    _contractName->SetText(contract.Name);
    _contractRequirements->SetText(FootballLook::LeastRating(contract.MinLevel));
    _contractRequirements->SetColour(club->Rating() < contract.MinLevel ? "warning" : "text");
    _contractHourlyPayment->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(contract.Payment, false)));
    _contractPeriod->SetText(Localize("hours", hours));
    _contractBudget->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(contract.Payment * hours, false)));
    _concludeContract->SetInteractable(club->CanConclude(contract));

    const std::string placement = club->Placement("ExtendContract");
    _extendContract->SetOffer(
        {.placement = "Rewarded" + placement,
         .ticketPlacement = placement,
         .tickets = club->SkipRewardedTicketPrice,
         .isPossible = [club, terms = _contract] { return !club->IsExtended(*terms) && club->CanConclude(*terms); },
         .grant = [club, terms = _contract] { return club->ExtendContract(*terms); }});
    _extensionText->SetText(Localize("contract_extension_hint", contract.Hours(true), contract.Duration));
    _extended->SetActive(isExtended);
    _extension->GetBox().SetOpacity(isExtended || _extendContract->IsOffered() ? 1 : Theme::Alpha("notOnOffer"));
}

void FootballContractDetailsView::ConcludeContract() {
    ScreenOpener::Of(*this).ActOnce([this] {
        if (!Club()->ConcludeContract(*_contract)) return false;
        Leave<FootballNewContractsView>();
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
