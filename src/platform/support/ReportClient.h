#pragma once

#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "platform/base/Behaviour.h"

namespace Platform {

struct ReportAttachment {
    std::string title;
    std::string fileName;
    std::string contentType;
    std::string data;
};

struct UserReport {
    std::string summary;
    std::string description;
    std::vector<ReportAttachment> attachments;
};

/// The service that takes players' reports to the support team. On a desktop each report becomes a folder below
/// "reports" in the data folder: report.json and the attachments.
class ReportClient {
public:
    /// Fails when the report did not arrive.
    static Task<> Send(UserReport report);

    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
