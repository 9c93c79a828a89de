/*
 * Shows the improvements of a residence on three screens: those for sale, one in detail with its
 * purchase, and those already owned. The market lists what is left and opens the detail screen for
 * the next improvement only, so they are bought in order. The detail screen keeps a pointer to the
 * chosen catalogue record and sends the purchase through the residence. Each screen rebuilds its
 * contents from the residence whenever it is redrawn.
 */
#include "residence/screens/ImprovementScreens.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/exhibits/ExhibitList.h"
#include "shell/payment/TradeFeet.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ResidenceImprovementsMarketView);
REGISTER_COMPONENT(ResidenceImprovementInfoView);
REGISTER_COMPONENT(OwnedResidenceImprovementsView);

void ResidenceImprovementsMarketView::Bind(Binder& find) {
    find("improvements", _content);
    find("allBought", _allBought);
    find("dearerHint", _hint);
}

void ResidenceImprovementsMarketView::Follow() {
    ResidenceScreen::Follow();
    // Whether the next improvement is too dear depends on the balance, so a change of it must
    // redraw the cells too.
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
}

void ResidenceImprovementsMarketView::UpdateView() {
    const ResidenceImprovements& improvements = _residence->Improvements();
    Exhibits cells;
    for (const ImprovementInfo& improvement : improvements.ForSale()) {
        // True only for the first cell, as the list is still empty then. Of three improvements for
        // sale, the first shows its name and picture and can be opened; the other two appear as
        // locked.
        const bool isNext = cells.empty();
        cells.push_back({.record = &improvement,
                         .name = Localize(isNext ? improvement.NameCode : "locked"),
                         .detail = Localize("staff_level_template", improvement.StaffCost),
                         .price = WholeAmount(improvement.Cost),
                         .picture = isNext ? improvement.ImageName : "",
                         .isLocked = !isNext,
                         .isTooDear = !isNext || IsTooDear(improvement.Cost)});
        // The handler outlives this loop and holds a reference, so `improvement` has to be a
        // lasting record and not a temporary.
        if (isNext)
            cells.back().open = [this, &improvement] {
                Screen<ResidenceImprovementInfoView>().Open(_residence, improvement);
            };
    }
    // Passed without a move, because the lines below still ask whether there are cells.
    _content->Show(cells);
    _content->Object().SetActive(!cells.empty());
    _allBought->SetActive(cells.empty());
    // Shown when this mansion offers fewer improvements than the catalogue holds: 10 of 14 shows
    // the hint, 14 of 14 hides it.
    _hint->SetActive(improvements.Offered().size() < Settings::ResidenceContainer->ImprovementsInfo.size());
}

void ResidenceImprovementInfoView::Bind(Binder& find) {
    find("picture", _improvementImage);
    find("name", _improvementTitle);
    find("requiredStaff/value", _requiredStaffLevelText);
    find("currentStaff/value", _currentStaffLevelText);
    find("foot", _foot);
}

void ResidenceImprovementInfoView::Open(std::shared_ptr<Residence> residence, const ImprovementInfo& improvement) {
    // Set before `Present`, since `UpdateView` dereferences it. Only the address is kept, so the
    // record must outlive its use here.
    _improvement = &improvement;
    Present(std::move(residence));
}

void ResidenceImprovementInfoView::OpenPrepared() {
    Open(PreparedResidence(), Settings::ResidenceContainer->ImprovementsInfo.back());
}

void ResidenceImprovementInfoView::UpdateView() {
    const int staffLevel = _residence->ResidenceStaff().Level();
    _improvementImage->SetPicture(_improvement->ImageName);
    _improvementTitle->SetKey(_improvement->NameCode);
    _requiredStaffLevelText->SetText(std::to_string(_improvement->StaffCost));
    _currentStaffLevelText->SetText(std::to_string(staffLevel));
    // A level equal to the requirement is enough: for a need of 5, level 5 is positive and level 4
    // negative.
    _currentStaffLevelText->SetColour(staffLevel < _improvement->StaffCost ? "negative" : "positive");
    _foot->Show(StringFormatter::GetCurrencyFormatString(_improvement->Cost),
                {.price = _improvement->Cost,
                 .isPossible = _residence->Improvements().CanBuy(*_improvement),
                 .buy = [this] { Buy(); }});
}

void ResidenceImprovementInfoView::Buy() {
    Deal([this] { return _residence->Improvements().Buy(*_improvement); }, "InterstitialResidBuyImprov");
}

void OwnedResidenceImprovementsView::Bind(Binder& find) {
    find("improvements", _ownedImprovements);
    find("improvements/empty", _empty);
}

void OwnedResidenceImprovementsView::UpdateView() {
    Exhibits cells;
    for (const ImprovementInfo& improvement : _residence->Improvements().PurchasedImprovements())
        cells.push_back(
            {.record = &improvement, .name = Localize(improvement.NameCode), .picture = improvement.ImageName});
    // Has to come before the move below, after which the contents of `cells` can no longer be
    // relied on.
    _empty->SetActive(cells.empty());
    _ownedImprovements->Show(std::move(cells));
}

}  // namespace Korvane::Tessivar::Game
