/*
 * Supplies the clothing screens with what they share: a made-up brand to show without a real one,
 * the hand-over of a collection from screen to screen, and the colouring of income.
 * `MakePreparedBrand` builds its brand from a row, a level and a set of collections, with end
 * times counted from now. `OpenPrepared` adds a collection with its four parameters selected, so
 * that a screen late in the chain has something to draw.
 */
#include "business/clothing/screens/ClothingBrandScreen.h"

namespace Korvane::Tessivar::Game {

std::shared_ptr<ClothingBrandBusiness> ClothingBrandScreen::MakePreparedBrand() {
    ClothingBrandBusiness::DataTable row = ClothingBrandBusiness::NewRow(0);
    row.Title = "Thimble, Thread & Daughters of the Old Harbour";
    row.Stage = SuperBusinessValues::Of(BusinessType::ClothingBrand).MaxStage();

    const UtcTime now = Clock::UtcNow();
    ClothingBrandLevelInfo level;
    level.LastReward = 15;
    level.TimeSlot2 = now.AddHours(7);
    level.Repair();
    using enum ClothingTaskKind;
    level.Count(Collections, 840);
    level.Count(Earned, 84.3e12);
    for (const ClothingTaskKind kind : {RightStyle, RightMaterial, RightPricing, RightAudience, Perfect})
        level.Count(kind, 560);

    const auto& trends = ClothingCollectionData::All();
    // `Slot` is left at its default, `Running`. With 9.4 hours left of 48, such a collection
    // started 38.6 hours ago.
    const auto running = [&](std::size_t trend, double share, double hoursLeft) {
        return ClothingCollectionInfo{
            .Name = trends.at(trend)->Name, .Budget = 88e9, .ProfitMult = share, .EndTime = now.AddHours(hoursLeft)};
    };
    // Limits as a CEO from level 10 on could draw them: 3 to 54 million for the lower, 4.2 to 96
    // billion for the upper.
    const ClothingCollectionInfo offer{
        .Slot = 1, .Name = trends.at(0)->Name, .BudgetMin = 48'206'880, .BudgetMax = 95'380'664'028};
    return std::make_shared<ClothingBrandBusiness>(
        row, ClothingBrandBusiness::FashionLine{
                 level, {offer, running(21, 0.069, 9.4), running(9, -0.015, 26.7), running(16, 0.046, 47)}});
}

void ClothingCollectionScreen::SetView(std::shared_ptr<ClothingBrandBusiness> brand,
                                       std::shared_ptr<ClothingBrandCollection> collection) {
    // Stored before opening, because the screens read the collection as soon as they follow or
    // draw.
    _collection = std::move(collection);
    Open(std::move(brand));
}

void ClothingCollectionScreen::OpenPrepared() {
    const auto brand = MakePreparedBrand();
    // Slot 1 is where the prepared brand has its offer.
    _collection = std::make_shared<ClothingBrandCollection>(brand->GetOffer(1).value());
    _collection->SelectRight(CollectionParameters::Style);
    _collection->Select(CollectionParameters::Material, static_cast<int>(Clothing::Material::Exclusive));
    _collection->Select(CollectionParameters::Pricing, static_cast<int>(Clothing::Pricing::High));
    _collection->Select(CollectionParameters::Audience, static_cast<int>(Clothing::Audience::Business));
    SetupBusiness(brand);
}

void ShowCollectionIncome(Label& label, double profit, std::string_view text) {
    label.SetText(text);
    label.SetColour(profit > 0 ? "positive" : profit < 0 ? "negative" : "textSecondary");
}

}  // namespace Korvane::Tessivar::Game
