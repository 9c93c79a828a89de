#pragma once

#include "business/clothing/ClothingBrandBusiness.h"

/// Gives the player a clothing brand at that stage.
inline std::shared_ptr<Korvane::Tessivar::Game::ClothingBrandBusiness> OwnClothingBrand(int stage = 5) {
    using namespace Korvane::Tessivar::Game;
    ClothingBrandBusiness::DataTable row = ClothingBrandBusiness::NewRow(0);
    row.Title = "Thimble";
    row.Stage = stage;
    const auto brand = std::make_shared<ClothingBrandBusiness>(row);
    BalanceCounter::Instance->AddBusiness(brand, brand->Info());
    return brand;
}

inline std::shared_ptr<Korvane::Tessivar::Game::ClothingBrandBusiness> OwnedClothingBrand(std::size_t index = 0) {
    using namespace Korvane::Tessivar::Game;
    return std::dynamic_pointer_cast<ClothingBrandBusiness>(BalanceCounter::Instance->GetBusinessList().at(index));
}

/// From the first slot of a brand at its last stage, for the least budget.
inline bool LaunchPerfectCollection(Korvane::Tessivar::Game::ClothingBrandBusiness& brand) {
    using namespace Korvane::Tessivar::Game;
    BalanceCounter::Instance->OnGlobalTick.Raise();
    ClothingBrandCollection collection(brand.GetOffer(1).value());
    for (const CollectionParameters parameter : AllCollectionParameters)
        collection.SelectRight(parameter);
    return brand.StartCollection(collection);
}
