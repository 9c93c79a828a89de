#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/text/Culture.h"
#include "engine/text/Format.h"

namespace Korvane::Localization {

/// Every text that the player sees, by key, in the language of the device. The one object is only there to be found
/// among the services.
class LocalizationManager : public Services::IGameService {
public:
    /// `ChooseLanguage`, and from then on widgets take the texts of their keys from here.
    Task<> Init() override;
    /// Takes language and culture from the device's language.
    static void ChooseLanguage();

    /// The text of the key with its placeholders filled; without arguments it keeps its braces. A text that the
    /// language lacks comes from English; one that English lacks too is logged and shows its key.
    static std::string Localize(std::string_view key, const FormatArguments& args);
    template <class... Args>
        requires(std::constructible_from<FormatArgument, Args> && ...)
    static std::string Localize(std::string_view key, Args&&... args) {
        return Localize(key, FormatArguments{FormatArgument(std::forward<Args>(args))...});
    }

    /// The codes of all languages, in the order in which the developer panel steps through them.
    static std::vector<std::string> AllLanguages();
    static const std::string& Language();
    /// Every visible text follows; what code has built earlier stays until its screen builds it again.
    static void SetLanguage(std::string_view code);
    /// The next language, or the one before; after the last comes the first.
    static void ChangeLanguage(bool next);
    /// The culture of the device's language: the invariant one for English.
    static Engine::Culture Culture();

    static Event<>& LanguageChanged();
    static void OnLanguageChanged();
    /// Drops the subscribers of `LanguageChanged`.
    static void Destroy();
};

/// Short for `LocalizationManager::Localize`.
template <class... Args>
std::string Localize(std::string_view key, Args&&... args) {
    return LocalizationManager::Localize(key, std::forward<Args>(args)...);
}

}  // namespace Korvane::Localization
