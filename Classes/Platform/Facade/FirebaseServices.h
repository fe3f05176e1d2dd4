// Logs the player into the online ranking, with or without an account; sends scores, and lists the ranks.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class FirebaseServices {
    using text = const std::string&;

public:
    // --- Logins. An empty user id means that the login failed.
    using OnFirebaseLogin = std::function<void(text user_id, text first, text second, bool)>;
    using PhotoPath = std::function<std::string()>;  // runs on the host's thread
    // Returns false if nobody is signed in; `done` then never runs.
    bool CheckFirebaseLogin(OnFirebaseLogin done, PhotoPath photo);
    void FirebaseLogin(OnFirebaseLogin done, PhotoPath photo, bool flag);
    bool FirebaseLogout();
    void VisitorLogin(std::function<void(text user_id, bool ok)> done);

    // --- Ranks; not on China channels. The states: 0 the list begins, 1 it's complete, 2 it failed.
    // `on_entry` and `photo` run on the host's thread, so they may run before state 0 arrives, though it was
    // sent first.
    using OnRankEntry = std::function<bool(text user_id, text name, int64_t, int64_t, int64_t)>;
    void CheckRankList(text database, text path, int64_t number, OnRankEntry on_entry,
                       std::function<void(int state)> on_state,
                       std::function<std::string(text user_id)> photo);
    void UploadUserRankScore(text database, text path, text user_id, text first, text second, int64_t score);

    // --- Links and invitations are switched off
    bool IsLinkFirebaseWithFacebook() const { return false; }
    bool IsLinkFirebaseWithApple() const { return false; }
    std::string CreateFirebaseDynamicLink() const { return {}; }
    std::string GetParentInviterFirebaseID() const { return {}; }
};
