#include <algorithm>

#include "daily/DailyChallengeController.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/developer/CheatPanel.h"
#include "shell/widgets/ItemList.h"

namespace Korvane::Tessivar::Game {

class SelectCustomDailyItem : public View {
public:
    using Item = const DailyChallenge*;

    static std::string PictureOf(Item) { return {}; }
    void ConfigureCell(Item task, int /*index*/, std::function<void()> onTap) {
        GetBox().SetKind(task->Color());
        _idText->SetText("Id: " + std::to_string(task->Id()));
        _description->SetText(task->GetOutline());
        _onTap = std::move(onTap);
    }

    void Bind(Binder& find) override {
        find("id", _idText);
        find("description", _description);
        Get<Button>()->Clicked().Subscribe(this, [this] { _onTap(); });
    }

private:
    Label* _idText = nullptr;
    Label* _description = nullptr;
    std::function<void()> _onTap;
};

/// Lets a developer choose the tasks that the next draws put first: a tap moves a task to the other column.
class CustomDailySelectionCheatView : public View {
public:
    void Bind(Binder& find) override {
        find("chosenCount", _chosenText);
        _chosen.Bind(find, "chosen", [this](auto* task) { HandleClickOnDailyCard(*task); });
        _notChosen.Bind(find, "notChosen", [this](auto* task) { HandleClickOnDailyCard(*task); });
    }

private:
    void HandleClickOnDailyCard(const DailyChallenge& task) {
        std::vector<int>& ids = CheatPanel::CustomDailies;
        if (std::erase(ids, task.Id()) == 0 && ids.size() < DailyRecord::DAILIES_MAX_COUNT) ids.push_back(task.Id());
        MarkChanged();
    }

    void Redraw() override {
        const DailyCatalogue& catalogue = DailyChallengeController::Instance->Catalogue();
        std::vector<const DailyChallenge*> chosen;
        std::vector<const DailyChallenge*> notChosen(catalogue.All().begin(), catalogue.All().end());
        for (const int id : CheatPanel::CustomDailies) {
            if (std::erase(notChosen, catalogue.Find(id)) > 0) chosen.push_back(catalogue.Find(id));
        }
        std::ranges::sort(notChosen, {}, &DailyChallenge::Id);
        _chosenText->SetText(FormatInvariant("Выбранные {0}/3", chosen.size()));
        _chosen.Show(std::move(chosen));
        _notChosen.Show(std::move(notChosen));
    }

    Label* _chosenText = nullptr;
    ItemList<SelectCustomDailyItem> _chosen;
    ItemList<SelectCustomDailyItem> _notChosen;
};

REGISTER_COMPONENT(SelectCustomDailyItem);
REGISTER_COMPONENT(CustomDailySelectionCheatView);

}  // namespace Korvane::Tessivar::Game
