#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "business/framework/BusinessType.h"

namespace Korvane::Tessivar::Game {

class IBusiness;

/// What the screens have to know of a kind of business. Each kind says it once, in the source file of its model:
///
///     const BusinessKind::Registered kind(BusinessType::Taxi, {
///         .name = "taxi_business",
///         .view = "TaxiBusinessView",
///         .nameQuestion = "write_taxi_station_title",
///         .variants = [] { return std::vector<BusinessKind::Variant>{{.price = 9999}}; },
///         .create = [](int, const std::string& name) { return std::make_shared<TaxiBusiness>(…); },
///         .events = {"taxi_opened"}});
///
/// A kind without variants cannot be opened with money; its screen is all there is to say.
struct BusinessKind {
    /// What the player chooses from: a size, a sport.
    struct Variant {
        /// Localisation key.
        std::string name;
        std::string picture;
        double price = 0;
    };
    struct Registered {
        Registered(BusinessType type, BusinessKind kind);
    };

    /// Localisation key.
    std::string name;
    /// The layout of the profile screen, whose class is an `IBusinessView`.
    std::string view;
    /// Localisation keys of the questions for the variant, which a kind with a single one does not ask, and the name.
    std::string variantQuestion;
    std::string nameQuestion;
    std::function<std::vector<Variant>()> variants;
    std::function<std::shared_ptr<IBusiness>(int variant, const std::string& name)> create;
    /// Analytics events of an opening; {0} is the number of the variant, from 1.
    std::vector<std::string> events;

    bool CanBeOpened() const { return variants != nullptr; }

    static const std::map<BusinessType, BusinessKind>& All();
    /// Throws for a kind that the game does not have.
    static const BusinessKind& Get(BusinessType type);
    /// The price of the cheapest variant.
    double FromPrice() const;

    /// Pays for a new business and gives it to the player. Null, and nothing is spent, when the balance does not cover
    /// it, all slots are taken or it cannot be saved.
    static std::shared_ptr<IBusiness> Open(BusinessType type, int variant, const std::string& name);
};

}  // namespace Korvane::Tessivar::Game
