/*
 * Describes the airline's config files field by field, checks them against each other and builds
 * the regions the game plays with. Mistakes in the data go into the ConfigReport with their place,
 * and each check then carries on, so one reading can list several. The checks reach other files
 * through Settings: licences and flights look at the regions, while FillRegions copies hubs and
 * flights into each region. CheckFlights therefore uses just the regions' hubCodes, which come
 * from the file, and not the lists that FillRegions builds. The Find methods hand out pointers
 * into the loaded lists.
 */
#include "business/airline/AirlinesValues.h"

#include <numeric>
#include <set>

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {
namespace {

// Gives the first record whose member equals the value, or null. The pointer leads into the
// vector, so it holds only as long as the vector is neither changed nor destroyed. Owner is
// deduced apart from Record, so a member inherited from a base fits too.
template <class Record, class Owner>
const Record* FindBy(const std::vector<Record>& records, std::string Owner::* member, std::string_view value) {
    const auto found = std::ranges::find(records, value, member);
    return found == records.end() ? nullptr : &*found;
}

// Asks hubCodes and not hubs, because SelectHubs calls this while hubs is still being filled.
bool HasHub(const AirlinesRegionTemplate& region, const std::string& code) {
    return std::ranges::find(region.hubCodes, code) != region.hubCodes.end();
}

void CheckAirplanes(AirlineAirplanesData& data, const Place& place, ConfigReport& report) {
    const auto isOfSize = [](const AirlinesAirplane& airplane, const auto& size) {
        return airplane.Type == size.first;
    };
    // AirlineAirplanesData::Of uses the size as an index, so position and size must agree. The
    // comparison also fails when the lengths differ, which catches a missing or an extra size.
    // Small, Large, Medium, ExtraLarge fails at the second entry.
    if (!std::ranges::equal(data.airplanes, EnumNames(AirplaneType{}), isOfSize))
        report.Add(place, "must hold each size once, the smallest first");
}

// Strikes each licence off a set of the names that need one. A second licence for the same region
// finds its name already gone, so it is reported just like one for an unknown region. What is left
// in the set has no licence. Two regions need three licences, as the international one is in the
// set from the start.
void CheckLicenses(AirlinesLicensesData& data, const Place& place, ConfigReport& report) {
    std::set<std::string> missing{std::string(AirlinesLicense::International)};
    for (const AirlinesRegionTemplate& region : Settings::RegionsListValuesContainer->regions)
        missing.insert(region.Name);
    for (const AirlinesLicense& license : data.licenses) {
        if (missing.erase(license.Region) == 0) report.Add(place, "has a licence too many for " + license.Region);
    }
    for (const std::string& region : missing)
        report.Add(place, "has no licence for " + region);
}

void CheckFlights(FlightsDataContainer& data, const Place& place, ConfigReport& report) {
    const auto& regions = Settings::RegionsListValuesContainer->regions;
    for (const AirlinesFlight& flight : data.flights) {
        for (const std::string& code : {flight.OriginCode, flight.DestinationCode}) {
            if (!Settings::HubListValuesContainer->Find(code)) report.Add(place, "names the unknown airport " + code);
        }
        // Only the origin has to lie in a region, since it decides which region gets the flight. A
        // destination just has to be a known airport.
        if (std::ranges::none_of(regions, [&](const auto& region) { return HasHub(region, flight.OriginCode); }))
            report.Add(place, "has a flight from " + flight.OriginCode + ", which is in no region");
    }
}

void CheckPlayableHubs(PlayableHubsValuesContainer& data, const Place& place, ConfigReport& report) {
    for (const AirlineHubPlayable& hub : data.hubs) {
        if (!Settings::HubListValuesContainer->Find(hub.Code))
            report.Add(place, "names the unknown airport " + hub.Code);
    }
}

// Collects the region's hubs in the order of the playable list, each completed with the details of
// its airport.
void SelectHubs(AirlinesRegionTemplate& region, const Place& place, ConfigReport& report) {
    // Taken by value, as the copy is completed and then moved into the region while the shared
    // list stays as it was read.
    for (AirlineHubPlayable hub : Settings::PlayableHubListValuesContainer->hubs) {
        if (!HasHub(region, hub.Code)) continue;
        // Assigns the airport part alone: picture, cost, signing time and hub type keep the values
        // of the playable hub. With an unknown code the hub stays as it is, and CheckPlayableHubs
        // reports it.
        if (const AirlinesHub* airport = Settings::HubListValuesContainer->Find(hub.Code))
            static_cast<AirlinesHub&>(hub) = *airport;
        region.hubs.push_back(std::move(hub));
    }
    // A hub level is a position in this list, so both orders must match. With hubCodes A, B and a
    // playable list of B, A the region gets B, A and is reported. A code that is not playable
    // makes the lengths differ and is reported too.
    if (!std::ranges::equal(region.hubs, region.hubCodes, {}, &AirlineHubPlayable::Code))
        report.Add(place, "must name playable hubs for " + region.Name + ", in their order");
}

void SelectFlights(AirlinesRegionTemplate& region, const Place& place, ConfigReport& report) {
    // Who may fly abroad has flown all home flights, and so has signed the hubs that those leave from.
    std::set<std::string> homeOrigins;
    for (const AirlinesFlight& flight : Settings::FlightsListValuesContainer->flights) {
        if (!HasHub(region, flight.OriginCode)) continue;
        const std::string from = " flight from " + flight.OriginCode;
        if (flight.Type == FlightType::Domestic) {
            // Flights are appended in file order, so the last one here is the previous flight of
            // this region; flights of other regions in between do not matter.
            if (!region.flights.empty() && region.flights.back().Type == FlightType::International)
                report.Add(place, "has a domestic" + from + " after an international one");
            homeOrigins.insert(flight.OriginCode);
        } else if (!homeOrigins.contains(flight.OriginCode)) {
            // Domestic A, international A passes. An international flight from B after them is
            // reported unless a domestic one from B came earlier.
            report.Add(place, "has an international" + from + " before any domestic one");
        }
        // A flight that was reported is added all the same, so the later ones are still checked
        // against it.
        region.flights.push_back(flight);
    }
    if (region.flights.empty()) report.Add(place, "has no flights in " + region.Name);
}

// Fills the regions in place as well as checking them. The lists are appended to and not cleared,
// so they must be empty on entry.
void FillRegions(RegionsDataContainer& data, const Place& place, ConfigReport& report) {
    // Shared by all regions: a hub in two of them would give its flights to both. A code repeated
    // within one region is caught as well.
    std::set<std::string> taken;
    for (AirlinesRegionTemplate& region : data.regions) {
        for (const std::string& code : region.hubCodes) {
            if (!taken.insert(code).second) report.Add(place, "holds the hub " + code + " twice");
        }
        SelectHubs(region, place, report);
        SelectFlights(region, place, report);
    }
}

}  // namespace

int AircraftCounts::Total() const {
    return std::accumulate(counts.begin(), counts.end(), 0);
}

// Counts over the flights of the whole file, not of one region.
int FlightsDataContainer::CountDomestic() const {
    return static_cast<int>(std::ranges::count(flights, FlightType::Domestic, &AirlinesFlight::Type));
}

const AirlinesHub* HubsDataContainer::Find(std::string_view code) const {
    return FindBy(hubs, &AirlinesHub::Code, code);
}

const AirlinesRegionTemplate* RegionsDataContainer::Find(std::string_view name) const {
    return FindBy(regions, &AirlinesRegionTemplate::Name, name);
}

void Describe(Fields<AirlinesAirplane>& fields) {
    fields("Id", &AirlinesAirplane::Id).Unique();
    fields("Name", &AirlinesAirplane::Name).Required();
    fields("Capacity", &AirlinesAirplane::Capacity).AboveZero();
    fields("Type", &AirlinesAirplane::Type).Required();
    fields("Price", &AirlinesAirplane::Price).AboveZero();
    fields("ImageName", &AirlinesAirplane::ImageName).Required().Picture();
}

void Describe(Fields<AirlinesLicense>& fields) {
    fields("Id", &AirlinesLicense::Id).Unique();
    // Not marked Unique here, because CheckLicenses finds a repeated region itself.
    fields("Region", &AirlinesLicense::Region).Required().Key();
    fields("Cost", &AirlinesLicense::Cost).AboveZero();
    fields("ImageName", &AirlinesLicense::ImageName).Required().Picture();
}

void Describe(Fields<AirlinesHub>& fields) {
    fields("Code", &AirlinesHub::Code).Required().Unique();
    fields("Name", &AirlinesHub::Name).Required();
    fields("Country", &AirlinesHub::Country);
    fields("City", &AirlinesHub::City).Required();
    fields("CountryCode", &AirlinesHub::CountryCode).Required().Picture();
}

void Describe(Fields<AirlineHubPlayable>& fields) {
    // Name, country and city are not read here; SelectHubs takes them from the airport with this
    // code.
    fields("Code", &AirlineHubPlayable::Code).Required().Unique();
    fields("HubType", &AirlineHubPlayable::HubType);
    fields("ImageName", &AirlineHubPlayable::ImageName).Required().Picture();
    fields("Cost", &AirlineHubPlayable::Cost).AboveZero();
    // Required but not AboveZero, since 0 is a valid time for a hub that is signed at once.
    fields("UpgradeTime", &AirlineHubPlayable::UpgradeTime).Required();
}

void Describe(Fields<AirlinesFlight>& fields) {
    // Not Unique, as several flights may leave from one hub.
    fields("OriginCode", &AirlinesFlight::OriginCode).Required();
    fields("DestinationCode", &AirlinesFlight::DestinationCode).Required();
    fields("Type", &AirlinesFlight::Type).Required();
    fields("FlightDuration", &AirlinesFlight::FlightDuration).AboveZero();
    fields("LaunchTime", &AirlinesFlight::LaunchTime).Required();
    fields("MoneyCost", &AirlinesFlight::MoneyCost).AboveZero();
    fields("Income", &AirlinesFlight::Income).AboveZero();
    fields("AirplanesAmount", &AirlinesFlight::AirplanesAmount).AboveZero();
    fields("AirplanesType", &AirlinesFlight::AirplanesType).Required();
}

void Describe(Fields<AirlinesRegionTemplate>& fields) {
    fields("Id", &AirlinesRegionTemplate::Id).Unique();
    fields("Name", &AirlinesRegionTemplate::Name).Required().Unique().Key();
    fields("ImageName", &AirlinesRegionTemplate::ImageName).Required().Picture();
    // The hubs and flights of a region are no fields of the file; FillRegions derives them from
    // these codes.
    fields("hubCodes", &AirlinesRegionTemplate::hubCodes).Required();
}

void Describe(Fields<AirlineAirplanesData>& fields) {
    fields("airplanes", &AirlineAirplanesData::airplanes).Required();
}
void Describe(Fields<AirlinesLicensesData>& fields) {
    fields("licenses", &AirlinesLicensesData::licenses).Required();
}
void Describe(Fields<FlightsDataContainer>& fields) {
    fields("flights", &FlightsDataContainer::flights).Required();
}
void Describe(Fields<HubsDataContainer>& fields) {
    fields("hubs", &HubsDataContainer::hubs).Required();
}
void Describe(Fields<PlayableHubsValuesContainer>& fields) {
    fields("hubs", &PlayableHubsValuesContainer::hubs).Required();
}
void Describe(Fields<RegionsDataContainer>& fields) {
    fields("regions", &RegionsDataContainer::regions).Required();
}

namespace Settings {
const ConfigFile<AirlineAirplanesData> AirplanesListValuesContainer("AirlineAirplanesData", CheckAirplanes);
const ConfigFile<AirlinesLicensesData> LicensesListValuesContainer("AirlinesLicensesData", CheckLicenses);
const ConfigFile<FlightsDataContainer> FlightsListValuesContainer("FlightsDataContainer", CheckFlights);
// Has no check of its own, as an airport refers to no other list.
const ConfigFile<HubsDataContainer> HubListValuesContainer("HubsDataContainer");
const ConfigFile<PlayableHubsValuesContainer> PlayableHubListValuesContainer("PlayableHubsValuesContainer",
                                                                             CheckPlayableHubs);
// This callback also completes the data, so the regions have no hubs or flights until it has run.
const ConfigFile<RegionsDataContainer> RegionsListValuesContainer("RegionsDataContainer", FillRegions);
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
