// What the system does for the game: notifications, vibration, clipboard, pictures, dialogs.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class SystemServices {
public:
    // --- Notifications. This platform shows no number on the icon.
    void CheckNotifyListener(std::function<void(int id)> opened);
    void AddDeviceNotify(int id, const std::string& title, const std::string& text, int kind, int time_type,
                         int seconds, bool repeats, bool sound);
    void RemoveDeviceNotify(int id);
    bool IsUserNotificationEnable() const { return true; }
    void UpdateCurIconBadgeNum() {}
    int GetCurIconBadgeNum() const { return 0; }
    // True for well-formed text without characters of four bytes, which old devices can't show.
    static bool CheckUtfString(const char* text);

    // --- Vibration
    bool IsSupportVibrateAction() const;
    void VibrateActionLight();
    void VibrateActionMedium();
    void VibrateActionHeavy();
    void RunVibrator(int64_t a, int64_t b, int64_t c, int64_t d, int repeat);

    // --- Clipboard and pictures
    void GetStringFromClipboard(std::function<void(const std::string&)> done);
    void CopyToClipboard(const std::string& text);
    // If the picture can't be read or copied, `done` runs inside the call.
    void SaveImageToGallery(const std::string& path, std::function<void(bool)> done);
    void SetScreenshotListener(std::function<void(const std::string& path)> taken);
    std::string GetCaptureImgPath() const;
    void FlushCapturePicture(const std::string& path);

    // --- Dialogs and pages
    void ShowToast(const std::string& text, const std::string& position = "center", float seconds = 2);
    void ShowAlert(const std::string& title, const std::string& text);
    void OpenUrl(const std::string& url, const std::string& title = {});
    void GoToAppSystemSetting();
    void HideDeviceSystemUI();
    void GetPrivacyPolicy();
    void GetInstruction();

    // --- Of other platforms
    void ChangeAppIcon(const std::string& icon) {}
    void OpenIosATTSetting() {}
    void ShowPrePermissionPrompt(std::function<void(int status)>) {}
    void LogMemory(const std::string& tag) {}

protected:
    void HandleScreenshot(const std::string& path) const;

private:
    std::function<void(const std::string&)> on_screenshot_;
};
