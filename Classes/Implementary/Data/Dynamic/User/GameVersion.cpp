/*
 * Takes version codes apart and works out at the start whether this player is new, has updated or
 * needs fresh growth data. ReadVersionCode and ReadUsrStartVersionNumber must run before
 * UpdateVersionCode, which compares the stored code with this build's and sets the flags.
 * CheckVersionUpdate then saves the results and drops outdated growth data. The later methods
 * build texts for players and support, and pick out those who came from certain versions.
 */
#include "Implementary/Data/Dynamic/User/GameVersion.h"

#include <cstdio>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// Lacks the "v ", so GetMainVersion skips "1." and reads 0. The sub version is 0 too, which gives
// this code the number 0, below that of a real version.
const char kNoVersion[] = "1.0.0";
constexpr size_t kPrefix = 2;  // "v "

// Dots separate the parts of `code`. Returns part `index`, from 0, as a number; 0 if there is none.
int Piece(std::string_view code, int index) {
    // Each round drops one part together with its dot. For part 2 of "v 3.77.5086.2.2" the text
    // shrinks to "77.5086.2.2" and then to "5086.2.2", which is read as 5086.
    for (; index > 0; --index) {
        const size_t dot = code.find('.');
        if (dot == code.npos) return 0;
        code.remove_prefix(dot + 1);
    }
    return Utils::ToInt(code);
}

std::string Padded(const char* format, int main, int sub) {
    char text[32];
    std::snprintf(text, sizeof text, format, main, sub);
    return text;
}

}  // namespace

// --- Parts of a code

int GameVersion::GetMainVersion(const std::string& code) {
    // Piece can't be used here, as part 0 still begins with "v ". The check of the length gives 0
    // for a code that has nothing after the prefix.
    return code.size() > kPrefix ? Utils::ToInt(std::string_view(code).substr(kPrefix)) : 0;
}
int GameVersion::GetSubVersion(const std::string& code) { return Piece(code, 1); }
int GameVersion::GetOstrelsSDKVersion(const std::string& code) { return Piece(code, 2); }
int GameVersion::GetGrowthConfigMainVersion(const std::string& code) { return Piece(code, 3); }
int GameVersion::GetHotPatchMainVersion() const { return Piece(version_code_, 4); }
int GameVersion::GetVersionNumber(const std::string& code) {
    constexpr int kMost = 999999;  // the code may come from a damaged record
    // The limits keep the result within an int: it is 100999899 at most. The sub version has two
    // digits to itself, so it must stay below 100 for the numbers to sort properly; 3.77 gives
    // 377, but 3.100 would equal 4.0.
    return std::clamp(GetMainVersion(code), 0, kMost) * 100 + std::clamp(GetSubVersion(code), 0, kMost);
}

// --- At start

void GameVersion::ReadVersionCode() {
    version_code_ = Records().GetStringRecord(RecordId::kVersion, kNoVersion);
    // A damaged record is treated like a missing one. Five characters is the length of kNoVersion
    // itself, the shortest text accepted.
    if (version_code_.size() < 5 || version_code_.find("''x") != std::string::npos)
        version_code_ = kNoVersion;
}
void GameVersion::SaveVersionCode() { Records().SetStringRecord(RecordId::kVersion, version_code_); }

// Compares and sets flags in memory only; CheckVersionUpdate does the saving.
bool GameVersion::UpdateVersionCode(const std::string& code) {
    hot_game_version_ = Utils::ToInt(std::string_view(code).substr(code.rfind('.') + 1));
    // Relies on the stored start version having been read. Without it every player would look new,
    // and no update would be noticed.
    if (start_version_number_ == 0) is_new_user_ = true;
    if (version_code_ == code) {
        pre_version_code_.clear();
        return false;
    }
    // Only a higher number counts as an update. Going back to an older version still fills
    // pre_version_code_ and returns true, but leaves this flag unset.
    if (GetCurVersionNumber() < GetVersionNumber(code) && !is_new_user_) is_version_updated_ = true;
    // Judged apart from the version number: going from "v 3.77.5086.2.2" to "v 3.77.5086.3.2"
    // stays at 377, yet brings new growth tables.
    if (GetGrowthConfigMainVersion(version_code_) < GetGrowthConfigMainVersion(code)) {
        Logger::Dev(LogTag::kUserInfo, "UpdateVersionCode growth_version_update_now = true");
        is_growth_config_updated_ = true;
    }
    pre_version_code_ = version_code_;
    version_code_ = code;
    return true;
}

// Call it after UpdateVersionCode, when version_code_ is already this build's. Saving the code
// makes the next start of the same build find no change.
void GameVersion::CheckVersionUpdate() {
    CheckUsrStartVersionNumber();
    SaveVersionCode();
    CheckGrowthConfig();
}

void GameVersion::CheckUsrStartVersionNumber() {
    // The start version is written once and then kept through all updates, since
    // IsNewUserForVersion and the checks at the end of this file depend on it.
    if (start_version_number_ != 0) return;
    is_new_user_ = true;
    start_version_number_ = GetCurVersionNumber();
    SaveUsrVersionNumber();
}
int GameVersion::ReadUsrStartVersionNumber() {
    return start_version_number_ = Records().GetIntRecord(RecordId::kStartVersion);
}
void GameVersion::SaveUsrVersionNumber() {
    Records().SetIntRecord(RecordId::kStartVersion, start_version_number_);
}

