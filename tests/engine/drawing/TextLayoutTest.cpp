#include <gmock/gmock.h>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/TextData.h"
#include "engine/drawing/TextLayout.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

const TextStyle Body{42, 400, 57};

std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const TextLayout::Data::Line& line : layout.GetData().lines) {
        lines.push_back(layout.PlainText().substr(line.from, line.to - line.from));
    }
    return lines;
}

TEST(TextLayout, WrapsBetweenWords) {
    TextOptions options;
    options.width = 420;
    EXPECT_THAT(Lines(TextLayout("The business will be sold", Body, options)),
                ElementsAre("The business will ", "be sold"));
    EXPECT_THAT(Lines(TextLayout("The new lighthousekeeper", Body, options)),
                ElementsAre("The new ", "lighthousekeeper"));
    EXPECT_THAT(Lines(TextLayout("one\n\ntwo", Body, options)), ElementsAre("one", "", "two"));
    EXPECT_THAT(Lines(TextLayout("", Body, options)), ElementsAre(""));
    // A line never ends after the currency sign.
    for (float width = 250; width < 500; width += 7) {
        options.width = width;
        for (const std::string& line : Lines(TextLayout("You get back $ 92,160.00 now", Body, options))) {
            EXPECT_FALSE(line.ends_with("$ ")) << width;
        }
    }
}

TEST(TextLayout, KeepsPhrasesAndUnitsOnOneLine) {
    struct Case {
        const char* text;
        std::vector<const char*> whole;
    };
    for (const Case& each : {Case{"ビジネスを売却すると、投資の一部が戻ります。",
                                  {"ビジネスを", "売却", "投資の", "一部が", "戻ります。"}},
                             Case{"사업체를 매각하면 투자금의 일부를 돌려받습니다.",
                                  {"사업체를", "매각하면", "투자금의", "일부를", "돌려받습니다."}},
                             Case{"何が起きたか教えてください。メールでお返事します。", {"お返事"}},
                             Case{"Bis zu 100 % mehr und 500 Bio. dazu", {"100 %", "500 Bio."}},
                             Case{"収入を24時間100%アップ", {"24時", "100%"}},
                             Case{"Köp bilen Whitcombe Coachbuilt No. 1 (motor DF, Standard)", {"No. 1", "(motor"}}}) {
        TextOptions options;
        for (options.width = 300; options.width < 700; options.width += 11) {
            const std::vector<std::string> lines = Lines(TextLayout(each.text, Body, options));
            for (const char* whole : each.whole)
                EXPECT_THAT(lines, testing::Contains(testing::HasSubstr(whole))) << options.width;
        }
    }
}

TEST(TextLayout, ShrinksInStepsBeforeItCuts) {
    const std::string text = "12,450,318.42";
    const TextStyle figure{110, 700, 124};
    const float natural = MeasureText(text, figure);
    struct Case {
        float share, shrinkTo, expected;
        bool isCut;
    };
    for (const Case& item :
         {Case{1, 0.6f, 1, false}, Case{0.98f, 0.6f, 107.0f / 110, false}, Case{0.62f, 0.6f, 68.0f / 110, false},
          Case{0.5f, 0.6f, 0.6f, true}, Case{0.9f, 1, 1, true}}) {
        TextOptions options;
        options.width = natural * item.share;
        options.maxLines = 1;
        options.wraps = false;
        options.shrinkTo = item.shrinkTo;
        const TextLayout layout(text, figure, options);
        EXPECT_NEAR(layout.Shrunk(), item.expected, 0.001) << item.share;
        EXPECT_EQ(layout.IsCut(), item.isCut) << item.share;
        EXPECT_LE(layout.GetSize().width, options.width + 0.1f);
        EXPECT_EQ(layout.GetSize().height, 124);
    }
}

TEST(TextLayout, CutsTheLastLineWithDots) {
    TextOptions options;
    options.width = 300;
    options.maxLines = 2;
    const TextLayout layout("A rather long description that nobody can read to its end", Body, options);
    EXPECT_EQ(layout.LineCount(), 2);
    EXPECT_TRUE(layout.IsCut());
    EXPECT_LE(layout.GetSize().width, 300.1f);
    EXPECT_GT(layout.GetSize().width, 240);
    options.width = 5;
    EXPECT_EQ(TextLayout("narrow", Body, options).LineCount(), 2) << "no room for anything must not hang or crash";
}

