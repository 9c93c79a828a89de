#include "engine/drawing/TextLayout.h"

#include <unicode/brkiter.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include "engine/drawing/TextData.h"

namespace Engine {
namespace {

using Data = TextLayout::Data;
using Glyph = Data::Glyph;
using Line = Data::Line;

constexpr float ShrinkStep = 3;
/// Sums of widths differ in their last digits.
constexpr float Tolerance = 0.01f;

std::vector<Glyph> ShapeText(const MarkedText& marked) {
    const std::string& text = marked.text;
    std::vector<Glyph> glyphs;
    glyphs.reserve(text.size());
    std::size_t start = 0;
    const Font* font = nullptr;
    float size = 0;
    std::size_t glyphSpan = 0;

    const auto nextSpan = [&](std::size_t span, std::size_t byte) {
        while (span + 1 < marked.starts.size() && marked.starts[span + 1].byte <= byte)
            ++span;
        return span;
    };
    const auto finish = [&](std::size_t end) {
        if (!font || end <= start) return;
        for (const Font::Glyph& glyph : font->Shape(text, start, end - start)) {
            glyphSpan = nextSpan(glyphSpan, glyph.byte);
            const bool isSpace = text[glyph.byte] == ' ' || text.compare(glyph.byte, 3, "\u3000") == 0;
            glyphs.push_back({font, glyph.id, glyph.byte, marked.starts[glyphSpan].run, size, glyph.advance * size,
                              glyph.offset.x * size, glyph.offset.y * size, isSpace});
        }
    };

    const auto* bytes = reinterpret_cast<const std::uint8_t*>(text.data());
    const auto length = static_cast<std::int32_t>(text.size());
    std::size_t span = 0;
    for (std::int32_t i = 0; i < length;) {
        const auto at = static_cast<std::size_t>(i);
        UChar32 character = 0;
        U8_NEXT(bytes, i, length, character);
        span = nextSpan(span, at);
        const Data::Run& run = marked.runs[marked.starts[span].run];
        const Font* own = nullptr;
        if (character != '\n')
            own = &Font::For(character < 0 ? U'\uFFFD' : static_cast<char32_t>(character), run.weight);
        // A change of colour alone leaves the letters in one piece, with their kerning.
        if (own == font && run.size == size) continue;
        finish(at);
        start = at;
        font = own;
        size = run.size;
    }
    finish(text.size());
    return glyphs;
}

/// Marks the bytes before which a line may break.
std::vector<bool> FindBreaks(const std::string& text) {
    std::vector<bool> breaks(text.size() + 1);
    UErrorCode error = U_ZERO_ERROR;
    // These rules keep Japanese phrases and Korean words whole, and break all other scripts as the common ones do.
    static const std::unique_ptr<icu::BreakIterator> iterator(
        icu::BreakIterator::createLineInstance(icu::Locale("ja@lw=phrase"), error));
    UText* source = utext_openUTF8(nullptr, text.data(), static_cast<std::int64_t>(text.size()), &error);
    if (iterator && U_SUCCESS(error)) {
        iterator->setText(source, error);
        for (std::int32_t at = iterator->first(); at != icu::BreakIterator::DONE; at = iterator->next()) {
            breaks[static_cast<std::size_t>(at)] = true;
        }
    }
    utext_close(source);
    // Minus and the sign of a currency stay with their amount, and the polite prefixes of Japanese with their word.
    for (const std::string_view prefix : {"− ", "$ ", "お", "ご"}) {
        for (std::size_t at = text.find(prefix); at != text.npos; at = text.find(prefix, at + 1))
            breaks[at + prefix.size()] = false;
    }
    // A number stays with its unit, which is the word after it. Before a bracket it ends a name, and stays with that.
    const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    for (std::size_t at = 1; at < text.size(); ++at) {
        if (!isDigit(text[at - 1])) continue;
        const std::size_t word = text[at] == ' ' ? at + 1 : at;
        if (word == text.size() || isDigit(text[word]) || text[word] == '$') continue;
        breaks[text[word] == '(' ? text.rfind(' ', at - 1) + 1 : word] = false;
    }
    return breaks;
}

/// Sets letters in lines, at `scale` times their size.
class Setter {
public:
    Setter(const MarkedText& marked, const std::vector<Glyph>& glyphs, const TextOptions& options)
        : _text(marked.text), _glyphs(glyphs), _options(options) {}

