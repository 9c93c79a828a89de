#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

class GarageBay;
class GarageFloors;

/// How full a garage or hangar is: in figures, as a bar, and as twelve bays. Up to twelve places a bay is a place; in a
/// larger garage it is a share of them, and the last one lights up only when all are taken. Where room is short there
/// are fewer rows of them. Layouts: `<use template="garage_gauge" id="garage" grow="1"/>`. With `bays="6"` it is a
/// glimpse, beside other things on a screen: it shows the first vehicles, and its bar fills when it comes into sight.
class GarageGauge : public View {
public:
    static constexpr int Bays = 12;

    /// `pictureOf` is asked for some of the vehicles, counted from 0.
    void Show(int count, int places, const std::function<std::string(int)>& pictureOf);
    static int LitBays(int count, int places, int bays = Bays);

    void Bind(Binder& find) override;
    void OnHidden() override;

private:
    bool IsGlimpse() const { return _bayCount < Bays; }
    void Fill(double share);
    void Park();

    int _bayCount = Bays;
    Tween _fillMotion;
    /// Where the bar is going.
    double _share = 0;
    SceneObject* _gauge = nullptr;
    Label* _count = nullptr;
    Localization::LocalizationText* _capacity = nullptr;
    SceneObject* _filledMark = nullptr;
    Label* _percent = nullptr;
    ProgressBar* _filling = nullptr;
    GarageFloors* _floors = nullptr;
    std::vector<GarageBay*> _bays;
    int _taken = 0;
    int _places = 0;
    std::vector<std::string> _pictures;
};

}  // namespace Korvane::Tessivar::Game
