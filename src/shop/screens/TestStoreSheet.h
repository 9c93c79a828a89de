#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "platform/store/TestStore.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The question of the desktop's store, where a phone shows that of its own. Closing it cancels the purchase.
class TestStoreSheet : public View, public IPreparedScreen {
public:
    void Ask(const Platform::Product& product);

    void Bind(Binder& find) override;
    void OpenPrepared() override;
    void OnHidden() override { Cancel(); }

private:
    void Follow() override;
    void Answer(Platform::PaymentAnswer answer);
    void Cancel() { Platform::TestStore::Answer(Platform::PaymentAnswer::Cancel); }

    Image* _logo = nullptr;
    Label* _product = nullptr;
    Label* _price = nullptr;
};

/// Opens the sheet whenever the store asks.
class TestStoreStage : public Component {
public:
    void OnCreated() override;
};

}  // namespace Korvane::Tessivar::Game
