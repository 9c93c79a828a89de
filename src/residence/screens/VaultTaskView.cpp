/*
 * Shows the current task of a resource and carries it out. `Show` reads the task anew on each call
 * and decides which blocks are visible, then fills the payment and business parts where they
 * apply. Both the pay offer and `Execute` act on the task that was last shown, so `Show` has to
 * run before either is used.
 */
#include "residence/screens/VaultTaskView.h"

#include "business/screens/BusinessItem.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "residence/screens/ResidenceWidgets.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(VaultTaskView);

void VaultTaskView::Bind(Binder& find) {
    find("description", _expansionDescription);
    find("terms", _terms);
    find("costs/value", _costsText);
    find("leadTime/value", _leadTime);
    find("businessBlock", _businessBlock);
    find("businessTitle", _businessTaskTitle);
    find("businessDescription", _businessTaskDescription);
    find("business", _businessItem);
    find("conditions", _conditions);
    find("pay", _pay);
    find("wait", _wait);
}

void VaultTaskView::Show(std::shared_ptr<PreciousResource> resource) {
    _resource = std::move(resource);
    // A plain pointer that owns nothing: the task belongs to its stage, and `_resource` keeps the
    // resource alive meanwhile.
    _task = _resource->CurrentStage().Task.get();
    const TypicalResourceTaskInfo* terms = _task->PayTerms();
    const bool isRunning = _resource->TaskWait().IsRunning();
    const bool needsBusiness = _task->Type() == ResourceTaskType::UniqueWithBusiness;
    const std::shared_ptr<IBusiness> business = _task->SuitableBusiness();
    // A suitable business replaces the list of conditions, so the list is left empty and its row
    // hidden.
    const ResidenceConditions conditions = business ? ResidenceConditions() : _task->Conditions();

    _expansionDescription->SetKey(_task->DescriptionKey());
    _conditions->Show(conditions);
    _conditions->Object().SetActive(!conditions.empty());
    _terms->SetActive(terms != nullptr);
    _businessBlock->SetActive(needsBusiness);
    // Paying gives way to waiting: with terms and no running wait the button shows, and once the
    // wait runs only the wait does.
    _pay->Object().SetActive(terms && !isRunning);
    _wait->Object().SetActive(isRunning);
    if (terms) ShowPayTask(*terms);
    if (needsBusiness) ShowBusinessTask(business);
}

void VaultTaskView::ShowPayTask(const TypicalResourceTaskInfo& terms) {
    Wait& wait = _resource->TaskWait();
    _costsText->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(terms.Cost)));
    _leadTime->SetText(StringFormatter::GetTimeLeftString(terms.Duration()));
    // The callback keeps its own hold on the resource and on this task, so a purchase goes to what
    // was on screen when the offer was made.
    _pay->SetOffer({.price = terms.Cost, .buy = [resource = _resource, task = _task] { resource->Execute(*task); }});
    _wait->Show(wait.TimeLeft(), wait.Progress(), RewardOffer::ToSkip(wait));
}

void VaultTaskView::ShowBusinessTask(const std::shared_ptr<IBusiness>& business) {
    const bool isClub = _resource->Type() == ResourceType::Silver;
    const char* lacking = isClub ? "first_in_super_league_task" : "not_right_business";
    _businessTaskTitle->SetKey(isClub ? "vault_football_club" : "businesses_for_transfer");
    // Silver shows a text in both cases, completed or lacking. Other resources show one only while
    // no business fits, so the completed key set for them stays hidden.
    _businessTaskDescription->SetKey(business ? "first_in_super_league_completed_task" : lacking);
    _businessTaskDescription->Object().SetActive(isClub || !business);
    // `Show` runs each second, so the item is set up only when the business differs from the one
    // it already holds.
    if (business && business != _businessItem->Business()) _businessItem->SetupItem(business);
    _businessItem->Object().SetActive(business != nullptr);
}

void VaultTaskView::Execute() {
    _resource->Execute(*_task);
}

}  // namespace Korvane::Tessivar::Game
