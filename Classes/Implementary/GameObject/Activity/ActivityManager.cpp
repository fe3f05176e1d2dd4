#include "Implementary/GameObject/Activity/ActivityManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ActivityManager)

bool ActivityManager::HasGoodsActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::HasLevelsActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::HasRankActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::HasFlowerMasterActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::HasPropLevelsActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::CanShowPartyWelcome() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsCurPlayParty() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsCurPlayPartyExtraChance() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsCurPlayLevelsActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsCurPlayPropLevelsActivity() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::HasLoadingSingleParty() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsLoadingAdventureParty() const {
    NOT_BUILT("events");
    return false;
}

bool ActivityManager::IsLoadingZillionaireParty() const {
    NOT_BUILT("events");
    return false;
}

ActivityManager::EPartyKind ActivityManager::CurPlayPartyKind() const {
    NOT_BUILT("events");
    return EPartyKind_None;
}

ActivityInfo* ActivityManager::GetCurPlayParty() const {
    NOT_BUILT("events");
    return nullptr;
}

bool ActivityManager::IsCurPlaySingleScreenParty() const {
    NOT_BUILT("events");
    return false;
}
