#pragma once

#include <algorithm>
#include <functional>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

// The orders of the markets' lists. Equal keys keep their order.

template <class Asset, class Key>
Records<Asset> Ascending(Records<Asset> assets, Key key) {
    std::ranges::stable_sort(assets, std::less(), [&](const auto& asset) { return std::invoke(key, *asset); });
    return assets;
}

template <class Asset, class Key>
Records<Asset> Descending(Records<Asset> assets, Key key) {
    return Ascending(std::move(assets), [&](const Asset& asset) { return -std::invoke(key, asset); });
}

}  // namespace Korvane::Tessivar::Game
