/*
 * Turns image bytes into pictures, draws them at the sizes that are asked for, and keeps those
 * drawings in memory up to a limit. Loading ends in a shared source that holds either decoded
 * pixels or the text of a vector drawing, which is drawn only on demand. A request for pixels
 * tries the original first, then the cache of drawn sizes, and draws only when both fail; a worker
 * can do that drawing beforehand and hand its result to the main thread. Cache and catalogue are
 * single shared objects without locks, so they belong to the main thread, and workers touch only a
 * source's constant content.
 */
#include "engine/drawing/Picture.h"

#include <SDL_image.h>
#include <algorithm>
#include <array>
#include <cstring>
#include <fstream>
#include <iterator>
#include <libexif/exif-data.h>
#include <list>
#include <regex>
#include <set>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/drawing/Jpeg.h"
#include "engine/drawing/Pixels.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/Workers.h"

namespace Engine {
namespace {

struct SurfaceEnd {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceEnd>;

/// Nothing is drawn larger. A picture of more pixels than that is refused rather than exhausting the memory.
constexpr int LargestSide = 8192;
// This is 67,108,864 pixels, or 256 MiB at four bytes each. The product is limited and not the
// sides, so a picture of 10000 by 2000 pixels still loads.
constexpr std::uint64_t MostPixels = std::uint64_t{LargestSide} * LargestSide;
/// From here on, spare pixels slow down each frame that scales the picture.
constexpr int LargeSide = 512;

// Takes ownership of the surface and gives an empty bitmap for a null one, so that callers can
// pass a loader's result on unchecked. The sides are multiplied in 64 bits, since their product
// could overflow an int.
Bitmap ToBitmap(Surface loaded) {
    if (!loaded || static_cast<std::uint64_t>(loaded->w) * static_cast<std::uint64_t>(loaded->h) > MostPixels)
        return {};
    if (loaded->format->format != SDL_PIXELFORMAT_RGBA32) {
        loaded.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
        if (!loaded) return {};
    }
    // Four bytes a pixel leave no gaps between the rows.
    const std::size_t length = static_cast<std::size_t>(loaded->pitch) * static_cast<std::size_t>(loaded->h);
    return Bitmap::FromRgba(loaded->w, loaded->h, {static_cast<const std::uint8_t*>(loaded->pixels), length});
}

// The stream reads the caller's bytes in place: they must outlive it, and whoever receives it has
// to close it.
SDL_RWops* Stream(std::span<const std::uint8_t> bytes) {
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

bool IsVector(std::span<const std::uint8_t> bytes) {
    SDL_RWops* stream = Stream(bytes);
    if (!stream) return false;
    const bool isVector = IMG_isSVG(stream) == 1;
    SDL_RWclose(stream);
    return isVector;
}

/// As the head of a PNG file tells it, before any memory is taken for them; 0 for another file.
std::uint64_t CountPngPixels(std::span<const std::uint8_t> bytes) {
    constexpr std::array<std::uint8_t, 4> Start = {0x89, 'P', 'N', 'G'};
    // Width and height are read up to byte 23, so a shorter file counts as no PNG.
    if (bytes.size() < 24 || !std::ranges::equal(bytes.first(Start.size()), Start)) return 0;
    std::uint64_t width = 0;
    std::uint64_t height = 0;
    // Both numbers are stored with the highest byte first: 0, 0, 2, 0 gives 2 << 8 = 512. Two
    // 32-bit numbers multiplied cannot overflow the 64 bits of the result.
    for (std::size_t i = 0; i < 4; ++i) {
        width = width << 8 | bytes[16 + i];
        height = height << 8 | bytes[20 + i];
    }
    return width * height;
}

/// The reader takes a gradient's plain "0.5" for a length instead of a share of the shape; "50%" it understands.
std::vector<std::uint8_t> WithGradientsInPercent(std::span<const std::uint8_t> bytes) {
    // The closing quote must follow the digits directly, so "50%" does not match and stays as it
    // is.
    static const std::regex place(R"re((\s(?:x1|y1|x2|y2|cx|cy|fx|fy|r)=["'])([0-9.]+)(["']))re");
    const std::string text(bytes.begin(), bytes.end());
    std::string result;
    std::size_t done = 0;
    // The blank after the word leaves out closing tags, which have no attributes. Text between the
    // gradients is copied unchanged.
    for (std::size_t at = text.find("Gradient "); at != text.npos; at = text.find("Gradient ", done)) {
        const std::size_t end = std::min(text.find('>', at), text.size());
        result.append(text, done, at - done);
        std::string tag = text.substr(at, end - at);
        // With userSpaceOnUse the numbers really are lengths, so such a tag is copied as it
        // stands.
        if (tag.find("userSpaceOnUse") == tag.npos) {
            for (std::smatch found; std::regex_search(tag, found, place);) {
                const double share = std::strtod(found[2].str().c_str(), nullptr);
                // An x1="0.5" becomes x1="50.000000%". The match points into `tag`, so its parts
                // must be copied out before `tag` is cut down to what follows the match.
                result += found.prefix().str() + found[1].str() + std::to_string(share * 100) + "%" + found[3].str();
                tag = found.suffix();
            }
        }
        result += tag;
        done = end;
    }
    result.append(text, done);
    return {result.begin(), result.end()};
}

/// The size that the drawing names for itself, or that of its view; empty when it names neither.
Size NamedSize(std::span<const std::uint8_t> bytes) {
    const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    const std::size_t start = text.find("<svg");
    if (start == text.npos) return {};
    const std::string tag(text.substr(start, text.find('>', start) - start));
    // Gives the number after `skip` others, or 0 when the attribute is absent or its number is a
    // percentage, which says nothing about a size. The blank at the start of each name keeps "
    // width" from matching inside "stroke-width".
    const auto read = [&tag](const char* name, int skip) {
        std::size_t at = tag.find(name);
        if (at == tag.npos) return 0.0f;
        const char* number = tag.c_str() + at + std::strlen(name);
        float value = 0;
        for (int i = 0; i <= skip; ++i) {
            char* end = nullptr;
            value = std::strtof(number, &end);
            number = end + std::strspn(end, " ,");
        }
        return *number == '%' ? 0.0f : value;
    };
    const Size named{read(" width=\"", 0), read(" height=\"", 0)};
    // In viewBox="0 0 24 16" the first two numbers are the corner, so skipping two gives the width
    // 24 and skipping three the height 16.
    return named.IsEmpty() ? Size{read(" viewBox=\"", 2), read(" viewBox=\"", 3)} : named;
}

/// The upper left part.
Bitmap Cropped(const Bitmap& bitmap, int width, int height) {
    // The bitmap must be at least this wide and high, as the rows are copied without a check.
    Bitmap part(width, height);
    for (int y = 0; y < height; ++y)
        std::copy_n(bitmap.Row(y), width, part.Row(y));
    return part;
}

/// As Exif counts them, from 1 to 8; 1, upright, for a file that does not say.
int OrientationOf(std::span<const std::uint8_t> bytes) {
    const std::unique_ptr<ExifData, void (*)(ExifData*)> exif(
        exif_data_new_from_data(bytes.data(), static_cast<unsigned>(bytes.size())), exif_data_unref);
    const ExifEntry* entry = exif ? exif_content_get_entry(exif->ifd[EXIF_IFD_0], EXIF_TAG_ORIENTATION) : nullptr;
    // The entry comes from the file, so its type and length are checked before two bytes are read
    // as a number. They are then read in the file's own byte order.
    if (!entry || entry->format != EXIF_FORMAT_SHORT || entry->size < sizeof(ExifShort)) return 1;
    return exif_get_short(entry->data, exif_data_get_byte_order(exif.get()));
}

/// A camera stores the pixels as its sensor lay, and notes beside them how it was held.
Bitmap Upright(Bitmap stored, int orientation) {
    // Orientation 1 needs no change, and numbers outside the standard are treated like it.
    if (orientation < 2 || orientation > 8) return stored;
    // Three flags describe all the cases. Orientation 6 swaps the sides and reads from below: 4 by
    // 3 stored pixels become 3 by 4, and the lowest stored row becomes the left column, which is a
    // quarter turn clockwise.
    const bool swapsSides = orientation >= 5;
    const bool fromRight = orientation == 2 || orientation == 3 || orientation >= 7;
    const bool fromBelow = orientation == 3 || orientation == 4 || orientation == 6 || orientation == 7;
    Bitmap upright = swapsSides ? Bitmap(stored.Height(), stored.Width()) : Bitmap(stored.Width(), stored.Height());
    for (int y = 0; y < stored.Height(); ++y) {
        const std::uint32_t* row = stored.Row(fromBelow ? stored.Height() - 1 - y : y);
        for (int x = 0; x < stored.Width(); ++x)
            (swapsSides ? upright.Row(x)[y] : upright.Row(y)[x]) = row[fromRight ? stored.Width() - 1 - x : x];
    }
    return upright;
}

Bitmap DrawVector(std::span<const std::uint8_t> bytes, int width, int height) {
    SDL_RWops* stream = Stream(bytes);
    if (!stream) return {};
    // The reader keeps the proportions, and rounds the side that it works out up. That pixel is cut off: to squeeze it
    // in would blur the whole picture.
    const bool isWide = width >= height;
    // A side of 0 tells the reader to work it out from the other. The longer side is the one
    // given, so the rounding falls on the shorter.
    Bitmap bitmap = ToBitmap(Surface(IMG_LoadSizedSVG_RW(stream, isWide ? width : 0, isWide ? 0 : height)));
    SDL_RWclose(stream);
    // Asked for 100 by 33, the reader may give 100 by 34: the differences are 0 and 1, and the
    // last row is cut off. If a side is too short or more than 2 pixels too long, the proportions
    // differ and the bitmap is scaled instead.
    const auto [least, most] = std::minmax({bitmap.Width() - width, bitmap.Height() - height});
    if (least == 0 && most == 0) return bitmap;
    return least >= 0 && most <= 2 ? Cropped(bitmap, width, height) : bitmap.Resized(width, height);
}

// Negative and tiny lengths come out as 0 or less, which the callers must refuse.
int WholePixels(float length) {
    return std::min(LargestSide, static_cast<int>(std::lround(length)));
}

}  // namespace

// What all copies of a picture share. Its address is the key in the size cache, so it can't be
// copied, and its destructor has to take its entries out.
struct Picture::Source {
    Source() = default;
    Source(const Source&) = delete;
    Source& operator=(const Source&) = delete;
    ~Source();

