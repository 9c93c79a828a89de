#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Names.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Localization {

enum class StartLetterCase { None, Lower, Upper };

/// Gives a label the text of a key and keeps it in the player's language, for labels whose key or arguments change:
/// `<label id="owner" component="LocalizationText" set-key="owned_by" set-args="Ann|3" set-letter-case="upper"/>`.
/// Without `set-key` it takes over the key that the label has. A text that never changes is just `text="@key"`.
class LocalizationText : public View {
public:
    /// Without arguments, the present ones stay.
    void SetTranslationKey(std::string_view translationKey);
    void SetTranslationKey(std::string_view translationKey, FormatArguments args);
    void SetData(FormatArguments args);
    const std::string& Key() const { return _key; }

    /// In this language the key has another text, which takes no arguments. An empty one counts for nothing.
    void AddException(std::string_view translationKey, std::pair<std::string, std::string> exception);

    /// The label of the same object, unless another one was set.
    Label* Text() const { return _text ? _text.Get() : Get<Label>(); }
    void SetText(Label* label) { _text = label; }

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Translate();

    std::string _key;
    FormatArguments _args;
    std::vector<std::string> _serializedArgs;
    StartLetterCase _letterCase = StartLetterCase::None;
    /// By key and language.
    std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> _exceptions;
    Ref<Label> _text;
};

}  // namespace Korvane::Localization
