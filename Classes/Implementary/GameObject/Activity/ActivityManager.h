// Decides which menus, offers and notices of the events open.
#pragma once

#include "engine/base/Object.h"

class ActivityInfo;

class ActivityManager : public Object {
public:
    enum EPartyKind { EPartyKind_None, EPartyKind_Single, EPartyKind_Multiple, EPartyKind_Branch };

    bool HasGoodsActivity() const;
    bool HasLevelsActivity() const;
    bool HasRankActivity() const;
    bool HasFlowerMasterActivity() const;
    bool HasPropLevelsActivity() const;
    bool CanShowPartyWelcome() const;
    bool IsCurPlayParty() const;
    bool IsCurPlayPartyExtraChance() const;
    bool IsCurPlayLevelsActivity() const;
    bool IsCurPlayPropLevelsActivity() const;
    bool HasLoadingSingleParty() const;
    bool IsLoadingAdventureParty() const;
    bool IsLoadingZillionaireParty() const;
    EPartyKind CurPlayPartyKind() const;
    ActivityInfo* GetCurPlayParty() const;
    bool IsCurPlaySingleScreenParty() const;
};
