/*
 * Finds shown objects by a path of names and scrolls them into sight. FindShown walks down from
 * every root; Collect follows the steps of the path, and Match decides whether an object or one of
 * its list's rows fits a step. Looking up a row may scroll its list, so a search can change the
 * screen.
 */
#include "app/ScreenSearch.h"

#include <algorithm>
#include <charconv>

#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/List.h"
#include "engine/ui/Screen.h"

using namespace Engine;

namespace {

// A hidden object rules out all that is inside it. Part of a label's text is enough, in the same
// case.
bool ShowsText(const SceneObject& object, std::string_view text) {
    if (!object.IsShown()) return false;
    const Label* label = object.Get<Label>();
    if (label && label->ShownText().find(text) != std::string::npos) return true;
    return std::ranges::any_of(object.Children(), [text](const auto& child) { return ShowsText(*child, text); });
}

SceneObject* ShowRow(List& list, int item) {
    if (item >= 0 && item < list.ItemCount() && !list.FindCell(item)) list.ScrollTo(item);
    // Cells for the new position must be built before FindCell can see them.
    Screen::RebuildNow();
    return list.FindCell(item);
}

SceneObject* FindRow(List& list, std::string_view numberOrText) {
    int number = 0;
    const char* end = numberOrText.data() + numberOrText.size();
    // Taken as a row number, from 0, only if all of it is one: "7" is a number, "7 Days" a text to
    // look for.
    if (std::from_chars(numberOrText.data(), end, number).ptr == end) return ShowRow(list, number);
    // What is in sight stays where it is.
    for (const bool scrolls : {false, true}) {
        // The second pass scrolls to one item after another, so if no row matches, the list is
        // left at its end.
        for (int item = 0; item < list.ItemCount(); ++item) {
            SceneObject* cell = scrolls ? ShowRow(list, item) : list.FindCell(item);
            if (cell && ShowsText(*cell, numberOrText)) return cell;
        }
    }
    return nullptr;
}

/// The object itself or one of its rows, if that is what one step of a path names.
SceneObject* Match(SceneObject& object, std::string_view step) {
    if (object.Name() == step) return &object;
    const std::size_t open = step.find('[');
    // For "list[Bakery]" the name before the bracket is "list" and the text between the brackets
    // is "Bakery". Empty brackets match nothing.
    if (!step.ends_with(']') || step.ends_with("[]") || object.Name() != step.substr(0, open)) return nullptr;
    List* list = object.Get<List>();
    return list ? FindRow(*list, step.substr(open + 1, step.size() - open - 2)) : nullptr;
}

void Collect(SceneObject& object, std::string_view path, std::vector<SceneObject*>& found) {
    if (!object.IsShown()) return;
    // Steps are cut at the first slash, so the text in brackets can't contain one.
    const std::size_t slash = path.find('/');
    if (SceneObject* match = Match(object, path.substr(0, slash))) {
        if (slash == std::string_view::npos) {
            found.push_back(match);
        } else {
            for (const auto& child : match->Children())
                Collect(*child, path.substr(slash + 1), found);
        }
    }
    // Goes on below a match too, with the whole path, so that nested objects of the same name are
    // found as well.
    for (const auto& child : object.Children())
        Collect(*child, path, found);
}

}  // namespace

std::vector<SceneObject*> ScreenSearch::FindShown(std::string_view path) {
    std::vector<SceneObject*> found;
    for (SceneObject* root : Scenes::Roots())
        Collect(*root, path, found);
    return found;
}

void ScreenSearch::Reveal(SceneObject& object, float margin) {
    // Runs from the inside out, since a scroll view may itself be out of sight in another.
    for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) {
        if (ScrollView* scroll = parent->Get<ScrollView>()) scroll->Reveal(object.GetBox(), margin);
    }
    // Callers ask for the object's place right afterwards, so the layout must be up to date.
    Screen::RebuildNow();
}
