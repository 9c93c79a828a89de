#pragma once

#include <gmock/gmock.h>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

/// A fresh engine without a display: its own clock, which only the test moves, and a log whose warnings and errors fail
/// the test unless `ExpectLog` named them.
class EngineTest : public testing::Test {
public:
    EngineTest();
    ~EngineTest() override;

    /// Moves the clock and runs one frame.
    void Step(double seconds = 1.0 / 60);
    /// Runs frames until the condition holds; fails after `frames` frames.
    void StepUntil(const std::function<bool()>& condition, int frames = 1000);

    /// Says that a warning or error containing this text will come; it must.
    void ExpectLog(std::string part) { _expected.push_back(std::move(part)); }
    /// Warnings and errors containing this text may come, any number of them.
    void AllowLog(std::string part) { _allowed.push_back(std::move(part)); }
    /// Every message so far, warnings and errors included.
    const std::vector<std::string>& Messages() const { return _messages; }

private:
    void OnLog(Engine::LogLevel level, const std::string& message);

    std::vector<std::string> _expected;
    std::vector<std::string> _allowed;
    std::vector<std::string> _unexpected;
    std::vector<std::string> _messages;
    Engine::SubscriptionId _log = 0;
};
