#pragma once

#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class ExpansionOfferView;
class WaitView;

/// The security or the staff: its level, and either the three ways to raise it or the one that is under way.
class ResidenceWorkersProfileView : public ResidenceScreen {
public:
    /// Those who are on their way, or else the largest crew that the level stands for.
    static const std::string& PictureOf(const Personnel& personnel);

    void Open(std::shared_ptr<Residence> residence, PersonnelType type);
    void OpenPrepared() override { Open(PreparedResidence(), PersonnelType::Security); }
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void UpdateView() override;
    void UpdateSecurityView();
    void UpdateStaffView();
    void ShowOffers(const std::shared_ptr<Personnel>& personnel);

    PersonnelType _type = PersonnelType::Security;
    Label* _title = nullptr;
    Label* _workersLevelText = nullptr;
    Label* _workersLevelValueText = nullptr;
    Label* _description = nullptr;
    Image* _workersPhoto = nullptr;
    SceneObject* _securityInfo = nullptr;
    Label* _placedInVaultText = nullptr;
    Label* _limitText = nullptr;
    SceneObject* _staffInfo = nullptr;
    Label* _nextImprovementText = nullptr;
    Label* _nextStaffLevelText = nullptr;
    SceneObject* _expansionBlock = nullptr;
    Label* _workersEnhancementTitle = nullptr;
    std::vector<ExpansionOfferView*> _offers;
    std::vector<SceneObject*> _lines;
    SceneObject* _complete = nullptr;
    Label* _completeText = nullptr;
    SceneObject* _expansionInProgress = nullptr;
    Label* _workersTitleText = nullptr;
    Label* _levelsGainedText = nullptr;
    WaitView* _wait = nullptr;
};

}  // namespace Korvane::Tessivar::Game
