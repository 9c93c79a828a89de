#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/store/StoreClient.h"

namespace Korvane::Tessivar::Game {

enum class ProductTypes { NoAds = 0, Tickets = 1, Money = 2, Bundle = 3 };

/// The money and the tickets of a pack or a bundle.
struct Goods {
    double money = 0;
    int tickets = 0;

    /// As it travels with an order. What cannot be read is nothing.
    std::string ToPayload() const;
    static Goods FromPayload(std::string_view payload);
};

/// One of the fourteen things that the game sells in the store.
struct ShopProduct {
    static constexpr std::string_view NoAdsSevenDaysId = "noAdsSevenDays";
    static constexpr std::string_view NoAdsLifetimeId = "noAdsLifetime";
    static constexpr int PackCount = 3;
    static constexpr int BundleCount = 6;

    std::string_view key;
    std::string_view storeSuffix;
    Platform::ProductKind kind;
    ProductTypes type;
    /// Among those of its type, from 1.
    int number;

    std::string StoreId() const { return "com.Quillnest.Tradevanta." + std::string(storeSuffix); }
    std::string Logo() const;
    /// A pack as the analytics name it: "mp2" for money, "ap2" for tickets.
    std::string PackCode() const { return (type == ProductTypes::Money ? "mp" : "ap") + std::to_string(number); }

    static std::span<const ShopProduct> All();
    /// Null for a key that the game does not sell. Case counts.
    static const ShopProduct* Find(std::string_view key);
    /// Throws when there is none.
    static const ShopProduct& Of(ProductTypes type, int number);
    static std::vector<Platform::ProductDefinition> BuildProductDefinitions();
};

}  // namespace Korvane::Tessivar::Game
