/*
 * Keeps a chosen kind of well and a typed number in step with their price and volume, and buys
 * from them. The number lives in the input field alone; the texts are worked out from it at each
 * drawing. A tap on a card sets the kind and suggests a number, which typing or the maximum button
 * can replace. The purchase reads kind and number afresh when it is made.
 */
#include "business/oil_gas/NewWellsView.h"

#include "business/framework/BusinessAdverts.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(NewWellsView);

void NewWellsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("oilWells", _oilWells);
    find("gasWells", _gasWells);
    find("question", _question);
    find("quantity", _quantity);
    find("maxValuePcs", _maxValuePcs);
    find("missingWells/value", _missingWells);
    find("addedVolume/value", _addedVolume);
    find("totalInvestments/value", _totalInvestments);
    find("addNewWells", _addNewWells);
    find.OnClick("maxValue", [this] { SetCount(MaxCount()); });
}

void NewWellsView::Follow() {
    BusinessScreen::Follow();
    // Typing touches only the field, so price, volume and offer depend on this event to follow it.
    RedrawOn(_quantity->Changed());
}

void NewWellsView::Select(std::optional<WellsType> type) {
    _selectedWell = type;
    SetCount(type ? Business<OilGasBusiness>()->MissingWells(*type) : 0);
    // The text may stay the same when the kind changes: three missing oil wells and three missing
    // gas wells both give "3". The cards and the price still have to be redrawn.
    MarkChanged();
}

double NewWellsView::MaxCount() const {
    return _selectedWell ? Business<OilGasBusiness>()->GetMaxWellBuyCount(*_selectedWell) : 0;
}

void NewWellsView::SetCount(double count) {
    // Zero or less empties the field, which `Count()` reads back as 0.
    _quantity->SetText(count > 0 ? StringFormatter::FormatNumber(count, "") : "");
}

void NewWellsView::ShowCard(CatalogueCard& card, WellsType type) {
    const WellValues& well = OilGasBusiness::Values().Of(type);
    card.Show({.name = Localize(type == WellsType::OilWells ? "oil_well" : "gas_well"),
               .caption = Localize("extra_per_day"),
               .picture = WellsLook::Picture(type, *Business<OilGasBusiness>()),
               .price = well.WellPrice},
              "+ " + WellsLook::Volume(type, well.WellProduction, 0), _selectedWell == type,
              [this, type] { Select(type); });
}

void NewWellsView::SetupView() {
    const auto company = Business<OilGasBusiness>();
    ShowCard(*_oilWells, WellsType::OilWells);
    ShowCard(*_gasWells, WellsType::GasWells);
    _question->SetKey(_selectedWell ? "how_many_wells" : "choose_oil_or_gas");
    _maxValuePcs->SetKey("lot_pieces", {StringFormatter::FormatNumber(MaxCount())});

    double price = 0;
    std::string volume = "0";
    std::string missing = "–";
    bool isUseful = false;
    if (_selectedWell) {
        const WellsType type = *_selectedWell;
        price = OilGasBusiness::GetWellsPrice(type, Count());
        volume = WellsLook::Volume(type, Count() * OilGasBusiness::Values().Of(type).WellProduction, 0);
        missing = StringFormatter::FormatNumber(company->MissingWells(type));
        // The offer needs at least one well and no more than are useful: with 5 useful ones, 1 to
        // 5 pass, while 0 and 6 do not.
        isUseful = Count() > 0 && Count() <= company->UsefulWells(type);
    }
    _missingWells->SetText(missing);
    _addedVolume->SetText(volume);
    _totalInvestments->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(price)));
    _quantity->SetInteractable(_selectedWell.has_value());
    // The field is marked against the most that can be bought, a separate limit from the useful
    // number that decides on the offer. With nothing chosen both sides are 0, so nothing is
    // refused.
    _quantity->SetRefused(Count() > MaxCount());
    _addNewWells->SetOffer(
        {.price = price, .isPossible = isUseful, .buy = [this] { AddNewWells(); }, .offersTopUp = true});
}

void NewWellsView::AddNewWells() {
    ScreenOpener::Of(*this).ActOnce([this] {
        // The kind is tested before it is dereferenced, and a failed purchase returns before the
        // advert.
        if (!_selectedWell || !Business<OilGasBusiness>()->BuyWells(*_selectedWell, Count())) return false;
        BusinessAdverts::ShowInterstitial("InterstitialBusOilGasBuyWells");
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
