/*
 * Shrinks the labels of a row by one common share, set by the text that has to shrink most.
 * Measuring drops a label's cached fit and repaints its fellows; drawing then collects the fits
 * and takes the smallest.
 */
#include "engine/ui/EvenLabel.h"

#include <algorithm>

namespace Engine {
namespace {

void CollectEvenLabels(const SceneObject& branch, std::vector<EvenLabel*>& found) {
    if (auto* label = branch.Get<EvenLabel>()) found.push_back(label);
    for (const auto& child : branch.Children()) {
        if (child->IsActive()) CollectEvenLabels(*child, found);
    }
}

}  // namespace

Box::Span EvenLabel::ContentWidth() {
    // Every new text is measured.
    Refit();
    return Label::ContentWidth();
}

void EvenLabel::Refit() {
    _alone.reset();
    for (EvenLabel* fellow : Fellows())
        fellow->Repaint();
}

// The nearest row above counts, however deep the label sits in it. Without one, only the label's
// own branch is searched.
std::vector<EvenLabel*> EvenLabel::Fellows() {
    const Box* row = GetBox().Parent();
    while (row && row->GetArrangement().kind != Arrangement::Kind::Row)
        row = row->Parent();
    std::vector<EvenLabel*> fellows;
    CollectEvenLabels(row ? row->Object() : Object(), fellows);
    return fellows;
}

const EvenLabel::OwnFit& EvenLabel::Alone() {
    if (_alone) return *_alone;
    // Label's version on purpose: the own one would drop the cache and repaint the fellows. With
    // 100 tightest and 200 preferred, the text may shrink to 0.5; in a width of 160 it takes 0.8,
    // and 160 / 0.8 gives back the full 200.
    const Box::Span span = Label::ContentWidth();
    const float least = span.preferred > 0 ? span.tightest / span.preferred : 1;
    const TextLayout text(Text(), Style(),
                          {.width = GetBox().Width(), .wraps = false, .shrinkTo = least, .markup = HasMarkup()});
    return _alone.emplace(OwnFit{text.Shrunk(), text.GetSize().width / text.Shrunk()});
}

void EvenLabel::OnDraw(Canvas& canvas, const Rect& area) {
    float share = 1;
    for (EvenLabel* fellow : Fellows())
        share = std::min(share, fellow->Alone().share);
    // If a fellow needs 0.7 and this text, 200 wide in full, only 0.9, it is drawn in a centred
    // strip of 140.
    if (share >= Alone().share) return Label::OnDraw(canvas, area);
    // In a place that narrow it shrinks to the same step.
    Label::OnDraw(canvas, Rect::Around(area.Centre(), {Alone().fullWidth * share, area.height}));
}

void EvenLabel::Read(Attributes& from) {
    Label::Read(from);
    // After Label::Read, so that centring wins over the layout's own alignment.
    SetAlign(TextAlign::Centre);
}

}  // namespace Engine