    struct Result {
        std::vector<Line> lines;
        bool fits = true;
    };

    Result Set(float scale) {
        Result result;
        const float room = _options.width / scale + Tolerance;
        std::size_t glyph = 0;
        std::size_t from = 0;
        while (true) {
            const std::size_t end = std::min(_text.find('\n', from), _text.size());
            std::size_t last = glyph;
            while (last < _glyphs.size() && _glyphs[last].byte < end)
                ++last;
            SetParagraph(glyph, last, from, end, room, result);
            glyph = last;
            if (end == _text.size()) break;
            from = end + 1;
        }
        if (_options.maxLines > 0 && result.lines.size() > static_cast<std::size_t>(_options.maxLines)) {
            result.fits = false;
        }
        return result;
    }

    float Width(std::size_t first, std::size_t last) const {
        while (last > first && _glyphs[last - 1].isSpace)
            --last;
        float width = 0;
        for (std::size_t i = first; i < last; ++i)
            width += _glyphs[i].advance;
        return width;
    }

private:
    void Add(std::size_t first, std::size_t last, std::size_t from, std::size_t to, Result& result) const {
        Line line;
        line.firstGlyph = first;
        line.glyphCount = last - first;
        line.from = from;
        line.to = to;
        line.width = Width(first, last);
        result.lines.push_back(std::move(line));
    }

    void SetParagraph(std::size_t first, std::size_t last, std::size_t from, std::size_t to, float room,
                      Result& result) {
        const bool isWide = Width(first, last) > room;
        if (!isWide || !_options.wraps) {
            if (isWide) result.fits = false;
            Add(first, last, from, to, result);
            return;
        }
        if (_breaks.empty()) _breaks = FindBreaks(_text);
        std::size_t start = first;
        std::size_t chance = first;
        float width = 0;
        for (std::size_t i = first; i < last; ++i) {
            const Glyph& glyph = _glyphs[i];
            if (i > start && _breaks[glyph.byte] && glyph.byte != _glyphs[i - 1].byte) chance = i;
            if (width + glyph.advance > room && !glyph.isSpace && i > start) {
                if (chance == start) {
                    // A single word wider than the room breaks anywhere, but not inside a letter.
                    result.fits = false;
                    chance = i;
                    while (chance > start + 1 && _glyphs[chance].byte == _glyphs[chance - 1].byte)
                        --chance;
                }
                Add(start, chance, from, _glyphs[chance].byte, result);
                from = _glyphs[chance].byte;
                start = chance;
                width = 0;
                for (std::size_t k = start; k < i; ++k)
                    width += _glyphs[k].advance;
            }
            width += glyph.advance;
        }
        Add(start, last, from, to, result);
        // What players type does not move while they type on.
        if (start > first && _options.markup) AccompanyLastWord(result);
    }

    bool BeginsWord(std::size_t glyph) const { return _breaks[_glyphs[glyph].byte] && _glyphs[glyph - 1].isSpace; }

    /// A word that is alone on the last line takes the one before it along, if the line above stays the longer one.
    void AccompanyLastWord(Result& result) const {
        const Line above = result.lines[result.lines.size() - 2];
        const Line last = result.lines.back();
        const std::size_t end = last.firstGlyph + last.glyphCount;
        for (std::size_t i = last.firstGlyph + 1; i < end; ++i) {
            if (BeginsWord(i)) return;
        }
        std::size_t word = last.firstGlyph - 1;
        while (word > above.firstGlyph && !BeginsWord(word))
            --word;
        if (Width(word, end) > Width(above.firstGlyph, word)) return;
        result.lines.resize(result.lines.size() - 2);
        Add(above.firstGlyph, word, above.from, _glyphs[word].byte, result);
        Add(word, end, _glyphs[word].byte, last.to, result);
    }

