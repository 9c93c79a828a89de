#pragma once

#include "business/it/screens/ITProjectItem.h"
#include "business/it/screens/ITScreen.h"
#include "shell/payment/WaitView.h"
#include "shell/widgets/ItemList.h"

namespace Korvane::Tessivar::Game {

/// The projects that run.
class ITActiveProjectsView : public ITScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override { _data.Show(ITProjectItem::ItemsOf(Company(), Company()->ActiveProjects())); }

    ItemList<ITProjectItem> _data;
};

/// One of them, which can be dropped here. It closes when the work ends.
class ITActiveProjectDetailsView : public ITScreen<> {
public:
    void OpenProjectDetails(std::shared_ptr<ITBusiness> company, std::shared_ptr<ITProject> project);

    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void CloseScreen() { ScreenOpener::Of(*this).GetBack(); }
    void AskToDrop();

    std::shared_ptr<ITProject> _project;
    Label* _name = nullptr;
    Image* _picture = nullptr;
    Label* _payment = nullptr;
    Label* _teamSize = nullptr;
    WaitView* _work = nullptr;
};

/// The projects that wait to be turned in: a tap sells one.
class ITCompleteProjectsView : public ITScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void TurnInAll();

    ItemList<ITProjectItem> _data;
    SceneObject* _turnInAll = nullptr;
};

}  // namespace Korvane::Tessivar::Game
