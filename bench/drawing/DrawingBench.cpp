/*
 * Times the drawing layer without a scene or a game, on displays held in memory. Each benchmark
 * prepares its pictures and colours first, then marks a part of the display as damaged and draws
 * it through a callback that gets the canvas. How much is damaged is what sets them apart: the
 * whole screen for the list, one strip for the figure, a square round the coin. The last two draw
 * nothing to a display and time the setting of text and the blurring of a bitmap.
 */
#include <benchmark/benchmark.h>
#include <string>
#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Display.h"

using namespace Engine;

namespace {

constexpr int Width = 1080;
constexpr int Height = 2400;
// Rows follow each other at this distance; Row::Draw ends its hairline exactly there, at 168 + 3.
constexpr float RowHeight = 171;

const Colour Background = *Colour::Parse("#0A1512");
const Colour Surface = *Colour::Parse("#14211D");
const Colour Line = *Colour::Parse("#2B3934");
const Colour Ivory = *Colour::Parse("#F3F0E6");
const Colour Quiet = *Colour::Parse("#ADB8AE");
const Colour Gain = *Colour::Parse("#63D89F");

/// An icon as the game has them: white lines, tinted.
Picture Icon() {
    const std::string svg =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24"><path fill="none" )"
        R"(stroke="#fff" stroke-width="2" stroke-linecap="round" d="M3 21h18M5 21V8l7-5l7 5v13M9 21v-6h6v6"/></svg>)";
    return Picture::FromBytes({reinterpret_cast<const std::uint8_t*>(svg.data()), svg.size()});
}

// Such texts are drawn at x = 84, so with a width of 912 they end at 996, where the hairline of
// the row ends too.
TextOptions AtRight() {
    TextOptions options;
    options.width = 912;
    options.align = TextAlign::Right;
    return options;
}

struct Row {
    // The four texts are laid out here once, so the scrolling benchmark pays for drawing them and
    // not for setting them. Row 5 shows the price $ 405.72, with the tags colouring the parts
    // around the 405.
    explicit Row(int number)
        : name("Kestrel Motors " + std::to_string(number), {42, 600, 54}),
          note("Available", {36, 500, 48}),
          price("<color=#ADB8AE>$ </color>" + std::to_string(400 + number) + "<color=#ADB8AE>.72", {42, 600, 54},
                AtRight()),
          change("+ $6.18 (1.45 %)", {36, 500, 48}, AtRight()) {}

    void Draw(Canvas& canvas, const Picture& icon, float y) const {
        canvas.FillRounded({84, y + 27, 114, 114}, 36, Gain);
        PictureOptions options;
        options.tint = Background;
        // The icon sits in the middle of its tile: (114 - 66) / 2 = 24, which leads to x = 84 + 24
        // = 108 and y = 27 + 24 = 51.
        canvas.DrawPicture(icon, {108, y + 51, 66, 66}, options);
        canvas.DrawText(name, {228, y + 33}, Ivory);
        canvas.DrawText(note, {228, y + 87}, Quiet);
        canvas.DrawText(price, {84, y + 33}, Ivory);
        canvas.DrawText(change, {84, y + 87}, Gain);
        canvas.DrawHairline({84, y + 168, 912, 3}, Line);
    }

