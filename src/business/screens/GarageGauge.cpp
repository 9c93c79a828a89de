/*
 * Shows how full a garage is in figures, as a bar and as bays with vehicles in them. Show stores
 * the counts and the pictures, then calls Park, which spreads them over the bays that have room.
 * GarageFloors raises Resized when its size changes, and Park then runs again from the stored
 * values, without asking for pictures anew.
 */
#include "business/screens/GarageGauge.h"

#include <algorithm>
#include <cstdint>

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Motions.h"

namespace Korvane::Tessivar::Game {

namespace {

/// Has its wheels on the lower edge, however high the bay is.
class StandingImage : public Image {
public:
    void OnDraw(Canvas& canvas, const Rect& area) override {
        const Size natural = GetPicture().NaturalSize();
        // The width is the divisor below, so a picture without one is not drawn.
        if (natural.width <= 0) return;
        // Fits the height to the width, but no higher than the area. A picture of 200 by 100 in an
        // area of 100 by 81 gets the height 50 and starts 31 below the top.
        const float height = std::min(area.height, area.width * natural.height / natural.width);
        Image::OnDraw(canvas, {area.x, area.y + area.height - height, area.width, height});
    }
};

}  // namespace

class GarageBay : public View {
public:
    /// Without a picture it is free.
    void Show(bool isBuilt, const std::string& picture) {
        const bool isTaken = !picture.empty();
        // The fade starts only when the light was off, so showing a taken bay again does not make
        // it blink. The test must come before SetActive, which changes its answer.
        if (isTaken && !_light->IsActive()) {
            _light->GetBox().SetOpacity(0);
            FadeTo(_light->GetBox(), 1, LampSeconds);
        }
        _light->SetActive(isTaken);
        _car->SetPicture(picture);
        _free->SetActive(isBuilt && !isTaken);
        _closed->SetActive(!isBuilt && !isTaken);
    }

    void Bind(Binder& find) override {
        find("light", _light);
        find("free", _free);
        find("closed", _closed);
        find("car", _car);
    }

private:
    static constexpr double LampSeconds = 0.6;

    SceneObject* _light = nullptr;
    SceneObject* _free = nullptr;
    SceneObject* _closed = nullptr;
    Image* _car = nullptr;
};

/// Where the bays stand, row by row: as many rows as have room.
class GarageFloors : public Widget {
public:
    static constexpr int RowLength = 3;
    static constexpr float LeastRowHeight = 81;
    Event<> Resized;

    // Part rows do not count, and there is one row however low the area is: a height of 200 has
    // room for 2 rows, thus 6 places.
    int Places() const { return RowLength * std::max(1, static_cast<int>(GetBox().Height() / LeastRowHeight)); }
    void OnResized() override { Resized.Raise(); }
};

REGISTER_COMPONENT(StandingImage);
REGISTER_COMPONENT(GarageBay);
REGISTER_COMPONENT(GarageFloors);
REGISTER_COMPONENT(GarageGauge);

void GarageGauge::Bind(Binder& find) {
    find("gauge", _gauge);
    find("carsCount", _count);
    find("carsCapacity", _capacity);
    find("filledMark", _filledMark);
    find("percent", _percent);
    find("filling", _filling);
    find("bays", _floors);
    std::shared_ptr<const Template> bay;
    find("bay", bay);
    find.Setting("bays", _bayCount);
    for (int i = 0; i < _bayCount; ++i)
        _bays.push_back(bay->Copy(_floors->Object()).Get<GarageBay>());
    // Subscribed after the bays are made, because Park reaches into _bays for all _bayCount of
    // them.
    _floors->Resized.Subscribe(this, &GarageGauge::Park);
}

void GarageGauge::Fill(double share) {
    if (!IsGlimpse()) return _filling->SetValue(share);
    // Stores the new goal and leaves a motion towards the same one alone; otherwise repeated calls
    // of Show would keep starting it again.
    if (std::exchange(_share, share) == share) return;
    const auto read = [this] { return static_cast<double>(_filling->Value()); };
    const auto write = [this](double value) { _filling->SetValue(value); };
    // The new motion reads its start from the bar, so one that is cut short goes on from where the
    // bar stands.
    _fillMotion.Stop();
    _fillMotion = AnimateTo(*this, read, share, 0.5, write).SetDelay(0.2).SetRealTime();
}

void GarageGauge::OnHidden() {
    if (!IsGlimpse()) return;
    _fillMotion.Stop();
    // The goal must be cleared with the bar. With the old goal kept, the next Fill with the same
    // share would return early and leave the bar empty.
    _share = 0;
    _filling->SetValue(0);
}

int GarageGauge::LitBays(int count, int places, int bays) {
    // Here a bay is a place, or the garage is empty or full. No places at all also ends here,
    // which keeps zero out of the division below.
    if (places <= bays || count == 0 || count >= places) return std::min(count, bays);
    // With 12 bays and 50 places, 30 vehicles light 7 bays and 49 light 11. One vehicle would give
    // 0 and is raised to 1, so a garage in use never looks empty. The product is taken in 64 bits
    // so that large counts do not overflow.
    return std::max(1, static_cast<int>(std::int64_t{count} * bays / places));
}

void GarageGauge::Show(int count, int places, const std::function<std::string(int)>& pictureOf) {
    const bool isFull = count >= places;
    const double share = places > 0 ? static_cast<double>(count) / places : 0;
    _gauge->GetBox().SetKind(isFull ? std::optional<ThemeColour>("warning") : std::nullopt);
    _count->SetText(std::to_string(count));
    _capacity->SetTranslationKey("of_places", {places});
    _filledMark->SetActive(isFull);
    _percent->SetKey("percent_template", {StringFormatter::FormatNumber(share * 100, 0, false)});
    Fill(share);

    _taken = count;
    _places = places;
    _pictures.clear();
    // Counted for the full number of bays, not for those that have room now. Fewer bays never
    // light more, so Park finds a picture for each lit bay after any change of size.
    const int lit = IsGlimpse() ? count : LitBays(count, places);
    // Spreads the pictures over the whole garage: 30 vehicles on 7 bays take numbers 0, 4, 8, 12,
    // 17, 21 and 25. In a glimpse `lit` equals `count`, which gives the first vehicles in order.
    for (int i = 0; i < std::min(lit, _bayCount); ++i)
        _pictures.push_back(pictureOf(static_cast<int>(std::int64_t{i} * count / lit)));
    Park();
}

void GarageGauge::Park() {
    const int bays = std::min(_bayCount, _floors->Places());
    const int lit = IsGlimpse() ? _taken : LitBays(_taken, _places, bays);
    // Goes through the bays without room too, to switch off those that an earlier, larger size had
    // shown.
    for (int i = 0; i < _bayCount; ++i) {
        GarageBay& bay = *_bays[static_cast<std::size_t>(i)];
        bay.Object().SetActive(i < bays);
        bay.Show(i < _places, i < lit ? _pictures[static_cast<std::size_t>(i)] : "");
    }
}

}  // namespace Korvane::Tessivar::Game
