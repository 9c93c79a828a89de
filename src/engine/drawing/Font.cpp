#include "engine/drawing/Font.h"

#include <array>
#include <deque>
#include <hb-ft.h>
#include <hb.h>
#include <map>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/Log.h"

namespace Engine {
namespace {

constexpr std::size_t MostMaskBytes = std::size_t{8} << 20;

struct FontFiles {
    std::deque<std::filesystem::path> folders = {"/usr/share/fonts/opentype/inter", "/usr/share/fonts/opentype/noto",
                                                 "/system/fonts", "/usr/share/fonts"};
    std::map<std::pair<std::string, int>, std::shared_ptr<Font>> fonts;
    int cjkIndex = 0;

    static FontFiles& Get() {
        // Never destroyed: fonts are used until the very end of the program.
        static auto* files = new FontFiles;
        return *files;
    }
};

struct MaskCache {
    std::unordered_map<std::uint64_t, Font::Mask> masks;
    std::size_t bytes = 0;

    static MaskCache& Get() {
        static auto* cache = new MaskCache;
        return *cache;
    }
};

/// Anti-aliased letters, blended plainly, look thinner than the shapes beside them; this gives the strokes their weight
/// back.
const std::array<std::uint8_t, 256>& Weights() {
    static const std::array<std::uint8_t, 256> weights = [] {
        std::array<std::uint8_t, 256> table{};
        for (int i = 0; i < 256; ++i) {
            table[i] = static_cast<std::uint8_t>(std::lround(255 * std::pow(static_cast<float>(i) / 255, 1 / 1.15f)));
        }
        return table;
    }();
    return weights;
}

const char* WeightName(int weight) {
    constexpr const char* Names[] = {"Thin",     "ExtraLight", "Light",     "Regular", "Medium",
                                     "SemiBold", "Bold",       "ExtraBold", "Black"};
    return Names[std::clamp((weight + 50) / 100, 1, 9) - 1];
}

bool IsCjk(char32_t c) {
    return (c >= 0x1100 && c < 0x1200) || (c >= 0x2E80 && c < 0xA4D0) || (c >= 0xAC00 && c < 0xD7B0) ||
           (c >= 0xF900 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFE50) || (c >= 0xFF00 && c < 0xFFF0) || c >= 0x20000;
}

}  // namespace

std::unique_ptr<Font> Font::Load(const std::filesystem::path& file, int index) {
    static int loaded = 0;
    std::unique_ptr<Font> font(new Font);
    if (FT_New_Face(GetShapeLibrary(), file.c_str(), index, &font->_face) != 0) return nullptr;
    if (!FT_IS_SCALABLE(font->_face)) return nullptr;
    font->_unitsPerEm = font->_face->units_per_EM;
    font->_ascent = static_cast<float>(font->_face->ascender) / font->_unitsPerEm;
    font->_descent = -static_cast<float>(font->_face->descender) / font->_unitsPerEm;
    font->_number = loaded++;

    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, static_cast<unsigned>(index));
    font->_shaper = hb_font_create(face);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

Font::~Font() {
    if (_shaper) hb_font_destroy(_shaper);
    if (_face) FT_Done_Face(_face);
}

const Font& Font::Find(const std::string& name, int index) {
    FontFiles& files = FontFiles::Get();
    const auto found = files.fonts.find({name, index});
    if (found != files.fonts.end()) return *found->second;
    for (const std::filesystem::path& folder : files.folders) {
        std::error_code error;
        if (!std::filesystem::is_regular_file(folder / name, error)) continue;
        if (std::shared_ptr<Font> font = Load(folder / name, index)) {
            return *files.fonts.emplace(std::pair(name, index), std::move(font)).first->second;
        }
    }
    // Any font is better than none, but without a single one the game cannot be played.
    if (files.fonts.empty()) throw std::runtime_error("The font " + name + " is not installed");
    Log::Warning("The font " + name + " is not installed");
    return *files.fonts.emplace(std::pair(name, index), files.fonts.begin()->second).first->second;
}

const Font& Font::OfWeight(int weight) {
    static std::array<const Font*, 10> known{};
    const Font*& font = known[std::clamp((weight + 50) / 100, 1, 9)];
    if (!font) font = &Find(std::string("Inter-") + WeightName(weight) + ".otf", 0);
    return *font;
}

const Font& Font::For(char32_t character, int weight) {
    const Font& own = OfWeight(weight);
    if (character < 0x250 || (!IsCjk(character) && own.Has(character))) return own;
    const Font& cjk =
        Find(weight >= 600 ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc", FontFiles::Get().cjkIndex);
    return cjk.Has(character) ? cjk : own;
}

void Font::AddFolder(const std::filesystem::path& folder) {
    FontFiles::Get().folders.push_front(folder);
}

void Font::SetLanguage(std::string_view language) {
    int index = 0;
    if (language.starts_with("ko")) index = 1;
    if (language.starts_with("zh"))
        index = language.find("TW") != language.npos || language.find("Hant") != language.npos ? 3 : 2;
    FontFiles::Get().cjkIndex = index;
}

bool Font::Has(char32_t character) const {
    return FT_Get_Char_Index(_face, character) != 0;
}

std::vector<Font::Glyph> Font::Shape(std::string_view text, std::size_t from, std::size_t count) const {
    static hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), static_cast<unsigned>(from),
                       static_cast<int>(count));
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(_shaper, buffer, nullptr, 0);

