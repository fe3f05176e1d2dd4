// What is offered in this store, and what the live team switches on or off or tunes from outside.
#pragma once

#include <string>

#include "Core/Ids.h"

class RemoteSwitches {
public:
    void InitChannelConfig();

    // --- Each takes the live team's value, if there is one.
    void ReadEnableHotUpdate() { Read(44, are_hot_contents_off_); }
    void ReadEnableGameGuild() { Read(53, is_close_game_guild_); }
    void ReadEnableAppRateGuide();
    void ReadEnableSocialFollow();
    void ReadEnableAihelp();
    void ReadEnableShareToWechat() { Read(64, is_enable_share_to_wechat_); }
    void ReadEnableShareToWeibo() { Read(65, is_enable_share_to_weibo_); }
    void ReadEnableCDKeyCode() { Read(82, is_enable_cdkey_code_); }
    void ReadEnableScreenShot() { Read(83, is_enable_screen_shot_); }
    void ReadEnableCakeTips() { Read(86, is_enable_cake_tips_); }
    void ReadEnableContinueButtonDelay() { Read(87, is_enable_continue_button_delay_); }
    void ReadEnableNewUserSubscribePurchase() {}
    void ReadSwitches();  // runs all of the above
    void ChooseAssetDelivery();

    // --- Questions
    bool IsCloseMiniGame() const;
    bool IsCloseMiniEscapeGame() const;
    bool IsCloseLevelsKFlow();  // looked up once in a run, like IsCloseRewardKFlow
    bool IsCloseRewardKFlow();
    int GetConsumeEnergyType();  // 1: the player gets the party that takes energy; 2: the one that doesn't
    bool IsLevelRandomSort() const;
    int GetCoinLessTutorTriggerCount() const;
    int GetPropTutorLevelFailedCount() const;
    std::string GetNewChapterDate() const;  // when new chapters can be downloaded
    std::string GetNewMapDate() const;

    // --- The subscription's offer
    int GetSubcriptionLevelLimit() const;  // an ID of the level table
    bool IsSubcriptionLevelLimit() const;  // true once the player has passed GetSubcriptionLevelLimit()
    int GetNewSubcriptionUserShowDay() const;
    void ReadShowDaysAboutSubcribeMenu();
    void AddShowDaysAboutSubcribeMenu();

    bool is_close_game_guild_ = false;
    bool are_hot_contents_off_ = false;  // true: the game downloads its own bundles, not the platform's packs
    bool is_close_google_play_asset_delivery_ = false, is_use_play_asset_delivery_ = false;
    bool is_enable_app_rate_guide_ = false, is_enable_social_follow_ = false;
    bool is_enable_aihelp_ = false;  // customer support
    bool is_enable_share_to_weibo_ = false, is_enable_share_to_wechat_ = false;
    bool is_enable_global_share_ = false;
    bool is_enable_cdkey_code_ = true;  // gift codes
    bool is_enable_screen_shot_ = true;
    bool is_enable_cake_tips_ = false, is_enable_continue_button_delay_ = false;
    int close_levels_k_flow_mark_ = 0, close_reward_k_flow_mark_ = 0;  // 0 not read yet, 1 closed, 2 open
    int consume_energy_type_ = 0;                                      // 0 not chosen yet
    int subscribe_menu_show_days_ = 0;

private:
    static void Read(EOnlineParamId id, bool& field);
};
