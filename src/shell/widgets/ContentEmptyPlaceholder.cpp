/*
 * Switches a placeholder on while a container has no living child, looked up anew each late frame
 * instead of on changes.
 */
#include "shell/widgets/ContentEmptyPlaceholder.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ContentEmptyPlaceholder);

void ContentEmptyPlaceholder::Bind(Binder& find) {
    find("content", _content);
    find("emptyPlaceholder", _emptyPlaceholder);
}

void ContentEmptyPlaceholder::UpdateScroll() {
    const auto& children = _content->Children();
    // Destroyed children can still be in the list and do not count; with no children at all the
    // test holds too.
    _emptyPlaceholder->SetActive(
        std::all_of(children.begin(), children.end(), [](const auto& child) { return child->IsDestroyed(); }));
}

}  // namespace Korvane::Tessivar::Game
