#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "business/framework/SavedBusinesses.h"
#include "engine/text/Format.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

class IBusiness;

/// What the rest of the game has to know of a kind of business. Each kind says it once, in the source file of its
/// model:
///
///     const BusinessKind::Registered kind(BusinessType::Taxi, {
///         .name = "taxi_business",
///         .view = "FleetBusinessView",
///         .nameQuestion = "write_taxi_station_title",
///         .variants = BusinessKind::OnlyVariant<TaxiBusiness>,
///         .create = BusinessKind::New<TaxiBusiness>,
///         .load = BusinessKind::Rows<TaxiBusiness>("TYPE = ?", 3),
///         .events = {"taxi_opened"}});
///
/// A kind without variants cannot be opened with money. `BusinessOf` shows the model.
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
    /// What the question for the name says of the running costs.
    std::function<FormatArguments()> nameArguments = {};
    std::function<std::vector<Variant>()> variants;
    std::function<std::shared_ptr<IBusiness>(int variant, const std::string& name)> create;
    SavedBusinesses::Reader load;
    /// Analytics events of an opening; {0} is the number of the variant, from 1.
    std::vector<std::string> events;

    /// Makes a model of `Business::NewRow(variant)`.
    template <class Business>
    static std::shared_ptr<IBusiness> New(int variant, const std::string& name) {
        const auto business = std::make_shared<Business>(Business::NewRow(variant));
        business->Info().SetBusinessName(name);
        return business;
    }
    /// The `variants` of a kind that comes in one form, for what its new row is worth.
    template <class Business>
    static std::vector<Variant> OnlyVariant() {
        return {{{}, {}, Business::NewRow(0).Capitalization}};
    }
    /// Makes a model of each row of its table, or of those that meet a condition where kinds share a table.
    template <class Business, class... Values>
    static SavedBusinesses::Reader Rows(const char* condition = "1", Values... values) {
        return [=](DataBase::DatabaseService&, SavedBusinesses::List& businesses) {
            SavedBusinesses::Build(DataBase::SavedRow<typename Business::DataTable>::Read(condition, values...),
                                   businesses, [](const auto& row) { return std::make_shared<Business>(row); });
        };
    }

    bool CanBeOpened() const { return variants != nullptr; }

    static const std::map<BusinessType, BusinessKind>& All();
    /// Throws for a kind that the game does not have.
    static const BusinessKind& Get(BusinessType type);
    /// The price of the cheapest variant.
    double FromPrice() const;

    /// The player has room for one more.
    static bool HasFreeSlot();
    /// Pays for a new business and gives it to the player. Null, and nothing is spent, when the balance does not cover
    /// it, all slots are taken or it cannot be saved.
    static std::shared_ptr<IBusiness> Open(BusinessType type, int variant, const std::string& name);
    /// The same at any price and without a look at the slots. `alongside` writes what else belongs to that commit.
    std::shared_ptr<IBusiness> Found(int variant, const std::string& title, double price,
                                     const std::function<bool()>& alongside = {}) const;
};

}  // namespace Korvane::Tessivar::Game
