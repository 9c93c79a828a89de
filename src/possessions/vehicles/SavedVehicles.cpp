/*
 * Keeps the player's vehicles both in database tables and in the lists of `SavedVehicles`. The
 * registration at the end hands `Load`, `Release` and the wipe to the save system, with the
 * islands loaded first because yachts refer to them. Afterwards the add, remove and moor methods
 * write to the database at once but leave the change in memory to `AfterCommit`, so that a
 * transaction that fails does not leave the lists ahead of the tables. They return false when
 * nothing was written.
 */
#include "possessions/vehicles/SavedVehicles.h"

#include "core/config/RecordSearch.h"
#include "possessions/islands/SavedIslands.h"
#include "possessions/vehicles/VehicleDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

// Name, price and class come from the row, so a car keeps what it was bought with when the
// catalogue changes.
std::shared_ptr<CarInfo> BuildCar(const OwnedCarsDataTable& row) {
    auto car = std::make_shared<CarInfo>();
    car->Id = row.Id;
    car->carName = row.Title;
    car->carPrice = row.Price;
    car->carType = row.Level;
    // A picture name that the catalogue no longer has is dropped, leaving `carImage` empty, which
    // means no picture.
    if (FindRecord(Settings::carValuesContainer->Items, &CarInfo::carImage, row.ImageName))
        car->carImage = row.ImageName;
    car->MotorType = row.MotorType;
    car->DesignType = row.DesignType;
    car->MoneySpent = row.MoneySpentOnIt;
    return car;
}

template <class Transport, class Row>
std::shared_ptr<Transport> BuildTransport(const Row& row, const TransportValuesContainer& catalogue) {
    auto transport = std::make_shared<Transport>();
    transport->Id = row.Id;
    transport->Name = row.Title;
    transport->Price = row.Price;
    // The picture is taken from the catalogue by name, not from the row's `ImageName`, so a
    // changed picture reaches vehicles already owned. Without an entry it stays as the new record
    // has it.
    if (const auto entry = FindRecord(catalogue.Items, &TransportInfo::Name, row.Title))
        transport->Image = entry->Image;
    transport->team = row.Team;
    transport->decor = row.DesignType;
    transport->MoneySpent = row.MoneySpentOnIt;
    return transport;
}

std::shared_ptr<AircraftInfo> BuildAircraft(const OwnedAircraftsDataTable& row) {
    return BuildTransport<AircraftInfo>(row, *Settings::aircraftValuesContainer);
}

std::shared_ptr<YachtInfo> BuildYacht(const OwnedBoatsDataTable& row) {
    auto yacht = BuildTransport<YachtInfo>(row, *Settings::yachtValuesContainer);
    const auto island = FindRecord(SavedIslands::Islands, &IslandInfo::Id, row.IslandId);
    // An island that is missing or not owned is passed over, and the yacht keeps its default
    // location.
    if (island && island->IsOwned) yacht->location = island;
    return yacht;
}

// Leaves the row's id at its default, as the database gives out the id on insertion. The
// initialisers must follow the order in which the row type declares its fields, or this does not
// compile.
template <class Row>
Row RowOf(const OwnedTransportInfo& transport) {
    return {.Title = transport.Name,
            .Price = transport.Price,
            .ImageName = transport.Image,
            .Team = transport.team,
            .DesignType = transport.decor,
            .MoneySpentOnIt = transport.MoneySpent};
}

// Refuses a vehicle that is already in the list, so one record does not get two rows. A true
// result means that the row was written; the id and the list entry follow on commit, and until
// then `vehicle->Id` must not be used to find the row.
template <class Vehicle, class Row>
bool Insert(DatabaseService& database, Records<Vehicle>& owned, const std::shared_ptr<Vehicle>& vehicle,
            const Row& row) {
    if (Holds(owned, vehicle)) return false;
    const std::optional<int> id = database.Insert(row);
    if (!id) return false;
    // Captures the list by reference, which works because the lists passed here are static members
    // that outlive the transaction. The vehicle is captured by value and so stays alive until
    // then.
    database.AfterCommit([&owned, vehicle, id] {
        vehicle->Id = *id;
        owned.push_back(vehicle);
    });
    return true;
}

