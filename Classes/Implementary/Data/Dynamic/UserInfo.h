// The player: every piece of state that belongs to no list, in one object made of one class for each concern.
// The header of a concern holds its fields and operations, its source file their records.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/User/CloudAccount.h"
#include "Implementary/Data/Dynamic/User/DevSettings.h"
#include "Implementary/Data/Dynamic/User/Language.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

class UserInfo : public PlayerLists, public DevSettings, public Language, public CloudAccount {
public:
    static UserInfo* SharedUserInfo();

    // --- Start-up
    bool IntialConfigInfo();
    void InitSDK(std::function<void()> done);

    std::string GetUserAreaCode();
    bool IsCnAreaUser();
    bool IsNewUserForVersion(int version) const;
    bool IsGame1stLogin() const;
    bool IsEnableGuild() const;
    // "3.5" and "3.05" for sub version 5 of version 3.
    std::string GetCurMainVersion() const;
    std::string GetCurMainVersion2() const;

    void ShowPopAd(int position, int type, bool force, std::function<void()> done);

    std::vector<std::string> user_properties_;  // device, system, and "purchasers"
    int last_chapter_progress_id_ = 1;          // the chapter whose progress was saved last
    bool is_enable_hot_update_ = false;
    bool is_version_updated_ = false;
    bool is_game_initialized_ = false;
    void Tick(float dt);
    void UpdateGameEnterBackgroundTime();
    void UpdateGameStartTime();
    void CheckNotificationForOutGame();
    void UpdateCanPlayTime();
    bool IsGameBegin() const;
    void GameEnd();
    bool CheckReturnPopAd();
    void UpdateVersionCode(const std::string& version);
    void CheckVersionUpdate();
    void LoadAds();
    void CheckNotificationListener();
    void ReadAttMenuInfo();
    void GameBegin();
    void UpdateGameNormalEnd(bool normal);
    bool StepCurGameProgress(int step);
    void ShowSplashAd(int position);
    bool InitializeGame();
    void SaveAntiAddictionTimeInfos();
    void SaveAntiAddictionUsrInfo();
    void SaveChurnGiftInfo();
    void SaveFirebaseUsrInfo();
    void SavePassTutorIds();
    void SaveUsrGameInfo();
    void SaveVersionCode();
    void SaveRateInfo();
    void SaveRemoveAdsInfo();
};
