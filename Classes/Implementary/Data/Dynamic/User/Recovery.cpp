#include "Implementary/Data/Dynamic/User/Recovery.h"

#include <algorithm>

#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr int kFirstCity = 1, kFirstCityKeys = 245, kFirstCityFrom = 125;  // progress from which it has keys

// Tutorials that progress up to this level has passed, and the boosters that come with them.
struct Passed {
    int from_level, tutor, prop = 0;
};
const Passed kTutors[] = {
    {16, 1},     {16, 2},     {16, 6},      {16, 3},     {16, 26},     {16, 59},    {16, 13},
    {16, 46},    {16, 7},     {16, 51},     {16, 8},     {16, 32},     {16, 45},    {16, 48},
    {16, 49},    {16, 50},    {16, 55},     {16, 52},    {16, 53},     {16, 54},    {86, 16, 8},
    {86, 17},    {86, 18, 6}, {86, 19},     {86, 20, 5}, {86, 21},     {86, 22, 4}, {86, 23},
    {86, 24, 3}, {86, 25},    {86, 35, 13}, {86, 36},    {86, 37, 14}, {86, 38},    {253, TutorId::kNextMap},
    {253, 62}};

void PassTutors(int level) {
    std::vector<int>& passed = User().pass_tutor_ids_;
    const size_t before = passed.size();
    for (const Passed& row : kTutors) {
        if (level < row.from_level) continue;
        if (row.tutor != TutorId::kNextMap && std::ranges::find(passed, row.tutor) != passed.end()) continue;
        passed.push_back(row.tutor);
        FunctionPropInfo* prop =
            row.prop ? UserInfo::GetFunctionPropList()->function_prop_info_for_id(row.prop) : nullptr;
        if (prop) prop->Unlock();
    }
    if (passed.size() != before) User().SavePassTutorIds();
}

const LostRecord* Find(const std::string& player) {
    if (player.empty()) return nullptr;
    User().ReadRecoverRecordInfos();
    return LostRecordTbl::SharedLostRecordTbl()->CheckLostRecord(player, User().GetCurVersionNumber(),
                                                                 User().recover_record_infos_);
}

}  // namespace

void Recovery::ReadRecoverRecordInfos() {
    const std::string text =
        GameRecordManager::SharedGameRecordManager()->GetStringRecord(RecordId::kRecoveredRecords);
    if (text.empty()) return;
    recover_record_infos_.clear();
    Utils::SplitStringToInt(text, recover_record_infos_);
}
void Recovery::SaveRecoverRecordInfos() {
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(
        RecordId::kRecoveredRecords, Utils::ToStringFromIntArray(recover_record_infos_));
}

const LostRecord* Recovery::FindLostRecord() { return Find(User().firebase_user_id_); }
const LostRecord* Recovery::FindLostRecordForEmail() { return Find(User().ReadUserEmail()); }

bool Recovery::CheckLostRecord(bool by_email, bool reload) {
    const LostRecord* row = by_email ? FindLostRecordForEmail() : FindLostRecord();
    if (!row) return false;
    RecoverLostRecord(row, reload);
    recover_record_infos_.push_back(row->version());
    SaveRecoverRecordInfos();
    return true;
}

void Recovery::RecoverLostRecord(const LostRecord* row, bool reload) {
    EconomyList* wallet = UserInfo::GetEconomyList();
    if (reload) {
        wallet->ReadRecordUserEconomy();
        UserInfo::GetChapterList()->ReadChapterInfo();
        UserInfo::GetMapList()->ReadMapInfo();
        UserInfo::GetLevelList()->ReadLevelsInfo();
        UserInfo::GetLevelList()->ReadLevelsGlobalInfo();
        User().ReadPassTutorIds();
        UserInfo::GetPlayerInfo()->ReadPlayerInfo(false);
        UserInfo::GetBaseFoodList()->ReadBaseFoodInfo();
        UserInfo::GetMachineList()->ReadMachineInfo();
        UserInfo::GetChapterWorkList()->ReadChapterWorkInfo();
    }
    wallet->RecoverCoin(std::max(wallet->coin(), row->cur_coin()));
    wallet->RecoverGem(std::max(wallet->gem(), row->cur_gem()));
    RecoverLostRecordForLevelProgress(row);
}

void Recovery::RecoverLostRecordForLevelProgress(const LostRecord* row) {
    const int target = row->level_progress();
    const bool full = row->is_full_grade();
    ChapterList* chapters = UserInfo::GetChapterList();
    LevelInfo* level = UserInfo::GetLevelList()->GetCurProgressLevel();
    int exp = 0;
    if (level && level->static_level()->id() < target) {
        level = UserInfo::GetLevelList()->level(target);
        exp = chapters->ForcePassTilLevel(level, full);
    } else {
        exp = chapters->GetAllPassLevelsExp();
    }
    exp += UserInfo::GetBaseFoodList()->ForceFulfilLevelProgressBaseFoodsGrade(level, full);
    exp += UserInfo::GetMachineList()->ForceFulfilLevelProgressMachinesGrade(level, full);
    UserInfo::GetPlayerInfo()->ForceUpdatePlayerTotalExp(exp);
    UserInfo::GetChapterWorkList()->ForceFinishLevelProgressChaterWorks(level);
    UserInfo::GetMapList()->CheckMapKeys();
    UserInfo::GetMapList()->ForceSetUserMapCoin(row->cur_coin());
    PassTutors(target);
    if (MapInfo* city = target >= kFirstCityFrom ? UserInfo::GetMapList()->map(kFirstCity) : nullptr) {
        city->keys = std::max(city->keys, std::min(target, kFirstCityKeys));
        UserInfo::GetMapList()->SaveMapInfo();
    }
}
