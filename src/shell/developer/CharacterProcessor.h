#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Localization {

/// For developers: finds the characters that a font must add for a text. Where it is placed, it writes them at the
/// start, sorted, beside the text as "NAME_output.txt".
class CharacterProcessor : public View {
public:
    /// Resources: a text, and those whose characters the font has already.
    std::string originText;
    std::vector<std::string> bluePrintTexts;
    /// Adds the other case of every letter.
    bool autoGenerateUpLowCase = true;

    void Bind(Binder& find) override;
    void OnFirstFrame() override;

    static std::string FindNewCharacters(std::string_view origin, const std::vector<std::string>& bluePrints,
                                         bool withBothCases);
};

}  // namespace Korvane::Localization
