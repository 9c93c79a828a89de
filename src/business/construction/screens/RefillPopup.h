#pragma once

#include "business/construction/screens/ConstructionParts.h"
#include "business/screens/BusinessScreen.h"
#include "shell/payment/TradeFeet.h"

namespace Korvane::Tessivar::Game {

/// Buys what the stock lacks for a building or a stage, for a fee, and starts it. What is missing follows the stock
/// while the popup is open.
class RefillPopup : public BusinessScreen {
public:
    struct Target {
        /// An entry of the catalogue.
        const ConstructionWork* work = nullptr;
        /// The operation that starts it, which refuses when that is no longer possible.
        std::function<bool()> start;
        /// The analytics event of such a start.
        std::string event;
        std::function<void()> afterwards = {};
    };

    void Open(std::shared_ptr<IBusiness> business, Target target);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void RefillAndBuild();

    Target _target;
    Label* _buildingName = nullptr;
    std::vector<SceneObject*> _panels;
    Label* _fee = nullptr;
    Label* _feeName = nullptr;
    PurchaseFoot* _foot = nullptr;
};

}  // namespace Korvane::Tessivar::Game
