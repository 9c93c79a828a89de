/*
 * Loads the market, refreshes it, sells from it and draws its random cards. Refresh and Take
 * change card states and rows at once within the transaction, but the visible list follows only
 * after the commit. Until then `_cards` still holds cards that have left, and new ones are not in
 * it. New cards come from the catalogue models of a specialization, a random profile and the
 * repair counts of the dealer who refreshes.
 */
#include "business/dealer/UsedCarMarket.h"

#include <algorithm>

#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace CarDealership;
using DataBase::DatabaseService;
using DataBase::RoundedTo;

namespace {

void LoadMarket(DatabaseService&) {
    UsedCarMarket::Shared = std::make_shared<UsedCarMarket>(
        DataBase::BuildEach(DataBase::SavedRow<UsedCar::DataTable>::Read(),
                            [](const UsedCar::DataTable& row) { return std::make_shared<UsedCar>(row); }));
}

// The stage puts the market in place before the businesses are loaded.
const DataBase::SavedFeature::Registered savedMarket({.name = "used cars",
                                                      .stage = DataBase::LoadStage::BeforeBusinesses,
                                                      .load = LoadMarket,
                                                      .release = [] { UsedCarMarket::Shared.reset(); }});

}  // namespace

bool UsedCarMarket::Refresh(const std::vector<int>& repairWorksCount) {
    RandomGenerator& random = Random::Shared();
    // A working copy: the real list must stay whole in case the transaction fails.
    Cards kept = _cards;
    for (int i = 0; i < CarsPerRefresh && !kept.empty(); ++i) {
        const auto card = kept.begin() + random.Integer(0, static_cast<int>(kept.size()));
        if (!(*card)->Leave(UsedCar::State::Withdrawn)) return false;
        kept.erase(card);
    }

    Cards added;
    for (int specialization = 1; specialization <= SpecializationCount; ++specialization) {
        const Records<CarInfo> models = ModelsOf(specialization);
        // Without models there is nothing to draw from, so this specialization gets no new cards.
        if (models.empty()) continue;
        auto count =
            std::ranges::count(kept, specialization, [](const auto& card) { return card->Row().Specialization; });
        // Withdrawal ignores specialization, so each one is filled by what it lost: if 25 of 180
        // went, 155 are kept and 25 are drawn. An empty market gets 180 of each that has models.
        for (; count < USED_CAR_MARKET_MAX_CARS_NUMBER; ++count) {
            added.push_back(
                std::make_shared<UsedCar>(CreateRandomUsedCar(models, specialization, repairWorksCount, random)));
            // On failure the new cards are dropped with `added`, as they were never listed.
            if (!added.back()->_row.Insert()) return false;
        }
    }
    ListAfterCommit(std::move(added));
    return true;
}

bool UsedCarMarket::Take(const std::shared_ptr<UsedCar>& card) {
    if (!card->Leave(UsedCar::State::Bought)) return false;
    // Nothing is added, but the call still removes the bought card from the list and raises the
    // event.
    ListAfterCommit({});
    return true;
}

void UsedCarMarket::ListAfterCommit(Cards added) {
    // Holds the market and the new cards by value, since it runs after the caller has returned.
    Database().AfterCommit([market = shared_from_this(), added = std::move(added)] {
        Cards& cards = market->_cards;
        // The state is read at commit time, which catches both bought and withdrawn cards. Adding
        // the new ones at the end keeps the list oldest first.
        std::erase_if(cards, [](const auto& card) { return card->_state != UsedCar::State::Listed; });
        cards.insert(cards.end(), added.begin(), added.end());
        market->OnCarMarketChanged.Raise();
    });
}

std::pair<int, int> UsedCarMarket::GetCarTypesBySpecialization(int specialization) {
    if (specialization < 1 || specialization > SpecializationCount) return {0, 0};
    // Each specialization covers two neighbouring types: 1 has 1 and 2, 2 has 3 and 4, 3 has 5 and
    // 6.
    return {2 * specialization - 1, 2 * specialization};
}

Records<CarInfo> UsedCarMarket::ModelsOf(int specialization) {
    const std::pair<int, int> types = GetCarTypesBySpecialization(specialization);
    Records<CarInfo> models = Settings::carValuesContainer->GetItemsList();
    std::erase_if(models, [&](const auto& model) {
        return !model->AvailableForPurchase || (model->carType != types.first && model->carType != types.second);
    });
    return models;
}

// Without models the loop does not run, so the result is 0 and nothing is divided by zero.
double UsedCarMarket::AveragePriceOf(int specialization) {
    const Records<CarInfo> models = ModelsOf(specialization);
    double average = 0;
    for (const auto& model : models)
        average += model->carPrice / static_cast<double>(models.size());
    return average;
}

// Needs at least one allowed car and a repair count for each assembly. A condition is drawn up to
// 0.01 above its range, so an upper end of 1 can give 1.01, the best that a car may have.
UsedCar::DataTable UsedCarMarket::CreateRandomUsedCar(const Records<CarInfo>& allowedCars, int specialization,
                                                      const std::vector<int>& repairWorksCount,
                                                      RandomGenerator& random) {
    const CarInfo& model = *random.Pick(allowedCars);
    const Profile& profile = random.Pick(PARAMS);
    UsedCar::DataTable card;
    card.Title = model.carName;
    card.ImageName = model.carImage;
    card.Price = model.carPrice;
    card.Specialization = specialization;
    // Rounded as the file keeps it, so that a car is worth the same after a restart.
    for (const Range& range : profile.conditions)
        card.Condition.push_back(RoundedTo(2, random.Double(range.lower, range.upper + 0.01)));
    // Drawn apart from the conditions, so two equally worn cars can differ in price. A crashed car
    // that cost 10000 new is offered for 1420 to 7350.
    card.BuyPrice = RoundedTo(2, model.carPrice * random.Double(profile.priceFactor.lower, profile.priceFactor.upper));
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        const double condition = card.Condition[k];
        const double width = GetPredictBounds(repairWorksCount[k]);
        // With a width of 0 the bounds are the condition itself. RangeAround could still shift
        // them by rounding: 0.5 with a chance of 1 gives 0.505, which may become 0.51.
        const Range known = width > 0 ? RangeAround(condition, width, random.Double()) : Range{condition, condition};
        card.LowerBounds.push_back(known.lower);
        card.UpperBounds.push_back(known.upper);
    }
    return card;
}

}  // namespace Korvane::Tessivar::Game
