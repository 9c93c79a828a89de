#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Platform {

/// Addresses with which other programs open the game. Anybody can send one, and it may carry access: check it, and
/// never log it.
class AppLinks {
public:
    /// The one that started this run, or empty.
    static std::string& LaunchAddress();
    /// One has come while the game runs.
    static Event<const std::string&>& Received();
};

}  // namespace Platform
