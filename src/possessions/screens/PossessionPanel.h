#pragma once

#include <functional>
#include <string>

#include "engine/ui/Label.h"
#include "shell/exhibits/Exhibit.h"
#include "shell/exhibits/ExhibitPicture.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// A screen that shows one possession, and closes when that is bought or sold. Its layout has a "name", as a rule a
/// "picture", and the feet that it needs: "offered" shows while the thing is for sale, "owned" while it is the
/// player's.
class PossessionPanel : public View, public IPreparedScreen {
public:
    void Bind(Binder& find) override;

protected:
    /// A purchase or a sale.
    struct Trade {
        /// The operation of the registry; true when it took place.
        std::function<bool()> operation;
        /// Where an advert may follow it; empty for nowhere.
        std::string placement = {};
        /// The thing is never for sale: the player is asked before it goes.
        bool isForGood = false;
    };

    /// Opens the panel, which was handed its possession.
    void Present();
    virtual bool IsOwned() const = 0;
    /// In place of `Redraw`.
    virtual void ShowPossession() = 0;

    void ShowName(const std::string& name) { _name->SetText(name); }
    void ShowPicture(const std::string& picture, bool isLocked = false) { _picture->Show(picture, isLocked); }
    /// For the feet `purchase_foot` and `sale_foot`.
    void OfferPurchase(double price, const std::string& amount, Trade trade);
    void OfferSale(const std::string& amount, const std::string& deduction, Trade trade);
    /// Once for each opening of the panel.
    void Carry(const Trade& trade);

    void Follow() override;

private:
    void Redraw() final;

    Label* _name = nullptr;
    ExhibitPicture* _picture = nullptr;
    SceneObject* _offered = nullptr;
    SceneObject* _owned = nullptr;
};

/// What a tap on a record's exhibit does: it opens the panel of this class with the record.
template <class Panel, class Record>
std::function<void()> Opens(std::shared_ptr<Record> record) {
    return [record = std::move(record)] { ScreenOf<Panel>().Open(record); };
}

}  // namespace Korvane::Tessivar::Game
