/*
 * Answers country questions from three sources: a developer's override, the device's country as
 * the platform reports it, and the currency of the store. The country code is fetched once and
 * kept in User().user_area_code_, which IsCnAreaUser may overwrite when the currency points to
 * China. The guild check at the end stands apart and goes through its own list of conditions.
 */
#include "Implementary/Data/Dynamic/User/Region.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

const char kChina[] = "cn", kYuan[] = "CNY";

const std::string& Currency() { return Purchases().currency_code_; }

// True only for a developer who has set an area code other than China's. It is asked before the
// currency, which would otherwise defeat the override.
bool IsDevElsewhere() {
    return User().is_dev_ && !User().dev_area_code_.empty() && User().dev_area_code_ != kChina;
}

// Compares the text, not the pointers, because `code` is a std::string. Case matters: "CN" doesn't
// match "cn".
bool IsOneOf(const std::string& code, std::initializer_list<const char*> codes) {
    return std::ranges::find(codes, code) != codes.end();
}

}  // namespace

// The override is returned without being stored, so the kept code survives it. An empty kept code
// means not fetched yet, and an empty answer from the platform is asked for again next time.
std::string Region::GetUserAreaCode() {
    UserInfo& user = User();
    if (user.is_dev_ && !user.dev_area_code_.empty()) return user.dev_area_code_;
    if (user.user_area_code_.empty()) {
        user.user_area_code_ = PlatformInterface::SharedPlatformInterface()->GetAreaCode();
        Logger::Dev(LogTag::kUserInfo, "GetUserAreaCode user_area_code_ = %s", user.user_area_code_.c_str());
    }
    return user.user_area_code_;
}

// If the store's currency is known it decides, not the device's country.
bool Region::IsCnAreaUser() {
    if (IsDevElsewhere()) return false;
    // An anti-addiction ID settles the matter before currency or country is looked at.
    if (!User().anti_addiction_user_id_.empty()) return true;
    if (Currency().empty()) return IsCnArea();
    if (!IsCNYUser()) return false;
    // With CNY in the store and "us" from the device, the player counts as Chinese, and from here
    // on GetUserAreaCode answers "cn" too. With USD and "cn" the answer above was already false.
    User().user_area_code_ = kChina;
    return true;
}

// Needs currency and country together, so an unknown currency gives false here, where IsCnAreaUser
// falls back on the country.
bool Region::IsCnAndCNYArea() { return !IsDevElsewhere() && IsCNYUser() && IsCnArea(); }
bool Region::IsCnArea() { return GetUserAreaCode() == kChina; }
bool Region::IsCNYUser() const { return Currency() == kYuan; }

bool Region::IsAsiaCountry() {
    return Channel().IsChinaChannel() ||
           IsOneOf(GetUserAreaCode(), {"tw", "th", "jp", "cn", "hk", "kr", "sg", "kh", "mo", "kp", "ph", "my",
                                       "id", "vn", "la", "mm"});
}
// Narrower than IsAsiaCountry: "kh", "kp" and "mm" are not in this list.
bool Region::IsOpenChunJieActivityCountry() {
    return Channel().IsChinaChannel() || IsOneOf(GetUserAreaCode(), {"tw", "cn", "hk", "mo", "jp", "id", "la",
                                                                     "sg", "kr", "th", "vn", "my", "ph"});
}

// The first condition that applies decides, and its reason is logged. Debug mode comes first and
// so opens the guild even where a later condition would close it. Without any objection, the
// player must have passed the guild's level once.
bool Region::IsEnableGuild() {
    const auto answer = [](bool enabled, const char* reason) {
        Logger::Dev(LogTag::kUserInfo, "IsEnableGuild %sreturn %s", reason, enabled ? "true" : "false");
        return enabled;
    };
    if (User().is_debug_) return answer(true, "is_debug_, ");
    if (Channel().IsChinaChannel()) return answer(false, "IsChinaChannel, ");
    if (AuthManager::SharedAuthManager()->GetOstrelUserID().empty())
        return answer(false, "GetOstrelUserID is null, ");
    if (User().is_close_game_guild_) return answer(false, "is_close_game_guild_ is true, ");
    const LevelInfo* level =
        PlayerLists::GetLevelList()->level(RuntimeInfo::SharedGuildManager()->GetTrailerGuildLevel());
    if (!level) return answer(false, "level_info is null, ");
    return level->IsLevelOncePass() ? answer(true, "") : answer(false, "!level_info->IsLevelOncePass(), ");
}