    /// What never changes, and so can be read by a worker.
    struct Content {
        // One of the two is filled: `vector` with the text of a drawing, or `original` with
        // pixels. `Draw` chooses by whether `original` is set.
        std::vector<std::uint8_t> vector;
        std::shared_ptr<const Bitmap> original;

        Bitmap Draw(int width, int height) const;
    };

    std::shared_ptr<const Content> content;
    Size natural;
    /// Widths and heights that workers are drawing.
    std::set<std::pair<int, int>> underWay;
};

namespace {

/// Pictures at the sizes they were drawn at, the latest used first.
class SizeCache {
public:
    // The source is only a key here and is never followed; the entry does not keep it alive.
    struct Entry {
        const Picture::Source* source;
        std::shared_ptr<const Bitmap> bitmap;
    };

    static SizeCache& Get() {
        // Never destroyed: pictures in static objects may die later than any static cache.
        static auto* cache = new SizeCache;
        return *cache;
    }

    // An exact size wins at once. Otherwise, and only for a moving picture, the best of the near
    // ones is taken. Whatever is returned moves to the front of the list and so is dropped last.
    std::shared_ptr<const Bitmap> Find(const Picture::Source* source, int width, int height, bool isMoving) {
        const auto found = _bySource.find(source);
        if (found == _bySource.end()) return nullptr;
        Position best = _entries.end();
        for (const Position entry : found->second) {
            const Bitmap& bitmap = *entry->bitmap;
            if (bitmap.Width() == width && bitmap.Height() == height) return Use(entry);
            // For a wanted width of 100, widths from 80 to 300 are near. Heights are not compared.
            const bool isNear = bitmap.Width() * 5 >= width * 4 && bitmap.Width() <= width * 3;
            // The nearest size is the fastest to scale; growing blurs, so it counts more.
            const auto distance = [width](const Bitmap& each) {
                // For a wanted width of 100, a bitmap of 90 has the distance 40 and one of 130
                // only 30, so the larger one is scaled down.
                return each.Width() >= width ? each.Width() - width : 4 * (width - each.Width());
            };
            if (isMoving && isNear && (best == _entries.end() || distance(bitmap) < distance(*best->bitmap)))
                best = entry;
        }
        return best == _entries.end() ? nullptr : Use(best);
    }

