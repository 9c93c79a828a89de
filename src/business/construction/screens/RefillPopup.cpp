/*
 * Shows which resources a piece of construction work still lacks and what they cost, then buys
 * them and starts the work in one step. Both ways of opening store the target, and SetupView
 * compares its cost with the stock of the business. The purchase button leads to RefillAndBuild,
 * which reports a start only if the business confirms it.
 */
#include "business/construction/screens/RefillPopup.h"

#include "business/construction/screens/PreparedConstruction.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(RefillPopup);

namespace {

std::string Price(double price) {
    return MarkAmount(StringFormatter::FormatNumberMoney(price));
}

}  // namespace

void RefillPopup::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("buildingName", _buildingName);
    find("missing[]", _panels);
    find("fee/name", _feeName);
    find("fee/value", _fee);
    find("summary", _foot);
}

void RefillPopup::Open(std::shared_ptr<IBusiness> business, Target target) {
    // SetupView dereferences the work of the target, so the target is stored before the base class
    // gets the business.
    _target = std::move(target);
    BusinessScreen::Open(std::move(business));
}

void RefillPopup::OpenPrepared() {
    _target = {.work = &Settings::ConstructionBuildings->projects.back(), .start = [] { return false; }, .event = {}};
    SetupBusiness(MakePreparedConstruction(UniqueProjectStatus::Offer));
}

void RefillPopup::SetupView() {
    const auto business = Business<ConstructionBusiness>();
    const ConstructionResources missing = _target.work->Cost().Without(business->Stock());
    _buildingName->SetText(Localize(_target.work->Name));
    // Panels and Kinds are paired by position, and at() throws if the layout has more panels than
    // there are kinds. A kind with nothing missing is hidden, though its texts are still set.
    for (std::size_t i = 0; i < _panels.size(); ++i) {
        const ConstructionResources::Kind& kind = ConstructionResources::Kinds.at(i);
        const int count = missing.*kind.count;
        _panels[i]->SetActive(count > 0);
        _panels[i]->Find("count")->Get<Label>()->SetText(kind.Amount(count));
        _panels[i]->Find("price")->Get<Label>()->SetText(Price(static_cast<double>(count) * kind.unitPrice));
    }
    const double price = business->GetRefillPrice(*_target.work);
    // The fee is a fraction, shown as a percentage. Rounding matters, since 0.29 * 100 is slightly
    // below 29 in floating point and would be cut to 28.
    _feeName->SetText(Localize("refill_fee", std::lround(ConstructionBusiness::RefillFee * 100)));
    // The full price less the plain value of the missing resources leaves the fee alone.
    _fee->SetText(Price(price - missing.Value()));
    _foot->Show(StringFormatter::FormatNumberMoney(price), {.price = price, .buy = [this] { RefillAndBuild(); }});
}

void RefillPopup::RefillAndBuild() {
    bool isStarted = false;
    // It closes as well when the target cannot start any more.
    ScreenOpener::Of(*this).ActOnce([&] {
        isStarted = Business<ConstructionBusiness>()->RefillAndBuild(*_target.work, _target.start);
        return true;
    });
    // The action above returns true in either case, so only this flag tells whether the work
    // began. Without a start there is no event and no follow-up.
    if (!isStarted) return;
    Services::FirebaseService::SendSimpleMessageToAll(_target.event);
    if (_target.afterwards) _target.afterwards();
}

}  // namespace Korvane::Tessivar::Game
