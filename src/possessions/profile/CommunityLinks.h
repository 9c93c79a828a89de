#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The buttons that lead to the game's pages on social networks, after a question. A network for which the publisher's
/// settings hold no https address has no button.
class CommunityLinks : public View {
public:
    void Bind(Binder& find) override;
};

}  // namespace Korvane::Tessivar::Game
