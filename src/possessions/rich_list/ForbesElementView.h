#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "possessions/rich_list/ForbesPerson.h"

namespace Korvane::Tessivar::Game {

/// A person of the rich list: a row, or a step of the podium, which has neither "place" nor "specialization".
class ForbesElementView : public View {
public:
    void ConfigureCell(const ForbesPerson& person, int place, const Picture& photo);

    void Bind(Binder& find) override;

private:
    Image* _photo = nullptr;
    Label* _name = nullptr;
    Label* _fortune = nullptr;
    Label* _place = nullptr;
    Label* _specialization = nullptr;
};

}  // namespace Korvane::Tessivar::Game
