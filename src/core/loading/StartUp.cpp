/*
 * Brings the game up step by step: the log and texts, the database and preferences, the online
 * services, the saved game and at last the game scene. Services go through `Start`, which logs a
 * failure and carries on; the database, preferences and saved game go through `StartEssential`,
 * which waits in the `Failed` state until the player retries or starts anew. Once the save is
 * loaded, `Init` starts the earning, completes `WhenLoaded` and hands over to
 * `WaitForRemoteConfigs`, which settles start money and season before it opens the scene.
 */
#include "core/loading/StartUp.h"

#include <filesystem>

#include "core/BalanceCounter.h"
#include "core/DownloadService.h"
#include "core/PrefsService.h"
#include "core/RemoteConfigService.h"
#include "core/SharedRemoteValues.h"
#include "core/loading/LoadedGame.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/EventLog.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsPopup.h"
#include "online/adverts/AdsRemoteValues.h"
#include "online/adverts/AdsService.h"
#include "online/cloud/CloudSaveService.h"
#include "online/logs/LogService.h"
#include "online/reminders/NotificationsManager.h"
#include "online/retention/RetentionController.h"
#include "platform/analytics/FacebookClient.h"
#include "platform/remote_config/RemoteConfigClient.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/PlayerDataTables.h"
#include "shell/phone/HapticService.h"
#include "shell/texts/LocalizationManager.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game {

using namespace Services;
using DataBase::DatabaseService;
using Localization::LocalizationManager;
using Platform::FacebookClient;
using Platform::RemoteConfigClient;

namespace {

constexpr std::size_t GameScene = 1;
constexpr const char* StartMoneyAdded = "start_money_added";
constexpr double StartMoney = 10000;
/// The loading screen fades for one second and stays for another.
constexpr double SeasonChangeSeconds = 2;

void LogStart(const std::string& name) {
    Log::Info("[Start] " + name);
}

/// The game does without a service that fails.
Task<> Start(std::string name, std::function<Task<>()> start) {
    // `name` and `start` are taken by value because this coroutine can outlive the call: its frame
    // keeps them, and the captures of `start`, until the service is up.
    LogStart(name);
    try {
        auto starting = start();
        co_await starting;
    } catch (const std::exception& error) {
        Log::Error("[Start] " + name + " failed: " + error.what());
    }
}

template <class Service>
Task<> Start(std::string name, std::shared_ptr<Service> service) {
    // Registered before `Init` runs, and still registered if that fails. `GameServices` takes over
    // the pointer, so the plain one is kept for the call.
    Service* added = GameServices::Add(std::move(service));
    return Start(std::move(name), [added] { return added->Init(); });
}

void StartFacebook() {
    // Subscribed before `Initialize`, so that the event is not missed if it comes at once. The
    // options are set ahead of `ActivateApp`.
    FacebookClient::Initialized().Subscribe([] {
        FacebookClient::SetDataProcessingOptions({"LDU"}, 0, 0);
        FacebookClient::ActivateApp();
    });
    FacebookClient::Initialize();
}

void SetupABTests(const RemoteConfigService& remoteConfigService) {
    const auto report = [](std::string_view flag, std::string_view name, int value) {
        // Reports nothing while the flag of the test is off. The value becomes part of the
        // message: a delay of 90000 milliseconds is sent as `interstitial_delay_90`.
        if (!RemoteConfigClient::GetBool(flag)) return;
        FirebaseService::SendSimpleMessageToAllOnce(FormatInvariant("{0}_{1}", name, value));
    };
    using Keys = RemoteConfigService;
    report(Keys::AdBreakABStarted, "ad_break", Services::Remote::AdBreakEnabled.Get());
    report(Keys::AdWakeUpABStarted, "ad_wake_up", Services::Remote::AdWakeUpEnabled.Get());
    report(Keys::AdsInitialDelayABStarted, "ads_initial_delay", Services::Remote::AdsInitialDelayHours.Get());
    report(Keys::InterstitialDelayABStarted, "interstitial_delay",
           remoteConfigService.InterstitialMillisecondsDelay / 1000);
    if (RemoteConfigClient::GetBool(Keys::HVAABTestEnabled)) {
        FirebaseService::SendSimpleMessageToAll(Services::Remote::HVAEnabled.Get() ? "hva_on" : "hva_off");
    }
}

void CheckForNewYear() {
    const auto period = RemoteConfigService::ParsePeriod(GameData::NewYearDatesString);
    const UtcTime now = Clock::UtcNow();
    // The end is exclusive: at that very moment the season is over. Dates that cannot be parsed
    // count as no season.
    GameData::NewYearMustEnabled =
        GameData::NewYearForceState && period && period->first <= now && now < period->second;
}

void AddStartMoney() {
    if (Preferences::GetInt(StartMoneyAdded) != 0) return;
    if (Services::Remote::AppStore.Get() == 0) {
        // When the payment is refused the mark stays unset, so the next start tries again. For any
        // other value of `AppStore` no money is given, yet the mark is set, and a later change of
        // that value gives nothing either.
        if (!BalanceCounter::Instance->Receive(StartMoney, [] { return true; })) return;
    }
    Preferences::SetInt(StartMoneyAdded, 1);
    Preferences::Save();
}

void OnConfigInitDone() {
    // Needs the loaded wallet, which refuses payments before that.
    AddStartMoney();
    BalanceCounter::Instance->FollowSettings();
    if (const auto* remoteConfigService = GameServices::Get<RemoteConfigService>()) SetupABTests(*remoteConfigService);
    GameData::LastLoginVersion = Device::Version();
}

bool IsOfDevice(const std::exception& error) {
    const auto* sql = dynamic_cast<const DataBase::SqlError*>(&error);
    // A database error says for itself whether the device is to blame, and a file system error
    // always counts as such. Anything else is taken as damage to the save, which lets the player
    // start anew.
    return (sql && sql->IsOfDevice()) || dynamic_cast<const std::filesystem::filesystem_error*>(&error);
}

void OpenNewSave() {
    DatabaseService& database = Database();
    database.SetAside();
    database.Init().Result();
    // The preferences must be read again from the new file. If the database step itself failed,
    // their service does not exist yet and is started later in its own step.
    if (auto* prefs = GameServices::Get<PrefsService>()) prefs->Init().Result();
}

}  // namespace

