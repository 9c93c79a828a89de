#pragma once

#include <functional>
#include <string>

#include "engine/base/Names.h"

namespace Platform {

/// Other programs of the device, opened by address: "mailto:…" the mail program, "https:…" the browser.
class SystemApps {
public:
    /// False for an address of another kind, or when the device has no such program.
    static bool Open(const std::string& address);

    /// What tests put in the place of the real programs; an empty function gives them back.
    static void SetOpener(std::function<bool(const std::string& address)> opener);
};

}  // namespace Platform
