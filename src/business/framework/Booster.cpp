#include "business/framework/Booster.h"

#include "core/BalanceCounter.h"
#include "engine/storage/Preferences.h"

namespace Korvane::Tessivar::Game {

Booster Booster::OfBusiness(UtcTime start) {
    return {start, TimeSpan::FromHours(Preferences::GetFloat("business_booster_time", 6)),
            Preferences::GetFloat("business_booster_percent_value", 1)};
}

Booster Booster::OfAll() {
    return {BalanceCounter::Instance->BoosterStartTime,
            TimeSpan::FromHours(Preferences::GetFloat("business_all_booster_time", 4)),
            Preferences::GetFloat("business_all_booster_percent_value", 1)};
}

}  // namespace Korvane::Tessivar::Game
