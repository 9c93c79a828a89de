#include "core/economy/OwnedBusinesses.h"

#include <algorithm>
#include <utility>

#include "business/framework/IBusiness.h"
#include "business/framework/ITaxObject.h"
#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "online/FirebaseService.h"
#include "online/reminders/NotificationsManager.h"
#include "residence/Residence14UpgradesReward.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using Services::GameServices;

namespace {

template <class Value>
double Sum(const OwnedBusinesses::List& businesses, Value value) {
    double sum = 0;
    for (const auto& business : businesses)
        sum += value(*business);
    return sum;
}

}  // namespace

bool OwnedBusinesses::IsStopped(const IBusiness& business) const {
    return std::ranges::any_of(_stopped, [&](const auto& stopped) { return stopped.get() == &business; });
}

double OwnedBusinesses::Capitalization() const {
    return Sum(_all, [](const IBusiness& business) { return business.GetCapitalization(); });
}

double OwnedBusinesses::IncomePerHour() const {
    return Sum(_all, [this](const IBusiness& business) { return IsStopped(business) ? 0 : business.GetIncome(false); });
}

double OwnedBusinesses::AllTimeIncome() const {
    return Sum(_all, [](const IBusiness& business) { return business.GetAllTimeIncome(); });
}

bool OwnedBusinesses::Add(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info) {
    DatabaseService& database = Database();
    const bool isSaved = database.TryRunInTransaction([&] {
        if (!info.AddToDB(database)) return false;
        database.AfterCommit([this, business] {
            _all.insert(_all.begin(), business);
            Follow(*business);
            if (auto* reminders = GameServices::Get<NotificationsManager>()) reminders->Init().Forget();
            _economy.OnBusinessOpened.Raise(business);
            _economy.OnBusinessesUpdated.Raise();
        });
        return true;
    });
    if (!isSaved) Log::Error("A new business could not be saved");
    return isSaved;
}

bool OwnedBusinesses::Close(std::shared_ptr<IBusiness> business) {
    if (std::ranges::find(_all, business) == _all.end()) return false;
    DatabaseService& database = Database();
    return database.TryRunInTransaction([&] {
        if (Residence14UpgradesReward::IsBusinessUsedReward(*business)) Residence14UpgradesReward::Restore();
        database.AfterCommit([this, business] { Remove(business); });
        return business->RemoveBusiness();
    });
}

void OwnedBusinesses::Remove(std::shared_ptr<IBusiness> business) {
    std::erase(_all, business);
    Resume(*business);
    business->OnBusinessInfoChanged.Unsubscribe(this, &OwnedBusinesses::AnnounceChange);
    _economy.OnBusinessRemoved.Raise(business);
    _economy.OnBusinessesUpdated.Raise();
}

void OwnedBusinesses::Replace(List businesses) {
    _stopped.clear();
    for (const auto& business : std::exchange(_all, {})) {
        business->OnBusinessInfoChanged.Unsubscribe(this, &OwnedBusinesses::AnnounceChange);
        business->Stop();
    }
    _all = std::move(businesses);
    std::ranges::stable_sort(_all, {}, [](const auto& business) { return business->Info().OpenTime(); });
    for (const auto& business : _all)
        Follow(*business);
}

void OwnedBusinesses::Follow(IBusiness& business) {
    business.OnBusinessInfoChanged.Subscribe(this, &OwnedBusinesses::AnnounceChange);
    const int count = static_cast<int>(_all.size());
    if (GameData::MaxReachedBusinessesCount < count) GameData::MaxReachedBusinessesCount = count;
}

void OwnedBusinesses::Stop(const std::shared_ptr<IBusiness>& business) {
    if (!IsStopped(*business)) _stopped.push_back(business);
}

void OwnedBusinesses::Resume(const IBusiness& business) {
    std::erase_if(_stopped, [&](const auto& stopped) { return stopped.get() == &business; });
}

void OwnedBusinesses::StopUnpaid() {
    for (const auto& business : List(_all)) {
        auto* taxed = dynamic_cast<ITaxObject*>(business.get());
        if (!taxed || (taxed->Status() == BusinessStatus::Stopped) == taxed->IsTaxPaymentExpired()) continue;
        // The clock was ahead, and is right again.
        if (taxed->Status() == BusinessStatus::Stopped) {
            taxed->Activate();
            continue;
        }
        Stop(business);
        taxed->SetStatus(BusinessStatus::Stopped);
        Services::FirebaseService::SendSimpleMessageToAll("AssetSuspended", "type",
                                                          NameOf(business->GetBusinessType()));
    }
}

void OwnedBusinesses::ChangeMany(const std::function<void()>& change) {
    const bool wasChangingMany = std::exchange(_isChangingMany, true);
    RunGuarded("A change of many businesses", change);
    _isChangingMany = wasChangingMany;
    if (std::exchange(_hasChanged, false)) AnnounceChange();
}

void OwnedBusinesses::AnnounceChange() {
    if (_isChangingMany) {
        _hasChanged = true;
        return;
    }
    _economy.OnBusinessInfoChanged.Raise();
    _economy.OnBusinessesUpdated.Raise();
    _economy.RequestFortuneCheck();
}

}  // namespace Korvane::Tessivar::Game
