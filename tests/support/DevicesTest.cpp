/*
 * Runs the game on several pretended devices, each a folder under one root, with a cloud folder
 * beside them that they share. Use and Kill both end in Start, which puts a new driver in place of
 * the old one; the tapping and reading methods need that driver. The cloud helpers work directly
 * on the stored file, a metadata line followed by the database, and so see what was uploaded and
 * not what the game believes.
 */
#include "tests/support/DevicesTest.h"

#include <filesystem>

#include "app/ScreenSearch.h"
#include "core/BalanceCounter.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/InputField.h"
#include "platform/consent/ConsentManager.h"
#include "save/Connection.h"
#include "shell/texts/LocalizationManager.h"

using namespace Engine;
using Korvane::Tessivar::Game::BalanceCounter;
using Korvane::Tessivar::Game::Saves::CloudSaveService;

DevicesTest::DevicesTest() : _root(Device::DataFolder()) {
    // A fixed seed makes each run draw the same random numbers.
    Random::Seed(1);
}

DevicesTest::~DevicesTest() {
    if (_driver) _driver->Close();
}

void DevicesTest::Use(const std::string& device, const std::string& launchAddress) {
    if (_driver) _driver->Close();
    _device = device;
    Start(launchAddress);
}

void DevicesTest::Kill(const std::string& launchAddress) {
    // The files as they are now, logs included: ending the game in this process would tidy them up.
    const std::string folder = _root + "/" + _device;
    // The copy must come before Close, which changes the folder. Renaming it afterwards also frees
    // the "-killed" name for the next kill.
    std::filesystem::copy(folder, folder + "-killed", std::filesystem::copy_options::recursive);
    _driver->Close();
    std::filesystem::remove_all(folder);
    std::filesystem::rename(folder + "-killed", folder);
    Start(launchAddress);
}

void DevicesTest::Start(const std::string& launchAddress) {
    std::filesystem::create_directories(_root + "/" + _device);
    _driver.emplace(::Game::Options{.dataFolder = _root + "/" + _device,
                                    .cloudFolder = _root + "/cloud",
                                    .launchAddress = launchAddress,
                                    .locale = "en-US"});
    _driver->Start();
    // The consent window would cover what a test wants to tap, so it is answered here when it
    // appears.
    if (IsShown("ConsentWindow")) Tap("deny");
}

void DevicesTest::Tap(std::string_view id) {
    JustTap(id);
    Wait(1.5);
}

void DevicesTest::Wait(double seconds) {
    // Time passes in small steps so that the game gets its frames: the 1.5 seconds after a tap are
    // about 30 of them.
    for (double passed = 0; passed < seconds; passed += 0.05)
        Step(0.05);
}

void DevicesTest::Sleep(TimeSpan span) {
    // The clock jumps in one go, without frames in between; what fell due is handled in the wait.
    Clock::Advance(span);
    Wait(2.5);
}

void DevicesTest::OpenAccount() {
    if (!IsShown("AuthScreen")) _driver->Open("AuthScreen");
}

bool DevicesTest::IsShown(std::string_view id) {
    return !ScreenSearch::FindShown(id).empty();
}

void DevicesTest::ExpectError(std::string_view descriptionKey) {
    // A failed assertion leaves this method but not the calling test, which goes on.
    ASSERT_TRUE(IsShown("ErrorWindowHandler")) << descriptionKey;
    EXPECT_EQ(Text("ErrorWindowHandler/description"), Korvane::Localization::Localize(descriptionKey));
    Tap("ErrorWindowHandler/close");
}

void DevicesTest::SignIn(const std::string& provider, const std::string& name) {
    OpenAccount();
    Tap(provider + "/link");
    EnterName(name);
}

void DevicesTest::EnterName(const std::string& name) {
    _driver->Reveal("TestSignInPage/account").Get<InputField>()->SetText(name);
    Step();
    Tap("approve");
}

void DevicesTest::Choose(const std::string& progress) {
    Tap(progress + "/choose");
    Tap("yes");
}

void DevicesTest::BeginOnPhone(double balance) {
    Use("phone");
    SetBalance(balance);
    SignIn();
    ASSERT_EQ(CloudBalance(), balance);
}

double DevicesTest::Balance() {
    return BalanceCounter::Instance->Balance;
}

void DevicesTest::SetBalance(double balance) {
    BalanceCounter::Instance->SetBalance(balance);
}

CloudSaveService& DevicesTest::CloudSave() {
    return *Korvane::Services::GameServices::Get<CloudSaveService>();
}

std::string DevicesTest::CloudFile() const {
    std::error_code none;
    // With the error code, a cloud folder that does not exist yet gives an empty loop instead of
    // an exception, and the result is an empty path.
    for (const auto& account : std::filesystem::directory_iterator(_root + "/cloud/storage/desktop/Saves", none)) {
        if (Files::Exists(account.path() / "main.db")) return account.path() / "main.db";
    }
    return {};
}

std::string DevicesTest::CloudCopy() const {
    return Files::Read(CloudFile()).value_or("");
}

void DevicesTest::ReplaceCloudSave(const std::string& content) const {
    const std::string copy = CloudCopy();
    // Keeps the metadata line with its line break and replaces what follows, so the metadata still
    // describe the old save.
    Files::Write(CloudFile(), copy.substr(0, copy.find('\n') + 1) + content);
}

void DevicesTest::HideCloudFigures() const {
    std::string copy = CloudCopy();
    // The 9 counts the quotes around the key. The metadata come first in the file, so the first
    // match is theirs; without a match, replace throws.
    Files::Write(CloudFile(), copy.replace(copy.find("\"balance\""), 9, "\"nothing\""));
}

double DevicesTest::CloudBalance() const {
    const std::string copy = CloudCopy();
    // Tells a missing copy from a saved balance of 0.
    if (copy.empty()) return -1;
    // The database can be opened only without the metadata line, so the rest goes into a file of
    // its own.
    Files::Write(_root + "/looked-at.db", copy.substr(copy.find('\n') + 1));
    return Korvane::Tessivar::DataBase::Connection(_root + "/looked-at.db")
        .Read<double>("SELECT BALANCE FROM PLAYER_TABLE");
}

int DevicesTest::Events(const std::string& name) const {
    // The space after the name demands the whole name: "buy" does not count "buy_click".
    return static_cast<int>(std::ranges::count_if(
        Messages(), [&](const std::string& message) { return message.starts_with("Event " + name + " "); }));
}
