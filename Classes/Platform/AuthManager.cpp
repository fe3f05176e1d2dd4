/*
 * Holds the player's account ids and social bindings in memory and keeps them as JSON in two text
 * records of the game's save. The readers fill the members from those records, and `Save` writes
 * both back. What a binding has found waits in the temporary members until `SetSaveSocailInfo`
 * makes it the current account. The getters for ids put a forced test account in front of either
 * one.
 */
#include "Platform/AuthManager.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

namespace {

const char kTag[] = "AuthManager";
// Stored accounts are found by these numbers; under other numbers, existing saves would seem to
// have no account.
constexpr ERecordId kBoundSocialInfos = 136, kOldBoundSocialInfos = 138;

Value ReadState(ERecordId id) {
    return ZRJSONUtils::JSONStringToValueMap(
        GameRecordManager::SharedGameRecordManager()->GetStringRecord(id));
}

// Replaces the whole record, so a key that is left out of `state` is gone after the next save.
void SaveState(ERecordId id, const Value::Map& state) {
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(id,
                                                                  ZRJSONUtils::ValueMapToJSONString(state));
}

}  // namespace

// `PurgeAuthManager` assigns a fresh manager to this same object, so pointers to it stay valid.
AuthManager* AuthManager::SharedAuthManager() {
    static AuthManager manager;
    return &manager;
}

void AuthManager::ReadBoundSocialInfos() {
    const Value state = ReadState(kBoundSocialInfos);
    if (state.AsMap().empty()) return;
    if (const Value& last = state["last_bind_social_info"]; !last.IsNone())
        last_bind_social_info_ = {last["social_type"].AsText(), last["social_id"].AsText(),
                                  last["archive_id"].AsInt()};
    // Adds to the set without emptying it first: types that are already there stay.
    for (const Value& type : state["bound_social_type"].AsList()) bound_social_type_.insert(type.AsText());
    ostrel_user_id_ = state["ostrel_user_id"].AsText();
}

void AuthManager::ReadOldBoundSocialInfos() {
    const Value state = ReadState(kOldBoundSocialInfos);
    if (state.AsMap().empty()) return;
    old_user_id_ = state["old_ostrel_user_id"].AsText();
    old_social_type_ = state["old_social_type"].AsText();
    old_social_id_ = state["old_social_id"].AsText();
    // Only a stored true counts as checked.
    old_user_info_checked_ = state["old_user_info_checked"] == Value(true);
    // The host gets the old binding again whenever it is read from the record; with an empty
    // record it is told nothing.
    AuthInterface::SharedInstance()->SetOldBoundSocialInfo(old_user_id_, old_social_type_, old_social_id_);
}

// Writes whatever the members hold, so both records must have been read before the first call, or
// empty members overwrite the stored account. The keys have to match those of the two readers.
void AuthManager::Save() const {
    Logger::Dev(kTag, "save ERecordId_BoundSocialInfos");
    const SocialBindInfo& last = last_bind_social_info_;
    SaveState(kBoundSocialInfos,
              {{"last_bind_social_info", Value::Map{{"social_type", last.social_type},
                                                    {"social_id", last.social_id},
                                                    {"archive_id", last.archive_id}}},
               {"bound_social_type", Value::List(bound_social_type_.begin(), bound_social_type_.end())},
               {"ostrel_user_id", ostrel_user_id_}});
    SaveState(kOldBoundSocialInfos, {{"old_ostrel_user_id", old_user_id_},
                                     {"old_social_type", old_social_type_},
                                     {"old_social_id", old_social_id_},
                                     {"old_user_info_checked", old_user_info_checked_}});
}

bool AuthManager::IsForceTestUser() const {
    // An empty text or one of spaces alone forces nothing. " 42" does, and the getters then return
    // it with its space.
    return User().test_storage_user_id_.find_first_not_of(' ') != std::string::npos;
}

