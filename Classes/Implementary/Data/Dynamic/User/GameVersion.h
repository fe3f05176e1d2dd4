// The game's version: what this player started with, ran last and runs now, and whether the store has a newer
// one.
//
// A version code reads "v 3.77.5086.2.2": main and sub version, then the versions of the publisher's
// services, of the growth tables and of the patch. The number of this version is 377.
#pragma once

#include <string>

class GameVersion {
public:
    // --- Parts of a code; 0 for a missing one
    static int GetMainVersion(const std::string& code);
    static int GetSubVersion(const std::string& code);
    static int GetOstrelsSDKVersion(const std::string& code);
    static int GetGrowthConfigMainVersion(const std::string& code);
    static int GetVersionNumber(const std::string& code);
    int GetHotPatchMainVersion() const;
    int GetCurVersionNumber() const { return GetVersionNumber(version_code_); }

    // --- At start
    void ReadVersionCode();
    void SaveVersionCode();
    bool UpdateVersionCode(const std::string& code);  // `code`: this build's; true: another version ran last
    void CheckVersionUpdate();
    void CheckUsrStartVersionNumber();
    int ReadUsrStartVersionNumber();
    void SaveUsrVersionNumber();
    void CheckGrowthConfig();

    // --- Texts
    std::string GetVersionCode() const;
    std::string GetCurMainVersion() const;   // "3.5" for sub version 5 of version 3
    std::string GetCurMainVersion2() const;  // "3.05"
    static std::string FormatVersionCode(int number);
    std::string GetLastVersionCode() const;        // the newest in the store
    std::string ShowCurGameVersionToUser() const;  // tells support staff the build
    std::string GetFeedbackVersionInfo() const;
    bool ExistFirebaseUserID() const;

    // --- Earlier versions
    bool HasPreVersionNumber() const { return !pre_version_code_.empty(); }
    int GetPreVersionNumber() const {
        return HasPreVersionNumber() ? GetVersionNumber(pre_version_code_) : 0;
    }
    bool IsLessThanOrEqualVersion(int number) const { return GetPreVersionNumber() <= number; }
    bool IsNewUserForVersion(int number) const { return start_version_number_ >= number; }
    bool IsNewMap1Version() const { return IsNewMap1Version(start_version_number_); }
    static bool IsNewMap1Version(int number);
    void SetVersionUpdateReward(bool has);
    bool HasVersionUpdateReward() const;
    bool HasVersionUpdateWelcome() const { return is_version_updated_ || HasVersionUpdateReward(); }
    bool NeedThankUser() const;
    bool NeedGameOnlineAgainMail() const;

    // --- The store
    bool HasNewVersion() const;
    bool HasNewBigVersion() const;
    bool TapTapHasNewVersion() const;
    int GetBuildVersionNumber() const;
    int GetCurVersionNumberNew() const;
    bool IsSupportCurVersion() const { return GetCurVersionNumberNew() >= GetSupportVersionNumber(); }
    int GetSupportVersionNumber() const;
    bool CanGrowthConfigUsed() const;
    bool CanHotPathUsed() const { return false; }

    std::string version_code_ = "1.0.0";  // the version that ran last; after UpdateVersionCode this build's
    std::string pre_version_code_;     // version_code_ before this start changed it; empty if it's the same
    int hot_game_version_ = 0;         // the last number of this build's code
    int start_version_number_ = 0;     // the version with which the player began; 0: not known yet
    bool is_new_user_ = false;         // this is the first start
    bool is_version_updated_ = false;  // this start is the first of a newer version
    bool is_growth_config_updated_ = false;
    std::string game_version_;  // this build's version as the platform gives it, like "3.77.5086"
};
