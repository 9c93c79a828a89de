#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Geometry.h"

namespace Engine {

/// A picture that can be drawn at any size: a vector drawing, or pixels from a file or from memory. Cheap to copy;
/// copies share their pixels.
class Picture {
public:
    /// Draws nothing and has no size.
    Picture() = default;
    static Picture FromBitmap(Bitmap bitmap);
    /// Four bytes a pixel: red, green, blue, alpha.
    static Picture FromRgba(int width, int height, std::span<const std::uint8_t> bytes);
    /// An SVG, PNG or JPEG file's bytes; empty when they are none of these or damaged.
    static Picture FromBytes(std::span<const std::uint8_t> bytes);
    static Picture FromFile(const std::filesystem::path& file);

    bool IsEmpty() const { return !_source; }
    explicit operator bool() const { return !IsEmpty(); }
    /// The size it was made at: pixels, or the units of a vector drawing.
    Size NaturalSize() const;
    bool operator==(const Picture&) const = default;

    /// The picture at this size, for drawing. While it `isMoving`, the size changes from frame to frame: then any
    /// bitmap near the size will do, and the caller scales it.
    std::shared_ptr<const Bitmap> Pixels(Size pixels, bool isMoving = false) const;
    /// Has a worker draw it at this size, so that `Pixels` finds it ready some frames later. Asking again is cheap.
    void DrawAhead(Size pixels) const;

    struct Source;

private:
    explicit Picture(std::shared_ptr<Source> source) : _source(std::move(source)) {}

    std::shared_ptr<Source> _source;
};

/// All pictures by name. A name is a file's path below one of the folders, without its extension, or just the file's
/// name where that is unique.
class Pictures {
public:
    /// Folders added later win. Files are read when first asked for.
    static void AddFolder(const std::filesystem::path& folder);
    /// Gives a picture of the running game (a photo) a name; it wins over files.
    static void Add(const std::string& name, Picture picture);
    static void Remove(const std::string& name);

    static bool Has(std::string_view name);
    /// An empty picture when there is none of this name; the log gets one warning for each such name.
    static Picture Get(std::string_view name);

    /// Drawn sizes are kept up to this many bytes; the least recently drawn ones go first.
    static void SetMemoryLimit(std::size_t bytes);
    static std::size_t MemoryUsed();
    /// Forgets folders, names and pixels.
    static void Clear();
};

}  // namespace Engine
