#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/TextData.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Texts.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

/// Sums of widths differ from the text's own by rounding.
constexpr float TextSlack = 0.5f;

/// Whether the object is the last of a row, behind another text: the amount after its name.
bool EndsRowOfTexts(const SceneObject& object) {
    const SceneObject* row = object.Parent();
    if (!row || !row->FindBox() || row->FindBox()->GetArrangement().kind != Arrangement::Kind::Row) return false;
    if (row->Children().size() == 1) return EndsRowOfTexts(*row);
    const SceneObject* last = nullptr;
    bool followsText = false;
    for (const auto& child : row->Children()) {
        if (!child->IsActive()) continue;
        followsText = followsText || (last && last->GetInChildren<Label>());
        last = child.get();
    }
    return last == &object && followsText;
}

}  // namespace

Label::Label() : Graphic("ink") {}

void Label::Change() {
    _natural.reset();
    _fitted.reset();
    ContentChanged();
}

void Label::SetText(std::string_view text) {
    _key.clear();
    if (_text == text) return;
    _text = text;
    Change();
}

void Label::SetKey(std::string_view key, std::vector<std::string> arguments) {
    std::string text = Texts::Get(key, arguments);
    if (_text != text) {
        _text = std::move(text);
        Change();
    }
    _key = key;
    _arguments = std::move(arguments);
}
void Label::OnLanguageChanged() {
    if (!_key.empty()) SetKey(std::string(_key), _arguments);
}

std::string Label::ShownText() const {
    return Natural().PlainText();
}

void Label::SetStyle(std::string_view name) {
    SetStyle(Theme::GetText(name));
}
void Label::SetStyle(const TextStyle& style) {
    if (_style == style) return;
    _style = style;
    Change();
}
void Label::SetAlign(TextAlign align) {
    if (_options.align == align) return;
    _options.align = align;
    Change();
}
void Label::SetLines(int most) {
    if (_options.maxLines == most) return;
    _options.maxLines = most;
    Change();
}
void Label::SetShrink(float least) {
    if (_options.shrinkTo == least) return;
    _options.shrinkTo = least;
    Change();
}
void Label::SetStruck(bool struck) {
    if (_options.isStruck == struck) return;
    _options.isStruck = struck;
    Change();
}

const TextLayout& Label::Natural() const {
    if (!_natural) {
        TextOptions options = _options;
        options.align = TextAlign::Left;
        _natural.emplace(_text, _style, options);
    }
    return *_natural;
}

const TextLayout& Label::Fitted(float width) const {
    const TextLayout& natural = Natural();
    if (natural.GetSize().width <= width + TextSlack &&
        (natural.LineCount() == 1 || _options.align == TextAlign::Left)) {
        return natural;
    }
    if (!_fitted || _fittedTo != width) {
        TextOptions options = _options;
        options.width = width;
        _fitted.emplace(_text, _style, options);
        _fittedTo = width;
    }
    return *_fitted;
}

bool Label::IsCut() const {
    return Fitted(GetBox().Width()).IsCut();
}

Box::Span Label::ContentWidth() {
    float preferred = Natural().GetSize().width;
    if (!_reserved.empty()) preferred = std::max(preferred, MeasureText(_reserved, _style));
    preferred = std::ceil(preferred);
    // What may be cut yields altogether, what wraps down to its longest word.
    if (_options.maxLines > 0) return {0, 0, preferred};
    const float least = _options.wraps ? std::ceil(WidestWord(Natural())) : preferred;
    return {least * _options.shrinkTo, least, preferred};
}

float Label::ContentHeight(float width) {
    return Fitted(width).GetSize().height;
}

void Label::OnDraw(Canvas& canvas, const Rect& area) {
    const TextLayout& text = Fitted(area.width);
    Point position = area.Position();
    // The layout aligns its lines only where it was given a width.
    if (&text == &*_natural && _options.align != TextAlign::Left) {
        const float left = area.width - text.GetSize().width;
        position.x += _options.align == TextAlign::Right ? left : left / 2;
    }
    // Texts shrink in steps, so further than they must.
    if (text.Shrunk() < 1 && !_options.wraps && _options.align == TextAlign::Left && EndsRowOfTexts(Object())) {
        position.x += area.width - text.GetSize().width;
    }
    canvas.DrawText(text, position, GetColour());
}

Insets Label::Overflow() const {
    const float letters = _style.size * 0.15f;
    const float beyond = _options.wraps ? 0 : std::max(0.0f, Natural().GetSize().width - GetBox().Width());
    return {letters + beyond, letters, letters + beyond, letters};
}

void Label::Read(Attributes& from) {
    std::string text;
    if (from.Take("text-style", text)) SetStyle(text);
    from.Take("align", _options.align,
              {{"left", TextAlign::Left}, {"centre", TextAlign::Centre}, {"right", TextAlign::Right}});
    from.Take("lines", _options.maxLines);
    from.Take("wrap", _options.wraps);
    from.Take("shrink", _options.shrinkTo);
    from.Take("markup", _options.markup);
    from.Take("struck", _options.isStruck);
    from.Take("reserve", _reserved);
    ReadColour(from, "colour");
    if (!from.Take("text", text)) return Change();
    if (text.starts_with('@')) {
        SetKey(text.substr(1));
    } else {
        SetText(text);
    }
    Change();
}

std::uint64_t Label::SubjectOf(const SceneObject& branch) {
    std::uint64_t subject = 0;
    const auto add = [&subject](std::string_view word) {
        constexpr std::uint64_t Spread = 0x9E3779B97F4A7C15;
        if (word.find_first_of("0123456789") == std::string_view::npos)
            subject = (subject ^ std::hash<std::string_view>()(word)) * Spread;
    };
    if (const auto* label = branch.Get<Label>()) {
        std::string_view text = label->Text();
        for (std::size_t end = 0; (end = text.find(' ')) != std::string_view::npos; text.remove_prefix(end + 1))
            add(text.substr(0, end));
        add(text);
    }
    for (const auto& child : branch.Children())
        subject = subject * 31 + SubjectOf(*child);
    return subject;
}

}  // namespace Engine
