/*
 * Remembers the net worth at the start of a window and, at its end, marks the milestones crossed
 * since then as excluded. BeginWindow stores the start in the preferences, EndWindow reads it
 * back, passes the range to AddCrossedThresholds and closes through CancelWindow. The open flag
 * belongs to the current run, so a window left over from an earlier one is persisted but not open.
 */
#include "core/FortuneExclusions.h"

#include <charconv>

#include "core/FortuneThresholds.h"
#include "engine/base/Log.h"
#include "engine/base/Names.h"
#include "engine/storage/Preferences.h"
#include "platform/base/PerRun.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr const char* WindowStart = "FortuneExclusionWindowStart";

bool& WindowOpen() {
    static Platform::PerRun<bool> isOpen;
    return isOpen.Get();
}

std::string ExclusionKey(std::string_view eventName) {
    return "FortuneExcluded_" + std::string(eventName);
}

/// The shortest text that reads back as the same number.
std::string ToText(double value) {
    // The shortest form of a double needs at most 24 characters, so 32 are enough.
    char text[32];
    return {text, std::to_chars(text, text + sizeof(text), value).ptr};
}

}  // namespace

bool FortuneExclusions::IsWindowOpen() {
    return WindowOpen();
}

bool FortuneExclusions::HasPersistedWindow() {
    return Preferences::HasKey(WindowStart);
}

bool FortuneExclusions::IsSentOrExcluded(std::string_view eventName) {
    return Preferences::HasKey(eventName) || Preferences::HasKey(ExclusionKey(eventName));
}

void FortuneExclusions::BeginWindow(double startFortune) {
    WindowOpen() = true;
    Preferences::SetString(WindowStart, ToText(startFortune));
    Preferences::Save();
}

std::vector<std::string> FortuneExclusions::EndWindow(double endFortune, std::string_view source) {
    std::vector<std::string> excluded;
    if (HasPersistedWindow()) {
        const std::string text = Preferences::GetString(WindowStart);
        // Text that cannot be read leaves this at 0, so every unsent milestone up to endFortune is
        // excluded.
        double startFortune = 0;
        std::from_chars(text.data(), text.data() + text.size(), startFortune);
        AddCrossedThresholds(startFortune, endFortune, source, excluded);
    }
    // Its Save also covers the marks that AddCrossedThresholds has just set.
    CancelWindow();
    return excluded;
}

void FortuneExclusions::CancelWindow() {
    WindowOpen() = false;
    Preferences::DeleteKey(WindowStart);
    Preferences::Save();
}

void FortuneExclusions::AddCrossedThresholds(double startFortune, double endFortune, std::string_view source,
                                             std::vector<std::string>& destination) {
    for (const FortuneThresholds::Entry& entry : FortuneThresholds::All) {
        // From 5,000 to 50,000 this excludes the milestone at 50,000 but not the one at 5,000,
        // which was reached before.
        const bool isCrossed = startFortune < entry.Amount && entry.Amount <= endFortune;
        if (!isCrossed || Preferences::HasKey(entry.EventName)) continue;
        const std::string name(entry.EventName);
        Preferences::SetInt(ExclusionKey(name), 1);
        destination.push_back(name);
        Log::Info("[Fortune] " + name + " excluded from send: " + std::string(source));
    }
}

}  // namespace Korvane::Tessivar::Game
