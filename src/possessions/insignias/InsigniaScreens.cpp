/*
 * Lists the insignias as tiles and shows a single one in a panel of its own. A tile opens the
 * panel, which keeps a shared pointer to the record and redraws from it, so the record must be set
 * before the panel is presented. Receiving the insignia and choosing its slot both go through
 * `Items`; the panel never writes those changes into the record itself, but marks itself changed
 * afterwards.
 */
#include "possessions/insignias/InsigniaScreens.h"

#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(InsigniasView);
REGISTER_COMPONENT(InsigniaPanel);

namespace {

/// The save knows an insignia by its English name; one without a text keeps that.
std::string NameOf(const InsigniaInfo& insignia) {
    return insignia.ConditionsID.empty() ? insignia.Name : Localize("name_of_" + insignia.ConditionsID);
}

}  // namespace

void InsigniasView::Redraw() {
    Exhibits exhibits;
    for (const auto& insignia : Items::Instance().GetInsigniaInfos()) {
        exhibits.push_back({.record = insignia.get(),
                            .name = NameOf(*insignia),
                            .detail = insignia->IsWaiting() ? Localize("insignia_ready") : "",
                            .picture = insignia->Image,
                            .isMarked = insignia->IsOwned,
                            .open = Opens<InsigniaPanel>(insignia)});
    }
    _insignias->Show(std::move(exhibits));
}

void InsigniaPanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("conditions", _conditions);
    find("get", _getButton);
    find("slots", _slots);
    _getButton->Clicked().Subscribe(this, &InsigniaPanel::GetInsignia);
}

void InsigniaPanel::Open(std::shared_ptr<InsigniaInfo> insignia) {
    _insignia = std::move(insignia);
    Present();
}

void InsigniaPanel::OpenPrepared() {
    const auto length = [](const auto& entry) { return entry->ConditionsEn.size(); };
    // Takes the entry with the longest English condition. It is copied, because the next line
    // marks it as owned and the shared catalogue entry must not change.
    auto insignia = std::make_shared<InsigniaInfo>(*std::ranges::max(Settings::insigniaContainer->Items, {}, length));
    insignia->IsOwned = true;
    Open(std::move(insignia));
}

void InsigniaPanel::Follow() {
    PossessionPanel::Follow();
    WhileShown(_slots->Changed(), &InsigniaPanel::SetInsigniaSlot);
}

void InsigniaPanel::ShowPossession() {
    ShowName(NameOf(*_insignia));
    ShowPicture(_insignia->Image);
    // An owned insignia shows its condition in any case; the secret concerns only those still to
    // be earned.
    const bool isSecret = !_insignia->IsOwned && !_insignia->IsAvailableToShowCondition();
    _conditions->SetText(isSecret ? Localize("conditions_hidden") : _insignia->GetConditions());
    _getButton->SetInteractable(_insignia->IsWaiting());
    // Silent, because a change of the slots leads to SetInsigniaSlot, and a redraw must not count
    // as the player's choice.
    _slots->SelectSilently(_insignia->Slot);
}

void InsigniaPanel::GetInsignia() {
    Items::Instance().ReceiveInsignia(_insignia);
    MarkChanged();
}

void InsigniaPanel::SetInsigniaSlot(int slot) {
    Items::Instance().SetInsigniaSlot(_insignia, slot);
    MarkChanged();
}

}  // namespace Korvane::Tessivar::Game
