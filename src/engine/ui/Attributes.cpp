/*
 * Turns the text of one element's attributes into typed values. Each typed reader first fetches
 * the raw string, which marks the entry as taken, then parses it and ends in Fail when the text
 * makes no sense. An absent attribute gives false and leaves the target as it was, so a caller can
 * set its default beforehand. Finish belongs after the last reader, since it throws for the first
 * entry that nobody took.
 */
#include "engine/ui/Attributes.h"

#include <algorithm>
#include <cstdlib>

#include "engine/ui/Binder.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

// A run of spaces counts as one separator, so " 4  8 " gives "4" and "8". Empty or blank text
// gives an empty list, which the count checks of the callers reject.
std::vector<std::string> Words(const std::string& text) {
    std::vector<std::string> words;
    for (std::size_t from = text.find_first_not_of(' '); from != std::string::npos;) {
        // The last word has no space after it; the minimum turns npos into the text's size, so the
        // next search starts in range and ends the loop.
        const std::size_t to = std::min(text.find(' ', from), text.size());
        words.push_back(text.substr(from, to - from));
        from = text.find_first_not_of(' ', to);
    }
    return words;
}

}  // namespace

void Attributes::Fail(const std::string& message) const {
    throw LayoutError(_place + ": " + message);
}

void Attributes::Finish() const {
    for (const Entry& entry : _entries) {
        if (!entry.isTaken) Fail("nothing here has an attribute \"" + entry.name + "\"");
    }
}

// Asking does not mark the entry as taken: one that is only tested still makes Finish fail.
bool Attributes::Has(std::string_view name) const {
    return std::any_of(_entries.begin(), _entries.end(), [name](const Entry& entry) { return entry.name == name; });
}

bool Attributes::Take(std::string_view name, std::string& to) {
    // Of two entries with the same name only the first is found, so the second stays untaken and
    // Finish reports it.
    const auto found =
        std::find_if(_entries.begin(), _entries.end(), [name](const Entry& entry) { return entry.name == name; });
    if (found == _entries.end()) return false;
    found->isTaken = true;
    to = found->value;
    return true;
}

bool Attributes::Take(std::string_view name, bool& to) {
    return Take(name, to, {{"true", true}, {"false", false}});
}

bool Attributes::Take(std::string_view name, int& to) {
    std::string text;
    if (!Take(name, text)) return false;
    char* end = nullptr;
    to = static_cast<int>(std::strtol(text.c_str(), &end, 10));
    // strtol stops at the first character it can't use, so "12px" leaves end at the "p" and fails.
    // Empty text needs its own test, because end points at the terminator there too.
    if (text.empty() || *end) Fail(std::string(name) + " is \"" + text + "\", not a whole number");
    return true;
}

float Attributes::Length(std::string_view name, const std::string& text, bool isRadius) const {
    char* end = nullptr;
    const float number = std::strtof(text.c_str(), &end);
    if (!text.empty() && !*end) return number;
    // The minus is cut off before the theme is asked and put back on the result: where a name
    // stands for 8, the same name with a minus gives -8.
    const bool isNegative = text.starts_with('-');
    const std::string_view token = std::string_view(text).substr(isNegative ? 1 : 0);
    try {
        const float length = isRadius ? Theme::Radius(token) : Theme::Length(token);
        return isNegative ? -length : length;
    } catch (const std::invalid_argument& error) {
        Fail(std::string(name) + " is \"" + text + "\": " + error.what());
    }
}

bool Attributes::Take(std::string_view name, float& to) {
    std::string text;
    if (!Take(name, text)) return false;
    to = Length(name, text, false);
    return true;
}

bool Attributes::Take(std::string_view name, ThemeColour& to) {
    std::string text;
    if (!Take(name, text)) return false;
    try {
        to = ThemeColour(std::string_view(text));
    } catch (const std::invalid_argument& error) {
        Fail(std::string(name) + ": " + error.what());
    }
    return true;
}

bool Attributes::Take(std::string_view name, Insets& to) {
    std::string text;
    if (!Take(name, text)) return false;
    std::vector<float> numbers;
    for (const std::string& word : Words(text))
        numbers.push_back(Length(name, word, false));
    if (numbers.size() == 1) {
        to = Insets::All(numbers[0]);
    } else if (numbers.size() == 2) {
        // Insets are filled left, top, right, bottom, but the text begins with the vertical value:
        // "4 8" becomes {8, 4, 8, 4}.
        to = {numbers[1], numbers[0], numbers[1], numbers[0]};
    } else if (numbers.size() == 4) {
        // The text runs clockwise from the top, so "1 2 3 4" becomes {4, 1, 2, 3}.
        to = {numbers[3], numbers[0], numbers[1], numbers[2]};
    } else {
        Fail(std::string(name) + " takes one, two or four lengths");
    }
    return true;
}

bool Attributes::Take(std::string_view name, Point& to) {
    std::string text;
    if (!Take(name, text)) return false;
    const std::vector<std::string> words = Words(text);
    if (words.size() != 2) Fail(std::string(name) + " takes two numbers");
    to = {Length(name, words[0], false), Length(name, words[1], false)};
    return true;
}

bool Attributes::Take(std::string_view name, Corners& to) {
    std::string text;
    if (!Take(name, text)) return false;
    std::vector<float> radii;
    for (const std::string& word : Words(text))
        radii.push_back(Length(name, word, true));
    if (radii.size() != 1 && radii.size() != 4) Fail(std::string(name) + " takes one or four radii");
    to = radii.size() == 1 ? Corners(radii[0]) : Corners(radii[0], radii[1], radii[2], radii[3]);
    return true;
}

}  // namespace Engine
