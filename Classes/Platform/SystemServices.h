// What the system does for the game: notifications, vibration, clipboard, dialogs, the store's pages.
#pragma once

#include <functional>
#include <string>

class SystemServices {
public:
    // --- Notifications
    void CheckNotifyListener(std::function<void(int id)> opened);
    void AddDeviceNotify(int id, const std::string& title, const std::string& text, int kind, int time_type,
                         int seconds, bool repeats, bool sound);
    void RemoveDeviceNotify(int id);
    bool IsUserNotificationEnable() const { return true; }
    void UpdateCurIconBadgeNum() { badge_ = 0; }
    int GetCurIconBadgeNum() const { return 0; }

    // --- Vibration
    bool IsSupportVibrateAction() const;
    void VibrateActionLight();
    void VibrateActionMedium();
    void VibrateActionHeavy();

    // --- Clipboard and pictures
    void GetStringFromClipboard(std::function<void(const std::string&)> done);
    void CopyToClipboard(const std::string& text);
    void SaveImageToGallery(const std::string& path, std::function<void(bool)> done);
    void SetScreenshotListener(std::function<void(const std::string& path)> taken);

    // --- Dialogs and pages
    void ShowToast(const std::string& text, const std::string& position = "center", float seconds = 2);
    void ShowAlert(const std::string& title, const std::string& text);
    void OpenUrl(const std::string& url, const std::string& title = {});
    void GoToAppSystemSetting();
    void GetPrivacyPolicy();
    void Comment(bool in_game);
    void UpdateAppVersion();
    bool CheckNewAppVersion() const;
    bool CheckDownloadSuccess() const;
    void ChangeAppIcon(const std::string& icon) {}
    void LogMemory(const std::string& tag) {}

private:
    int badge_ = 0;
};
