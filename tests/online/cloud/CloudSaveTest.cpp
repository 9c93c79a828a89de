/*
 * Plays whole cloud save stories through the game's own screens: a player moves between named
 * devices, signs in, and picks either the game in the cloud or the one on the device. Use()
 * switches the device, so Balance() and SavePath() speak of the one taken up last, while
 * CloudBalance() and CloudCopy() speak of the copy in the cloud. CloudServer and TestStore are
 * told to fail or stay silent where a story needs it, and time passes only as Wait, Sleep and Step
 * let it. ExpectLog comes before the step that writes the line, ExpectError after the step that
 * shows the message.
 */
#include <filesystem>

#include "core/BalanceCounter.h"
#include "core/FortuneExclusions.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Files.h"
#include "online/account/AccountLink.h"
#include "online/adverts/AdsService.h"
#include "platform/store/TestStore.h"
#include "possessions/rich_list/PlayerEntry.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "shell/texts/LocalizationManager.h"
#include "shop/PurchaseConsumablesController.h"
#include "tests/support/DevicesTest.h"

using namespace Engine;
using namespace Korvane::Services;
using namespace Platform;
using Korvane::Tessivar::DataBase::Connection;
using Korvane::Tessivar::Game::BalanceCounter;
using Korvane::Tessivar::Game::FortuneExclusions;
using testing::AllOf;
using testing::HasSubstr;

namespace {

constexpr TimeSpan Hour = TimeSpan::FromHours(1);

class CloudSaveTest : public DevicesTest {
protected:
    /// The money that the first bundle holds. The game has been started anew since.
    double BuyBundleOn(const std::string& device) {
        using namespace Korvane::Tessivar::Game;
        Use(device);
        const ShopProduct& bundle = *ShopProduct::Find("Bundle1");
        // The goods are read once, before the purchase, so the sum returned is that of the very
        // goods handed to BuyProduct.
        const Goods goods = PurchaseConsumablesController::Instance->GoodsOf(bundle);
        IAPManager::Instance->BuyProduct(bundle, goods);
        Settle();
        // Settle() comes first so that the purchase has reached the store by the time it is
        // answered.
        TestStore::Answer(PaymentAnswer::Pay, {});
        Wait(2);
        Use(device);
        return goods.money;
    }
    /// The phone has put 2,500,000 into the cloud; the tablet, with 40,000, is asked to choose.
    void StandBeforeChoice() {
        BeginOnPhone(2'500'000);
        Use("tablet");
        SetBalance(40'000);
        SignIn();
    }
    /// The save of the cloud after a statement.
    std::string CloudSaveAfter(const std::string& copy, const char* sql) const {
        // A copy is one line of figures, a line break and then the database file. Only what
        // follows the first break is written out; without any break, npos + 1 wraps to 0 and the
        // whole copy is taken. The file is written afresh on each call, so the statements of two
        // calls don't add up.
        const std::string path = SavePath() + ".changed";
        Files::Write(path, copy.substr(copy.find('\n') + 1));
        // The temporary Connection ends with this statement, so the file is read back only after
        // the database has been let go.
        Connection(path).Run(sql);
        return *Files::Read(path);
    }
    static AdsService& Ads() { return *GameServices::Get<AdsService>(); }
};

// The lead changes twice. The tablet takes 2,500,000 from the cloud and raises it to 3,000,000,
// which leaves the phone behind; the phone then signs in again and puts its own 2,500,000 up on
// purpose, which leaves the tablet behind. A device that is behind keeps its own game and is
// signed out, and the cloud stays as the other one wrote it.
TEST_F(CloudSaveTest, APlayerSwitchesBetweenTwoDevicesAndLosesOnlyWhatHeGivesUp) {
    StandBeforeChoice();
    EXPECT_THAT(Text("cloud/fortune"), HasSubstr("2.5"));
    EXPECT_THAT(Text("device/fortune"), HasSubstr("40,000.00"));
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
    Tap("RestoreCompletedPopup/close");
    EXPECT_TRUE(IsShown("InternetPopupHandler"));
    SetBalance(3'000'000);
    // The upload falls due within the hour; until then the cloud still holds the 2,500,000.
    Sleep(Hour);
    EXPECT_EQ(CloudBalance(), 3'000'000);

    // The phone is behind now: it must not write over the tablet's game.
    ExpectLog("another device has written since");
    Use("phone");
    Wait(2);
    ExpectError("signed_out_other_device_desc");
    EXPECT_FALSE(AccountLink::IsLinked());
    EXPECT_EQ(Balance(), 2'500'000);
    EXPECT_EQ(CloudBalance(), 3'000'000);

    SignIn();
    // Choosing the device is the one way in this story in which an older game may replace a newer
    // copy.
    Choose("device");
    EXPECT_FALSE(IsShown("AuthScreen"));
    EXPECT_EQ(CloudBalance(), 2'500'000);
    ExpectLog("another device has written since");
    Use("tablet");
    Sleep(Hour);
    EXPECT_EQ(Balance(), 3'000'000);
    EXPECT_EQ(CloudBalance(), 2'500'000);
}

// They count nothing in the net worth, and were lost without a word.
TEST_F(CloudSaveTest, TheChoiceTellsTheTicketsOfBothGames) {
    Use("phone");
    BalanceCounter::Instance->SetTicketBalance(15);
    SignIn();
    Use("tablet");
    BalanceCounter::Instance->SetTicketBalance(1);
    SignIn();
    // 15 and 1 show the plural and the singular form of the text.
    EXPECT_EQ(Text("cloud/tickets"), "15 tickets");
    EXPECT_EQ(Text("device/tickets"), "1 ticket");
    Tap("cloud/choose");
    EXPECT_THAT(Text("QuestionPopup/text"), AllOf(HasSubstr("· 15 tickets)"), HasSubstr("· 1 ticket)")));
}

TEST_F(CloudSaveTest, TheAccountScreenPromisesNoCopyWhileNoneArrives) {
    using Korvane::Localization::Localize;
    BeginOnPhone(100);
    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::Fail);
    AllowLog("Upload Not Finished");
    // The hours add up, as the clock is not set back between the rounds: 1.9 after the first, 1.9
    // + 70.1 = 72 after the second, which is the number that the late text must name.
    const std::pair<double, std::string> descriptions[] = {{1.9, Localize("cloud_save_on_desc")},
                                                           {70.1, Localize("cloud_save_late_desc", 72)}};
    for (const auto& [hours, description] : descriptions) {
        Sleep(Hour * hours);
        EXPECT_EQ(Text("AuthScreen/description"), description);
    }
    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::Answer);
    // A failed upload is tried again after a minute, so this is enough for the promise to return.
    Sleep(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Text("AuthScreen/description"), Localize("cloud_save_on_desc"));
}

