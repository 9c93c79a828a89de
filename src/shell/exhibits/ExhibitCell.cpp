/*
 * Fills a button with one `Exhibit` and keeps its `open` for the tap. Bind finds the parts, and
 * those that the layout lacks stay null, so that Show passes over them. The picture is the
 * exception: it is used without a check, so Bind has to come before Show.
 */
#include "shell/exhibits/ExhibitCell.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ExhibitCell);

namespace {

void ShowText(Label* label, const std::string& text) {
    if (!label) return;
    label->SetText(text);
    // Set both ways, because the same cell is given one exhibit after another and the last one may
    // have left the label hidden.
    label->Object().SetActive(!text.empty());
}

}  // namespace

void ExhibitCell::Bind(Binder& find) {
    const auto findIfThere = [&find](std::string_view id, auto& part) {
        if (find.Has(id)) find(id, part);
    };
    find("picture", _picture);
    findIfThere("name", _name);
    findIfThere("detail", _detail);
    findIfThere("price", _price);
    findIfThere("coin", _coin);
    findIfThere("mark", _mark);
    Get<Button>()->Clicked().Subscribe(this, &ExhibitCell::Open);
}

void ExhibitCell::Show(const Exhibit& exhibit) {
    _open = exhibit.open;
    GetBox().SetKind(exhibit.colour);
    _picture->Show(exhibit.picture, exhibit.isLocked);
    ShowText(_name, exhibit.name);
    ShowText(_detail, exhibit.detail);
    ShowText(_price, exhibit.price);
    if (_price) _price->SetColour(exhibit.isTooDear ? "textMuted" : "text");
    if (_coin) {
        _coin->SetPicture(exhibit.coin);
        _coin->Object().SetActive(!exhibit.coin.empty());
    }
    if (_mark) _mark->SetActive(exhibit.isMarked);
}

void ExhibitCell::Open() {
    // What it opens may give this cell another exhibit.
    if (const auto open = _open) open();
}

}  // namespace Korvane::Tessivar::Game
