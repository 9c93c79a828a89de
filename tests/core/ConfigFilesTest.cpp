/*
 * Holds the game's own configuration files against the rules of their reader, and the reader
 * against files that break them. The first tests load the real files with one value changed, one
 * file withheld or one cut short, and look for the fault in the list of problems that the reader
 * throws at the end. Two tests read mergers from JSON written here, through a report of their own.
 * The last group loads the untouched files once and checks what the reader does not: that texts
 * and pictures exist, that drawings differ and that the catalogues are large enough.
 */
#include <array>
#include <fstream>
#include <gmock/gmock.h>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "business/mergers/SuperBusinessConditions.h"
#include "business/sport/SportClubValueContainer.h"
#include "core/config/ConfigFiles.h"
#include "core/config/Fields.h"
#include "core/settings/FlagsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/storage/Resources.h"
#include "markets/Currency.h"
#include "markets/coins/CryptocurrencyInfo.h"
#include "markets/real_estate/RealEstateBuildingInfo.h"
#include "markets/stocks/StockInfo.h"
#include "possessions/ItemsContainer.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/nfts/NFTInfo.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

Json ReadAsset(const std::string& path) {
    // An asset that cannot be read becomes a JSON null, which contains no key, so the caller sees
    // everything as missing and gets no exception.
    return Json::parse(Resources::Read(path).value_or("null"));
}

/// What the reader says when one value of the game's own files is changed (to null: taken away).
std::vector<std::string> ProblemsAfterChange(const std::string& changedFile, const std::string& pointer,
                                             const Json& value) {
    // Stands between the reader and the real files: the changed file is parsed, altered and
    // written out again, while the others pass through as they are.
    const ConfigSource source = [&](const std::string& fileName) {
        std::optional<std::string> text = ReadConfigResource(fileName);
        if (fileName != changedFile) return text;
        Json json = Json::parse(*text);
        const Json::json_pointer place(pointer);
        if (value.is_null()) {
            // Assigning null would leave the key in place with a null value; the patch takes it
            // away. In an array the entries behind it move up by one.
            json = json.patch({{{"op", "remove"}, {"path", pointer}}});
        } else {
            // A key that does not exist yet is created, which is how the unknown field colour gets
            // into a car.
            json[place] = value;
        }
        return std::optional(json.dump());
    };
    // A new container for each change, so that nothing loaded for one case can hide the fault of
    // the next.
    SettingsContainer settings;
    try {
        LoadConfigFiles(settings, source);
    } catch (const ConfigError& error) {
        return error.Problems();
    }
    // No exception means no problems. A fault that the reader overlooks therefore reaches the
    // caller as an empty list, in which no expected message can be found.
    return {};
}

