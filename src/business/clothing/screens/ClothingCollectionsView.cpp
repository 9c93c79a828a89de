/*
 * Lists the running collections of a brand with their income, time left and progress, under a
 * total for all of them. SetupView stores a copy of the collections, and the list reads it back
 * through GetItemCount, SetCell and GetPicture. The copy therefore has to be renewed before the
 * list is told to reload.
 */
#include "business/clothing/screens/ClothingCollectionsView.h"

#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/ProfitText.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ClothingCollectionItem);
REGISTER_COMPONENT(ClothingCollectionsView);

namespace {

// A collection runs on when its trend has left the catalogue.
std::string PictureOf(const ClothingCollectionInfo& collection) {
    return ClothingCollectionData::Find(collection.Name) ? collection.Name : "clothes-rack";
}
std::string NameKeyOf(const ClothingCollectionInfo& collection) {
    // The name doubles as picture above and as localisation key here, so each use needs its own
    // fallback.
    return ClothingCollectionData::Find(collection.Name) ? collection.Name : "clothing_past_season";
}

}  // namespace

void ClothingCollectionItem::Bind(Binder& find) {
    find("picture", _picture);
    find("nameText", _nameText);
    find("incomeText", _incomeText);
    find("timeText", _timeText);
    find("progress", _progress);
}

void ClothingCollectionItem::SetValue(const ClothingCollectionInfo& collection, const ClothingBrandBusiness& brand) {
    _picture->SetPicture(PictureOf(collection));
    _nameText->SetKey(NameKeyOf(collection));
    // The text shows the hourly income with boosters, while the profit that goes along with it is
    // worked out with the brand's tax.
    const double income = brand.WithBoosters(collection.CollectionIncome());
    ShowCollectionIncome(*_incomeText, collection.Profit(*brand.Tax()),
                         Localize("income_hour_template", StringFormatter::FormatNumberMoney(income)));
    const TimeSpan left = TimeFormatter::GetRemainingTime(collection.EndTime);
    _timeText->SetText(StringFormatter::GetTimeLeftString(left));
    // The share of the duration that has passed: with a quarter of it left, the bar stands at 1 -
    // 0.25 = 0.75.
    _progress->SetValue(1 - left.TotalHours() / ClothingCollectionInfo::Duration.TotalHours());
}

void ClothingCollectionsView::Bind(Binder& find) {
    ClothingBrandScreen::Bind(find);
    find("collections", _list);
    find("totalIncome", _incomeText);
    find("collectionCountText", _collectionCountText);
    find("empty", _empty);
}

void ClothingCollectionsView::SetupView() {
    // Comes first, because GetItemCount and the cells below read this copy.
    _collections = Brand()->GetCollections();
    const double income = Brand()->GetCollectionsIncome();
    ShowProfitOrLoss(*_incomeText, income, StringFormatter::FormatNumberMoney(income));
    _collectionCountText->SetText(Localize("items_template", GetItemCount()));
    _empty->SetActive(_collections.empty());
    // A full reload is needed when the number of items has changed; otherwise the cells are
    // refilled one by one.
    if (_list->ItemCount() != GetItemCount()) return _list->Reload();
    for (int i = 0; i < GetItemCount(); ++i)
        _list->ReloadItem(i);
}

void ClothingCollectionsView::SetCell(SceneObject& cell, int index) {
    // The index is not checked here, so the list must stay below GetItemCount().
    cell.Get<ClothingCollectionItem>()->SetValue(_collections[static_cast<std::size_t>(index)], *Brand());
}

std::string ClothingCollectionsView::GetPicture(int index) {
    // Shares the helper with the cell, so both show the same picture, the fallback included.
    return PictureOf(_collections[static_cast<std::size_t>(index)]);
}

}  // namespace Korvane::Tessivar::Game
