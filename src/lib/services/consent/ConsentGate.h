#pragma once

#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Velloria::Cmp {

/// Holds back analytics and adverts until the player was asked about their data.
class ConsentGate {
public:
    /// Completes once the question is settled, in whatever way: answered now or earlier, not needed, or not possible
    /// (which is logged). Never fails. The first call of a run starts the question.
    static Task<> WhenResolved();
};

}  // namespace Velloria::Cmp
