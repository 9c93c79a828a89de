#pragma once

#include <memory>
#include <string>

#include "core/config/Catalogue.h"
#include "markets/Currency.h"

namespace Korvane::Tessivar::Game {

class Cryptocurrency;

/// An NFT of one of the two collections, paid in lots of a coin.
class NFTInfo {
public:
    /// The collections' names in the save file. The first is paid in ETH, the second in TRB.
    static constexpr const char* FirstCollection = "Nothing like that just neo";
    static constexpr const char* SecondCollection = "Community pack #1";

    int Id = 0;
    /// Shown as it stands.
    std::string Name;
    std::string Collection;
    /// Price in lots of the coin.
    double PriceInCryptocurrency = 0;
    Game::Currency Currency = Game::Currency::ETH;
    /// The catalogue's picture, empty for none; `ImageName` is the name that the saved row holds.
    std::string Image;
    std::string ImageName;
    bool IsBought = false;

    /// 0 or 1.
    int CollectionNumber() const { return Collection == FirstCollection ? 0 : 1; }
    /// The coin that it is paid in; none when the market lacks it.
    std::shared_ptr<Cryptocurrency> Coin() const;
    /// What its lots are worth now; 0 without its coin.
    double GetPriceInMonetary() const;

    friend void Describe(Fields<NFTInfo>& fields);
};

using NFTValuesContainer = Catalogue<NFTInfo>;

namespace Settings {
extern const ConfigFile<NFTValuesContainer> nftContainer1;
extern const ConfigFile<NFTValuesContainer> nftContainer2;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
