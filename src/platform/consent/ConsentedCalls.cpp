/*
 * Holds calls to an outside service back until the player answers, then records or drops them.
 * `FollowAnswer` runs once at construction and again with each answer, reporting the consent
 * before it hands on what has waited.
 */
#include "platform/consent/ConsentedCalls.h"

#include <utility>

#include "platform/consent/ConsentManager.h"

namespace Platform {
namespace {

/// When the question cannot be put, a whole run goes by without an answer.
constexpr std::size_t MostWaiting = 500;

}  // namespace

ConsentedCalls::ConsentedCalls(std::string service) : _recorder(std::move(service)) {
    ConsentManager::Answered().Subscribe(this, &ConsentedCalls::FollowAnswer);
    FollowAnswer();
}

void ConsentedCalls::WithConsent(std::function<void()> action) {
    const ConsentAnswer answer = ConsentManager::Answer();
    if (answer == ConsentAnswer::Accepted) return action();
    // After a refusal the action is dropped. Once 500 wait, newer ones are dropped and the older
    // kept.
    if (answer == ConsentAnswer::Unknown && _waiting.size() < MostWaiting) _waiting.push_back(std::move(action));
}

void ConsentedCalls::Send(std::string_view call, std::string_view name, const EventParameters& parameters) {
    // Copies the texts, as the views may have ended when a waiting action runs.
    WithConsent([this, call = std::string(call), name = std::string(name), parameters] {
        _recorder.Record(call, name, parameters);
    });
}

void ConsentedCalls::FollowAnswer() {
    _recorder.Record("consent", {}, {{"granted", ConsentManager::Answer() == ConsentAnswer::Accepted}});
    // The list is emptied first, because `WithConsent` may add to it during the loop.
    for (std::function<void()>& action : std::exchange(_waiting, {}))
        WithConsent(std::move(action));
}

}  // namespace Platform
