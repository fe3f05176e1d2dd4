// The help desk, and the store's own pages: rating, new versions, its user centre.
#pragma once

#include <string>

#include "engine/base/Value.h"

class SupportServices {
public:
    // --- Help
    void ContactUs(const std::string& text);
    void ContactUsWithMoreInfo(const std::string& version, const std::string& details);
    void AiHelpInit(const std::string& setting);
    void AiHelpUpdateUserInfo(const std::string& user_id, const std::string& name, const Value::List& tags,
                              const Value::Map& data);
    void AiHelpShowFAQs(Value::Map& options);  // switches on the conversation and its button in `options`
    void AiHelpUpdateSDKLanguage(const std::string& language);
    void AiHelpResetUserInfo() {}  // needed on other platforms only
    int AiHelpGetUnreadMessageCount() const;

    // --- The store
    void Comment(bool in_game);
    void UpdateAppVersion();
    bool CheckNewAppVersion() const;
    bool CheckDownloadSuccess() const;
    void DownloadApp();
    void CheckTapTapShowUpdate();
    void GotoAppStoreDetailPage();
    void GotoMarket();
    void JoinQQGroup(const std::string& key);
    bool GetSwitchState(const std::string& name) const;
    void ShowMerrowUserCenter();
};
