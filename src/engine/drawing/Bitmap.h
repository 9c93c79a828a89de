#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/Geometry.h"

namespace Engine {

/// Pixels in memory: 32 bits each, 0xAARRGGBB, colours pre-multiplied by alpha.
class Bitmap {
public:
    Bitmap() = default;
    /// Transparent at first.
    Bitmap(int width, int height);

    int Width() const { return _width; }
    int Height() const { return _height; }
    bool IsEmpty() const { return _pixels.empty(); }
    std::size_t Bytes() const { return _pixels.size() * sizeof(std::uint32_t); }

    std::uint32_t* Row(int y) { return _pixels.data() + static_cast<std::size_t>(y) * _width; }
    const std::uint32_t* Row(int y) const { return _pixels.data() + static_cast<std::size_t>(y) * _width; }
    /// The straight colour of a pixel; transparent outside.
    Colour At(int x, int y) const;

    /// Whether every pixel is opaque; found once, when the bitmap is finished.
    bool IsOpaque() const { return _isOpaque; }
    void FindOpaque();

    /// Scaled smoothly: the mean of the covered pixels when it gets smaller.
    Bitmap Resized(int width, int height) const;
    /// The same into a bitmap that exists: fills all of it.
    void ResizeInto(Bitmap& result) const;

    /// Four bytes a pixel (red, green, blue, alpha), straight alpha, rows without gaps.
    static Bitmap FromRgba(int width, int height, std::span<const std::uint8_t> bytes);
    std::vector<std::uint8_t> ToRgba() const;

    /// False when the file cannot be written.
    bool SavePng(const std::filesystem::path& file) const;
    std::vector<std::uint8_t> ToPng() const;

private:
    int _width = 0;
    int _height = 0;
    bool _isOpaque = false;
    std::vector<std::uint32_t> _pixels;
};

}  // namespace Engine
