// Decides whether the player has to agree to the terms before playing, and in which dialog. Each dialog is
// answered once.
#pragma once

class PrivacyPolicyController {
public:
    static PrivacyPolicyController* SharedController();
    static void Purge() { *SharedController() = {}; }

    void Init();
    void Save() const;
    // True: a dialog shows, and what needs the consent has to wait.
    bool ShowPrivacyPolicyWhenFirstLaunch();

    bool is_android_privacy_done_ = false, is_ios_privacy_done_ = false;

private:
    bool AskOnAndroid();
    bool AskOnIos();
};
