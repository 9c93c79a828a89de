/*
 * Puts boosters together from a start time and remote values for length and strength, which are
 * read again at each call.
 */
#include "business/framework/Booster.h"

#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"

namespace Korvane::Tessivar::Game {
namespace {

using Services::RemoteConfigService;
using Services::RemoteValue;

const RemoteValue<float> Hours(RemoteConfigService::BusinessBoosterTime, 6);
const RemoteValue<float> Share(RemoteConfigService::BusinessBoosterPercentValue, 1);
const RemoteValue<float> HoursOfAll(RemoteConfigService::BusinessAllBoosterTime, 4);
const RemoteValue<float> ShareOfAll(RemoteConfigService::BusinessAllBoosterPercentValue, 0.3f, {.beforeFirstFetch = 1});

}  // namespace

// With 6 hours and a share of 1, a start at 10:00 ends at 16:00 and doubles the income.
Booster Booster::OfBusiness(UtcTime start) {
    return {start, TimeSpan::FromHours(Hours.Get()), Share.Get()};
}

// The start comes from the balance, as it belongs to no single business.
Booster Booster::OfAll() {
    return {BalanceCounter::Instance->BoosterStartTime, TimeSpan::FromHours(HoursOfAll.Get()), ShareOfAll.Get()};
}

}  // namespace Korvane::Tessivar::Game
