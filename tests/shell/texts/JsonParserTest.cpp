/*
 * Checks how values are turned into JSON and back, how a single field is read and how several
 * documents are merged. The two sample types list their fields in Describe, which serves both
 * directions.
 */
#include <gmock/gmock.h>
#include <map>
#include <sstream>

#include "shell/texts/JsonParser.h"

using Korvane::Utils::JsonParser;
#include <nlohmann/json.hpp>

namespace {

struct Offer {
    int id = 0;
    bool isBought = false;
    std::string name;
    std::map<std::string, int> counts;
    std::vector<bool> flags;

    // Takes the fields by reference, so the same list of names is used to write them and to fill
    // them in.
    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("id", id);
        fields("isBought", isBought);
        fields("name", name);
        fields("counts", counts);
        fields("flags", flags);
    }
};

struct Plain {
    int number = 0;
    double share = 0;

    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("number", number);
        fields("share", share);
    }
};

TEST(JsonParser, LeavesOutDefaultMembersButNoElements) {
    EXPECT_EQ(JsonParser::Serialize(Plain{}), "{}");
    // Elements keep their defaults, because leaving one out would shift those after it. Whole
    // doubles keep a ".0", and an empty list is still written as a member.
    EXPECT_EQ(JsonParser::Serialize(std::vector<bool>{false, true, false}), "[false,true,false]");
    EXPECT_EQ(JsonParser::Serialize(std::vector<double>{0, 2, 1500000}), "[0.0,2.0,1500000.0]");
    EXPECT_EQ(JsonParser::Serialize(Offer{.counts = {{"a", 0}}}), R"({"counts":{"a":0},"flags":[]})");
}

TEST(JsonParser, ReadsWhatItWrote) {
    // The second offer has nothing but defaults, yet it must still come back as an element.
    const std::vector<Offer> offers{{7, true, "Zoë", {{"a", 0}, {"b", 2}}, {true, false}}, {}};
    const auto read = JsonParser::Deserialize<std::vector<Offer>>(JsonParser::Serialize(offers, true));
    ASSERT_TRUE(read);
    ASSERT_EQ(read->size(), 2u);
    EXPECT_EQ((*read)[0].id, 7);
    EXPECT_TRUE((*read)[0].isBought);
    EXPECT_EQ((*read)[0].name, "Zoë");
    EXPECT_EQ((*read)[0].counts, offers[0].counts);
    EXPECT_EQ((*read)[0].flags, offers[0].flags);
    EXPECT_EQ((*read)[1].id, 0);
    std::istringstream stream("[1, 2]");
    EXPECT_EQ(JsonParser::Deserialize<std::vector<int>>(stream), (std::vector<int>{1, 2}));
}

TEST(JsonParser, NothingIsNotAFailureButDamageIs) {
    // Empty text and "null" mean that there is no value. A cut-off list, or an object where a list
    // is expected, throws.
    EXPECT_EQ(JsonParser::Deserialize<std::vector<int>>(""), std::nullopt);
    EXPECT_EQ(JsonParser::Deserialize<std::vector<int>>("null"), std::nullopt);
    EXPECT_ANY_THROW(JsonParser::Deserialize<std::vector<int>>("[1,"));
    EXPECT_ANY_THROW(JsonParser::Deserialize<std::vector<int>>("{\"a\":1}"));
    EXPECT_ANY_THROW(JsonParser::ToJObject("[1]"));
}

TEST(JsonParser, ExtractsOneField) {
    EXPECT_EQ(JsonParser::ExtractField<int>("b", R"({"a":"x","b":5})"), 5);
    try {
        JsonParser::ExtractField<int>("c", "{}");
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Could not find \"c\"");
    }
}

TEST(JsonParser, MergesMemberByMember) {
    // Objects are merged deeply and lists appended, [1] and [1,2] giving [1,1,2]. A null neither
    // removes "a" nor creates "d".
    const std::string merged = JsonParser::Merge(std::vector<std::string>{
        R"({"a":1,"b":{"x":1},"list":[1]})", R"({"b":{"y":2},"c":3,"list":[1,2],"a":null,"d":null})"});
    // Both sides are parsed, so spacing and the order of members do not matter.
    EXPECT_EQ(nlohmann::json::parse(merged),
              nlohmann::json::parse(R"({"a":1,"b":{"x":1,"y":2},"c":3,"list":[1,1,2]})"));
}

}  // namespace
