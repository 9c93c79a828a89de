#include "possessions/insignias/InsigniaInfo.h"

#include <algorithm>

#include "business/framework/IBusiness.h"
#include "business/framework/IStagedBusiness.h"
#include "core/BalanceCounter.h"
#include "core/config/Fields.h"
#include "markets/stocks/StockManager.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

namespace {

/// The values of `InsigniaInfo::Code`.
enum Rule { TheOwner = 0, CaptainOfIndustry = 1, BusinessIncome = 2, WholeBoard = 3, FirstMillion = 4 };

template <class Test>
std::ptrdiff_t CountBusinesses(BusinessType type, Test test) {
    return std::ranges::count_if(BalanceCounter::Instance->GetBusinessList(), [&](const auto& business) {
        return business->GetBusinessType() == type && test(*business);
    });
}

bool RunsAnEmpire() {
    const auto isComplete = [](const IBusiness& each) {
        return dynamic_cast<const IStagedBusiness&>(each).IsMaxStage();
    };
    const auto isRich = [](const IBusiness& each) { return each.GetIncome(false) >= 1.2e10; };
    return CountBusinesses(BusinessType::HoldingCompany, isComplete) >= 10 ||
           CountBusinesses(BusinessType::OilGas, isRich) >= 5;
}

bool HasHoldingCompany() {
    return CountBusinesses(BusinessType::HoldingCompany, [](const IBusiness&) { return true; }) > 0;
}

bool HoldsEveryShare() {
    return std::ranges::all_of(BalanceCounter::Instance->GetStockManager().Stocks(), &Stock::IsFullyOwned);
}

}  // namespace

bool InsigniaInfo::IsAvailableToReceive() const {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    switch (Code) {
        case TheOwner:
            return economy.GetFortune() >= 5e15;
        case CaptainOfIndustry:
            return RunsAnEmpire() && economy.GetFortune() >= 5e14;
        case BusinessIncome:
            return economy.TotalBusinessIncome > 1e14;
        case WholeBoard:
            return HasHoldingCompany() && HoldsEveryShare();
        case FirstMillion:
            return economy.GetFortune() > 1e6;
        default:
            return false;
    }
}

bool InsigniaInfo::IsAvailableToShowCondition() const {
    if (IsAvailableToReceive()) return true;
    const BalanceCounter& economy = *BalanceCounter::Instance;
    if (Code == TheOwner) return economy.Balance >= 3e13;
    if (Code == BusinessIncome) return economy.TotalBusinessIncome >= 5e11;
    return true;
}

std::string InsigniaInfo::GetConditions() const {
    return Localization::Localize(ConditionsID);
}

void Describe(Fields<InsigniaInfo>& fields) {
    fields("Code", &InsigniaInfo::Code).Required().Unique();
    fields("Name", &InsigniaInfo::Name).Required().Unique();
    fields("ConditionsID", &InsigniaInfo::ConditionsID).Required().Key();
    fields("ConditionsRu", &InsigniaInfo::ConditionsRu).Required();
    fields("ConditionsEn", &InsigniaInfo::ConditionsEn).Required().Unique();
    fields("Image", &InsigniaInfo::Image).Required().Picture();
}

const ConfigFile<InsigniaValuesContainer> Settings::insigniaContainer("InsigniaContainer");

}  // namespace Korvane::Tessivar::Game
