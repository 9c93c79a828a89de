#pragma once

#include <array>

#include "business/dealer/CarDealerBusiness.h"
#include "business/screens/BusinessScreen.h"
#include "business/screens/GarageGauge.h"
#include "shell/exhibits/Exhibit.h"

namespace Korvane::Tessivar::Game {

/// Base of the screens that a dealer's profile leads to.
class CarDealerScreen : public BusinessScreen {
public:
    /// A busy dealer in premium cars, with a market of its own, in memory only.
    static std::shared_ptr<CarDealerBusiness> PreparedDealer();

protected:
    std::shared_ptr<CarDealerBusiness> Dealer() const { return Business<CarDealerBusiness>(); }
    std::shared_ptr<IBusiness> MakePrepared() const override { return PreparedDealer(); }

    /// Fills "assemblies" with a copy of `<template id="assembly">` for each, and gives their "icon" and "name".
    static std::array<SceneObject*, CarDealership::AssemblyCount> BuildAssemblyRows(Binder& find);
};

/// A used car with the name, picture and colour of its model. One that the catalogue has lost has no picture.
Exhibit ExhibitOf(const Car& car);

/// How full the service or the showroom is, with its cars in their bays.
void ShowDepartment(GarageGauge& gauge, const CarDealerBusiness& dealer, CarDealership::Department department);

/// How the screens present a specialization.
struct SpecialtyLook {
    /// Localisation key.
    const char* name;
    const char* typicalCars;
    const char* picture;

    static const SpecialtyLook& Of(int specialization);
};

}  // namespace Korvane::Tessivar::Game
