#pragma once

#include <string>

namespace Korvane::Tessivar::Game {

class StringConverter {
public:
    /// With a point and two decimals in every culture ("1234.50"), for stored values.
    static std::string ConvertDouble(double value);
};

}  // namespace Korvane::Tessivar::Game
