/*
 * Fills the profile tab from the game's managers and opens other screens from its blocks. Binding
 * finds the parts once; after that, changes of balance, profile or items and the global tick lead
 * to a redraw, which refreshes every block from current state. The rich list takes a second,
 * delayed step, because noting a new place may open a magazine cover over the tab.
 */
#include "possessions/profile/ProfileWindow.h"

#include "core/BalanceCounter.h"
#include "core/SharedRemoteValues.h"
#include "core/config/RecordSearch.h"
#include "daily/DailyChallengeController.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "markets/taxes/TaxesManager.h"
#include "online/FirebaseService.h"
#include "possessions/Items.h"
#include "possessions/rich_list/MagazinePopup.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/GameScene.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ProfileWindow);

namespace {

// The handler keeps the bare pointer to the screen name, so callers must pass a string that
// outlives the button, as the literals here do.
void OpenOnClick(Binder& find, std::string_view id, const char* screen) {
    find.OnClick(id, [screen] { ScreenManager::Instance->Open(screen); });
}

int PlayerPlace() {
    return RichList::PlaceOf(BalanceCounter::Instance->GetFortune());
}

}  // namespace

void ProfileWindow::Bind(Binder& find) {
    find("insignias", _insigniaBlock);
    find("insigniaSlots[]", _insigniaSlots);
    find("ratingPosition", _ratingPosition);
    find("forbesDescription", _forbesDescription);
    find("forbesBadge", _forbesNotify);
    find("centralBank", _centralBank);
    find("centralBank/badge", _taxesNotify);
    find("payAllTaxes", _payTaxesButton);
    find("dailyTasks/detail", _completedText);
    find("dailyTasks/badge", _dailyNotify);
    find("links", _links);
    _car.Bind(find, "car", "GarageWindow");
    _aircraft.Bind(find, "aircraft", "HangarWindow");
    OpenOnClick(find, "insignias", "InsigniasView");
    OpenOnClick(find, "richList", "ForbesListView");
    OpenOnClick(find, "centralBank", "CentralBankWindow");
    OpenOnClick(find, "dailyTasks", "DailyChallengeWindow");
    OpenOnClick(find, "help", "HelpScreen");
    OpenOnClick(find, "clearProgress", "ClearProgressView");
}

void ProfileWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(economy.OnBalanceChanged, economy.OnGlobalTick, economy.OnProfileUpdated,
             Items::Instance().OnItemsChanged);
}

void ProfileWindow::OnShown() {
    Services::FirebaseService::SendSimpleMessageToAllOnce("first_profile_tab_open");
}

void ProfileWindow::Redraw() {
    SetInsigniaBlock();
    SetPrimaryVehicles();
    UpdateTaxesView();
    UpdateDailyTasksView();
    DefinePlayerPlace();
    _forbesNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetForbesNotifyInfo());
    // Read again on each redraw, so a changed remote value shows or hides the links without a new
    // binding.
    _links->SetActive(Services::Remote::AppStore.Get() == 1);
}

void ProfileWindow::SetInsigniaBlock() {
    bool wearsAny = false;
    // Slots are matched by number, not by list order, so a gap stays a gap: with insignias in
    // slots 0 and 2, card 1 is hidden. The layout needs at least SlotCount cards, or `at` throws.
    for (int slot = 0; slot < InsigniaInfo::SlotCount; ++slot) {
        const auto worn = FindRecord(Items::Instance().GetInsigniaInfos(), &InsigniaInfo::Slot, slot);
        PictureCard& card = *_insigniaSlots.at(static_cast<std::size_t>(slot));
        card.Object().SetActive(worn != nullptr);
        if (worn) card.Set(worn->Name, worn->Image);
        wearsAny = wearsAny || worn;
    }
    _insigniaBlock->SetActive(wearsAny);
}

