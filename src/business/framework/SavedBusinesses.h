#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "business/framework/BusinessType.h"

namespace Korvane::Tessivar::DataBase {
class DatabaseService;
}

namespace Korvane::Tessivar::Game {

class IBusiness;

/// Builds the owned businesses anew from the save file. Each kind says in its source file how:
///
///     static const SavedBusinesses::Kind registered(BusinessType::Shop, [](DatabaseService& database, auto&
///     businesses) {
///         for (const ShopsFactoriesDataTable& row : database.Query<…>(…)) businesses.push_back(…);
///     });
class SavedBusinesses {
public:
    using List = std::vector<std::shared_ptr<IBusiness>>;
    /// Adds the businesses of its kind. It logs and skips a damaged row, which stays in the file.
    using Reader = std::function<void(DataBase::DatabaseService&, List&)>;

    struct Kind {
        Kind(BusinessType type, Reader reader);
    };

    /// Kind by kind, in the order of `BusinessType`. The economy's `LastUpdateTime` is known by then.
    static List Read(DataBase::DatabaseService& database);
};

}  // namespace Korvane::Tessivar::Game
