#pragma once

#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class ConditionRows;
class ExhibitList;
class ResidenceReward;

/// The seven rewards and how far the player has come with each.
class ResidenceRewardsView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence) { Present(std::move(residence)); }
    void OpenPrepared() override { Present(PreparedResidence()); }
    void Bind(Binder& find) override;

private:
    void UpdateView() override;

    ExhibitList* _rewards = nullptr;
};

/// One reward with its conditions. The unique card has a switch in place of the button that receives the others.
class RewardProfileView : public ResidenceScreen {
public:
    void Open(const ResidenceReward& reward);
    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void UpdateView() override;

    const ResidenceReward* _reward = nullptr;
    std::vector<Image*> _photos;
    Label* _title = nullptr;
    Label* _statusText = nullptr;
    Label* _descriptionText = nullptr;
    ConditionRows* _conditions = nullptr;
    Button* _receiveButton = nullptr;
    Button* _useButton = nullptr;
    Button* _notUseButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