    // Does not look for an equal size, so callers call `Find` first. A bitmap above the whole
    // limit is dropped again at once, but lives on in the caller's pointer.
    void Add(const Picture::Source* source, std::shared_ptr<const Bitmap> bitmap) {
        _used += bitmap->Bytes();
        _entries.push_front({source, std::move(bitmap)});
        _bySource[source].push_back(_entries.begin());
        Shrink();
    }

    void Forget(const Picture::Source* source) {
        const auto found = _bySource.find(source);
        if (found == _bySource.end()) return;
        for (const Position entry : found->second) {
            // The bytes are taken off before the entry goes, as its bitmap may go with it.
            _used -= entry->bitmap->Bytes();
            _entries.erase(entry);
        }
        _bySource.erase(found);
    }

    void SetLimit(std::size_t bytes) {
        _limit = bytes;
        Shrink();
    }
    std::size_t Used() const { return _used; }

private:
    using Position = std::list<Entry>::iterator;

    std::shared_ptr<const Bitmap> Use(Position entry) {
        // Splicing moves the entry without invalidating iterators, on which the positions in
        // `_bySource` depend.
        _entries.splice(_entries.begin(), _entries, entry);
        return entry->bitmap;
    }

    void Shrink() {
        while (_used > _limit && !_entries.empty()) {
            const Position last = std::prev(_entries.end());
            // The position must leave the source's own list before the entry is erased, or `Find`
            // would follow a dead iterator. A source without positions loses its key too.
            std::vector<Position>& siblings = _bySource[last->source];
            std::erase(siblings, last);
            if (siblings.empty()) _bySource.erase(last->source);
            _used -= last->bitmap->Bytes();
            _entries.erase(last);
        }
    }