TEST(ConfigFiles, FaultsAreNamedWithFileEntryAndReason) {
    // One broken value and the parts of the message it must cause: the file and entry to look in,
    // and the reason.
    struct Case {
        const char* file;
        const char* pointer;
        Json value;
        const char* entry;
        const char* reason;
    };
    // The first row takes carPrice away from the third car; the message must then start with the
    // file name and hold both "Items[2] (" and "carPrice is missing". Some rows break a single
    // value, such as 5'000'000'000, which is whole but too large for 32 bits. Others leave the
    // value valid in itself and break its relation to other entries or files, such as an airport
    // code that no airport has.
    const Case cases[] = {
        {"CarValuesContainer.json", "/Items/2/carPrice", nullptr, "Items[2] (", "carPrice is missing"},
        {"CarValuesContainer.json", "/Items/2/carPrice", 0, "Items[2] (", "carPrice must be above 0"},
        {"CarValuesContainer.json", "/Items/2/carPrice", "1000", "Items[2] (", "carPrice is not a number"},
        {"CarValuesContainer.json", "/Items/2/carType", 1.5, "Items[2] (", "carType is not a whole number"},
        {"CarValuesContainer.json", "/Items/2/carType", 5'000'000'000, "Items[2] (", "carType is out of range"},
        {"CarValuesContainer.json", "/Items/2/colour", 1, "Items[2] (", "colour is not known"},
        {"CarValuesContainer.json", "/Items/2/Id", 1, "Items[2] (", "Id is 1 like that of entry 0"},
        {"CarValuesContainer.json", "/Items/2/carName", "The \"Best\"", "Items[2] (", "holds a double quote"},
        {"ClothingBrandLevelsValuesContainer.json", "/Items/24/Experience", 99'999, "", "than all tasks give"},
        {"ClothingBrandLevelsValuesContainer.json", "/Items/4/HasReward", true, "", "the reward of level 5"},
        {"ClothingBrandTaskValuesContainer.json", "/Items/3/Id", 99, "", "another task in the place of 3"},
        {"PaintingsContainer.json", "/Items/1/Type", "coin", "", "must have the Type painting"},
        {"PaintingsContainer.json", "/Items/1/Type", "picture", "Items[1] (",
         "is \"picture\", not one of coin, painting"},
        {"NftContainer2.json", "/Items/0/Currency", "ETH", "", "must be of \"Community pack #1\" and cost TRB"},
        {"RealEstateBuildingsContainer.json", "/Items/155/AvailableForPurchase", true, "Items[155]", "not be for sale"},
        {"RealEstateBuildingsContainer.json", "/Items/160/EventType", "Default", "Items[160]",
         "must be of the New Year"},
        {"RealEstateBuildingsContainer.json", "/Items/161/EventType", "NewYear", "Items[161]", "may not be of the New"},
        {"RealEstateUpgradesContainer.json", "/Items/0", nullptr, "", "must hold five upgrades of the type"},
        {"SportClubValueContainer.json", "/sportClubDatas/4", nullptr, "sportClubDatas", "must hold the five sports"},
        {"SportClubValueContainer.json", "/sportClubDatas/1/Players/3/ClubType", "Hockey", "sportClubDatas[1]",
         "ClubType must be Basketball"},
        {"SportClubValueContainer.json", "/sportClubDatas/1/Teams/3/Id", 99, "Teams[3]", "must be the position"},
        {"BankCardsValueContainer.json", "/Items/3/RequiredMoney", 1, "Items[3]", "above that of the card before"},
        {"BankCardsValueContainer.json", "/Items/3/InfoColor", "red", "Items[3] (", "is no colour"},
        {"BundleValuesContainer.json", "/Items/0/carIDs/0", "car_nowhere", "",
         "grants car_nowhere, which does not exist"},
        {"AirlineAirplanesData.json", "/airplanes/0/Type", "Large", "", "must hold each size once"},
        {"AirlinesLicensesData.json", "/licenses/7", nullptr, "", "has no licence for region_international"},
        {"FlightsDataContainer.json", "/flights/0/DestinationCode", "XXX", "", "names the unknown airport XXX"},
        {"RegionsDataContainer.json", "/regions/1/hubCodes/0", "LIM", "", "holds the hub LIM twice"},
        {"RegionsDataContainer.json", "/regions/0/hubCodes/0", "GRU", "",
         "playable hubs for region_sa, in their order"},
        {"FlagsContainer.json", "/flags/1", "AD", "flags", "holds AD twice"},
        {"StockParams.json", "/UpdatePeriod", 0, "UpdatePeriod", "must be above 0"},
    };
    for (const Case& wrong : cases) {
        // One change may cause several problems, so the list need only contain the expected one.
        // The three parts must stand in the same message, though, not spread over several.
        EXPECT_THAT(ProblemsAfterChange(wrong.file, wrong.pointer, wrong.value),
                    Contains(AllOf(testing::StartsWith(std::string(wrong.file) + ":"), HasSubstr(wrong.entry),
                                   HasSubstr(wrong.reason))))
            << wrong.file << wrong.pointer;
    }
}

TEST(ConfigFiles, RegionsFlyAtHomeBeforeTheyFlyAbroad) {
    // One changed flight breaks the order from both sides: it comes before any domestic flight,
    // and the next domestic one now follows an international one. Exactly these two messages are
    // allowed, in this order.
    EXPECT_THAT(ProblemsAfterChange("FlightsDataContainer.json", "/flights/0/Type", "International"),
                ElementsAre(HasSubstr("international flight from LIM before any domestic one"),
                            HasSubstr("domestic flight from LIM after an international one")));
}

TEST(ConfigFiles, RewardOfAClothingBrandNeedsItsVehicle) {
    // The clothing brand's own files stay as they are. The fault arises because the aircraft that
    // the reward names by its picture no longer carries that name.
    EXPECT_THAT(ProblemsAfterChange("AircraftValuesContainer.json", "/Items/44/Image", "aircraft_other"),
                Contains(HasSubstr("has a reward that no catalogue holds: aircraft_havvker_glamour_king")));
}

TEST(ConfigFiles, MissingAndUnreadableFilesAreNamedTogether) {
    // One file is absent and one breaks off after its first brace. Both must show up in a single
    // error, so the reader has to go on after the first failure.
    const ConfigSource source = [](const std::string& fileName) -> std::optional<std::string> {
        if (fileName == "IslandsContainer.json") return std::nullopt;
        if (fileName == "StockParams.json") return "{";
        return ReadConfigResource(fileName);
    };
    SettingsContainer settings;
    try {
        LoadConfigFiles(settings, source);
        // Reached when the loading did not throw. FAIL leaves the test by returning, so the
        // handler below does not catch it.
        FAIL() << "no error";
    } catch (const ConfigError& error) {
        EXPECT_THAT(error.what(),
                    AllOf(HasSubstr("IslandsContainer.json: cannot be read"), HasSubstr("StockParams.json: ")));
    }
}

TEST(ConfigFiles, ConditionsOfMergersKnowTheirKind) {
    const Json json = Json::parse(R"({"mergedBusinesses": [{
        "businessKey": "holding_company", "businessType": "HoldingCompany",
        "businessConditionsList": [{"titleKey": "shop_business", "businessType": "Shop", "conditions": [
            {"type": "BusinessSizeConditionContainer", "size": "Large"},
            {"type": "ProfitConditionContainer", "expectedProfit": 250000.5}]}],
        "InvestmentsCondition": {"expectedInvestments": 6e10},
        "additionalConditions": [{"type": "IslandsCountConditionContainer", "expectedValue": 3}, {"type": "Luck"}]}]})");
    ConfigReport report(nullptr);
    SuperBusinessConditionsListContainer list;
    // The place given here is the start of the path in each message; the reader adds the field
    // names and positions to it on the way down.
    ReadValue(json, list, Place{nullptr, "Mergers.json"}, report);
    // Only the kind "Luck" is refused. The rest of the merger is still read, which the checks
    // below rely on.
    EXPECT_THAT(report.Problems(),
                ElementsAre("Mergers.json: mergedBusinesses[0].additionalConditions[1].type is no kind of condition"));

    const SuperBusinessConditionsContainer& merger = *list.MergeBusinesses().at(0);
    const auto& shop = merger.businessConditionsList.at(0)->conditions;
    EXPECT_EQ(shop.at(0)->RequirementType(), MergeConditionType::BusinessSize);
    // Sizes are compared as numbers, and "Large" stands for 3. That number must not be shown as
    // money, unlike the profit further down.
    EXPECT_EQ(shop.at(0)->GetExpectedValue(), 3);
    EXPECT_FALSE(shop.at(0)->RequirementTypeIsMoney());
    EXPECT_EQ(shop.at(1)->GetExpectedValue(), 250000.5);
    EXPECT_TRUE(shop.at(1)->RequirementTypeIsMoney());
    EXPECT_FALSE(merger.additionalConditions.at(0)->RequirementTypeIsMoney());
}

