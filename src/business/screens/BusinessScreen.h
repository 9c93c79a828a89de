#pragma once

#include <memory>
#include <string>

#include "business/framework/IBusiness.h"
#include "engine/ui/Image.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// Base of every window that shows one business: its profile, its settings, its garage. It wears the colour of the
/// kind, calls `SetupView` when the business or the balance has changed and each second, and closes when the business
/// ends. Its layout names a kind for the prepared state: `<screen … set-kind="Taxi">`.
///
///     ScreenOf<GarageView>().Open(Business());
class BusinessScreen : public View, public IBusinessView, public IPreparedScreen {
public:
    void Open(std::shared_ptr<IBusiness> business);
    void SetupBusiness(std::shared_ptr<IBusiness> business) final;
    void OpenPrepared() override { SetupBusiness(MakePrepared()); }

    void Bind(Binder& find) override;

protected:
    /// Draws everything, and gives the buttons their offers.
    virtual void SetupView() = 0;
    /// A new business of the kind in the layout, in its last variant. Override it to fill that with cars or staff, and
    /// for a kind that has no `create`.
    virtual std::shared_ptr<IBusiness> MakePrepared() const;

    /// `Business<TaxiBusiness>()`
    template <class Kind = IBusiness>
    std::shared_ptr<Kind> Business() const {
        return std::static_pointer_cast<Kind>(_business);
    }

    /// A screen that follows more calls this first.
    void Follow() override;
    void Redraw() override { SetupView(); }

private:
    void Close() { ScreenOpener::Of(*this).GetBack(); }

    std::shared_ptr<IBusiness> _business;
    std::string _kind;
    /// Null when the header has none.
    Image* _kindIcon = nullptr;
};

}  // namespace Korvane::Tessivar::Game
