/*
 * Keeps the list of owned classic cars in step with a database table. Loading matches the stored
 * IDs to catalogue records, so the list shares those records instead of making new ones. Adding
 * and removing write the row first and leave the list to a callback after the commit, so that the
 * list does not run ahead of the table.
 */
#include "possessions/retro_cars/SavedRetroCars.h"

#include "possessions/retro_cars/OwnedRetroCarsTable.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ReadOwnedRetroCarsFromDB(DatabaseService& database) {
    for (const auto& row : database.Query<OwnedRetroCarsTable>("SELECT * FROM OWNED_RETRO_CARS_TABLE ORDER BY ID")) {
        for (const auto& car : Settings::retroCarsContainer->Cars()) {
            // A row whose ID the catalogue does not have is passed over and stays in the table.
            if (car->ID() == row.ID) SavedRetroCars::OwnedRetroCars.push_back(car);
        }
    }
}

const SavedFeature::Registered saved({.name = "retro cars", .load = ReadOwnedRetroCarsFromDB, .release = [] {
                                          SavedRetroCars::OwnedRetroCars.clear();
                                      }});

}  // namespace

bool SavedRetroCars::AddRetroCarToDB(DatabaseService& database, const std::shared_ptr<RetroCarInfo>& car) {
    if (!database.ExecuteInsert("INSERT INTO OWNED_RETRO_CARS_TABLE (ID, PRICE) VALUES (?, ?)", car->ID(),
                                Fraction(car->Price())))
        return false;
    database.AfterCommit([car] { OwnedRetroCars.push_back(car); });
    return true;
}

bool SavedRetroCars::RemoveRetroCarFromDB(DatabaseService& database, const std::shared_ptr<RetroCarInfo>& car) {
    // A car without a row deletes 0 rows, which gives false before the list is touched.
    if (database.ExecuteCommand("DELETE FROM OWNED_RETRO_CARS_TABLE WHERE ID = ?", car->ID()) != 1) return false;
    database.AfterCommit([car] { std::erase(OwnedRetroCars, car); });
    return true;
}

}  // namespace Korvane::Tessivar::Game
