/*
 * Maps the stock catalogue from its config file to StockInfo entries and states the rules for
 * their fields.
 */
#include "markets/stocks/StockInfo.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<StockInfo>& fields) {
    // Titles must be unique because LogoOf takes the first entry whose title matches a saved
    // stock.
    fields("Title", &StockInfo::Title).Required().Unique();
    fields("LotsCount", &StockInfo::LotsCount).AboveZero();
    fields("DividendPercent", &StockInfo::DividendPercent);
    fields("DeclaredPrice", &StockInfo::DeclaredPrice).AboveZero();
    fields("Image", &StockInfo::Image).Required().Picture();
}

void Describe(Fields<StockValueContainer>& fields) {
    fields("stocks", &StockValueContainer::_stocks).Required();
}

const ConfigFile<StockValueContainer> Settings::stockValueContainer("StockValueContainer");

}  // namespace Korvane::Tessivar::Game
