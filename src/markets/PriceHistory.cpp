/*
 * Joins the prices in the order given, with a comma before each but the first; no prices give an
 * empty text.
 */
#include "markets/PriceHistory.h"

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

std::string PriceHistory(const std::vector<double>& prices) {
    std::string text;
    for (const double price : prices)
        text += (text.empty() ? "" : ",") + DataBase::DatabaseService::ConvertDouble(price);
    return text;
}

}  // namespace Korvane::Tessivar::Game
