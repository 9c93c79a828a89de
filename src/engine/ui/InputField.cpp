#include "engine/ui/InputField.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/drawing/Canvas.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/text/Culture.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Texts.h"
#include "engine/ui/Theme.h"

namespace Engine {
namespace {

constexpr float CaretWidth = 5;
/// Of the text; a field does not grow with what is typed.
constexpr float LeastWidth = 120;
constexpr std::string_view DefaultStyle = "field";

bool IsDigit(char letter) {
    return letter >= '0' && letter <= '9';
}
bool IsSeparator(char letter) {
    return letter == '.' || letter == ',';
}
bool IsSpace(char letter) {
    return letter == ' ' || letter == '\n';
}
bool HasSeparator(std::string_view text) {
    return std::any_of(text.begin(), text.end(), IsSeparator);
}
/// Where the sign of the decimals stands, if there is one. Both separators are one, for not every keyboard has the
/// player's own, unless it is what groups his digits and three of them follow: a German's "1.500" is 1500, his "1.5" is
/// not 15.
std::size_t FindPoint(std::string_view number) {
    const std::size_t last = number.find_last_of(".,");
    if (last == std::string_view::npos || last == 0 || number[0] == '0') return last;
    const bool groups =
        number.size() - last == 4 && Culture::Current().Numbers().groupSeparator == number.substr(last, 1);
    return groups ? std::string_view::npos : last;
}

Keyboard KeyboardFor(InputField::Content content) {
    if (content == InputField::Content::Text) return Keyboard::Text;
    return content == InputField::Content::Whole ? Keyboard::WholeNumber : Keyboard::DecimalNumber;
}

/// Below the nearest parent that has a further one.
InputField* FindNext(const InputField& field) {
    const SceneObject* branch = &field.Object();
    for (const SceneObject* parent = branch->Parent(); parent; branch = std::exchange(parent, parent->Parent())) {
        for (std::size_t i = branch->SiblingIndex() + 1; i < parent->Children().size(); ++i) {
            InputField* next = parent->Children()[i]->GetInChildren<InputField>();
            if (next && next->IsShown() && next->IsInteractable()) return next;
        }
    }
    return nullptr;
}

}  // namespace

/// The text, moved so that the caret is in sight.
class InputField::Line : public Widget {
public:
    explicit Line(InputField& field) : _field(field), _style(Theme::GetText(DefaultStyle)) {}

    void SetStyle(const TextStyle& style) {
        _style = style;
        TextChanged();
    }
    void TextChanged() {
        _layout.reset();
        ContentChanged();
    }
    void CaretMoved() { Repaint(); }

    const TextLayout& Layout() {
        TextOptions options;
        options.wraps = _field._lines > 1;
        if (options.wraps) options.width = GetBox().Width() - CaretWidth;
        if (_layout && _width == options.width) return *_layout;
        _width = options.width;
        std::string shown = _field._text;
        shown.insert(_field._caret, _field._composing);
        if (shown.empty()) shown = _field._placeholder;
        options.markup = false;
        _layout.emplace(shown, _style, options);
        return *_layout;
    }
    std::size_t IndexAt(Point point) {
        FollowCaret();
        // The placeholder has no places in it.
        return _field._text.empty() ? 0 : std::min(Layout().IndexAt(point + _shift), _field._text.size());
    }
    /// The place above or below the caret; the start or the end of the text where there is no such line.
    std::size_t IndexBeside(int lines) {
        const Rect caret = Layout().CaretAt(_field._caret);
        const float y = caret.y + caret.height * (static_cast<float>(lines) + 0.5f);
        if (y < 0) return 0;
        return y > Layout().GetSize().height ? _field._text.size() : Layout().IndexAt({caret.x, y});
    }

    Box::Span ContentWidth() override { return {LeastWidth, LeastWidth, LeastWidth * 2}; }
    float ContentHeight(float /*width*/) override { return _style.line * static_cast<float>(_field._lines); }

