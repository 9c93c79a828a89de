#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A company of the stock catalogue.
class StockInfo {
public:
    /// Also links a saved stock to its catalogue entry.
    std::string Title;
    /// Lots in circulation.
    std::int64_t LotsCount = 0;
    /// Percent of the share price paid per dividend period of three hours.
    double DividendPercent = 0;
    /// Declared price of one share, around which the market price walks.
    double DeclaredPrice = 0;
    /// Picture name of the logo.
    std::string Image;

    friend void Describe(Fields<StockInfo>& fields);
};

class StockValueContainer {
public:
    /// A new list of the same companies, in the designer's order.
    std::vector<std::shared_ptr<StockInfo>> GetStockInfoList() const { return _stocks; }

    friend void Describe(Fields<StockValueContainer>& fields);

private:
    std::vector<std::shared_ptr<StockInfo>> _stocks;
};

namespace Settings {
extern const ConfigFile<StockValueContainer> stockValueContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
