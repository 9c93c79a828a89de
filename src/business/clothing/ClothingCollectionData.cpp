/*
 * Loads the trends and answers what each of them wants. A trend holds its wishes in a separate
 * enum type for each parameter; `WishFor` turns them into plain numbers, so that callers can loop
 * over the parameters and compare with what was selected. The order of the catalogue matters too,
 * as a brand keeps its next trend as a position in it.
 */
#include "business/clothing/ClothingCollectionData.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<ClothingCollectionData>& fields) {
    using Trend = ClothingCollectionData;
    fields("Id", &Trend::Id).Unique();
    fields("Name", &Trend::Name).Required().Unique().Key().Picture();
    fields("Desc", &Trend::Desc).Required().Key();
    fields("AnalystInfo1", &Trend::AnalystInfo1).Required().Key();
    fields("AnalystInfo2", &Trend::AnalystInfo2).Required().Key();
    fields("StyleBest", &Trend::StyleBest).Required();
    fields("StyleOpt", &Trend::StyleOpt).Required();
    fields("MaterialBest", &Trend::MaterialBest).Required();
    fields("MaterialOpt", &Trend::MaterialOpt).Required();
    fields("PricingBest", &Trend::PricingBest).Required();
    fields("PricingOpt", &Trend::PricingOpt).Required();
    fields("AudienceBest", &Trend::AudienceBest).Required();
    fields("AudienceOpt", &Trend::AudienceOpt).Required();
}

namespace {

const ConfigFile<Catalogue<ClothingCollectionData>> trends("ClothingBrandCollectionsValuesContainer");

}  // namespace

std::string_view GetParameterString(CollectionParameters parameter, int value) {
    // The lists follow `CollectionParameters`, and the keys in each follow the enum of that
    // parameter. A new enum value needs its key at the same place.
    static const std::vector<std::string_view> Keys[] = {
        {"style_modern", "style_retro", "style_street", "style_techno", "style_glam", "style_rebel", "style_business"},
        {"material_budget", "material_medium", "material_premium", "material_exclusive"},
        {"pricing_low", "pricing_medium", "pricing_high"},
        {"audience_mass", "audience_middle", "audience_premium", "audience_teen", "audience_business"}};
    const auto& keys = Keys[IndexOf(parameter)];
    // Values count from 1: style 3 is the key at index 2, "style_street". A parameter not yet
    // chosen is 0 and gives "None".
    return value >= 1 && value <= std::ssize(keys) ? keys[static_cast<std::size_t>(value - 1)] : "None";
}

ClothingCollectionData::Wish ClothingCollectionData::WishFor(CollectionParameters parameter) const {
    // Scoped enums don't turn into numbers by themselves, hence the casts.
    const auto wish = [](auto best, auto optional) { return Wish{static_cast<int>(best), static_cast<int>(optional)}; };
    // The pairs must stand in the order of `CollectionParameters`: for `Pricing`, index 2, a best
    // value of `High` gives 3.
    return std::array{wish(StyleBest, StyleOpt), wish(MaterialBest, MaterialOpt), wish(PricingBest, PricingOpt),
                      wish(AudienceBest, AudienceOpt)}[IndexOf(parameter)];
}

const Records<ClothingCollectionData>& ClothingCollectionData::All() {
    return trends->Items;
}

const ClothingCollectionData* ClothingCollectionData::Find(std::string_view name) {
    const auto found = std::ranges::find(All(), name, &ClothingCollectionData::Name);
    // Points at the catalogue's own record, which the caller must not delete.
    return found == All().end() ? nullptr : found->get();
}

}  // namespace Korvane::Tessivar::Game
