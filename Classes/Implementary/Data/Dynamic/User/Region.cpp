#include "Implementary/Data/Dynamic/User/Region.h"

#include "Core/Logger.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

std::string Region::GetUserAreaCode() {
    UserInfo* user = UserInfo::SharedUserInfo();
    if (user->is_dev_ && !user->dev_area_code_.empty()) return user->dev_area_code_;
    if (user->user_area_code_.empty()) {
        user->user_area_code_ = PlatformInterface::SharedPlatformInterface()->GetAreaCode();
        Logger::Dev("UserInfo", "GetUserAreaCode user_area_code_ = %s", user->user_area_code_.c_str());
    }
    return user->user_area_code_;
}

bool Region::IsCnAreaUser() { return GetUserAreaCode() == "cn"; }
bool Region::IsCnAndCNYArea() {
    NOT_BUILT("Region");
    return false;
}
bool Region::IsCnArea() { return GetUserAreaCode() == "cn"; }
bool Region::IsCNYUser() const {
    NOT_BUILT("Region");
    return false;
}
bool Region::IsAsiaCountry() {
    NOT_BUILT("Region");
    return false;
}
bool Region::IsOpenChunJieActivityCountry() {
    NOT_BUILT("Region");
    return false;
}
bool Region::IsEnableGuild() {
    NOT_BUILT("Region");
    return false;
}
