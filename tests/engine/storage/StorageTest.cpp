/*
 * Checks how settings, raw files and packaged resources behave on a real disk. Each test runs in a
 * fresh temporary folder that the fixture makes the data folder, and the fixture collects log
 * messages so that a test can count the reports. Preferences live in process-wide state, so the
 * tests move between memory and disk with Save and Reload and look at preferences.json directly
 * where the file itself matters. Around each test the same state is loaded anew, which keeps one
 * test's values out of the next.
 */
#include <filesystem>
#include <gmock/gmock.h>
#include <limits>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"

using namespace Engine;
namespace fs = std::filesystem;

namespace {

class Storage : public testing::Test, public Subscriber {
protected:
    // mkdtemp overwrites the six X characters in place, so it needs the writable buffer of
    // pattern. Reload comes after SetDataFolder because it has to read from the new, empty folder.
    Storage() {
        std::string pattern = fs::temp_directory_path() / "storage-XXXXXX";
        folder = mkdtemp(pattern.data());
        Device::SetDataFolder(folder);
        Preferences::Reload();
        Log::Received().Subscribe(this, [this](LogLevel, const std::string& message) { messages.push_back(message); });
    }
    ~Storage() override {
        fs::remove_all(folder);
        // Reload follows the reset, so that values loaded from the deleted folder do not stay in
        // memory for later tests.
        Device::Reset();
        Preferences::Reload();
    }

    std::string folder;
    std::vector<std::string> messages;
};

TEST_F(Storage, PreferencesOutliveTheAppOnceSaved) {
    Preferences::SetInt("count", -5);
    Preferences::SetFloat("volume", 1);
    Preferences::SetFloat("share", 0.1F);
    Preferences::SetString("name", "Zoë \"Z\"\n");
    Preferences::SetInt("gone", 1);
    Preferences::DeleteKey("gone");
    EXPECT_TRUE(Preferences::Save());
    // This value is not saved, so Reload has to drop it and bring back -5 from the file.
    Preferences::SetInt("count", 9);
    Preferences::Reload();

    EXPECT_EQ(Preferences::GetInt("count"), -5);
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
    EXPECT_EQ(Preferences::GetFloat("share"), 0.1F);
    EXPECT_EQ(Preferences::GetString("name"), "Zoë \"Z\"\n");
    EXPECT_FALSE(Preferences::HasKey("gone"));
    EXPECT_EQ(Preferences::GetInt("gone", 3), 3);
    // "name" holds a string, so reading it as an integer gives the fallback, just as a missing key
    // does.
    EXPECT_EQ(Preferences::GetInt("name", 4), 4) << "a value of another kind";
    Preferences::DeleteAll();
    EXPECT_FALSE(Preferences::HasKey("count"));
}

TEST_F(Storage, PreferencesRefuseWhatWouldDamageTheirFile) {
    Preferences::SetFloat("volume", 0.5F);
    Preferences::SetFloat("volume", std::numeric_limits<float>::infinity());
    // \xC3 opens a two-byte UTF-8 sequence that nothing completes, so the text is malformed.
    Preferences::SetString("name", "cut \xC3");
    EXPECT_EQ(messages.size(), 1u);
    Preferences::Save();
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.5F);
    // The count has not grown, so neither saving nor reloading had anything to report about the
    // file.
    EXPECT_EQ(messages.size(), 1u);
}

TEST_F(Storage, PreferencesAreWrittenOnlyAfterAChange) {
    Preferences::SetInt("count", 1);
    Preferences::Save();
    const std::string path = folder + "/preferences.json";
    // With the file gone, any write by Save shows up as a new file. Setting 1 over 1 and deleting
    // an unknown key are no changes, so Save succeeds without writing; going from 1 to 2 is one.
    fs::remove(path);
    Preferences::SetInt("count", 1);
    Preferences::DeleteKey("unknown");
    EXPECT_TRUE(Preferences::Save());
    EXPECT_FALSE(fs::exists(path));
    Preferences::SetInt("count", 2);
    Preferences::Save();
    EXPECT_TRUE(fs::exists(path));
}

