#pragma once

#include <functional>

#include "business/framework/IBusiness.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Services {
class AdsService;
}

namespace Korvane::Tessivar::Game {

/// Base of the profile screens, one for each kind of business. It shows the header, keeps the screen in the colour of
/// the kind and up to date, and closes it when the business ends. Layouts: `<use template="business_header"/>` and
/// `set-kind="Taxi"`.
///
/// A screen overrides `SetupView`, which draws everything, and the two ways to finish a wait.
class BusinessProfileViewBase : public View, public IBusinessView, public IPreparedScreen {
public:
    void SetupBusiness(std::shared_ptr<IBusiness> business) override;
    /// Shows a new business of its kind.
    void OpenPrepared() override;

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;
    void OnLateFrame() override;

protected:
    virtual void SetupView();
    /// By an advert or by tickets. What is bought belongs to the present business, whichever the screen shows when the
    /// advert ends: see `ShowRewarded`.
    virtual void SkipExpandTimeForReward() {}
    virtual void SkipExpandTimeForTickets() {}
    void OnRewardedButtonClicked(SpendMode spendMode);

    /// Draws the screen again at the end of the frame, however often this is called.
    void MarkChanged() { _isChanged = true; }

    template <class Business>
    std::shared_ptr<Business> Get() const {
        return std::static_pointer_cast<Business>(_businessModel);
    }
    using View::Get;

private:
    void OpenSettingsScreen();
    void Close();

    std::shared_ptr<IBusiness> _businessModel;
    Label* _businessName = nullptr;
    Image* _kindIcon = nullptr;
    std::string _kind;
    bool _isChanged = false;
};

}  // namespace Korvane::Tessivar::Game
