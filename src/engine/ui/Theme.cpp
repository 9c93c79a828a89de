/*
 * Reads a theme from JSON into tables by name and resolves colours, also those that depend on the
 * box around them. A load fills a fresh Data and puts it in place last, so input that throws on
 * the way leaves the old theme standing. Colours are also known by number, and numbers outlive
 * loads, so a ThemeColour can keep one and still follow a new theme or season. Getters throw for
 * an unknown name, except HasText and FindStyle, which serve to ask.
 */
#include "engine/ui/Theme.h"

#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "engine/ui/Box.h"
#include "engine/ui/Screen.h"

namespace Engine {
namespace {

// The transparent comparison lets a string_view be looked up without building a string.
template <class T>
using Named = std::map<std::string, T, std::less<>>;

struct Data {
    /// Values by number; a number stays with its name for good.
    Named<int> numbers;
    // What is shown: plain with the season's colours laid over it. Both lists are indexed by the
    // values in numbers.
    std::vector<Colour> colours;
    // Kept apart so that a change of season starts from the base colours and not from those of the
    // season before.
    std::vector<Colour> plain;
    Named<Named<Colour>> seasons;
    std::string season;
    Named<TextStyle> texts;
    Named<float> radii;
    Named<float> lengths;
    Named<float> alphas;
    Named<float> scales;
    Named<Shadow> shadows;
    Named<Theme::Motion> motions;
    Named<Theme::Style> styles;
    Theme::PictureLook pictures;
    Theme::BackdropLook backdrop;
};

// Several getters return references into these tables. LoadJson replaces the tables, so such a
// reference mustn't be kept across a load.
Data& SharedTheme() {
    static Data data;
    return data;
}

template <class T>
const T& Get(const Named<T>& from, std::string_view name, const char* what) {
    const auto found = from.find(name);
    if (found == from.end()) {
        throw std::invalid_argument("the theme has no " + std::string(what) + " \"" + std::string(name) + "\"");
    }
    return found->second;
}

Colour ParseColour(const std::string& text) {
    const std::optional<Colour> colour = Colour::Parse(text);
    if (!colour) throw std::invalid_argument("\"" + text + "\" is no colour");
    return *colour;
}

void SetColour(Data& data, const std::string& name, Colour colour) {
    // A known name keeps its number and only its colour changes. A new one gets the next index, 5
    // when there are five colours, and the list grows with it, so numbers and places always match.
    const auto [place, isNew] = data.numbers.emplace(name, static_cast<int>(data.plain.size()));
    if (isNew) data.plain.emplace_back();
    data.plain[static_cast<std::size_t>(place->second)] = colour;
}

void ApplySeason(Data& data) {
    data.colours = data.plain;
    const auto season = data.seasons.find(data.season);
    // A reload can drop the season that is on; the base colours then show.
    if (season == data.seasons.end()) return;
    // A season can only recolour names that have a number already; another name throws.
    for (const auto& [name, colour] : season->second)
        data.colours[static_cast<std::size_t>(Get(data.numbers, name, "colour"))] = colour;
}

void ReadNumbers(const nlohmann::json& json, const char* section, Named<float>& to) {
    if (!json.contains(section)) return;
    for (const auto& [name, value] : json.at(section).items())
        to[name] = value.get<float>();
}

// Only "colour" must be there. The other groups become names with a prefix, such as "vault." and
// the entry's name, or "fortune.0" for the first in a list.
void ReadColours(const nlohmann::json& json, Data& data) {
    for (const auto& [name, value] : json.at("colour").items())
        SetColour(data, name, ParseColour(value));
    for (const char* group : {"business", "vault"}) {
        if (!json.contains(group)) continue;
        for (const auto& [name, value] : json.at(group).items())
            SetColour(data, std::string(group) + "." + name, ParseColour(value));
    }
    if (json.contains("fortune")) {
        for (std::size_t i = 0; i < json.at("fortune").size(); ++i)
            SetColour(data, "fortune." + std::to_string(i), ParseColour(json.at("fortune")[i]));
    }
    if (json.contains("bankCard")) {
        const nlohmann::json& cards = json.at("bankCard");
        for (const auto& [name, values] : cards.items()) {
            if (name == "order") continue;
            // "order" names the places in each card's list: with an order of a, b the second
            // colour of card x becomes "bankCard.x.b".
            for (std::size_t i = 0; i < values.size(); ++i)
                SetColour(data, "bankCard." + name + "." + cards.at("order")[i].get<std::string>(),
                          ParseColour(values[i]));
        }
    }
    if (!json.contains("season")) return;
    for (const auto& [season, colours] : json.at("season").items()) {
        for (const auto& [name, value] : colours.items())
            data.seasons[season][name] = ParseColour(value);
    }
}

}  // namespace

void Theme::Load(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error("There is no theme " + file.string());
    std::ostringstream text;
    text << stream.rdbuf();
    LoadJson(text.str());
}

void Theme::LoadJson(const std::string& text) {
    const nlohmann::json json = nlohmann::json::parse(text);
    Data data;
    // Numbers and base colours are carried over together, which keeps numbers held elsewhere
    // valid. A colour missing from the new theme keeps its old value.
    data.numbers = SharedTheme().numbers;
    data.plain = SharedTheme().plain;
    data.season = SharedTheme().season;
    ReadColours(json, data);
    for (const auto& [name, value] : json.at("text").items())
        data.texts[name] = {value.at("size").get<float>(), value.at("weight").get<int>(),
                            value.at("line").get<float>()};
    ReadNumbers(json, "radius", data.radii);
    // "size" and "layout" share one table, so a name in both takes the value from "layout".
    ReadNumbers(json, "size", data.lengths);
    ReadNumbers(json, "layout", data.lengths);
    ReadNumbers(json, "alpha", data.alphas);
    ReadNumbers(json, "scale", data.scales);
    if (json.contains("shadow")) {
        for (const auto& [name, value] : json.at("shadow").items()) {
            Shadow& shadow = data.shadows[name];
            shadow.colour = ParseColour(value.at("colour")).WithAlpha(value.at("alpha").get<float>());
            shadow.blur = value.at("blur").get<float>();
            // Only the vertical offset is read; the horizontal one keeps its default.
            shadow.offset.y = value.at("y").get<float>();
        }
    }
    if (json.contains("motion")) {
        for (const auto& [name, value] : json.at("motion").items())
            data.motions[name] = {value[0].get<float>(), value[1].get<std::string>()};
    }
    if (json.contains("style")) {
        for (const auto& [name, attributes] : json.at("style").items()) {
            // Style values are kept as attribute text: a string goes in without its quotes, and 12
            // or true as "12" or "true".
            for (const auto& [attribute, value] : attributes.items())
                data.styles[name].emplace_back(attribute, value.is_string() ? value.get<std::string>() : value.dump());
        }
    }
    if (json.contains("picture")) {
        const nlohmann::json& look = json.at("picture");
        data.pictures = {look.at("top").at("s").get<float>(), look.at("top").at("l").get<float>(),
                         look.at("bottom").at("s").get<float>(), look.at("bottom").at("l").get<float>(),
                         look.at("share").get<float>()};
    }
    if (json.contains("backdrop")) {
        const nlohmann::json& look = json.at("backdrop");
        data.backdrop = {look.at("blur").get<float>(), look.at("brightness").get<float>()};
    }
    // Done before the new data takes over, so a season naming an unknown colour can't leave the
    // theme half changed.
    ApplySeason(data);
    SharedTheme() = std::move(data);
    Screen::RepaintAll();
}

void Theme::SetSeason(std::string_view season) {
    if (SharedTheme().season == season) return;
    // The lookup is only for its exception, so an unknown name is refused before it is kept.
    if (!season.empty()) Get(SharedTheme().seasons, season, "season");
    SharedTheme().season = season;
    ApplySeason(SharedTheme());
    Screen::RepaintAll();
}

Colour Theme::GetColour(std::string_view name) {
    return ColourOf(ColourNumber(name));
}
// The number may be kept for good, while the colour behind it has to be asked for anew through
// ColourOf.
int Theme::ColourNumber(std::string_view name) {
    return Get(SharedTheme().numbers, name, "colour");
}
Colour Theme::ColourOf(int number) {
    return SharedTheme().colours[static_cast<std::size_t>(number)];
}
const TextStyle& Theme::GetText(std::string_view name) {
    return Get(SharedTheme().texts, name, "text style");
}
bool Theme::HasText(std::string_view name) {
    return SharedTheme().texts.contains(name);
}
float Theme::Radius(std::string_view name) {
    return Get(SharedTheme().radii, name, "radius");
}
float Theme::Length(std::string_view name) {
    return Get(SharedTheme().lengths, name, "size");
}
float Theme::Alpha(std::string_view name) {
    return Get(SharedTheme().alphas, name, "alpha");
}
float Theme::Scale(std::string_view name) {
    return Get(SharedTheme().scales, name, "scale");
}
Shadow Theme::GetShadow(std::string_view name) {
    return Get(SharedTheme().shadows, name, "shadow");
}
const Theme::Motion& Theme::GetMotion(std::string_view name) {
    return Get(SharedTheme().motions, name, "motion");
}
const Theme::PictureLook& Theme::GetPictureLook() {
    return SharedTheme().pictures;
}
const Theme::BackdropLook& Theme::GetBackdropLook() {
    return SharedTheme().backdrop;
}
// Null for an unknown style, so the caller decides whether it matters.
const Theme::Style* Theme::FindStyle(std::string_view name) {
    const auto found = SharedTheme().styles.find(name);
    return found == SharedTheme().styles.end() ? nullptr : &found->second;
}

// ---- ThemeColour

ThemeColour::ThemeColour(std::string_view name) {
    const std::size_t at = name.find('@');
    if (at != std::string_view::npos) {
        const std::string alpha(name.substr(at + 1));
        char* end = nullptr;
        _alpha = std::strtof(alpha.c_str(), &end);
        if (alpha.empty() || *end) _alpha = Theme::Alpha(alpha);
        name = name.substr(0, at);
    }
    if (name == "clear") {
        _colour = Colour::Clear();
    } else if (name.starts_with('#')) {
        _colour = ParseColour(std::string(name));
    } else if (name == "kind" || name.starts_with("kind:")) {
        _name = Kind;
        // The part after the prefix is the fallback for when no box around gives a kind:
        // "kind:accent" falls back to accent, and so does plain "kind".
        _fallback = Theme::ColourNumber(name == "kind" ? "accent" : name.substr(5));
    } else if (name == "ink" || name.starts_with("ink:")) {
        _name = Ink;
        _fallback = Theme::ColourNumber(name == "ink" ? "text" : name.substr(4));
    } else {
        _name = Theme::ColourNumber(name);
    }
}

// Resolved at each call and not kept, so the result follows the season, the theme and the boxes
// around.
Colour ThemeColour::In(const Box& box) const {
    Colour colour = _colour;
    if (_name >= 0) colour = Theme::ColourOf(_name);
    if (_name == Kind || _name == Ink) {
        const auto given = [this](const Box& each) { return _name == Kind ? each.Kind() : each.Ink(); };
        // The search starts at the box itself and climbs to the first one that gives a colour of
        // the wanted sort.
        const Box* nearest = &box;
        while (nearest && !given(*nearest))
            nearest = nearest->Parent();
        // A colour that names itself means the one around it.
        const std::optional<ThemeColour> found = nearest ? given(*nearest) : std::nullopt;
        if (!found) {
            colour = Theme::ColourOf(_fallback);
        } else if (found->_name != _name) {
            // The found colour is resolved from the box that gave it, not from the one asking, so
            // a kind given as "ink" takes the ink that holds there.
            colour = found->In(*nearest);
        } else {
            // Starting again at the same box would find the same colour and never end, so the
            // search goes on from its parent, or takes the fallback at the root.
            colour = nearest->Parent() ? found->In(*nearest->Parent()) : Theme::ColourOf(_fallback);
        }
    }
    // The alpha is a factor on top of the colour's own: 0.5 on a colour of 0.8 gives 0.4.
    return _alpha == 1 ? colour : colour.WithAlpha(colour.Alpha() * _alpha);
}

ThemeColour ThemeColour::WithAlpha(float alpha) const {
    ThemeColour faded = *this;
    if (_name == Fixed) {
        faded._colour = _colour.WithAlpha(alpha);
        faded._alpha = 1;
    } else {
        faded._alpha = alpha;
    }
    return faded;
}

}  // namespace Engine
