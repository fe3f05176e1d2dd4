// The state of the player's account, and the two records that keep it.
#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/Account/SocialButtons.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"

namespace {

Value ReadState(ERecordId id) { return ZRJSONUtils::JSONStringToValueMap(Records().GetStringRecord(id)); }

void SaveState(ERecordId id, const Value::Map& state) {
    Records().SetStringRecord(id, ZRJSONUtils::ValueMapToJSONString(state));
}

}  // namespace

AuthManager* AuthManager::SharedAuthManager() {
    static AuthManager manager;
    return &manager;
}

// --- Records

void AuthManager::Read() {
    ReadBoundSocialInfos();
    ReadOldBoundSocialInfos();
}

// An empty record leaves the members as they are. Bound types are added to the set and not put in
// its place, so types already in memory survive a read.
void AuthManager::ReadBoundSocialInfos() {
    const Value state = ReadState(RecordId::kBoundSocialInfos);
    if (state.AsMap().empty()) return;
    if (const Value& last = state["last_bind_social_info"]; !last.IsNone())
        last_bind_social_info_ = {last["social_type"].AsText(), last["social_id"].AsText(),
                                  last["archive_id"].AsInt()};
    for (const Value& type : state["bound_social_type"].AsList()) bound_social_type_.insert(type.AsText());
    ostrel_user_id_ = state["ostrel_user_id"].AsText();
}

// CheckOldBoundSocialInfos also calls this when no old id is in memory. The values go on to
// AuthInterface as well, so that its copy matches the members.
void AuthManager::ReadOldBoundSocialInfos() {
    const Value state = ReadState(RecordId::kOldBoundSocialInfos);
    if (state.AsMap().empty()) return;
    old_user_id_ = state["old_ostrel_user_id"].AsText();
    old_social_type_ = state["old_social_type"].AsText();
    old_social_id_ = state["old_social_id"].AsText();
    // A record without this entry reads as not checked, so the old user id may still be asked for.
    old_user_info_checked_ = state["old_user_info_checked"] == Value(true);
    AuthInterface::SharedInstance()->SetOldBoundSocialInfo(old_user_id_, old_social_type_, old_social_id_);
}

void AuthManager::Save() const {
    // The batch lasts until the method returns, so it has to be declared before the two writes it
    // spans.
    const Settings::Batch both;
    const SocialBindInfo& last = last_bind_social_info_;
    // The key names must match those in ReadBoundSocialInfos and ReadOldBoundSocialInfos; a key
    // renamed on one side only loses its value at the next read.
    SaveState(RecordId::kBoundSocialInfos,
              {{"last_bind_social_info", Value::Map{{"social_type", last.social_type},
                                                    {"social_id", last.social_id},
                                                    {"archive_id", last.archive_id}}},
               {"bound_social_type", Value::List(bound_social_type_.begin(), bound_social_type_.end())},
               {"ostrel_user_id", ostrel_user_id_}});
    SaveState(RecordId::kOldBoundSocialInfos, {{"old_ostrel_user_id", old_user_id_},
                                               {"old_social_type", old_social_type_},
                                               {"old_social_id", old_social_id_},
                                               {"old_user_info_checked", old_user_info_checked_}});
}

// --- Ids

bool AuthManager::IsForceTestUser() const {
    // A test id made of spaces alone counts as none. An id such as " 12" counts, and the getters
    // below return it with its space.
    return User().test_storage_user_id_.find_first_not_of(' ') != std::string::npos;
}

// The test ids replace the real ones only in what the getters return. Save writes the members
// themselves, so a test id never reaches the account record from here.
std::string AuthManager::GetOstrelUserID() const {
    return IsForceTestUser() ? User().test_storage_user_id_ : ostrel_user_id_;
}
int AuthManager::GetArchiveID() const {
    return IsForceTestUser() ? User().test_archive_id_ : last_bind_social_info_.archive_id;
}
// The temp pair is the account that SetSaveSocailInfo will take over. A test user hides it in the
// same way as the current one.
std::string AuthManager::GetOstrel_temp_UserID() const {
    return IsForceTestUser() ? User().test_storage_user_id_ : temp_user_id_;
}
int AuthManager::GetOstrel_temp_ArchiveID() const {
    return IsForceTestUser() ? User().test_archive_id_ : temp_bind_social_info_.archive_id;
}

// For user "u7" and archive text "3" this gives "u7-3", and GetGuildUserID gives "u73". Without a
// user both return an empty text rather than a bare archive number.
std::string AuthManager::GetUIDArchiveID() const {
    const std::string user = GetOstrelUserID();
    return user.empty() ? user : user + "-" + GetArchiveIDForString();
}
std::string AuthManager::GetGuildUserID() const {
    const std::string user = GetOstrelUserID();
    return user.empty() ? user : user + GetArchiveIDForString();
}

bool AuthManager::IsSelfAccountChannel() const {
    return Channel().IsSelfAccountChinaChannel() || Channel().IsGlobalHuaweiChannel() ||
           Channel().IsHXChannel();
}

// The three cases mirror IsSelfAccountChannel. On any other channel the result is empty.
std::string AuthManager::GetSelfAccountSocialId() const {
    const AuthInterface& stores = *AuthInterface::SharedInstance();
    if (Channel().IsSelfAccountChinaChannel()) return stores.GetMerrowUserID();
    if (Channel().IsGlobalHuaweiChannel()) return stores.GetHuaweiUserId();
    return Channel().IsHXChannel() ? stores.GetHXUserId() : std::string();
}

// --- Bindings

std::string AuthManager::Lower(std::string type) {
    // The cast to unsigned char is needed because tolower is undefined for negative values, which
    // a plain char can hold for bytes above 127.
    for (char& letter : type) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return type;
}

