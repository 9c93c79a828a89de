/*
 * Draws the profile of either the security or the staff of a residence, chosen by `_type`. `Open`
 * stores the type and presents the residence, and each redraw goes through `UpdateView`, which
 * picks the texts, fills the section of that personnel type and then shows one of three blocks:
 * offers, completion or a running expansion. Redraws also follow the global tick. Buying an offer
 * calls `Expand` on the shared personnel object, and the next redraw reads the resulting state
 * from there.
 */
#include "residence/screens/ResidenceWorkersProfileView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "residence/screens/ResidenceLook.h"
#include "residence/screens/ResidenceWidgets.h"
#include "shell/payment/WaitView.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ResidenceWorkersProfileView);

namespace {

/// A colour, and the keys of the texts.
struct PersonnelTheme {
    const char* colour;
    const char* title;
    const char* level;
    const char* description;
    const char* enhancement;
    const char* complete;
};

// Filled by position, and all the fields have the same type, so two swapped strings would still
// compile and show the wrong text.
constexpr PersonnelTheme SecurityTheme{
    "sky", "security", "security_level_des", "security_description", "security_enhancement", "security_is_complete"};
constexpr PersonnelTheme StaffTheme{
    "accent", "staff", "staff_level_des", "staff_description", "staff_enhancement", "staff_is_complete"};

}  // namespace

// A running expansion decides the picture. Otherwise the last entry whose level does not exceed
// the current one wins, so the list has to run from small to large. With entries of 1, 5 and 10
// and a level of 7, the picture is that of 5.
const std::string& ResidenceWorkersProfileView::PictureOf(const Personnel& personnel) {
    if (const PersonnelExpansionInfo* running = personnel.CurrentExpansionInfo()) return running->ImageName;
    // The fallback when the level is below that of every entry. The list must not be empty, as
    // `front` needs an element.
    const PersonnelExpansionInfo* largest = &personnel.ExpansionsInfo().front();
    for (const PersonnelExpansionInfo& expansion : personnel.ExpansionsInfo()) {
        if (expansion.Level <= personnel.Level()) largest = &expansion;
    }
    return largest->ImageName;
}

void ResidenceWorkersProfileView::Bind(Binder& find) {
    find("title", _title);
    find("levelName", _workersLevelText);
    find("level", _workersLevelValueText);
    find("description", _description);
    find("photo", _workersPhoto);
    find("securityInfo", _securityInfo);
    find("placedInVault/value", _placedInVaultText);
    find("limit/value", _limitText);
    find("staffInfo", _staffInfo);
    find("nextImprovement/name", _nextImprovementText);
    find("nextImprovement/value", _nextStaffLevelText);
    find("expansionBlock", _expansionBlock);
    find("enhancementTitle", _workersEnhancementTitle);
    find("offers[]", _offers);
    find("lines[]", _lines);
    find("complete", _complete);
    find("completeText", _completeText);
    find("inProgress", _expansionInProgress);
    find("runningName", _workersTitleText);
    find("runningLevels", _levelsGainedText);
    find("wait", _wait);
}

void ResidenceWorkersProfileView::Open(std::shared_ptr<Residence> residence, PersonnelType type) {
    // Stored before `Present`, so that any drawing from there on already uses the new type.
    _type = type;
    Present(std::move(residence));
}

void ResidenceWorkersProfileView::Follow() {
    ResidenceScreen::Follow();
    // The time left and the progress of a running expansion change without any action by the
    // player, so the tick has to trigger redraws.
    RedrawOn(BalanceCounter::Instance->OnGlobalTick);
}

