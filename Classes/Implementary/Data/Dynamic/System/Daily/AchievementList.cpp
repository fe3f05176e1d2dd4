/*
 * Creates the counters from the static table, and reads and writes them as rows of one record. The
 * rows carry no id: a row's place in the record decides which counter it belongs to. Updating a
 * counter or taking a reward goes through this list, which saves afterwards.
 */
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/StaticAchievementTbl.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(AchievementList)

AchievementList::AchievementList() : StoredList(RecordId::kAchievement) {}

void AchievementList::Load() {
    // Types count from 0 and table ids from 1; a counter without a row stays null.
    for (EAchievementType type = 0; type < kAchievements; ++type)
        if (const auto* row =
                StaticAchievementTbl::SharedStaticAchievementTbl()->static_achievement(type + 1))
            achievements_[type] = Make<AchievementInfo>(row);
    ReadAchievementInfo();
}

void AchievementList::ReadAchievementInfo() {
    EAchievementType type = 0;
    RecordFields::ReadRows(Stored(), [&](RecordFields& fields) {
        // The type advances for a null counter too, or later rows would shift.
        if (AchievementInfo* achievement = achievement_info(type++)) achievement->Fields(fields);
    });
}

void AchievementList::SaveAchievementInfo() {
    // Nothing is loaded yet, and a save would replace the record with empty rows.
    if (!achievements_.front()) return;
    Store(RecordFields::WriteRows(achievements_, [](RecordFields& fields, auto& achievement) {
        if (achievement) achievement->Fields(fields);
    }));
}

AchievementInfo* AchievementList::achievement_info(EAchievementType type) const {
    return type >= 0 && type < kAchievements ? achievements_[type].get() : nullptr;
}

bool AchievementList::UpdateAchievementProgress(EAchievementType type, int amount) {
    AchievementInfo* achievement = achievement_info(type);
    if (!achievement) return false;
    const bool is_met = achievement->UpdateProgress(amount);
    SaveAchievementInfo();
    return is_met;
}

int AchievementList::GetAchievementReward(EAchievementType type) {
    AchievementInfo* achievement = achievement_info(type);
    const int reward = achievement ? achievement->GetCurReward() : 0;
    SaveAchievementInfo();
    return reward;
}
