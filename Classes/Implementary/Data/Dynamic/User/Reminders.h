// Notifications that bring the player back while the game doesn't run. Planning one again replaces it.
#pragma once

#include <string>

class Reminders {
public:
    void AddNotification(int id, int seconds, const std::string& placeholder = {},
                         const std::string& value = {});
    // Takes the seconds from the notification's row.
    void AddNotificationForConfigSecond(int id, const std::string& placeholder = {},
                                        const std::string& value = {});
    void RemoveNotification(int id);
    void AddActivityDateNotification(int id, int seconds) { AddNotification(id, seconds); }
    void AddActivityRewardNotification(int id, int seconds) { AddNotification(id, seconds); }
    void AddActivityGiftNotification(int id, int seconds) { AddNotification(id, seconds); }

    void CheckNotificationForOutGame();  // plans every kind of notification
    void ResetNotification();
    // --- Each plans one kind of notification, and returns whether there was a reason for it.
    bool CheckEnergyFullNotification();
    bool CheckNewChapterNotification();
    bool CheckGameReturnNotification();
    bool CheckCakeRewardNotification();
    bool CheckActivityNotification();
    bool CheckDownloadChapterNotification();

    // Reports the notification through which the player opened the game.
    void CheckNotificationListener();
    static int NodtifyId2FeatureParamID(int id) { return id >= 1 && id <= 9 ? id - 1 : -1; }
};
