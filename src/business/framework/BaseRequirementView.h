#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// A row that says what is required and whether it is fulfilled. Layouts: `<use template="requirement"
/// component="RequirementView"/>`; its texts are the labels `descriptions[]`.
class BaseRequirementView : public View {
public:
    bool IsFulfilled() const { return _checkMark->IsChecked(); }
    void ActivateCheckMark() { _checkMark->SetChecked(true); }
    void DeactivateCheckMark() { _checkMark->SetChecked(false); }

    virtual void LocalizeDescriptionText() {}
    /// Looks anew whether it is fulfilled.
    virtual bool CheckIfCompleted() { return false; }

    void Bind(Binder& find) override {
        find("checkMark", _checkMark);
        find("descriptions[]", _descriptions);
    }

protected:
    CheckMark* _checkMark = nullptr;
    std::vector<Label*> _descriptions;
};

}  // namespace Korvane::Tessivar::Game
