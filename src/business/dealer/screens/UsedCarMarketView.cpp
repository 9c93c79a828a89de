/*
 * Shows the market's cars that fit the dealer's specialization, narrowed by a favourites switch
 * and a search by title. Input handlers only set the controls and call `FilterChanged`; the
 * filtering itself happens in `SetupView`, which stores its result in `_shown`. The list then
 * reads that snapshot through `GetItemCount`, `SetCell` and `GetPicture`, so an index means a
 * place in `_shown` and not in the market.
 */
#include "business/dealer/screens/UsedCarMarketView.h"

#include "business/dealer/screens/CarBuyView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Culture.h"
#include "shell/exhibits/ExhibitCell.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(UsedCarMarketView);

void UsedCarMarketView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    find("cars", _list);
    find("all", _allButton);
    find("favorites", _favoritesButton);
    find("search", _searchButton);
    find("nameInput", _nameInput);
    find("empty", _empty);
    find("empty/text", _emptyText);
    find.OnClick("search", this, &UsedCarMarketView::ActivateSearch);
    find.OnClick("cross", this, &UsedCarMarketView::CrossClicked);
    // The two are one switch: a tap on either throws it.
    _allButton->Changed().Subscribe([this](bool isOn) { ShowFavorites(!isOn); });
    _favoritesButton->Changed().Subscribe(this, &UsedCarMarketView::ShowFavorites);
}

void UsedCarMarketView::Follow() {
    CarDealerScreen::Follow();
    UsedCarMarket& market = Dealer()->Market();
    RedrawOn(market.OnCarMarketChanged, market.OnCarDataChanged);
    WhileShown(_nameInput->Changed(), &UsedCarMarketView::FilterChanged);
    // The filters are put back after this, and `ShowFavorites` comes last because it ends in
    // `FilterChanged`, which asks for a reset of the list.
    if (market.UsedCars().empty()) Dealer()->RefreshUsedCarMarket();
    _nameInput->SetTextSilently("");
    ShowSearch(false);
    ShowFavorites(false);
}

// Sets both toggles to opposite states, silently, since their handlers lead back here. A tap that
// turns `all` off arrives as `isOn` false and so becomes `ShowFavorites(true)`.
void UsedCarMarketView::ShowFavorites(bool onlyFavorites) {
    _allButton->SetOnSilently(!onlyFavorites);
    _favoritesButton->SetOnSilently(onlyFavorites);
    FilterChanged();
}

void UsedCarMarketView::ShowSearch(bool isOpen) {
    _nameInput->Object().SetActive(isOpen);
    _searchButton->SetActive(!isOpen);
}

void UsedCarMarketView::ActivateSearch() {
    ShowSearch(true);
    _nameInput->Select();
}

// Works in two steps: with text in the field a tap clears it and leaves the field open, and a tap
// on the empty field closes it.
void UsedCarMarketView::CrossClicked() {
    if (_nameInput->Text().empty()) return ShowSearch(false);
    _nameInput->SetText("");
}

void UsedCarMarketView::FilterChanged() {
    _needReset = true;
    MarkChanged();
}

std::vector<UsedCarMarketView::Entry> UsedCarMarketView::FilterCars() const {
    const auto dealer = Dealer();
    const Culture culture = Culture::Current();
    // Both the search and the titles are put in upper case by the same culture, so case does not
    // matter. An empty search lets every title pass.
    const std::string wanted = culture.ToUpper(_nameInput->Text());
    std::vector<Entry> entries;
    for (const auto& card : dealer->Market().UsedCars()) {
        const UsedCar::DataTable& row = card->Row();
        if (row.Specialization != dealer->Row().Specialization) continue;
        if (_favoritesButton->IsOn() && !row.IsFavorite) continue;
        if (!wanted.empty() && culture.ToUpper(row.Title).find(wanted) == std::string::npos) continue;
        // The flags are copied because the card is shared: comparing pointers alone would not show
        // that its row has changed.
        entries.push_back({card, row.IsFavorite, row.IsDiagnosed, IsTooDear(row.BuyPrice)});
    }
    return entries;
}

void UsedCarMarketView::SetupView() {
    std::vector<Entry> entries = FilterCars();
    _empty->SetActive(entries.empty());
    // The favourites message is for an empty list without a search; with text typed in, the search
    // is named as the cause even among favourites.
    _emptyText->SetKey(_favoritesButton->IsOn() && _nameInput->Text().empty() ? "no_favorite_cars" : "no_cars_found");
    // An unchanged result leaves the list alone, unless a filter was touched. `_shown` must be
    // replaced before `Reload`, as the list takes its count and cells from it, and `std::exchange`
    // hands over the reset request while clearing it for the next drawing.
    if (!_needReset && entries == _shown) return;
    _shown = std::move(entries);
    _list->Reload(std::exchange(_needReset, false));
}

void UsedCarMarketView::SetCell(SceneObject& cell, int index) {
    const Entry& entry = _shown[static_cast<std::size_t>(index)];
    const UsedCar::DataTable& row = entry.card->Row();
    Exhibit exhibit = ExhibitOf(row);
    exhibit.detail = Localization::Localize("price_when_new", WholeAmount(row.Price));
    exhibit.price = StringFormatter::GetCurrencyFormatString(row.BuyPrice);
    exhibit.isTooDear = entry.isTooDear;
    exhibit.isMarked = entry.isFavorite;
    exhibit.open = [dealer = Dealer(), card = entry.card] { ScreenOf<CarBuyView>().OpenCarBuyView(dealer, card); };
    cell.Get<ExhibitCell>()->Show(exhibit);
    cell.Find("condition")->Get<CarConditionSlider>()->SetupBounds(entry.card->AverageBounds());
}

std::string UsedCarMarketView::GetPicture(int index) {
    return ExhibitOf(_shown[static_cast<std::size_t>(index)].card->Row()).picture;
}

}  // namespace Korvane::Tessivar::Game
