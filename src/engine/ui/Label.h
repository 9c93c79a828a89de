#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/TextLayout.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// A text. Layouts: `<label id text="@key" style="title" colour lines="1" align="left|centre|right" shrink="0.7"
/// markup="false" wrap="false" reserve="99:59">`. `lines="1"` ends in "…" when it is cut; 0 lines means any number.
/// Amounts take `wrap="false" shrink="0.7"`.
class Label : public Graphic {
public:
    Label();

    /// The same text again costs nothing.
    void SetText(std::string_view text);
    const std::string& Text() const { return _text; }
    /// A key that follows the language, with arguments for its places.
    void SetKey(std::string_view key, std::vector<std::string> arguments = {});
    const std::string& Key() const { return _key; }
    /// What the player reads, without tags.
    std::string ShownText() const;

    /// An entry of the theme's "text".
    void SetStyle(std::string_view name);
    void SetStyle(const TextStyle& style);
    const TextStyle& Style() const { return _style; }
    void SetAlign(TextAlign align);
    void SetLines(int most);
    /// Text that is too wide gets smaller, down to this share.
    void SetShrink(float least);
    bool HasMarkup() const { return _options.markup; }
    void SetStruck(bool struck);
    /// Whether the player misses a part of the text at its present size.
    bool IsCut() const;

    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    float Baseline(float width) const override { return Fitted(width).Baseline(); }
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Insets Overflow() const override;
    void Read(Attributes& from) override;
    void OnLanguageChanged() override;

    /// What the texts of a branch speak of: the same number as long as only figures change.
    static std::uint64_t SubjectOf(const SceneObject& branch);

private:
    void Change();
    const TextLayout& Natural() const;
    const TextLayout& Fitted(float width) const;

    std::string _text;
    std::string _key;
    std::vector<std::string> _arguments;
    std::string _reserved;
    TextStyle _style;
    TextOptions _options;
    /// On its own, and in a width that is too small for that.
    mutable std::optional<TextLayout> _natural;
    mutable std::optional<TextLayout> _fitted;
    mutable float _fittedTo = 0;
};

}  // namespace Engine
