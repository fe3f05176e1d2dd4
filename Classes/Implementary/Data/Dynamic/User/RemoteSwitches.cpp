/*
 * Turns the live team's values into fields and answers. The Read methods copy a value into a field
 * that the rest of the game looks at, and the field keeps its default if there is no value. The
 * questions look a value up when asked; three of them remember the first answer, so that it can't
 * change in the middle of a run. The part about the subscription adds a level limit and a saved
 * count of days.
 */
#include "Implementary/Data/Dynamic/User/RemoteSwitches.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// One store and one family of stores have switches of their own.
EOnlineParamId ByChannel(EOnlineParamId m233, EOnlineParamId toutiao, EOnlineParamId other) {
    // The order matters only if a channel should answer to both questions: the single store then
    // wins over the family.
    if (Channel().Is233Channel()) return m233;
    const bool is_toutiao =
        Channel().IsToutiaoChannel() || Channel().IsToutiaoReyunChannel() || Channel().IsDouyinChannel();
    return is_toutiao ? toutiao : other;
}

// `mark` is the caller's memory: 0 means not asked, and the first call turns it into 1 for closed
// or 2 for open. Later calls answer from it, even if the online value has changed since.
bool IsClosed(int& mark, EOnlineParamId id) {
    if (mark == 0) mark = IsOnline(id) ? 1 : 2;
    return mark == 1;
}

}  // namespace

// A missing value leaves the field alone. Gift codes, for example, start as true and stay on until
// a value says otherwise.
void RemoteSwitches::Read(EOnlineParamId id, bool& field) { field = OnlineBool(id).value_or(field); }

void RemoteSwitches::ReadEnableAppRateGuide() {
    Read(ByChannel(OnlineId::kRateGuideM233, OnlineId::kRateGuideToutiao, OnlineId::kRateGuide),
         is_enable_app_rate_guide_);
}
void RemoteSwitches::ReadEnableSocialFollow() {
    Read(ByChannel(OnlineId::kSocialFollowM233, OnlineId::kSocialFollowToutiao, OnlineId::kSocialFollow),
         is_enable_social_follow_);
}
void RemoteSwitches::ReadEnableAihelp() {
    // Only the one store has its own switch here; the family of stores that ByChannel separates
    // shares the general one.
    Read(Channel().Is233Channel() ? OnlineId::kSupportM233 : OnlineId::kSupport, is_enable_aihelp_);
}

void RemoteSwitches::ReadSwitches() {
    ReadEnableHotUpdate();
    ReadEnableGameGuild();
    ReadEnableAppRateGuide();
    ReadEnableSocialFollow();
    ReadEnableAihelp();
    ReadEnableShareToWechat();
    ReadEnableShareToWeibo();
    ReadEnableCDKeyCode();
    ReadEnableScreenShot();
    ReadEnableCakeTips();
    ReadEnableContinueButtonDelay();
}

// Settles the delivery of assets by platform and store. Where Google's delivery isn't available it
// is marked as closed; on Google's own channels it is put to use unless it was closed before. On
// any other channel both fields stay as they were.
void RemoteSwitches::ChooseAssetDelivery() {
    const bool without = PlatformInterface::SharedPlatformInterface()->IsIOS() ||
                         Channel().IsAmazonChannel() || Channel().IsChinaChannel() ||
                         Channel().IsGlobalHuaweiChannel() || Channel().IsHXChannel();
    if (without)
        is_close_google_play_asset_delivery_ = true;
    else if (Channel().IsGooglePlayChannel() || Channel().IsGooglePCChannel())
        is_use_play_asset_delivery_ |= !is_close_google_play_asset_delivery_;
}

// --- Questions

bool RemoteSwitches::IsCloseMiniGame() const { return IsOnline(OnlineId::kCloseMiniGames); }
bool RemoteSwitches::IsCloseMiniEscapeGame() const { return IsOnline(OnlineId::kCloseMiniEscape); }
bool RemoteSwitches::IsCloseLevelsKFlow() {
    return IsClosed(close_levels_k_flow_mark_, OnlineId::kCloseLevelCoefficients);
}
bool RemoteSwitches::IsCloseRewardKFlow() {
    return IsClosed(close_reward_k_flow_mark_, OnlineId::kCloseRewardCoefficients);
}

// Chosen once and then kept. Type 2 needs a channel outside China and exactly "type_b" as the
// online text; a missing or different text gives 1.
int RemoteSwitches::GetConsumeEnergyType() {
    if (consume_energy_type_ == 0)
        consume_energy_type_ =
            !Channel().IsChinaChannel() && OnlineText(OnlineId::kEnergyType) == "type_b" ? 2 : 1;
    return consume_energy_type_;
}

bool RemoteSwitches::IsLevelRandomSort() const {
    // The online value means a fixed order, so the answer is reversed: no value or 0 gives true, 1
    // gives false.
    return OnlineInt(OnlineId::kLevelOrdersFixed).value_or(0) == 0;
}
int RemoteSwitches::GetCoinLessTutorTriggerCount() const {
    return OnlineInt(OnlineId::kCoinTutorialShortages).value_or(3);
}
int RemoteSwitches::GetPropTutorLevelFailedCount() const {
    return OnlineInt(OnlineId::kBoosterTutorialFailures).value_or(3);
}
std::string RemoteSwitches::GetNewChapterDate() const {
    return OnlineText(OnlineId::kNewChapterDate).value_or("");
}
std::string RemoteSwitches::GetNewMapDate() const { return OnlineText(OnlineId::kNewCityDate).value_or(""); }

// --- The subscription's offer

int RemoteSwitches::GetSubcriptionLevelLimit() const {
    return OnlineOrConstant(OnlineId::kSubscriptionLevel, ConstantId::kSubscriptionLevel);
}
bool RemoteSwitches::IsSubcriptionLevelLimit() const {
    // The limit may name a level that isn't in the list. That counts as not reached.
    const LevelInfo* level = PlayerLists::GetLevelList()->level(GetSubcriptionLevelLimit());
    return level && level->IsLevelOncePass();
}
int RemoteSwitches::GetNewSubcriptionUserShowDay() const {
    return OnlineOrConstant(OnlineId::kSubscriptionOfferDays, ConstantId::kNewSubscriberDays);
}

// Has to run before AddShowDaysAboutSubcribeMenu, or the count would start again from 0 and
// overwrite the saved one.
void RemoteSwitches::ReadShowDaysAboutSubcribeMenu() {
    subscribe_menu_show_days_ =
        GameRecordManager::SharedGameRecordManager()->GetIntRecord(RecordId::kSubscribeMenuDays);
}
void RemoteSwitches::AddShowDaysAboutSubcribeMenu() {
    // Counts first and saves only up to the limit. With a limit of 3, a count of 2 becomes 3 and
    // is saved; the next call makes it 4 in memory only, so the record stays at 3 while the field
    // shows that the limit is exceeded.
    if (++subscribe_menu_show_days_ <= GetNewSubcriptionUserShowDay())
        GameRecordManager::SharedGameRecordManager()->SetIntRecord(RecordId::kSubscribeMenuDays,
                                                                   subscribe_menu_show_days_);
}
