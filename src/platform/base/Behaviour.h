#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Platform {

/// What a stand-in for an outside service does with the requests that come in from now on.
enum class Behaviour { Answer, Fail, StaySilent };

/// Completes in a later frame, fails with `error`, or never completes.
Task<> Respond(Behaviour behaviour, std::string error);

}  // namespace Platform
