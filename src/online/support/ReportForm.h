#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/tasks/Task.h"

namespace Korvane::Services {

/// What a player writes to the support team, and its way there. The texts stay until the report has arrived.
class ReportForm : public Subscriber {
public:
    enum class State { Writing, Sending, Sent, Failed };

    /// After every change of texts, switch or state.
    Event<> Changed;

    const std::string& Description() const { return _description; }
    void SetEmailForReplies(std::string email);
    void SetDescription(std::string description);

    /// Whether the player is asked if the log files may go along.
    static bool CanAttachLogs();
    bool AttachLogs() const { return _attachLogs; }
    void SetAttachLogs(bool attach);

    State GetState() const { return _state; }
    /// There is a description and an address to answer to, and nothing is on its way.
    bool CanSend() const;
    /// Completes when the report has arrived or failed; does nothing unless `CanSend`. Log files that cannot be packed
    /// do not hold it back, nor does
    /// the end of the form.
    Task<> SendReport();
    void ClearReport();

private:
    void SetState(State state);

    std::string _email;
    std::string _description;
    bool _attachLogs = CanAttachLogs();
    State _state = State::Writing;
};

}  // namespace Korvane::Services