    void OnDraw(Canvas& canvas, const Rect& area) override {
        const TextLayout& text = Layout();
        const bool isPlaceholder = _field._text.empty() && _field._composing.empty();
        const std::size_t caretAt = _field._caret + _field._composing.size();
        const Rect caret = FollowCaret();

        const Point origin = area.Position() - _shift;
        if (_field._selected && _field._anchor != _field._caret) {
            const Colour marked = Theme::GetColour("accent").WithAlpha(0.3f);
            for (const Rect& part : text.RangeRects(_field.SelectionFrom(), _field.SelectionTo()))
                canvas.FillRect(part.Moved(origin), marked);
        }
        const bool isMuted = isPlaceholder || !_field._interactable;
        canvas.DrawText(text, origin, Theme::GetColour(isMuted ? "textMuted" : "text"));
        if (!_field._composing.empty()) {
            for (const Rect& part : text.RangeRects(_field._caret, caretAt)) {
                const Rect line{part.x, part.Bottom() - 6, part.width, 3};
                canvas.FillRect(line.Moved(origin), Theme::GetColour("textSecondary"));
            }
        }
        if (!_field._selected || _field._anchor != _field._caret) return;
        const Rect bar{caret.x, caret.y, CaretWidth, caret.height};
        canvas.FillRect(bar.Moved(origin), _field._caretColour.In(GetBox()));
    }

private:
    /// Moves the text so that the caret is in sight, and tells where in the text that stands.
    Rect FollowCaret() {
        const bool isPlaceholder = _field._text.empty() && _field._composing.empty();
        const Rect caret = Layout().CaretAt(_field._caret + _field._composing.size());
        const Size size = isPlaceholder ? Size() : Layout().GetSize();
        _shift.x = InSight(_shift.x, caret.x, caret.x + CaretWidth, size.width + CaretWidth, GetBox().Width());
        _shift.y = InSight(_shift.y, caret.y, caret.Bottom(), size.height, GetBox().Height());
        if (!_field._selected) _shift = {};
        return caret;
    }

    /// How far to move a text of this length, so that the part from `from` to `to` lies in the room.
    static float InSight(float shift, float from, float to, float length, float room) {
        shift = std::clamp(shift, std::min(to - room, from), from);
        return std::clamp(shift, 0.0f, std::max(0.0f, length - room));
    }

