#pragma once

#include <vector>

#include "business/construction/ConstructionUniqueProject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/payment/RewardOffer.h"

namespace Korvane::Tessivar::Game {

/// The four resources side by side. Layouts: `<use template="construction_resources" id="stock"/>`.
class ResourceAmountsView : public View {
public:
    void Show(const ConstructionResources& amounts) { ShowCost(amounts, amounts); }
    /// Marks what the stock has too little of.
    void ShowCost(const ConstructionResources& cost, const ConstructionResources& stock);

    void Bind(Binder& find) override { find("amount[]", _amounts); }

private:
    std::vector<Label*> _amounts;
};

/// A building behind a scaffold that sinks as the work goes on. Layouts:
/// `<use template="building_site" id="site" height="270"/>`.
class BuildingSiteView : public View {
public:
    /// At 1 the scaffold is gone and the site lit.
    void Show(const std::string& picture, double progress = 1);
    /// Dark and without a scaffold: nobody works there.
    void ShowIdle(const std::string& picture);
    /// An offer shows what it is to become.
    void Show(const ConstructionUniqueProject& project);

    void Bind(Binder& find) override;

private:
    void FitPlot();

    SceneObject* _light = nullptr;
    SceneObject* _plot = nullptr;
    Image* _building = nullptr;
    Image* _scaffold = nullptr;
    /// The room that a building has.
    float _mostWidth = 0;
    float _mostHeight = 0;
};

/// A marker for each stage of a unique project. Layouts: `<use template="stage_blocks" id="stages"/>`.
class StageBlocksView : public View {
public:
    static constexpr int None = -1;
    /// The player tapped the marker of this stage.
    Event<int> OnStageSelected;

    void Show(const ConstructionUniqueProject& project, int selected = None);

    void Bind(Binder& find) override;

private:
    std::vector<Button*> _blocks;
    bool _areButtons = false;
};

/// "26 h 5 min", down to none.
std::string TimeUntil(UtcTime end);
/// For a ticket, noted under the placement, or for the advert of "Rewarded" and the placement.
RewardOffer ConstructionOffer(const std::string& placement, std::function<bool()> isPossible,
                              std::function<bool()> grant);

}  // namespace Korvane::Tessivar::Game
