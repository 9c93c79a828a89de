/*
 * Draws the rows of a merger's requirements, with title, amount, check mark and progress bars. The
 * row hands each bar its measured data, and the bar stores the share so that the filling started
 * on showing can run towards it. Showing and new data may come in either order, as both work from
 * that stored share.
 */
#include "business/mergers/screens/MergeRequirementView.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Theme.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(MergeProgressView);
REGISTER_COMPONENT(MergeRequirementView);

void MergeProgressView::Bind(Binder& find) {
    find("description", _description);
    find("progressText", _progressText);
    find("progressBar", _progressBar);
}

void MergeProgressView::OnShown() {
    const Theme::Motion& motion = Theme::GetMotion("barFill");
    _filling.Stop();
    _progressBar->SetValue(0);
    // The animation yields a factor, and the share is read at each step: a share that moves from
    // 0.4 to 0.5 midway changes the target without a restart.
    _filling = Animate(*this, motion.seconds, [this](double filled) { _progressBar->SetValue(filled * _share); });
    _filling.SetEase(EaseByName(motion.ease));
}

void MergeProgressView::Show(const RequirementProgress::Bar& bar) {
    _share = bar.share;
    _description->SetText(bar.description);
    _progressText->SetText(bar.text);
    _progressText->SetColour(_share >= 1 ? "text" : "textSecondary");
    _progressBar->SetColour(_share >= 1 ? "positive" : "kind");
    // While the filling runs, its own steps set the bar; writing here too would make it jump to
    // the end.
    if (!_filling.IsRunning()) _progressBar->SetValue(_share);
}

void MergeRequirementView::Bind(Binder& find) {
    BaseRequirementView::Bind(find);
    find("tile", _tile);
    find("icon", _icon);
    find("bars[]", _bars);
}

void MergeRequirementView::SetLook(const std::string& icon, const ThemeColour& colour) {
    _icon->SetPicture(icon);
    _tile->GetBox().SetKind(colour);
}

void MergeRequirementView::Show(const RequirementProgress& progress, std::string_view amount) {
    _descriptions[0]->SetKey(progress.titleKey);
    _descriptions[1]->SetText(amount);
    _checkMark->SetChecked(progress.isFulfilled);
    // Bars left over are switched off: with three bars and one measure, only the first stays.
    for (std::size_t i = 0; i < _bars.size(); ++i) {
        _bars[i]->Object().SetActive(i < progress.bars.size());
        if (i < progress.bars.size()) _bars[i]->Show(progress.bars[i]);
    }
}

}  // namespace Korvane::Tessivar::Game