void StartUp::OnBecameInstance() {
    Init().Forget();
}

Task<> StartUp::Init() {
    auto log = Start("LogService", std::make_shared<LogService>());
    co_await log;
    // Started here but awaited further down, so the texts load while other services start.
    auto localization = Start("LocalizationManager", std::make_shared<LocalizationManager>());
    // The loading screen shows before the first slow step.
    auto shown = NextUpdate();
    co_await shown;

    // Added outside the step, so that a retry repeats `Init` on the same object and does not add a
    // second one.
    GameServices::Add(std::make_shared<DatabaseService>());
    auto database = StartEssential("DatabaseService", [] { return Database().Init(); });
    co_await database;
    GameServices::Add(std::make_shared<PrefsService>());
    auto prefs = StartEssential("PrefsService", [] { return Prefs().Init(); });
    co_await prefs;
    auto haptic = Start("HapticService", std::make_shared<HapticService>());
    co_await haptic;
    auto analytics = Start("FirebaseService", std::make_shared<FirebaseService>());
    co_await analytics;
    auto download = Start<IDownloadService>("DownloadService", std::make_shared<DownloadService>());
    co_await download;
    LogStart("Facebook");
    StartFacebook();
    GameServices::Add(std::make_shared<AdsPopup>());
    auto remoteConfig = Start("RemoteConfigService", std::make_shared<RemoteConfigService>());
    co_await remoteConfig;
    auto* ads = GameServices::Add(std::make_shared<AdsService>());
    ads->SetRemoteConfigService();
    // Runs on while the notifications are added; the income is touched only after the `co_await`
    // below.
    auto placements = Start("AdsService", [ads] { return ads->Init(); });
    GameServices::Add(std::make_shared<NotificationsManager>());
    co_await placements;
    ads->Income().InitAccumulatedIncome();
    // Runs side by side with the store, and both are awaited before the cloud save starts.
    auto retention = Start("RetentionController", std::make_shared<RetentionController>());
    FirebaseService::SendSimpleMessageToAllOnce("first_start");
    ads->Income().SendAccumulatedIncome();
    auto store = Start("IAPManager", std::make_shared<IAPManager>());
    co_await store;
    co_await retention;
    co_await localization;
    FirebaseService::SendSimpleMessageToAllOnce("first_consent_accepted");
    auto cloudSave = Start("CloudSaveService", std::make_shared<Saves::CloudSaveService>());
    co_await cloudSave;

    // One step for both calls: if the player's row cannot be read, a retry loads the whole game
    // again.
    auto load = StartEssential("Saved game", [ads] {
        LoadedGame::Load();
        // Once: a restored save does not take away what was bought on this device.
        ads->InitializePurchasedNoAds(LoadedGame::PlayerRow());
        return Task<>::Completed();
    });
    co_await load;
    // Earning starts after loading, which replaces the balance. `Running` is set before `_loaded`
    // completes, so whoever waited for it finds the new state.
    BalanceCounter::Instance->BeginEarning();
    BalanceCounter::Instance->OnGlobalTick.Subscribe(&ads->Income(), &AdsIncome::SendIncomeEvent);
    SetState(StartUpState::Running);
    _loaded.TrySetResult();
    StartRoutine(WaitForRemoteConfigs());
}

