#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"
#include "online/support/ReportForm.h"

namespace Korvane::Services {

/// Where the player writes to the support team; see `ReportForm`.
class ReportScreen : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnHidden() override;

private:
    void Send();
    void ShowForm();

    ReportForm _form;
    Ref<InputField> _emailForReplies;
    Ref<InputField> _description;
    Ref<Switch> _attachLogs;
    Ref<SceneObject> _attachLogsRow;
    Ref<Button> _sendReport;
    Ref<Label> _outcome;
};

}  // namespace Korvane::Services
