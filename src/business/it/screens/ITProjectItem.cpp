/*
 * Draws the cards of projects in two forms: an entry of the catalogue and a project of the
 * company's own. The shared base binds the picture, name, price and click, and ShowProject fills
 * them and stores the tap handler. Each form calls the base first and then adds its own part:
 * duration and needed skills for the catalogue, time left and progress for an own project.
 */
#include "business/it/screens/ITProjectItem.h"

#include "business/it/screens/ITScreen.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ITNewProjectItem);
REGISTER_COMPONENT(ITProjectItem);

void ITProjectCard::Bind(Binder& find) {
    find("picture", _picture);
    find("name", _name);
    find("price", _price);
    // The button sits on the card's own object, so the card as a whole takes the tap.
    Get<Button>()->Clicked().Subscribe(this, [this] {
        // A tap may turn a project in and so cause the list to be redrawn; the copy keeps the
        // handler alive if `_onTap` is replaced meanwhile.
        if (const auto onTap = _onTap) onTap();
    });
}

void ITProjectCard::ShowProject(const std::string& picture, const std::string& nameKey, double price,
                                std::function<void()> onTap) {
    _onTap = std::move(onTap);
    _picture->SetPicture(picture);
    _name->SetKey(nameKey);
    _price->SetText(MarkWholeAmount(price));
}

void ITNewProjectItem::Bind(Binder& find) {
    ITProjectCard::Bind(find);
    find("duration", _duration);
    find("skills[]", _needs);
}

void ITNewProjectItem::ConfigureCell(const Item& item, int /*index*/, std::function<void()> onTap) {
    const auto& [company, project] = item;
    ShowProject(project->ImageName, project->NameKey, company->Proceeds(project->Cost), std::move(onTap));
    // The duration is kept in minutes, and dividing by 60.0 preserves parts of an hour: 90 gives
    // 1.5.
    _duration->SetText(Localization::Localize("hours", project->Duration / 60.0));
    // The labels are matched to the groups by position, so the layout needs one for each group, in
    // the order of `ITGroups`.
    for (std::size_t i = 0; i < ITGroups.size(); ++i) {
        const int need = project->Need(ITGroups[i]);
        _needs[i]->SetText(StringFormatter::FormatNumber(need));
        // The label's parent is dimmed, not just the figure, when the project asks nothing of the
        // group. Full opacity is set again otherwise, as the cell may have shown another project
        // before.
        _needs[i]->Object().Parent()->GetBox().SetOpacity(need > 0 ? 1 : 0.35f);
    }
}

void ITProjectItem::Bind(Binder& find) {
    ITProjectCard::Bind(find);
    find("running", _running);
    find("projectTime", _projectTime);
    find("progress", _progress);
    find("completed", _completed);
}

// The items share ownership of the company and the project, so a tap handler can use both without
// the screen. The order of the projects is kept, and an empty list gives no items.
std::vector<ITProjectItem::Item> ITProjectItem::ItemsOf(const std::shared_ptr<ITBusiness>& company,
                                                        const ITProjects& projects) {
    std::vector<Item> items;
    for (const auto& project : projects)
        items.push_back({company, project});
    return items;
}

void ITProjectItem::ConfigureCell(const Item& item, int /*index*/, std::function<void()> onTap) {
    const auto& [company, project] = item;
    ShowProject(project->Picture(), project->Row().NameKey, company->GetPayment(*project), std::move(onTap));
    // Exactly one of the two blocks is visible, as both go by the same state.
    _running->SetActive(!project->IsCompleted());
    _completed->SetActive(project->IsCompleted());
    // Time and progress are written for completed projects too; the state above decides which
    // block is seen.
    _projectTime->SetText(StringFormatter::GetTimeLeftString(project->Work().TimeLeft()));
    _progress->SetValue(project->Work().Progress());
}

}  // namespace Korvane::Tessivar::Game