std::string AuthManager::GetOstrelUserID() const {
    return IsForceTestUser() ? User().test_storage_user_id_ : ostrel_user_id_;
}
int AuthManager::GetArchiveID() const {
    return IsForceTestUser() ? User().test_archive_id_ : last_bind_social_info_.archive_id;
}
std::string AuthManager::GetOstrel_temp_UserID() const {
    return IsForceTestUser() ? User().test_storage_user_id_ : temp_user_id_;
}
int AuthManager::GetOstrel_temp_ArchiveID() const {
    return IsForceTestUser() ? User().test_archive_id_ : temp_bind_social_info_.archive_id;
}

std::string AuthManager::GetUIDArchiveID() const {
    const std::string user = GetOstrelUserID();
    // User "u7" with archive 3 gives "u7-3". Without a user the result is empty rather than "-0".
    return user.empty() ? user : user + "-" + std::to_string(GetArchiveID());
}

std::string AuthManager::GetBoundSocials() const {
    std::string socials;
    // The set is sorted, so the order of binding doesn't show: "google" bound before "facebook"
    // still gives "facebook|google".
    for (const std::string& type : bound_social_type_) socials += (socials.empty() ? "" : "|") + type;
    return socials;
}

bool AuthManager::IsSelfAccountChannel() const {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    return channel.IsSelfAccountChinaChannel() || channel.IsGlobalHuaweiChannel() || channel.IsHXChannel();
}

void AuthManager::SetOldBoundSocialInfos(const std::string& user_id, const std::string& social_type,
                                         const std::string& social_id, bool save) {
    Logger::Event(
        kTag,
        "SetOldBoundSocialInfos old_user_id = %s, old_social_type = %s, old_social_id = %s, is_save = %s",
        user_id.c_str(), social_type.c_str(), social_id.c_str(), save ? "true" : "false");
    old_user_id_ = user_id;
    old_social_type_ = social_type;
    old_social_id_ = social_id;
    // The host learns of the change even when `save` is false; the record then keeps its earlier
    // values until something else calls `Save`.
    AuthInterface::SharedInstance()->SetOldBoundSocialInfo(user_id, social_type, social_id);
    if (save) Save();
}

// Needs a finished binding in the temporary members. They are emptied here, so a second call in a
// row would replace the current account with an empty one.
void AuthManager::SetSaveSocailInfo() {
    Logger::Dev(kTag, "SetSaveSocailInfo");
    last_bind_social_info_ = std::exchange(temp_bind_social_info_, {});
    // Reads the binding that was moved just above, and drops the types bound to the account
    // before.
    bound_social_type_ = {last_bind_social_info_.social_type};
    // The inner exchange runs first. With "A" as the current user and "B" as the temporary one,
    // "B" becomes current, "A" becomes the last, and the temporary id ends up empty.
    last_ostrel_user_id_ = std::exchange(ostrel_user_id_, std::exchange(temp_user_id_, {}));
    Save();
    AuthInterface::SharedInstance()->SetCurrentBoundSocials(GetBoundSocials());
}

void AuthManager::turn_state_ostrel_logining() {
    Common::SharedPlatform()->ShowToast("Ostrel: 开始登录");
    ostrel_login_state_ = -1;
}
void AuthManager::turn_state_ostrel_logged_in() {
    Common::SharedPlatform()->ShowToast("Ostrel: 登录成功 ✅");
    ostrel_login_state_ = 0;
}

void AuthManager::BackToHomepage() {
    NOT_BUILT("logging in and out");
    ScreenManager::SharedSceneManager()->LoadingAndGoToScreen(EGameScreenID_Homepage);
}

void AuthManager::Init(bool test) { NOT_BUILT("accounts"); }

void AuthManager::CheckFirebaseLogin(std::function<void(int result)> done) { NOT_BUILT("accounts"); }

void AuthManager::CheckOldBoundSocialInfos() { NOT_BUILT("bindings of old accounts"); }
