// From the start button to the start-up steps: waits for the services, logs in at the publisher, and lets the
// player choose when the cloud has another save. A silent server only costs time: the game goes on with the
// records of this device.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "engine/base/Object.h"

class HomepageView;
class Node;

class LoginGate : public Object {
public:
    LoginGate(HomepageView& title, Node* root);

    void GameLogin();
    bool IsPassed() const { return state_ == Passed; }
    void Reset();  // answers still to come are ignored
    static float GetServelCheckTimeoutSecs();

private:
    // Runs `run` only while this attempt to log in lasts: until its time-out, its success or a Reset.
    template <class Run>
    auto InThisPass(Run run) {
        return [run, gate = Weak<LoginGate>(this), pass = pass_](auto&&... answer) {
            if (gate && gate->pass_ == pass) run(answer...);
        };
    }
    void EndPass();

    void BeforeOnLoadingScreen();  // waits, logs in, or lets the player into the game
    void WaitATick(EStringId text_in_china);
    void CheckOstrelLogin();
    void CheckOstrelStorage();
    void HandleCloudAnswer(int result);
    void CheckOstrelServerComplete();
    void SayAccountDeleted();

    HomepageView& title_;
    Node *timeout_, *ticks_;  // clocks, owned by the layout
    enum { Idle, Waiting, Checking, Checked, Passed } state_ = Idle;
    int pass_ = 0;
    int sdk_ticks_ = 0, config_ticks_ = 0, all_ticks_ = 0;  // tenths of a second that were waited
};
