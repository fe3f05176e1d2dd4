#include "Implementary/Data/Dynamic/User/Reminders.h"

#include "engine/base/Log.h"

void Reminders::AddNotification(int id, int seconds, const std::string& placeholder,
                                const std::string& value) {
    NOT_BUILT("Reminders");
}

void Reminders::AddNotificationForConfigSecond(int id, const std::string& placeholder,
                                               const std::string& value) {
    NOT_BUILT("Reminders");
}

void Reminders::RemoveNotification(int id) { NOT_BUILT("Reminders"); }

void Reminders::CheckNotificationForOutGame() { NOT_BUILT("Reminders"); }

void Reminders::ResetNotification() { NOT_BUILT("Reminders"); }

bool Reminders::CheckEnergyFullNotification() {
    NOT_BUILT("Reminders");
    return false;
}

bool Reminders::CheckNewChapterNotification() {
    NOT_BUILT("Reminders");
    return false;
}

bool Reminders::CheckGameReturnNotification() {
    NOT_BUILT("Reminders");
    return false;
}

bool Reminders::CheckCakeRewardNotification() {
    NOT_BUILT("Reminders");
    return false;
}

bool Reminders::CheckActivityNotification() {
    NOT_BUILT("Reminders");
    return false;
}

bool Reminders::CheckDownloadChapterNotification() {
    NOT_BUILT("Reminders");
    return false;
}

void Reminders::CheckNotificationListener() { NOT_BUILT("Reminders"); }
