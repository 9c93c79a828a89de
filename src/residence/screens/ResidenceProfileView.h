#pragma once

#include <array>

#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class CheckMarkRow;
class NotifyObject;
class SaleFoot;

/// Everything that the player's residence has; each tile opens its screen. It closes when the residence is sold.
class ResidenceProfileView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence) { Present(std::move(residence)); }
    void OpenPrepared() override { Present(PreparedResidence()); }
    void Bind(Binder& find) override;

private:
    struct Tile {
        Image* picture = nullptr;
        Label* value = nullptr;
        ProgressBar* bar = nullptr;
    };

    static Tile FindTile(Binder& find, const std::string& id, std::function<void()> open);
    void Follow() override;
    void UpdateView() override;
    void ShowImprovements();
    void ShowPersonnel(PersonnelType type);
    void Close();

    Label* _residenceCostText = nullptr;
    Image* _residencePhoto = nullptr;
    Label* _vaultCostText = nullptr;
    /// By `ResourceType` and by `PersonnelType`.
    std::array<Tile, 3> _resources;
    std::array<Tile, 2> _personnel;
    Tile _rewards;
    NotifyObject* _rewardsNotify = nullptr;
    Label* _purchasedImprovementsText = nullptr;
    CheckMarkRow* _checkMarks = nullptr;
    CheckMarkRow* _improvementItems = nullptr;
    SceneObject* _buyImprovements = nullptr;
    SceneObject* _soldOutImprovements = nullptr;
};

/// What the sale of the residence would bring, and the button that sells it.
class ResidenceSaleView : public ResidenceScreen {
public:
    void Open(std::shared_ptr<Residence> residence) { Present(std::move(residence)); }
    void OpenPrepared() override { Present(PreparedResidence()); }
    void Bind(Binder& find) override;

private:
    void UpdateView() override;

    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _residenceCostText = nullptr;
    Label* _saleTaxText = nullptr;
    SaleFoot* _foot = nullptr;
};

}  // namespace Korvane::Tessivar::Game
