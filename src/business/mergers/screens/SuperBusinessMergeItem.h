#pragma once

#include "business/mergers/screens/MergeRequirementView.h"
#include "engine/ui/Button.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The card of one super business in the merge window: what it earns, what it takes, and the button once all is there.
class SuperBusinessMergeItem : public View {
public:
    Event<BusinessType> OnButtonClicked;

    /// Once.
    void Setup(std::shared_ptr<const SuperBusinessConditionsContainer> conditions);
    /// Looks at every requirement anew; true when all hold. `isFirst` gives it the brass button.
    bool CheckConditionsCompleted(bool isFirst);
    /// Shows what is news to the player. The badge stays until the next call, although he has seen it then.
    void SetupNotifyStatus();
    void Fold() { SetUnfolded(false); }

    void Bind(Binder& find) override;
    void OnFrame() override;

private:
    void AddRow(const std::string& name, const std::string& icon, const ThemeColour& colour);
    void DrawTexts();
    void SetUnfolded(bool isUnfolded);
    void ToggleMoreInfo() { SetUnfolded(!_moreInfoContent->IsActive()); }
    void InvokeOnButtonClicked() { OnButtonClicked.Raise(_conditions->businessType); }

    std::shared_ptr<const SuperBusinessConditionsContainer> _conditions;
    /// In the order of the conditions: the businesses, the additional ones, the investment.
    std::vector<MergeRequirementView*> _requirements;
    bool _isNewsToOldPlayer = false;

    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _potentialProfitText = nullptr;
    SceneObject* _arrow = nullptr;
    SceneObject* _moreInfoContent = nullptr;
    Label* _about = nullptr;
    Label* _stages = nullptr;
    Label* _firstProfit = nullptr;
    SceneObject* _rows = nullptr;
    std::shared_ptr<const Template> _row;
    Button* _button = nullptr;
    Button* _plainButton = nullptr;
    NotifyObject* _notifyObject = nullptr;
};

}  // namespace Korvane::Tessivar::Game
