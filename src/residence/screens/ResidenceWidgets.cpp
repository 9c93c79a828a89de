/*
 * Fills the small reusable widgets of the residence screens: rows of repeated cells, check marks,
 * condition lists and expansion offers. The rows share one mechanism, in which `ShowCells` copies
 * a template until there are enough cells and a callback fills each one in use. Cells are kept
 * between calls, so a redraw reuses them.
 */
#include "residence/screens/ResidenceWidgets.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/payment/BuySectionView.h"
#include "shell/widgets/RequirementView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CheckMarkView);
REGISTER_COMPONENT(CheckMarkRow);
REGISTER_COMPONENT(ConditionRows);
REGISTER_COMPONENT(ExpansionOfferView);

void CellRow::ShowCells(std::size_t count, const std::function<void(SceneObject&, std::size_t)>& show) {
    // Cells are only ever added. After a call with 5, a call with 3 copies nothing, fills cells 0
    // to 2 and hides 3 and 4.
    while (_cells.size() < count)
        _cells.push_back(&_template->Copy(Object()));
    for (std::size_t index = 0; index < _cells.size(); ++index) {
        // A surplus cell is not passed to `show`, so a callback may index its own list without a
        // bounds check.
        if (index < count) show(*_cells[index], index);
        _cells[index]->SetActive(index < count);
    }
}

void CheckMarkView::Bind(Binder& find) {
    find("checked", _checked);
    // The picture is optional in a layout, and `_picture` stays null without it, which `Check`
    // tests for.
    if (find.Has("picture")) find("picture", _picture);
}

void CheckMarkView::Check(const std::string& picture) {
    if (_picture) _picture->SetPicture(picture);
    _checked->SetActive(true);
}

void CheckMarkRow::Show(std::size_t places, const std::vector<std::string>& pictures) {
    ShowCells(places, [&](SceneObject& cell, std::size_t index) {
        CheckMarkView& mark = *cell.Get<CheckMarkView>();
        // With 4 places and 2 pictures, cells 0 and 1 are checked and 2 and 3 are free. Pictures
        // beyond the number of places are not shown.
        index < pictures.size() ? mark.Check(pictures[index]) : mark.Uncheck();
    });
}

void ConditionRows::Show(const ResidenceConditions& conditions) {
    ShowCells(conditions.size(), [&](SceneObject& cell, std::size_t index) {
        const ResidenceCondition& condition = conditions[index];
        cell.Get<RequirementView>()->Setup(condition.IsSuitable, condition.LocalizeFlag, condition.Descriptions);
    });
}

void ExpansionOfferView::Bind(Binder& find) {
    find("picture", _picture);
    find("title", _title);
    find("detail", _detail);
    find("expand", _buy);
    find("expand/description", _price);
}

void ExpansionOfferView::Show(const std::string& title, const std::string& detail, const std::string& picture,
                              BuyOffer offer) {
    _picture->SetPicture(picture);
    // An empty name hides the image, and a later call with a name brings it back.
    _picture->Object().SetActive(!picture.empty());
    _title->SetText(title);
    _detail->SetText(detail);
    _price->SetText(StringFormatter::FormatNumberMoney(offer.price));
    // The offer is moved away here, so its price has to be read before this line.
    _buy->SetOffer(std::move(offer));
}

}  // namespace Korvane::Tessivar::Game
