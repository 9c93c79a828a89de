#include "engine/device/Device.h"
#include "platform/analytics/CallRecorder.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using Platform::RemoteConfigClient;

class RemoteConfigClientTest : public ServicesTest {};

TEST_F(RemoteConfigClientTest, WritesDownWhatCanBeChangedAndReadsItBack) {
    Device::SetAssetsFolder(Device::DataFolder());
    WriteData("config/RemoteConfig.json", R"({"packs": "5,25", "off": false})");
    RemoteConfigClient::SetDefaults({{"max_level", 21}, {"boost", 0.3}, {"packs", "5"}, {"ads", true}}).Forget();
    Settle();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 21);
    EXPECT_EQ(RemoteConfigClient::GetText("packs"), "5");
    EXPECT_TRUE(RemoteConfigClient::GetBool("ads"));
    EXPECT_EQ(ReadData("remote_config.json"),
              "{\n    \"max_level\": 21,\n    \"boost\": 0.3,\n    \"packs\": \"5,25\",\n    \"ads\": true,\n    "
              "\"off\": false\n}\n");

    WriteData("remote_config.json", R"({"max_level":"30","boost":null,"ads":"no","off":"Yes","list":[1,2]})");
    RemoteConfigClient::FetchAndActivate().Forget();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 21);
    Settle();
    EXPECT_EQ(RemoteConfigClient::GetInteger("max_level"), 30);
    EXPECT_EQ(RemoteConfigClient::GetDouble("boost"), 0.3);
    EXPECT_FALSE(RemoteConfigClient::GetBool("ads"));
    EXPECT_TRUE(RemoteConfigClient::GetBool("off"));
    EXPECT_EQ(RemoteConfigClient::GetText("list"), "[1,2]");
    EXPECT_EQ(RemoteConfigClient::GetText("missing"), "");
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
