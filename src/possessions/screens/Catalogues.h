#pragma once

#include <vector>

#include "possessions/collections/ItemType.h"
#include "shell/exhibits/Exhibit.h"

namespace Korvane::Tessivar::Game {

class IslandInfo;

/// An exhibit with the amount that it is ordered by: its price, or what was paid for it.
struct PricedExhibit {
    double price = 0;
    Exhibit exhibit;
    /// A model for sale of which the player has one already.
    bool isOwned = false;
};
using PricedExhibits = std::vector<PricedExhibit>;

/// Equal ones keep their order.
Exhibits CheapestFirst(PricedExhibits exhibits);
Exhibits DearestFirst(PricedExhibits exhibits);

/// The possessions that are paid with money as the lists and the assets tab show them, in no order of price. A tap on
/// one opens its panel.
namespace Catalogues {

PricedExhibits CarsForSale();
PricedExhibits AircraftForSale();
PricedExhibits YachtsForSale();
PricedExhibits IslandsForSale();
PricedExhibits RetroCarsForSale();
/// Those that the balance does not cover are locked.
PricedExhibits ItemsForSale(ItemType type);

PricedExhibits OwnedCars();
PricedExhibits OwnedAircraft();
PricedExhibits OwnedYachts();
PricedExhibits OwnedIslands();
PricedExhibits OwnedRetroCars();
PricedExhibits OwnedItems(ItemType type);

Exhibits YachtsAt(const IslandInfo& island);

}  // namespace Catalogues

}  // namespace Korvane::Tessivar::Game
