/*
 * Gives RemoteConfigService the placements and interstitial chances it starts from, before a
 * server has answered.
 */
#pragma once

#include <string_view>
#include <utility>

namespace Korvane::Services::RemoteConfigDefaults {

/// In force until remote values arrive. A name that follows a blank switches nothing on.
extern const std::string_view Placements;

// AddDefaults copies these with emplace, so a chance already in the map wins over the one here. A
// remote list replaces the whole map: a placement that it leaves out does not fall back to this
// table. The lookup is by exact name, case included.
inline constexpr std::pair<std::string_view, double> InterstitialChances[] = {
    {"InterstitialBusBuildBuyRes", 0.6},  {"InterstitialBusTaxiCarBuy", 0.8},
    {"InterstitialBusTranspCarBuy", 0.8}, {"InterstitialCloseBusiness", 1},
    {"InterstitialOpenNewBusiness", 1},   {"InterstitialBusCarDealerBuyCar", 0.5},
    {"InterstitialBusITFastHire", 0.7},   {"InterstitialBusOilGasBuyWells", 0.75},
    {"InterstitialBuyAircraft", 0.6},     {"InterstitialBuyCarToGarage", 0.45},
    {"InterstitialSellOwnedCar", 0.6},    {"InterstitialStockBuy", 0.6},
    {"InterstitialBuyOwnYacht", 0.6},     {"InterstitialCollectionItemBuy", 0.44},
    {"InterstitialCryptoBuy", 0.6},       {"InterstitialCryptoSell", 0.6},
    {"InterstitialIslandBuy", 0.5},       {"InterstitialNFTSell", 0.5},
    {"InterstitialNFTBuy", 0.5},          {"InterstitialRealEstateOptBuy", 1},
    {"InterstitialRealEstateSell", 1},    {"InterstitialSellOwnedAircraft", 0.6},
    {"InterstitialSellOwnedYacht", 0.6},  {"InterstitialStockSell", 0.6},
};

}  // namespace Korvane::Services::RemoteConfigDefaults