void ProfileWindow::SetPrimaryVehicles() {
    const auto car = Items::Instance().GetPrimaryCar();
    const auto aircraft = Items::Instance().GetPrimaryAircraft();
    // Without a primary vehicle both strings are empty, which Showpiece::Show takes as the sign to
    // show the placeholder.
    _car.Show(car ? car->carName : "", car ? car->carImage : "");
    _aircraft.Show(aircraft ? aircraft->Name : "", aircraft ? aircraft->Image : "");
}

void ProfileWindow::UpdateTaxesView() {
    using Taxes::TaxesManager;
    // The count serves twice in the badge: above zero switches it on, and the number itself is
    // passed along.
    const int longUnpaid = BalanceCounter::Instance->GetTaxesManager().GetTotalLowTimeLeftTaxes();
    _centralBank->SetActive(TaxesManager::IsCentralBankOpen());
    _taxesNotify->ShowNotifyStatus({longUnpaid > 0, longUnpaid, false});
    // The button is there from the first tax on; only the pause after a payment takes it away. While the taxes can't be
    // paid, it is off.
    RewardOffer payAll = TaxesManager::PayAllOffer();
    // The offer is asked as PayAllOffer made it, before its condition is replaced below and before
    // it is moved into the button.
    _payTaxesButton->SetInteractable(payAll.IsAvailable());
    payAll.staysWithoutAdvert = true;
    // It captures nothing and asks the managers at each call, so the answer follows the taxes even
    // between two redraws.
    payAll.isPossible = [] {
        return TaxesManager::IsCentralBankOpen() &&
               BalanceCounter::Instance->GetTaxesManager().IsEnoughTimeToPayAllTaxes();
    };
    _payTaxesButton->SetOffer(std::move(payAll));
}

void ProfileWindow::UpdateDailyTasksView() {
    const int completed = DailyChallengeController::Instance->GetCompletedCount();
    _completedText->SetText(Localization::Localize("completed_template", completed, DailyRecord::DAILIES_MAX_COUNT));
    _dailyNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetDailyNotifyStatus());
}

void ProfileWindow::DefinePlayerPlace() {
    const int place = PlayerPlace();
    // The last place itself still counts as listed. Below it the number is hidden and the
    // description takes its place.
    const bool isListed = place <= RichList::LastPlace;
    _ratingPosition->Object().SetActive(isListed);
    _ratingPosition->SetText("#" + std::to_string(place));
    _forbesDescription->SetActive(!isListed);
    // Later, as a tab that is just being shown has not taken its place among the windows yet.
    if (!IsInvoking("NotePlace")) Invoke("NotePlace", 0, [this] { NotePlace(); });
}

// Runs from the delayed call that DefinePlayerPlace queues, at most one of which is pending
// however often the tab redraws. Leaving early records nothing, so a later redraw can try again
// with the same place.
void ProfileWindow::NotePlace() {
    // A cover does not push in front of an open window: it comes with the first tick after that has closed.
    if (!IsShown() || !GameScene::Instance->IsTabInFront()) return;
    // The place is worked out anew, since the fortune may have changed after the call was queued.
    // Most of the work is in this call: it notes the place, and a cover opens only if it returns
    // one.
    const auto cover = RichList::NotePlace(PlayerPlace());
    if (cover) ScreenOf<MagazinePopup>().Open(*cover);
}

// The parts are looked up beneath the id, such as "car/picture", but the tap belongs to the block
// itself, so it also works while only the placeholder is visible.
void ProfileWindow::Showpiece::Bind(Binder& find, const std::string& id, const char* screen) {
    find(id + "/picture", card);
    find(id + "/name", name);
    find(id + "/placeholder", placeholder);
    OpenOnClick(find, id, screen);
}

void ProfileWindow::Showpiece::Show(const std::string& title, const std::string& picture) const {
    card->Object().SetActive(!picture.empty());
    placeholder->SetActive(picture.empty());
    // Set even when hidden, so that no earlier vehicle's name or picture is left behind.
    card->Set(title, picture);
    name->SetText(title);
}

}  // namespace Korvane::Tessivar::Game
