#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

/// A slot: its trend with the limits of the budget, or the time until the next one.
class ClothingTrendItem : public View {
public:
    void Show(const ClothingBrandBusiness& brand, int slot);
    Event<>& Clicked() { return _available->Clicked(); }

    void Bind(Binder& find) override;

private:
    Button* _available = nullptr;
    SceneObject* _locked = nullptr;
    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _description = nullptr;
    Label* _least = nullptr;
    Label* _most = nullptr;
    Label* _timeLeft = nullptr;
};

/// The two slots of a brand.
class ClothingTrendsView : public ClothingBrandScreen {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void OpenCollectionInfo(int slot);

    std::vector<ClothingTrendItem*> _slots;
};

}  // namespace Korvane::Tessivar::Game
