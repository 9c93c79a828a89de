#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

// The values of a collection's parameters. 0 is none of them.
namespace Clothing {

enum class Style { Modern = 1, Retro, Street, Techno, Glam, Rebel, Business };
enum class Material { Budget = 1, Medium, Premium, Exclusive };
enum class Pricing { Low = 1, Medium, High };
enum class Audience { Mass = 1, Middle, Premium, Teen, Business };

constexpr auto EnumNames(Style) {
    using enum Style;
    return std::array{std::pair{Modern, "Modern"},    std::pair{Retro, "Retro"}, std::pair{Street, "Street"},
                      std::pair{Techno, "Techno"},    std::pair{Glam, "Glam"},   std::pair{Rebel, "Rebel"},
                      std::pair{Business, "Business"}};
}
constexpr auto EnumNames(Material) {
    using enum Material;
    return std::array{std::pair{Budget, "Budget"}, std::pair{Medium, "Medium"}, std::pair{Premium, "Premium"},
                      std::pair{Exclusive, "Exclusive"}};
}
constexpr auto EnumNames(Pricing) {
    using enum Pricing;
    return std::array{std::pair{Low, "Low"}, std::pair{Medium, "Medium"}, std::pair{High, "High"}};
}
constexpr auto EnumNames(Audience) {
    using enum Audience;
    return std::array{std::pair{Mass, "Mass"}, std::pair{Middle, "Middle"}, std::pair{Premium, "Premium"},
                      std::pair{Teen, "Teen"}, std::pair{Business, "Business"}};
}

}  // namespace Clothing

enum class CollectionParameters { Style = 1, Material, Pricing, Audience };
inline constexpr std::array AllCollectionParameters = {CollectionParameters::Style, CollectionParameters::Material,
                                                       CollectionParameters::Pricing, CollectionParameters::Audience};
/// Its place in `AllCollectionParameters`.
constexpr std::size_t IndexOf(CollectionParameters parameter) {
    return static_cast<std::size_t>(parameter) - 1;
}

/// The localisation key of a parameter's value; "None" for a number that is no value of it.
std::string_view GetParameterString(CollectionParameters parameter, int value);

/// A trend: what the market wants of a collection, and the texts from which the player can tell.
struct ClothingCollectionData {
    /// The value that sells best, and one that will do.
    struct Wish {
        int best;
        int optional;
    };

    int Id = 0;
    /// Localisation key and picture name. Saved collections know their trend by it.
    std::string Name;
    // Localisation keys.
    std::string Desc;
    std::string AnalystInfo1;
    std::string AnalystInfo2;

    Clothing::Style StyleBest{}, StyleOpt{};
    Clothing::Material MaterialBest{}, MaterialOpt{};
    Clothing::Pricing PricingBest{}, PricingOpt{};
    Clothing::Audience AudienceBest{}, AudienceOpt{};

    Wish WishFor(CollectionParameters parameter) const;

    /// In the order in which they are offered.
    static const Records<ClothingCollectionData>& All();
    /// Null when the catalogue has no such trend.
    static const ClothingCollectionData* Find(std::string_view name);
};
void Describe(Fields<ClothingCollectionData>& fields);

}  // namespace Korvane::Tessivar::Game
