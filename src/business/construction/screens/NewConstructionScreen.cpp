/*
 * Offers the kinds of building that the company can put up. The screen is the source of its own
 * list: SetCell configures each shop item, and a tap on an item stores its kind as the selection
 * and marks the screen as changed. SetupView then chooses between the start and the refill button
 * and reloads the cells. An item itself tells apart open kinds, the next one to be unlocked, and
 * those still locked.
 */
#include "business/construction/screens/NewConstructionScreen.h"

#include "business/construction/screens/PreparedConstruction.h"
#include "business/construction/screens/RefillPopup.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ConstructionProjectShopItem);
REGISTER_COMPONENT(NewConstructionScreen);

namespace {

// Used with list indexes as well as with types, so a kind's Type has to equal its position in the
// settings.
const ConstructionProjectValues& KindAt(int type) {
    return Settings::ConstructionBuildings->projects.at(static_cast<std::size_t>(type));
}

}  // namespace

void ConstructionProjectShopItem::Bind(Binder& find) {
    find("site", _site);
    find("lock", _lock);
    find("projectName", _projectName);
    find("unlockedBlock", _unlockedBlock);
    find("projectIncome", _projectIncome);
    find("projectTime", _projectTime);
    find("cost", _cost);
    find("notEnoughResourcesPanel", _notEnoughResourcesPanel);
    find("selected", _selected);
    find("preunlockedBlock", _preunlockedBlock);
    find("unlockCondition", _unlockCondition);
    find("parts", _parts);
    find("unlockProgress", _unlockProgress);
    // Calls whatever ConfigureCell stored last, so the click is subscribed once and a cell can
    // still be configured again for another kind.
    Get<Button>()->Clicked().Subscribe(this, [this] { _select(); });
}

void ConstructionProjectShopItem::ConfigureCell(const ConstructionBusiness& business,
                                                const ConstructionProjectValues& kind, bool isSelected,
                                                std::function<void()> select) {
    _select = std::move(select);
    const bool isOpen = business.IsOpen(kind);
    // Only the kind right after the highest opened one counts as next: with a MaxOpenedBuildingId
    // of 2 that is Type 3, while an unopened Type 4 stays locked.
    const bool isNext = kind.Type == business.Row().MaxOpenedBuildingId + 1;
    Get<Button>()->SetInteractable(isOpen);
    if (isOpen) {
        _site->Show(kind.BuildingSprite);
    } else {
        // The next kind is shown dark as a preview. Later ones get no picture, and their name is
        // replaced below as well.
        _site->ShowIdle(isNext ? kind.BuildingSprite : "");
    }
    _lock->SetActive(!isOpen && !isNext);
    _projectName->SetText(Localize(isOpen || isNext ? kind.Name : "construction_locked"));
    _projectName->SetColour(ThemeColour(isOpen ? "text" : "textMuted"));

    _unlockedBlock->SetActive(isOpen);
    _projectIncome->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(business.Proceeds(kind.SellPrice), false)));
    _projectTime->SetText(Localize("hours", kind.ConstructionTime));
    _cost->Object().SetActive(isOpen);
    // An item that is not selected is measured against its own cost, so nothing in it is marked as
    // lacking. Only the selected one is held against the stock.
    _cost->ShowCost(kind.Cost(), isSelected ? business.Stock() : kind.Cost());
    _notEnoughResourcesPanel->SetActive(isSelected && !business.Stock().Covers(kind.Cost()));
    _selected->SetActive(isSelected);

    _preunlockedBlock->SetActive(isNext);
    // Only the next kind has a condition to show; it is about selling the kind before it.
    if (isNext) ShowCondition(business, kind);
}

// Needs a Type of at least 1, because the condition names the kind at Type - 1.
void ConstructionProjectShopItem::ShowCondition(const ConstructionBusiness& business,
                                                const ConstructionProjectValues& kind) {
    // At least 1, so that the division below cannot be by zero. With 2 sold and 5 needed the text
    // is 2/5 and the bar stands at 0.4.
    const int needed = std::max(1, kind.CompletedPreviousToUnlock);
    const int sold = business.Row().ConditionCompletedProjects;
    _unlockCondition->SetText(Localize("construction_unlock_condition", Localize(KindAt(kind.Type - 1).Name)));
    _parts->SetText(FormatInvariant("{0}/{1}", sold, needed));
    _unlockProgress->SetValue(static_cast<double>(sold) / needed);
}

void NewConstructionScreen::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("constructionsList", _constructionsList);
    find("stock", _stock);
    find("startBuilding", _startBuilding);
    find("refillResources", _refillResources);
    _startBuilding->Clicked().Subscribe(this, &NewConstructionScreen::StartProject);
    find.OnClick("refillResources", this, &NewConstructionScreen::OpenRefillPopup);
}

std::shared_ptr<IBusiness> NewConstructionScreen::MakePrepared() const {
    return MakePreparedConstruction(UniqueProjectStatus::Offer);
}

void NewConstructionScreen::OnShown() {
    // Cleared before the list gets its source, because SetCell compares each kind with the
    // selection.
    _selectedProject = nullptr;
    _constructionsList->SetSource(*this);
}

int NewConstructionScreen::GetItemCount() {
    return static_cast<int>(Settings::ConstructionBuildings->projects.size());
}

void NewConstructionScreen::SetCell(SceneObject& cell, int index) {
    // The address of the entry in the settings serves as its identity: the selection is kept and
    // compared as a pointer, so the entries must stay in place while the screen uses them.
    const ConstructionProjectValues* kind = &KindAt(index);
    cell.Get<ConstructionProjectShopItem>()->ConfigureCell(*Business<ConstructionBusiness>(), *kind,
                                                           kind == _selectedProject, [this, kind] {
                                                               _selectedProject = kind;
                                                               MarkChanged();
                                                           });
}

void NewConstructionScreen::SetupView() {
    const ConstructionResources& stock = Business<ConstructionBusiness>()->Stock();
    // False while nothing is selected. The start button is then visible but disabled, and it gives
    // way to the refill button only when a selected kind costs more than the stock holds.
    const bool lacksResources = _selectedProject && !stock.Covers(_selectedProject->Cost());
    _stock->Show(stock);
    _startBuilding->SetInteractable(_selectedProject != nullptr);
    _startBuilding->Object().SetActive(!lacksResources);
    _refillResources->SetActive(lacksResources);
    // All cells are reloaded and not just the tapped one, since the item selected before has to
    // lose its mark and a changed stock alters what is lacking.
    for (int index = 0; index < _constructionsList->ItemCount(); ++index)
        _constructionsList->ReloadItem(index);
}

void NewConstructionScreen::StartProject() {
    // The selection is tested inside the action, so without one the company is not asked and the
    // action reports false.
    ScreenOpener::Of(*this).ActOnce(
        [this] { return _selectedProject && Business<ConstructionBusiness>()->StartProject(*_selectedProject); });
}

// Relies on a selection: SetupView shows the refill button only when a selected kind lacks
// resources.
void NewConstructionScreen::OpenRefillPopup() {
    const auto business = Business<ConstructionBusiness>();
    ScreenOf<RefillPopup>().Open(
        business, {.work = _selectedProject,
                   .start = [business, kind = _selectedProject] { return business->StartProject(*kind); },
                   .event = "building_project_started_with_refill_option",
                   .afterwards = [this] { ScreenOpener::Of(*this).GetBack(); }});
}

}  // namespace Korvane::Tessivar::Game
