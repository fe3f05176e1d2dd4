// The player: every piece of state that belongs to no list, in one object made of one class for each concern.
// The header of a concern holds its fields and operations, its source file their records and rules. One
// concern reaches another through SharedUserInfo(), in its source file only.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/User/AdLoading.h"
#include "Implementary/Data/Dynamic/User/AdOffers.h"
#include "Implementary/Data/Dynamic/User/AdShows.h"
#include "Implementary/Data/Dynamic/User/Campaigns.h"
#include "Implementary/Data/Dynamic/User/ChurnGift.h"
#include "Implementary/Data/Dynamic/User/CloudAccount.h"
#include "Implementary/Data/Dynamic/User/DevSettings.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/User/GameVersion.h"
#include "Implementary/Data/Dynamic/User/GrowthReports.h"
#include "Implementary/Data/Dynamic/User/Identities.h"
#include "Implementary/Data/Dynamic/User/Interstitials.h"
#include "Implementary/Data/Dynamic/User/Language.h"
#include "Implementary/Data/Dynamic/User/MinorsLimits.h"
#include "Implementary/Data/Dynamic/User/MonthCards.h"
#include "Implementary/Data/Dynamic/User/Permissions.h"
#include "Implementary/Data/Dynamic/User/PlayTimes.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/User/Prompts.h"
#include "Implementary/Data/Dynamic/User/Recovery.h"
#include "Implementary/Data/Dynamic/User/Region.h"
#include "Implementary/Data/Dynamic/User/Reminders.h"
#include "Implementary/Data/Dynamic/User/RemoteSwitches.h"
#include "Implementary/Data/Dynamic/User/SdkStart.h"
#include "Implementary/Data/Dynamic/User/SupportInfo.h"
#include "Implementary/Data/Dynamic/User/Tutorials.h"

class UserInfo : public PlayerLists,
                 public GameDays,
                 public PlayTimes,
                 public GrowthReports,
                 public Campaigns,
                 public RemoteSwitches,
                 public ChurnGift,
                 public AdShows,
                 public AdLoading,
                 public AdOffers,
                 public Interstitials,
                 public MonthCards,
                 public DevSettings,
                 public GameVersion,
                 public Language,
                 public Tutorials,
                 public Prompts,
                 public Reminders,
                 public SdkStart,
                 public Identities,
                 public CloudAccount,
                 public Recovery,
                 public MinorsLimits,
                 public Region,
                 public Permissions,
                 public SupportInfo {
public:
    static UserInfo* SharedUserInfo();

    // --- Start-up. IntialConfigInfo runs at launch, InitializeGrowth and InitializeGame on each way through
    // the title screen.
    bool IntialConfigInfo();
    bool InitializeGrowth();
    bool InitializeGame();  // false if it has already run since Clear()
    bool InitHotUpdate();

    void Tick(float dt);

    // Clear empties the lists and forgets what the player did, before the next start-up. ResetAllValue also
    // resets what belongs to the account, or an account without records would keep this player's values.
    void Clear();
    void ResetAllValue();
    // Resets what a save holds beside the lists, before another save is loaded: reading an empty record would
    // keep the old value. Keeps the device's values and a minor's identity.
    void ForgetSave();

    void UpdateUserProperty();

    std::vector<std::string> user_properties_;  // device, system, and "purchasers"
    bool is_game_initialized_ = false;

private:
    void ReadPrompts();
    void ReadUnfinishedStates();
};
