/*
 * Checks the store of named values that the game keeps in a database table. A key's first read
 * takes over the old preference, or else the default, and writes it to the table; later reads
 * answer from the store. The tests call Open again to see what a new run would find, and undo
 * transactions or close the connection to see that the values in memory and in the file stay in
 * agreement.
 */
#include "core/PrefsService.h"
#include "engine/storage/Preferences.h"
#include "save/GameData.h"
#include "tests/support/SaveTest.h"

using namespace Korvane;
using Tessivar::Game::GameData;

namespace {

class PrefsServiceTest : public SaveTest {
public:
    PrefsServiceTest() { Open(); }
    int Rows() {
        // The time offset has a row of its own that the tests do not write, so it is left out of
        // the count.
        return Database().ExecuteScalar<int>("SELECT COUNT(*) FROM PREFS_TABLE WHERE NAME <> 'time_offset_seconds'");
    }
};

TEST_F(PrefsServiceTest, FirstReadKeepsThePreferenceOrTheDefault) {
    Preferences::SetInt("old", 7);
    EXPECT_TRUE(Prefs().HasKey("old"));
    EXPECT_EQ(Prefs().GetIntValue("old", 0), 7);
    EXPECT_EQ(Prefs().GetIntValue("new", 201), 201);
    // With the preferences gone, 7 can come only from the table. In the same way 201 wins over the
    // new default of 0, because the first read stored it.
    Preferences::DeleteAll();
    Open();
    EXPECT_EQ(Prefs().GetIntValue("old", 0), 7);
    EXPECT_EQ(Prefs().GetIntValue("new", 0), 201);
    EXPECT_EQ(Rows(), 2);
}

TEST_F(PrefsServiceTest, ValuesOutliveTheRun) {
    Prefs().SetStringValue("name", "D'Arc \"Name\"");
    Prefs().SetFloatValue("share", 2.3456f);
    // One key holds a whole number and a fraction side by side in one row: setting 2 leaves 2.3456
    // alone. The file keeps two decimals, hence 2.35 after the reopening.
    Prefs().SetIntValue("share", 2);
    EXPECT_NEAR(Prefs().GetFloatValue("share", 0), 2.3456, 1e-6);
    Prefs().SetStringValue("empty", "");
    Open();
    EXPECT_EQ(Prefs().GetStringValue("name", ""), "D'Arc \"Name\"");
    EXPECT_EQ(Prefs().GetFloatValue("share", 0), 2.35);
    // The default is true, so false shows that the stored 2 was looked at.
    EXPECT_FALSE(Prefs().GetBoolValue("share", true)) << "2 is not true";
    EXPECT_EQ(Prefs().GetStringValue("empty", "0"), "0");
    EXPECT_EQ(Prefs().GetStringValue("share", "none"), "none");
    EXPECT_EQ(Rows(), 3);
}

// A key whose first write was undone or failed once lived in memory only.
TEST_F(PrefsServiceTest, LostInsertIsMadeUpFor) {
    // The lambda writes and then returns false, which rolls the insert back. The next write has to
    // insert again, since an update would find no row.
    Database().TryRunInTransaction([] { return Prefs().SetIntValue("place", 5), false; });
    Prefs().SetIntValue("place", 6);
    Database().CloseConnection();
    Prefs().SetIntValue("late", 1);
    Database().ReopenConnection();
    Prefs().SetIntValue("late", 2);
    Open();
    EXPECT_EQ(Prefs().GetIntValue("place", 0), 6);
    EXPECT_EQ(Prefs().GetIntValue("late", 0), 2);
}

TEST_F(PrefsServiceTest, ValuesFallWithTheirTransaction) {
    Prefs().SetIntValue("place", 5);
    Database().RunInTransaction([] {
        Prefs().SetIntValue("place", 6);
        // The inner transaction undoes just its own writes: 7 goes back to 6 and the name
        // vanishes, while the outer one keeps its 6.
        Database().TryRunInTransaction([] {
            Prefs().SetIntValue("place", 7);
            Prefs().SetStringValue("name", "Ada");
            return false;
        });
    });
    Database().TryRunInTransaction([] { return Prefs().SetIntValue("place", 8), false; });
    EXPECT_EQ(Prefs().GetIntValue("place", 0), 6);
    EXPECT_FALSE(Prefs().HasKey("name"));
    EXPECT_EQ(Prefs().GetStringValue("name", "nobody"), "nobody");
}

// A wipe without the file once forgot all values.
TEST_F(PrefsServiceTest, ValuesStayWhileTheFileCannotBeRead) {
    Prefs().SetIntValue("place", 5);
    Database().CloseConnection();
    // The wipe reports failure, so the values in memory have to stay as well.
    EXPECT_FALSE(Database().ClearProgress());
    Database().ReopenConnection();
    EXPECT_EQ(Prefs().GetIntValue("place", 0), 5);
}

TEST_F(PrefsServiceTest, GameDataKeepsItsFlags) {
    EXPECT_TRUE(GameData::NewPlayerStatus);
    EXPECT_EQ(GameData::ShowPurchasePopupStatus, -1);
    Preferences::SetInt("taxes_tutorial_completed", 2);
    // As with stored booleans above, 2 does not count as true.
    EXPECT_FALSE(GameData::TaxesTutorialCompleted);
    GameData::TaxesTutorialCompleted = true;
    EXPECT_EQ(Preferences::GetInt("taxes_tutorial_completed"), 1);
    GameData::MaxReachedBusinessesCount = GameData::MaxReachedBusinessesCount + 3;
    EXPECT_EQ(Prefs().GetIntValue("max_reached_businesses_in_stock", 0), 3);

    GameData::SetReleaseNoteWasShown("1.2.3", true);
    EXPECT_EQ(Preferences::GetInt("release_note_1.2.3_was_shown"), 1);
    EXPECT_FALSE(GameData::GetReleaseNoteWasShown("1.2.4"));

    EXPECT_EQ(GameData::GetAllTaxesPaidDateTime(), UtcTime());
    GameData::SetAllTaxesPaidDateTime(UtcTime(2026, 1, 4, 12));
    // Moscow is three hours ahead of UTC; a time saved as local time would come back shifted.
    Clock::SetTimeZone("Europe/Moscow");
    EXPECT_EQ(GameData::GetAllTaxesPaidDateTime(), UtcTime(2026, 1, 4, 12));
}

}  // namespace
