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

/// Builds the owned businesses anew from the save file, by the `load` of each `BusinessKind`.
class SavedBusinesses {
public:
    using List = std::vector<std::shared_ptr<IBusiness>>;
    /// Adds the businesses of its kind.
    using Reader = std::function<void(DataBase::DatabaseService&, List&)>;

    /// Kind by kind, always in the same order. The economy's `LastUpdateTime` is known by then.
    static List Read(DataBase::DatabaseService& database);

    /// Adds what `build` makes of each row. A damaged row, for which it throws, is logged and stays in the file.
    template <class Row, class Function>
    static void Build(const std::vector<Row>& rows, List& businesses, Function build) {
        for (const Row& row : rows)
            Add(businesses, row.Id, [&]() -> std::shared_ptr<IBusiness> { return build(row); });
    }

private:
    static void Add(List& businesses, int id, const std::function<std::shared_ptr<IBusiness>()>& build);
};

}  // namespace Korvane::Tessivar::Game
