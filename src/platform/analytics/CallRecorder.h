#pragma once

#include <string>
#include <string_view>

#include "platform/analytics/EventValue.h"

namespace Platform {

/// Keeps what an outside service was asked: a JSON line per call, with its time, in the file "services/NAME.jsonl" of
/// the data folder. A file that has reached 512 KB becomes "NAME.old.jsonl", in place of the one before.
class CallRecorder {
public:
    explicit CallRecorder(std::string service) : _service(std::move(service)) {}

    void Record(std::string_view call, std::string_view name = {}, const EventParameters& parameters = {}) const;

private:
    std::string _service;
};

}  // namespace Platform
