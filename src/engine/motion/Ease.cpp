/*
 * Turns a share of time into an eased share with one closed formula per curve, and finds a curve
 * by its text name. Nothing here keeps state, and the two back curves leave the range from 0 to 1
 * on their way.
 */
#include "engine/motion/Ease.h"

#include <stdexcept>
#include <string>

namespace Engine {
namespace {

double Cube(double x) {
    return x * x * x;
}

/// Goes a tenth beyond its end before it settles.
double OutBack(double t) {
    constexpr double Overshoot = 1.70158;
    // With t = 0 the terms are 1 - 2.70158 + 1.70158 = 0; with t = 1 both powers vanish and leave
    // 1.
    return 1 + (Overshoot + 1) * Cube(t - 1) + Overshoot * (t - 1) * (t - 1);
}

}  // namespace

double ApplyEase(Ease ease, double t) {
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InQuad:
            return t * t;
        case Ease::OutQuad:
            return 1 - (1 - t) * (1 - t);
        case Ease::InOutQuad:
            return t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
        case Ease::InCubic:
            return Cube(t);
        case Ease::OutCubic:
            return 1 - Cube(1 - t);
        case Ease::InOutCubic:
            return t < 0.5 ? 4 * Cube(t) : 1 - 4 * Cube(1 - t);
        case Ease::InBack:
            // `OutBack` turned around both axes, so it dips below 0 at the start.
            return 1 - OutBack(1 - t);
        case Ease::OutBack:
            return OutBack(t);
        case Ease::SmoothStep:
            return t * t * (3 - 2 * t);
    }
    return t;
}

Ease EaseByName(std::string_view name) {
    // A new easing needs an entry here and a case above; without the case it runs as linear.
    constexpr std::pair<std::string_view, Ease> Names[] = {
        {"linear", Ease::Linear},         {"inQuad", Ease::InQuad},   {"outQuad", Ease::OutQuad},
        {"inOutQuad", Ease::InOutQuad},   {"inCubic", Ease::InCubic}, {"outCubic", Ease::OutCubic},
        {"inOutCubic", Ease::InOutCubic}, {"inBack", Ease::InBack},   {"outBack", Ease::OutBack},
        {"smoothStep", Ease::SmoothStep},
    };
    for (const auto& [known, ease] : Names) {
        if (known == name) return ease;
    }
    throw std::runtime_error("No easing is named \"" + std::string(name) + "\"");
}

}  // namespace Engine