TEST(ConfigFiles, AMergerThatCannotBeCheckedOrPaysForItselfIsNamed) {
    // Three faults in one merger. A transport business has no minimum profit to ask for, a stage
    // is demanded of the player although it belongs to a business, and 5e10 is too small an
    // investment, while the 6e10 of the test above passes.
    const Json json = Json::parse(R"({"businessKey": "holding_company", "businessType": "HoldingCompany",
        "businessConditionsList": [{"titleKey": "shipping_business", "businessType": "Transportation", "conditions": [
            {"type": "ProfitConditionContainer", "expectedProfit": 1}]}],
        "InvestmentsCondition": {"expectedInvestments": 5e10},
        "additionalConditions": [{"type": "StageConditionContainer", "expectedStage": 3}]})");
    ConfigReport report(nullptr);
    SuperBusinessConditionsContainer merger;
    ReadValue(json, merger, Place{nullptr, "Merger.json"}, report);
    EXPECT_THAT(report.Problems(), ElementsAre(HasSubstr("cannot be asked for MinimumProfit"),
                                               HasSubstr("asks the player himself for BusinessStage"),
                                               HasSubstr("costs less than the business")));
}

/// The game's own files.
class Catalogues : public testing::Test {
protected:
    // Loading is done once for the whole group, because its tests only read. The references
    // collected on the way hold the names of texts and pictures together with the place that uses
    // them.
    static void SetUpTestSuite() {
        _settings = std::make_unique<SettingsContainer>();
        _references = std::make_unique<ConfigReferences>();
        LoadConfigFiles(*_settings, ReadConfigResource, _references.get());
    }
    static void TearDownTestSuite() {
        _settings.reset();
        _references.reset();
    }

    // The hooks of the suite are static and run without a fixture object, so what they fill has to
    // be static as well.
    static inline std::unique_ptr<SettingsContainer> _settings;
    static inline std::unique_ptr<ConfigReferences> _references;
};

