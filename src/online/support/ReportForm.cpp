#include "online/support/ReportForm.h"

#include "core/RemoteConfigService.h"
#include "core/TimeLimit.h"
#include "engine/base/Log.h"
#include "engine/text/Utf8.h"
#include "online/EventLog.h"
#include "online/logs/LogService.h"
#include "online/support/EmailAddress.h"
#include "platform/support/ReportClient.h"

namespace Korvane::Services {
namespace {

constexpr TimeSpan LongestDelivery = TimeSpan::FromMinutes(1);

Task<Platform::UserReport> Prepare(std::string email, std::string description, bool attachLogs) {
    Platform::UserReport report{.summary = std::move(email), .description = std::move(description)};
    LogService* logs = GameServices::Get<LogService>();
    if (attachLogs && logs) {
        try {
            auto collecting = logs->CollectAndCompressLogs();
            Grindlefoss::Logging::LogsZipFile archive = co_await collecting;
            report.attachments.push_back(
                {"Full App Logs (ZIP)", std::move(archive.name), "application/zip", std::move(archive.data)});
            Log::Info("Full logs attached to report");
        } catch (const std::exception& error) {
            Log::Warning(std::string("The report goes without the log files: ") + error.what());
        }
    }
    report.attachments.push_back({"App Logs", "Logs.json", "application/json", EventLog::ToJson()});
    co_return report;
}

/// Goes on when the form is closed meanwhile.
Task<> Deliver(std::string email, std::string description, bool attachLogs) {
    auto preparing = Prepare(std::move(email), std::move(description), attachLogs);
    auto sending = Platform::ReportClient::Send(co_await preparing);
    co_await sending;
    Log::Info("Report sent");
}

}  // namespace

void ReportForm::SetEmailForReplies(std::string email) {
    _email = std::move(email);
    SetState(_state == State::Sending ? _state : State::Writing);
}

void ReportForm::SetDescription(std::string description) {
    _description = std::move(description);
    SetState(_state == State::Sending ? _state : State::Writing);
}

bool ReportForm::CanAttachLogs() {
    const auto* remote = GameServices::Get<RemoteConfigService>();
    return remote && remote->IsPlayerReportFullLogEnabled;
}

void ReportForm::SetAttachLogs(bool attach) {
    _attachLogs = attach;
    Changed.Raise();
}

bool ReportForm::CanSend() const {
    return _state != State::Sending && !Utf8::Trim(_description).empty() && IsEmailAddress(Utf8::Trim(_email));
}

Task<> ReportForm::SendReport() {
    if (!CanSend()) co_return;
    SetState(State::Sending);
    try {
        auto delivery = WithTimeLimit(Deliver(Utf8::Trim(_email), _description, _attachLogs), LongestDelivery);
        co_await delivery;
        ClearReport();
        SetState(State::Sent);
    } catch (const std::exception& error) {
        Log::Warning(std::string("Failed to send report: ") + error.what());
        SetState(State::Failed);
    }
}

void ReportForm::ClearReport() {
    _email.clear();
    _description.clear();
    SetState(State::Writing);
}

void ReportForm::SetState(State state) {
    _state = state;
    Changed.Raise();
}

}  // namespace Korvane::Services
