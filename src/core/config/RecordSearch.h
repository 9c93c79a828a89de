#pragma once

#include <algorithm>
#include <functional>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// The first record whose member has this value, or none.
template <class Record, class Member, class Value>
std::shared_ptr<Record> FindRecord(const Records<Record>& records, Member member, const Value& value) {
    const auto found =
        std::ranges::find_if(records, [&](const auto& record) { return std::invoke(member, *record) == value; });
    return found == records.end() ? nullptr : *found;
}

/// The record of a list, not an empty one, with the highest price.
template <class Record, class Price>
std::shared_ptr<Record> Dearest(const Records<Record>& records, Price price) {
    return std::ranges::max(records, {}, [&](const auto& record) { return std::invoke(price, *record); });
}

/// For how many of the records a flag or a function is true.
template <class Record, class Test>
int CountRecords(const Records<Record>& records, Test test) {
    return static_cast<int>(
        std::ranges::count_if(records, [&](const auto& record) { return std::invoke(test, *record); }));
}

/// Whether this very record is in the list.
template <class Record>
bool Holds(const Records<Record>& records, const std::shared_ptr<Record>& record) {
    return std::ranges::find(records, record) != records.end();
}

}  // namespace Korvane::Tessivar::Game