TEST_F(CloudSaveTest, NothingIsUploadedBeforeTheDecisionAndAnInterruptedOneSignsOut) {
    StandBeforeChoice();
    const std::string copy = CloudCopy();
    Sleep(Hour * 2);
    // Going to the background is an occasion to upload too, so it has to be tried as well as the
    // two hours of waiting.
    FrameLoop::Pause(true);
    FrameLoop::Pause(false);
    Tap("cloud/choose");
    // Back closes only the question; the choice beneath it stays open and undecided.
    Back();
    Wait(1);
    EXPECT_TRUE(IsShown("RestoreChoicePopup"));
    Kill();
    Sleep(Hour);
    EXPECT_FALSE(AuthClient::CurrentUser());

    SignIn();
    // Closing the popup is the second way to leave the choice undecided, and it signs out just as
    // the kill does.
    Tap("RestoreChoicePopup/close");
    EXPECT_FALSE(AuthClient::CurrentUser());
    EXPECT_EQ(Balance(), 40'000);
    // Compared inside EXPECT_TRUE, so that a mismatch does not print two whole databases.
    EXPECT_TRUE(CloudCopy() == copy);
}

// Each round confirms the restore and kills the game one frame later than the round before: after
// 0 frames, then 1, then 2. The loop ends once a restore got through and the balance is no longer
// 40,000; the limit of 20 stops it if that never happens.
TEST_F(CloudSaveTest, KilledAtAnyStepOfARestoreTheDeviceHasOneWholeGame) {
    StandBeforeChoice();
    int diedHalfway = 0;
    for (int frames = 0; Balance() == 40'000; ++frames) {
        SCOPED_TRACE(frames);
        ASSERT_LT(frames, 20);
        // The first round still has the popup from StandBeforeChoice(); later ones follow a kill,
        // which signed the player out.
        if (frames > 0) SignIn();
        Tap("cloud/choose");
        // JustTap leaves the frames after the tap to the loop below, which has to count them
        // itself.
        JustTap("yes");
        for (int i = 0; i < frames; ++i)
            Step();
        // Asked before the kill, because this decides which of the two games the next start must
        // show. A mixture, such as the new balance without the link, fails one of the checks
        // below.
        const bool wasRestored = Events("cloud_download_success") > 0;
        // Adds 1 for a round in which the old save was set aside at the moment of the kill.
        diedHalfway += Files::Exists(SavePath() + ".bak");
        Kill();
        Wait(2);
        EXPECT_EQ(Balance(), wasRestored ? 2'500'000 : 40'000);
        EXPECT_EQ(AccountLink::IsLinked(), wasRestored);
        EXPECT_EQ(CloudBalance(), 2'500'000);
        EXPECT_FALSE(Files::Exists(std::filesystem::path(SavePath()).replace_filename("main_loaded.db")));
    }
    // Without this the test could pass though no kill had ever fallen between the moves of the
    // files.
    EXPECT_GT(diedHalfway, 0);
    EXPECT_FALSE(Files::Exists(SavePath() + ".bak"));
}

TEST_F(CloudSaveTest, KilledBetweenTheTwoRenamesTheOldSaveComesBack) {
    Use("tablet");
    SetBalance(40'000);
    const std::string path = SavePath();
    // The phone is taken up meanwhile, so that the tablet's game is not running while its file is
    // moved. The rename leaves what a kill after the first of the two would leave: a .bak and no
    // save.
    Use("phone");
    std::filesystem::rename(path, path + ".bak");
    Use("tablet");
    EXPECT_EQ(Balance(), 40'000);
}

TEST_F(CloudSaveTest, ADamagedEmptyOrForeignFileChangesNothing) {
    StandBeforeChoice();
    const std::string copy = CloudCopy();
    const std::string save = copy.substr(copy.find('\n') + 1);
    // The damage ranges from files that are no database to sound databases with wrong content.
    // "overwritten" spoils only the last 8192 bytes and keeps SQLite's header at the start, so a
    // look at the header would not find it. 9e999 is too large for a double and becomes infinity.
    // The CHECK holds for the 2,500,000 in the save, but would refuse any balance from 2,600,000
    // on, so such a game could load and then fail to save.
    const std::pair<const char*, std::string> files[] = {
        {"empty", ""},
        {"text", std::string(5000, 'x')},
        {"cut off", save.substr(0, save.size() / 2)},
        {"overwritten", save.substr(0, save.size() - 8192) + std::string(8192, 'x')},
        {"newer", CloudSaveAfter(copy, "PRAGMA user_version = 999")},
        {"no player", CloudSaveAfter(copy, "DELETE FROM PLAYER_TABLE")},
        {"two players", CloudSaveAfter(copy, "INSERT INTO PLAYER_TABLE (BALANCE) VALUES (1)")},
        {"view", CloudSaveAfter(copy, "CREATE VIEW V AS SELECT 1")},
        {"trigger", CloudSaveAfter(copy, "CREATE TRIGGER T AFTER UPDATE ON PLAYER_TABLE BEGIN SELECT 1; END")},
        {"balance of words", CloudSaveAfter(copy, "UPDATE PLAYER_TABLE SET BALANCE = 'plenty'")},
        {"no balance", CloudSaveAfter(copy, "UPDATE PLAYER_TABLE SET BALANCE = NULL")},
        {"endless balance", CloudSaveAfter(copy, "UPDATE PLAYER_TABLE SET BALANCE = 9e999")},
        {"column missing", CloudSaveAfter(copy, "ALTER TABLE PLAYER_TABLE DROP COLUMN TICKET_BALANCE")},
        {"table missing", CloudSaveAfter(copy, "DROP TABLE CLICKER_TABLE")},
        {"tickets of words", CloudSaveAfter(copy, "UPDATE PLAYER_TABLE SET TICKET_BALANCE = 'plenty'")},
        {"constraint", CloudSaveAfter(copy, "ALTER TABLE PLAYER_TABLE ADD COLUMN C INTEGER CHECK (BALANCE < 2600000)")},
        {"index", CloudSaveAfter(copy, "CREATE UNIQUE INDEX I ON PREFS_TABLE (NAME)")}};
    for (const auto& [name, content] : files) {
        SCOPED_TRACE(name);
        ReplaceCloudSave(content);
        // A refused restore signs the player out, so from the second file on he has to sign in to
        // be asked again.
        if (!IsShown("RestoreChoicePopup")) SignIn();
        ExpectLog("Critical error during database replacement");
        Choose("cloud");
        ExpectError("restore_failed_desc");
        EXPECT_FALSE(IsShown("AccountWaitPopup"));
        EXPECT_FALSE(AuthClient::CurrentUser());
        EXPECT_EQ(Balance(), 40'000);
        // The refused file stays in the cloud byte for byte; the device does not put its own game
        // over it.
        EXPECT_TRUE(CloudCopy().ends_with("\n" + content));
    }
    EXPECT_EQ(Events("cloud_replace_rollback"), 0) << "refused before anything was touched";
}

TEST_F(CloudSaveTest, AnOlderCopyIsBroughtUpToDateAndThePlayerStaysSignedIn) {
    StandBeforeChoice();
    // Only the version number goes back to 18; the balance in the copy remains the phone's.
    ReplaceCloudSave(CloudSaveAfter(CloudCopy(), "PRAGMA user_version = 18"));
    if (!IsShown("RestoreChoicePopup")) SignIn();
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
    // Playing on for an hour shows that the link outlived the upgrade: the next upload is accepted
    // as this device's own.
    SetBalance(3'000'000);
    Sleep(Hour);
    EXPECT_EQ(CloudBalance(), 3'000'000);
}

TEST_F(CloudSaveTest, AnOlderCopyThatLacksAColumnAfterItsUpgradeChangesNothing) {
    StandBeforeChoice();
    ReplaceCloudSave(CloudSaveAfter(CloudCopy(), "PRAGMA user_version = 18"));
    // CloudCopy() is read again here, so this change comes on top of the lowered version and the
    // copy carries both.
    ReplaceCloudSave(CloudSaveAfter(CloudCopy(), "ALTER TABLE PLAYER_TABLE DROP COLUMN TICKET_BALANCE"));
    if (!IsShown("RestoreChoicePopup")) SignIn();
    ExpectLog("it lacks TICKET_BALANCE of PLAYER_TABLE");
    Choose("cloud");
    ExpectError("restore_failed_desc");
    // After the kill the balance comes from the file and not from memory, so this proves that the
    // save itself was left alone.
    Kill();
    EXPECT_EQ(Balance(), 40'000);
}

TEST_F(CloudSaveTest, ASaveThatCannotBeLoadedIsRolledBackAndTheGameGoesOnSaving) {
    StandBeforeChoice();
    // Choose() is split into its two taps so that the watcher is set up just before the restore
    // begins.
    Tap("cloud/choose");
    bool hasFailed = false;
    const auto watcher = Connection::Executing().Subscribe([&](std::string_view sql) {
        // Throws once only, at the first statement that reads CLICKER_TABLE. The exchange stands
        // behind the &&, so other statements don't use up the one failure, and the old save can be
        // read again during the rollback.
        if (sql.find("FROM CLICKER_TABLE") != sql.npos && !std::exchange(hasFailed, true))
            throw std::runtime_error("unreadable");
    });
    ExpectLog("Critical error during database replacement");
    Tap("yes");
    // The watcher holds hasFailed by reference and must not outlive this test.
    Connection::Executing().Unsubscribe(watcher);
    ExpectError("restore_failed_desc");
    // Here the files had already been exchanged, unlike with the damaged files above, which are
    // refused with no rollback.
    EXPECT_EQ(Events("cloud_replace_rollback"), 1);
    EXPECT_EQ(Balance(), 40'000);
    EXPECT_FALSE(FortuneExclusions::HasPersistedWindow());
    // A new balance that survives a kill shows that the game writes to the old save again after
    // the rollback.
    SetBalance(41'000);
    Kill();
    EXPECT_EQ(Balance(), 41'000);
}

TEST_F(CloudSaveTest, TheWaitingPanelHoldsThePlayerAndEndsWhenTheRestoreCannotGoOn) {
    StandBeforeChoice();
    // The download never answers, so the panel would stay for good if nothing else ended the wait.
    CloudServer::SetBehaviour(CloudCall::Download, Behaviour::StaySilent);
    Choose("cloud");
    Back();
    EXPECT_TRUE(IsShown("AccountWaitPopup"));
    ExpectLog("cancelled");
    // Losing the network is what ends it, within the two seconds that follow.
    Device::SetReachability(Reachability::NotReachable);
    Wait(2);
    ExpectError("restore_failed_desc");

    Device::SetReachability(Reachability::LocalNetwork);
    Step();
    SignIn();
    // Signs out behind the open popup, so the restore starts without a user and has to end by
    // itself.
    AuthClient::SignOut();
    ExpectLog("Cant load progres of anonymous user");
    Choose("cloud");
    ExpectError("restore_failed_desc");
    EXPECT_FALSE(IsShown("AccountWaitPopup"));
}

TEST_F(CloudSaveTest, AdvertRemovalOfTheDeviceSurvivesARestoreFromAnotherTimeZone) {
    // Tokyo is nine hours ahead of UTC. The zone is set before each device is taken up, so the two
    // saves are made under different zones, and an end kept as local time would come out shifted
    // by those nine hours.
    Clock::SetTimeZone("Asia/Tokyo");
    BeginOnPhone(2'500'000);
    Clock::SetTimeZone("UTC");
    Use("tablet");
    Ads().AddPurchasedNoAds("noAdsSevenDays");
    const UtcTime end = Ads().NoPurchasedAdsEndTime();
    SignIn();
    Choose("cloud");
    // The end must hold in the stored data too, so the game is started anew before it is checked.
    Kill();
    EXPECT_EQ(Balance(), 2'500'000);
    EXPECT_EQ(Ads().NoPurchasedAdsEndTime(), end);
}

TEST_F(CloudSaveTest, AdvertRemovalOfTheCloudComesWithIt) {
    Use("phone");
    Ads().AddPurchasedNoAds("noAdsLifetime");
    SignIn();
    Use("tablet");
    Ads().AddPurchasedNoAds("noAdsSevenDays");
    SignIn();
    Choose("cloud");
    // The seven days bought on the tablet must not take the place of the lifetime removal.
    EXPECT_TRUE(Ads().IsLifetimeNoAds());
}

TEST_F(CloudSaveTest, OfTwoPeriodsWithoutAdvertsTheLaterEndStays) {
    // Each purchase lasts seven days and is made an hour or more after the one before, so the ends
    // rise in the order "earlier", "phone", "later".
    const auto buyAfterAnHour = [this](const std::string& device) {
        Use(device);
        Sleep(Hour);
        Ads().AddPurchasedNoAds("noAdsSevenDays");
        return Ads().NoPurchasedAdsEndTime();
    };
    buyAfterAnHour("earlier");
    const UtcTime ofCloud = buyAfterAnHour("phone");
    SignIn();
    const UtcTime ofLater = buyAfterAnHour("later");
    // The phone's game is the one in the cloud. "earlier" therefore gains the cloud's later end,
    // while "later" keeps its own.
    for (const auto& [device, end] : {std::pair{"earlier", ofCloud}, {"later", ofLater}}) {
        Use(device);
        SignIn();
        Choose("cloud");
        EXPECT_EQ(Ads().NoPurchasedAdsEndTime(), end) << device;
    }
}

TEST_F(CloudSaveTest, ABundleThatTheDeviceHasPaidForComesIntoTheRestoredGame) {
    BeginOnPhone(2'500'000);
    const double money = BuyBundleOn("tablet");
    SignIn();
    Choose("cloud");
    // The tablet's balance is given up with its game, but what was paid for there is added once to
    // the restored one.
    EXPECT_EQ(Balance(), 2'500'000 + money);
}

TEST_F(CloudSaveTest, ThatBundleComesAlsoWhenTheStoreIsSilentAndTheGameIsKilled) {
    BeginOnPhone(2'500'000);
    const double money = BuyBundleOn("tablet");
    TestStore::SetBehaviour(StoreRequest::FetchPurchases, Behaviour::StaySilent);
    SignIn();
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
    // The first new run brings the bundle in; the second must leave the sum as it is, or the money
    // would be given twice.
    for (int run = 0; run < 2; ++run) {
        Kill();
        Wait(2);
        EXPECT_EQ(Balance(), 2'500'000 + money);
    }
}

TEST_F(CloudSaveTest, UploadsEveryHourOnceAfterAnAbsenceAndAMinuteAfterAFailure) {
    Use("phone");
    SetBalance(1234.5);
    BalanceCounter::Instance->SetTicketBalance(15);
    SignIn();
    // The figures stand in the first line of the copy, the balance as text with two decimals:
    // 1234.5 becomes "1234.50".
    EXPECT_THAT(CloudCopy().substr(0, 200), HasSubstr(R"("balance":"1234.50","tickets":"15")"));
    Sleep(TimeSpan::FromMinutes(58));
    // The one upload is that of the sign-in; 58 minutes are still short of the hour.
    EXPECT_EQ(Events("cloud_upload_start"), 1);
    Sleep(Hour * 4.5);
    Wait(5);
    // Four and a half hours were slept through, yet they bring one upload and not four.
    EXPECT_EQ(Events("cloud_upload_start"), 2);

    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::Fail);
    ExpectLog("Upload Not Finished");
    Sleep(Hour);
    CloudServer::SetBehaviour(CloudCall::Upload, Behaviour::Answer);
    // After 50 seconds the retry has not come yet; the next ten complete the minute and it
    // succeeds as the third.
    Sleep(TimeSpan::FromSeconds(50));
    EXPECT_EQ(Events("cloud_upload_success"), 2);
    Sleep(TimeSpan::FromSeconds(10));
    EXPECT_EQ(Events("cloud_upload_success"), 3);
}

TEST_F(CloudSaveTest, TheBackgroundUploadsAtMostEveryFiveMinutesAndOneAtATime) {
    BeginOnPhone(100);
    // The first upload was made at the sign-in. Pausing at once makes the second, a pause 4
    // minutes later makes none, and 2 more minutes put 6 between it and the next, which makes the
    // third.
    for (const auto& [minutes, uploads] : {std::pair{0, 2}, {4, 2}, {2, 3}}) {
        Sleep(TimeSpan::FromMinutes(minutes));
        FrameLoop::Pause(true);
        EXPECT_EQ(Events("cloud_upload_start"), uploads);
        FrameLoop::Pause(false);
    }
    SetBalance(200);
    CloudSave().SaveToStorage().Forget();
    // The third upload is still under way, so this request starts none beside it. The new balance
    // must reach the cloud all the same, a second later.
    EXPECT_EQ(Events("cloud_upload_start"), 3);
    Wait(1);
    EXPECT_EQ(CloudBalance(), 200);
}

TEST_F(CloudSaveTest, AnUploadWhoseAnswerWasNeverHeardIsStillTheDevicesOwn) {
    BeginOnPhone(100);
    SetBalance(200);
    CloudSave().SaveToStorage().Forget();
    // One frame is enough for the server to store the copy but not for the device to hear of it,
    // as the two assertions below make sure.
    Step();
    ASSERT_EQ(CloudBalance(), 200);
    ASSERT_EQ(Events("cloud_upload_success"), 1);
    // The answer is lost with the run. The next run must still know the 200 in the cloud as its
    // own, or it would take it for the work of another device and sign out.
    Kill();
    SetBalance(300);
    Sleep(Hour);
    EXPECT_EQ(CloudBalance(), 300);
}

TEST_F(CloudSaveTest, ALostSaveNeverGoesOverTheCopyInTheCloud) {
    BeginOnPhone(2'500'000);
    // The file goes while the game is running. The upload asked for now finds nothing to send, and
    // the next start has a new, empty game that must not be sent either.
    std::filesystem::remove(SavePath());
    ExpectLog("main.db not found at ");
    CloudSave().SaveToStorage().Forget();
    Use("phone");
    Sleep(Hour);
    ExpectError("signed_out_damaged_save_desc");
    EXPECT_FALSE(AccountLink::IsLinked());
    SignIn();
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
}

TEST_F(CloudSaveTest, ADamagedSaveNeverGoesOverTheCopyInTheCloud) {
    BeginOnPhone(2'500'000);
    const std::string copy = CloudCopy();
    // A balance unlike the one in the cloud, so that an upload of any kind would change the copy.
    SetBalance(5);
    Korvane::Database().ExecuteCommand("DROP TABLE OWNED_RETRO_CARS_TABLE");
    ExpectLog("Upload Not Finished: it lacks ID of OWNED_RETRO_CARS_TABLE");
    CloudSave().SaveToStorage().Forget();
    Wait(2);
    EXPECT_TRUE(CloudCopy() == copy);

    // The next start mends the table, but what it held is gone. The player is therefore signed
    // out, and the whole copy in the cloud waits for him to choose it.
    ExpectLog("OWNED_RETRO_CARS_TABLE lacks columns");
    ExpectLog("The save was damaged and is mended");
    Kill();
    Wait(2);
    ExpectError("signed_out_damaged_save_desc");
    Sleep(Hour);
    EXPECT_TRUE(CloudCopy() == copy);
    SignIn();
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
}

TEST_F(CloudSaveTest, ACopyThatDoesNotTellItsNetWorthCanBeChosen) {
    BeginOnPhone(2'500'000);
    Use("tablet");
    HideCloudFigures();
    SignIn();
    EXPECT_EQ(Text("cloud/fortune"), "?");
    Choose("cloud");
    EXPECT_EQ(Balance(), 2'500'000);
}

TEST_F(CloudSaveTest, APhotoStaysOnTheDeviceOfWhoeverItShows) {
    using Korvane::Tessivar::Game::PlayerEntry;
    // The picture named "player" is what LoadPhoto() gives when there is no photo.
    const auto hasPhoto = [] { return PlayerEntry::LoadPhoto() != Pictures::Get("player"); };
    const auto takePhoto = [] { ASSERT_TRUE((PlayerEntry{"Ada", "", ""}.Save(Picture::FromBitmap(Bitmap(8, 8))))); };
    Use("phone");
    takePhoto();
    SignIn();
    Use("tablet");
    takePhoto();
    SignIn();
    Choose("cloud");
    EXPECT_EQ(PlayerEntry::Load().firstName, "Ada");
    // The name came with the save, the photo did not. The tablet's old photo is gone as well,
    // since the game there now belongs to the player from the cloud.
    EXPECT_FALSE(hasPhoto());
    Use("phone");
    EXPECT_TRUE(hasPhoto());
}

TEST_F(CloudSaveTest, TheCloudIsAskedThreeTimes) {
    BeginOnPhone(2'500'000);
    Use("tablet");
    CloudServer::SetBehaviour(CloudCall::GetMetadata, Behaviour::Fail);
    for (int i = 0; i < 5; ++i)
        ExpectLog("Download Not Finished");
    ExpectLog("Cloud metadata load failed");
    SignIn();
    Wait(4);
    ExpectError("restore_failed_desc");
    EXPECT_FALSE(AuthClient::CurrentUser());

    SignIn();
    Wait(1.5);
    // The server recovers while the tries are still going on, so a later one gets through and the
    // choice appears without a second sign-in.
    CloudServer::SetBehaviour(CloudCall::GetMetadata, Behaviour::Answer);
    Wait(3);
    EXPECT_TRUE(IsShown("RestoreChoicePopup"));
}

TEST_F(CloudSaveTest, TheStorageKeepsAUserOutOfOtherFolders) {
    BeginOnPhone(100);
    const std::string own = AuthClient::CurrentUser()->userId + "/main.db";
    // One address lies in the folder of another user; the other ends in the user's own path but in
    // the wrong place, so the right id alone must not open the way.
    for (const std::string& address : {std::string("gs://desktop/Saves/other/main.db"), "gs://../" + own}) {
        const auto upload = CloudStorage::Upload(address, "x", {}, "");
        Settle();
        EXPECT_THROW(upload.Result(), CloudError) << address;
    }
}

}  // namespace
