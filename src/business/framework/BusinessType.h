/*
 * Lists the kinds of business and pairs each with its text name, in a table that is built at
 * compile time and from which the count is taken.
 */
#pragma once

#include <array>
#include <utility>

namespace Korvane::Tessivar::Game {

/// The kinds of business. Their names stand in placement names, preference keys, event values and file names.
enum class BusinessType {
    // The values run on from 0 (Bank is 5, Airlines 15), so a kind put in the middle renumbers
    // those after it.
    Shop = 0,
    Factory,
    Taxi,
    Transportation,
    Construction,
    Bank,
    SportClub,
    ITCompany,
    CarDealership,
    OilGas,
    ClothingBrand,
    SpaceAgency,
    HoldingCompany,
    HotelIndustry,
    BlockchainPlatform,
    Airlines
};

// The parameter has no name because its type alone picks the overload.
constexpr auto EnumNames(BusinessType) {
    using enum BusinessType;
    return std::array{std::pair{Shop, "Shop"},
                      std::pair{Factory, "Factory"},
                      std::pair{Taxi, "Taxi"},
                      std::pair{Transportation, "Transportation"},
                      std::pair{Construction, "Construction"},
                      std::pair{Bank, "Bank"},
                      std::pair{SportClub, "SportClub"},
                      std::pair{ITCompany, "ITCompany"},
                      std::pair{CarDealership, "CarDealership"},
                      std::pair{OilGas, "OilGas"},
                      std::pair{ClothingBrand, "ClothingBrand"},
                      std::pair{SpaceAgency, "SpaceAgency"},
                      std::pair{HoldingCompany, "HoldingCompany"},
                      std::pair{HotelIndustry, "HotelIndustry"},
                      std::pair{BlockchainPlatform, "BlockchainPlatform"},
                      std::pair{Airlines, "Airlines"}};
}

// Counts the pairs above, 16 now, not the enumerators: a kind without a pair there is not counted.
inline constexpr std::size_t BusinessTypeCount = EnumNames(BusinessType{}).size();

}  // namespace Korvane::Tessivar::Game
