// What a store asks for before the game's own login: its account, a certified name, the service for minors.
// Every way ends in HomepageView::GameLogin, in a message, or at the start button again.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "engine/base/Object.h"

class HomepageView;

class PreLogin : public Object {
public:
    explicit PreLogin(HomepageView& title) : title_(title) {}

    void Start();
    void ReportMissedStart();

    static bool IsDisableGameLogin();
    // `list`: "{3.76,3.77}", patterns that may stand anywhere in the version, or "all".
    static bool NamesVersion(const std::string& list, const std::string& version);
    static bool RefusesLogin();  // if the login is switched off, says so and returns true

private:
    // Runs `run` only if the title still exists when the answer comes.
    template <class Run>
    auto WhileHere(Run run) {
        return [run, self = Weak<PreLogin>(this)](auto&&... answer) {
            if (self) run(answer...);
        };
    }

    void LoginAtStore(Callback then, Callback after_failure = {});
    void CheckCertification();
    void HandleTapTap();
    void AskForRealName();
    void GameLoginAfterCheckAntiAddiction();
    void HandleMinorsFailure(const std::string& message, int code);

    HomepageView& title_;
    bool is_start_reported_ = true;
};
