#pragma once

#include "business/airline/screens/AirlinesScreen.h"
#include "engine/ui/List.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// A hub with a view of its city.
class AirlinesHubItem : public View {
public:
    void SetHub(const AirlineHubPlayable& hub);

    void Bind(Binder& find) override;

private:
    Label* _codeText = nullptr;
    Label* _cityText = nullptr;
    Label* _nameText = nullptr;
    Image* _flag = nullptr;
    Image* _image = nullptr;
};

/// The hubs of a region: the next one, for sale or being signed, above those that are signed.
class AirlinesHubsView : public AirlinesRegionScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

    int GetItemCount() override { return Region().HubLevel(); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return HubAt(index).ImageName; }

private:
    void SetupView() override;
    const AirlineHubPlayable& HubAt(int index) const;

    List* _hubs = nullptr;
    SceneObject* _next = nullptr;
    AirlinesHubItem* _currentHub = nullptr;
    SceneObject* _leasedHubsHeader = nullptr;
    SceneObject* _noHubs = nullptr;
    SceneObject* _rentBlock = nullptr;
    Label* _rentCostText = nullptr;
    Label* _signingTime = nullptr;
    BuySectionView* _rentButton = nullptr;
    WaitView* _inProgressBlock = nullptr;
};

}  // namespace Korvane::Tessivar::Game
