#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// How many things of each kind the player owns, and what each source of income has brought him so far.
class StatisticsView : public View {
public:
    void Bind(Binder& find) override;

private:
    struct Figure {
        Label* label = nullptr;
        std::function<std::string()> text;
    };

    void BindCounts(Binder& find);
    void BindIncomes(Binder& find);
    void Add(Binder& find, const std::string& id, std::function<std::string()> text);
    void Follow() override;
    void Redraw() override;

    std::vector<Figure> _figures;
};

}  // namespace Korvane::Tessivar::Game