void GameVersion::CheckGrowthConfig() {
    if (!std::exchange(is_growth_config_updated_, false)) return;  // once, even if the title screen returns
    Logger::Dev(LogTag::kUserInfo, "CheckGrowthConfig");
    // What was received online belongs to the older growth tables, so it is dropped from all four
    // lists, and the strategies themselves go too.
    GrowthSamples().ClearOnlineInfo();
    GrowthLabels().ClearOnlineInfo();
    PlayerLists::GetGrowthStrategyList()->ClearOnlineInfo();
    PlayerLists::GetGrowthStrategyList()->ClearStrategies();
    PlayerLists::GetGrowthSolutionList()->ClearOnlineInfo();
}

// --- Texts

std::string GameVersion::GetVersionCode() const { return version_code_ + (User().is_dev_ ? "(dev)" : ""); }
std::string GameVersion::GetCurMainVersion() const {
    return Padded("%d.%d", GetMainVersion(version_code_), GetSubVersion(version_code_));
}
std::string GameVersion::GetCurMainVersion2() const {
    return Padded("%d.%02d", GetMainVersion(version_code_), GetSubVersion(version_code_));
}

// Takes the number as four digits, one for the main version, two for the sub version and one for
// the last part: 3771 becomes "3.77.1". Digits after the fourth are ignored.
std::string GameVersion::FormatVersionCode(int number) {
    const std::string digits = Utils::toStringForTime0000Int(number);
    return digits.substr(0, 1) + "." + digits.substr(1, 2) + "." + digits.substr(3, 1);
}

std::string GameVersion::ShowCurGameVersionToUser() const {
    static const std::pair<const char*, const char*> kShort[] = {
        {"oppo", "o"},         {"vivo", "v"},        {"m4399", "4399"},      {"xiaomi", "m"},
        {"taptap", "t"},       {"huawei", "h"},      {"momoyu", "mo"},       {"bilibili", "bili"},
        {"ucsingle", "uc"},    {"kuaishou", "k"},    {"china_ios", "ios"},   {"google_pc", "gppc"},
        {"google_play", "gp"}, {"yingyongbao", "y"}, {"global_huawei", "gh"}};
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    std::string name = channel->GetCurChannel(), suffix;
    // A channel that isn't in the table keeps its full name.
    for (const auto& [full, shorter] : kShort)
        if (name == full) {
            name = shorter;
            break;
        }
    const bool has_no_suffix = channel->IsAmazonChannel() || channel->IsGooglePlayChannel() ||
                               channel->IsGlobalHuaweiChannel() || channel->IsHXChannel() ||
                               channel->IsGooglePCChannel();
    // On iOS and China channels the services' version is added, as in "o 3.77.5086_5086" for oppo.
    // The order matters: the Windows names are tried only for channels that are neither of these
    // nor in the list above.
    if (ChannelInterface::IsIosChannel() || channel->IsChinaChannel())
        suffix = "_" + std::to_string(GetOstrelsSDKVersion(version_code_));
    else if (!has_no_suffix && PlatformInterface::SharedPlatformInterface()->IsWin10())
        name = "win10_" + GetCurMainVersion();
    else if (!has_no_suffix && channel->IsWin32GooglePlayChannel())
        name = "google_pc_" + GetCurMainVersion();
    return name + " " + game_version_ + suffix;
}

std::string GameVersion::GetFeedbackVersionInfo() const {
    std::string text = ShowCurGameVersionToUser() + ".";
    // The sample, its label and the label's table entry may each be missing, and the text then
    // ends in the dot with no id after it.
    const SampleInfo* revenue = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = revenue ? revenue->GetCurLabel() : nullptr;
    if (label && label->growth_label()) text += std::to_string(label->growth_label()->id());
    if (ExistFirebaseUserID())
        text += " id_" + User().firebase_user_id_ + " group_" + User().firebase_user_group_;
    return text;
}
bool GameVersion::ExistFirebaseUserID() const { return !User().firebase_user_id_.empty(); }

// --- Earlier versions

bool GameVersion::IsNewMap1Version(int number) {
    // 177 is the first version that counts outside the China channels, where the number plays no
    // part.
    return ChannelInterface::SharedChannelInterface()->IsChinaChannel() || number > 176;
}
void GameVersion::SetVersionUpdateReward(bool has) {
    // Kept in a record, so HasVersionUpdateWelcome still holds at later starts, when
    // is_version_updated_ is false again.
    Records().SetBoolRecord(RecordId::kVersionUpdateReward, has);
}
bool GameVersion::HasVersionUpdateReward() const {
    return Records().GetBoolRecord(RecordId::kVersionUpdateReward);
}

bool GameVersion::NeedThankUser() const {
    if (!is_version_updated_ || is_new_user_ || !PlatformInterface::SharedPlatformInterface()->IsIOS())
        return false;
    // Two groups are thanked: players with a Firebase id who began with 116 or earlier and now
    // reach 120, and players who began with 119 or earlier and go from 120 straight to 121.
    if (ExistFirebaseUserID() && start_version_number_ <= 116 && GetCurVersionNumber() == 120) return true;
    return start_version_number_ <= 119 && GetPreVersionNumber() == 120 && GetCurVersionNumber() == 121;
}

bool GameVersion::NeedGameOnlineAgainMail() const {
    // Holds only for an update that goes straight from 173 or earlier to 175; who ran 174 in
    // between gets no mail.
    return is_version_updated_ && !is_new_user_ && PlatformInterface::SharedPlatformInterface()->IsIOS() &&
           User().IsCnAreaUser() && start_version_number_ <= 173 && GetPreVersionNumber() <= 173 &&
           GetCurVersionNumber() == 175;
}
