#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/drawing/Fill.h"
#include "engine/drawing/TextLayout.h"

namespace Engine {

/// The look's numbers, from assets/theme.json. Everything has a name there; an unknown one throws
/// std::invalid_argument, which a layout file reports with its line.
class Theme {
public:
    static void Load(const std::filesystem::path& file);
    static void LoadJson(const std::string& text);

    /// Overrides colours ("newYear"); empty ends it. Everything is drawn again.
    static void SetSeason(std::string_view season);

    static Colour GetColour(std::string_view name);
    static const TextStyle& GetText(std::string_view name);
    static bool HasText(std::string_view name);
    /// "control" of the radii, "button" of the sizes, "cardPadding" of the layout values.
    static float Radius(std::string_view name);
    static float Length(std::string_view name);
    static float Alpha(std::string_view name);
    static float Scale(std::string_view name);
    static Shadow GetShadow(std::string_view name);

    struct Motion {
        float seconds = 0;
        /// A name that the easings know.
        std::string ease;
    };
    static const Motion& GetMotion(std::string_view name);

    /// The card behind a catalogue entry's picture: its hue follows from the entry's name.
    struct PictureLook {
        float topSaturation = 0;
        float topLightness = 0;
        float bottomSaturation = 0;
        float bottomLightness = 0;
        /// How much of the card's shorter side the picture takes.
        float share = 1;
    };
    static const PictureLook& GetPictureLook();

    /// The screen behind a popup: the blur's deviation in theme units, and the share of light that is left.
    struct BackdropLook {
        float blur = 0;
        float brightness = 1;
    };
    static const BackdropLook& GetBackdropLook();

    /// A named set of layout attributes ("card", "primary"); null when there is none.
    using Style = std::vector<std::pair<std::string, std::string>>;
    static const Style* FindStyle(std::string_view name);

private:
    friend class ThemeColour;
    /// Colours keep their number when the theme is loaded anew.
    static int ColourNumber(std::string_view name);
    static Colour ColourOf(int number);
};

}  // namespace Engine
