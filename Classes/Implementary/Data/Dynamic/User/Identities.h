// The ids under which the player is known outside the game. The account manager logs in; its results are kept
// here.
#pragma once

#include <string>

class RecordFields;

class Identities {
public:
    // --- The cloud user
    void ReadFirebaseUsrInfo();
    void SaveFirebaseUsrInfo();
    void SetFirebaseUserInfo(const std::string& id, const std::string& text2, const std::string& text3);
    void ClearFirebaseUserInfo() { SetFirebaseUserInfo({}, {}, {}); }
    bool IsFirebaseUserID(const std::string& id) const { return !id.empty() && id == firebase_user_id_; }
    std::string GetCurFirebaseUserID() const { return firebase_user_id_; }
    bool CanLoginFirebase() const;
    void CheckFirebaseLogin();

    // --- The login without an account
    enum EVisitorState { VisitorNotLoggedIn, VisitorLoggedIn, VisitorFailed, VisitorNotPossible };
    bool IsVisitorUnLogin() const { return visitor_login_state_ == VisitorNotLoggedIn; }
    bool CanVisitorLogin() const { return IsVisitorUnLogin(); }
    bool IsVisitorUnLoginSuccess() const { return visitor_login_state_ == VisitorLoggedIn; }
    bool IsVisitorUnLoginFailed() const { return visitor_login_state_ == VisitorFailed; }
    bool IsVisitorCantLogin() const { return visitor_login_state_ == VisitorNotPossible; }
    void VisitorLoginSuccess() { visitor_login_state_ = VisitorLoggedIn; }
    void VisitorLoginFailed() { visitor_login_state_ = VisitorFailed; }
    void VisitorResetLogin() { visitor_login_state_ = VisitorNotLoggedIn; }
    bool CheckVisitorLogin();

    // --- The address that the player typed for support
    std::string ReadUserEmail() const;
    void SaveUserEmail(const std::string& address);

    bool IsWin10Channel() const;
    bool InitFacebook();
    void CheckIsTessmoorUser() {}

    std::string firebase_user_id_, firebase_user_text2_, firebase_user_text3_;
    int visitor_login_state_ = VisitorNotLoggedIn;

private:
    void Fields(RecordFields& fields);
};