    InputField& _field;
    TextStyle _style;
    std::optional<TextLayout> _layout;
    /// What it was laid out for.
    float _width = 0;
    Point _shift;
};

void InputField::OnAttached() {
    Widget::OnAttached();
    SceneObject& text = Object().AddChild("text");
    _line = &text.Add<Line>(*this);
    text.GetBox().SetGrow(1);
    text.GetBox().SetClips(true);
}

// ---- Text

std::string InputField::Accepted(std::string_view text, std::string_view before, std::string_view after) const {
    std::string accepted;
    if (_content == Content::Text) {
        std::copy_if(text.begin(), text.end(), std::back_inserter(accepted), [this](char letter) {
            if (letter == '\n') return _lines > 1;
            return static_cast<unsigned char>(letter) >= ' ' && letter != '\x7F';
        });
    } else {
        const bool isWhole = _content == Content::Whole || _decimals == 0 || HasSeparator(after);
        std::string number(before);
        for (const char letter : Utf8::WithPlainNumbers(text)) {
            const bool isWelcome = IsSeparator(letter) && !isWhole && FindPoint(number) == std::string::npos;
            if (isWelcome || IsDigit(letter)) number += letter;
        }
        accepted = number.substr(before.size());
    }
    if (_limit > 0) {
        const std::size_t taken = Utf8::Length(before) + Utf8::Length(after);
        const auto limit = static_cast<std::size_t>(_limit);
        accepted = Utf8::Cut(accepted, limit > taken ? limit - taken : 0);
    }
    return accepted;
}

void InputField::Store(std::string text, bool silently) {
    if (_content == Content::Decimal) {
        const std::size_t point = FindPoint(text);
        if (point != std::string::npos)
            text.resize(std::min(text.size(), point + 1 + static_cast<std::size_t>(std::max(0, _decimals))));
    }
    _caret = std::min(_caret, text.size());
    _anchor = std::min(_anchor, text.size());
    // Not where the game corrects what is being typed.
    if (!_selected) _isGiven = _content != Content::Text;
    if (_text == text) return _line->CaretMoved();
    _text = std::move(text);
    _line->TextChanged();
    if (!silently) _changed.Raise(std::string(_text));
}

void InputField::SetText(std::string_view text) {
    Give(text, false);
}
void InputField::SetTextSilently(std::string_view text) {
    Give(text, true);
}

void InputField::Give(std::string_view text, bool silently) {
    // Whoever was about to type over a number types over the next one too.
    const bool givesWay =
        _selected && _content != Content::Text && SelectionFrom() == 0 && SelectionTo() == _text.size();
    std::string accepted = Accepted(text, {}, {});
    _caret = accepted.size();
    _anchor = givesWay ? 0 : _caret;
    Store(std::move(accepted), silently);
}

void InputField::Replace(std::string_view text) {
    const std::string before = _text.substr(0, SelectionFrom());
    const std::string after = _text.substr(SelectionTo());
    const std::string accepted = Accepted(text, before, after);
    _caret = _anchor = before.size() + accepted.size();
    _isGiven = false;
    Store(before + accepted + after, false);
}

std::optional<double> InputField::Number() const {
    const std::size_t point = FindPoint(_text);
    std::string text = _text.substr(0, point);
    std::erase_if(text, IsSeparator);
    if (point != std::string::npos) text += "." + _text.substr(point + 1);
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
    return number;
}

int InputField::WholeNumber(int most) const {
    const double number = Number().value_or(0);
    if (number != std::floor(number)) return 0;
    return static_cast<int>(std::max(0.0, std::min<double>(number, most)));
}

void InputField::SetPlaceholder(std::string_view text) {
    _placeholderKey.clear();
    if (_placeholder == text) return;
    _placeholder = text;
    _line->TextChanged();
}
void InputField::SetPlaceholderKey(std::string_view key) {
    const std::string kept(key);
    SetPlaceholder(Texts::Get(kept));
    _placeholderKey = kept;
}
void InputField::OnLanguageChanged() {
    if (!_placeholderKey.empty()) SetPlaceholderKey(_placeholderKey);
}

void InputField::SetLimit(int characters) {
    _limit = characters;
}
void InputField::SetInteractable(bool interactable) {
    if (_interactable == interactable) return;
    _interactable = interactable;
    if (!interactable) Deselect();
    Repaint();
    _line->CaretMoved();
}
void InputField::SetRefused(bool refused) {
    if (_refused == refused) return;
    _refused = refused;
    Repaint();
}

void InputField::OnDrawOver(Canvas& canvas, const Rect& area) {
    const float height = Theme::Length(_selected ? "fieldLineTyping" : "fieldLine");
    const char* colour = _refused ? "negative" : _selected ? "accent" : "textMuted";
    canvas.FillRect({area.x, area.Bottom() - height, area.width, height}, Theme::GetColour(colour));
}

// ---- Focus and finger

void InputField::Select() {
    if (!_interactable) return;
    _caret = _anchor = _text.size();
    Input::Focus(this, KeyboardFor(_content));
}
void InputField::Deselect() {
    if (Input::Focused() == this) Input::Focus(nullptr);
}
void InputField::SelectAll() {
    _anchor = 0;
    _caret = _text.size();
    _line->CaretMoved();
}

void InputField::OnFocusGained() {
    _selected = true;
    Repaint();
    _line->CaretMoved();
    if (_isGiven) SelectAll();
    _selectedEvent.Raise();
}

void InputField::OnFocusLost() {
    _selected = false;
    _composing.clear();
    _anchor = _caret;
    _line->TextChanged();
    Repaint();
    const Ref<InputField> self = this;
    _edited.Raise(std::string(_text));
    if (self) _deselectedEvent.Raise();
}

std::size_t InputField::IndexAt(Point onScreen) const {
    return _line->IndexAt(_line->GetBox().ToLocal(onScreen));
}

void InputField::OnPressed(const PointerEvent& event) {
    if (_selected) MoveCaret(IndexAt(event.position), false);
}
void InputField::OnClicked(const PointerEvent& event) {
    if (!_interactable) return;
    // A phone's keyboard may have a key of its own that closes it, of which nobody tells.
    if (_selected) return Input::TextWanted().Raise(true);
    const std::size_t at = IndexAt(event.position);
    Input::Focus(this, KeyboardFor(_content));
    if (_selected && !_isGiven) MoveCaret(at, false);
}
bool InputField::OnHeld(const PointerEvent& event) {
    if (!_interactable) return false;
    Input::Focus(this, KeyboardFor(_content));
    const std::size_t at = IndexAt(event.position);
    _anchor = Before(at, true);
    _caret = After(_anchor, true);
    while (_caret > _anchor && IsSpace(_text[_caret - 1]))
        --_caret;
    _line->CaretMoved();
    return true;
}

bool InputField::TakesDrag(const PointerEvent& event) const {
    return _selected && std::abs(event.Moved().x) > std::abs(event.Moved().y);
}
void InputField::OnDragBegan(const PointerEvent& event) {
    MoveCaret(IndexAt(event.pressedAt), false);
}
void InputField::OnDragged(const PointerEvent& event) {
    MoveCaret(IndexAt(event.position), true);
}

// ---- Keyboard

void InputField::MoveCaret(std::size_t to, bool selects) {
    _caret = to;
    if (!selects) _anchor = to;
    _line->CaretMoved();
}

std::size_t InputField::Before(std::size_t at, bool byWord) const {
    if (!byWord) {
        const std::string_view before = std::string_view(_text).substr(0, at);
        const std::size_t count = Utf8::Length(before);
        return count == 0 ? 0 : Utf8::Cut(before, count - 1).size();
    }
    while (at > 0 && IsSpace(_text[at - 1]))
        --at;
    while (at > 0 && !IsSpace(_text[at - 1]))
        --at;
    return at;
}
std::size_t InputField::After(std::size_t at, bool byWord) const {
    if (!byWord) return at + Utf8::Cut(std::string_view(_text).substr(at), 1).size();
    while (at < _text.size() && !IsSpace(_text[at]))
        ++at;
    while (at < _text.size() && IsSpace(_text[at]))
        ++at;
    return at;
}

void InputField::OnText(std::string_view text) {
    if (_interactable) Replace(text);
}
void InputField::OnComposing(std::string_view text) {
    if (_composing == text) return;
    if (!text.empty() && _anchor != _caret) Replace({});
    _composing = text;
    _line->TextChanged();
}

bool InputField::OnKey(const KeyPress& key) {
    const bool isRange = _anchor != _caret;
    switch (key.key) {
        case Key::Enter:
            if (_lines > 1) {
                Replace("\n");
                return true;
            }
            [[fallthrough]];
        case Key::Back:
        case Key::Escape:
            Deselect();
            return true;
        case Key::Backspace:
            if (!isRange) _anchor = Before(_caret, key.control);
            Replace({});
            return true;
        case Key::Delete:
            if (!isRange) _anchor = After(_caret, key.control);
            Replace({});
            return true;
        case Key::Left:
            MoveCaret(isRange && !key.shift ? SelectionFrom() : Before(_caret, key.control), key.shift);
            return true;
        case Key::Right:
            MoveCaret(isRange && !key.shift ? SelectionTo() : After(_caret, key.control), key.shift);
            return true;
        case Key::Home:
            MoveCaret(0, key.shift);
            return true;
        case Key::End:
            MoveCaret(_text.size(), key.shift);
            return true;
        case Key::Tab:
            if (InputField* next = FindNext(*this)) {
                next->Select();
            } else {
                Deselect();
            }
            return true;
        case Key::Up:
        case Key::Down:
            MoveCaret(_line->IndexBeside(key.key == Key::Up ? -1 : 1), key.shift);
            return true;
        case Key::SelectAll:
            SelectAll();
            return true;
        case Key::Copy:
        case Key::Cut:
            if (isRange) Clipboard::SetText(_text.substr(SelectionFrom(), SelectionTo() - SelectionFrom()));
            if (isRange && key.key == Key::Cut) Replace({});
            return true;
        case Key::Paste:
            Replace(Clipboard::GetText());
            return true;
        case Key::Space:
        case Key::None:
            return true;
        default:
            return false;
    }
}

void InputField::Read(Attributes& from) {
    std::string text;
    if (from.Take("text-style", text)) _line->SetStyle(Theme::GetText(text));
    from.Take("lines", _lines);
    from.Take("limit", _limit);
    from.Take("decimals", _decimals);
    from.Take("content", _content, {{"text", Content::Text}, {"whole", Content::Whole}, {"decimal", Content::Decimal}});
    if (from.Take("placeholder", text)) {
        if (text.starts_with('@')) {
            SetPlaceholderKey(std::string_view(text).substr(1));
        } else {
            SetPlaceholder(text);
        }
    }
    if (from.Take("text", text)) SetTextSilently(text);
    from.Take("refused", _refused);
    bool isEnabled = true;
    if (from.Take("enabled", isEnabled)) SetInteractable(isEnabled);
}

}  // namespace Engine
