/*
 * Ties a window to one business: `Open` hands it to `SetupBusiness`, which stores it, dresses the
 * window in the look of its kind and follows its events, and activates the window only after that.
 */
#include "business/screens/BusinessScreen.h"

#include "business/framework/BusinessKind.h"
#include "business/screens/BusinessLook.h"
#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "engine/ui/Box.h"

namespace Korvane::Tessivar::Game {

void BusinessScreen::Bind(Binder& find) {
    find.Setting("kind", _kind);
    if (find.Has("kindIcon")) find("kindIcon", _kindIcon);
}

void BusinessScreen::Open(std::shared_ptr<IBusiness> business) {
    SetupBusiness(std::move(business));
    ScreenOpener::Of(*this).Activate(true);
}

void BusinessScreen::SetupBusiness(std::shared_ptr<IBusiness> business) {
    _business = std::move(business);
    GetBox().SetKind(BusinessLook::Colour(*_business));
    if (_kindIcon) _kindIcon->SetPicture(BusinessLook::Logo(*_business));
    // Has to come after the assignment, because `Follow` takes the events to watch from
    // `_business`.
    FollowAnew();
}

std::shared_ptr<IBusiness> BusinessScreen::MakePrepared() const {
    const BusinessKind& kind = BusinessKind::Get(ParseEnum<BusinessType>(_kind).value());
    // What is made by a merger has no variants.
    const int variant = kind.CanBeOpened() ? static_cast<int>(kind.variants().size()) - 1 : 0;
    // `variant` is an index: a kind that can be opened in three variants gives 2, a merged one 0.
    return kind.create(variant, "Maple, Birch & Sons of the Old Harbour");
}

void BusinessScreen::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(_business->OnBusinessInfoChanged, _business->OnBusinessTimerUpdated, economy.OnBalanceChanged,
             economy.OnGlobalTick);
    WhileShown(_business->OnBusinessRemoved, &BusinessScreen::Close);
}

}  // namespace Korvane::Tessivar::Game
