/*
 * Decides which sign-in buttons the current store offers and whether the player has bound their
 * accounts. The store is sorted into one family, and each entry of a fixed table holds the bits of
 * the families that offer it. IsOffered compares the two and then applies the extra conditions for
 * Apple and Facebook, while IsBound leaves the answer to the account manager.
 */
#include "Platform/Account/SocialButtons.h"

#include <string_view>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/OnlineParamList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"

namespace {

// Each family but the first is a single bit, so the table can combine them. kOwnAccounts is 0 and
// matches no mask, so those stores offer none of the buttons.
enum EFamily {
    kOwnAccounts = 0,
    kOpenChina = 1,  // stores in China without accounts of their own
    kOtherGlobal = 2,
    kGooglePlay = 4,
    kIosGlobal = 8,
    kIosChina = 16,
    kUnknown = 32
};

constexpr SocialButton kButtons[] = {
    {AuthManager::QZSocialType_APPLE, "Image_apple_bg", 73, kIosGlobal | kIosChina},
    {AuthManager::QZSocialType_GOOGLE, "Image_google_bg", 506, kGooglePlay},
    {AuthManager::QZSocialType_GOOGLE_SERVICE, "Image_google_play_services_bg", 510, kGooglePlay},
    {AuthManager::QZSocialType_FACEBOOK, "Image_facebook_bg", 43,
     kOtherGlobal | kGooglePlay | kIosGlobal | kUnknown},
    {AuthManager::QZSocialType_WECHAT, "Image_wechat_bg", 30358, kOpenChina | kIosChina | kUnknown},
    {AuthManager::QZSocialType_QQ, "Image_qq_bg", 30359, kOpenChina | kIosChina | kUnknown}};

EFamily FamilyOfChannel() {
    const ChannelInterface& store = Channel();
    if (store.IsSelfAccountChinaChannel() || store.IsGooglePCChannel()) return kOwnAccounts;
    if (store.IsTaptapChannel() || store.IsToutiaoChannel() || store.IsToutiaoReyunChannel() ||
        store.IsDouyinChannel() || store.IsKuaishouChannel() || store.IsMomoyuChannel())
        return kOpenChina;
    if (store.IsGlobalHuaweiChannel() || store.IsHXChannel() || store.IsAmazonChannel()) return kOtherGlobal;
    if (store.IsGooglePlayChannel()) return kGooglePlay;
    if (store.IsIosChannel()) return User().CanLoginFirebase() ? kIosGlobal : kIosChina;
    return kUnknown;
}

}  // namespace

std::span<const SocialButton> SocialButton::All() { return kButtons; }

bool SocialButton::IsOffered() const {
    const std::string_view type = social_type;
    // On kIosGlobal (8) the Facebook mask 2 + 4 + 8 + 32 = 46 matches, while the WeChat mask 1 +
    // 16 + 32 = 49 does not.
    if (!(channels & FamilyOfChannel())) return false;
    if (type == AuthManager::QZSocialType_APPLE)
        return AuthInterface::SharedInstance()->CanShowSignInWithApple();
    return type != AuthManager::QZSocialType_FACEBOOK || OnlineParamList::FacebookLoginBtnIsShow();
}

bool SocialButton::IsBound() const {
    // WeChat goes by two type names, so a lookup under one of them is not enough.
    const bool has_two_names = std::string_view(social_type) == AuthManager::QZSocialType_WECHAT;
    return has_two_names ? Accounts().IsBoundWechatToOstrel() : Accounts().IsBoundSocial(social_type);
}
