/*
 * Plays the payment dialogue on the desktop: TestStoreStage hears that the store has a question,
 * the sheet shows its product and price, and the tapped answer goes back to TestStore.
 */
#include "shop/screens/TestStoreSheet.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "platform/store/StoreShelf.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

using Platform::PaymentAnswer;
using Platform::TestStore;

REGISTER_COMPONENT(TestStoreSheet);
REGISTER_COMPONENT(TestStoreStage);

void TestStoreSheet::Bind(Binder& find) {
    find("logo", _logo);
    find("product", _product);
    find("price", _price);
    find.OnClick("pay", [this] { Answer(PaymentAnswer::Pay); });
    find.OnClick("payLater", [this] { Answer(PaymentAnswer::PayLater); });
    find.OnClick("decline", [this] { Answer(PaymentAnswer::Declined); });
}

void TestStoreSheet::Ask(const Platform::Product& product) {
    // The key has to belong to a known ShopProduct, as the result of Find is used unchecked.
    _logo->SetPicture(ShopProduct::Find(product.definition.key)->Logo());
    _product->SetText(product.title);
    _price->SetText(product.priceText);
    ScreenOpener::Of(*this).Activate(true);
}

void TestStoreSheet::OpenPrepared() {
    // Needs at least one product on the shelf, since front() of an empty list is undefined.
    Ask(Platform::ProductsOnShelf(ShopProduct::BuildProductDefinitions()).front());
}

void TestStoreSheet::Follow() {
    WhileShown(ScreenOpener::Of(*this).onGetBackBegin, &TestStoreSheet::Cancel);
}

void TestStoreSheet::Answer(PaymentAnswer answer) {
    // Closing the sheet sends Cancel as well, so the player's own answer has to reach the store
    // first.
    TestStore::Answer(answer);
    ScreenOpener::Of(*this).GetBack();
}

void TestStoreStage::OnCreated() {
    TestStore::Asked().Subscribe(this, [] { ScreenOf<TestStoreSheet>().Ask(*TestStore::Question()); });
}

}  // namespace Korvane::Tessivar::Game
