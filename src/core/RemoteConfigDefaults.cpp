#include "core/RemoteConfigDefaults.h"

namespace Korvane::Services::RemoteConfigDefaults {

const std::string_view ClickerIncomes =
    "2.50,4.10,6.72,11.03,18.08,29.65,48.63,79.75,130.79,214.50,344.29,541.27,834.04,1260.51,1869.79,2724.02,"
    "3900.16,5491.48,7608.53,10379.64,13950.62,18483.67,24155.39,31153.97,39675.48,49919.60,62084.79,76363.12,"
    "92935.16,111965.07,133596.08,157946.69,185107.78,215140.59,248075.79,283913.67,322625.24,364154.35,"
    "408420.54,455322.62,504742.62,556550.19,610606.96,666771.06,724901.30,784861.24,846522.77,909769.33,"
    "974498.63,1040624.89,1108080.60,1176817.81,1246809.03,1318047.60,1390547.90,1464345.12,1539494.81,"
    "1616072.28,1694171.73,1773905.38,1855402.39,1938807.83,2024281.48,2111996.75,2202139.47,2294906.72,"
    "2390505.67,2489152.39,2591070.68,2696490.88,2805648.64,2918783.79,3036139.04,3157958.83,3284488.13,"
    "3415971.32,3552651.19,3694768.16,3842559.99,3996262.39";

const std::string_view ClickerPrices =
    "1000.00,3280.00,5379.20,8821.89,32552.77,53370.00,87534.00,143550.00,235422.00,386100.00,619722.00,"
    "974286.00,1501272.00,2268918.00,3365622.00,4903236.00,7020288.00,9884664.00,13695354.00,18683352.00,"
    "25111116.00,33331328.95,43793368.73,56976473.32,73427306.91,93761124.19,118660788.17,148873385.30,"
    "185204594.06,228510603.43,279687616.85,339659455.79,409363736.95,489736809.06,581698364.79,686136430.48,"
    "803892979.07,935751206.67,1082424589.62,1244548494.67,1422674117.72,1617265557.22,1828699149.32,"
    "2057265933.81,2303175983.43,2566565292.99,2847503977.88,3146005952.84,3462039342.44,3795537304.72,"
    "4146408849.06,4514549236.98,4899849815.73,5302206296.65,5721526480.62,6157735974.65,6610782393.48,"
    "7080638055.17,7567300394.00,8070791023.69,8591152362.14,9128442821.97,9682729459.79,10254079336.64,"
    "10842548371.27,11448168437.51,12070932557.56,12710777990.05,13367567472.90,14041068450.80,14730930221.00,"
    "15436659789.44,16157595105.53,16892877441.37,17641421986.02,18401887469.61,19172645180.41,19951753771.83,"
    "20749823922.70";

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
