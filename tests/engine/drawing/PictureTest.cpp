#include <SDL_image.h>
#include <fstream>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Picture.h"
#include "tests/support/EngineTest.h"

using namespace Engine;

namespace {

constexpr const char* Half = R"svg(
<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10" viewBox="0 0 10 10">
<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1">
<stop offset="0" stop-color="#000"/><stop offset="1" stop-color="#fff"/></linearGradient></defs>
<rect width="10" height="10" fill="url(#g)"/></svg>)svg";

class PictureTest : public EngineTest {
protected:
    PictureTest() {
        std::filesystem::create_directories(folder / "icons");
        std::ofstream(folder / "icons/half.svg") << Half;
        Bitmap red(4, 2);
        Canvas(red).Clear({255, 0, 0, 255});
        red.SavePng(folder / "red.png");
        std::ofstream(folder / "broken.png") << "no picture";
        Pictures::AddFolder(folder);
    }
    ~PictureTest() override {
        Pictures::Clear();
        Pictures::SetMemoryLimit(std::size_t{32} << 20);
        std::filesystem::remove_all(folder);
    }

    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pictures-" + std::to_string(reinterpret_cast<std::uintptr_t>(this)));
};

TEST_F(PictureTest, AreFoundByNameAndDrawnAtTheSizeAsked) {
    const Picture half = Pictures::Get("half");
    EXPECT_EQ(half, Pictures::Get("icons/half"));
    const std::shared_ptr<const Bitmap> pixels = half.Pixels({64, 64});
    ASSERT_TRUE(pixels);
    EXPECT_EQ(pixels->Width(), 64);
    EXPECT_NEAR(pixels->At(32, 32).r, 128, 4) << "the gradient runs over the whole shape";
    EXPECT_EQ(half.Pixels({64, 64}), pixels);
    EXPECT_EQ(half.Pixels({50, 50}, true), pixels) << "a moving picture is scaled, not drawn anew";
    EXPECT_NE(half.Pixels({50, 50}), pixels);
    EXPECT_EQ(Pictures::Get("red").NaturalSize(), (Size{4, 2}));
    EXPECT_EQ(Pictures::Get("red").Pixels({2, 1})->At(0, 0), (Colour{255, 0, 0, 255}));
}

TEST_F(PictureTest, PhotosStandAsTheCameraWasHeld) {
    // Black and wide, with a white patch in its upper left corner.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 64, 32, 24, SDL_PIXELFORMAT_RGB24);
    const SDL_Rect patch{0, 0, 16, 16};
    SDL_FillRect(surface, &patch, 0xFFFFFF);
    IMG_SaveJPG(surface, (folder / "photo.jpg").c_str(), 90);
    SDL_FreeSurface(surface);
    std::ifstream file(folder / "photo.jpg", std::ios::binary);
    const std::vector<std::uint8_t> plain(std::istreambuf_iterator<char>(file), {});

    struct Case {
        std::uint8_t orientation;
        int width, height, patchX, patchY;
    };
    const Case cases[] = {{1, 64, 32, 8, 8},   {2, 64, 32, 56, 8}, {3, 64, 32, 56, 24},
                          {4, 64, 32, 8, 24},  {5, 32, 64, 8, 8},  {6, 32, 64, 24, 8},
                          {7, 32, 64, 24, 56}, {8, 32, 64, 8, 56}, {99, 64, 32, 8, 8}};
    for (const Case& each : cases) {
        SCOPED_TRACE(int{each.orientation});
        // An Exif segment with that one entry.
        const std::vector<std::uint8_t> exif{0xFF, 0xE1, 0, 34, 'E', 'x', 'i', 'f', 0, 0,
                                             'M',  'M',  0, 42, 0,   0,   0,   8,   0, 1,
                                             0x01, 0x12, 0, 3,  0,   0,   0,   1,   0, each.orientation,
                                             0,    0,    0, 0,  0,   0};
        std::vector<std::uint8_t> bytes = plain;
        bytes.insert(bytes.begin() + 2, exif.begin(), exif.end());
        const Picture photo = Picture::FromBytes(bytes);
        ASSERT_EQ(photo.NaturalSize(), Size(each.width, each.height));
        EXPECT_GT(photo.Pixels(photo.NaturalSize())->At(each.patchX, each.patchY).r, 200);
    }
}

TEST_F(PictureTest, APanoramaIsReadSmaller) {
    // White, with a black right half.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 12000, 1000, 24, SDL_PIXELFORMAT_RGB24);
    const SDL_Rect half{0, 0, 6000, 1000};
    SDL_FillRect(surface, &half, 0xFFFFFF);
    IMG_SaveJPG(surface, (folder / "panorama.jpg").c_str(), 90);
    SDL_FreeSurface(surface);
    const Picture photo = Picture::FromFile(folder / "panorama.jpg");
    ASSERT_EQ(photo.NaturalSize(), Size(6000, 500));
    const auto pixels = photo.Pixels(photo.NaturalSize());
    EXPECT_EQ(pixels->At(2900, 250), (Colour{255, 255, 255, 255}));
    EXPECT_EQ(pixels->At(3100, 250), (Colour{0, 0, 0, 255}));
}

TEST_F(PictureTest, TheNumberOfPixelsDecidesWhatIsTooLarge) {
    Bitmap(10, 12000).SavePng(folder / "long.png");
    const Picture photo = Picture::FromFile(folder / "long.png");
    ASSERT_EQ(photo.NaturalSize(), Size(10, 12000));
    EXPECT_EQ(photo.Pixels(photo.NaturalSize())->Height(), 12000);

    // It says that it is 60000 pixels wide and as high.
    std::vector<std::uint8_t> bytes = Bitmap(1, 1).ToPng();
    bytes[18] = bytes[22] = 0xEA;
    bytes[19] = bytes[23] = 0x60;
    EXPECT_FALSE(Picture::FromBytes(bytes));
}

TEST_F(PictureTest, WarnOnceWhenMissingOrDamaged) {
    ExpectLog("\"nowhere\"");
    ExpectLog("\"broken\"");
    Bitmap bitmap(10, 10);
    Canvas canvas(bitmap);
    for (int i = 0; i < 3; ++i) {
        canvas.DrawPicture("nowhere", {0, 0, 10, 10});
        canvas.DrawPicture("broken", {0, 0, 10, 10});
    }
    EXPECT_EQ(bitmap.At(5, 5), Colour::Clear());
    EXPECT_EQ(Messages().size(), 2u);
    Pictures::Add("nowhere", Pictures::Get("red"));
    EXPECT_TRUE(Pictures::Get("nowhere"));
}

TEST_F(PictureTest, KeepTheLatestUsedWithinTheLimit) {
    const std::size_t before = Pictures::MemoryUsed();
    Pictures::SetMemoryLimit(before + 3 * 100 * 100 * 4);
    const Picture half = Pictures::Get("half");
    const std::weak_ptr<const Bitmap> first = half.Pixels({100, 100});
    const std::weak_ptr<const Bitmap> second = half.Pixels({100, 99});
    const std::weak_ptr<const Bitmap> third = half.Pixels({100, 98});
    half.Pixels({100, 100});
    half.Pixels({100, 97});
    EXPECT_FALSE(first.expired());
    EXPECT_TRUE(second.expired());
    EXPECT_FALSE(third.expired());
    EXPECT_LE(Pictures::MemoryUsed(), before + 3 * 100 * 100 * 4);
}

}  // namespace
