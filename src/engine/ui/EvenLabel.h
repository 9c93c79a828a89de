#pragma once

#include <optional>
#include <vector>

#include "engine/ui/Label.h"

namespace Engine {

/// One of several figures that stand side by side, each in the middle of its place. When one has to shrink, all even
/// labels inside the nearest row do. Layouts: `<even-label id style="strong amount">`, with the attributes of a label.
class EvenLabel : public Label {
public:
    Box::Span ContentWidth() override;
    void OnResized() override { Refit(); }
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    /// What it would be on its own.
    struct OwnFit {
        float share = 1;
        float fullWidth = 0;
    };

    const OwnFit& Alone();
    /// This one too.
    std::vector<EvenLabel*> Fellows();
    void Refit();

    std::optional<OwnFit> _alone;
};

}  // namespace Engine
