#include "engine/ui/LineChart.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/TextLayout.h"
#include "engine/text/Numbers.h"
#include "engine/time/Clock.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

constexpr int MostLines = 4;
constexpr int Times = 5;
constexpr float LineWidth = 7.5f;
constexpr float MarkRadius = 13;
constexpr float GlowRadius = 27;
constexpr float ValueGap = 42;
constexpr float TimeGap = 24;
constexpr int MostDecimals = 6;

TextLayout SmallText(const std::string& text) {
    TextOptions options;
    options.markup = false;
    options.wraps = false;
    return {text, Theme::GetText("caption"), options};
}

std::string Grouped(double value, int decimals) {
    return FormatNumber(value, "N" + std::to_string(decimals));
}

std::string HourAndMinute(UtcTime time) {
    const LocalTime local = Clock::ToLocal(time);
    char text[8];
    std::snprintf(text, sizeof text, "%02d:%02d", local.Hour() % 24, local.Minute() % 60);
    return text;
}

}  // namespace

LineChart::LineChart() : Graphic("positive") {}

void LineChart::Clear() {
    if (_points.empty()) return;
    _points.clear();
    Repaint();
}
void LineChart::AddPoint(UtcTime time, double value) {
    if (!std::isfinite(value)) return;
    _points.push_back({time, value});
    Repaint();
}

void LineChart::SetVerticalRange(double lowest, double size) {
    if (_lowest == lowest && _size == size) return;
    _lowest = lowest;
    _size = size;
    Repaint();
}

double LineChart::Lowest() const {
    if (_size > 0 || _points.empty()) return _lowest;
    const auto [least, most] = std::minmax_element(
        _points.begin(), _points.end(), [](const DatedValue& a, const DatedValue& b) { return a.value < b.value; });
    return least->value - (most->value - least->value) * 0.08;
}
double LineChart::Highest() const {
    if (_size > 0 || _points.empty()) return _lowest + _size;
    const auto [least, most] = std::minmax_element(
        _points.begin(), _points.end(), [](const DatedValue& a, const DatedValue& b) { return a.value < b.value; });
    return most->value + (most->value - least->value) * 0.08;
}

int LineChart::Decimals() const {
    // Two digits of the step between the lines: with one, evenly spaced lines would read 24, 26, 28, 31.
    const double step = (Highest() - Lowest()) / MostLines;
    if (!(step > 0)) return 2;
    return std::clamp(static_cast<int>(std::ceil(-std::log10(step))) + (step < 10 ? 1 : 0), 0, MostDecimals);
}

void LineChart::DrawValues(Canvas& canvas, const Rect& plot, float right) const {
    const double lowest = Lowest();
    const double size = Highest() - lowest;
    const float hairline = Theme::Length("hairline");
    const int decimals = Decimals();
    // The values of a low chart would lie on each other.
    const int lines = std::clamp(static_cast<int>(plot.height / Theme::GetText("caption").line), 1, MostLines);
    for (int i = 0; i < lines; ++i) {
        const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(lines);
        const float y = plot.Bottom() - share * plot.height;
        canvas.DrawHairline({plot.x, y - hairline / 2, plot.width, hairline}, Theme::GetColour("line"));
        const double value = lowest + size * static_cast<double>(share);
        const TextLayout text = SmallText(Grouped(value, decimals));
        canvas.DrawText(text, {right - text.GetSize().width, y - text.GetSize().height / 2},
                        Theme::GetColour("textMuted"));
    }
}

void LineChart::DrawTimes(Canvas& canvas, const Rect& plot) const {
    const UtcTime from = _points.front().time;
    const TimeSpan span = _points.back().time - from;
    for (int i = 0; i < Times; ++i) {
        const float share = static_cast<float>(i) / (Times - 1);
        const TextLayout text = SmallText(HourAndMinute(from + TimeSpan(span.Ticks() / (Times - 1) * i)));
        const float x = plot.x + share * (plot.width - text.GetSize().width);
        canvas.DrawText(text, {x, plot.Bottom() + TimeGap}, Theme::GetColour("textMuted"));
        if (span.Ticks() <= 0) return;
    }
}

void LineChart::OnDraw(Canvas& canvas, const Rect& area) {
    if (_points.empty()) return;
    const double lowest = Lowest();
    const double size = Highest() - lowest;
    float values = 0;
    const int decimals = Decimals();
    for (const double value : {lowest, lowest + size}) {
        values = std::max(values, SmallText(Grouped(value, decimals)).GetSize().width);
    }
    const float foot = TimeGap + Theme::GetText("caption").line;
    const Rect plot{area.x, area.y, area.width - values - ValueGap, area.height - foot};
    if (plot.IsEmpty()) return;
    DrawValues(canvas, plot, area.Right());
    DrawTimes(canvas, plot);

    const std::int64_t from = _points.front().time.Ticks();
    const auto span = static_cast<double>(_points.back().time.Ticks() - from);
    std::vector<Point> line;
    line.reserve(_points.size());
    for (const DatedValue& point : _points) {
        const double x = span > 0 ? static_cast<double>(point.time.Ticks() - from) / span : 1;
        const double y = size > 0 ? std::clamp((point.value - lowest) / size, 0.0, 1.0) : 0.5;
        line.push_back(
            {plot.x + static_cast<float>(x) * plot.width, plot.Bottom() - static_cast<float>(y) * plot.height});
    }
    const Colour colour = GetColour();
    canvas.FillBelow(line, plot.Bottom(), Fill::Vertical(colour.WithAlpha(0.34f), colour.WithAlpha(0)));
    canvas.DrawPolyline(line, LineWidth, colour);
    canvas.FillCircle(line.back(), GlowRadius, colour.WithAlpha(0.25f));
    canvas.FillCircle(line.back(), MarkRadius, colour);
}

Insets LineChart::Overflow() const {
    return Insets::All(GlowRadius);
}
float LineChart::ContentHeight(float /*width*/) {
    return 366;
}
void LineChart::Read(Attributes& from) {
    ReadColour(from, "colour");
}

}  // namespace Engine
