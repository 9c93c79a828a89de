#pragma once

#include <array>

#include "business/it/ITOffice.h"
#include "business/it/screens/ITScreen.h"
#include "business/screens/BusinessProfileViewBase.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// The profile of an IT company: its projects, its staff by position and its office. All its other screens open here.
class ITBusinessView : public ITScreen<BusinessProfileViewBase> {
public:
    void Bind(Binder& find) override;

private:
    /// How many, and their money.
    struct Tally {
        Label* count = nullptr;
        Label* amount = nullptr;
        void Bind(Binder& find, const std::string& id);
    };
    struct Expansion {
        BuyButtonView* button = nullptr;
        Label* price = nullptr;
    };

    void SetupView() override;
    void ShowProjects();
    void ShowStaff();
    void ShowOffice();

    Label* _pending = nullptr;
    Label* _salariesPerHour = nullptr;
    Tally _inProgress;
    Tally _completed;
    NotifyObject* _businessNotify = nullptr;
    std::array<Tally, ITPositions.size()> _staff;
    Label* _staffCount = nullptr;
    Label* _staffMaxCapacity = nullptr;
    ProgressBar* _workstations = nullptr;
    SceneObject* _expansionVariants = nullptr;
    std::array<Expansion, ITOffices.size()> _expansions;
    WaitView* _expansionInProgress = nullptr;
    Localization::LocalizationText* _expansionName = nullptr;
};

}  // namespace Korvane::Tessivar::Game
