// The pictures that the build makes, as SDL_image draws them.

#include "engine/device/Device.h"

#include <SDL_image.h>
#include <filesystem>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <vector>

namespace {

constexpr int Side = 64;

struct Drawn {
    int left = Side;
    int top = Side;
    int right = 0;
    int bottom = 0;
    bool isWhite = true;

    explicit Drawn(const SDL_Surface& surface) {
        for (int y = 0; y < surface.h; ++y) {
            const auto* row =
                static_cast<const Uint8*>(surface.pixels) + static_cast<std::ptrdiff_t>(y) * surface.pitch;
            for (int x = 0; x < surface.w; ++x) {
                const Uint8* pixel = row + 4 * x;
                if (pixel[3] < 32) continue;
                left = std::min(left, x);
                top = std::min(top, y);
                right = std::max(right, x + 1);
                bottom = std::max(bottom, y + 1);
                isWhite = isWhite && pixel[0] == 255 && pixel[1] == 255 && pixel[2] == 255;
            }
        }
    }
    int Reach() const { return std::max(right - left, bottom - top); }
};

std::string FaultOf(const std::filesystem::path& file) {
    SDL_RWops* stream = SDL_RWFromFile(file.c_str(), "rb");
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(IMG_LoadSizedSVG_RW(stream, Side, Side),
                                                                           SDL_FreeSurface);
    SDL_RWclose(stream);
    if (!surface) return "cannot be read";
    const Drawn drawn(*surface);
    if (drawn.Reach() <= 0) return "is empty";
    if (file.stem().string().starts_with("icon_")) return drawn.isWhite ? "" : "is not white, so it cannot be tinted";
    return drawn.Reach() < 0.8 * Side ? "has a margin" : "";
}

}  // namespace

TEST(GamePictures, AreDrawn) {
    std::vector<std::string> faults;
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator(Engine::Device::PicturesFolder())) {
        ++count;
        const std::string fault = FaultOf(file);
        if (!fault.empty()) faults.push_back(file.path().stem().string() + " " + fault);
    }
    EXPECT_GT(count, 0);
    EXPECT_THAT(faults, testing::IsEmpty());
}

