#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "residence/Residence.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// A screen of the residence. It redraws with every change of it, and on its way out stays as the player left it.
class ResidenceScreen : public View, public IPreparedScreen {
protected:
    /// Opens the screen, which was handed what else it shows.
    void Present(std::shared_ptr<Residence> residence);
    /// In place of `Redraw`.
    virtual void UpdateView() = 0;
    /// Once for each opening: runs the operation, and when it took place closes the screen and allows an advert there.
    bool Deal(const std::function<bool()>& operation, const std::string& placement = {});
    void Follow() override;

    /// For `OpenPrepared`: a grand residence with everything under way, which lives in memory only.
    static std::shared_ptr<Residence> PreparedResidence();

    template <class TScreen>
    static TScreen& Screen() {
        return ScreenOf<TScreen>();
    }

    std::shared_ptr<Residence> _residence;

private:
    void Redraw() final;
};

}  // namespace Korvane::Tessivar::Game