    const std::string& _text;
    const std::vector<Glyph>& _glyphs;
    const TextOptions& _options;
    std::vector<bool> _breaks;
};

/// Ends the line in "…" after as much of the text as fits before it.
void Shorten(Data& data, Line& line, float room, const TextStyle& style) {
    std::vector<Glyph>& glyphs = data.glyphs;
    std::size_t end = line.firstGlyph;
    while (end < glyphs.size() && data.text.find('\n', line.from) > glyphs[end].byte)
        ++end;
    const Glyph pattern = end > line.firstGlyph ? glyphs[line.firstGlyph] : Glyph();
    const std::uint32_t run = pattern.run;
    const Font& font = Font::OfWeight(data.runs[run].weight);
    const float size = pattern.font ? pattern.size : style.size;
    const std::string dots = "…";
    const std::vector<Font::Glyph> shaped = font.Shape(dots, 0, dots.size());
    float dotsWidth = 0;
    for (const Font::Glyph& glyph : shaped)
        dotsWidth += glyph.advance * size;

    float width = 0;
    std::size_t last = line.firstGlyph;
    while (last < end && width + glyphs[last].advance + dotsWidth <= room)
        width += glyphs[last++].advance;
    while (last > line.firstGlyph && last < glyphs.size() && glyphs[last].byte == glyphs[last - 1].byte)
        --last;
    while (last > line.firstGlyph && glyphs[last - 1].isSpace)
        --last;
    const std::size_t byte = last < glyphs.size() ? glyphs[last].byte : data.text.size();
    const std::uint32_t lastRun = last > line.firstGlyph ? glyphs[last - 1].run : run;
    glyphs.resize(last);
    for (const Font::Glyph& glyph : shaped) {
        glyphs.push_back({&font, glyph.id, static_cast<std::uint32_t>(byte), lastRun, size, glyph.advance * size,
                          glyph.offset.x * size, glyph.offset.y * size, false});
    }
    line.glyphCount = glyphs.size() - line.firstGlyph;
    line.to = byte;
    line.width = 0;
    for (std::size_t i = line.firstGlyph; i < glyphs.size(); ++i)
        line.width += glyphs[i].advance;
}

void Place(Data& data, const TextStyle& style, const TextOptions& options) {
    const Font& font = Font::OfWeight(style.weight);
    const float size = style.size * data.shrunk;
    // Whole units, as style sheets count them: the lines of the design fall on the same places.
    const float ascent = std::round(font.Ascent() * size);
    const float letters = ascent + std::round(font.Descent() * size);
    const float height = style.line > 0 ? style.line : letters;
    for (const Line& line : data.lines)
        data.size.width = std::max(data.size.width, line.width);
    data.size.height = height * static_cast<float>(data.lines.size());
    const float room = std::isfinite(options.width) ? options.width : data.size.width;
    const float share = options.align == TextAlign::Left ? 0 : options.align == TextAlign::Centre ? 0.5f : 1;
    float top = 0;
    for (Line& line : data.lines) {
        line.top = top;
        line.height = height;
        line.baseline = top + std::floor((height - letters) / 2) + ascent;
        line.left = (room - line.width) * share;
        top += height;
        float pen = 0;
        for (std::size_t i = line.firstGlyph; i < line.firstGlyph + line.glyphCount; ++i) {
            Glyph& glyph = data.glyphs[i];
            glyph.x += pen;
            if (data.runs[glyph.run].isStruck && pen < line.width) {
                if (line.strikes.empty() || line.strikes.back().run != glyph.run) {
                    line.strikes.push_back({pen, pen, glyph.size, glyph.run});
                }
                line.strikes.back().to = std::min(line.width, pen + glyph.advance);
            }
            pen += glyph.advance;
            data.overhang = std::max(data.overhang, glyph.size * 0.4f);
        }
        data.reach.width = std::max(data.reach.width, line.left + pen);
    }
    data.reach.height = top;
}

}  // namespace

TextLayout::TextLayout() : _data(std::make_unique<Data>()) {}

TextLayout::~TextLayout() = default;
TextLayout::TextLayout(TextLayout&& other) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&& other) noexcept = default;

