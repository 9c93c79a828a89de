#pragma once

#include "engine/motion/Tween.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/CatalogueCard.h"

namespace Korvane::Tessivar::Game {

/// Asks how many to buy. It is docked below a catalogue, which stays in use, and closes with a purchase, its cross, the
/// back key and its screen. Layouts: `<use template="quantity_panel" id="panel"/>`.
///
///     _panel->Open({.goods = {…},
///                   .room = [taxi] { return taxi->FreePlaces(); },
///                   .buy = [taxi, car](int amount) { return taxi->AddNewCars(car, amount); }});
class QuantityPanel : public View {
public:
    struct Offer {
        Merchandise goods;
        /// How many the player can take now, leaving the money aside.
        std::function<int()> room;
        /// The operation of the model, which checks for itself.
        std::function<bool(int quantity)> buy;
    };

    Event<> OnClosed;

    /// Begins with that many, also when it is open already.
    void Open(Offer offer, int quantity = 1);
    void Close();
    bool IsOpen() const { return Object().IsActive(); }

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Follow() override;
    void Redraw() override;
    bool CanIncrease() const;
    void IncreaseQuantity();
    void DecreaseQuantity() { SetQuantity(_quantity - 1); }
    void SetMaxQuantity();
    void SetQuantity(int quantity);
    void Buy();

    Offer _offer;
    int _quantity = 1;
    Tween _slide;
    SceneObject* _photo = nullptr;
    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _caption = nullptr;
    Label* _quantityText = nullptr;
    Label* _totalPrice = nullptr;
    Button* _decreaseQuantity = nullptr;
    Button* _increaseQuantity = nullptr;
    BuyButtonView* _buy = nullptr;
};

}  // namespace Korvane::Tessivar::Game
