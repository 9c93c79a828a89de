#pragma once

#include "engine/ui/Toggle.h"

namespace Engine {

/// Toggles side by side with a line that slides under the chosen one. Layouts: `<tabs id><use template="tab"
/// text="@stocks" on="true"/>…</tabs>`.
class Tabs : public ToggleGroup {
public:
    /// Where the line is: 0 is under the first shown tab, 0.5 between it and the second.
    void SetUnderline(float place);
    float Underline() const { return _place; }
    /// Off: whoever pages by finger moves the line along.
    void SetFollows(bool follows) { _follows = follows; }
    std::vector<Toggle*> ShownTabs() const;

    void OnDraw(Canvas& canvas, const Rect& area) override;
    void OnDrawOver(Canvas& canvas, const Rect& area) override;
    void OnShown() override;
    void OnHidden() override;

protected:
    void OnSelected() override;

private:
    float SelectedPlace() const;

    Tween _sliding;
    float _place = 0;
    bool _follows = true;
};

}  // namespace Engine