TextLayout::TextLayout(std::string_view text, const TextStyle& style, const TextOptions& options)
    : _data(std::make_unique<Data>()) {
    MarkedText marked = ReadMarkup(text, style, options.markup, options.isStruck);
    // Other blanks would show as boxes; one byte stays one byte, so places in the text still hold.
    std::replace_if(marked.text.begin(), marked.text.end(), [](char c) { return c == '\r' || c == '\t'; }, ' ');
    std::vector<Glyph> glyphs = ShapeText(marked);
    Setter setter(marked, glyphs, options);
    Setter::Result result = setter.Set(1);
    const float least = style.size * std::clamp(options.shrinkTo, 0.1f, 1.0f);
    for (float size = style.size; !result.fits && size > least + Tolerance;) {
        size = std::max(least, size - ShrinkStep);
        _data->shrunk = size / style.size;
        result = setter.Set(_data->shrunk);
    }

    const float scale = _data->shrunk;
    for (Glyph& glyph : glyphs) {
        glyph.size *= scale;
        glyph.advance *= scale;
        glyph.x *= scale;
        glyph.y *= scale;
    }
    for (Line& line : result.lines)
        line.width *= scale;
    _data->text = std::move(marked.text);
    _data->runs = std::move(marked.runs);
    _data->glyphs = std::move(glyphs);
    _data->lines = std::move(result.lines);

    const auto most = static_cast<std::size_t>(std::max(0, options.maxLines));
    if (most > 0) {
        const bool isLong = _data->lines.size() > most;
        if (isLong) _data->lines.resize(most);
        if (isLong || _data->lines.back().width > options.width + Tolerance) {
            Shorten(*_data, _data->lines.back(), options.width + Tolerance, style);
            _data->isCut = true;
        }
    }
    for (const Line& line : _data->lines)
        _data->isCut |= line.width > options.width + 2 * Tolerance;
    Place(*_data, style, options);
}

Size TextLayout::GetSize() const {
    return _data->size;
}

int TextLayout::LineCount() const {
    return static_cast<int>(_data->lines.size());
}

float TextLayout::Baseline() const {
    return _data->lines.empty() ? 0 : _data->lines.front().baseline;
}

bool TextLayout::IsCut() const {
    return _data->isCut;
}

float TextLayout::Shrunk() const {
    return _data->shrunk;
}

const std::string& TextLayout::PlainText() const {
    return _data->text;
}

Rect TextLayout::CaretAt(std::size_t index) const {
    if (_data->lines.empty()) return {};
    const Line* line = &_data->lines.front();
    for (const Line& next : _data->lines) {
        if (next.from <= index) line = &next;
    }
    float x = 0;
    for (std::size_t i = line->firstGlyph; i < line->firstGlyph + line->glyphCount; ++i) {
        if (_data->glyphs[i].byte >= index) break;
        x += _data->glyphs[i].advance;
    }
    return {line->left + x, line->top, 0, line->height};
}

std::size_t TextLayout::IndexAt(Point point) const {
    if (_data->lines.empty()) return 0;
    const Line* line = &_data->lines.front();
    for (const Line& next : _data->lines) {
        if (next.top <= point.y) line = &next;
    }
    float x = line->left;
    for (std::size_t i = line->firstGlyph; i < line->firstGlyph + line->glyphCount; ++i) {
        const Glyph& glyph = _data->glyphs[i];
        if (point.x < x + glyph.advance / 2) return glyph.byte;
        x += glyph.advance;
    }
    return line->to;
}

std::vector<Rect> TextLayout::RangeRects(std::size_t from, std::size_t to) const {
    std::vector<Rect> rects;
    for (const Line& line : _data->lines) {
        const std::size_t first = std::max(from, line.from);
        const std::size_t last = std::min(to, line.to);
        if (first >= last) continue;
        float start = 0;
        float end = 0;
        for (std::size_t i = line.firstGlyph; i < line.firstGlyph + line.glyphCount; ++i) {
            const Glyph& glyph = _data->glyphs[i];
            if (glyph.byte < first) start += glyph.advance;
            if (glyph.byte < last) end += glyph.advance;
        }
        rects.push_back({line.left + start, line.top, end - start, line.height});
    }
    return rects;
}

float WidestWord(const TextLayout& text) {
    const Data& data = text.GetData();
    const std::vector<bool> breaks = FindBreaks(data.text);
    float widest = 0;
    float word = 0;
    for (const Glyph& glyph : data.glyphs) {
        if (breaks[glyph.byte]) word = 0;
        word += glyph.advance;
        if (!glyph.isSpace) widest = std::max(widest, word);
    }
    return widest;
}

float MeasureText(std::string_view text, const TextStyle& style) {
    TextOptions options;
    options.markup = false;
    return TextLayout(text, style, options).GetSize().width;
}

}  // namespace Engine
