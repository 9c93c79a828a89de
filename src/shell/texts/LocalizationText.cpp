/*
 * Turns a key, its arguments and a letter case into the text of a label. `Bind` reads the settings
 * of the layout; being shown, a new key, new arguments and a change of language then all end in
 * `Translate`, which builds the text anew from the fields. The setters therefore store first and
 * translate last.
 */
#include "shell/texts/LocalizationText.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Localization {

REGISTER_COMPONENT(LocalizationText);

void LocalizationText::Bind(Binder& find) {
    View::Bind(find);
    find.Setting("key", _key);
    if (const Label* label = Text(); label && _key.empty()) _key = label->Key();
    std::string args;
    find.Setting("args", args);
    for (std::size_t start = 0; start < args.size();) {
        // "Ann|3" gives "Ann" and "3". `std::min` turns a missing bar into the end of the text;
        // "Ann|" gives one argument, while "a||b" keeps the empty one in the middle.
        const std::size_t end = std::min(args.find('|', start), args.size());
        _serializedArgs.push_back(args.substr(start, end - start));
        start = end + 1;
    }
    std::string letterCase;
    find.Setting("letter-case", letterCase);
    if (letterCase == "upper") _letterCase = StartLetterCase::Upper;
    if (letterCase == "lower") _letterCase = StartLetterCase::Lower;
}

void LocalizationText::OnShown() {
    // Arguments from the layout take the place of those that code set before.
    if (!_serializedArgs.empty()) _args.assign(_serializedArgs.begin(), _serializedArgs.end());
    Translate();
}

void LocalizationText::Follow() {
    WhileShown(LocalizationManager::LanguageChanged(), &LocalizationText::Translate);
}

void LocalizationText::SetTranslationKey(std::string_view translationKey) {
    _key = translationKey;
    Translate();
}

void LocalizationText::SetTranslationKey(std::string_view translationKey, FormatArguments args) {
    // The arguments go first, so that the single `Translate` sees both.
    _args = std::move(args);
    SetTranslationKey(translationKey);
}

void LocalizationText::SetData(FormatArguments args) {
    _args = std::move(args);
    Translate();
}

void LocalizationText::AddException(std::string_view translationKey, std::pair<std::string, std::string> exception) {
    auto& texts = _exceptions[std::string(translationKey)];
    const auto [known, isNew] = texts.try_emplace(exception.first, exception.second);
    if (isNew || known->second == exception.second) return;
    known->second = std::move(exception.second);
    Translate();
}

void LocalizationText::Translate() {
    Label* label = Text();
    if (_key.empty() || !label) return;
    std::string text;
    if (const auto texts = _exceptions.find(_key); texts != _exceptions.end()) {
        const auto found = texts->second.find(LocalizationManager::Language());
        if (found != texts->second.end()) text = found->second;
    }
    if (text.empty()) text = LocalizationManager::Localize(_key, _args);
    // The case comes last, so it also covers exceptions and a text that begins with a filled
    // placeholder.
    if (_letterCase == StartLetterCase::Lower) text = Culture::Current().LowerFirst(text);
    if (_letterCase == StartLetterCase::Upper) text = Culture::Current().UpperFirst(text);
    label->SetText(text);
}

}  // namespace Korvane::Localization
