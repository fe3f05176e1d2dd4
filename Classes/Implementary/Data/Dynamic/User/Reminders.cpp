/*
 * Plans device notifications for the time after the player leaves. Each check asks one part of the
 * game whether there is a reason and how long to wait, and most of the plans go through
 * AddNotification, which looks up the text by ID and hands it to the platform.
 * CheckNotificationForOutGame runs all the checks, and ResetNotification clears the known IDs
 * before doing the same. CheckNotificationListener covers the way back, when a notification is
 * reported.
 */
#include "Implementary/Data/Dynamic/User/Reminders.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/NotificationTbl.h"
#include "Platform/PlatformInterface.h"

namespace {

// IDs of rows in NotificationTbl. kReturn to kLastReturn is a range, and kLast is the highest ID
// that ResetNotification clears.
constexpr int kEnergyFull = 2, kNewChapter = 3, kReturn = 4, kLastReturn = 8, kCake = 9, kLast = 10;

}  // namespace

void Reminders::AddNotification(int id, int seconds, const std::string& placeholder,
                                const std::string& value) {
    // Removing first keeps one plan per ID. It also happens before the row is looked up, so an ID
    // without a row ends up with nothing planned.
    RemoveNotification(id);
    const Notification* row = NotificationTbl::SharedNotificationTbl()->notification(id);
    if (!row) {
        Logger::Dev(LogTag::kUserInfo, "AddNotification id = %d has no row", id);
        return;
    }
    const auto [title, text] = row->text(placeholder, value);
    Logger::Dev(LogTag::kUserInfo, "AddNotification id = %d", id);
    PlatformInterface::SharedPlatformInterface()->AddDeviceNotify(id, title, text, 0, 0, seconds, false,
                                                                  true);
}

void Reminders::AddNotificationForConfigSecond(int id, const std::string& placeholder,
                                               const std::string& value) {
    // The 0 for a missing row doesn't reach the platform, since AddNotification finds no row
    // either and stops.
    const Notification* row = NotificationTbl::SharedNotificationTbl()->notification(id);
    AddNotification(id, row ? row->time_data() : 0, placeholder, value);
}

void Reminders::RemoveNotification(int id) {
    Logger::Dev(LogTag::kUserInfo, "RemoveNotification id = %d", id);
    PlatformInterface::SharedPlatformInterface()->RemoveDeviceNotify(id);
}

void Reminders::CheckNotificationForOutGame() {
    CheckEnergyFullNotification();
    CheckNewChapterNotification();
    CheckGameReturnNotification();
    CheckCakeRewardNotification();
    CheckActivityNotification();
    CheckDownloadChapterNotification();
}
void Reminders::ResetNotification() {
    // Both ends are included, so IDs 0 to 10 are cleared. This is needed because a check without a
    // reason doesn't always remove an earlier plan: the energy check, for one, just returns.
    for (int id = 0; id <= kLast; ++id) RemoveNotification(id);
    CheckNotificationForOutGame();
}

bool Reminders::CheckEnergyFullNotification() {
    PlayerInfo& player = Player();
    if (player.IsFullEnergy()) return false;
    // Fractions of a second are dropped by the cast, since the platform is given whole seconds.
    AddNotification(kEnergyFull, static_cast<int>(player.GetFullEnergyRecoverTime()));
    return true;
}
bool Reminders::CheckNewChapterNotification() {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCanOpenChapter();
    if (!chapter) {
        // The announced chapter may be open by now. On the title screen no chapter is known yet.
        if (User().is_game_initialized_) RemoveNotification(kNewChapter);
        return false;
    }
    AddNotificationForConfigSecond(kNewChapter, "#1", chapter->GetChapterName());
    return true;
}
bool Reminders::CheckGameReturnNotification() {
    // Plans IDs 4 to 8, five notifications in all, each with the delay from its own row.
    for (int id = kReturn; id <= kLastReturn; ++id) AddNotificationForConfigSecond(id);
    return true;
}
// Two different ways to have no reason: without a current cake store the old plan is removed,
// while a wait that is already over only means that nothing new is planned.
bool Reminders::CheckCakeRewardNotification() {
    const float seconds = Player().GetCakeSecsLeft();
    if (!Player().HasCurCakeStoreNum()) {
        RemoveNotification(kCake);
        return false;
    }
    if (seconds <= 0) return false;
    AddNotification(kCake, static_cast<int>(seconds));
    return true;
}
bool Reminders::CheckActivityNotification() {
    // The activities plan their own notifications, and true is returned whatever they find.
    Events().CheckActivityNotification();
    return true;
}
bool Reminders::CheckDownloadChapterNotification() {
    return PlayerLists::GetChapterList()->CheckDownloadNewChapterNotifycation() > 0;
}

void Reminders::CheckNotificationListener() {
    Logger::Dev(LogTag::kUserInfo, "CheckNotificationListener");
    // The callback captures nothing, so it can run later without depending on this object's
    // lifetime. The reported number is the ID minus one for IDs 1 to 9, so 3 becomes 2, and
    // anything else, such as 10, becomes -1.
    PlatformInterface::SharedPlatformInterface()->CheckNotifyListener([](int id) {
        Logger::Dev(LogTag::kUserInfo, "CheckNotificationListener callback id = %d", id);
        Growth().Report(FeatureId::kNotification, {{ParamId::kNotification, NodtifyId2FeatureParamID(id)},
                                                   {ParamId::kNotificationAction, 0}});
    });
}
