#include "engine/base/Event.h"

namespace Engine {

SubscriptionId NextSubscriptionId() {
    static SubscriptionId last = 0;
    return ++last;
}

}  // namespace Engine
