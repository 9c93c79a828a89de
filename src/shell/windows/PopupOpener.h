#pragma once

#include "engine/drawing/Geometry.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

/// The opener of popups: `opener="popup"`. They rise from below while what is behind them blurs and darkens, and the
/// bottom bar stays as it is. Where the popup stands, in the middle or at the lower edge, is up to its layout. One that
/// comes together with a page is open at once, but rises when the page has arrived.
class PopupOpener : public ScreenOpener {
public:
    ~PopupOpener() override;

    /// The place on the screen where the middle of the popup goes instead of its place in the layout.
    Ref<SceneObject> customEndPosition;
    /// What dims the screen behind it; made with the popup, may be taken away.
    Ref<SceneObject> background;

    void Forward(Callbacks callbacks) override;
    void Hide(Callbacks callbacks) override;
    void OnCreated() override;

protected:
    void Park() override;

private:
    /// The popup to that offset and the background to that opacity, together.
    void MoveTo(Point offset, float opacity, const char* motion, double delay, std::function<void()> end);
    Point EndOffset() const;
    static Point StartOffset();
};

}  // namespace Korvane::Tessivar::Game
