/*
 * Counts, cuts, trims and normalises UTF-8 text by way of ICU. Length and Cut share one walk over
 * character boundaries, which takes a shortcut for printable ASCII. Trim and WithPlainNumbers go
 * by single code points instead, since white space, digits and separators need no grouping.
 * Positions are byte offsets throughout, so they can be used on the string_view directly.
 */
#include "engine/text/Utf8.h"

#include <algorithm>
#include <memory>
#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

namespace Engine {
namespace {

// Control characters don't count as plain: CR followed by LF is one character to ICU, so counting
// bytes would give 2 instead of 1.
bool IsPlain(std::string_view text) {
    return std::all_of(text.begin(), text.end(), [](char c) { return c >= ' ' && c < 0x7F; });
}

/// Goes over at most `limit` characters; gives how many there were and where the last one ends.
struct Walk {
    std::size_t count = 0;
    std::size_t end = 0;
};

Walk Over(std::string_view text, std::size_t limit) {
    if (IsPlain(text)) {
        const std::size_t count = std::min(text.size(), limit);
        return {count, count};
    }
    UErrorCode status = U_ZERO_ERROR;
    // Creating a break iterator is costly, so one is kept for later calls and only given new text.
    static const std::unique_ptr<icu::BreakIterator> breaks(
        icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
    UText source = UTEXT_INITIALIZER;
    utext_openUTF8(&source, text.data(), static_cast<std::int64_t>(text.size()), &status);
    breaks->setText(&source, status);
    Walk walk;
    while (walk.count < limit) {
        const std::int32_t next = breaks->next();
        if (next == icu::BreakIterator::DONE) break;
        ++walk.count;
        // For UTF-8 source text ICU reports boundaries as byte offsets, which Cut can pass to
        // substr as they are.
        walk.end = static_cast<std::size_t>(next);
    }
    utext_close(&source);
    return walk;
}

}  // namespace

std::size_t Utf8::Length(std::string_view text) {
    // A character takes at least one byte, so the size in bytes is a limit that never cuts the
    // count short.
    return Over(text, text.size()).count;
}

std::string Utf8::Cut(std::string_view text, std::size_t count) {
    return std::string(text.substr(0, Over(text, count).end));
}

std::string Utf8::Trim(std::string_view text) {
    const auto length = static_cast<std::int32_t>(text.size());
    std::int32_t begin = 0;
    std::int32_t end = length;
    UChar32 character = 0;
    // Begin moves on only after a white character; the break leaves it in front of the first one
    // to keep. For "  a " it stops at 2, and the loop below stops with end at 3.
    for (std::int32_t next = 0; next < length; begin = next) {
        U8_NEXT(text.data(), next, length, character);
        if (!u_isUWhiteSpace(character)) break;
    }
    // Text of nothing but white space has begin at its end by now, so this loop doesn't run and
    // the result is empty.
    for (std::int32_t previous = end; previous > begin; end = previous) {
        U8_PREV(text.data(), begin, previous, character);
        if (!u_isUWhiteSpace(character)) break;
    }
    return std::string(text.substr(static_cast<std::size_t>(begin), static_cast<std::size_t>(end - begin)));
}

std::string Utf8::WithPlainNumbers(std::string_view text) {
    const auto length = static_cast<std::int32_t>(text.size());
    std::string plain;
    for (std::int32_t begin = 0, next = 0; next < length; begin = next) {
        UChar32 character = 0;
        U8_NEXT(text.data(), next, length, character);
        switch (character) {
            // Full-width, Japanese and Arabic.
            case U'\uFF0E':
            case U'\u3002':
            case U'\uFF61':
            case U'\u066B':
                plain += '.';
                break;
            case U'\uFF0C':
            case U'\u066C':
                plain += ',';
                break;
            default:
                // ICU gives -1 for what is no decimal digit; an Arabic-Indic three gives 3 and
                // becomes '3'.
                if (const std::int32_t digit = u_charDigitValue(character); digit >= 0) {
                    plain += static_cast<char>('0' + digit);
                } else {
                    // Other characters are copied with all their bytes, from begin to next.
                    plain += text.substr(static_cast<std::size_t>(begin), static_cast<std::size_t>(next - begin));
                }
        }
    }
    return plain;
}

}  // namespace Engine
