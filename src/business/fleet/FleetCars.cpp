/*
 * Moves a garage's cars between the save file and memory. `Read` rebuilds the list and matches
 * each car with the catalogue, while `Insert`, `AddMileage` and `Delete` change many rows by one
 * statement apiece. They leave the list in memory to the caller, which has to make the same change
 * there.
 */
#include "business/fleet/FleetCars.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "save/DatabaseService.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {
namespace {

// Inherits the model's fields, so that a row can be compared with a `CarModel` and copied into one
// without its id, mileage and owner.
struct TaxiTransportationCarsDataTable : CarModel {
    int Id = 0;
    double Mileage = 0;
    int OwnerId = 0;
};

void Describe(DataBase::Columns<TaxiTransportationCarsDataTable>& columns) {
    using Row = TaxiTransportationCarsDataTable;
    columns.Table(FleetCarRows::Table);
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Name);
    columns("PRICE", &Row::Price);
    columns("IMAGE_ID", &Row::ContainerId);
    columns("CATEGORY", &Row::Category);
    columns.Exact("MILEAGE", &Row::Mileage);
    columns("MAX_MILEAGE", &Row::Resource);
    columns("OWNER_ID", &Row::OwnerId);
    columns("IMAGE_NAME", &Row::Image);
}

}  // namespace

FleetCars FleetCarRows::Read(const FleetValues& values) const {
    FleetCars cars;
    for (auto& row : DataBase::SavedRow<TaxiTransportationCarsDataTable>::Read("OWNER_ID = ?", _ownerId)) {
        if (!values.HasCategory(row.Category)) {
            Log::Error(FormatInvariant("The car of row {0} was left in the save file: there is no category {1}", row.Id,
                                       row.Category));
            continue;
        }
        // Cars bought before version 9 of the save file know their model by its id alone.
        const auto sold = std::ranges::find_if(values.Cars, [&](const auto& car) {
            return row.Image.empty() ? car->ContainerId == row.ContainerId : car->Image == row.Image;
        });
        // Only the picture follows the catalogue; name, price and resource stay as bought. A car
        // no longer sold gets an empty picture.
        row.Image = sold == values.Cars.end() ? "" : (*sold)->Image;
        const CarModel& model = row;
        // Neighbours with equal values share one model object. Cars A, A, B, A make three objects,
        // as only the last car is compared.
        const bool isLikeLast = !cars.empty() && *cars.back().Model == model;
        cars.push_back({row.Id, row.Mileage, isLikeLast ? cars.back().Model : std::make_shared<CarModel>(model)});
    }
    return cars;
}

std::optional<int> FleetCarRows::Insert(const CarModel& model, int amount) const {
    // The recursive query counts from 1 to `amount` and yields one row for each number. It yields
    // the first even for an amount of 0, so the caller must ask for at least one car.
    const std::optional<int> last = Database().ExecuteInsert(
        "INSERT INTO TAXI_TRANSPORTATION_CARS_TABLE"
        "(TITLE, PRICE, IMAGE_ID, CATEGORY, MILEAGE, MAX_MILEAGE, OWNER_ID, IMAGE_NAME) "
        "WITH RECURSIVE CARS(NUMBER) AS (SELECT 1 UNION ALL SELECT NUMBER + 1 FROM CARS WHERE NUMBER < ?) "
        "SELECT ?, ?, ?, ?, 0, ?, ?, ? FROM CARS",
        amount, model.Name, DataBase::Money(model.Price), model.ContainerId, model.Category, model.Resource, _ownerId,
        model.Image);
    if (!last) return std::nullopt;
    // The insert reports the last id: 43 after three cars means that the first is 41.
    return *last - amount + 1;
}

bool FleetCarRows::AddMileage(const Mileages& mileages) const {
    // The binding needs exactly six elements, so a change in the array's size stops the build here
    // until the statement is adapted. Their order is that of the category numbers.
    const auto [first, second, third, fourth, fifth, sixth] = mileages;
    return Database().ExecuteCommand(
               "UPDATE TAXI_TRANSPORTATION_CARS_TABLE SET MILEAGE = MILEAGE + CASE CATEGORY "
               "WHEN 0 THEN ? WHEN 1 THEN ? WHEN 2 THEN ? WHEN 3 THEN ? WHEN 4 THEN ? WHEN 5 THEN ? ELSE 0 END "
               "WHERE OWNER_ID = ?",
               first, second, third, fourth, fifth, sixth, _ownerId) >= 0;
}

bool FleetCarRows::Delete(const std::vector<int>& ids) const {
    // The ids travel as one JSON array in a single parameter, however many there are. A result of
    // 0 still counts as success; only a negative one is a failure.
    return Database().ExecuteCommand(
               "DELETE FROM TAXI_TRANSPORTATION_CARS_TABLE WHERE ID IN (SELECT value FROM json_each(?))",
               '[' + DataBase::JoinNumbers(ids) + ']') >= 0;
}

}  // namespace Korvane::Tessivar::Game
