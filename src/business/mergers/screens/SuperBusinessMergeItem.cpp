/*
 * Fills a card with what a super business requires and earns, and reports taps with its type.
 * `Setup` has to come first, as it stores the conditions that the other calls read and creates the
 * rows. Each check then walks rows and conditions side by side in one order. Badges take a
 * separate path: one call shows them and records the first kind of news as seen, while the second
 * kind waits for a frame in which the card is visible.
 */
#include "business/mergers/screens/SuperBusinessMergeItem.h"

#include "business/screens/BusinessLook.h"
#include "business/super/SuperBusinessValues.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/RectangleExtension.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(SuperBusinessMergeItem);

void SuperBusinessMergeItem::Bind(Binder& find) {
    find("picture", _picture);
    find("name", _name);
    find("potentialProfit", _potentialProfitText);
    find("arrow", _arrow);
    find("moreInfo", _moreInfoContent);
    find("about", _about);
    find("stages/value", _stages);
    find("firstProfit/value", _firstProfit);
    find("rows", _rows);
    find("row", _row);
    find("begin", _button);
    find("beginAsWell", _plainButton);
    find("badge", _notifyObject);
    find.OnClick("moreInfoButton", this, &SuperBusinessMergeItem::ToggleMoreInfo);
    // Both buttons do the same, and at most one is shown after a check.
    for (Button* button : {_button, _plainButton})
        button->Clicked().Subscribe(this, &SuperBusinessMergeItem::InvokeOnButtonClicked);
}

void SuperBusinessMergeItem::Setup(std::shared_ptr<const SuperBusinessConditionsContainer> conditions) {
    _conditions = std::move(conditions);
    GetBox().SetKind(BusinessLook::Colour(_conditions->businessType));
    _picture->SetPicture(_conditions->icon);
    _name->SetKey(_conditions->businessKey);
    _about->SetKey(_conditions->descriptionKey);
    // The order of the rows must match the walk in `CheckConditionsCompleted`. With two businesses
    // and one additional condition, rows 0 and 1 are the businesses, row 2 is the condition and
    // row 3 the investment.
    for (const auto& each : _conditions->businessConditionsList)
        AddRow(NameOf(each->businessType), each->icon, BusinessLook::Colour(each->businessType));
    // The unchecked cast requires each additional condition to be a `HoldingCondition`; with
    // another type the behaviour is undefined.
    for (const auto& each : _conditions->additionalConditions)
        AddRow(NameOf(each->RequirementType()), static_cast<const HoldingCondition&>(*each).icon, "textSecondary");
    AddRow("investment", "icon_coins", "accent");
}

void SuperBusinessMergeItem::AddRow(const std::string& name, const std::string& icon, const ThemeColour& colour) {
    SceneObject& row = _row->Copy(*_rows);
    row.SetName(name);
    row.SetActive(true);
    _requirements.push_back(row.Get<MergeRequirementView>());
    _requirements.back()->SetLook(icon, colour);
}

bool SuperBusinessMergeItem::CheckConditionsCompleted(bool isFirst) {
    DrawTexts();
    auto row = _requirements.begin();
    for (const auto& each : _conditions->businessConditionsList)
        (*row++)->Show(MergeRequirements::ProgressOf(*each));
    for (const auto& each : _conditions->additionalConditions)
        (*row++)->Show(MergeRequirements::ProgressOf(*each));
    // After both loops the iterator stands on the last row, the investment. It has no bars, and a
    // balance equal to the price already earns the check mark.
    const double price = _conditions->InvestmentsCondition.expectedInvestments;
    (*row)->Show({"investment", {}, BalanceCounter::Instance->Balance >= price},
                 StringFormatter::GetCurrencyFormatString(price, false));

    // Availability is asked for the requirements as a whole, not gathered from the rows above. The
    // window uses the result to find the first available card.
    const bool isAvailable = MergeRequirements::AreAllFulfilled(*_conditions);
    _button->Object().SetActive(isAvailable && isFirst);
    _plainButton->Object().SetActive(isAvailable && !isFirst);
    return isAvailable;
}

void SuperBusinessMergeItem::DrawTexts() {
    const SuperBusinessValues& values = SuperBusinessValues::Of(_conditions->businessType);
    // The upper figure is the profit at the last stage and the lower one that at stage 1, both for
    // the same capitalization.
    const double lastProfit = values.ProfitAt(values.MaxStage(), values.Capitalization);
    _potentialProfitText->SetText(
        Localization::Localize("up_to_per_hour", StringFormatter::GetCurrencyFormatString(lastProfit)));
    _stages->SetText(std::to_string(values.MaxStage()));
    _firstProfit->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(values.ProfitAt(1, values.Capitalization))));
}

void SuperBusinessMergeItem::SetUnfolded(bool isUnfolded) {
    _moreInfoContent->SetActive(isUnfolded);
    _arrow->GetBox().SetRotation(isUnfolded ? 180 : 0);
}

void SuperBusinessMergeItem::SetupNotifyStatus() {
    NotifierContainer& notifier = *BalanceCounter::Instance->NotifyContainer;
    const BusinessType type = _conditions->businessType;
    const NotifyInfo ready = notifier.GetBusinessMergesNotifyStatus(type);
    const NotifyInfo toOldPlayer = notifier.GetOldPlayerMergeNotifyStatus(type);
    _notifyObject->ShowNotifyStatus(ready + toOldPlayer);
    // The badge shows the sum of both kinds of news, but this kind is not yet recorded as seen:
    // the flag leaves that to `OnFrame`.
    _isNewsToOldPlayer = toOldPlayer.ShouldNotify;
    if (!ready.ShouldNotify) return;
    notifier.SetBusinessSeenStatus(type);
    // Raised only after the seen status is set, so that listeners find the new state.
    BalanceCounter::Instance->OnBusinessesUpdated.Raise();
}

void SuperBusinessMergeItem::OnFrame() {
    // The flag is tested first, which spares the visibility check in frames without such news.
    if (!_isNewsToOldPlayer || !IsVisibleFrom(Object())) return;
    // Cleared before the event, so that the news is recorded once for each time the flag is set.
    _isNewsToOldPlayer = false;
    BalanceCounter::Instance->NotifyContainer->SetMergeSeenStatusForOld(_conditions->businessType);
    BalanceCounter::Instance->OnBusinessesUpdated.Raise();
}

}  // namespace Korvane::Tessivar::Game