TEST_F(Catalogues, EveryTextAndPictureExists) {
    const Json texts = ReadAsset("localizations/en.json");
    // Missing names are gathered first and compared once at the end, so that one run lists them
    // together.
    std::vector<std::string> missing;
    for (const auto& [key, place] : _references->localisationKeys) {
        if (!texts.contains(key)) missing.push_back(place + " names the text " + key);
    }
    for (const auto& [picture, place] : _references->pictures) {
        // Entries name a picture without folder or ending; both are added here.
        if (!std::filesystem::exists(Device::PicturesFolder() + "/" + picture + ".svg"))
            missing.push_back(place + " names the picture " + picture);
    }
    EXPECT_THAT(missing, IsEmpty());
}

TEST_F(Catalogues, NoTwoEntriesLookAlike) {
    // The key is the file, the field and the content of the drawing. Comparing the content finds
    // two pictures that have different names but the same look.
    std::map<std::array<std::string, 3>, std::string> seen;
    for (const auto& [picture, place] : _references->pictures) {
        // A place starts with the file name and a colon, and the part before the colon is taken.
        const std::string file = place.substr(0, place.find(':'));
        // Some territories fly the flag of their country, and so do its airports.
        if (file == "FlagsContainer.json" || place.ends_with("CountryCode")) continue;
        // A company may advertise in several sports: only the contracts of one sport must differ.
        const std::size_t contracts = place.find(".AdContracts");
        // Usually the field is what follows the last dot or space, so a place ending in ".Image"
        // gives ".Image" and is compared with the same field of other entries. For contracts it is
        // the whole path before ".AdContracts", which differs from sport to sport and so keeps the
        // sports apart.
        const std::string field =
            contracts == std::string::npos ? place.substr(place.find_last_of(". ")) : place.substr(0, contracts);
        std::ostringstream drawing;
        // Reads the whole file as text. The temporary stream lives until the end of the statement,
        // long enough for its buffer to be copied.
        drawing << std::ifstream(Device::PicturesFolder() + "/" + picture + ".svg").rdbuf();
        // An existing key is left untouched, so the place found first is still there for the
        // message.
        const auto [first, isNew] = seen.try_emplace({file, field, drawing.str()}, place);
        EXPECT_TRUE(isNew) << place << " looks like " << first->second;
    }
}

TEST_F(Catalogues, AreComplete) {
    EXPECT_EQ(Settings::stockValueContainer->GetStockInfoList().size(), 45u);
    EXPECT_EQ(Settings::cryptocurrencyValueContainer->GetCryptocurrencyInfoList().size(), 20u);
    // The five collections share one type and one size, and &* turns what holds them into plain
    // pointers that fit into one list.
    for (const auto* collection :
         {&*Settings::stampsContainer, &*Settings::coinsValuesContainer, &*Settings::paintingsContainer,
          &*Settings::uniqueItemsContainer, &*Settings::jewelryContainer}) {
        EXPECT_EQ(collection->Items.size(), 40u);
    }
    EXPECT_EQ(Settings::islandsContainer->Items.size(), 25u);
    EXPECT_EQ(Settings::nftContainer1->Items.size(), 24u);
    EXPECT_EQ(Settings::nftContainer2->Items.size(), 24u);

    // A set counts a city once, however many buildings stand in it. The two limits below are lower
    // bounds, so new buildings do not break the test, whereas the sizes above are exact.
    std::set<std::string> cities;
    for (const auto& building : Settings::RealEstateBuildingsContainer->Items) {
        cities.insert(building->BuildingCity);
    }
    EXPECT_GE(Settings::RealEstateBuildingsContainer->Items.size(), 190u);
    EXPECT_GE(cities.size(), 60u);
}

TEST_F(Catalogues, EveryPlayerHasAFlagAndEverySportAMarket) {
    // The value passed to EnumNames only tells it which enumeration to list, so a sport added
    // there is checked here without a change.
    for (const auto& [sport, name] : EnumNames(SportClubType{})) {
        const SportClubData& data = Settings::SportClubValueContainer->GetSportClubData(sport);
        EXPECT_GE(data.Players.size(), 150u) << name;
        std::set<std::string> surnames;
        // The surname is what follows the last space. In a name without one, rfind gives npos, and
        // adding 1 wraps around to 0, so the whole name counts.
        for (const auto& player : data.Players)
            surnames.insert(player->Name.substr(player->Name.rfind(' ') + 1));
        EXPECT_GE(surnames.size(), 100u) << name;
        // The players a club starts with are a list of their own and need flags just as those of
        // the market do.
        for (const auto* players : {&data.Players, &data.StartPlayers}) {
            for (const auto& player : *players) {
                EXPECT_NE(Settings::FlagsContainer->GetFlagByString(player->CountryCode), "") << player->Name;
            }
        }
    }
}

}  // namespace
