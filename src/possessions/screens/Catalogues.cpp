/*
 * Turns possessions and shop offers into exhibits, the entries that the screens list. Each
 * catalogue function walks one kind of record and pairs every exhibit with a raw price;
 * CheapestFirst or DearestFirst then sorts the pairs and drops that price. The helpers above them
 * settle what a kind looks like and which panel it opens. Ownership is read from Items on each
 * call and nothing is cached here, so a screen must ask again after a purchase or sale.
 */
#include "possessions/screens/Catalogues.h"

#include "core/config/RecordSearch.h"
#include "possessions/Items.h"
#include "possessions/collections/CollectionScreens.h"
#include "possessions/islands/IslandScreens.h"
#include "possessions/retro_cars/RetroCarScreens.h"
#include "possessions/vehicles/OwnedVehiclePanels.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

namespace {

// The raw price is gone from the result, so any ordering by it has to happen here. Exhibits of
// equal price keep the order in which the catalogue function added them.
template <class Order>
Exhibits Sorted(PricedExhibits priced, Order order) {
    std::ranges::stable_sort(priced, order, &PricedExhibit::price);
    Exhibits exhibits;
    for (PricedExhibit& each : priced)
        exhibits.push_back(std::move(each.exhibit));
    return exhibits;
}

// The price goes in twice: through WholeAmount for the exhibit to show, and unchanged beside it
// for sorting.
PricedExhibit Owned(double price, Exhibit exhibit) {
    exhibit.price = WholeAmount(price);
    return {price, std::move(exhibit)};
}

/// A shop tells how many of a model the player has.
PricedExhibit ForSale(double price, Exhibit exhibit, std::ptrdiff_t owned = 0) {
    exhibit.isTooDear = IsTooDear(price);
    // With none owned the detail stays as the caller left it.
    if (owned > 0) exhibit.detail = Localize("owned_count", static_cast<int>(owned));
    // Owned is used here just to fill in the price; whether the player has the model is set on the
    // next line.
    PricedExhibit offer = Owned(price, std::move(exhibit));
    offer.isOwned = owned > 0;
    return offer;
}

// The name is passed as a member pointer because cars and other vehicles keep it in different
// fields. Vehicles are matched by model name, so two of one model count as 2.
template <class Vehicle, class Member>
std::ptrdiff_t CountOwned(const Records<Vehicle>& owned, Member name, const std::string& model) {
    return std::ranges::count_if(owned, [&](const auto& each) { return (*each).*name == model; });
}

// Serves aircraft and yachts alike. The caller names the panel, while the transport type follows
// from the owned list.
template <class Panel, class Transport>
PricedExhibits TransportForSale(const TransportValuesContainer& catalogue, const Records<Transport>& owned,
                                const ThemeColour& colour) {
    PricedExhibits exhibits;
    for (const auto& entry : catalogue.Items) {
        // An entry withdrawn from sale is left out here, though one that the player has still
        // shows among his own.
        if (!entry->AvailableForPurchase) continue;
        exhibits.push_back(ForSale(entry->Price,
                                   {.record = entry.get(),
                                    .name = entry->Name,
                                    .picture = entry->Image,
                                    .colour = colour,
                                    .open = Opens<Panel>(entry)},
                                   CountOwned(owned, &TransportInfo::Name, entry->Name)));
    }
    return exhibits;
}

// Priced by the money spent on this very vehicle, so two of one model can differ in price and in
// order.
template <class Panel, class Transport>
PricedExhibit OwnedTransport(const std::shared_ptr<Transport>& transport, const ThemeColour& colour) {
    return Owned(transport->MoneySpent, {.record = transport.get(),
                                         .name = transport->Name,
                                         .detail = Localize(transport->team) + " | " + Localize(transport->decor),
                                         .picture = transport->Image,
                                         .colour = colour,
                                         .open = Opens<Panel>(transport)});
}

Exhibit ExhibitOf(const std::shared_ptr<IslandInfo>& island) {
    return {.record = island.get(),
            .name = island->GetName(),
            .picture = island->Image1,
            .open = Opens<IslandPanel>(island)};
}

Exhibit ExhibitOf(const std::shared_ptr<RetroCarInfo>& car) {
    return {.record = car.get(),
            .name = Localize(car->NameKey()),
            .picture = car->ImageName(),
            .open = Opens<RetroCarProfileView>(car)};
}

// A locked item hides its name and picture behind placeholders but keeps its record and its panel.
// The lock is judged here, for bought items and those for sale alike.
Exhibit ExhibitOf(const std::shared_ptr<CollectionItemInfo>& item) {
    const bool isLocked = CollectionLook::IsLocked(*item);
    return {.record = item.get(),
            .name = isLocked ? Localize("locked") : item->GetName(),
            .picture = isLocked ? CollectionLook::Holder(item->Type) : item->ImageName,
            .isLocked = isLocked,
            .open = Opens<CollectionItemPanel>(item)};
}

}  // namespace

// Takes the list by value, so a caller can hand over a fresh one without copying its exhibits.
Exhibits CheapestFirst(PricedExhibits exhibits) {
    return Sorted(std::move(exhibits), std::less());
}

Exhibits DearestFirst(PricedExhibits exhibits) {
    return Sorted(std::move(exhibits), std::greater());
}

