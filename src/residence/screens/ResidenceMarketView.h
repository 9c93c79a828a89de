#pragma once

#include "possessions/screens/CatalogueView.h"
#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class BuyButtonView;
class ExhibitList;
class PurchaseFoot;

/// All mansions, the player's own among them.
class ResidenceMarketView : public CatalogueView {
public:
    static void Open() { ScreenManager::Instance->Show<ResidenceMarketView>(); }
    void Bind(Binder& find) override;

private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override;

    ExhibitList* _sellingMansions = nullptr;
};

/// One mansion: the player buys it or, when he has a residence, moves in. A deal also closes the market.
class ResidenceInfoView : public ResidenceScreen {
public:
    void Open(const ResidenceInfo& mansion);
    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void UpdateView() override;
    void MakeDeal();

    const ResidenceInfo* _residenceInfo = nullptr;
    Image* _mansionImage = nullptr;
    Label* _name = nullptr;
    Label* _hint = nullptr;
    Label* _mansionPriceText = nullptr;
    Label* _improvementsNumText = nullptr;
    SceneObject* _relocationBlockInfo = nullptr;
    Label* _relocationCostText = nullptr;
    PurchaseFoot* _foot = nullptr;
    BuyButtonView* _buyButton = nullptr;
    SceneObject* _noMove = nullptr;
};

}  // namespace Korvane::Tessivar::Game
