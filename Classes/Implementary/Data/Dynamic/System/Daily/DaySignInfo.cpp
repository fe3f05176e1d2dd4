/*
 * Finds the name and the reward of a sign-in day through its row in the static table, looked up
 * anew by day number at each call.
 */
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/DaySignTbl.h"

const DaySign* DaySignInfo::static_day_sign() const {
    return DaySignTbl::SharedDaysSignTbl()->day_sign(day_);
}

std::string DaySignInfo::GetName() const {
    const DaySign* row = static_day_sign();
    return row ? Texts().str(row->name_id()) : "";
}

// Null when the table has no row for the day, so check it before paying.
RewardInfo* DaySignInfo::GetRewardInfo() const {
    const DaySign* row = static_day_sign();
    return row ? PlayerLists::GetRewardList()->reward(row->reward_id()) : nullptr;
}