Task<> StartUp::StartEssential(std::string name, std::function<Task<>()> start) {
    for (;;) {
        LogStart(name);
        try {
            if (_startsAnew) OpenNewSave();
            // Cleared only once the new save is open. If opening it throws, the next retry tries
            // that again before the step itself.
            _startsAnew = false;
            auto starting = start();
            co_await starting;
            co_return;
        } catch (const std::exception& error) {
            Log::Error("[Start] " + name + " failed, the game waits: " + error.what());
            EventLog::Add("start_failed", {{"step", name}, {"error", error.what()}});
            _isSaveDamaged = !IsOfDevice(error);
        }
        // Waiting happens down here because C++ allows no `co_await` in a handler. The source is
        // renewed before `Failed` is announced: a used one would end the wait at once, and a
        // listener may retry straight from the event.
        _retry = TaskSource<>();
        SetState(StartUpState::Failed);
        auto retry = _retry.Task();
        co_await retry;
        SetState(StartUpState::Starting);
    }
}

void StartUp::RetryStart() {
    // A second click before the state changes does no harm, as the source completes once.
    if (_state == StartUpState::Failed) _retry.TrySetResult();
}

void StartUp::StartAnew() {
    if (!IsSaveDamaged()) return;
    // Set before the retry, which may resume the waiting step at once, and that step reads the
    // flag.
    _startsAnew = true;
    RetryStart();
}

void StartUp::SetState(StartUpState state) {
    // Stored before the event, because `LoadingScreen::ShowProblem` reads the state back.
    _state = state;
    OnStateChanged.Raise();
}

Routine StartUp::WaitForRemoteConfigs() {
    co_await NextFrame();
    OnConfigInitDone();
    CheckForNewYear();
    const bool isNewYear = GameData::NewYearMustEnabled;
    // Compares the season due now with the one last shown. If they differ, the screen gets its two
    // seconds to fade before the new one is recorded; if not, the scene opens without the wait.
    if (isNewYear != GameData::NewYearActivated) {
        OnSeasonChanging.Raise(isNewYear);
        co_await Seconds(SeasonChangeSeconds);
        GameData::NewYearActivated = isNewYear;
    }
    Scenes::Load(GameScene);
}

}  // namespace Korvane::Tessivar::Game
