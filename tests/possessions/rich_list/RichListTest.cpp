/*
 * Checks the rich list from the ranking itself to the screen and the player's own entry. The
 * balance decides the place: the tests set it just above a listed fortune, open the list and read
 * the rows, the pinned entry and the popup for a climb. The entry's name, text and photo go
 * through the editor and must last until the wipe, and a photo that can't be used counts as none.
 */
#include "core/PrefsService.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "platform/device/PhotoLibrary.h"
#include "possessions/rich_list/PlayerEntry.h"
#include "possessions/rich_list/RichList.h"
#include "shell/badges/NotifierContainer.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class RichListTest : public PossessionsTest {
public:
    /// The catalogue stands in the order of its fortunes.
    static double FortuneAt(int place) {
        return Settings::ForbesListValuesContainer->persons.at(static_cast<std::size_t>(place - 1))->financialCondition;
    }
    static bool HasOwnPhoto() { return PlayerEntry::LoadPhoto() != Pictures::Get("player"); }

    void VisitAt(int place) {
        // The popup lies over the list, so it has to be closed first.
        if (IsShown("ForbesPopupView")) Back();
        if (IsShown("ForbesListView")) Back();
        Economy().SetBalance(FortuneAt(place) * 1.001);
        Open("ForbesListView");
    }
    /// Opens the editor on a library with a folder that holds a wide photo, red in its middle, and a damaged one.
    void EditWithPhotos() {
        const std::string folder = Device::DataFolder() + "/photos";
        Files::Write(folder + "/holiday/torn.jpg", "no picture");
        // Columns 600 to 1199 of 1800 are painted, exactly the square that a crop to the middle of
        // a 600 high picture keeps.
        Bitmap wide(1800, 600);
        for (int y = 0; y < wide.Height(); ++y)
            std::fill_n(wide.Row(y) + 600, 600, 0xFFFF0000);
        wide.SavePng(folder + "/holiday/me.png");
        Platform::PhotoLibrary::SetFirstFolder(folder);
        VisitAt(57);
        Go({"edit"});
    }
    void Pick(const std::string& file) {
        Go({"editPhoto"});
        Go({"files[holiday]"});
        Go({"files[" + file + "]"});
    }
};

TEST_F(RichListTest, ThePlayerRanksAfterEqualFortunes) {
    // A fortune equal to the first gives place 2, because the player comes after equals. Below all
    // 239 listed persons the place is 240, even with a negative fortune.
    const std::pair<double, int> cases[] = {
        {FortuneAt(1) * 2, 1}, {FortuneAt(1), 2}, {FortuneAt(57), 58}, {FortuneAt(200) + 1, 200}, {FortuneAt(200), 201},
        {FortuneAt(239), 240}, {-5, 240}};
    for (const auto& [fortune, place] : cases) {
        EXPECT_EQ(RichList::PlaceOf(fortune), place);
        const RichList::Persons list = RichList::Rank(fortune);
        ASSERT_EQ(list.size(), 200u);
        // If the player is missing from the 200 rows, find returns the end and the sum gives 201,
        // hence the cap in the comparison.
        const auto player = std::ranges::find(list, RichList::PlayerId, &ForbesPerson::id);
        EXPECT_EQ(player - list.begin() + 1, std::min(place, 201));
    }
}

TEST_F(RichListTest, ThePlayerIsPinnedBetweenPodiumAndLastPlace) {
    VisitAt(57);
    EXPECT_EQ(Text("player/place"), "57");
    EXPECT_EQ(Text("player/name"), "You");
    // The podium holds the first three places, so a row's index is its place less 4: place 57 is
    // row 53.
    EXPECT_EQ(Text("persons[53]/specialization"), "Serial entrepreneur");
    EXPECT_EQ(Text("persons[6]/place"), "10");
    EXPECT_EQ(Text("persons[7]/place"), "11");
    EXPECT_FALSE(Economy().NotifyContainer->GetForbesNotifyInfo().ShouldNotify);

    VisitAt(230);
    EXPECT_FALSE(IsShown("pinned"));
    EXPECT_EQ(Text("persons[196]/place"), "200");

    VisitAt(2);
    EXPECT_FALSE(IsShown("pinned"));
    EXPECT_EQ(Text("second/name"), "You");
}

TEST_F(RichListTest, OnlyAClimbWithinTheListIsCelebrated) {
    // None of these is a climb within the list: a first visit, the same place, a fall, a place
    // beyond 200 and a return from there.
    for (const int place : {150, 150, 160, 230, 180}) {
        VisitAt(place);
        EXPECT_FALSE(IsShown("ForbesPopupView")) << place;
    }
    // The last place must be stored, since the climb is measured from 180 after the restart.
    Reopen();
    VisitAt(120);
    EXPECT_EQ(Text("previousRank"), "180");
    EXPECT_EQ(Text("currentRank"), "120");
    Go({"understood"});
    EXPECT_TRUE(IsShown("ForbesListView"));
}

TEST_F(RichListTest, TheEntryIsSavedWithAFirstNameAndWithoutACelebration) {
    VisitAt(57);
    Go({"edit"});
    // Markup in a name has to stay plain text when it is shown.
    Type("lastName", "<b>Lind");
    Go({"save"});
    EXPECT_TRUE(IsShown("needsName"));
    Type("firstName", " Ada ");
    // The balance rises while the editor is open, so saving returns to a better place, 30 instead
    // of 57, but without the popup.
    Economy().SetBalance(FortuneAt(30) * 1.001);
    Go({"save"});
    EXPECT_EQ(Text("player/name"), "Ada <b>Lind");
    EXPECT_EQ(Text("player/place"), "30");
    EXPECT_FALSE(IsShown("ForbesPopupView"));

    Go({"edit"});
    // The name is not typed again: the editor must bring the saved one, or saving would ask for
    // it.
    Type("EditPlayerScreen/specialization", "Tapping");
    Go({"save"});
    EXPECT_EQ(Text("player/specialization"), "Tapping");
}

TEST_F(RichListTest, APhotoIsKeptSmallFromSavingUntilTheWipe) {
    EditWithPhotos();
    Pick("me.png");
    Back();
    EXPECT_FALSE(HasOwnPhoto()) << "left without saving";

    Go({"edit"});
    Pick("me.png");
    Type("firstName", "Ada");
    Go({"save"});
    Reopen();
    const Picture photo = PlayerEntry::LoadPhoto();
    ASSERT_EQ(photo.NaturalSize(), Size(PlayerEntry::PhotoSize, PlayerEntry::PhotoSize));
    // A red first pixel proves the crop came from the middle; the left edge of the photo was never
    // painted.
    EXPECT_EQ(photo.Pixels(photo.NaturalSize())->Row(0)[0], 0xFFFF0000);

    // The file name is read before the wipe, which clears the entry along with the file.
    const std::string file = Device::DataFolder() + "/" + Prefs().GetStringValue("photo_name_player", "");
    Economy().ClearAllData(false);
    EXPECT_FALSE(Files::Exists(file));
    EXPECT_EQ(PlayerEntry::Load(), PlayerEntry());
}

TEST_F(RichListTest, ADamagedPhotoAndANameWithAFolderCountAsNone) {
    EditWithPhotos();
    Pick("torn.jpg");
    EXPECT_TRUE(IsShown("ErrorWindowHandler"));

    ExpectLog("is no name for a stored picture");
    // The file does exist at this path, so it is the folder in the name that makes the photo count
    // as none.
    Prefs().SetStringValue("photo_name_player", "photos/holiday/me.png");
    EXPECT_FALSE(HasOwnPhoto());
}

}  // namespace
