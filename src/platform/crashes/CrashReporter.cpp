/*
 * Passes the text of a survived error on as an anonymous "exception" call, through a "crashes"
 * object held in a `PerRun`.
 */
#include "platform/crashes/CrashReporter.h"

#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {

void CrashReporter::RecordException(const std::exception& error) {
    struct State {
        ConsentedCalls calls{"crashes"};
    };
    static PerRun<State> state;
    state.Get().calls.SendAnonymous("exception", {}, {{"message", error.what()}});
}

}  // namespace Platform
