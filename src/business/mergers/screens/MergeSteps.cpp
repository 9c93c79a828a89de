/*
 * Takes a begun merger through its confirmation, the swap of businesses to be given up, and the
 * naming that completes it. The confirm and edit screens hold the same `Merger` object, so a
 * choice made in one is there for the other to read. Their common base feeds the list and turns a
 * tap on a cell into a virtual call. The confirm screen watches the economy and closes the steps
 * when a merger that was possible ceases to be so.
 */
#include "business/mergers/screens/MergeSteps.h"

#include "business/framework/BusinessAdverts.h"
#include "business/framework/BusinessKind.h"
#include "business/screens/BusinessItem.h"
#include "business/screens/BusinessLook.h"
#include "business/screens/BusinessNameView.h"
#include "business/super/SuperBusinessValues.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/payment/TradeFeet.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(MergeConfirmView);
REGISTER_COMPONENT(MergeEditView);

namespace {

ScreenOpener& OpenerOf(std::string_view screen) {
    return *ScreenManager::Instance->GetScreen(screen).Get<ScreenOpener>();
}

// A false result leaves the screens as they are. After success the confirm screen goes back before
// the merge window, which takes the advert along as a callback.
bool MergeAndLeave(Merger& merger, const std::string& name) {
    if (!merger.Merge(name)) return false;
    OpenerOf("MergeConfirmView").GetBack();
    OpenerOf("MergeBusinessWindow").GetBack([] { BusinessAdverts::ShowInterstitial("InterstitialOpenNewBusiness"); });
    return true;
}

}  // namespace

void MergeStep::Bind(Binder& find) {
    find("businesses", _list);
    _list->SetSource(*this);
}

void MergeStep::SetCell(SceneObject& cell, int index) {
    auto& item = *cell.GetInChildren<BusinessItem>();
    // The same cell can be filled again, and without this each filling would add a subscription,
    // so that one tap called `Tap` several times.
    item.OnButtonClicked.Clear();
    item.OnButtonClicked.Subscribe(this, &MergeStep::Tap);
    item.SetupItem(_businesses[static_cast<std::size_t>(index)]);
}

void MergeStep::ShowBusinesses(Merger::Businesses businesses) {
    // The confirm screen passes its list on every redraw, and an equal one needs no reload.
    if (businesses == _businesses) return;
    _businesses = std::move(businesses);
    _list->Reload();
}

std::shared_ptr<Merger> MergeStep::MakePrepared() {
    // The configuration must hold at least one merger, as `front()` has no defined result on an
    // empty list.
    const auto conditions = Settings::SuperBusinessConditions->MergeBusinesses().front();
    Merger::Businesses chosen;
    for (const auto& requirement : conditions->businessConditionsList)
        chosen.push_back(BusinessKind::Get(requirement->businessType).create(0, "Maple, Birch & Sons"));
    return std::make_shared<Merger>(conditions, std::move(chosen));
}

void MergeConfirmView::Bind(Binder& find) {
    MergeStep::Bind(find);
    find("picture", _picture);
    find("kindName", _kindName);
    find("choiceHint", _choiceHint);
    find("foot", _foot);
}

void MergeConfirmView::Open(std::shared_ptr<Merger> merger) {
    _merger = std::move(merger);
    // Only a change from possible to not possible closes the steps. A prepared merger consists of
    // businesses that nobody owns and is not possible from the start, so the first redraw must not
    // close it.
    _wasPossible = _merger->IsPossible();
    const SuperBusinessValues& values = SuperBusinessValues::Of(_merger->Type());
    GetBox().SetKind(BusinessLook::Colour(values.type));
    _picture->SetPicture(BusinessLook::Logo(values.type));
    _kindName->SetKey(values.name);
    FollowAnew();
    ScreenOpener::Of(*this).Activate(true);
}

void MergeConfirmView::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(economy.OnBalanceChanged, economy.OnBusinessesUpdated);
}

void MergeConfirmView::Redraw() {
    if (_wasPossible && !_merger->IsPossible()) return CloseNotActualScreens();
    const Merger::Businesses& chosen = _merger->Chosen();
    ShowBusinesses(chosen);
    // One kind with a second eligible business is enough to show the hint, since `VariantsOf`
    // counts the chosen one too.
    _choiceHint->SetActive(std::ranges::any_of(
        chosen, [this](const auto& business) { return _merger->VariantsOf(business->GetBusinessType()).size() > 1; }));
    _foot->Show(StringFormatter::GetCurrencyFormatString(_merger->Price()),
                {.price = _merger->Price(), .buy = [this] { OpenNameScreen(); }});
}

void MergeConfirmView::Tap(const std::shared_ptr<IBusiness>& business) {
    ScreenOf<MergeEditView>().Open(_merger, business->GetBusinessType());
}

void MergeConfirmView::OpenNameScreen() {
    // The callback holds its own share of the merger, which therefore outlives a later `Open` of
    // this view with another one.
    ScreenOf<BusinessNameView>().Merge(_merger->Type(), _merger->Price(), [merger = _merger](const std::string& name) {
        return MergeAndLeave(*merger, name);
    });
}

void MergeConfirmView::CloseNotActualScreens() {
    for (const char* step : {"BusinessNameView", "MergeEditView", "MergeConfirmView"})
        OpenerOf(step).GetBack();
}

void MergeEditView::Open(std::shared_ptr<Merger> merger, BusinessType kind) {
    _merger = std::move(merger);
    ShowBusinesses(_merger->VariantsOf(kind));
    ScreenOpener::Of(*this).Activate(true);
}

void MergeEditView::OpenPrepared() {
    _merger = MakePrepared();
    ShowBusinesses(_merger->Chosen());
}

void MergeEditView::SetCell(SceneObject& cell, int index) {
    MergeStep::SetCell(cell, index);
    // `VariantsOf` puts the chosen business first, so the mark belongs to index 0.
    cell.Find("isChosen")->SetActive(index == 0);
}

void MergeEditView::Tap(const std::shared_ptr<IBusiness>& business) {
    ScreenOpener::Of(*this).ActOnce([&] {
        _merger->Choose(business);
        Log::Info("selected " + business->GetName());
        // The choice sits in the shared merger; this makes the confirm screen read the chosen list
        // again.
        ScreenOf<MergeConfirmView>().MarkChanged();
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
