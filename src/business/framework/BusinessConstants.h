#pragma once

#include <cstdint>

#include "business/framework/BusinessType.h"

namespace Korvane::Tessivar::Game {

/// What opening a business of each kind takes at least.
struct BusinessConstants {
    // Twin in tools/simulate.py: the prices of the kinds without a catalogue.
    static constexpr int ShopInvestments = 4899;
    static constexpr int FactoryInvestments = 24999;
    static constexpr int TaxiInvestments = 9999;
    static constexpr int TransportationInvestments = 19899;
    static constexpr int ConstructionInvestments = 35400;
    static constexpr int BankInvestments = 10000000;
    static constexpr int FootballClubInvestments = 40000000;
    static constexpr int ITCompanyInvestments = 350000;
    static constexpr int CarDealershipInvestments = 40000;
    static constexpr int OilGasInvestments = 1500000000;
    static constexpr std::int64_t AirlinesInvestments = 13000000000;

    /// 0 for a super business, which is made by merging. There is no default: the compiler names a kind that is
    /// missing.
    static constexpr std::int64_t GetInvestmentsByBusinessType(BusinessType type) {
        using enum BusinessType;
        switch (type) {
            case Shop:
                return ShopInvestments;
            case Factory:
                return FactoryInvestments;
            case Taxi:
                return TaxiInvestments;
            case Transportation:
                return TransportationInvestments;
            case Construction:
                return ConstructionInvestments;
            case Bank:
                return BankInvestments;
            case SportClub:
                return FootballClubInvestments;
            case ITCompany:
                return ITCompanyInvestments;
            case CarDealership:
                return CarDealershipInvestments;
            case OilGas:
                return OilGasInvestments;
            case Airlines:
                return AirlinesInvestments;
            case ClothingBrand:
            case SpaceAgency:
            case HoldingCompany:
            case HotelIndustry:
            case BlockchainPlatform:
                break;
        }
        return 0;
    }
};

}  // namespace Korvane::Tessivar::Game
