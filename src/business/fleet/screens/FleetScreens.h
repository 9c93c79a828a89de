#pragma once

#include "business/fleet/FleetBusiness.h"
#include "business/fleet/screens/CategoryFilter.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/List.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// A taxi company of the prepared state, with some cars of every category.
std::shared_ptr<IBusiness> MakePreparedFleet();

/// The name of the picture that shows a car, also one that the catalogue has no more.
std::string PictureOf(const CarModel& car);

/// Base of the two lists of cars, for sale and owned: the places in the header, and a filter that is off whenever the
/// screen opens.
class FleetListScreen : public BusinessScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

protected:
    /// Takes the cars that the filter lets through; the list is reloaded afterwards.
    virtual void ChooseCars() = 0;
    /// Chooses them anew, and shows the first.
    virtual void StartOver();
    void SetupView() override;

    std::shared_ptr<FleetBusiness> Fleet() const { return Business<FleetBusiness>(); }
    const CategoryFilter& Filter() const { return *_filter; }
    List& Cars() const { return *_cars; }

private:
    std::shared_ptr<IBusiness> MakePrepared() const override { return MakePreparedFleet(); }

    Localization::LocalizationText* _places = nullptr;
    CategoryFilter* _filter = nullptr;
    List* _cars = nullptr;
};

}  // namespace Korvane::Tessivar::Game
