#pragma once

#include <string>

#include "business/framework/BaseRequirementView.h"

namespace Korvane::Tessivar::Game {

/// The requirement of a task or reward.
class RequirementView : public BaseRequirementView {
public:
    /// With `translate`, every description is a key. Without it they stand as given, but the second text joins the
    /// second description and the third, which is a key. Fewer descriptions than texts fill the first texts and leave
    /// the others empty.
    void Setup(bool suitable, bool translate, const std::vector<std::string>& descriptions);
    void SetCheckMark(bool value) { _checkMark->SetChecked(value); }
};

}  // namespace Korvane::Tessivar::Game
