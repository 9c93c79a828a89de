#pragma once

#include <array>

namespace Korvane::Tessivar::Game {

/// Something that a vehicle can be bought with.
struct VehicleOption {
    /// As the save file has it: the name of an engine, or else a localisation key.
    const char* key;
    /// In percent of the catalogue price. The surcharges of a vehicle's options add up.
    int surcharge;
};

namespace VehicleOptions {

inline constexpr std::array<VehicleOption, 3> Engines{{{"DF", 0}, {"BST", 15}, {"S+", 35}}};
inline constexpr std::array<VehicleOption, 2> Equipment{{{"standart", 0}, {"premium", 40}}};
/// No shop has these: the equipment of the cars and the decor of the yacht that the residence gives away.
inline constexpr const char* RewardEquipment = "luxe";
inline constexpr const char* RewardDecor = "armored";

/// What a crew and the luxury decor add to an aircraft or a yacht, in percent.
struct TransportSurcharges {
    int team;
    int premium;

    constexpr int Of(bool hasTeam, bool isPremium) const { return (hasTeam ? team : 0) + (isPremium ? premium : 0); }
};
inline constexpr TransportSurcharges Aircraft{10, 25};
inline constexpr TransportSurcharges Yacht{15, 30};

/// In whole percents, so that a round price gives a round total which a balance of just that much covers.
constexpr double WithSurcharge(double price, int surcharge) {
    return price * (100 + surcharge) / 100;
}

}  // namespace VehicleOptions

}  // namespace Korvane::Tessivar::Game
