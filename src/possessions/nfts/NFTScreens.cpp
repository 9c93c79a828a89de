/*
 * Leads from the tiles of the two collections to the NFTs of one of them, and from there to a
 * panel for a single NFT. Prices are in lots of a coin, and whether the player can pay is judged
 * by that coin's SoldLotsCount. The views read their records from `Items`, and the panel hands it
 * the purchase or sale as an action.
 */
#include "possessions/nfts/NFTScreens.h"

#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/coins/Cryptocurrency.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(NFTView);
REGISTER_COMPONENT(NFTCollectionView);
REGISTER_COMPONENT(NFTPanel);

namespace {

const char* PackName(int collection) {
    return collection == 0 ? NFTInfo::FirstCollection : NFTInfo::SecondCollection;
}

std::string PriceText(const NFTInfo& nft) {
    return StringFormatter::FormatNumber(nft.PriceInCryptocurrency, 0, true) + " " + NameOf(nft.Currency);
}

std::string CoinPicture(const NFTInfo& nft) {
    const auto coin = nft.Coin();
    return coin ? coin->Image : "";
}

// The exact amount is enough: 5 lots pay for a price of 5, and 4 do not. Without its coin an NFT
// cannot be paid at all.
bool CanBePaid(const NFTInfo& nft) {
    const auto coin = nft.Coin();
    return coin && coin->SoldLotsCount >= nft.PriceInCryptocurrency;
}

}  // namespace

void NFTView::Redraw() {
    Exhibits tiles;
    for (const int collection : {0, 1}) {
        const Records<NFTInfo>& nfts = Items::Instance().GetNFTInfos(collection);
        // An empty collection gets no tile; the code below also reads the first NFT for currency
        // and picture, so there must be one.
        if (nfts.empty()) continue;
        const int bought = CountRecords(nfts, &NFTInfo::IsBought);
        // The signed size matches the signed count. With 10 of 10 bought the tile is marked and
        // takes the accent colour; with 9 it does neither.
        const bool isComplete = bought == std::ssize(nfts);
        tiles.push_back({.name = PackName(collection),
                         .detail = Localization::Localize("out_of_template", bought, static_cast<int>(nfts.size())),
                         .price = NameOf(nfts.front()->Currency),
                         .picture = nfts.front()->Image,
                         .colour = isComplete ? "accent" : "business.BlockchainPlatform",
                         .isMarked = isComplete,
                         .open = [collection] { ScreenOf<NFTCollectionView>().Open(collection); }});
    }
    _collections->Show(std::move(tiles));
}

void NFTCollectionView::Open(int collection) {
    // Stored before the screen opens, because Redraw picks its NFTs by this number.
    _nftCollection = collection;
    OpenWithTitle(PackName(collection));
}

void NFTCollectionView::Redraw() {
    Exhibits owned;
    Exhibits forSale;
    for (const auto& nft : Items::Instance().GetNFTInfos(_nftCollection)) {
        Exhibit exhibit{.record = nft.get(), .name = nft->Name, .picture = nft->Image, .open = Opens<NFTPanel>(nft)};
        // Only an NFT still for sale gets a price, a coin and the mark for being too dear; a
        // bought one shows just its name and picture.
        if (!nft->IsBought) {
            exhibit.price = PriceText(*nft);
            exhibit.coin = CoinPicture(*nft);
            exhibit.isTooDear = !CanBePaid(*nft);
        }
        (nft->IsBought ? owned : forSale).push_back(std::move(exhibit));
    }
    Show(owned, std::move(forSale));
}

void NFTPanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("collection", _collection);
    find("coin", _coin);
    find("price", _price);
    find("holding", _holding);
    find("coinsHint", _coinsHint);
    find("buy", _buyButton);
    _buyButton->Clicked().Subscribe(this, &NFTPanel::BuyItem);
}

void NFTPanel::Open(std::shared_ptr<NFTInfo> nft) {
    _nft = std::move(nft);
    Present();
}

void NFTPanel::OpenPrepared() {
    // Compares prices by lots alone. That works within this catalogue, whose check holds all its
    // entries to the same currency.
    Open(Dearest(Settings::nftContainer1->Items, &NFTInfo::PriceInCryptocurrency));
}

void NFTPanel::ShowPossession() {
    ShowName(_nft->Name);
    ShowPicture(_nft->Image);
    _collection->SetText(_nft->Collection);
    _coin->SetPicture(CoinPicture(*_nft));
    _price->SetText(PriceText(*_nft));
    const auto coin = _nft->Coin();
    _holding->SetText(coin ? coin->HoldingText() : "0");
    // The hint names the coin, so it needs one to exist. Without a coin the hint stays hidden, the
    // holding reads "0", and the buy button is disabled all the same, since CanBePaid is then
    // false.
    const bool lacksCoins = coin && !CanBePaid(*_nft);
    _coinsHint->Object().SetActive(lacksCoins);
    if (lacksCoins) _coinsHint->SetText(Localization::Localize("nft_coins_hint", coin->Title));
    _buyButton->SetInteractable(CanBePaid(*_nft));
    OfferSale(PriceText(*_nft), "", {[nft = _nft] { return Items::Instance().SellNFT(nft); }, "InterstitialNFTSell"});
}

void NFTPanel::BuyItem() {
    // The action takes a copy of the pointer, so it buys the NFT shown at the tap even if the
    // panel moves on to another.
    Carry({[nft = _nft] { return Items::Instance().BuyNFT(nft); }, "InterstitialNFTBuy"});
}

}  // namespace Korvane::Tessivar::Game
