#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/time/Instant.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// A line of dated values with a mark on the newest one, values at its right edge and times below. Its colour is the
/// line's. Layouts: `<chart id colour="positive" grow="1">`.
class LineChart : public Graphic {
public:
    LineChart();

    struct DatedValue {
        UtcTime time;
        double value = 0;
    };

    void Clear();
    /// In rising order of time.
    void AddPoint(UtcTime time, double value);
    const std::vector<DatedValue>& Points() const { return _points; }

    /// The lowest value in sight and how much lies above it. A size of 0 lets the range follow the values.
    void SetVerticalRange(double lowest, double size);
    double Lowest() const;
    double Highest() const;

    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Insets Overflow() const override;
    void Read(Attributes& from) override;

private:
    int Decimals() const;
    void DrawValues(Canvas& canvas, const Rect& plot, float right) const;
    void DrawTimes(Canvas& canvas, const Rect& plot) const;

    std::vector<DatedValue> _points;
    double _lowest = 0;
    double _size = 0;
};

}  // namespace Engine
