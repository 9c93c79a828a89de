#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

#include "business/framework/BusinessType.h"

namespace Korvane::Tessivar::Game {

/// What opening a business of each kind takes at least.
struct BusinessConstants {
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

    /// 0 for a super business, which is made by merging.
    static constexpr std::int64_t GetInvestmentsByBusinessType(BusinessType type) {
        constexpr std::array<std::int64_t, 16> Investments{ShopInvestments,
                                                           FactoryInvestments,
                                                           TaxiInvestments,
                                                           TransportationInvestments,
                                                           ConstructionInvestments,
                                                           BankInvestments,
                                                           FootballClubInvestments,
                                                           ITCompanyInvestments,
                                                           CarDealershipInvestments,
                                                           OilGasInvestments,
                                                           0,
                                                           0,
                                                           0,
                                                           0,
                                                           0,
                                                           AirlinesInvestments};
        const auto index = static_cast<std::size_t>(type);
        return index < Investments.size() ? Investments[index] : 0;
    }
};

}  // namespace Korvane::Tessivar::Game
