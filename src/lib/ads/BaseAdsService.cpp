#include "lib/ads/BaseAdsService.h"

#include "engine/base/Log.h"

namespace Velloria::Ads {

void BaseAdsService::NotifyAdRequested() const {
    if (_parts.isEnabled) _parts.listener->OnAdRequestSend();
}

void BaseAdsService::ProcessShowResult(const ShowResult& result) const {
    _parts.listener->OnAdShowOpportunity(result);
    try {
        _parts.restriction->ProcessShowResult(result ? ShowVerdict::Success() : ShowVerdict::Failure(result.Error()));
    } catch (const std::exception& error) {
        Log::Error(std::string("#ads - A rule did not take the result of a show: ") + error.what());
    }
}

}  // namespace Velloria::Ads
