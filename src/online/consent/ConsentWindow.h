#pragma once

#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Services {

/// Asks whether the player's data may serve personal adverts. Stays until there is an answer.
class ConsentWindow : public View {
public:
    void Bind(Binder& find) override;

private:
    void Accept() { Answer(true); }
    void Deny() { Answer(false); }
    void Answer(bool accepted);
};

/// Opens the window, below its own object, whenever the question comes up.
class ConsentQuestion : public Component {
public:
    void OnCreated() override;

private:
    void Ask();
};

}  // namespace Korvane::Services
