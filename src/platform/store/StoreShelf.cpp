/*
 * Builds the desktop store's price list by joining the game's product definitions with the tiers
 * and products of a JSON resource, which is read and parsed anew at each call.
 */
#include "platform/store/StoreShelf.h"

#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/storage/Resources.h"
#include "engine/text/Numbers.h"

namespace Platform {

std::vector<Product> ProductsOnShelf(const std::vector<ProductDefinition>& definitions) {
    const auto shelf = nlohmann::json::parse(Resources::Read("config/StorePrices.json").value());
    const nlohmann::json& tiers = shelf.at("tiers");
    Culture region = Culture::ByName(Device::Locale());
    // The whole region is replaced, not just the currency, so that the price text follows the same
    // culture as the amount.
    if (!tiers.contains(region.CurrencyCode())) region = Culture::ByName("en-US");
    const std::string currency = region.CurrencyCode();

    std::vector<Product> products;
    for (const nlohmann::json& entry : shelf.at("products")) {
        const auto definition =
            std::ranges::find(definitions, entry.at("id").get<std::string>(), &ProductDefinition::storeId);
        if (definition == definitions.end()) continue;
        // Tiers count from 1: tier 3 reads the price at index 2.
        const double price = tiers.at(currency).at(entry.at("tier").get<std::size_t>() - 1);
        products.push_back(
            {*definition, entry.at("title"), price, currency, FormatNumber(price, "C", region.Numbers())});
    }
    return products;
}

}  // namespace Platform
