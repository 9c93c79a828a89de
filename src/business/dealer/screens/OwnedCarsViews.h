#pragma once

#include "business/dealer/screens/CarDealerScreen.h"
#include "engine/ui/Toggle.h"
#include "shell/exhibits/ExhibitList.h"

namespace Korvane::Tessivar::Game {

/// A list of a dealer's own cars; a tap on one opens its `CarInfoView`.
class OwnedCarsView : public CarDealerScreen {
public:
    void Bind(Binder& find) override;

protected:
    virtual CarDealerBusiness::Cars FilterCars() const = 0;
    void Follow() override;
    void ScrollToTop();

private:
    void SetupView() override;

    ExhibitList* _list = nullptr;
    SceneObject* _empty = nullptr;
};

/// The cars that are not on sale: all of them, those in repair or those that wait.
class CarServiceView : public OwnedCarsView {
public:
    void Bind(Binder& find) override;

private:
    CarDealerBusiness::Cars FilterCars() const override;
    void Follow() override;

    ToggleGroup* _filter = nullptr;
};

/// The cars on sale.
class ShowroomView : public OwnedCarsView {
private:
    CarDealerBusiness::Cars FilterCars() const override;
};

}  // namespace Korvane::Tessivar::Game