TEST(TextLayout, ReadsMarkup) {
    struct Case {
        const char* text;
        const char* plain;
        /// Weight and colour at the last letter.
        int weight;
        std::optional<Colour> colour;
    };
    const Colour grey = *Colour::Parse("#ADB8AE");
    const Case cases[] = {
        {"plain", "plain", 400, {}},
        {"<color=#ADB8AE>$ ", "$ ", 400, grey},
        {"<color=#ADB8AE>$ </color>5", "$ 5", 400, {}},
        {"<color=#ADB8AE><font=\"Inter-Bold SDF\">5", "5", 700, grey},
        {"<font=\"Inter-SemiBold SDF\">5", "5", 600, {}},
        {"<b><color=#ADB8AE>a</b>b", "ab", 400, grey},
        {"<color=#FF0000>a<color=#ADB8AE>b</color>c</color>d", "abcd", 400, {}},
        {"a</b>b", "ab", 400, {}},
        {"1 < 2 > 1", "1 < 2 > 1", 400, {}},
        {"<colour=#ADB8AE>x", "<colour=#ADB8AE>x", 400, {}},
        {"<color=#ADB8", "<color=#ADB8", 400, {}},
        {"<color=red>x", "<color=red>x", 400, {}},
    };
    for (const Case& item : cases) {
        const TextLayout layout(item.text, Body);
        EXPECT_EQ(layout.PlainText(), item.plain);
        const TextLayout::Data& data = layout.GetData();
        const TextLayout::Data::Run& last = data.runs[data.glyphs.back().run];
        EXPECT_EQ(last.weight, item.weight) << item.text;
        EXPECT_EQ(last.colour, item.colour) << item.text;
    }
    TextOptions typed;
    typed.markup = false;
    EXPECT_EQ(TextLayout("<b>Bob</b>", Body, typed).PlainText(), "<b>Bob</b>");
}

TEST(TextLayout, CaretsStandBetweenLetters) {
    TextOptions options;
    options.markup = false;
    const std::string text = "Zoë 店 ";
    const TextLayout layout(text, Body, options);
    float before = -1;
    for (const std::size_t index : {0u, 1u, 2u, 4u, 5u, 8u, 9u}) {
        const Rect caret = layout.CaretAt(index);
        EXPECT_GT(caret.x, before) << index;
        EXPECT_EQ(layout.IndexAt({caret.x + 0.5f, 20}), index);
        before = caret.x;
    }
    EXPECT_EQ(layout.IndexAt({9999, 20}), text.size());
    EXPECT_EQ(layout.CaretAt(0).height, 57);

    const TextLayout lines("ab\ncd", Body, options);
    EXPECT_EQ(lines.CaretAt(2).y, 0);
    EXPECT_EQ(lines.CaretAt(3), (Rect{0, 57, 0, 57}));
    EXPECT_EQ(lines.IndexAt({0, 60}), 3u);
    EXPECT_EQ(lines.RangeRects(1, 4).size(), 2u);
}

TEST(TextLayout, IsDrawnWhereItWasMeasured) {
    Bitmap bitmap(400, 100);
    Canvas canvas(bitmap);
    canvas.Clear(Colour::Black());
    TextOptions options;
    options.width = 300;
    options.align = TextAlign::Right;
    const TextLayout layout("<color=#FF0000>H</color>H", {60, 700, 80}, options);
    canvas.DrawText(layout, {50, 10}, *Colour::Parse("#00FF00"));
    int left = 400;
    int right = 0;
    int bottom = 0;
    for (int y = 0; y < 100; ++y) {
        for (int x = 0; x < 400; ++x) {
            if (bitmap.At(x, y) == Colour::Black()) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            bottom = std::max(bottom, y);
        }
    }
    EXPECT_NEAR(left, 350 - layout.GetSize().width, 6);
    EXPECT_NEAR(right, 350, 6);
    EXPECT_EQ(bottom + 1, 10 + layout.Baseline());
    EXPECT_EQ(bitmap.At(left + 4, 50), *Colour::Parse("#FF0000"));
    EXPECT_EQ(bitmap.At(right - 4, 50), *Colour::Parse("#00FF00"));
}

}  // namespace
