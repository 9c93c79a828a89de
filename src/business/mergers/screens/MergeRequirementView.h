#pragma once

#include <vector>

#include "business/framework/BaseRequirementView.h"
#include "business/mergers/MergeRequirements.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// What is measured for a requirement, and how far that has come. The bar fills when it is shown.
class MergeProgressView : public View {
public:
    void Show(const RequirementProgress::Bar& bar);

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    Label* _description = nullptr;
    Label* _progressText = nullptr;
    ProgressBar* _progressBar = nullptr;
    double _share = 0;
    Tween _filling;
};

/// A row of a merger: a business, something else that the player must hold, or the investment.
class MergeRequirementView : public BaseRequirementView {
public:
    void SetLook(const std::string& icon, const ThemeColour& colour);
    /// `amount` stands beside the title.
    void Show(const RequirementProgress& progress, std::string_view amount = {});

    void Bind(Binder& find) override;

private:
    Image* _icon = nullptr;
    SceneObject* _tile = nullptr;
    std::vector<MergeProgressView*> _bars;
};

}  // namespace Korvane::Tessivar::Game
