/*
 * Shows one business as an entry in a list and keeps it current. SetupItem stores the business,
 * writes what belongs to its kind and starts the following; Follow names the events that call for
 * a redraw, and Redraw writes the name, the income, the warnings, the status lines and the badge.
 * Abilities that a business may lack, such as taxes or notifications, are looked up by
 * dynamic_cast, and a null result leads to a plain default.
 */
#include "business/screens/BusinessItem.h"

#include "business/framework/DefaultBusiness.h"
#include "business/framework/INotifier.h"
#include "business/framework/ISalesBasedBusiness.h"
#include "business/framework/ITax.h"
#include "business/framework/ITaxObject.h"
#include "business/screens/BoosterTime.h"
#include "business/screens/BusinessLook.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "online/rating/RatePopupWindow.h"
#include "save/GameData.h"
#include "shell/texts/ProfitText.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BusinessIndicationView);
REGISTER_COMPONENT(BusinessItem);

namespace {

const char* IconOf(BusinessIndicationType type) {
    // There is no default label, so a compiler can warn about a type without an icon. A value that
    // matches no case falls through to the empty name below.
    switch (type) {
        case BusinessIndicationType::Stage:
            return "icon_layers";
        case BusinessIndicationType::Cars:
            return "icon_car";
        case BusinessIndicationType::OilGasContracts:
            return "icon_layers";
        case BusinessIndicationType::AdContracts:
            return "icon_megaphone";
        case BusinessIndicationType::FootballLeague:
            return "icon_trophy";
        case BusinessIndicationType::RepairCars:
            return "icon_wrench";
        case BusinessIndicationType::PendingCars:
            return "icon_hourglass";
        case BusinessIndicationType::SaleCars:
            return "icon_tag";
        case BusinessIndicationType::ActiveProjects:
            return "icon_hammer";
        case BusinessIndicationType::CompletedProjects:
            return "icon_circle_check";
        case BusinessIndicationType::Expense:
            return "icon_receipt";
        case BusinessIndicationType::RemainingTime:
            return "icon_timer";
        case BusinessIndicationType::AirlinePercent:
            return "icon_globe";
        case BusinessIndicationType::AirlineTime:
            return "icon_timer";
        case BusinessIndicationType::clothingBrandLevel:
            return "icon_layers";
        case BusinessIndicationType::clothingBrandNewCollections:
            return "icon_shirt";
        case BusinessIndicationType::clothingBrandActiveCollections:
            return "icon_circle_check";
    }
    return "";
}

// Null when the business has no pending sales to show or does not want to be listed by them; the
// caller then uses the hourly income. The result points into the business and must not outlive it.
const ISalesBasedBusiness* ListedBySales(const IBusiness& business) {
    const auto* bySales = dynamic_cast<const ISalesBasedBusiness*>(&business);
    return bySales && bySales->IsListedByPending() ? bySales : nullptr;
}

}  // namespace

void BusinessIndicationView::Bind(Binder& find) {
    find("image", _image);
    find("description", _description);
}

void BusinessIndicationView::Show(BusinessIndicationType type, const std::string& key, const FormatArguments& args) {
    _image->SetPicture(IconOf(type));
    _description->SetTranslationKey(key, args);
}

void BusinessItem::Bind(Binder& find) {
    find("icon", _businessIcon);
    find("name", _businessName);
    find("type", _businessType);
    find("indications[]", _indications);
    find("incomeField", _incomeField);
    find("income", _incomeText);
    find("incomeType", _incomeTypeText);
    find("booster", _modifierObject);
    find("boosterTime", _modifierText);
    find("suspended", _suspendedField);
    find("suspensionReason", _suspensionReason);
    find("taxTimer", _taxTimer);
    find("badge", _businessNotify);
    // The handler reads _business at the moment of the tap, so one subscription serves whichever
    // business was set up last.
    Get<Button>()->Clicked().Subscribe(this, &BusinessItem::OpenBusinessWindow);
}

void BusinessItem::SetupItem(std::shared_ptr<IBusiness> business) {
    // The parameter is empty after the move, so everything below has to read the member.
    // FollowAnew comes last because Follow takes its events from that member.
    _business = std::move(business);
    GetBox().SetKind(BusinessLook::Colour(*_business));
    _businessIcon->SetPicture(BusinessLook::Logo(*_business));
    _businessType->SetTranslationKey(_business->Info().DefaultNameKey());
    _incomeTypeText->SetTranslationKey(ListedBySales(*_business) ? "pending" : "per_hour");
    FollowAnew();
}

