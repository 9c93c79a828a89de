#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Services {

/// The game's version, the key by which support finds the player, ready to be copied, and the way to write a report.
class HelpScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnHidden() override;

    void CopySupportKey();

private:
    Routine ShowCopied();

    Ref<Label> _version;
    Ref<Label> _supportKey;
    Ref<SceneObject> _copiedToClipboard;
    RoutineHandle _showingCopied;
};

}  // namespace Korvane::Services