    TextLayout name, note, price, change;
};

/// Every pixel of the screen drawn anew: what a frame costs while a list scrolls.
void ScrollingList(benchmark::State& state) {
    const std::unique_ptr<Display> display = Display::OpenInMemory(Width, Height);
    const Picture icon = Icon();
    std::vector<Row> rows;
    for (int i = 0; i < 40; ++i)
        rows.emplace_back(i);
    float offset = 0;
    for (auto _ : state) {
        // Moves on by 7 in each frame and starts again after 3003, the first multiple of 7 above
        // 3000.
        offset = offset > 3000 ? 0 : offset + 7;
        // Without this the display would have no reason to draw the parts that it takes for
        // unchanged.
        display->DamageAll();
        display->Draw([&](Canvas& canvas) {
            canvas.Clear(Background);
            canvas.FillRounded({48, 200 - offset, 984, 40 * RowHeight}, 48, Surface);
            for (std::size_t i = 0; i < rows.size(); ++i) {
                const float y = 200 - offset + static_cast<float>(i) * RowHeight;
                // Rows outside the screen are skipped. At offset 0 row 12 starts at 200 + 12 * 171
                // = 2252 and is drawn, while row 13 would start at 2423, below the height of 2400.
                if (canvas.IsVisible({48, y, 984, RowHeight})) rows[i].Draw(canvas, icon, y);
            }
        });
    }
}
BENCHMARK(ScrollingList)->Unit(benchmark::kMillisecond);

/// An income figure that changes: set, drawn, and only its own place on the screen touched.
void ChangingFigure(benchmark::State& state) {
    const std::unique_ptr<Display> display = Display::OpenInMemory(Width, Height);
    int cents = 0;
    for (auto _ : state) {
        // The counter is raised first, then 900 is divided out, so the last part runs from 100 to
        // 999 and always has three digits. The layout is built inside the loop because setting the
        // new text is part of the cost.
        const TextLayout figure("<color=#ADB8AE>$ </color>12,450," + std::to_string(100 + ++cents % 900),
                                {110, 700, 124});
        const Rect place{96, 460, 900, 124};
        display->Damage(place);
        display->Draw([&](Canvas& canvas) {
            // The fill gets the rectangle of the whole panel although only the strip is damaged,
            // so the gradient has the same colours in the strip as in the rest of the panel.
            canvas.FillRounded({48, 216, 984, 456}, 60, Fill::Vertical(Line, Surface));
            canvas.DrawText(figure, place.Position(), Ivory);
        });
    }
}
BENCHMARK(ChangingFigure)->Unit(benchmark::kMicrosecond);

/// The coin under a finger: coin and glow change their size in every frame.
void CoinTap(benchmark::State& state) {
    const std::unique_ptr<Display> display = Display::OpenInMemory(Width, Height);
    const Picture coin = Picture::FromFile("assets/art/coin.svg");
    const Picture glow = Picture::FromFile("assets/art/coin-glow.svg");
    int frame = 0;
    for (auto _ : state) {
        // Runs in steps of 0.001 from 0.924 to 0.999 and then starts over, so two frames in a row
        // never have the same size.
        const float scale = 0.924f + 0.001f * static_cast<float>(++frame % 76);
        // Holds the glow at its largest: 442 on each side of (540, 1180) reaches from 98 to 982
        // and from 738 to 1622. A smaller coin therefore leaves no rim of the frame before.
        display->Damage({90, 700, 900, 960});
        display->Draw([&](Canvas& canvas) {
            canvas.Clear(Background);
            // The origin moves to the middle of the coin before the scaling, so coin and glow grow
            // around their centre and not around the corner of the screen.
            canvas.Translate({540, 1180});
            canvas.Scale(scale);
            canvas.TreatAsMoving();
            canvas.DrawPicture(glow, {-442, -442, 884, 884});
            canvas.DrawPicture(coin, {-292, -292, 584, 584});
        });
    }
}
BENCHMARK(CoinTap)->Unit(benchmark::kMillisecond);

void SetParagraph(benchmark::State& state) {
    TextOptions options;
    options.width = 864;
    options.maxLines = 3;
    for (auto _ : state) {
        // The layout is built anew each time, and handing it to DoNotOptimize keeps the compiler
        // from dropping a result that nobody reads.
        benchmark::DoNotOptimize(
            TextLayout("The business will be sold with all its points, its staff and its stock. "
                       "You get back $ 92,160.00 at once.",
                       {42, 400, 57}, options));
    }
}
BENCHMARK(SetParagraph)->Unit(benchmark::kMicrosecond);

/// Once for each popup that opens.
void BackdropOfPopup(benchmark::State& state) {
    // The source is filled once and stays as it is, so each iteration blurs the same full screen.
    Bitmap screen(Width, Height);
    Canvas(screen).Clear(Background);
    for (auto _ : state)
        benchmark::DoNotOptimize(Blurred(screen, 21, 0.27f));
}
BENCHMARK(BackdropOfPopup)->Unit(benchmark::kMillisecond);

}  // namespace
