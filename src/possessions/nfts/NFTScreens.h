#pragma once

#include "engine/ui/Button.h"
#include "possessions/nfts/NFTInfo.h"
#include "possessions/screens/CatalogueView.h"
#include "possessions/screens/PossessionPanel.h"

namespace Korvane::Tessivar::Game {

/// The two collections of NFTs, and how much of each the player has.
class NFTView : public CatalogueView {
public:
    void Bind(Binder& find) override { find("collections", _collections); }

private:
    void Redraw() override;

    ExhibitList* _collections = nullptr;
};

/// One of the two collections.
class NFTCollectionView : public ShowcaseView, public IPreparedScreen {
public:
    void Open(int collection);
    void OpenPrepared() override { Open(0); }

private:
    void Redraw() override;

    int _nftCollection = 0;
};

/// An NFT with its price in coins, beside the player's holding of them.
class NFTPanel : public PossessionPanel {
public:
    void Open(std::shared_ptr<NFTInfo> nft);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    bool IsOwned() const override { return _nft->IsBought; }
    void ShowPossession() override;
    void BuyItem();

    std::shared_ptr<NFTInfo> _nft;
    Label* _collection = nullptr;
    Image* _coin = nullptr;
    Label* _price = nullptr;
    Label* _holding = nullptr;
    Label* _coinsHint = nullptr;
    Button* _buyButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
