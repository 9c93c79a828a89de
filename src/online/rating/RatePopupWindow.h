#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "online/rating/RatingRequests.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Scripts {

/// Asks for a rating, and leads a player who is pleased to the game's page in the store.
class RatePopupWindow : public View, public Game::IPreparedScreen {
public:
    /// For whoever has just opened the view of something that the player owns. Shows only when `RatingRequests` says
    /// that it is time.
    static void TryShow();
    /// With stars, whatever the rules say; it is neither counted nor reported.
    static void TestShowPopup();

    void Bind(Binder& find) override;
    void OpenPrepared() override { TestShowPopup(); }

private:
    static void Show(RatingMode mode);
    void Redraw() override;
    void SetStars(int number);
    void Submit();

    SceneObject* _starContainer = nullptr;
    std::vector<Button*> _stars;
    Button* _submit = nullptr;
    RatingMode _mode = RatingMode::WithStars;
    int _starCount = 0;
};

}  // namespace Korvane::Tessivar::Scripts
