#pragma once

#include "engine/base/Names.h"
#include "engine/scene/Component.h"
#include "online/account/SignInService.h"

namespace Korvane::Tessivar::Game {

/// Leads the player through signing in, signing out and deleting his account, one at a time, with the popups that each
/// needs. It stands in the game scene and not in a screen: a restore closes every window, and a resumed sign-in or a
/// sign-out by another device comes while none is open.
class AccountFlows : public Component {
public:
    enum class State {
        Idle,
        /// The cloud is asked for its copy.
        Checking,
        /// Anything else that the player waits for or is asked.
        Busy
    };

    static inline Ref<AccountFlows> Instance;

    State GetState() const { return _state; }
    Event<> OnStateChanged;

    void Login(Services::SocialNet net);
    void SignOut(Services::SocialNet net);
    void DeleteAccount();
    /// A provider's page may never answer: whoever waits for one can begin something else. Should it answer before he
    /// does, the sign-in goes on.
    void FreeFromPage();
    /// For developers: asks the cloud and offers the choice, as after a sign-in.
    void CheckCloud();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnPause(bool paused) override;

private:
    /// Tells the player why not.
    bool CanStart() const;
    /// Busy until it has ended, however it ends.
    Task<> Run(std::function<Task<>()> flow);
    void SetState(State state);

    /// The answer of a provider's page; none when another flow has begun meanwhile.
    Task<Services::SignInAnswer> VisitPage(Task<Services::SignInAnswer> page);
    Task<> SignIn(Services::SocialNet net, Task<Services::SignInAnswer> request);
    Task<> ChooseProgress();
    Task<> ExecuteCloudRestore();
    Task<> ExecuteSignOut(Services::SocialNet net);
    Task<> ExecuteDeleteAccount();
    void ContinueResumedGoogleSignIn();
    void TellOfSignOut();

    State _state = State::Idle;
    /// Of the last that was begun. An earlier one has been left at its page.
    int _flow = 0;
    bool _isAtPage = false;
    /// From the last page, before it answered.
    bool _wasFreed = false;
};

}  // namespace Korvane::Tessivar::Game
