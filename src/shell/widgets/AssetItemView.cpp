/*
 * Finds the parts of a row and fills them: the income source is handed the text component for its
 * name, and its logo is set as the picture.
 */
#include "shell/widgets/AssetItemView.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(AssetItemView);

void AssetItemView::Bind(Binder& find) {
    find("name", _name);
    find("logo", _logo);
    find("line", _line);
}

void AssetItemView::Setup(std::shared_ptr<const IIncomeSource> incomeSource) {
    _incomeSource = std::move(incomeSource);
    _incomeSource->GetName(*_name);
    _logo->SetPicture(_incomeSource->GetLogo());
}

}  // namespace Korvane::Tessivar::Game
