#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/View.h"
#include "shell/widgets/AssetItemView.h"
#include "shell/widgets/CheckGraphicView.h"

namespace Korvane::Tessivar::Game {

/// The first of the four pages that explain taxes on the player's own assets. The others slide over it, so the back key
/// turns back a page; this one it cannot close.
class TaxesTutorialView : public View {
public:
    /// Opens it if the player has met the regular tax and has not been through it. True when it did.
    static bool TryStartTutorial();

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;
};

/// A page that lists the player's assets under one of the taxes, in copies of its template "row".
class TaxesTutorialAssetsStage : public View {
public:
    void Bind(Binder& find) override;

protected:
    /// Returns the rows.
    std::vector<SceneObject*> DrawTaxPaymentAssets(bool ofRegularTax);

    Button* _next = nullptr;

private:
    SceneObject* _assets = nullptr;
    SceneObject* _none = nullptr;
    std::shared_ptr<const Template> _row;
};

/// What pays its tax by itself.
class TaxesTutorialSecondStage : public TaxesTutorialAssetsStage {
public:
    void Bind(Binder& find) override;
    void OnShown() override { DrawTaxPaymentAssets(false); }
};

/// What the player pays for himself. He goes on when he has tried that for each, which costs nothing.
class TaxesTutorialThirdStage : public TaxesTutorialAssetsStage {
public:
    void Bind(Binder& find) override;
    void OnShown() override { Prepare(); }
    /// Nothing is practised yet.
    void Prepare();

private:
    void CompleteTask(CheckAnimatedGraphicView& task);

    SceneObject* _frame = nullptr;
    Tween _fading;
    std::size_t _openTasks = 0;
    bool _frameEnabled = true;
};

class TaxesTutorialFinalStage : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void ActivatePreviousStage();
    void EndTutorial();
};

}  // namespace Korvane::Tessivar::Game
