/*
 * Writes doubles in the invariant culture's number style, so the text does not vary with the
 * player's language.
 */
#include "core/StringConverter.h"

#include "engine/base/Names.h"
#include "engine/text/Numbers.h"

namespace Korvane::Tessivar::Game {

std::string StringConverter::ConvertDouble(double value) {
    return FormatNumber(value, "0.00", Culture::Invariant().Numbers());
}

}  // namespace Korvane::Tessivar::Game
