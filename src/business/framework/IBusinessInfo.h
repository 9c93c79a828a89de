#pragma once

#include <optional>
#include <string>

#include "business/framework/BusinessType.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::DataBase {
class DatabaseService;
}

namespace Korvane::Tessivar::Game {

/// What the save file keeps of a business: one row in the table of its kind.
class IBusinessInfo {
public:
    virtual ~IBusinessInfo() = default;

    /// The row's id in that table; 0 until `AddToDB`.
    virtual int Id() const = 0;
    virtual void SetId(int id) = 0;
    /// As the player sees it: the name of the kind while the business has none of its own.
    virtual std::string Name() const = 0;
    virtual void SetBusinessName(const std::string& name) = 0;
    virtual UtcTime OpenTime() const = 0;
    virtual void SetOpenTime(UtcTime time) = 0;
    virtual BusinessType Type() const = 0;
    virtual UtcTime BoosterStartTime() const = 0;
    /// The localisation key of the kind's name.
    virtual std::string DefaultNameKey() const = 0;

    /// Inserts the row. Returns its id, which the record keeps, or nothing when no row was made.
    virtual std::optional<int> AddToDB(DataBase::DatabaseService& service) = 0;
    /// Writes the whole row; false when there is none or it could not be written.
    virtual bool UpdateDBInfo(DataBase::DatabaseService& service) = 0;
};

}  // namespace Korvane::Tessivar::Game