TEST_F(Storage, DamagedPreferencesAreKeptAside) {
    const std::string path = folder + "/preferences.json";
    // A cut-off object, an empty file and a root that is no object are each moved away with one
    // message, and reading falls back to the default 7.
    for (const char* damaged : {"{\"count\": 1", "", "[1]"}) {
        messages.clear();
        Files::Write(path, damaged);
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("count", 7), 7);
        EXPECT_EQ(messages.size(), 1u);
        EXPECT_FALSE(fs::exists(path));
    }
    // The first copy is .damaged and the third .damaged-3: a later damaged file must not overwrite
    // one kept earlier.
    EXPECT_EQ(Files::Read(path + ".damaged"), "{\"count\": 1");
    EXPECT_EQ(Files::Read(path + ".damaged-3"), "[1]");
    Preferences::SetInt("count", 2);
    EXPECT_TRUE(Preferences::Save());
}

TEST_F(Storage, AnOddPreferenceCostsOnlyItself) {
    // The first number exceeds a 32-bit integer and 1e300 exceeds a float, while the last is not
    // JSON at all. "z" stands after the odd entry, so finding it proves that reading went on past
    // the fault.
    for (const std::string odd : {"99999999999", "null", "[1]", "1e300", "nonsense"}) {
        Files::Write(folder + "/preferences.json", "{\n\"a\": 1,\n\"odd\": " + odd + ",\n\"z\": \"last\"\n}");
        Preferences::Reload();
        EXPECT_FALSE(Preferences::HasKey("odd")) << odd;
        EXPECT_EQ(Preferences::GetInt("a"), 1) << odd;
        EXPECT_EQ(Preferences::GetString("z"), "last") << odd;
    }
}

TEST_F(Storage, AFailedWriteLeavesTheOldFileAndIsTriedAgain) {
    // A folder in the place of the file cannot be replaced.
    fs::create_directories(folder + "/preferences.json/inside");
    Preferences::Reload();
    Preferences::SetInt("count", 1);
    EXPECT_FALSE(Preferences::Save());
    EXPECT_EQ(messages.size(), 1u);
    fs::remove_all(folder + "/preferences.json");
    // No value is set between the two saves. As Save writes only after a change, a failed attempt
    // must leave the change pending for this one to produce the file.
    EXPECT_TRUE(Preferences::Save());
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1) << "a temporary file was left";
}

TEST_F(Storage, FilesKeepEveryByte) {
    // The explicit length is needed because the second byte is zero and would otherwise end the
    // literal.
    const std::string bytes("a\0\xFF\r\n", 5);
    const std::string path = folder + "/new/folder/data.bin";
    EXPECT_EQ(Files::Read(path), std::nullopt);
    // Neither "new" nor "folder" exists yet, so Write has to create the missing parents.
    EXPECT_TRUE(Files::Write(path, bytes));
    EXPECT_EQ(Files::Read(path), bytes);
    EXPECT_EQ(Files::Read(folder), std::nullopt);
}

TEST_F(Storage, ResourcesNeverLeaveTheirFolder) {
    Device::SetAssetsFolder(folder + "/assets");
    Files::Write(folder + "/assets/texts/a..b.txt", "inside");
    Files::Write(folder + "/secret.txt", "outside");
    EXPECT_EQ(Resources::Read("texts/a..b.txt"), "inside");
    EXPECT_TRUE(Resources::Exists("texts/a..b.txt"));
    EXPECT_FALSE(Resources::Exists("texts/missing.txt"));
    const std::string absolute = folder + "/secret.txt";
    // secret.txt really exists, so an empty result means refusal and not a missing file.
    // "texts//a..b.txt" is refused for its empty part although it points inside, whereas the two
    // dots within the name a..b.txt are allowed.
    for (const std::string path : {"../secret.txt", "texts/../../secret.txt", "..", "", "./../secret.txt",
                                   absolute.c_str(), "texts//a..b.txt", "..\\secret.txt"}) {
        EXPECT_EQ(Resources::Locate(path), std::nullopt) << path;
        EXPECT_EQ(Resources::Read(path), std::nullopt) << path;
    }
}

}  // namespace
