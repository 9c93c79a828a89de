#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"

namespace Korvane::Localization {

/// For translators: takes a language apart into plain lines and puts translated lines back. A developer calls it; files
/// are written to the working folder. A line break within a text is written as "\n".
class LocalizationParser : public Component {
public:
    /// Every Spanish text, one a line, into "common_tr.txt".
    static void ParseAndGetWords();
    /// The lines of "localizations/common_tr.txt", in the order of the English keys, into "es.json". Writes nothing
    /// when there are not as many lines as keys.
    static void Save();
};

}  // namespace Korvane::Localization
