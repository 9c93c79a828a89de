#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/View.h"

namespace Korvane::Services {

/// A way to write to support, which appears on a screen that keeps the player for 20 seconds. Layouts:
/// `<use template="support_button"/>`.
class SupportButtonController : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void Send();

    Ref<Button> _supportButton;
};

}  // namespace Korvane::Services
