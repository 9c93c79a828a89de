#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Services {

/// The fullscreen advert of the desktop's network: says that it is a test, counts down, and can be closed after a
/// while. Whoever closes a rewarded one too early gets no reward.
class TestAdvertScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    Routine CountDown();
    void Close();

    Label* _countdown = nullptr;
    Label* _facts = nullptr;
    Button* _close = nullptr;
    Button* _visit = nullptr;
};

/// The banner at the lower edge.
class TestBanner : public View {
public:
    void Bind(Binder& find) override;
};

/// Shows the adverts of the desktop's network above everything else.
class TestAdvertStage : public Component {
public:
    void OnCreated() override;

private:
    void ShowAdvert();
    void ShowBanner();
    SceneObject& Banner();
    /// Hidden at first.
    static SceneObject& BuildOnTop(std::string_view layout);

    Ref<SceneObject> _banner;
};

}  // namespace Korvane::Services