    std::list<Entry> _entries;
    std::unordered_map<const Picture::Source*, std::vector<Position>> _bySource;
    std::size_t _used = 0;
    std::size_t _limit = std::size_t{32} << 20;
};

// What is known by name: `files` leads from names to paths, `read` from paths to loaded pictures,
// `added` holds those given at run time, and `missing` the names already warned about.
struct Catalogue {
    std::unordered_map<std::string, std::string> files;
    /// By file: one file can have two names.
    std::unordered_map<std::string, Picture> read;
    std::unordered_map<std::string, Picture> added;
    std::set<std::string, std::less<>> missing;

    static Catalogue& Get() {
        static Catalogue catalogue;
        return catalogue;
    }
};

bool IsPictureFile(std::string_view file) {
    // Endings are compared letter by letter, so "a.PNG" and "a.jpeg" are passed over.
    return file.ends_with(".svg") || file.ends_with(".png") || file.ends_with(".jpg");
}

}  // namespace

Picture::Source::~Source() {
    // A worker may read a picture, but only the main thread draws one.
    if (MainThread::IsCurrent()) SizeCache::Get().Forget(this);
}

// Reads nothing but the constant content, so workers can call it. A drawing of 100 by 60 is made
// at 200 by 120 and halved, one of 101 by 60 directly.
Bitmap Picture::Source::Content::Draw(int width, int height) const {
    if (original) return original->Resized(width, height);
    // Small drawings have thin lines: twice the size, then the mean, gives them even edges.
    Bitmap drawn = std::max(width, height) <= 100 ? DrawVector(vector, width * 2, height * 2).Resized(width, height)
                                                  : DrawVector(vector, width, height);
    drawn.FindOpaque();
    return drawn;
}

Picture Picture::FromBitmap(Bitmap bitmap) {
    if (bitmap.IsEmpty()) return {};
    bitmap.FindOpaque();
    auto source = std::make_shared<Source>();
    // The size is noted here because the bitmap is moved away just below.
    source->natural = {static_cast<float>(bitmap.Width()), static_cast<float>(bitmap.Height())};
    source->content = std::make_shared<const Source::Content>(
        Source::Content{.original = std::make_shared<const Bitmap>(std::move(bitmap))});
    return Picture(std::move(source));
}

Picture Picture::FromRgba(int width, int height, std::span<const std::uint8_t> bytes) {
    return FromBitmap(Bitmap::FromRgba(width, height, bytes));
}

Picture Picture::FromBytes(std::span<const std::uint8_t> bytes) {
    // A PNG is refused by its head, before decoding; what other loaders return is measured in
    // `ToBitmap`.
    if (bytes.empty() || CountPngPixels(bytes) > MostPixels) return {};
    if (!IsVector(bytes)) {
        SDL_RWops* stream = Stream(bytes);
        if (!stream) return {};
        // The 1 makes the loader close the stream itself; the JPEG branch has to close it by hand.
        if (!IMG_isJPG(stream)) return FromBitmap(ToBitmap(Surface(IMG_Load_RW(stream, 1))));
        SDL_RWclose(stream);
        // Turning comes before the natural size is taken, so 4000 by 3000 pixels with orientation
        // 6 make a picture of 3000 by 4000.
        return FromBitmap(Upright(ReadJpeg(bytes), OrientationOf(bytes)));
    }
    const Size natural = NamedSize(bytes);
    // Without a size of its own a drawing has no proportions to lay it out by, so it counts as no
    // picture.
    if (natural.IsEmpty()) return {};
    auto source = std::make_shared<Source>();
    source->natural = natural;
    source->content = std::make_shared<const Source::Content>(Source::Content{.vector = WithGradientsInPercent(bytes)});
    return Picture(std::move(source));
}

Picture Picture::FromFile(const std::filesystem::path& file) {
    // A file that cannot be opened yields no bytes, and from those `FromBytes` makes an empty
    // picture.
    std::ifstream stream(file, std::ios::binary);
    const std::vector<char> bytes((std::istreambuf_iterator<char>(stream)), std::istreambuf_iterator<char>());
    return FromBytes({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
}

Size Picture::NaturalSize() const {
    return _source ? _source->natural : Size();
}

std::shared_ptr<const Bitmap> Picture::Pixels(Size pixels, bool isMoving) const {
    int width = WholePixels(pixels.width);
    int height = WholePixels(pixels.height);
    // Also catches lengths that round to nothing, such as 0.4.
    if (!_source || width <= 0 || height <= 0) return nullptr;
    const std::shared_ptr<const Bitmap>& original = _source->content->original;
    // Its own size may be longer than anything that is drawn.
    if (original && (pixels == NaturalSize() || (original->Width() == width && original->Height() == height)))
        return original;

    SizeCache& cache = SizeCache::Get();
    if (std::shared_ptr<const Bitmap> found = cache.Find(_source.get(), width, height, isMoving)) return found;
    // A moving picture asked for at 200 by 100 is drawn at 300 by 150. By the rule in `Find`, that
    // bitmap then serves widths from 100 to 375 without another drawing.
    if (isMoving && std::max(width, height) < LargeSide) {
        // Room to grow, so that the next frames find it large enough.
        width = std::min(LargestSide, width * 3 / 2);
        height = std::min(LargestSide, height * 3 / 2);
    }
    Bitmap drawn = _source->content->Draw(width, height);
    // A failure is not cached, so the next call tries again.
    if (drawn.IsEmpty()) return nullptr;
    auto result = std::make_shared<const Bitmap>(std::move(drawn));
    cache.Add(_source.get(), result);
    return result;
}

void Picture::DrawAhead(Size pixels) const {
    const int width = WholePixels(pixels.width);
    const int height = WholePixels(pixels.height);
    // Only an exact size counts as ready here, and finding it also marks it as recently used.
    if (!_source || width <= 0 || height <= 0 || SizeCache::Get().Find(_source.get(), width, height, false)) return;
    if (!_source->underWay.emplace(width, height).second) return;
    // The job owns the content but holds the source weakly. Thus it neither keeps a dropped
    // picture alive nor is the last to release one on a worker, where the destructor leaves the
    // cache alone.
    Workers::Start([content = _source->content, asker = std::weak_ptr(_source), width, height] {
        if (asker.expired()) return;
        // The drawing happens while the capture is built, still on the worker; only the body below
        // runs on the main thread.
        MainThread::Post([drawn = std::make_shared<const Bitmap>(content->Draw(width, height)), asker, width, height] {
            const std::shared_ptr<Source> source = asker.lock();
            // A picture that cannot be drawn stays under way, and so is not tried again.
            if (!source || drawn->IsEmpty()) return;
            // Frees the size to be asked for again once the cache has dropped it. `Pixels` may
            // have drawn the same size in the meantime, hence the second look before adding.
            source->underWay.erase({width, height});
            if (!SizeCache::Get().Find(source.get(), width, height, false)) SizeCache::Get().Add(source.get(), drawn);
        });
    });
}

void Pictures::AddFolder(const std::filesystem::path& folder) {
    Catalogue& catalogue = Catalogue::Get();
    // Joining with an empty name adds the separator at the end, so that it is cut off with the
    // folder: below "art", "art/cars/red.png" gives "cars/red".
    const std::size_t folderLength = (folder / "").native().size();
    std::error_code error;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error)) {
        // Plain texts: with thousands of files, taking paths apart shows in the time that the game needs to start.
        const std::string& file = entry.path().native();
        if (!entry.is_regular_file() || !IsPictureFile(file)) continue;
        const std::string name = file.substr(folderLength, file.rfind('.') - folderLength);
        // The file is entered as "cars/red" and as "red". An entry replaces an earlier one of the
        // same name, so of several files called "red" the one visited last keeps the short name.
        catalogue.files[name] = file;
        catalogue.files[name.substr(name.rfind('/') + 1)] = file;
    }
    if (error) Log::Warning("No pictures in " + folder.string() + ": " + error.message());
    // Names that were missing may exist now; those still missing are logged once more.
    catalogue.missing.clear();
}

void Pictures::Add(const std::string& name, Picture picture) {
    Catalogue::Get().added.insert_or_assign(name, std::move(picture));
    Catalogue::Get().missing.erase(name);
}

void Pictures::Remove(const std::string& name) {
    // A file of the same name, hidden until now, is found again.
    Catalogue::Get().added.erase(name);
}

bool Pictures::Has(std::string_view name) {
    const Catalogue& catalogue = Catalogue::Get();
    const std::string key(name);
    // Only names are looked up; a file that cannot be read still counts.
    return catalogue.added.contains(key) || catalogue.files.contains(key);
}

Picture Pictures::Get(std::string_view name) {
    if (name.empty()) return {};
    Catalogue& catalogue = Catalogue::Get();
    const std::string key(name);
    if (const auto found = catalogue.added.find(key); found != catalogue.added.end()) return found->second;
    Picture picture;
    if (const auto file = catalogue.files.find(key); file != catalogue.files.end()) {
        // The empty picture is entered before reading and stays if that fails, so a damaged file
        // is read only once.
        const auto [place, isNew] = catalogue.read.try_emplace(file->second);
        if (isNew) place->second = Picture::FromFile(file->second);
        picture = place->second;
    }
    // `insert` succeeds only the first time, which limits the log to one warning for a name.
    // Unreadable files get it as well.
    if (!picture && catalogue.missing.insert(key).second) Log::Warning("There is no picture \"" + key + "\"");
    return picture;
}

void Pictures::SetMemoryLimit(std::size_t bytes) {
    SizeCache::Get().SetLimit(bytes);
}

std::size_t Pictures::MemoryUsed() {
    // Counts drawn sizes only, not original pixels or the texts of vector drawings.
    return SizeCache::Get().Used();
}

void Pictures::Clear() {
    // Pictures that are still held elsewhere keep working, and so do their drawn sizes.
    Catalogue::Get() = {};
}

}  // namespace Engine
