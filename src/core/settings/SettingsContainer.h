#pragma once

#include <memory>
#include <vector>

#include "business/shop_factory/StagedBusinessValues.h"
#include "business/sport/SportClubValueContainer.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/BundleValueInfo.h"
#include "core/settings/FlagsContainer.h"
#include "core/settings/ItemsContainer.h"
#include "core/settings/LogosContainer.h"
#include "core/settings/ReleaseNotesContainer.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"
#include "markets/CryptocurrencyInfo.h"
#include "markets/RealEstateBuildingInfo.h"
#include "markets/StockInfo.h"
#include "possessions/BankCardInfo.h"
#include "possessions/ForbesPerson.h"

namespace Korvane::Tessivar::Game {

/// Everything that the designers set: catalogues and tuning values. The first scene's settings survive every change of
/// scene. They are read from assets/config when the component is created; a file that is missing or wrong throws a
/// `ConfigError`.
class SettingsContainer : public Component {
public:
    static inline Ref<SettingsContainer> Instance;

    /// Accent colours of the business screens, by `BusinessType`.
    std::vector<Colour> BusinessColors;
    /// Most advertising contracts that a sport club holds at once.
    int maximumAllowedActiveFootballContracts = 0;
    Game::AdditionalSlotsContainer additionalSlotsContainer;
    /// Business slots that every player has.
    int defaultSlotsNumber = 0;
    ShopBusinessValuesContainer ShopContainer;
    FactoryBusinessValuesContainer FactoryContainer;
    // TODO(business): the catalogues of taxi and transportation cars, construction projects, IT
    // projects, airlines and clothing brands.
    /// Hours after re-rolling a unique construction project before the next re-roll.
    int RerollDelay = 4;
    Game::FootballPlayersValuesContainer FootballPlayersValuesContainer;
    Game::SportClubValueContainer SportClubValueContainer;
    Game::FlagsContainer FlagsContainer;
    RealEstatevaluesContainer RealEstateBuildingsContainer;
    Game::RealEstateUpgradesContainer RealEstateUpgradesContainer;
    StockValueContainer stockValueContainer;
    /// Shared by all coins and stocks.
    std::shared_ptr<StockParams> stockParams;
    CryptocurrencyValueContainer cryptocurrencyValueContainer;
    Game::ItemsContainer ItemsContainer;
    Game::BankCardsValueContainer BankCardsValueContainer;
    Game::ReleaseNotesContainer ReleaseNotesContainer;
    /// Reward sections show a button that buys tickets.
    bool enableBuyTicketsButton = false;
    Game::BundleValuesContainer BundleValuesContainer;
    // TODO(daily): the catalogue of daily tasks.
    // TODO(residence): the values of the residence and the price walk of its vault.
    Game::LogosContainer LogosContainer;
    Game::ForbesListValuesContainer ForbesListValuesContainer;
    /// Hours to pay a regular tax before it is late.
    int taxPaymentHoursDeadline = 72;
    /// Minutes after paying all taxes at once before that is possible again.
    int allTaxPaymentMinutesDelay = 30;
    /// A reminder shows while fewer hours than this are left to pay.
    int taxPaymentReminderThresold = 9;

    /// Taxes exist. Stored as a preference; on unless switched off.
    static bool IncludingTaxSystem();
    static void SetIncludingTaxSystem(bool including);
    /// The income booster of all businesses runs. Stored as a preference.
    static bool IsBoosterEnabled();
    static void SetIsBoosterEnabled(bool enabled);

    int DefaultBusinessesSlotsNumber() const { return defaultSlotsNumber; }
    int MaximumAllowedActiveFootballContracts() const { return maximumAllowedActiveFootballContracts; }

    void OnCreated() override;

    friend void Describe(Fields<SettingsContainer>& fields);
};

}  // namespace Korvane::Tessivar::Game
