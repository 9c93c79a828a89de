#include "business/dealer/screens/CarDealerSkillsView.h"

#include <cmath>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarDealerSkillsView);

using namespace CarDealership;
using Localization::Localize;

void CarDealerSkillsView::Bind(Binder& find) {
    CarDealerScreen::Bind(find);
    _rows = BuildAssemblyRows(find);
}

void CarDealerSkillsView::SetupView() {
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        SceneObject& row = *_rows[k];
        const auto write = [&row](const char* id, const std::string& text) {
            row.Find(id)->Get<Label>()->SetText(text);
        };
        const int repairs = Dealer()->Row().RepairWorksCount[k];
        const int next = GetNextStageRepairCount(repairs);
        write("accuracyPrediction",
              Localize("percent_template", static_cast<int>(std::lround(100 * (1 - GetPredictBounds(repairs))))));
        write("repairsPerformed", Localize("repairs_performed", repairs));
        write("nextLevel", repairs < next ? Localize("repairs_template", next) : Localize("skill_mastered"));
        row.Find("progress")->Get<ProgressBar>()->SetValue(static_cast<double>(repairs) / next);
    }
}

}  // namespace Korvane::Tessivar::Game
