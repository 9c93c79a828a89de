#pragma once

#include <map>
#include <optional>
#include <string>

#include "app/GameDriver.h"
#include "online/cloud/CloudSaveService.h"
#include "tests/support/ServicesTest.h"

/// One player's devices, which share a cloud. The game runs on one of them at a time.
class DevicesTest : public ServicesTest {
public:
    DevicesTest();
    ~DevicesTest() override;

    /// Closes the game where it runs and starts it on this device, which is new at its first mention.
    void Use(const std::string& device, const std::string& launchAddress = {});
    /// The system ends the game without a word; it starts again on the same device.
    void Kill(const std::string& launchAddress = {});
    std::string SavePath() const { return _root + "/" + _device + "/main.db"; }

    /// Also waits for what the tap opens or closes.
    void Tap(std::string_view id);
    /// Stops in the frame in which the tap counts.
    void JustTap(std::string_view id) { _driver->Tap(id); }
    void Wait(double seconds);
    /// The game lies open for this long; then it has time for what is due.
    void Sleep(Engine::TimeSpan span);
    void Back() { _driver->Back(); }
    void OpenAccount();
    std::string Text(std::string_view id) const { return _driver->Text(id); }
    static bool IsShown(std::string_view id);
    /// Expects this error on the screen, and closes it.
    void ExpectError(std::string_view descriptionKey);

    /// Up to where the player has to decide, or is signed in.
    void SignIn(const std::string& provider = "google", const std::string& name = "ada");
    void EnterName(const std::string& name);
    /// "cloud" or "device", confirmed.
    void Choose(const std::string& progress);
    /// A new device "phone" with this much money, signed in and uploaded.
    void BeginOnPhone(double balance);

    static double Balance();
    static void SetBalance(double balance);
    static Korvane::Tessivar::Game::Saves::CloudSaveService& CloudSave();
    /// The one copy in the cloud, as the server keeps it: a line of metadata, then the save. Empty when there is none.
    std::string CloudCopy() const;
    void ReplaceCloudSave(const std::string& content) const;
    /// The metadata tell no net worth any more.
    void HideCloudFigures() const;
    /// The balance in the save that the cloud holds.
    double CloudBalance() const;
    int Events(const std::string& name) const;

private:
    std::string CloudFile() const;
    void Start(const std::string& launchAddress);

    std::string _root;
    std::string _device;
    std::optional<GameDriver> _driver;
};
