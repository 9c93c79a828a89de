#include "online/support/ReportScreen.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Services {

REGISTER_COMPONENT(ReportScreen);

void ReportScreen::Bind(Binder& find) {
    find("emailForReplies", _emailForReplies);
    find("description", _description);
    find("attachLogs", _attachLogs);
    find("attachLogsRow", _attachLogsRow);
    find("sendReport", _sendReport);
    find("outcome", _outcome);
}

void ReportScreen::OnCreated() {
    _attachLogsRow->SetActive(ReportForm::CanAttachLogs());
    _attachLogs->SetOnSilently(_form.AttachLogs());
    _emailForReplies->Changed().Subscribe(&_form, &ReportForm::SetEmailForReplies);
    _description->Changed().Subscribe(&_form, &ReportForm::SetDescription);
    _attachLogs->Changed().Subscribe(&_form, &ReportForm::SetAttachLogs);
    _sendReport->Clicked().Subscribe(this, &ReportScreen::Send);
    _form.Changed.Subscribe(this, &ReportScreen::ShowForm);
    ShowForm();
}

void ReportScreen::OnHidden() {
    // The thanks have been read. Those for a report that arrives later are still there the next time.
    if (_form.GetState() == ReportForm::State::Sent) _form.ClearReport();
}

void ReportScreen::Send() {
    _form.SendReport().Forget();
}

void ReportScreen::ShowForm() {
    const ReportForm::State state = _form.GetState();
    if (state == ReportForm::State::Sent) {
        _emailForReplies->SetTextSilently({});
        _description->SetTextSilently({});
    }
    const bool isWriting = state != ReportForm::State::Sending;
    _emailForReplies->SetInteractable(isWriting);
    _description->SetInteractable(isWriting);
    _sendReport->SetInteractable(_form.CanSend());

    switch (state) {
        case ReportForm::State::Writing:
            _outcome->SetText({});
            break;
        case ReportForm::State::Sending:
            _outcome->SetKey("report_sending");
            break;
        case ReportForm::State::Sent:
            _outcome->SetKey("report_sent");
            break;
        case ReportForm::State::Failed:
            _outcome->SetKey("report_failed");
            break;
    }
    _outcome->SetColour(state == ReportForm::State::Failed ? "warning" : "textSecondary");
}

}  // namespace Korvane::Services
