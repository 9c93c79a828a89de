#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "online/account/SocialNet.h"

namespace Korvane::Tessivar::Game {

/// The providers with which the player signs in or out, and the way to delete his account. `AccountFlows` does what he
/// asks for.
class AuthScreen : public View {
public:
    static bool IsOpen();

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    struct Row {
        Services::SocialNet net;
        Button* link = nullptr;
        Button* unlink = nullptr;
        SceneObject* linked = nullptr;
    };

    void Follow() override;
    void Redraw() override;
    void OnDigit(int digit);

    std::vector<Row> _rows;
    Label* _headline = nullptr;
    Label* _description = nullptr;
    SceneObject* _offline = nullptr;
    SceneObject* _working = nullptr;
    Button* _deleteAccountButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
