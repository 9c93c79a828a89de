/*
 * Fills the screen that sums up a launched collection: its picture, a verdict, one row per chosen
 * parameter and the profit. Bind has to find the widgets before SetupView can fill them from the
 * collection and the brand's tax. Each row then works out by itself how the player's choice
 * compares with the best one. The haptic pulse waits for the end of the opening transition, and
 * the done button shows an interstitial.
 */
#include "business/clothing/screens/ClothingCollectionDoneView.h"

#include "business/framework/BusinessAdverts.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "shell/phone/HapticService.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingResultItem);
REGISTER_COMPONENT(ClothingCollectionDoneView);

namespace {

// By `CollectionConfiguratorResult`.
constexpr const char* Colours[] = {"positive", "warning", "negative"};
// Both arrays are indexed by the number of the result, so their order must follow the enum, and a
// new result needs an entry in each.
constexpr const char* Smiles[] = {"icon_laugh", "icon_meh", "icon_frown"};

/// As a localisation key.
const char* VerdictOn(const ClothingBrandCollection& collection, double profit) {
    // Perfection wins whatever the profit is. Otherwise a profit of exactly 0 counts as poor.
    if (collection.IsPerfect()) return "clothing_verdict_perfect";
    return profit > 0 ? "clothing_verdict_good" : "clothing_verdict_poor";
}

}  // namespace

void ClothingResultItem::Bind(Binder& find) {
    find("smile", _smile);
    find("selectedText", _selectedText);
    find("bestText", _bestText);
    find("best", _best);
    find("checkMark", _checkMark);
}

void ClothingResultItem::Set(const ClothingBrandCollection& collection, CollectionParameters parameter) {
    const CollectionConfiguratorResult result = collection.GetSelectionResult(parameter);
    GetBox().SetKind(ThemeColour(Colours[static_cast<int>(result)]));
    _smile->SetPicture(Smiles[static_cast<int>(result)]);
    _selectedText->SetKey(GetParameterString(parameter, collection.Selected(parameter)));
    _bestText->SetKey(GetParameterString(parameter, collection.Data().WishFor(parameter).best));
    // Just one of the two marks is active: the check mark when the choice was the best, the best
    // alternative when it was not.
    _checkMark->SetActive(result == CollectionConfiguratorResult::Best);
    _best->SetActive(result != CollectionConfiguratorResult::Best);
}

void ClothingCollectionDoneView::Bind(Binder& find) {
    ClothingCollectionScreen::Bind(find);
    find("picture", _picture);
    find("verdict", _verdict);
    // SetupView picks a row by IndexOf(parameter), so these ids must stand in the order of those
    // indices.
    for (std::size_t i = 0; const char* id : {"style", "material", "pricing", "audience"})
        find(id, _results[i++]);
    find("profit", _profit);
    find.OnClick("done", this, &ClothingCollectionDoneView::Close);
}

void ClothingCollectionDoneView::Follow() {
    ClothingCollectionScreen::Follow();
    WhileShown(ScreenOpener::Of(*this).onGetForwardEnd, &ClothingCollectionDoneView::PlayHaptic);
}

void ClothingCollectionDoneView::SetupView() {
    const ClothingBrandCollection& collection = *Collection();
    // One figure feeds both the verdict and the profit label, so the two cannot disagree.
    const double profit = collection.Profit(*Brand()->Tax());
    _picture->SetPicture(collection.Data().Name);
    _verdict->SetKey(VerdictOn(collection, profit));
    for (const CollectionParameters parameter : AllCollectionParameters)
        _results[IndexOf(parameter)]->Set(collection, parameter);
    ShowCollectionIncome(*_profit, profit, StringFormatter::FormatNumberMoney(profit));
}

void ClothingCollectionDoneView::PlayHaptic() {
    // Without a haptic service the screen works on silently.
    if (auto* haptic = Services::GameServices::Get<Services::HapticService>()) haptic->PlaySuccess();
}

void ClothingCollectionDoneView::Close() {
    ScreenOpener::Of(*this).ActOnce([] {
        BusinessAdverts::ShowInterstitial("InterstitialBusBrandStartCollection");
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
