/*
 * Shows a list of figures, each a label paired with a function that produces its text. Binding
 * builds the list from counts of possessions and totals of income; a redraw simply calls each
 * function again, so nothing is cached between redraws. To add a figure, one more Add call and a
 * matching layout id with a "/value" label are enough.
 */
#include "possessions/profile/StatisticsView.h"

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(StatisticsView);

namespace {

// Both numbers reach the template as int: 3 owned of 12 passes 3 and 12.
std::string OutOf(int owned, std::size_t all) {
    return Localization::Localize("out_of_template", owned, static_cast<int>(all));
}

}  // namespace

void StatisticsView::Bind(Binder& find) {
    BindCounts(find);
    BindIncomes(find);
}

void StatisticsView::BindCounts(Binder& find) {
    using std::to_string;
    // These functions capture nothing and ask the managers at every redraw, so they can't hold on
    // to a list that has since been replaced.
    Add(find, "businessesCount", [] { return to_string(Economy().GetBusinessList().size()); });
    Add(find, "realEstateCount", [] {
        const RealEstate& estate = Economy().GetRealEstate();
        return OutOf(estate.GetOwnedBuildingCount(), static_cast<std::size_t>(estate.AllBuildingsNum()));
    });
    Add(find, "companiesCount", [] {
        const StockManager& stocks = Economy().GetStockManager();
        return OutOf(stocks.GetOwnedCompanies(), stocks.Stocks().size());
    });
    Add(find, "carsCount", [] { return to_string(Items::Instance().GetOwnedCars().size()); });
    Add(find, "aircraftCount", [] { return to_string(Items::Instance().GetOwnedAircrafts().size()); });
    Add(find, "yachtsCount", [] { return to_string(Items::Instance().GetAllYachts().size()); });
    Add(find, "collectionsCount", [] { return to_string(Items::Instance().GetCollectionItemCount()); });
    Add(find, "islandsCount", [] { return to_string(Items::Instance().GetIslandCount()); });
    Add(find, "nftsCount", [] { return to_string(Items::Instance().GetNFTItemCount()); });
}

void StatisticsView::BindIncomes(Binder& find) {
    // The economy outlives every screen.
    const auto add = [&](const char* id, const double& total) {
        // Capturing the reference parameter by reference binds to the economy's own field, not to
        // the parameter, so it stays valid after this helper returns. A captured copy would freeze
        // the total at its value on binding.
        Add(find, id, [&total] { return MarkAmount(StringFormatter::FormatNumberMoney(total)); });
    };
    add("earnedInClicker", Economy().TotalClickerIncome);
    add("earnedInBusiness", Economy().TotalBusinessIncome);
    add("earnedOnRent", Economy().TotalRentIncome);
    add("earnedFromDividends", Economy().TotalDividendsIncome);
    add("earnedOnStocks", Economy().TotalTradingIncome);
    add("earnedOnCrypto", Economy().TotalCryptoTradingIncome);
    add("earnedInVault", Economy().TotalJewelryTradingIncome);
}

void StatisticsView::Add(Binder& find, const std::string& id, std::function<std::string()> text) {
    // The reference is good only until the next Add, which may make the vector move its elements;
    // it must not be kept beyond this call.
    Figure& figure = _figures.emplace_back(nullptr, std::move(text));
    find(id + "/value", figure.label);
}

void StatisticsView::Follow() {
    // The global tick is not among these events, so a total that grows without one of them appears
    // at the next redraw.
    RedrawOn(Economy().OnBalanceChanged, Economy().OnBusinessesUpdated, Items::Instance().OnItemsChanged);
}

void StatisticsView::Redraw() {
    for (const Figure& figure : _figures)
        figure.label->SetText(figure.text());
}

}  // namespace Korvane::Tessivar::Game
