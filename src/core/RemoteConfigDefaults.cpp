/*
 * Holds the built-in list of advert placements as one comma-separated text, which
 * RemoteConfigService splits into its own set at start and also hands to the remote config client
 * as the default of "enabled_placements".
 */
#include "core/RemoteConfigDefaults.h"

namespace Korvane::Services::RemoteConfigDefaults {

// Adjacent literals join into one text, so the comma that ends each line but the last keeps two
// names from running together. Split cuts at commas and trims nothing: "RewardedShopBoost,
// RewardedFactoryBoost" gives a second name that begins with a blank. A name listed twice, such as
// InterstitialOpenNewBusiness, counts once, since the names go into a set. The extern declaration
// in the header gives this const external linkage; without that include it would be local to this
// file and others could not link to it.
const std::string_view Placements =
    "InterstitialCloseBusiness,InterstitialBusCarDealerBuyCar,InterstitialBusBuildBuyRes,"
    "InterstitialOpenNewBusiness,InterstitialBusITFastHire,InterstitialOpenNewBusiness,"
    "InterstitialBusOilGasBuyWells,InterstitialBusTaxiCarBuy,InterstitialBusTranspCarBuy,InterstitialCryptoBuy,"
    "InterstitialCryptoSell,InterstitialStockBuy,InterstitialStockSell,InterstitialBuyAircraft,"
    "InterstitialSellOwnedAircraft,InterstitialBuyCarToGarage,InterstitialSellOwnedCar,"
    "InterstitialCollectionItemBuy,InterstitialIslandBuy,InterstitialIslandSell,InterstitialSellOwnedYacht,"
    "InterstitialNFTBuy,InterstitialNFTSell,InterstitialBuyOwnYacht,InterstitialRealEstateBuy,"
    "InterstitialRealEstateSell,InterstitialRealEstateOptBuy,RewardedBusOilGasSkipLevelUp,"
    "RewardedBusITAccelerateProject,RewardedBusITOfficeExpSkip,RewardedBusTaxiSkipLevelUp,"
    "RewardedMoneyClickerBooster,RewardedBusCryptoExtendGPULife,RewardedBusCryptoStandActivate,"
    "RewardedBusCarDealerSkipSpec,RewardedBusCarDealerSkipRepair,RewardedBusCarDealerSkipExp2,"
    "RewardedBusCarDealerSkipExp1,RewardedBusTranspSkipLevelUp,RewardedBusSpaceBoostStage,"
    "RewardedBusShopSkipLevelUp,RewardedBusHoldingBoostStage,RewardedBusFCSpeedUpMatch,RewardedBusFCBoostTransfer,"
    "RewardedBusFCExtendContract,RewardedBusFactorySkipLevelUp,RewardedBusBrandBoostStage,"
    "RewardedBusBuildingBoostConst,RewardedBusBankVaultExpSkip,RewardedSellBusiness,RewardedBussinessesBoost,"
    "RewardedShopBoost, RewardedFactoryBoost,RewardedTaxiBoost,RewardedTransportationBoost,"
    "RewardedConstructionBoost,RewardedBankBoost,RewardedSportClubBoost,RewardedITCompanyBoost,"
    "RewardedCarDealershipBoost,RewardedOilGasBoost,RewardedClothingBrandBoost,RewardedSpaceAgencyBoost,"
    "RewardedHoldingCompanyBoost,RewardedTaxFastPay,RewardedSkipBusSlotExp, InterstitialResidBuyMansion,"
    " InterstitialResidBuyResource, InterstitialResidSellResource, InterstitialResidBuyImprov,"
    " RewardedResidVaultExpSkip, RewardedResidResJobSkip, RewardedResidSkipStaffSecur, RewardedBusHCSpeedUpMatch,"
    " RewardedBusHCBoostTransfer, RewardedBusHCExtendContract, RewardedBusBascCSpeedUpMatch,"
    " RewardedBusBascCBoostTransfer, RewardedBusBascCExtendContract, RewardedBusBaseCSpeedUpMatch,"
    " RewardedBusBaseCBoostTransfer, RewardedBusBaseCExtendContract, RewardedBusAFCSpeedUpMatch,"
    " RewardedBusAFCBoostTransfer, RewardedBusAFCExtendContract, RewardedBusBuildingBoostStage,"
    " RewardedBusBuildingUpdateProject, InterstitialBusBuildStartUP";

}  // namespace Korvane::Services::RemoteConfigDefaults
