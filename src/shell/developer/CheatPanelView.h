#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Services {
class AdsService;
class AdLoadingTime;
}  // namespace Korvane::Services

namespace Korvane::Tessivar::Game {

/// The developer panel: money, tickets, rules that bend, resets, and how long adverts take to load. The earning screen
/// opens it on an unlocked device. Its texts are for developers only and not translated.
class CheatPanelView : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

    /// A two-state button of either panel: it shows the flag, sets it, and follows the event if there is one.
    static void BindToggle(Binder& find, const char* id, bool flag, void (*set)(bool), Event<bool>* changed = nullptr);
    static void BindButton(Binder& find, const char* id, std::function<void()> action);

private:
    void BindAdverts(Binder& find);
    void UpdateLanguageText();
    void ShowLoadingTime(Services::AdLoadingTime& time, Label& label, const char* format);

    Label* _languageText = nullptr;
    Label* _interstitialLoadingTime = nullptr;
    Label* _rewardLoadingTime = nullptr;
    Label* _bannerLoadingTime = nullptr;
    Label* _deviceName = nullptr;
    Services::AdsService* _adsService = nullptr;
};

}  // namespace Korvane::Tessivar::Game
