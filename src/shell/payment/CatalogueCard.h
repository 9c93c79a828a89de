#pragma once

#include <functional>
#include <string>

#include "engine/base/Names.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Something that is bought in number. Its texts are ready to be shown.
struct Merchandise {
    std::string name;
    /// The line below the name.
    std::string caption;
    std::string picture;
    /// Behind the picture.
    ThemeColour colour = "kind:accent";
    /// Of one.
    double price = 0;
};

/// A card of a catalogue, which the player taps to choose its `Merchandise`; a `QuantityPanel` then asks how many.
/// Layouts: `<use template="catalogue_card"/>`.
class CatalogueCard : public View {
public:
    /// `gain` is the green line. Without `choose` the card is muted and takes no taps.
    void Show(const Merchandise& goods, std::string_view gain, bool isChosen, std::function<void()> choose);

    void Bind(Binder& find) override;

private:
    void Choose();

    std::function<void()> _choose;
    SceneObject* _photo = nullptr;
    Image* _picture = nullptr;
    Label* _name = nullptr;
    Label* _facts = nullptr;
    Label* _gain = nullptr;
    Label* _price = nullptr;
    SceneObject* _chosen = nullptr;
};

}  // namespace Korvane::Tessivar::Game
