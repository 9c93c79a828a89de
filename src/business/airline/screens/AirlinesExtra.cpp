/*
 * Helpers that the airline's screens share: they turn sizes, flight types, times and airports into
 * text keys, texts and flags, and build a sample airline. They keep no state between calls.
 */
#include "business/airline/screens/AirlinesExtra.h"

#include "core/StringFormatter.h"
#include "core/settings/FlagsContainer.h"
#include "engine/time/Clock.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

const char* AirlinesExtra::GetAirplaneSizeKey(AirplaneType type) {
    constexpr std::array Keys{"small", "medium", "large", "extra_large"};
    // Makes a new size without a key fail to compile. The order is not checked, and it must follow
    // the enum because the size is the index.
    static_assert(Keys.size() == AirplaneTypeCount);
    return Keys[static_cast<std::size_t>(type)];
}

const char* AirlinesExtra::GetFlightTypeString(FlightType type) {
    return type == FlightType::Domestic ? "flight_type_domestic" : "flight_type_int";
}

std::string AirlinesExtra::Countdown(TimeSpan left) {
    // From exactly one minute up, hours and minutes are shown. Below that the 1 is added so that
    // the last second reads 1 and not 0.
    return left >= TimeSpan::FromMinutes(1) ? StringFormatter::HoursAndMinutes(left)
                                            : Localize("seconds", left.Seconds() + 1);
}

void AirlinesExtra::ShowServiceTime(Label& caption, Label& time, TimeSpan left) {
    // A time of exactly zero is already due, so caption, text and colour change together.
    const bool isDue = left <= TimeSpan::Zero();
    caption.SetKey(isDue ? "airlines_service" : "airlines_next_service");
    time.SetText(isDue ? Localize("airlines_service_due") : StringFormatter::HoursAndMinutes(left));
    time.SetColour(isDue ? "warning" : "text");
}

std::string AirlinesExtra::Flag(const AirlinesHub& hub) {
    return Settings::FlagsContainer->GetFlagByString(hub.CountryCode);
}

std::shared_ptr<AirlinesBusiness> AirlinesExtra::MakePrepared() {
    AirlinesBusiness::DataTable row = AirlinesBusiness::NewRow();
    row.Title = "Maple, Birch & Sons of the Northern Sky";
    // In the order of the sizes: 120 small, 85 medium, 14 large and 2 extra large, 221 in all.
    row.Fleet = {120, 85, 14, 2};
    row.ServiceTime = Clock::UtcNow().AddHours(26.5);
    const UtcTime soon = Clock::UtcNow().AddHours(1.25);
    // The regions show different stages, one with a hub signing that ends in an hour and a
    // quarter. Levels of 99 rely on the region's constructor to bring them back to what the
    // template has.
    return std::make_shared<AirlinesBusiness>(
        row, std::vector<AirlinesRegion::DataTable>{
                 {.Name = "region_eu", .HubLevel = 5, .FlightLevel = 5, .HubTime = soon, .IsHubInProgress = true},
                 {.Name = "region_sa", .HubLevel = 99, .FlightLevel = 99},
                 {.Name = "region_africa", .HubLevel = 99, .FlightLevel = 11},
                 {.Name = "region_australia", .HubLevel = 2, .FlightLevel = 2}});
}

}  // namespace Korvane::Tessivar::Game
