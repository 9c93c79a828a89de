/*
 * Lets the player type amounts of the four resources and buys them in one go. Bind ties each input
 * to its resource kind; each change is cut to the kind's limit and marks the screen as changed, so
 * that SetupView shows prices, stock and total anew. Selected turns the typed texts into amounts,
 * both for the total and for the purchase.
 */
#include "business/construction/screens/ConstructionResourcesV2View.h"

#include <algorithm>
#include <cmath>

#include "business/construction/screens/PreparedConstruction.h"
#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ConstructionResourcesV2View);

namespace {

/// As many as the balance pays for.
int CalculateMaxResource(const ConstructionResources::Kind& kind) {
    // A balance of 1000 at a unit price of 300 pays for 3. Clamping before the cast matters: a
    // huge balance would not fit into an int, and a negative one has to give 0.
    const double most = std::floor(BalanceCounter::Instance->Balance / kind.unitPrice);
    return static_cast<int>(std::clamp<double>(most, 0, kind.Limit()));
}

}  // namespace

void ConstructionResourcesV2View::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("total", _foot);
    // The ids must stand in the order of Kinds, because line and kind are both taken by the same
    // index. It is incremented only after its second use.
    for (std::size_t i = 0; const std::string id : {"builders", "wood", "metal", "concrete"}) {
        Line& line = _lines.at(i);
        line.kind = &ConstructionResources::Kinds.at(i++);
        find(id + "/unitPrice", line.unitPrice);
        find(id + "/current", line.current);
        find(id + "/most", line.most);
        find(id + "/input", line.input);
        line.input->Changed().Subscribe(this, [this](const std::string&) { UpdateSelectedResources(); });
    }
}

std::shared_ptr<IBusiness> ConstructionResourcesV2View::MakePrepared() const {
    return MakePreparedConstruction(UniqueProjectStatus::Offer);
}

void ConstructionResourcesV2View::OnShown() {
    // The fields start empty at each showing. Setting them silently avoids a round of change
    // handling for every line.
    for (const Line& line : _lines)
        line.input->SetTextSilently("");
}

void ConstructionResourcesV2View::UpdateSelectedResources() {
    for (const Line& line : _lines) {
        // Silent, so that the correction does not come back here as another change.
        if (line.input->Number() > line.kind->Limit()) line.input->SetTextSilently(std::to_string(line.kind->Limit()));
    }
    MarkChanged();
}

// SetupView prices this result and RefillResources buys it, so the total and the purchase follow
// the same rule.
ConstructionResources ConstructionResourcesV2View::Selected() const {
    ConstructionResources typed;
    for (const Line& line : _lines)
        typed.*line.kind->count = line.input->WholeNumber(line.kind->Limit());
    return Business<ConstructionBusiness>()->Stock().RoomFor(typed);
}

void ConstructionResourcesV2View::SetupView() {
    const ConstructionResources& stock = Business<ConstructionBusiness>()->Stock();
    const ConstructionResources selected = Selected();
    for (const Line& line : _lines) {
        const ConstructionResources::Kind& kind = *line.kind;
        const int most = CalculateMaxResource(kind);
        line.unitPrice->SetText(StringFormatter::GetCurrencyFormatString(kind.unitPrice, false));
        line.current->SetText(Localize("resources_in_stock", kind.Amount(stock.*kind.count)));
        line.most->SetText(Localize("resources_affordable", kind.Amount(most)));
        // Each line is held against the whole balance on its own. With 1000 and unit prices of 300
        // and 400, two of each cost 1400, yet neither line is refused; the foot is given the price
        // of the whole selection.
        line.input->SetRefused(selected.*kind.count > most);
    }
    _foot->Show(StringFormatter::GetCurrencyFormatString(selected.Value()),
                {.price = selected.Value(), .buy = [this] { RefillResources(); }, .offersTopUp = true});
}

void ConstructionResourcesV2View::RefillResources() {
    ScreenOpener& opener = ScreenOpener::Of(*this);
    // Once the screen is no longer open, a further tap buys nothing. If the company turns the
    // purchase down, the screen stays with what was typed.
    if (!opener.IsOpen() || !Business<ConstructionBusiness>()->AddResources(Selected())) return;
    opener.GetBack([] { BusinessAdverts::ShowInterstitial("InterstitialBusBuildBuyRes"); });
}

}  // namespace Korvane::Tessivar::Game
