#pragma once

#include "business/framework/BusinessType.h"
#include "engine/ui/View.h"
#include "shell/texts/LocalizationText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// All kinds of business that can be opened with money. A tap leads to the variants of the kind, if it has several, and
/// on to the name.
class CreateBusinessWindow : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    static void Choose(BusinessType type);

    SceneObject* _items = nullptr;
    std::shared_ptr<const Template> _item;
};

/// The variants of a kind: sizes or sports.
class BusinessTypesView : public View, public IPreparedScreen {
public:
    void SetBusinessType(BusinessType type);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    Localization::LocalizationText* _title = nullptr;
    SceneObject* _items = nullptr;
    std::shared_ptr<const Template> _item;
};

}  // namespace Korvane::Tessivar::Game
