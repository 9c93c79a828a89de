#pragma once

#include <cstdint>
#include <string>

#include "core/LongLivedComponent.h"

namespace Korvane::Tessivar::Game {

/// Names this run of the app; advert events carry the name and how long the run lasts.
class SessionController : public LongLivedComponent<SessionController> {
public:
    /// A random GUID with hyphens, in lower case.
    const std::string& SessionId() const { return _sessionId; }
    /// Milliseconds since the start of the app.
    static std::int64_t SessionUptime();

protected:
    void OnBecameInstance() override;

private:
    std::string _sessionId;
};

}  // namespace Korvane::Tessivar::Game
