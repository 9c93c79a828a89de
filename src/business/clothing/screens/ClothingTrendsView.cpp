/*
 * Shows the offer slots of a brand, each with either its trend and budget limits or the time until
 * the next offer. Bind creates the rows in the order of the brand's slots, and SetupView relies on
 * that order when it refills them. A click reads the offer again and opens the trend's details.
 */
#include "business/clothing/screens/ClothingTrendsView.h"

#include "business/clothing/screens/ClothingTrendInfoView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingTrendItem);
REGISTER_COMPONENT(ClothingTrendsView);

void ClothingTrendItem::Bind(Binder& find) {
    find("available", _available);
    find("locked", _locked);
    find("picture", _picture);
    find("name", _name);
    find("description", _description);
    find("least/value", _least);
    find("most/value", _most);
    find("timeLeft", _timeLeft);
}

void ClothingTrendItem::Show(const ClothingBrandBusiness& brand, int slot) {
    const std::optional<ClothingCollectionInfo> offer = brand.GetOffer(slot);
    // This and the locked part are opposites, so one of them is active at a time.
    _available->Object().SetActive(offer.has_value());
    _locked->SetActive(!offer);
    // Without an offer only the countdown is written, and the trend widgets keep what they last
    // showed.
    if (!offer) return _timeLeft->SetText(StringFormatter::GetTimeLeftString(brand.GetSlotRemainingTime(slot), true));

    const ClothingCollectionData& trend = *ClothingCollectionData::Find(offer->Name);
    _picture->SetPicture(trend.Name);
    _name->SetKey(trend.Name);
    _description->SetKey(trend.Desc);
    _least->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(offer->BudgetMin)));
    _most->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(offer->BudgetMax)));
}

void ClothingTrendsView::Bind(Binder& find) {
    ClothingBrandScreen::Bind(find);
    for (const int slot : ClothingBrandBusiness::Slots) {
        // The new entry starts as null and is filled through the reference at once, before another
        // entry can move the vector's storage.
        find("slot" + std::to_string(slot), _slots.emplace_back());
        // Clicked() goes through the item's own button, so the item must be bound by now. The slot
        // is captured by value because it changes with each round.
        _slots.back()->Clicked().Subscribe(this, [this, slot] { OpenCollectionInfo(slot); });
    }
}

void ClothingTrendsView::SetupView() {
    for (std::size_t i = 0; i < _slots.size(); ++i)
        _slots[i]->Show(*Brand(), ClothingBrandBusiness::Slots[i]);
}

void ClothingTrendsView::OpenCollectionInfo(int slot) {
    const std::optional<ClothingCollectionInfo> offer = Brand()->GetOffer(slot);
    // The offer may have gone since the row was last filled.
    if (!offer) return;
    ScreenOf<ClothingTrendInfoView>().SetView(Brand(), std::make_shared<ClothingBrandCollection>(*offer));
}

}  // namespace Korvane::Tessivar::Game
