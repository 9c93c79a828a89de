/*
 * Values an NFT through the coin that it is paid in and sets the rules for the entries of both
 * catalogues. Each catalogue also gets a check that ties its entries to one collection and one
 * currency.
 */
#include "possessions/nfts/NFTInfo.h"

#include "core/BalanceCounter.h"
#include "core/config/Fields.h"
#include "markets/coins/CryptocurrencyManager.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<Cryptocurrency> NFTInfo::Coin() const {
    // BalanceCounter::Instance must already exist when a coin is asked for.
    return BalanceCounter::Instance->GetCryptoManager().Find(Currency);
}

double NFTInfo::GetPriceInMonetary() const {
    const auto coin = Coin();
    // Three lots at a current price of 200 are worth 600; a coin that the market lacks gives 0.
    return coin ? PriceInCryptocurrency * coin->CurrentPrice : 0;
}

void Describe(Fields<NFTInfo>& fields) {
    fields("Name", &NFTInfo::Name).Required().Unique();
    fields("Collection", &NFTInfo::Collection).Required();
    fields("PriceInCryptocurrency", &NFTInfo::PriceInCryptocurrency).AboveZero();
    fields("Currency", &NFTInfo::Currency);
    fields("Image", &NFTInfo::Image).Required().Unique().Picture();
    // ImageName is no field of the catalogue, so it is filled here from the picture name.
    fields.Check([](NFTInfo& nft, const Place&, ConfigReport&) { nft.ImageName = nft.Image; });
}

namespace {

auto AllOf(const std::string& collection, Currency currency) {
    // Captures by value, because the check outlives this call and a reference to `collection`
    // would dangle.
    return [=](NFTValuesContainer& container, const Place& place, ConfigReport& report) {
        for (const auto& nft : container.Items) {
            // One mismatch is enough for a report, and the loop goes on, so every wrong entry is
            // named.
            if (nft->Collection == collection && nft->Currency == currency) continue;
            report.Add(place.Member(nft->Name.c_str()),
                       "must be of \"" + collection + "\" and cost " + NameOf(currency));
        }
    };
}

}  // namespace

const ConfigFile<NFTValuesContainer> Settings::nftContainer1("NftContainer1",
                                                             AllOf(NFTInfo::FirstCollection, Currency::ETH));
const ConfigFile<NFTValuesContainer> Settings::nftContainer2("NftContainer2",
                                                             AllOf(NFTInfo::SecondCollection, Currency::TRB));

}  // namespace Korvane::Tessivar::Game
