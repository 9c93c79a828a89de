#pragma once

#include "possessions/screens/Catalogues.h"
#include "shell/exhibits/ExhibitList.h"

namespace Korvane::Tessivar::Game {

class NotifierContainer;

/// A screen that lists possessions. It follows them and the balance, and takes the "new" badge off its kind.
class CatalogueView : public View {
public:
    void OnShown() override;

protected:
    /// Notes the kind as seen if its badge shows.
    virtual void MarkSeen(NotifierContainer& /*badges*/) {}
    void Follow() override;
};

/// A collection: what the player has of it on a wall, the rest for sale below. Layouts: `<use template="showcase"/>`.
class ShowcaseView : public CatalogueView {
public:
    void Bind(Binder& find) override;

protected:
    void Show(const Exhibits& owned, Exhibits forSale);
    /// For a screen that serves several collections: opens it at the top of another one.
    void OpenWithTitle(const std::string& title);

private:
    Label* _title = nullptr;
    Label* _count = nullptr;
    SceneObject* _wall = nullptr;
    ScrollView* _pieces = nullptr;
    ExhibitRow* _owned = nullptr;
    ExhibitList* _forSale = nullptr;
    ExhibitList* _complete = nullptr;
};

}  // namespace Korvane::Tessivar::Game
