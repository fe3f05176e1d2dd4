// The play-time and spending limits of minors in mainland China. The real-name service sets them; this
// class decides whether they apply to the player.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Object.h"

class AntiAddictionManager : public Object {
public:
    using Answer = std::function<void(bool success, const std::string& message, int error)>;

    bool IsEnableAntiAddiction() const;
    void InitAntiAddictionManager();  // reads the player's id and age from the store's login
    void LoginAntiAddiction(const std::string& user_id, Answer done);  // without effect: `done` never runs
    // Stores whether the player is an adult, and asks how long a minor may still play.
    static void TakeAge(bool is_adult);
    bool LoggedInSuccessfulWithChild() const;
    // Returns true if the purchase must not go on; the player has then been told why.
    bool CheckAntiAddictionInfoBeforePurchase(float price) const;

    // --- Reports to the growth engine
    static void CollectInitRegResult(bool success);
    static void CollectInitLoginResult(bool success);
    static void CollectInitErrorCode(int error);
};
