#include "engine/device/Device.h"
#include "platform/analytics/CallRecorder.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using Platform::RemoteConfigClient;

class RemoteConfigClientTest : public ServicesTest {};

TEST_F(RemoteConfigClientTest, ChangesLieOverTheGamesOwnValuesAndThoseOverTheDefaults) {
    Device::SetAssetsFolder(Device::DataFolder());
    WriteData("config/RemoteConfig.json", R"({"packs": "5,25", "off": false})");
    RemoteConfigClient::SetDefaults({{"max_level", 21}, {"boost", 0.3}, {"packs", "5"}, {"ads", true}}).Forget();
    Settle();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 21);
    EXPECT_EQ(RemoteConfigClient::GetText("packs"), "5");
    EXPECT_TRUE(RemoteConfigClient::GetBool("ads"));
    EXPECT_EQ(ReadData("remote_config.json"), "");

    WriteData("remote_config.json", R"({"max_level":"30","boost":null,"ads":"no","off":"Yes","list":[1,2]})");
    RemoteConfigClient::FetchAndActivate().Forget();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 21);
    Settle();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 30);
    EXPECT_EQ(RemoteConfigClient::GetDouble("boost"), 0.3);
    EXPECT_FALSE(RemoteConfigClient::GetBool("ads"));
    EXPECT_TRUE(RemoteConfigClient::GetBool("off"));
    EXPECT_EQ(RemoteConfigClient::GetText("list"), "[1,2]");
    EXPECT_EQ(RemoteConfigClient::GetText("packs"), "5,25");
    EXPECT_EQ(RemoteConfigClient::GetText("missing"), "");
}

// Earlier versions wrote all their defaults into the file, which held them for ever.
TEST_F(RemoteConfigClientTest, WhoeverHasPlayedBeforeGetsNewDefaults) {
    Device::SetAssetsFolder(Device::DataFolder());
    WriteData("config/RemoteConfig.json", R"({"places": "shop,bank", "off": false})");
    WriteData("remote_config.json",
              R"({"fare": 0.3, "level": 30, "off": false, "percent": "2,005", "places": "shop"})");
    RemoteConfigClient::SetDefaults({{"fare", 0.3}, {"level", 21}, {"percent", "1,005"}}).Forget();
    EXPECT_EQ(ReadData("remote_config.json"), "{\n    \"level\": 30,\n    \"places\": \"shop\"\n}\n");

    WriteData("config/RemoteConfig.json", R"({"places": "shop,bank", "off": true})");
    RemoteConfigClient::FetchAndActivate().Forget();
    Settle();
    EXPECT_TRUE(RemoteConfigClient::GetBool("off"));
    EXPECT_EQ(RemoteConfigClient::GetText("percent"), "1,005");
}

TEST_F(RemoteConfigClientTest, ABrokenFileLeavesTheValues) {
    WriteData("remote_config.json", R"({"max_level":30})");
    RemoteConfigClient::FetchAndActivate().Forget();
    Settle();
    WriteData("remote_config.json", R"({"max_level":)");
    ExpectLog("holds no JSON object");
    RemoteConfigClient::FetchAndActivate().Forget();
    Settle();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 30);
}

TEST_F(RemoteConfigClientTest, RecordedCallsTakeLittleRoom) {
    const Platform::CallRecorder recorder("test");
    const std::string text(50'000, 'x');
    for (int i = 0; i < 40; ++i)
        recorder.Record("event", text);
    EXPECT_LT(ReadData("services/test.jsonl").size(), 600u * 1024);
    EXPECT_LT(ReadData("services/test.old.jsonl").size(), 600u * 1024);
    EXPECT_EQ(Calls("test").back().size(), text.size() + 26);
}
