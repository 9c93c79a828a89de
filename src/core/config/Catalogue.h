#pragma once

#include <memory>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// The table of a record's members in assets/config. A record names its own in `Describe(Fields<Record>&)`.
template <class Record>
class Fields;

/// A designer's list of one kind of record. The records are shared: who changes one changes it for all.
template <class Record>
struct Catalogue {
    std::vector<std::shared_ptr<Record>> Items;

    /// A new list of the same records, in the designer's order.
    std::vector<std::shared_ptr<Record>> GetItemsList() const { return Items; }
};

}  // namespace Korvane::Tessivar::Game
