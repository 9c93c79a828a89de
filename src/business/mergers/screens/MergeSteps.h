#pragma once

#include "business/mergers/Merger.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/List.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

class PurchaseFoot;

/// A step of a merger that lists businesses to be tapped.
class MergeStep : public View, public ListSource, public IPreparedScreen {
public:
    int GetItemCount() final { return static_cast<int>(_businesses.size()); }
    void SetCell(SceneObject& cell, int index) override;

    void Bind(Binder& find) override;

protected:
    virtual void Tap(const std::shared_ptr<IBusiness>& business) = 0;
    void ShowBusinesses(Merger::Businesses businesses);
    /// Of new businesses that nobody owns.
    static std::shared_ptr<Merger> MakePrepared();

private:
    Merger::Businesses _businesses;
    List* _list = nullptr;
};

/// What the merger makes and costs, and the businesses that it takes. It leads on to the name, and closes with all
/// later steps when one of these businesses is no longer eligible.
class MergeConfirmView : public MergeStep {
public:
    void Open(std::shared_ptr<Merger> merger);
    void OpenPrepared() override { Open(MakePrepared()); }

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void Tap(const std::shared_ptr<IBusiness>& business) override;
    void OpenNameScreen();
    void CloseNotActualScreens();

    std::shared_ptr<Merger> _merger;
    bool _wasPossible = false;
    Image* _picture = nullptr;
    Label* _kindName = nullptr;
    SceneObject* _choiceHint = nullptr;
    PurchaseFoot* _foot = nullptr;
};

/// Which of the eligible businesses of a kind is given up.
class MergeEditView : public MergeStep {
public:
    void Open(std::shared_ptr<Merger> merger, BusinessType kind);
    void OpenPrepared() override;

    void SetCell(SceneObject& cell, int index) override;

private:
    void Tap(const std::shared_ptr<IBusiness>& business) override;

    std::shared_ptr<Merger> _merger;
};

}  // namespace Korvane::Tessivar::Game
