#include "business/framework/DefaultBusiness.h"

#include <stdexcept>

#include "business/framework/Booster.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "core/settings/SettingsContainer.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;

DatabaseService& DefaultBusiness::Database() {
    return *Services::GameServices::Get<DatabaseService>();
}

bool DefaultBusiness::ChangeName(const std::string& name) {
    const std::string before = Info().GivenName();
    Info().SetBusinessName(name);
    if (!SaveWithPayment(GetCapitalization() * RenamePriceShare)) {
        Info().SetBusinessName(before);
        return false;
    }
    OnBusinessInfoChanged.Raise();
    return true;
}

bool DefaultBusiness::RemoveBusiness() {
    if (_hasEnded || !Info().RemoveFromDB(Database())) return false;
    Database().AfterCommit([this] {
        Stop();
        OnBusinessRemoved.Raise();
    });
    return true;
}

void DefaultBusiness::Stop() {
    IBusiness::Stop();
    _hasEnded = true;
}

TimeSpan DefaultBusiness::GetBoosterRemainingTime() const {
    return TimeFormatter::GetRemainingTime(Booster::OfBusiness(Info().BoosterStartTime()).End());
}

bool DefaultBusiness::CheckForComplianceBusinessRequirements(const Requirements&) const {
    throw std::invalid_argument(NameOf(GetBusinessType()) + " is no part of any merger");
}
ConditionProgress DefaultBusiness::GetConditionProgress(const Requirements&) const {
    throw std::invalid_argument(NameOf(GetBusinessType()) + " is no part of any merger");
}

double DefaultBusiness::WithCommonBoosters(double incomePerHour) const {
    // TODO(residence): times 1.1 for the one business that the residence's reward was given to, here and in
    // `IncomeInterval`.
    return SettingsContainer::IsBoosterEnabled() ? (1 + Booster::OfAll().share) * incomePerHour : incomePerHour;
}

bool DefaultBusiness::Save() {
    return !_hasEnded && Info().UpdateDBInfo(Database());
}

bool DefaultBusiness::SaveWithPayment(double price) {
    return BalanceCounter::Instance->Buy(price, [this] { return Save(); });
}

}  // namespace Korvane::Tessivar::Game
