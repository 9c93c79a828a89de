#pragma once

#include "business/construction/ConstructionBusiness.h"

namespace Korvane::Tessivar::Game {

/// A company in memory with large figures and buildings in every state, for screens that are opened by name.
std::shared_ptr<ConstructionBusiness> MakePreparedConstruction(UniqueProjectStatus status);

}  // namespace Korvane::Tessivar::Game
