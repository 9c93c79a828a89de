#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Measures how long its screen is open and reports it when the screen closes. The screens of the bottom bar have it by
/// themselves, windows through their opener.
class ScreenTimeHandler : public View {
public:
    /// Seconds since the screen was last opened.
    float ScreenTime() const;
    const std::string& ScreenName() const;

    void OnShown() override;
    void OnHidden() override;

    /// Shorter visits are not reported.
    static constexpr float LeastReportedSeconds = 0.5f;

protected:
    void RestartTime();

private:
    double _time = 0;
};

}  // namespace Korvane::Tessivar::Game