PricedExhibits Catalogues::CarsForSale() {
    const Records<CarInfo>& owned = Items::Instance().GetOwnedCars();
    PricedExhibits exhibits;
    for (const auto& entry : Settings::carValuesContainer->Items) {
        if (!entry->NeedToShow()) continue;
        // A model that the player has stays on offer, with the number he owns, since vehicles can
        // be owned more than once.
        exhibits.push_back(ForSale(entry->carPrice,
                                   {.record = entry.get(),
                                    .name = entry->carName,
                                    .picture = entry->carImage,
                                    .colour = entry->GetCarColor(),
                                    .open = Opens<CarsShopPanel>(entry)},
                                   CountOwned(owned, &CarInfo::carName, entry->carName)));
    }
    return exhibits;
}

PricedExhibits Catalogues::AircraftForSale() {
    return TransportForSale<AircraftShopPanel>(*Settings::aircraftValuesContainer,
                                               Items::Instance().GetOwnedAircrafts(), "sky");
}

PricedExhibits Catalogues::YachtsForSale() {
    return TransportForSale<YachtShopPanel>(*Settings::yachtValuesContainer, Items::Instance().GetAllYachts(), "water");
}

PricedExhibits Catalogues::IslandsForSale() {
    PricedExhibits exhibits;
    for (const auto& island : Items::Instance().GetIslandInfos()) {
        // An island is one of a kind and leaves the sale once owned. One that is neither owned nor
        // buyable appears in neither list.
        if (!island->IsOwned && island->CanBeBought) exhibits.push_back(ForSale(island->Price, ExhibitOf(island)));
    }
    return exhibits;
}

PricedExhibits Catalogues::RetroCarsForSale() {
    PricedExhibits exhibits;
    for (const auto& car : Settings::retroCarsContainer->Cars()) {
        // Ownership is not asked of the car itself but looked up in the owned list, which shares
        // its records with the catalogue.
        if (!Holds(Items::Instance().GetOwnedRetroCars(), car))
            exhibits.push_back(ForSale(car->Price(), ExhibitOf(car)));
    }
    return exhibits;
}

PricedExhibits Catalogues::ItemsForSale(ItemType type) {
    PricedExhibits exhibits;
    for (const auto& item : Items::Instance().GetItems(type)) {
        // The same flag divides the same items in OwnedItems, so an item is in exactly one of the
        // two lists.
        if (!item->IsBought) exhibits.push_back(ForSale(item->price, ExhibitOf(item)));
    }
    return exhibits;
}

PricedExhibits Catalogues::OwnedCars() {
    // The mark goes to the one car that is this very record, not to others of its model. Were
    // there no primary car, none would be marked.
    const auto primary = Items::Instance().GetPrimaryCar();
    PricedExhibits exhibits;
    for (const auto& car : Items::Instance().GetOwnedCars()) {
        exhibits.push_back(Owned(car->MoneySpent, {.record = car.get(),
                                                   .name = car->carName,
                                                   .detail = car->MotorType + " | " + Localize(car->DesignType),
                                                   .picture = car->carImage,
                                                   .colour = car->GetCarColor(),
                                                   .isMarked = car == primary,
                                                   .open = Opens<GaragePanel>(car)}));
    }
    return exhibits;
}

PricedExhibits Catalogues::OwnedAircraft() {
    const auto primary = Items::Instance().GetPrimaryAircraft();
    PricedExhibits exhibits;
    // OwnedTransport knows nothing of a primary vehicle, so the mark is set through the reference
    // that emplace_back gives to the new entry.
    for (const auto& aircraft : Items::Instance().GetOwnedAircrafts())
        exhibits.emplace_back(OwnedTransport<HangarPanel>(aircraft, "sky")).exhibit.isMarked = aircraft == primary;
    return exhibits;
}

PricedExhibits Catalogues::OwnedYachts() {
    PricedExhibits exhibits;
    // Unlike cars and aircraft, yachts carry no mark.
    for (const auto& yacht : Items::Instance().GetAllYachts())
        exhibits.push_back(OwnedTransport<HarborPanel>(yacht, "water"));
    return exhibits;
}

PricedExhibits Catalogues::OwnedIslands() {
    PricedExhibits exhibits;
    for (const auto& island : Items::Instance().GetIslandInfos()) {
        // Built without Owned, so the price serves for sorting and the exhibit itself shows none.
        if (island->IsOwned) exhibits.push_back({island->Price, ExhibitOf(island)});
    }
    return exhibits;
}

PricedExhibits Catalogues::OwnedRetroCars() {
    PricedExhibits exhibits;
    // A classic car is listed at its catalogue price, not at a sum spent on it as other cars are.
    for (const auto& car : Items::Instance().GetOwnedRetroCars())
        exhibits.push_back(Owned(car->Price(), ExhibitOf(car)));
    return exhibits;
}

PricedExhibits Catalogues::OwnedItems(ItemType type) {
    PricedExhibits exhibits;
    for (const auto& item : Items::Instance().GetItems(type)) {
        if (item->IsBought) exhibits.push_back(Owned(item->price, ExhibitOf(item)));
    }
    return exhibits;
}

Exhibits Catalogues::YachtsAt(const IslandInfo& island) {
    Exhibits exhibits;
    for (const auto& yacht : Items::Instance().GetAllYachts()) {
        // Compares addresses, so the caller must pass the island's own record and not a copy. A
        // yacht without a location matches no island. The price is dropped at once, which leaves
        // the yachts in the order of the fleet.
        if (yacht->location.get() == &island) exhibits.push_back(OwnedTransport<HarborPanel>(yacht, "water").exhibit);
    }
    return exhibits;
}

}  // namespace Korvane::Tessivar::Game
