/*
 * Opens the game's web pages through the platform, with addresses taken from ServiceSettings.
 * Privacy and terms pass through Open, which picks the Chinese or the global page, while the pages
 * with one language go to the platform directly. Communities pass through Addresses, which returns
 * a first address and a fallback suited to the player's channel and language.
 */
#include "Implementary/Screen/Menu/Settings/WebPages.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/ServiceSettings.h"

namespace {

constexpr int kThai = 21;

void Open(const ServiceSettings::Document& document) {
    // The Google Play channel on Windows gets the global page even if the game is in Chinese.
    const bool is_chinese =
        User().GetCurLangue() == UserInfo::ELangueType_Chinese && !Channel().IsWin32GooglePlayChannel();
    Platform().OpenUrl(is_chinese ? document.chinese : document.global);
}

// The system tries the second address if it can't open the first.
std::pair<std::string, std::string> Addresses(WebPages::ECommunity community) {
    const ServiceSettings& links = ServiceSettings::Get();
    const bool has_apps = !User().IsWin10Channel();
    switch (community) {
        case WebPages::kWeibo:
            return {links.weibo.web, has_apps ? links.weibo.app : links.weibo.web};
        case WebPages::kQQ:
            // Without apps and outside the China channel there is only the web page, and the empty
            // second address means no fallback.
            if (!has_apps && !Channel().IsChinaChannel()) return {links.qq.web, ""};
            return {links.qq.app, links.qq.web};
        case WebPages::kInstagram:
            return {links.instagram.web, links.instagram.app};
        case WebPages::kFacebook:
            if (!has_apps) return {links.facebook_windows, links.facebook_windows};
            // Comes after the check for apps, so Thai players on Windows 10 get the Windows page.
            if (User().GetCurLangue() == kThai) return {links.facebook_thai.web, links.facebook_thai.app};
            return {links.facebook.web, Channel().IsWin32GooglePlayChannel() ? "" : links.facebook.app};
        case WebPages::kNoCommunity:
            break;
    }
    return {};
}

}  // namespace

void WebPages::OpenPrivacy() { Open(ServiceSettings::Get().privacy); }
void WebPages::OpenTerms() { Open(ServiceSettings::Get().terms); }
void WebPages::OpenKidsPrivacy() { Platform().OpenUrl(ServiceSettings::Get().kids_privacy); }
void WebPages::OpenSdkList() {
    Platform().OpenUrl(ServiceSettings::Get().web_site + "/game_sdk/thirdPartySDK.html");
}

void WebPages::OpenCommunity(ECommunity community) {
    const auto [first, second] = Addresses(community);
    // kNoCommunity yields two empty addresses, and nothing opens.
    if (!first.empty()) Platform().OpenUrl(first, second);
}