    unsigned length = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &length);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &length);
    std::vector<Glyph> glyphs(length);
    for (unsigned i = 0; i < length; ++i) {
        glyphs[i] = {
            infos[i].codepoint, infos[i].cluster, static_cast<float>(places[i].x_advance) / _unitsPerEm,
            Point{static_cast<float>(places[i].x_offset), -static_cast<float>(places[i].y_offset)} / _unitsPerEm};
    }
    return glyphs;
}

const Font::Mask& Font::GetMask(std::uint32_t glyph, float pixelSize, int quarter) const {
    const auto size = static_cast<std::uint32_t>(std::clamp(std::lround(pixelSize * 64), 64l, 0xFFFFl));
    const std::uint64_t key = static_cast<std::uint64_t>(_number) << 40 | static_cast<std::uint64_t>(size) << 20 |
                              static_cast<std::uint64_t>(glyph & 0xFFFF) << 2 | static_cast<unsigned>(quarter & 3);
    MaskCache& cache = MaskCache::Get();
    const auto found = cache.masks.find(key);
    if (found != cache.masks.end()) return found->second;
    if (cache.bytes > MostMaskBytes) {
        cache.masks.clear();
        cache.bytes = 0;
    }
    Mask& mask = cache.masks[key];
    FT_Set_Char_Size(_face, 0, size, 72, 72);
    if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return mask;
    if (_face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return mask;
    FT_Outline_Translate(&_face->glyph->outline, quarter * 16, 0);
    if (FT_Render_Glyph(_face->glyph, FT_RENDER_MODE_NORMAL) != 0) return mask;
    const FT_Bitmap& bitmap = _face->glyph->bitmap;
    mask.left = _face->glyph->bitmap_left;
    mask.top = -_face->glyph->bitmap_top;
    mask.width = static_cast<int>(bitmap.width);
    mask.height = static_cast<int>(bitmap.rows);
    mask.cover.resize(static_cast<std::size_t>(mask.width) * static_cast<std::size_t>(mask.height));
    const std::array<std::uint8_t, 256>& weights = Weights();
    for (int y = 0; y < mask.height; ++y) {
        const std::uint8_t* row = bitmap.buffer + static_cast<std::ptrdiff_t>(y) * bitmap.pitch;
        std::uint8_t* target = mask.cover.data() + static_cast<std::size_t>(y) * mask.width;
        for (int x = 0; x < mask.width; ++x)
            target[x] = weights[row[x]];
    }
    cache.bytes += mask.cover.size() + sizeof(Mask) + 32;
    return mask;
}

void Font::ScanGlyph(std::uint32_t glyph, const Matrix& matrix, const PixelArea& clip,
                     const std::function<void(int, int, int, int)>& paint) const {
    if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_SCALE) != 0 || _face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return;
    FT_Outline& outline = _face->glyph->outline;
    for (int i = 0; i < outline.n_points; ++i) {
        FT_Vector& point = outline.points[i];
        const Point pixel =
            matrix.Apply(Point{static_cast<float>(point.x), -static_cast<float>(point.y)} / _unitsPerEm);
        if (!(std::abs(pixel.x) < 30000 && std::abs(pixel.y) < 30000)) return;
        point = {std::lround(pixel.x * 64), std::lround(pixel.y * 64)};
    }
    ScanOutline(outline, clip, paint);
}

}  // namespace Engine