// Two bound types "a" and "b" are joined as "a|b", and no types give an empty text.
std::string AuthManager::GetBoundSocials() const {
    std::string socials;
    for (const std::string& type : bound_social_type_) socials += (socials.empty() ? "" : "|") + type;
    return socials;
}

// The caller may use any case, but the set itself must hold lower-case names, as
// FinishRegistration makes sure by passing its type through Lower.
bool AuthManager::IsBoundSocial(text social_type) const {
    return bound_social_type_.contains(Lower(social_type));
}

int AuthManager::GetShouldDisplaySocialButtonsCount() const {
    return static_cast<int>(std::ranges::count_if(SocialButton::All(), &SocialButton::IsOffered));
}

int AuthManager::GetSocialPlatformIndex(text social_type) {
    // The position in this list is the number that ReportSignInFailure sends: "facebook" is 0,
    // "wechat" is 4. Moving an entry changes the meaning of the reported numbers.
    static constexpr std::string_view kPlatforms[] = {
        "facebook", "google", "twiter", "amazon", "wechat",   "qq",   "huawei", "oppo", "vivo",
        "mi",       "email",  "phone",  "adjust", "password", "idfa", "others", "apple"};
    // Two services have a second name that shares the number of the first. A name not in the list
    // gives -1.
    const std::string_view platform = social_type == QZSocialType_GOOGLE_SERVICE ? QZSocialType_GOOGLE
                                      : social_type == QZSocialType_WEIXIN       ? QZSocialType_WECHAT
                                                                                 : social_type.c_str();
    const auto found = std::ranges::find(kPlatforms, platform);
    return found == std::end(kPlatforms) ? -1 : static_cast<int>(found - kPlatforms);
}

// Both parts are needed: with only a type or only an id the result is empty, which
// CheckOldBoundSocialInfos takes as nothing to ask about.
std::string AuthManager::GetOldBoundSocial() const {
    return old_social_type_.empty() || old_social_id_.empty() ? "" : old_social_type_ + "|" + old_social_id_;
}

// The arguments may be the members themselves, as when CheckOldBoundSocialInfos passes
// old_social_type_. Each is then assigned to itself, which changes nothing. Pass false for save
// only if a Save follows anyway.
void AuthManager::SetOldBoundSocialInfos(text user_id, text social_type, text social_id, bool save) {
    Logger::Event(
        kTag,
        "SetOldBoundSocialInfos old_user_id = %s, old_social_type = %s, old_social_id = %s, is_save = %s",
        user_id.c_str(), social_type.c_str(), social_id.c_str(), save ? "true" : "false");
    old_user_id_ = user_id;
    old_social_type_ = social_type;
    old_social_id_ = social_id;
    AuthInterface::SharedInstance()->SetOldBoundSocialInfo(user_id, social_type, social_id);
    if (save) Save();
}

// --- Changes of the account

void AuthManager::LeaveAccount() {
    // The new object expires the tickets held by requests still out, so their answers are not
    // applied to the next account. Dropping registering_ lets the next RegisterOstrel send its own
    // request.
    account_ = std::make_shared<int>();
    registering_.reset();
}

// The binding is added to the types already bound, so a caller that switches to another user must
// clear the set first. Saving comes after all members have changed, so the record never mixes two
// accounts.
void AuthManager::TakeAccount(text user_id, const SocialBindInfo& binding) {
    last_bind_social_info_ = binding;
    bound_social_type_.insert(binding.social_type);
    last_ostrel_user_id_ = std::exchange(ostrel_user_id_, user_id);
    Save();
    AuthInterface::SharedInstance()->SetCurrentBoundSocials(GetBoundSocials());
}

void AuthManager::SetSaveSocailInfo() {
    if (temp_user_id_.empty()) return;  // no new account to take: the player would end up without any
    // The same user only gains a binding. With "u1" bound to facebook, a temp "u1" with google
    // ends with both types, while a temp "u2" with google ends with google alone and expires the
    // requests of "u1".
    if (temp_user_id_ != ostrel_user_id_) {
        LeaveAccount();
        bound_social_type_.clear();
    }
    // The exchanges empty the temp values, so a second call returns at the first check.
    TakeAccount(std::exchange(temp_user_id_, {}), std::exchange(temp_bind_social_info_, {}));
}

void AuthManager::ResetLocalSocialInfo() {
    // Leaving comes first, so that answers still on their way find an expired ticket and can't
    // refill the cleared state.
    LeaveAccount();
    bound_social_type_.clear();
    last_bind_social_info_ = {};
    for (std::string* id : {&last_ostrel_user_id_, &ostrel_user_id_, &old_user_id_, &old_social_type_,
                            &old_social_id_, &channel_user_id_})
        id->clear();
    auto_bind_old_social_ = false;
    // Without this the next Read would bring the old account back.
    Save();
}

// The ids come from the getters, so a test user is announced in place of the real one.
void AuthManager::AnnounceIds() const {
    AuthInterface::SharedInstance()->SetCurrentUserId(GetOstrelUserID());
    AuthInterface::SharedInstance()->SetCurrentArchiveId(GetArchiveID());
}

void AuthManager::Turn(int state, const char* toast) {
    Platform().ShowToast(toast);
    ostrel_login_state_ = state;
}

// --- Reports

void AuthManager::Report(Step step) { Runtime().CollectStorageWorkflow(step); }

// An unknown type is still reported, with index -1.
void AuthManager::ReportSignInFailure(text social_type, int code) {
    constexpr int kSignIn = 264;
    Runtime().CollectSignInSocialPlatform(GetSocialPlatformIndex(social_type), kSignIn, false, code);
}
