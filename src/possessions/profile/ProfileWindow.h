#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/PictureCard.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// The profile tab: the player's place on the rich list, the insignias and vehicles that he shows off, and the ways to
/// help and to a new start. Each of its other sections is a view of its own in the layout "ProfileScreen".
class ProfileWindow : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    /// The place of the primary car or aircraft.
    struct Showpiece {
        PictureCard* card = nullptr;
        Label* name = nullptr;
        SceneObject* placeholder = nullptr;

        /// A tap opens the screen on which one is chosen.
        void Bind(Binder& find, const std::string& id, const char* screen);
        /// Without a picture it shows the placeholder.
        void Show(const std::string& title, const std::string& picture) const;
    };

    void Follow() override;
    void Redraw() override;
    void SetInsigniaBlock();
    void SetPrimaryVehicles();
    void UpdateTaxesView();
    void UpdateDailyTasksView();
    void DefinePlayerPlace();
    void NotePlace();

    SceneObject* _insigniaBlock = nullptr;
    std::vector<PictureCard*> _insigniaSlots;
    Showpiece _car;
    Showpiece _aircraft;
    Label* _ratingPosition = nullptr;
    SceneObject* _forbesDescription = nullptr;
    NotifyObject* _forbesNotify = nullptr;
    SceneObject* _centralBank = nullptr;
    NotifyObject* _taxesNotify = nullptr;
    RewardButtonView* _payTaxesButton = nullptr;
    Label* _completedText = nullptr;
    NotifyObject* _dailyNotify = nullptr;
    SceneObject* _links = nullptr;
};

}  // namespace Korvane::Tessivar::Game
