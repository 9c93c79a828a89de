#pragma once

#include <cstdint>
#include <span>

#include "engine/drawing/Bitmap.h"

namespace Engine {

/// The pixels of a JPEG file as they are stored; empty when it is damaged. One with many more than a screen shows is
/// read at a half, a quarter or an eighth of its size, which costs neither the time nor the memory of the whole.
Bitmap ReadJpeg(std::span<const std::uint8_t> bytes);

}  // namespace Engine
