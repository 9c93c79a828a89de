#include "business/dealer/screens/CarDealerScreen.h"

#include "core/config/RecordSearch.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

using namespace CarDealership;

std::shared_ptr<CarDealerBusiness> CarDealerScreen::PreparedDealer() {
    CarDealershipsDataTable dealer = CarDealerBusiness::NewRow(0);
    dealer.Title = "Maple, Birch & Sons of the Old Harbour";
    dealer.Specialization = SpecializationCount;
    dealer.Service.Capacity = 10;
    dealer.RepairWorksCount = {64, 31, 17, 130, 9, 3};

    RandomGenerator random(1);
    const Records<CarInfo> models = UsedCarMarket::ModelsOf(dealer.Specialization);
    const auto draw = [&] {
        return UsedCarMarket::CreateRandomUsedCar(models, dealer.Specialization, dealer.RepairWorksCount, random);
    };
    UsedCarMarket::Cards cards;
    std::vector<OwnedUsedCar::DataTable> cars(8);
    for (std::size_t i = 0; i < cars.size(); ++i) {
        cards.push_back(std::make_shared<UsedCar>(draw()));
        OwnedUsedCar::DataTable& car = cars[i];
        static_cast<Car&>(car) = draw();
        car.IsRepairing = i % 3 == 1;
        car.IsSelling = i % 3 == 2;
        car.RepairsInProcess.assign(AssemblyCount, car.IsRepairing);
        car.OperationEndTime = Clock::UtcNow().AddMinutes(12);
    }
    return std::make_shared<CarDealerBusiness>(dealer, cars, std::make_shared<UsedCarMarket>(cards));
}

std::array<SceneObject*, AssemblyCount> CarDealerScreen::BuildAssemblyRows(Binder& find) {
    constexpr std::array<const char*, AssemblyCount> Icons{"icon_cog",       "icon_workflow", "icon_disc_3",
                                                           "icon_car_front", "icon_zap",      "icon_armchair"};
    SceneObject* parent = nullptr;
    std::shared_ptr<const Template> assembly;
    find("assemblies", parent);
    find("assembly", assembly);
    std::array<SceneObject*, AssemblyCount> rows{};
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        SceneObject& row = assembly->Copy(*parent);
        row.SetName(AssemblyNames[k]);
        row.Find("icon")->Get<Image>()->SetPicture(Icons[k]);
        row.Find("name")->Get<Label>()->SetKey(AssemblyNames[k]);
        row.SetActive(true);
        rows[k] = &row;
    }
    return rows;
}

Exhibit ExhibitOf(const Car& car) {
    const Records<CarInfo>& catalogue = Settings::carValuesContainer->Items;
    auto model = FindRecord(catalogue, &CarInfo::carImage, car.ImageName);
    if (!model) model = FindRecord(catalogue, &CarInfo::carName, car.Title);
    return {.record = &car,
            .name = car.Title,
            .picture = model ? model->carImage : "",
            .colour = model ? ThemeColour(model->GetCarColor()) : ThemeColour("textMuted")};
}

void ShowDepartment(GarageGauge& gauge, const CarDealerBusiness& dealer, Department department) {
    const CarDealerBusiness::Cars cars = dealer.CarsIn(department);
    gauge.Show(static_cast<int>(cars.size()), dealer.Row().Of(department).Capacity,
               [&cars](int index) { return ExhibitOf(cars[static_cast<std::size_t>(index)]->Row()).picture; });
}

const SpecialtyLook& SpecialtyLook::Of(int specialization) {
    static constexpr std::array<SpecialtyLook, SpecializationCount> Looks{{
        {"car_dealer_speciality_1", "Volkswagon Golv, Renolt Logon, Alfo Romeus Tonnle", "car_volkswagon_golv"},
        {"car_dealer_speciality_2", "Auddi A6, TKM X-BOV, Alfo Romeus Julia Quatrifogilo", "car_auddi_a6"},
        {"car_dealer_speciality_3", "Ferarry V60, Marcedes-Maybech Exolero, MacLeran B1", "car_ferarry_v60"},
    }};
    return Looks.at(static_cast<std::size_t>(specialization - 1));
}

}  // namespace Korvane::Tessivar::Game