void BusinessItem::OpenBusinessWindow() {
    // The entry opens no window for the business itself; that is up to the subscribers of the
    // event, which run before the rating prompt is tried.
    OnButtonClicked.Raise(_business);
    Scripts::RatePopupWindow::TryShow();
}

void BusinessItem::Follow() {
    if (!_business) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    // The tick keeps the booster and tax countdowns moving. The balance matters to the badge: an
    // oil and gas company, for one, compares it with the cost of its missing wells.
    RedrawOn(_business->OnBusinessInfoChanged, _business->OnBusinessTimerUpdated, economy.OnGlobalTick,
             economy.OnBalanceChanged);
}

void BusinessItem::Redraw() {
    if (!_business) return;
    _businessName->SetText(_business->GetName());
    const auto* bySales = ListedBySales(*_business);
    const double income = bySales ? bySales->GetPending() : _business->GetIncome(false);
    ShowProfitOrLoss(*_incomeText, income, StringFormatter::GetCurrencyFormatString(income));
    // Must come before UpdateIndicationsInfo, which reads from _suspendedField whether the
    // business stands still.
    UpdateIncomeInfo();
    UpdateIndicationsInfo();
    const auto* notifier = dynamic_cast<const INotifier*>(_business.get());
    // A business that is no INotifier still passes an empty status, which replaces whatever the
    // badge showed before.
    _businessNotify->ShowNotifyStatus(notifier ? notifier->GetNotifyInfo() : NotifyInfo());
}

void BusinessItem::UpdateIncomeInfo() {
    const SettingsContainer& settings = *SettingsContainer::Instance;
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    const auto* taxed = dynamic_cast<const ITaxObject*>(_business.get());
    const auto* model = dynamic_cast<const DefaultBusiness*>(_business.get());
    // The conditional binds last, so there are two separate rules. A business with ITaxObject
    // counts as suspended for overdue tax, and just while the tax system is on; another one is
    // judged by its own IsIncomeSuspended.
    const bool isSuspended = taxed ? hasTaxes && taxed->IsTaxPaymentExpired() : model && model->IsIncomeSuspended();
    _incomeField->SetActive(!isSuspended);
    _suspendedField->SetActive(isSuspended);
    if (model) _suspensionReason->SetKey(model->SuspensionReason());

    _modifierObject->SetActive(_business->IsBoosterActive());
    if (_business->IsBoosterActive()) ShowBoosterTime(*_modifierText, _business->GetBoosterRemainingTime());

    // Without a tax the present moment stands in for the last payment, which leaves the whole
    // deadline. The timer then stays hidden unless the reminder is longer than the deadline
    // itself.
    const UtcTime lastPayment = _business->Tax() ? _business->Tax()->GetLastPaymentTime() : Clock::UtcNow();
    // With a deadline of 48 hours and a payment 30 hours ago, 18 hours are left, which is within a
    // reminder of 24.
    const TimeSpan left = lastPayment.AddHours(settings.taxPaymentHoursDeadline) - Clock::UtcNow();
    const TimeSpan reminder = TimeSpan(settings.taxPaymentReminderThreshold, 1, 0);
    _taxTimer->SetActive(hasTaxes && !isSuspended && left < reminder && GameData::BasicTaxSystemActivated);
}

void BusinessItem::UpdateIndicationsInfo() {
    auto next = _indications.begin();
    for (const BusinessIndicationType type : _business->GetActualIndications()) {
        // Declared inside the loop, so that no key or arguments carry over from the type before.
        std::string key;
        FormatArguments args;
        // The layout sets how many lines there are, and types beyond that are dropped. A type that
        // declines takes no line: if the second of four declines, the first, third and fourth fill
        // lines one to three without a gap. The test for the end comes first, so the iterator is
        // not used past it.
        if (next == _indications.end() || !_business->ShouldDisplayIndicator(type, key, args)) continue;
        (*next)->Show(type, key, args);
        // An airline stands still for nothing but its maintenance.
        const bool isDue = type == BusinessIndicationType::AirlineTime && _suspendedField->IsActive();
        (*next)->GetBox().SetInk(isDue ? std::optional<ThemeColour>("warning") : std::nullopt);
        (*next++)->Object().SetActive(true);
    }
    // An earlier redraw may have filled more lines than this one, so the rest are hidden.
    for (; next != _indications.end(); ++next)
        (*next)->Object().SetActive(false);
}

}  // namespace Korvane::Tessivar::Game
