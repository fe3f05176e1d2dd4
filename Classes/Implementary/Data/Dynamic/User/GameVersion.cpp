#include "Implementary/Data/Dynamic/User/GameVersion.h"

#include "engine/base/Log.h"

int GameVersion::GetMainVersion(const std::string& code) {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetSubVersion(const std::string& code) {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetOstrelsSDKVersion(const std::string& code) {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetGrowthConfigMainVersion(const std::string& code) {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetVersionNumber(const std::string& code) {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetHotPatchMainVersion() const {
    NOT_BUILT("GameVersion");
    return {};
}

void GameVersion::ReadVersionCode() { NOT_BUILT("GameVersion"); }

void GameVersion::SaveVersionCode() { NOT_BUILT("GameVersion"); }

bool GameVersion::UpdateVersionCode(const std::string& code) {
    NOT_BUILT("GameVersion");
    return false;
}

void GameVersion::CheckVersionUpdate() { NOT_BUILT("GameVersion"); }

void GameVersion::CheckUsrStartVersionNumber() { NOT_BUILT("GameVersion"); }

int GameVersion::ReadUsrStartVersionNumber() {
    NOT_BUILT("GameVersion");
    return {};
}

void GameVersion::SaveUsrVersionNumber() { NOT_BUILT("GameVersion"); }

void GameVersion::CheckGrowthConfig() { NOT_BUILT("GameVersion"); }

std::string GameVersion::GetVersionCode() const {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::GetCurMainVersion() const {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::GetCurMainVersion2() const {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::FormatVersionCode(int number) {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::GetLastVersionCode() const {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::ShowCurGameVersionToUser() const {
    NOT_BUILT("GameVersion");
    return {};
}

std::string GameVersion::GetFeedbackVersionInfo() const {
    NOT_BUILT("GameVersion");
    return {};
}

bool GameVersion::ExistFirebaseUserID() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::IsNewMap1Version(int number) {
    NOT_BUILT("GameVersion");
    return false;
}

void GameVersion::SetVersionUpdateReward(bool has) { NOT_BUILT("GameVersion"); }

bool GameVersion::HasVersionUpdateReward() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::NeedThankUser() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::NeedGameOnlineAgainMail() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::HasNewVersion() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::HasNewBigVersion() const {
    NOT_BUILT("GameVersion");
    return false;
}

bool GameVersion::TapTapHasNewVersion() const {
    NOT_BUILT("GameVersion");
    return false;
}

int GameVersion::GetBuildVersionNumber() const {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetCurVersionNumberNew() const {
    NOT_BUILT("GameVersion");
    return {};
}

int GameVersion::GetSupportVersionNumber() const {
    NOT_BUILT("GameVersion");
    return {};
}

bool GameVersion::CanGrowthConfigUsed() const {
    NOT_BUILT("GameVersion");
    return false;
}
