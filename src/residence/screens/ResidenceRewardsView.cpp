/*
 * Lists the rewards with their status and shows one of them with its conditions and buttons.
 * StatusOf gives both screens the same wording and colour, so they agree on a reward. The list
 * passes a reward by reference to RewardProfileView::Open, which keeps its address. One reward,
 * the unique card, is switched on and off, while the others are received once through Deal.
 */
#include "residence/screens/ResidenceRewardsView.h"

#include "engine/scene/ComponentTypes.h"
#include "residence/ResidenceRewards.h"
#include "residence/screens/ResidenceWidgets.h"
#include "shell/exhibits/ExhibitList.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ResidenceRewardsView);
REGISTER_COMPONENT(RewardProfileView);

namespace {

// Holds a text key and the name of a theme colour, both as string literals, so the pointers stay
// valid.
struct RewardStatus {
    const char* key;
    const char* colour;
};

// The order matters: a received reward whose conditions still hold has to read as received, not as
// ready.
RewardStatus StatusOf(const ResidenceReward& reward) {
    if (reward.IsActivated()) return {"received", "positive"};
    if (reward.CanBeActivated()) return {"conditions_met", "accent"};
    return {"conditions_not_met", "textMuted"};
}

}  // namespace

void ResidenceRewardsView::Bind(Binder& find) {
    find("rewards", _rewards);
}

void ResidenceRewardsView::UpdateView() {
    Exhibits cells;
    for (const ResidenceReward& reward : ResidenceRewards::Rewards()) {
        const RewardStatus status = StatusOf(reward);
        // The record and the callback keep the address of the reward, so the list of rewards has
        // to outlive the cells. The picture is the first image, so a reward needs at least one.
        cells.push_back({.record = &reward,
                         .name = Localize(reward.Info().NameCode),
                         .detail = Localize(status.key),
                         .picture = reward.Info().ImageNames.front(),
                         .colour = status.colour,
                         .open = [&reward] { Screen<RewardProfileView>().Open(reward); }});
    }
    _rewards->Show(std::move(cells));
}

void RewardProfileView::Bind(Binder& find) {
    find("photos[]", _photos);
    find("name", _title);
    find("status", _statusText);
    find("description", _descriptionText);
    find("conditions", _conditions);
    find("receive", _receiveButton);
    find("use", _useButton);
    find("notUse", _notUseButton);
    // Receiving goes through Deal and so closes the screen on success. The two card buttons below
    // call UseUniqueCard directly and do not close it.
    find.OnClick("receive", [this] { Deal([this] { return _reward->Activate(); }); });
    find.OnClick("use", [] { ResidenceRewards::UseUniqueCard(true); });
    find.OnClick("notUse", [] { ResidenceRewards::UseUniqueCard(false); });
}

void RewardProfileView::Open(const ResidenceReward& reward) {
    _reward = &reward;
    // This may pass null, which does no harm because UpdateView reads only the reward.
    Present(Residence::Owned());
}

void RewardProfileView::OpenPrepared() {
    Open(ResidenceRewards::EverythingBoughtReward());
}

void RewardProfileView::UpdateView() {
    const RewardInfo& info = _reward->Info();
    for (std::size_t index = 0; index < _photos.size(); ++index) {
        // With three photo widgets and one image, the first is shown and the other two are hidden.
        // Images beyond the number of widgets are left out.
        const bool isUsed = index < info.ImageNames.size();
        if (isUsed) _photos[index]->SetPicture(info.ImageNames[index]);
        _photos[index]->Object().SetActive(isUsed);
    }
    const RewardStatus status = StatusOf(*_reward);
    _title->SetKey(info.NameCode);
    _descriptionText->SetKey(info.DescriptionCode);
    _statusText->SetKey(status.key);
    _statusText->SetColour(status.colour);
    _conditions->Show(_reward->Conditions());

    // The card is recognised by address, so the reward must be the object that ResidenceRewards
    // holds.
    const bool isCard = _reward == &ResidenceRewards::EverythingBoughtReward();
    const bool isCardUsed = isCard && _reward->IsActivated() && ResidenceRewards::IsUniqueCardUsed();
    // One button is visible in each case: "receive" for an ordinary reward, "use" for a card not
    // in use, "notUse" for a card in use.
    _receiveButton->Object().SetActive(!isCard);
    _receiveButton->SetInteractable(_reward->IsWaiting());
    _useButton->Object().SetActive(isCard && !isCardUsed);
    // An activated card stays available, so the player can put it away and use it again.
    _useButton->SetInteractable(_reward->CanBeActivated() || _reward->IsActivated());
    _notUseButton->Object().SetActive(isCardUsed);
}

}  // namespace Korvane::Tessivar::Game
