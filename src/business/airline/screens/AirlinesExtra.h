#pragma once

#include <memory>
#include <string>

#include "business/airline/AirlinesBusiness.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// What the airline's screens share.
struct AirlinesExtra {
    /// Localisation keys.
    static const char* GetAirplaneSizeKey(AirplaneType type);
    static const char* GetFlightTypeString(FlightType type);

    /// Hours and minutes, and seconds in the last minute.
    static std::string Countdown(TimeSpan left);
    /// "Maintenance in" and the time, or that it is due.
    static void ShowServiceTime(Label& caption, Label& time, TimeSpan left);
    /// The picture of an airport's flag.
    static std::string Flag(const AirlinesHub& hub);

    /// An airline in memory only, with regions in every state. The first has a hub and a flight ahead of it.
    static std::shared_ptr<AirlinesBusiness> MakePrepared();
};

}  // namespace Korvane::Tessivar::Game
