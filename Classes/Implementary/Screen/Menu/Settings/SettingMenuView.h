// The settings: a board of four tabs, and the small panels that open over it. SettingActions does the work
// that goes beyond the view.
#pragma once

#include <string>
#include <string_view>

#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Implementary/Screen/PopupView.h"

class TextField;

class SettingMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- The board
    bool EnterSettingMenu();
    void ExitSettingMenu();
    enum ETab { kSettingTab, kHelpTab, kPrivacyTab, kCommunityTab };
    void UpdateLeftBotton(ETab tab);

    // --- The panels. EnterRejectMenu asks, also from a level, whether two or three taps throw food away.
    void EnterRejectMenu();
    void EnterLangueMenu();
    void EnterOrderMenu();
    void EnterDeleteAccountMenu();
    void EnterAdSettingMenu();
    void EnterPersonalInformationMenu();
    void EnterSDKSettingMenu();
    void EnterSelectIconMenu();
    void EnterWechatMenu();
    void EnterWin32GooglePCTipsMenu();

    void InitView(Node* root) override;
    void AddListeners() override;
    bool OnBackKeyPressed() override;
    void Close() override;

private:
    enum : Id { kBoard, kReject, kLangue, kOrder, kDelete, kAds, kPersonal, kSdks, kIcons, kWechat, kPcTips };

    // A control of the board. The layout decides the order.
    struct Entry {
        std::string_view path;
        bool shown;
        Callback run;
    };
    std::vector<Entry> SettingEntries();
    std::vector<Entry> PrivacyEntries();
    std::vector<Entry> CommunityEntries();
    void RefreshSettingMenu();
    void RefreshSwitches();
    void RefreshHelp();
    void OpenHelp(int page);
    void RefreshUsrLogin();
    void RefreshUserInfo();
    void CheckFollowMenuCloseHandle();
    void CollectFollowHandle(WebPages::ECommunity community);
    Widget* Find(std::string_view path, Id id = kBoard) const;

    bool ShowPanel(const char* operation, Id id, bool mask_closes);
    void RefreshRejectMenu();
    void RefreshLangueMenu();
    void SelectLangue(int langue);
    void OfferClipboard();
    void CheckOrderHandle(const std::string& email);
    void EnableOrderMenu(bool enabled);
    void ConfirmDeletion();
    void RefreshSelectIconMenu();

    TextField *email_ = nullptr, *word_ = nullptr;
    bool follow_armed_ = false;  // leaving the open tab sends a report
    bool help_shows_ = false;
    int title_taps_ = 0;
    std::string chosen_icon_;
};
