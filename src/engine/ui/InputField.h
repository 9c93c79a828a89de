#pragma once

#include <limits>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/drawing/TextLayout.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// Text that the player types. The finger puts the caret, drags a selection and, held, selects a word. Closing the
/// keyboard keeps what was typed. A number that stands there by the game's doing gives way to the first key. Layouts:
/// `<field id placeholder="@name" text="" limit="20" content="text|whole|decimal" decimals="4">`, with icons or buttons
/// as children at its right end.
///
/// For more than one line of text: `<field style="textArea" lines="6">`. It shows so many lines and takes more.
class InputField : public Widget {
public:
    const std::string& Text() const { return _text; }
    /// Raises `Changed` when the text differs. What the field does not take is left out.
    void SetText(std::string_view text);
    void SetTextSilently(std::string_view text);
    /// The number typed, with the player's own separator before its decimals; none while there is none.
    std::optional<double> Number() const;
    /// The one rule for counts: the whole number typed, but no more than `most`; 0 for anything else.
    int WholeNumber(int most = std::numeric_limits<int>::max()) const;

    void SetPlaceholder(std::string_view text);
    /// A key that follows the language.
    void SetPlaceholderKey(std::string_view key);
    /// Characters as a reader counts them; 0 is no limit.
    void SetLimit(int characters);
    /// Numbers take digits only and ask for the keyboard that has them.
    enum class Content { Text, Whole, Decimal };
    void SetContent(Content content) { _content = content; }
    void SetDecimals(int most) { _decimals = most; }

    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);
    /// A red line: what stands there can't be used.
    void SetRefused(bool refused);
    bool IsRefused() const { return _refused; }

    /// Gives it the keyboard, the caret at the end.
    void Select();
    void Deselect();
    bool IsSelected() const { return _selected; }
    void SelectAll();
    /// Bytes of the text; equal when nothing is selected.
    std::size_t SelectionFrom() const { return std::min(_anchor, _caret); }
    std::size_t SelectionTo() const { return std::max(_anchor, _caret); }

    Event<>& Selected() { return _selectedEvent; }
    Event<>& Deselected() { return _deselectedEvent; }
    Event<const std::string&>& Changed() { return _changed; }
    /// The player is done: before `Deselected`.
    Event<const std::string&>& Edited() { return _edited; }

    void OnDrawOver(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;
    void OnLanguageChanged() override;

    bool TakesTaps() const override { return true; }
    bool IsHarmless() const override { return true; }
    void OnPressed(const PointerEvent& event) override;
    void OnClicked(const PointerEvent& event) override;
    bool OnHeld(const PointerEvent& event) override;
    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;
    void OnFocusGained() override;
    void OnFocusLost() override;
    void OnText(std::string_view text) override;
    void OnComposing(std::string_view text) override;
    bool OnKey(const KeyPress& key) override;

protected:
    void OnAttached() override;

private:
    class Line;

    std::string Accepted(std::string_view text, std::string_view before, std::string_view after) const;
    void Give(std::string_view text, bool silently);
    void Replace(std::string_view text);
    void Store(std::string text, bool silently);
    void MoveCaret(std::size_t to, bool selects);
    std::size_t Before(std::size_t at, bool byWord) const;
    std::size_t After(std::size_t at, bool byWord) const;
    std::size_t IndexAt(Point onScreen) const;

    std::string _text;
    std::string _composing;
    std::string _placeholder;
    std::string _placeholderKey;
    ThemeColour _caretColour{"accent"};
    Line* _line = nullptr;
    Event<> _selectedEvent;
    Event<> _deselectedEvent;
    Event<const std::string&> _changed;
    Event<const std::string&> _edited;
    std::size_t _caret = 0;
    std::size_t _anchor = 0;
    int _limit = 0;
    int _decimals = 2;
    int _lines = 1;
    Content _content = Content::Text;
    bool _interactable = true;
    bool _refused = false;
    bool _selected = false;
    bool _isGiven = false;
};

}  // namespace Engine
