/*
 * Keeps the cloud user's id and two texts in memory and in one saved record, and decides whether a
 * login may be tried. A known id stops further cloud logins and also lets CheckVisitorLogin pass.
 * The state of the visitor login lives only in memory, while the support address is read from and
 * written to the records directly, without a copy here.
 */
#include "Implementary/Data/Dynamic/User/Identities.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

// --- The cloud user

void Identities::Fields(RecordFields& fields) {
    // Reading and saving both run through this one list, so they can't disagree on the order. The
    // fields carry no names, so their order is part of the record's format.
    fields.Text(firebase_user_id_).Text(firebase_user_text2_).Text(firebase_user_text3_);
}
void Identities::ReadFirebaseUsrInfo() {
    ReadFields(RecordId::kFirebaseUser, [this](RecordFields& fields) { Fields(fields); });
}
void Identities::SaveFirebaseUsrInfo() {
    StoreFields(RecordId::kFirebaseUser, [this](RecordFields& fields) { Fields(fields); });
}
// Replaces all three values and saves at once. ClearFirebaseUserInfo comes through here with empty
// texts, so clearing empties the saved record too.
void Identities::SetFirebaseUserInfo(const std::string& id, const std::string& text2,
                                     const std::string& text3) {
    firebase_user_id_ = id;
    firebase_user_text2_ = text2;
    firebase_user_text3_ = text3;
    SaveFirebaseUsrInfo();
}

bool Identities::CanLoginFirebase() const {
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    // Debug users pass before the channel and the area are looked at.
    if (User().is_debug_) return true;
    const bool offers = channel->IsGooglePlayChannel() || channel->IsGooglePCChannel() || Platform().IsIOS();
    return offers && !User().IsCnAreaUser();
}

void Identities::CheckFirebaseLogin() {
    Logger::Dev(LogTag::kUserInfo, "CheckLoginFirebase");
    if (!firebase_user_id_.empty() || !CanLoginFirebase()) return;
    Logger::Dev(LogTag::kUserInfo, "CheckLoginFirebase BEGIN");
    // The account manager stores the new user; the result is only logged here.
    AuthManager::SharedAuthManager()->CheckFirebaseLogin([](int result) {
        // Indexed by the result. Result 3 has no text, so it logs nothing, and neither does a
        // number outside the table, such as 6.
        static const char* const kResults[] = {"FirebaseSuccess", "FirebaseSuccessWithNotLoadingData",
                                               "FirebaseFailed",  nullptr,
                                               "VisitorSuccess",  "VisitorFailed"};
        if (result >= 0 && result < static_cast<int>(std::size(kResults)) && kResults[result])
            Logger::Dev(LogTag::kUserInfo, "CheckLoginFirebase %s", kResults[result]);
    });
}

// Fails only for a player from the CN area who has neither a Facebook login nor a cloud id. That
// marks the visitor login as impossible, and CanVisitorLogin then says no until VisitorResetLogin.
// When it returns true, the state is left as it was.
bool Identities::CheckVisitorLogin() {
    if (!User().IsCnAreaUser() || Platform().IsFacebookLoggedIn() || !firebase_user_id_.empty()) return true;
    visitor_login_state_ = VisitorNotPossible;
    return false;
}

// --- The rest

std::string Identities::ReadUserEmail() const { return Records().GetStringRecord(RecordId::kUserEmail); }
void Identities::SaveUserEmail(const std::string& address) {
    Records().SetStringRecord(RecordId::kUserEmail, address);
}
bool Identities::IsWin10Channel() const { return Platform().IsWin10(); }
bool Identities::InitFacebook() {
    Friends().Initialize();
    return true;
}