void ResidenceWorkersProfileView::UpdateView() {
    // A shared pointer rather than a plain reference, because the offers' buy callbacks keep it
    // beyond this call.
    const std::shared_ptr<Personnel> personnel = _residence->Share(_residence->GetPersonnel(_type));
    const bool isSecurity = _type == PersonnelType::Security;
    const PersonnelTheme& theme = isSecurity ? SecurityTheme : StaffTheme;
    GetBox().SetKind(ThemeColour(theme.colour));
    _title->SetKey(theme.title);
    _workersLevelText->SetKey(theme.level);
    _description->SetKey(theme.description);
    _workersEnhancementTitle->SetKey(theme.enhancement);
    _workersLevelValueText->SetText(std::to_string(personnel->Level()));
    _workersPhoto->SetPicture(PictureOf(*personnel));
    _securityInfo->SetActive(isSecurity);
    _staffInfo->SetActive(!isSecurity);
    // Has to follow the two `SetActive` calls above, since `UpdateStaffView` may hide the staff
    // section again.
    isSecurity ? UpdateSecurityView() : UpdateStaffView();

    const PersonnelExpansionInfo* running = personnel->CurrentExpansionInfo();
    // Exactly one of the three blocks is active. A running expansion takes precedence, even if the
    // personnel already counts as complete.
    _expansionBlock->SetActive(!running && !personnel->IsComplete());
    _complete->SetActive(!running && personnel->IsComplete());
    _completeText->SetKey(theme.complete);
    _expansionInProgress->SetActive(running != nullptr);
    // Without a running expansion there is no name or level to read below, so the method ends with
    // the offers.
    if (!running) return ShowOffers(personnel);
    Wait& wait = personnel->Expansion();
    _workersTitleText->SetKey(running->Name);
    _levelsGainedText->SetText(Localize("levels_gained", running->Level));
    _wait->Show(wait.TimeLeft(), wait.Progress(), RewardOffer::ToSkip(wait));
}

void ResidenceWorkersProfileView::UpdateSecurityView() {
    const double placed = _residence->ResidenceVault().Cost();
    const double limit = _residence->ResidenceSecurity().Limit();
    // A vault that holds exactly the limit is not over it. With a limit of 500, a cost of 500
    // keeps the normal colour and 501 turns negative.
    const bool isOver = placed > limit;
    // Over the limit the sum goes through the money format instead of the shortened one, where a
    // small excess could look the same as the limit.
    _placedInVaultText->SetText(isOver ? StringFormatter::FormatNumberMoney(placed)
                                       : ResidenceLook::ShortAmount(placed));
    _placedInVaultText->SetColour(isOver ? "negative" : "text");
    _limitText->SetText(ResidenceLook::ShortAmount(limit));
}

void ResidenceWorkersProfileView::UpdateStaffView() {
    const auto forSale = _residence->Improvements().ForSale();
    // Leaves before `front` is called on an empty list, and hides the section, as there is no next
    // improvement to name.
    if (forSale.empty()) return _staffInfo->SetActive(false);
    _nextImprovementText->SetKey(forSale.front().NameCode);
    _nextStaffLevelText->SetText(Localize("staff_level_template", forSale.front().StaffCost));
    // The colour follows `CanBuy` for the whole improvement, not a comparison of staff levels made
    // here.
    _nextStaffLevelText->SetColour(_residence->Improvements().CanBuy(forSale.front()) ? "positive" : "text");
}

void ResidenceWorkersProfileView::ShowOffers(const std::shared_ptr<Personnel>& personnel) {
    for (std::size_t index = 0; index < _offers.size(); ++index) {
        // Offers and expansions are matched by position, so the layout must not hold more offers
        // than there are expansions.
        const PersonnelExpansionInfo& expansion = personnel->ExpansionsInfo()[index];
        const bool isWorthwhile = personnel->IsWorthwhile(expansion);
        _offers[index]->Object().SetActive(isWorthwhile);
        if (index > 0) _lines[index - 1]->SetActive(isWorthwhile);
        // Hidden offers are filled as well. The callback holds its own share of the personnel and
        // a copy of the type, so it depends neither on this screen nor on the loop variable.
        _offers[index]->Show(Localize(expansion.Name),
                             Localize("levels_gained", expansion.Level) + "\n" +
                                 StringFormatter::GetTimeLeftString(expansion.Duration()),
                             expansion.ImageName, {.price = expansion.Cost, .buy = [personnel, type = expansion.Type] {
                                                       personnel->Expand(type);
                                                   }});
    }
}

}  // namespace Korvane::Tessivar::Game