template <class Vehicle>
bool Delete(DatabaseService& database, Records<Vehicle>& owned, const std::shared_ptr<Vehicle>& vehicle,
            std::string_view statement) {
    // A record of a save that was replaced since may have the id of another vehicle.
    if (!Holds(owned, vehicle) || database.ExecuteCommand(statement, vehicle->Id) != 1) return false;
    database.AfterCommit([&owned, vehicle] { std::erase(owned, vehicle); });
    return true;
}

void Load(DatabaseService& database) {
    // Ordering by id gives the lists the order of insertion, which matches the `push_back` in
    // `Insert`.
    SavedVehicles::OwnedCars =
        BuildEach(database.Query<OwnedCarsDataTable>("SELECT * FROM OWNED_CARS_TABLE ORDER BY ID"), BuildCar);
    SavedVehicles::OwnedAircrafts = BuildEach(
        database.Query<OwnedAircraftsDataTable>("SELECT * FROM OWNED_AIRCRAFTS_TABLE ORDER BY ID"), BuildAircraft);
    SavedVehicles::OwnedBoats =
        BuildEach(database.Query<OwnedBoatsDataTable>("SELECT * FROM OWNED_BOATS_TABLE ORDER BY ID"), BuildYacht);
}

void Release() {
    SavedVehicles::OwnedCars.clear();
    SavedVehicles::OwnedAircrafts.clear();
    SavedVehicles::OwnedBoats.clear();
}

// Resets the choice of primary vehicles in the player's row; the lists in memory are emptied by
// `Release`.
void ClearTransportations(DatabaseService& database) {
    database.ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_CAR_ID = -1, PRIMARY_AIRCRAFT_ID = -1");
}

const SavedFeature::Registered saved({.name = "vehicles",
                                      // A yacht finds the island where it lies.
                                      .after = {"islands"},
                                      .load = Load,
                                      .release = Release,
                                      .wipe = ClearTransportations});

}  // namespace

bool SavedVehicles::AddToDB(DatabaseService& database, const std::shared_ptr<CarInfo>& car) {
    return Insert(database, OwnedCars, car,
                  OwnedCarsDataTable{.Title = car->carName,
                                     .Price = car->carPrice,
                                     .Level = car->carType,
                                     .ImageName = car->carImage,
                                     .MotorType = car->MotorType,
                                     .DesignType = car->DesignType,
                                     .MoneySpentOnIt = car->MoneySpent});
}

bool SavedVehicles::AddToDB(DatabaseService& database, const std::shared_ptr<AircraftInfo>& aircraft) {
    return Insert(database, OwnedAircrafts, aircraft, RowOf<OwnedAircraftsDataTable>(*aircraft));
}

bool SavedVehicles::AddToDB(DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht) {
    auto row = RowOf<OwnedBoatsDataTable>(*yacht);
    // `RowOf` knows nothing of moorings, so the yacht's island is added here before the row is
    // written.
    row.IslandId = yacht->LocationId();
    return Insert(database, OwnedBoats, yacht, row);
}

bool SavedVehicles::RemoveFromDB(DatabaseService& database, const std::shared_ptr<CarInfo>& car) {
    return Delete(database, OwnedCars, car, "DELETE FROM OWNED_CARS_TABLE WHERE ID = ?");
}

bool SavedVehicles::RemoveFromDB(DatabaseService& database, const std::shared_ptr<AircraftInfo>& aircraft) {
    return Delete(database, OwnedAircrafts, aircraft, "DELETE FROM OWNED_AIRCRAFTS_TABLE WHERE ID = ?");
}

bool SavedVehicles::RemoveFromDB(DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht) {
    return Delete(database, OwnedBoats, yacht, "DELETE FROM OWNED_BOATS_TABLE WHERE ID = ?");
}

// A null island moors the yacht in the public harbor. An island given here should be the player's,
// since `BuildYacht` ignores one that is not owned and the mooring would be lost at the next load.
bool SavedVehicles::Moor(DatabaseService& database, const std::shared_ptr<YachtInfo>& yacht,
                         const std::shared_ptr<IslandInfo>& island) {
    if (!Holds(OwnedBoats, yacht)) return false;
    if (database.ExecuteCommand("UPDATE OWNED_BOATS_TABLE SET ISLAND_ID = ? WHERE ID = ?",
                                island ? island->Id : YachtInfo::PublicHarbor, yacht->Id) != 1)
        return false;
    // Until the commit the yacht still reports its old location, also to code that runs within the
    // same transaction.
    database.AfterCommit([yacht, island] { yacht->location = island; });
    return true;
}

}  // namespace Korvane::Tessivar::Game
