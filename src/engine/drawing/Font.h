#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Path.h"

struct hb_font_t;

namespace Engine {

/// The letter shapes of one font file. Lengths are in shares of the font size unless they name pixels.
class Font {
public:
    /// The game's font at this weight (100 to 900).
    static const Font& OfWeight(int weight);
    /// The font that has the character: the game's own, else the one for Chinese, Japanese and Korean.
    static const Font& For(char32_t character, int weight);

    /// Further places to look for font files, before the system's.
    static void AddFolder(const std::filesystem::path& folder);
    /// Chinese, Japanese and Korean write some characters differently: "ja", "ko", "zh", "zh-TW".
    static void SetLanguage(std::string_view language);

    bool Has(char32_t character) const;
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }

    struct Glyph {
        std::uint32_t id = 0;
        /// Index of the first byte that it shows.
        std::uint32_t byte = 0;
        float advance = 0;
        Point offset;
    };
    /// Letters with kerning, from left to right.
    std::vector<Glyph> Shape(std::string_view text, std::size_t from, std::size_t count) const;

    /// A letter as drawn: coverage of each pixel, seen from the pen.
    struct Mask {
        int left = 0;
        int top = 0;
        int width = 0;
        int height = 0;
        std::vector<std::uint8_t> cover;
    };
    /// `quarter` moves the letter to the right by so many quarters of a pixel. Valid until the next call.
    const Mask& GetMask(std::uint32_t glyph, float pixelSize, int quarter) const;
    /// The letter through any transform, for turned text; `matrix` maps the em square, y downwards, to pixels.
    void ScanGlyph(std::uint32_t glyph, const Matrix& matrix, const PixelArea& clip,
                   const std::function<void(int, int, int, int)>& paint) const;

    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

private:
    Font() = default;
    static std::unique_ptr<Font> Load(const std::filesystem::path& file, int index);
    static const Font& Find(const std::string& name, int index);

    FT_Face _face = nullptr;
    hb_font_t* _shaper = nullptr;
    float _unitsPerEm = 1000;
    float _ascent = 0;
    float _descent = 0;
    int _number = 0;
};

}  // namespace Engine
