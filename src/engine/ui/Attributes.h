#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Fill.h"
#include "engine/ui/ThemeColour.h"

namespace Engine {

/// The attributes of one element of a layout file, after styles and parameters. Each reader takes its attribute; what
/// nobody took is an error, and so is a value that makes no sense. Errors name file and line.
class Attributes {
public:
    bool Has(std::string_view name) const;

    /// Each returns whether the attribute was there.
    bool Take(std::string_view name, std::string& to);
    bool Take(std::string_view name, bool& to);
    bool Take(std::string_view name, int& to);
    /// A number, or a name of the theme's sizes ("button", "cardPadding").
    bool Take(std::string_view name, float& to);
    bool Take(std::string_view name, ThemeColour& to);
    /// One number, or four in the order top, right, bottom, left; two for vertical and horizontal.
    bool Take(std::string_view name, Insets& to);
    bool Take(std::string_view name, Point& to);
    /// Numbers or names of the theme's radii: one, or four from the upper left corner on, clockwise.
    bool Take(std::string_view name, Corners& to);
    /// `Take("align", to, {{"left", TextAlign::Left}, …})`
    template <class T>
    struct Choice {
        std::string_view name;
        T value;
    };
    template <class T>
    bool Take(std::string_view name, T& to, std::initializer_list<Choice<T>> choices) {
        std::string text;
        if (!Take(name, text)) return false;
        std::string known;
        for (const Choice<T>& choice : choices) {
            if (choice.name == text) {
                to = choice.value;
                return true;
            }
            known += (known.empty() ? "" : ", ") + std::string(choice.name);
        }
        Fail(std::string(name) + " is \"" + text + "\"; known are " + known);
    }

    /// Throws a `LayoutError` at this element's place.
    [[noreturn]] void Fail(const std::string& message) const;

    struct Entry {
        std::string name;
        std::string value;
        bool isTaken = false;
    };
    Attributes(std::string place, std::vector<Entry> entries)
        : _place(std::move(place)), _entries(std::move(entries)) {}
    /// Fails if one was not taken.
    void Finish() const;
    const std::string& Place() const { return _place; }
    const std::vector<Entry>& Entries() const { return _entries; }

private:
    float Length(std::string_view name, const std::string& text, bool isRadius) const;

    std::string _place;
    std::vector<Entry> _entries;
};

}  // namespace Engine
