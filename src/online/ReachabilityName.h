#pragma once

#include <string_view>

#include "engine/base/Names.h"
#include "engine/device/Device.h"

namespace Korvane::Services {

/// For support.
constexpr std::string_view ToText(Reachability reachability) {
    switch (reachability) {
        case Reachability::NotReachable:
            return "NotReachable";
        case Reachability::CarrierData:
            return "ReachableViaCarrierDataNetwork";
        case Reachability::LocalNetwork:
            return "ReachableViaLocalAreaNetwork";
    }
    return {};
}

}  // namespace Korvane::Services
