#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "business/dealer/UsedCar.h"
#include "engine/base/Event.h"
#include "engine/base/Random.h"
#include "possessions/vehicles/CarInfo.h"

namespace Korvane::Tessivar::Game {

/// The used cars that are on offer: one market for all the player's dealers. Its operations are parts of a dealer's
/// transaction; the list follows once that is in the file.
class UsedCarMarket : public std::enable_shared_from_this<UsedCarMarket> {
public:
    using Cards = std::vector<std::shared_ptr<UsedCar>>;

    /// That of the loaded game.
    static inline std::shared_ptr<UsedCarMarket> Shared;

    /// After each purchase and each refresh.
    Event<> OnCarMarketChanged;
    /// A card was diagnosed, or its favourite mark changed.
    Event<> OnCarDataChanged;

    explicit UsedCarMarket(Cards cards) : _cards(std::move(cards)) {}

    /// Of all specializations, oldest first.
    const Cards& UsedCars() const { return _cards; }

    /// Withdraws some cards by chance and fills every specialization up. The ranges of the new ones are as narrow as
    /// these counts of repairs allow. False when the file refuses.
    bool Refresh(const std::vector<int>& repairWorksCount);
    /// The card is bought. False when it was before.
    bool Take(const std::shared_ptr<UsedCar>& card);

    static std::pair<int, int> GetCarTypesBySpecialization(int specialization);
    /// The models of the catalogue that dealers of a specialization trade.
    static Records<CarInfo> ModelsOf(int specialization);
    /// Their average price when new.
    static double AveragePriceOf(int specialization);
    /// Draws a card, which has no row yet.
    static UsedCar::DataTable CreateRandomUsedCar(const Records<CarInfo>& allowedCars, int specialization,
                                                  const std::vector<int>& repairWorksCount, RandomGenerator& random);

private:
    void ListAfterCommit(Cards added);

    Cards _cards;
};

}  // namespace Korvane::Tessivar::Game
