#pragma once

#include <memory>

#include "markets/TradedAsset.h"

namespace Korvane::Tessivar::Game {

/// For windows that are opened by their name alone: a coin or stock like that entry of the catalogue, of which the
/// player holds an eighth. It lives in memory only. `row` brings what only its kind has.
template <class Asset, class Row, class Entry>
std::shared_ptr<Asset> PreparedAsset(const Entry& entry, Row row) {
    row.Title = entry.Title;
    row.DeclaredPrice = entry.DeclaredPrice;
    row.LotsCount = static_cast<double>(entry.LotsCount);
    row.SoldLotsCount = row.LotsCount / 8;
    row.MoneySpentOnIt = row.SoldLotsCount * row.DeclaredPrice * 0.8;
    auto asset = std::make_shared<Asset>(row);
    asset->BackgroundUpdate({});
    return asset;
}

}  // namespace Korvane::Tessivar::Game
