/*
 * Gives each network in a fixed table a button that asks first and then opens the page. The same
 * address lookup decides at binding whether the button is shown and, after the player agrees, what
 * is opened. A failure to open ends in an error window that shows the address.
 */
#include "possessions/profile/CommunityLinks.h"

#include <string>

#include "core/RemoteConfigService.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "online/OnlineSettings.h"
#include "platform/device/SystemApps.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ErrorWindowHandler.h"
#include "shell/windows/QuestionPopup.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Services::OnlineSettings;

REGISTER_COMPONENT(CommunityLinks);

namespace {

struct Site {
    const char* id;
    const char* titleKey;
    const char* textKey;
    std::string OnlineSettings::* builtIn;
    /// The preference in which the remote values may name another address.
    std::string_view preference = {};
};

// The click and answer handlers keep references into this table, which holds because it lives as
// long as the program.
constexpr Site Sites[] = {
    {"vk", "go_to_vk", "go_to_vk_desc", &OnlineSettings::vkUrl},
    {"telegram", "go_to_tg", "go_to_tg_desc", &OnlineSettings::telegramUrl},
    {"facebook", "go_to_fb", "go_to_fb_desc", &OnlineSettings::facebookUrl},
    {"discord", "go_to_disc", "go_to_disc_desc", &OnlineSettings::discordUrl,
     Services::RemoteConfigService::DiscordUrl},
};

/// Empty when there is none that may be opened.
std::string AddressOf(const Site& site) {
    const std::string remote = site.preference.empty() ? "" : Preferences::GetString(site.preference);
    // The remote address goes first and the built-in one second. A remote value that is empty or
    // plain http fails the prefix test, so the built-in address gets its turn.
    for (const std::string& address : {remote, OnlineSettings::Load().*site.builtIn}) {
        if (address.starts_with("https://")) return address;
    }
    return {};
}

void OpenSite(const Site& site) {
    // Looked up again here, so a preference changed since binding counts for the opening, though
    // not for whether the button is visible.
    const std::string address = AddressOf(site);
    if (!Platform::SystemApps::Open(address))
        ScreenOf<ErrorWindowHandler>().ShowError(site.titleKey, "num_template", {address});
}

void OpenSitePopup(const Site& site) {
    QuestionPopup::Ask({.title = Localize(site.titleKey),
                        .text = Localize(site.textKey),
                        .yes = Localize("go_to_site"),
                        .onYes = [&site] { OpenSite(site); }});
}

}  // namespace

void CommunityLinks::Bind(Binder& find) {
    for (const Site& site : Sites) {
        Button* button = nullptr;
        find(site.id, button);
        button->Object().SetActive(!AddressOf(site).empty());
        button->Clicked().Subscribe([&site] { OpenSitePopup(site); });
    }
}

}  // namespace Korvane::Tessivar::Game
