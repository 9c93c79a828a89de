#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

enum class AirplaneType { Small = 0, Medium, Large, ExtraLarge };
enum class FlightType { Domestic = 0, International };
enum class HubType { Small = 0, Large };

constexpr auto EnumNames(AirplaneType) {
    using enum AirplaneType;
    return std::array{std::pair{Small, "Small"}, std::pair{Medium, "Medium"}, std::pair{Large, "Large"},
                      std::pair{ExtraLarge, "ExtraLarge"}};
}
constexpr auto EnumNames(FlightType) {
    return std::array{std::pair{FlightType::Domestic, "Domestic"},
                      std::pair{FlightType::International, "International"}};
}
constexpr auto EnumNames(HubType) {
    return std::array{std::pair{HubType::Small, "Small"}, std::pair{HubType::Large, "Large"}};
}

inline constexpr std::size_t AirplaneTypeCount = EnumNames(AirplaneType{}).size();

/// Numbers of aircraft by their size.
struct AircraftCounts {
    std::array<int, AirplaneTypeCount> counts{};

    int& operator[](AirplaneType type) { return counts[static_cast<std::size_t>(type)]; }
    int operator[](AirplaneType type) const { return counts[static_cast<std::size_t>(type)]; }
    bool operator==(const AircraftCounts&) const = default;
    int Total() const;
};

struct AirlinesAirplane {
    int Id = 0;
    std::string Name;
    /// Seats.
    int Capacity = 0;
    AirplaneType Type = AirplaneType::Small;
    double Price = 0;
    std::string ImageName;
};

struct AirlinesLicense {
    static constexpr std::string_view International = "region_international";

    int Id = 0;
    /// The name of a region, or `International`. Also a localisation key.
    std::string Region;
    double Cost = 0;
    std::string ImageName;

    bool IsInternational() const { return Region == International; }
};

/// An airport.
struct AirlinesHub {
    std::string Code;
    std::string Name;
    std::string Country;
    std::string City;
    std::string CountryCode;
};

/// An airport that can be signed. Its file gives only the code; the rest of the airport is filled in when it is read.
struct AirlineHubPlayable : AirlinesHub {
    std::string ImageName;
    /// Minutes; below 1 it is signed at once.
    int UpgradeTime = 0;
    double Cost = 0;
    Game::HubType HubType = Game::HubType::Small;
};

struct AirlinesFlight {
    std::string OriginCode;
    std::string DestinationCode;
    FlightType Type = FlightType::Domestic;
    /// Minutes in the air; only shown.
    int FlightDuration = 0;
    /// Minutes of the preparation.
    int LaunchTime = 0;
    double MoneyCost = 0;
    /// An hour's, for good.
    double Income = 0;
    int AirplanesAmount = 0;
    AirplaneType AirplanesType = AirplaneType::Small;
};

/// A region as the designers made it.
struct AirlinesRegionTemplate {
    int Id = 0;
    /// What saves know it by. Also a localisation key.
    std::string Name;
    std::string ImageName;
    std::vector<std::string> hubCodes;

    // Filled in when the files are read, each in the order in which the player gets them.
    std::vector<AirlineHubPlayable> hubs;
    std::vector<AirlinesFlight> flights;
};

struct AirlineAirplanesData {
    /// One of each size, the smallest first.
    std::vector<AirlinesAirplane> airplanes;

    const AirlinesAirplane& Of(AirplaneType type) const { return airplanes.at(static_cast<std::size_t>(type)); }
};

struct AirlinesLicensesData {
    std::vector<AirlinesLicense> licenses;
};

struct FlightsDataContainer {
    std::vector<AirlinesFlight> flights;

    int CountDomestic() const;
};

struct HubsDataContainer {
    std::vector<AirlinesHub> hubs;

    /// Null for an unknown code; those of flights are all known.
    const AirlinesHub* Find(std::string_view code) const;
};

struct PlayableHubsValuesContainer {
    std::vector<AirlineHubPlayable> hubs;
};

struct RegionsDataContainer {
    std::vector<AirlinesRegionTemplate> regions;

    /// Null for an unknown name; those of licences are all known.
    const AirlinesRegionTemplate* Find(std::string_view name) const;
};

namespace Settings {
extern const ConfigFile<AirlineAirplanesData> AirplanesListValuesContainer;
extern const ConfigFile<AirlinesLicensesData> LicensesListValuesContainer;
extern const ConfigFile<FlightsDataContainer> FlightsListValuesContainer;
extern const ConfigFile<HubsDataContainer> HubListValuesContainer;
extern const ConfigFile<PlayableHubsValuesContainer> PlayableHubListValuesContainer;
extern const ConfigFile<RegionsDataContainer> RegionsListValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
