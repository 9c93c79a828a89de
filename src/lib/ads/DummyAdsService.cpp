/*
 * Answers a fullscreen request with the refusal common to every format, after a fixed delay.
 */
#include "lib/ads/DummyAdsService.h"

#include "engine/tasks/Delay.h"

namespace Velloria::Ads {

Task<ShowResult> DummyAdsService::Fullscreen::Show(std::string placement) {
    co_await Delay(1500);
    co_return Refuse(placement);
}

}  // namespace Velloria::Ads
