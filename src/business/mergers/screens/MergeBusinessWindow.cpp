/*
 * Builds a card for each configured super business and keeps the cards in step with the economy.
 * They are copied from a template once, on creation, and afterwards only folded, redrawn and given
 * their badges. A tap on a card's button arrives as a business type, from which a merger is begun
 * and handed to the confirm screen.
 */
#include "business/mergers/screens/MergeBusinessWindow.h"

#include "business/mergers/screens/MergeSteps.h"
#include "business/mergers/screens/SuperBusinessMergeItem.h"
#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(MergeBusinessWindow);

void MergeBusinessWindow::Bind(Binder& find) {
    find("items", _items);
    find("item", _item);
}

void MergeBusinessWindow::OnCreated() {
    for (const auto& conditions : Settings::SuperBusinessConditions->MergeBusinesses()) {
        SceneObject& object = _item->Copy(*_items);
        object.SetName(NameOf(conditions->businessType));
        object.SetActive(true);
        auto& item = *_businessMerges.emplace_back(object.Get<SuperBusinessMergeItem>());
        item.Setup(conditions);
        item.OnButtonClicked.Subscribe(this, &MergeBusinessWindow::OpenConfirmScreen);
    }
}

void MergeBusinessWindow::OnShown() {
    for (SuperBusinessMergeItem* item : _businessMerges)
        item->Fold();
    SetupNotifyStatus();
}

void MergeBusinessWindow::SetupNotifyStatus() {
    for (SuperBusinessMergeItem* item : _businessMerges)
        item->SetupNotifyStatus();
}

void MergeBusinessWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    // The markets move without a word to the economy.
    RedrawOn(economy.OnBalanceChanged, economy.OnBusinessesUpdated, economy.OnGlobalTick);
}

void MergeBusinessWindow::Redraw() {
    // The flag drops at the first available card: if the second and third are available, the
    // second is asked with true and the third with false.
    bool isFirst = true;
    for (SuperBusinessMergeItem* item : _businessMerges) {
        if (item->CheckConditionsCompleted(isFirst)) isFirst = false;
    }
}

void MergeBusinessWindow::OpenConfirmScreen(BusinessType type) {
    const std::shared_ptr<Merger> merger = Merger::Begin(type);
    // The requirements may have changed since the button was drawn; without a merger no screen
    // opens.
    if (!merger) return;
    SetupNotifyStatus();
    ScreenOf<MergeConfirmView>().Open(merger);
}

}  // namespace Korvane::Tessivar::Game
