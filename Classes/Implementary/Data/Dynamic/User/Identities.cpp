#include "Implementary/Data/Dynamic/User/Identities.h"

#include "engine/base/Log.h"

void Identities::ReadFirebaseUsrInfo() { NOT_BUILT("Identities"); }

void Identities::SaveFirebaseUsrInfo() { NOT_BUILT("Identities"); }

void Identities::SetFirebaseUserInfo(const std::string& id, const std::string& text2,
                                     const std::string& text3) {
    NOT_BUILT("Identities");
}

bool Identities::CanLoginFirebase() const {
    NOT_BUILT("Identities");
    return false;
}

void Identities::CheckFirebaseLogin() { NOT_BUILT("Identities"); }

bool Identities::CheckVisitorLogin() {
    NOT_BUILT("Identities");
    return false;
}

std::string Identities::ReadUserEmail() const {
    NOT_BUILT("Identities");
    return {};
}

void Identities::SaveUserEmail(const std::string& address) { NOT_BUILT("Identities"); }

bool Identities::IsWin10Channel() const {
    NOT_BUILT("Identities");
    return false;
}

bool Identities::InitFacebook() {
    NOT_BUILT("Identities");
    return false;
}

void Identities::Fields(RecordFields& fields) { NOT_BUILT("Identities"); }
