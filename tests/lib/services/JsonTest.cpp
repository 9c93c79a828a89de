#include <gmock/gmock.h>
#include <limits>

#include "lib/services/json/Json.h"

using namespace Engine;
using Velloria::JsonUtility::Json;
using Velloria::JsonUtility::JsonFields;

namespace {

enum class AdFormat { Banner, RewardedVideo };
constexpr std::string_view JsonNames(AdFormat*) {
    return "banner,rewarded_video";
}

struct Unit {
    std::string name;
    std::optional<double> floor;

    void Describe(JsonFields& fields) {
        fields("name", name);
        fields("floor", floor);
    }
};

struct Document {
    int count = 5;
    bool isOn = false;
    double factor = 0;
    float share = 0;
    std::string text;
    UtcTime time;
    AdFormat format = AdFormat::Banner;
    std::vector<Unit> units{{"built-in", {}}};
    std::map<std::string, int> chances;
    std::shared_ptr<const Unit> spare;

    void Describe(JsonFields& fields) {
        fields("count", count);
        fields("isOn", isOn);
        fields("factor", factor);
        fields("share", share);
        fields("text", text);
        fields("Time", time);
        fields("format", format);
        fields("units", units);
        fields("chances", chances);
        fields("spare", spare);
    }
};

template <class T>
int FailureOf(std::string_view text) {
    const auto result = Json::Deserialize<T>(text);
    return result ? 0 : result.Error().code;
}

}  // namespace

TEST(Json, WritesARecordAndReadsItBack) {
    Document document;
    document.count = 7;
    document.isOn = true;
    document.factor = 0.25;
    document.share = 0.1f;
    document.text = "a \"quoted\" text";
    document.time = UtcTime(2024, 5, 1, 9, 15, 30) + TimeSpan::FromMilliseconds(250);
    document.format = AdFormat::RewardedVideo;
    document.units = {{"first", 1.5}, {"second", 0.0}};
    document.chances = {{"a", 1}, {"b", 0}};
    document.spare = std::make_shared<Unit>(Unit{"third", {}});

    const std::string text = Json::Serialize(document);
    EXPECT_EQ(text, R"({"count":7,"isOn":true,"factor":0.25,"share":0.1,"text":"a \"quoted\" text",)"
                    R"("Time":"2024-05-01T09:15:30.25Z","format":"rewarded_video",)"
                    R"("units":[{"name":"first","floor":1.5},{"name":"second","floor":0.0}],"chances":{"a":1,"b":0},)"
                    R"("spare":{"name":"third"}})");
    const auto read = Json::Deserialize<Document>(text);
    ASSERT_TRUE(read);
    EXPECT_EQ(Json::Serialize(read.Value()), text);
}

TEST(Json, LeavesOutWhatSaysNothing) {
    EXPECT_EQ(Json::Serialize(Unit()), "{}");
    // A stored zero or null is no value: the record keeps what it starts with. Lists are replaced, never joined.
    const auto read = Json::Deserialize<Document>(R"({"count":0,"text":null,"units":[{"name":"x"}],"unknown":[1]})");
    ASSERT_TRUE(read);
    EXPECT_EQ(read.Value().count, 5);
    ASSERT_EQ(read.Value().units.size(), 1u);
    EXPECT_EQ(read.Value().units[0].name, "x");
}

TEST(Json, TellsNoTextFromABadOne) {
    EXPECT_EQ(FailureOf<bool>("   "), 1);
    EXPECT_EQ(FailureOf<bool>("tru"), 2);
    EXPECT_EQ(FailureOf<bool>("true"), 0);
    EXPECT_EQ(FailureOf<Document>("null"), 2);
    EXPECT_EQ(FailureOf<Document>("[]"), 2);
    EXPECT_EQ(FailureOf<Document>(R"({"units":{}})"), 2);
    EXPECT_EQ(FailureOf<Document>(R"({"Time":"2024-02-30T00:00:00Z"})"), 2);
    EXPECT_EQ(FailureOf<int>("2147483648"), 2);
    EXPECT_EQ(FailureOf<int>("1e30"), 2);
    EXPECT_EQ(FailureOf<int>("2.5"), 2);
}

TEST(Json, ForgivesWhatConsolesMixUp) {
    EXPECT_EQ(Json::Deserialize<int>("\"30\"").Value(), 30);
    EXPECT_EQ(Json::Deserialize<int>("30.0").Value(), 30);
    EXPECT_EQ(Json::Deserialize<bool>("\"True\"").Value(), true);
    EXPECT_EQ(Json::Deserialize<bool>("1").Value(), true);
    EXPECT_EQ(Json::Deserialize<std::string>("2.5").Value(), "2.5");
    EXPECT_EQ(Json::Deserialize<std::int64_t>("-9223372036854775808").Value(),
              std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(Json::Deserialize<AdFormat>("1").Value(), AdFormat::RewardedVideo);
    EXPECT_EQ(Json::Deserialize<UtcTime>("\"2024-05-01T09:15:30\"").Value(), UtcTime(2024, 5, 1, 9, 15, 30));
    EXPECT_EQ(Json::Deserialize<UtcTime>("\"2024-05-01T09:15:30+02:00\"").Value(), UtcTime(2024, 5, 1, 7, 15, 30));
}
