#pragma once

#include <string>

#include "business/framework/BusinessType.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

class RandomBusinessNamesGetter {
public:
    /// A name that a business of this kind may have. A sport club's follows its sport, which is the level plus 1.
    static std::string GetRandomNameForBusiness(BusinessType businessType, int businessLevel = 0);
};

}  // namespace Korvane::Tessivar::Game
