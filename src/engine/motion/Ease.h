#pragma once

#include <string_view>

namespace Engine {

/// How a change spreads over its time.
enum class Ease { Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InBack, OutBack, SmoothStep };

/// The eased share for a share of the time from 0 to 1; 0 gives 0 and 1 gives 1.
double ApplyEase(Ease ease, double share);

/// By its name in lower camel case ("inOutCubic"); an unknown name is an error.
Ease EaseByName(std::string_view name);

}  // namespace Engine
