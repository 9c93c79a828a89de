/*
 * Loads a Lottie file through rlottie and renders single frames of it into bitmaps. Copies of an
 * animation share one source, and with it the player and the last picture. Copies that ask in turn
 * for different frames or sizes therefore displace each other's picture, and each request renders
 * anew.
 */
#include "engine/drawing/Animation.h"

#include <rlottie.h>

#include "engine/base/Log.h"

namespace Engine {

struct Animation::Source {
    std::unique_ptr<rlottie::Animation> player;
    int frame = -1;
    std::shared_ptr<const Bitmap> shown;
};

Animation Animation::FromFile(const std::filesystem::path& file) {
    Animation animation;
    std::unique_ptr<rlottie::Animation> player = rlottie::Animation::loadFromFile(file.string());
    // A file without frames is refused too, so an animation that is not empty has a last frame to
    // clamp to.
    if (player && player->totalFrame() > 0) {
        animation._source = std::make_shared<Source>();
        animation._source->player = std::move(player);
    } else {
        Log::Warning("The animation " + file.filename().string() + " cannot be read");
    }
    return animation;
}

Size Animation::NaturalSize() const {
    if (IsEmpty()) return {};
    std::size_t width = 0;
    std::size_t height = 0;
    _source->player->size(width, height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

int Animation::FrameCount() const {
    return IsEmpty() ? 0 : static_cast<int>(_source->player->totalFrame());
}

float Animation::Seconds() const {
    return IsEmpty() ? 0 : static_cast<float>(_source->player->duration());
}

int Animation::FrameAt(float seconds, bool loops) const {
    const float whole = Seconds();
    if (whole <= 0 || seconds <= 0) return 0;
    const float place = loops ? std::fmod(seconds, whole) : std::min(seconds, whole);
    // With 60 frames in 2 seconds, second 2.5 loops to 0.5 and gives frame 15. Without looping it
    // is cut to 2, which would give 60, so the result is held at 59.
    return std::min(FrameCount() - 1, static_cast<int>(place / whole * static_cast<float>(FrameCount())));
}

std::shared_ptr<const Bitmap> Animation::Frame(int frame, int width, int height) const {
    if (IsEmpty() || width <= 0 || height <= 0) return nullptr;
    const std::shared_ptr<const Bitmap>& shown = _source->shown;
    if (shown && _source->frame == frame && shown->Width() == width && shown->Height() == height) return shown;
    // A new bitmap for each rendering, because callers may still hold the previous one.
    auto bitmap = std::make_shared<Bitmap>(width, height);
    _source->player->renderSync(
        static_cast<std::size_t>(std::clamp(frame, 0, FrameCount() - 1)),
        rlottie::Surface(bitmap->Row(0), static_cast<std::size_t>(width), static_cast<std::size_t>(height),
                         static_cast<std::size_t>(width) * 4));
    // Remembers the number as asked for, before clamping, since the check above compares it with
    // the next request.
    _source->frame = frame;
    _source->shown = std::move(bitmap);
    return _source->shown;
}

}  // namespace Engine
