/*
 * Declares the screen of one region, which presents a flight together with what it still lacks.
 * Bind fills the widget pointers, and SetupView chooses the flight and passes it down to the
 * Update methods, so that they show the same one. Two small structs bind and fill groups of
 * widgets that occur twice, the counts and the airports.
 */
#pragma once

#include "business/airline/screens/AirlinesScreen.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardedSectionView.h"

namespace Korvane::Tessivar::Game {

/// A region of an airline: its next flight as a boarding pass, or what that flight waits for, and the way to its hubs.
class AirlinesRegionView : public AirlinesRegionScreen {
public:
    void Bind(Binder& find) override;

private:
    /// So many of so many, with a bar.
    struct Count {
        void Bind(Binder& find, const std::string& id);
        // The bar gets reached divided by all, so all has to be above zero.
        void Show(int reached, int all) const;

        Label* text = nullptr;
        ProgressBar* bar = nullptr;
    };
    /// An end of the flight.
    struct Airport {
        void Bind(Binder& find, const std::string& id);
        // Takes the code of a hub and looks up its city and flag in the settings.
        void Show(std::string_view hubCode) const;

        Label* code = nullptr;
        Label* city = nullptr;
        Image* flag = nullptr;
    };

    void SetupView() override;
    // The flight comes from SetupView because a completed region has no next one to ask for.
    void UpdateFlightBlock(const AirlinesFlight& flight);
    void UpdateRequirements(const AirlinesFlight& flight);
    // Needs no flight: the hubs have their own level and their own wait, independent of the
    // preparation.
    void UpdateHubsBlock();
    void OpenHubs();
    void BuyMissingAirplanes();

    // The pointers stay null until Bind, and the methods that show data use them without a check.
    Label* _title = nullptr;
    Image* _regionImage = nullptr;
    Image* _airplane = nullptr;
    Label* _regionName = nullptr;
    Count _hubs;
    Count _flights;

    // One of these shows.
    SceneObject* _flightBlock = nullptr;
    // Shown when the flight waits for a hub, not whenever there is no flight.
    SceneObject* _noFlightsBlock = nullptr;
    SceneObject* _getInternationalBlock = nullptr;
    SceneObject* _allCompletedBlock = nullptr;
    Label* _missingHub = nullptr;
    Label* _regionProfit = nullptr;

    Image* _flightTypeImage = nullptr;
    Label* _flightTypeText = nullptr;
    Label* _flightProfit = nullptr;
    Airport _origin;
    Airport _destination;
    // Their grow values add up to 1, so they divide the line between the two airports.
    SceneObject* _flown = nullptr;
    SceneObject* _ahead = nullptr;
    Label* _flightTime = nullptr;
    SceneObject* _startFlightBlock = nullptr;
    CheckMark* _hasAirplanes = nullptr;
    Label* _airplanesType = nullptr;
    Label* _flightAirplanesCost = nullptr;
    // Shown while there are fewer unused aircraft than the flight needs.
    SceneObject* _buyAirplanes = nullptr;
    CheckMark* _hasMoney = nullptr;
    Label* _flightCost = nullptr;
    SceneObject* _preparingFlightBlock = nullptr;
    Label* _prepareFlightTime = nullptr;
    ProgressBar* _preparation = nullptr;

    Label* _hubText = nullptr;
    Label* _hubCaption = nullptr;
    SceneObject* _hubsInProgress = nullptr;
    Label* _hubTimeText = nullptr;

    BuySectionView* _launchFlightButton = nullptr;
    RewardedSectionView* _skipPrepareFlightButton = nullptr;
    // Each of these two shows under the same condition as the block that explains what is missing.
    SceneObject* _toHubs = nullptr;
    SceneObject* _toLicenses = nullptr;
};

}  // namespace Korvane::Tessivar::Game
