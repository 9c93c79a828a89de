#include "tests/support/EngineTest.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/loop/FrameLoop.h"

using namespace Engine;

EngineTest::EngineTest() {
    Clock::SetTimeZone("UTC");
    Clock::Stop(UtcTime(2026, 1, 5, 10));
    Clock::Restart();
    Log::SetPrinted(LogLevel::Warning);
    _log = Log::Received().Subscribe([this](LogLevel level, const std::string& message) { OnLog(level, message); });
}

EngineTest::~EngineTest() {
    FrameLoop::Shutdown();
    Log::Received().Unsubscribe(_log);
    Clock::Run();
    for (const std::string& part : _allowed)
        std::erase_if(_unexpected, [&](const std::string& message) { return message.find(part) != message.npos; });
    for (const std::string& message : _unexpected)
        ADD_FAILURE() << "unexpected in the log: " << message;
    for (const std::string& message : _expected)
        ADD_FAILURE() << "missing in the log: " << message;
}

void EngineTest::Step(double seconds) {
    Clock::Advance(TimeSpan::FromSeconds(seconds));
    FrameLoop::Step();
}

void EngineTest::StepUntil(const std::function<bool()>& condition, int frames) {
    for (int i = 0; i < frames && !condition(); ++i) {
        Step();
        // Worker threads run in real time.
        if (i > 100) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(condition()) << "still not so after " << frames << " frames";
}

void EngineTest::OnLog(LogLevel level, const std::string& message) {
    _messages.push_back(message);
    if (level == LogLevel::Info) return;
    const auto expected = std::find_if(_expected.begin(), _expected.end(), [&](const std::string& part) {
        return message.find(part) != std::string::npos;
    });
    if (expected == _expected.end()) {
        _unexpected.push_back(message);
    } else {
        _expected.erase(expected);
    }
}
