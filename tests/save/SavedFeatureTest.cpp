/*
 * Checks the declarations by which features take part in loading, wiping and mending a save. The
 * load order is tried on small invented lists, while the tables and key columns of the real
 * features are held against the schema, since they are plain text that the compiler cannot check.
 */
#include <algorithm>
#include <gmock/gmock.h>

#include "save/SavedFeature.h"
#include "save/Schema.h"

using namespace Korvane::Tessivar::DataBase;
using testing::Contains, testing::ElementsAre, testing::IsSubsetOf;

namespace {

TEST(SavedFeatures, LoadByStageAndAfterWhatTheyNeed) {
    std::vector<std::string> names;
    // "z" is first through its stage, although it is listed last. "boats" waits for "islands",
    // which has the same stage, and "a" closes the list because of LoadStage::Last.
    for (const SavedFeature& feature : SavedFeature::InLoadOrder({{.name = "a", .stage = LoadStage::Last},
                                                                  {.name = "boats", .after = {"islands", "z"}},
                                                                  {.name = "islands"},
                                                                  {.name = "z", .stage = LoadStage::Economy}})) {
        names.push_back(feature.name);
    }
    EXPECT_THAT(names, ElementsAre("z", "islands", "boats", "a"));

    // In turn: a need that nobody meets, a circle, a need for something of a later stage, and a
    // name given twice.
    const std::vector<SavedFeature> wrong[] = {
        {{.name = "a", .after = {"misspelt"}}},
        {{.name = "a", .after = {"b"}}, {.name = "b", .after = {"a"}}},
        {{.name = "a", .after = {"b"}}, {.name = "b", .stage = LoadStage::Last}},
        {{.name = "a"}, {.name = "a"}},
    };
    for (const auto& features : wrong)
        EXPECT_THROW(SavedFeature::InLoadOrder(features), std::logic_error);
}

// A misspelt name would let a wipe empty a catalogue.
TEST(SavedFeatures, KeepOnlyTablesThatExist) {
    std::vector<std::string> tables;
    for (const TableSchema& table : AllTables())
        tables.emplace_back(table.name);
    for (const SavedFeature& feature : SavedFeature::All())
        EXPECT_THAT(feature.keptTables, IsSubsetOf(tables)) << feature.name;
}

// Without it a damaged save would never get back what it has lost of the list.
TEST(SavedFeatures, OfferAKeyForEveryListThatTheyFill) {
    for (const SavedFeature& feature : SavedFeature::All()) {
        // Without a seed the feature fills no list, so it needs no key.
        if (!feature.seed) continue;
        for (const TableSchema& table : AllTables()) {
            // The key has to be a column of each table that the feature keeps, not just of one.
            if (std::ranges::count(feature.keptTables, table.name) == 0) continue;
            std::vector<std::string> columns;
            for (const TableSchema::Column& column : table.SplitColumns())
                columns.push_back(column.name);
            EXPECT_THAT(columns, Contains(feature.keyColumn)) << feature.name;
        }
    }
}

}  // namespace
