#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/Font.h"
#include "engine/drawing/TextLayout.h"

namespace Engine {

/// What the canvas reads to draw a text.
struct TextLayout::Data {
    /// Letters with the same look.
    struct Run {
        std::optional<Colour> colour;
        float alpha = 1;
        int weight = 400;
        float size = 0;
        bool isStruck = false;

        bool operator==(const Run&) const = default;
    };

    struct Glyph {
        const Font* font = nullptr;
        std::uint32_t id = 0;
        std::uint32_t byte = 0;
        std::uint32_t run = 0;
        float size = 0;
        float advance = 0;
        /// The pen, from the start of the line and from its baseline.
        float x = 0;
        float y = 0;
        bool isSpace = false;
    };

    struct Strike {
        float from = 0;
        float to = 0;
        float size = 0;
        std::uint32_t run = 0;
    };

    struct Line {
        std::size_t firstGlyph = 0;
        std::size_t glyphCount = 0;
        /// Bytes of the text, trailing spaces included, a line end excluded.
        std::size_t from = 0;
        std::size_t to = 0;
        float left = 0;
        float top = 0;
        float width = 0;
        float height = 0;
        /// From the upper edge of the whole text.
        float baseline = 0;
        std::vector<Strike> strikes;
    };

    std::string text;
    std::vector<Run> runs;
    std::vector<Glyph> glyphs;
    std::vector<Line> lines;
    Size size;
    /// From the text's left edge to the end of its furthest line.
    Size reach;
    /// How far letters may reach out of their lines.
    float overhang = 0;
    float shrunk = 1;
    bool isCut = false;
};

/// The least width in which the text can be set without breaking a word.
float WidestWord(const TextLayout& text);

/// Text without tags, and where each look begins.
struct MarkedText {
    struct Start {
        std::size_t byte = 0;
        std::uint32_t run = 0;
    };

    std::string text;
    std::vector<TextLayout::Data::Run> runs;
    std::vector<Start> starts;
};

/// Reads the tags, or leaves them as they stand.
MarkedText ReadMarkup(std::string_view text, const TextStyle& style, bool markup, bool isStruck);

}  // namespace Engine
