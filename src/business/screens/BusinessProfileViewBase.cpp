#include "business/screens/BusinessProfileViewBase.h"

#include <stdexcept>

#include "business/framework/BusinessKind.h"
#include "business/screens/BusinessLook.h"
#include "business/screens/BusinessSettingsView.h"
#include "core/config/EnumNames.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

void BusinessProfileViewBase::Bind(Binder& find) {
    find("title", _businessName);
    find("kindIcon", _kindIcon);
    find.Setting("kind", _kind);
    Button* settings = nullptr;
    find("settings", settings);
    settings->Clicked().Subscribe(this, &BusinessProfileViewBase::OpenSettingsScreen);
}

void BusinessProfileViewBase::SetupBusiness(std::shared_ptr<IBusiness> business) {
    const bool isShown = Object().IsShown();
    if (isShown) OnHidden();
    _businessModel = std::move(business);
    const BusinessType type = _businessModel->GetBusinessType();
    Object().GetBox().SetKind(BusinessLook::Colour(type));
    _kindIcon->SetPicture(BusinessLook::Icon(type));
    if (isShown) OnShown();
}

void BusinessProfileViewBase::OpenPrepared() {
    const BusinessKind& kind = BusinessKind::Get(*ParseEnum<BusinessType>(_kind));
    SetupBusiness(kind.create(static_cast<int>(kind.variants().size()) - 1, "Maple, Birch & Sons of the Old Harbour"));
}

void BusinessProfileViewBase::OnShown() {
    if (!_businessModel) return;
    _businessModel->OnBusinessInfoChanged.Subscribe(this, &BusinessProfileViewBase::MarkChanged);
    _businessModel->OnBusinessRemoved.Subscribe(this, &BusinessProfileViewBase::Close);
    SetupView();
}

void BusinessProfileViewBase::OnHidden() {
    if (!_businessModel) return;
    _businessModel->OnBusinessInfoChanged.Unsubscribe(this, &BusinessProfileViewBase::MarkChanged);
    _businessModel->OnBusinessRemoved.Unsubscribe(this, &BusinessProfileViewBase::Close);
}

void BusinessProfileViewBase::OnLateFrame() {
    if (_isChanged && _businessModel) SetupView();
}

void BusinessProfileViewBase::SetupView() {
    _isChanged = false;
    _businessName->SetText(_businessModel->GetName());
}

void BusinessProfileViewBase::OnRewardedButtonClicked(SpendMode spendMode) {
    switch (spendMode) {
        case SpendMode::Reward:
            return SkipExpandTimeForReward();
        case SpendMode::Ticket:
            return SkipExpandTimeForTickets();
    }
    throw std::out_of_range("spendMode");
}

void BusinessProfileViewBase::OpenSettingsScreen() {
    auto& settings = ScreenManager::Instance->GetScreen<BusinessSettingsView>();
    settings.SetupView(_businessModel);
    settings.Object().SetActive(true);
}

void BusinessProfileViewBase::Close() {
    if (auto* opener = View::Get<ScreenOpener>()) opener->GetBack();
}

}  // namespace Korvane::Tessivar::Game
