/*
 * Declares three screens around the improvements of a residence: what is still for sale, the
 * purchase of a single one, and what is owned already. Opening hands over the residence, and the
 * inherited redraw later calls UpdateView to fill the widgets that Bind has found.
 */
#pragma once

#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class ExhibitList;
class ExhibitRow;
class PurchaseFoot;

/// The improvements that the mansion still has room for. Only the next one shows what it is.
class ResidenceImprovementsMarketView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence) { Present(std::move(residence)); }
    void OpenPrepared() override { Present(PreparedResidence()); }
    void Bind(Binder& find) override;

private:
    // This replaces the base version, so the redraw on changes of the residence is kept only if
    // the override calls ResidenceScreen::Follow too.
    void Follow() override;
    void UpdateView() override;

    ExhibitRow* _content = nullptr;
    SceneObject* _allBought = nullptr;
    SceneObject* _hint = nullptr;
};

/// One improvement, which the player buys here.
class ResidenceImprovementInfoView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence, const ImprovementInfo& improvement);
    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void UpdateView() override;
    void Buy();

    // Only the address is kept, so the record has to outlive the time the screen shows it.
    const ImprovementInfo* _improvement = nullptr;
    Image* _improvementImage = nullptr;
    Label* _improvementTitle = nullptr;
    Label* _requiredStaffLevelText = nullptr;
    Label* _currentStaffLevelText = nullptr;
    PurchaseFoot* _foot = nullptr;
};

class OwnedResidenceImprovementsView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence) { Present(std::move(residence)); }
    void OpenPrepared() override { Present(PreparedResidence()); }
    void Bind(Binder& find) override;

private:
    void UpdateView() override;

    ExhibitList* _ownedImprovements = nullptr;
    SceneObject* _empty = nullptr;
};

}  // namespace Korvane::Tessivar::Game
