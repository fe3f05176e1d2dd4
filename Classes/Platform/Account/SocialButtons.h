// The services whose accounts a player can bind, and which of them the store offers.
#pragma once

#include <span>

#include "Core/Ids.h"

struct SocialButton {
    const char* social_type;  // one of AuthManager's QZSocialType_ names
    const char* widget;       // in MenuConnect
    EStringId caption;
    int channels;  // bits of EFamily: the stores that offer it

    static std::span<const SocialButton> All();  // in the order shown, from the top
    bool IsOffered() const;
    bool IsBound() const;
};
