/*
 * Has the player choose the four parameters of a collection before its budget. Each
 * `ClothingParameterView` writes its choice into the shared `ClothingBrandCollection` rather than
 * keeping it, and the collection's `OnSelected` makes the whole screen redraw. `SetupView` then
 * shows the parameters again and enables the way to the budget once all are selected. The expert,
 * behind a reward button, selects the best value through the same collection.
 */
#include "business/clothing/screens/ClothingCollectionConfiguratorView.h"

#include "business/clothing/screens/ClothingCollectionBudgetPopup.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingParameterView);
REGISTER_COMPONENT(ClothingCollectionConfiguratorView);

namespace {

// The lambdas hold the shared pointer by value, so the collection stays alive for a grant that
// arrives late. Once the best value is selected, the offer is no longer possible.
RewardOffer ExpertOffer(const std::shared_ptr<ClothingBrandCollection>& collection, CollectionParameters parameter) {
    return {
        .placement = "RewardedBusBrandExpertAssit",
        .ticketPlacement = "BusBrandExpertAssit",
        .isPossible = [=] { return !collection->IsSelectedBest(parameter); },
        .grant =
            [=] {
                collection->SelectRight(parameter);
                return true;
            },
        .afterwards =
            [] { Services::FirebaseService::SendSimpleMessageToAll("clothing_brand_rewarded_expert_assist_used"); }};
}

}  // namespace

void ClothingParameterView::Bind(Binder& find) {
    find("checkMark", _checkMark);
    find("values", _values);
    find("expert", _expert);
    find("expertName", _expertName);
    find("expertChoice", _expertChoice);
    _values->Changed().Subscribe(this, &ClothingParameterView::Select);
}

void ClothingParameterView::Show(std::shared_ptr<ClothingBrandCollection> collection, CollectionParameters parameter) {
    _collection = std::move(collection);
    _parameter = parameter;
    _expert->SetOffer(ExpertOffer(_collection, parameter));
    Redraw();
}

void ClothingParameterView::Follow() {
    RedrawOn(_expert->OnOfferChanged);
}

void ClothingParameterView::Redraw() {
    // A redraw can come before the first `Show`, when there is no collection yet.
    if (!_collection) return;
    const int value = _collection->Selected(_parameter);
    const bool isExpertChoice = _collection->IsSelectedBest(_parameter);
    _checkMark->SetChecked(value != 0);
    // Values count from 1 and toggles from 0, and a value of 0 means nothing is chosen: value 3
    // selects toggle 2, and 0 gives -1. Silent, so that drawing does not call `Select`.
    _values->SelectSilently(value - 1);
    // Locked whoever found the best value, the player or the expert.
    for (Toggle* toggle : _values->Toggles())
        toggle->SetInteractable(!isExpertChoice);
    _expertName->SetActive(_expert->IsOffered());
    _expertChoice->SetActive(isExpertChoice);
}

void ClothingCollectionConfiguratorView::Bind(Binder& find) {
    ClothingCollectionScreen::Bind(find);
    find("title", _title);
    find("picture", _picture);
    // The ids must stand in the order of `IndexOf`, by which `SetupView` finds the view of a
    // parameter.
    for (std::size_t i = 0; const char* id : {"style", "material", "pricing", "audience"})
        find(id, _parameters[i++]);
    find("nextButton", _nextButton);
    _nextButton->Clicked().Subscribe(this, [this] { GoOnTo<ClothingCollectionBudgetPopup>(); });
}

void ClothingCollectionConfiguratorView::Follow() {
    ClothingCollectionScreen::Follow();
    RedrawOn(Collection()->OnSelected);
}

void ClothingCollectionConfiguratorView::SetupView() {
    _title->SetKey(Collection()->Data().Name);
    _picture->SetPicture(Collection()->Data().Name);
    for (const CollectionParameters parameter : AllCollectionParameters)
        _parameters[IndexOf(parameter)]->Show(Collection(), parameter);
    _nextButton->SetInteractable(Collection()->IsAllSelected());
}

}  // namespace Korvane::Tessivar::Game
