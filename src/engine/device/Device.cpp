/*
 * Holds one set of facts about the device and the game, gathered on first use and then read and
 * overwritten through static functions. The starting values come from the environment, the file
 * system, the kernel and ICU, or are fixed, like the screen of 1080 by 2400. SetLocale and Reset
 * also switch the current culture, which the first use alone does not.
 */
#include "engine/device/Device.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sys/utsname.h>
#include <unicode/locid.h>

#include "engine/storage/Files.h"
#include "engine/text/Culture.h"
#include "engine/text/Utf8.h"

namespace Engine {
namespace {

// An unset variable reads like an empty one; a std::string must not be built from null.
std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// With XDG_DATA_HOME empty and HOME at "/home/me" this gives "/home/me/.local/share/tradevanta".
std::string FindDataFolder() {
    const std::string home = Environment("XDG_DATA_HOME");
    return (home.empty() ? Environment("HOME") + "/.local/share" : home) + "/tradevanta";
}

/// A folder of the game beside the program or above it: in "share/tradevanta" where it is installed, by itself in a
/// checkout.
std::string FindBeside(const std::string& name) {
    std::error_code error;
    // For a program at "/opt/game/bin/run" the search visits "/opt/game/bin", "/opt/game", "/opt"
    // and "/". If the link cannot be read, the path is empty, the loop is skipped and the bare
    // name remains, relative to the working directory.
    std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
    while (!folder.empty()) {
        for (const std::filesystem::path& place : {folder / "share/tradevanta" / name, folder / name}) {
            if (std::filesystem::is_directory(place, error)) return place;
        }
        // The root is its own parent, so without this stop a fruitless search would never end.
        if (folder == folder.root_path()) break;
        folder = folder.parent_path();
    }
    return name;
}

// A PRETTY_NAME of "Some Linux 5" on kernel 6.1.0 gives "Some Linux 5 (Linux 6.1.0)"; without that
// entry only "Linux 6.1.0" remains.
std::string FindOperatingSystem(const utsname& kernel) {
    const std::string release = Files::Read("/etc/os-release").value_or("");
    constexpr std::string_view Key = "PRETTY_NAME=\"";
    const std::size_t begin = release.find(Key);
    const std::string text = std::string(kernel.sysname) + " " + kernel.release;
    if (begin == std::string::npos) return text;
    const std::size_t nameBegin = begin + Key.size();
    return release.substr(nameBegin, release.find('"', nameBegin) - nameBegin) + " (" + text + ")";
}

std::string FindModel() {
    const std::string name = Utf8::Trim(Files::Read("/sys/devices/virtual/dmi/id/product_name").value_or(""));
    return name.empty() ? "Desktop" : name;
}

// The member initialisers do the gathering, so building a new object asks the device again; Reset
// relies on that.
struct Facts {
    std::string dataFolder = FindDataFolder();
    std::string assetsFolder = FindBeside("assets");
    std::string picturesFolder = FindBeside("pictures");
    std::string version = GAME_VERSION;
    std::string productName = "Tradevanta";
    std::string locale = icu::Locale::getDefault().getName();
    Engine::Reachability reachability = Engine::Reachability::LocalNetwork;
    Event<> reachabilityChanged;
    int width = 1080;
    int height = 2400;
    ScreenArea safeArea{0, 0, 1080, 2400};
    std::vector<int> refreshRates{60};
    int targetFrameRate = 60;
    std::string platform;
    std::string model = FindModel();
    std::string operatingSystem;

    Facts() {
        // One call to uname serves both the platform and the operating system, which is why these
        // two are filled in here.
        utsname kernel{};
        uname(&kernel);
        platform = kernel.sysname;
        operatingSystem = FindOperatingSystem(kernel);
    }
};

Facts& Shared() {
    static Facts facts;
    return facts;
}

}  // namespace

const std::string& Device::DataFolder() {
    return Shared().dataFolder;
}
const std::string& Device::AssetsFolder() {
    return Shared().assetsFolder;
}
const std::string& Device::PicturesFolder() {
    return Shared().picturesFolder;
}
void Device::SetDataFolder(std::string folder) {
    Shared().dataFolder = std::move(folder);
}
void Device::SetAssetsFolder(std::string folder) {
    Shared().assetsFolder = std::move(folder);
}

const std::string& Device::Version() {
    return Shared().version;
}
const std::string& Device::ProductName() {
    return Shared().productName;
}

const std::string& Device::Locale() {
    return Shared().locale;
}
void Device::SetLocale(std::string locale) {
    Shared().locale = std::move(locale);
    Culture::SetCurrent(Culture::ByName(Shared().locale));
}
std::string Device::SystemLanguage() {
    // A locale of "de-DE" gives "de".
    return icu::Locale::createCanonical(Locale().c_str()).getLanguage();
}
std::string Device::SystemLanguageName() {
    icu::UnicodeString name;
    icu::Locale(SystemLanguage().c_str()).getDisplayLanguage(icu::Locale::getEnglish(), name);
    std::string result;
    return name.toUTF8String(result);
}

Reachability Device::Reachability() {
    return Shared().reachability;
}
// The new value is stored before the event is raised, so a listener that asks for it already gets
// it.
void Device::SetReachability(Engine::Reachability reachability) {
    Facts& facts = Shared();
    if (facts.reachability == reachability) return;
    facts.reachability = reachability;
    facts.reachabilityChanged.Raise();
}
Event<>& Device::ReachabilityChanged() {
    return Shared().reachabilityChanged;
}

int Device::ScreenWidth() {
    return Shared().width;
}
int Device::ScreenHeight() {
    return Shared().height;
}
ScreenArea Device::SafeArea() {
    return Shared().safeArea;
}
// Overwrites the safe area, so SetSafeArea has to come after this call, not before it.
void Device::SetScreenSize(int width, int height) {
    Facts& facts = Shared();
    facts.width = width;
    facts.height = height;
    facts.safeArea = {0, 0, width, height};
}
void Device::SetSafeArea(ScreenArea area) {
    Shared().safeArea = area;
}

const std::vector<int>& Device::RefreshRates() {
    return Shared().refreshRates;
}
void Device::SetRefreshRates(std::vector<int> rates) {
    Shared().refreshRates = std::move(rates);
}
int Device::TargetFrameRate() {
    return Shared().targetFrameRate;
}
void Device::SetTargetFrameRate(int rate) {
    // Zero and negative rates become 1, so that the rate can be divided by.
    Shared().targetFrameRate = std::max(rate, 1);
}

const std::string& Device::Platform() {
    return Shared().platform;
}
const std::string& Device::Model() {
    return Shared().model;
}
const std::string& Device::OperatingSystem() {
    return Shared().operatingSystem;
}
void Device::SetOperatingSystem(std::string text) {
    Shared().operatingSystem = std::move(text);
}

void Device::Reset() {
    // Assigns into the same object, so references handed out earlier stay valid and show the new
    // values. ReachabilityChanged is not raised, even if the reachability changes by this.
    Shared() = Facts();
    Culture::SetCurrent(Culture::ByName(Shared().locale));
}

}  // namespace Engine
