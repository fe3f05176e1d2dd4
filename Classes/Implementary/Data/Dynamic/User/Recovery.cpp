/*
 * Gives lost progress back in one pass: a lookup by account ID or email yields a row, then money,
 * levels, kitchen grades, experience and tutorials are brought up to it, and last the row's
 * version is saved as applied. CheckLostRecord runs the whole path, and the steps work on the
 * shared lists behind User(), Wallet() and PlayerLists. Levels have to be settled before
 * experience, because the total is summed from what passing and grading return.
 */
#include "Implementary/Data/Dynamic/User/Recovery.h"

#include <algorithm>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// Tutorials that count as finished for players who have reached `from_level` (main levels, counted from 1).
constexpr struct {
    int from_level, tutor;
} kLessons[] = {{16, TutorId::kNewUser},
                {16, TutorId::kCombo},
                {16, TutorId::kUpgradeItem},
                {16, TutorId::kFirstChapter},
                {16, TutorId::kLevelGroup},
                {16, TutorId::kLevelGroupAgain},
                {16, TutorId::kGradeUp},
                {16, TutorId::kKeys},
                {16, TutorId::kLoveObjective},
                {16, TutorId::kChinaPatience},
                {16, TutorId::kLimitDuration},
                {16, TutorId::kPiggy},
                {16, TutorId::kDustbin},
                {16, TutorId::kChinaComboResult},
                {16, TutorId::kChinaObjective},
                {16, TutorId::kChinaLimit},
                {16, TutorId::kChinaLateObjective},
                {16, TutorId::kChinaSecondObjective},
                {16, TutorId::kChinaTime},
                {16, TutorId::kChinaBaseFood}};

// Each booster's two tutorials. They count as finished beyond the level that unlocks the booster.
constexpr struct {
    int prop, get, use;
} kBoosterLessons[] = {{BoosterId::kCake, TutorId::kCakeGet, TutorId::kCakePlay},
                       {BoosterId::kCandy, TutorId::kCandyGet, TutorId::kCandyPlay},
                       {BoosterId::kDoubleIncome, TutorId::kDoubleIncomeGet, TutorId::kDoubleIncomeUse},
                       {BoosterId::kNoBurn, TutorId::kNoBurnGet, TutorId::kNoBurnUse},
                       {BoosterId::kInstantCook, TutorId::kInstantCookGet, TutorId::kInstantCookUse},
                       {BoosterId::kSlowCombo, TutorId::kSlowComboGet, TutorId::kSlowComboUse},
                       {BoosterId::kAutoServe, TutorId::kAutoServeGet, TutorId::kAutoServeUse}};

// Marks tutorials as finished according to the row's level, so that a player who is moved forward
// doesn't meet lessons about things already behind them. It only adds to User().pass_tutor_ids_,
// and a tutorial that is in the list already isn't added twice.
void PassLessons(const LevelInfo& target) {
    std::vector<int>& passed = User().pass_tutor_ids_;
    const size_t before = passed.size();
    // Returns whether the tutorial was new, which the booster loop needs to decide about
    // unlocking.
    const auto pass = [&passed](int tutor) {
        const bool is_new = std::ranges::find(passed, tutor) == passed.end();
        if (is_new) passed.push_back(tutor);
        return is_new;
    };
    // Two measures of the same level: `number` is its place among the main levels and is compared
    // with kLessons, `id` is its ID in the level table and is compared with the boosters' opening
    // levels. At number 15 no entry of kLessons passes, at 16 all of them do.
    const int id = target.static_level()->id(), number = PlayerLists::GetLevelList()->MainLevelNumber(id);
    for (const auto& lesson : kLessons)
        if (number >= lesson.from_level) pass(lesson.tutor);
    for (const auto& booster : kBoosterLessons) {
        // A booster that has no entry or no opening level is skipped. The comparison is strict:
        // with an opening level of ID 120, a target of 120 leaves both tutorials to be played, and
        // a target of 121 marks them. Past this check `prop` can't be null, since `brings` came
        // from it.
        FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(booster.prop);
        const LevelInfo* brings = prop ? prop->GetOpenLevel() : nullptr;
        if (!brings || brings->static_level()->id() >= id) continue;
        // The unlock depends on the first tutorial being new, so a booster whose tutorial was
        // passed before isn't unlocked again.
        if (pass(booster.get)) prop->Unlock();
        pass(booster.use);
    }
    // A city with a predecessor can only be the target if the row reaches past the first city, so
    // the tutorials about moving on are done too.
    const MapInfo* city = target.GetChapterInfo()->GetMapInfo();
    if (city && city->GetPreMap())
        for (const int tutor : {TutorId::kNextMap, TutorId::kDailyTasks}) pass(tutor);
    // The list can only grow in this function, so comparing sizes is enough to avoid a needless
    // save.
    if (passed.size() != before) User().SavePassTutorIds();
}

// Without an account ID or email there is nothing to look up, and the result is null. The applied
// versions are read again just before the lookup, because the table chooses a row with their help.
const LostRecord* Find(const std::string& player) {
    if (player.empty()) return nullptr;
    User().ReadRecoverRecordInfos();
    return LostRecordTbl::SharedLostRecordTbl()->CheckLostRecord(player, User().GetCurVersionNumber(),
                                                                 User().recover_record_infos_);
}

}  // namespace

// With nothing saved, the list in memory stays as it is. Otherwise it is emptied first, so that
// reading twice doesn't depend on what it held before.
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

// True means that a row was found and applied; false leaves everything untouched.
bool Recovery::CheckLostRecord(bool by_email, bool reload) {
    const LostRecord* row = by_email ? FindLostRecordForEmail() : FindLostRecord();
    if (!row) return false;
    RecoverLostRecord(row, reload);
    // The version is noted only after the row has been applied. If it were saved first, an
    // interruption in between would mark the row as used although the player got nothing.
    recover_record_infos_.push_back(row->version());
    SaveRecoverRecordInfos();
    return true;
}

void Recovery::RecoverLostRecord(const LostRecord* row, bool reload) {
    EconomyList& wallet = Wallet();
    // The saved state has to be in memory before the comparisons below, or they would measure the
    // row against outdated values.
    if (reload) {
        wallet.ReadRecordUserEconomy();
        PlayerLists::GetChapterList()->ReadChapterInfo();
        PlayerLists::GetMapList()->ReadMapInfo();
        PlayerLists::GetLevelList()->ReadLevelsInfo();
        PlayerLists::GetLevelList()->ReadLevelsGlobalInfo();
        User().ReadPassTutorIds();
        Player().ReadPlayerInfo(false);
        PlayerLists::GetBaseFoodList()->ReadBaseFoodInfo();
        PlayerLists::GetMachineList()->ReadMachineInfo();
        ChapterWorks().ReadChapterWorkInfo();
    }
    // The larger amount wins, so a row can't make the player poorer: with 500 coins and a row of
    // 800 the wallet is given 800, with 900 it is given 900.
    wallet.RecoverCoin(std::max(wallet.coin(), row->cur_coin()));
    wallet.RecoverGem(std::max(wallet.gem(), row->cur_gem()));
    RecoverLostRecordForLevelProgress(row);
}

void Recovery::RecoverLostRecordForLevelProgress(const LostRecord* row) {
    const bool full = row->is_full_grade();
    ChapterList* chapters = PlayerLists::GetChapterList();
    // May be null. The player then keeps their own level as the measure for everything below, and
    // no tutorials are marked.
    LevelInfo* const target = PlayerLists::GetLevelList()->LastMainLevel(row->level_progress());
    LevelInfo* level = PlayerLists::GetLevelList()->GetCurProgressLevel();
    int exp = 0;
    // Levels are forced only if the player is behind: at ID 40 with a target of 75, the levels are
    // passed up to 75 and `level` becomes the target. At ID 90 nothing is forced, and only the
    // experience of the levels already passed is counted.
    if (level && target && level->static_level()->id() < target->static_level()->id()) {
        level = target;
        exp = chapters->ForcePassTilLevel(level, full);
    } else {
        exp = chapters->GetAllPassLevelsExp();
    }
    exp += PlayerLists::GetBaseFoodList()->ForceFulfilLevelProgressBaseFoodsGrade(level, full);
    exp += PlayerLists::GetMachineList()->ForceFulfilLevelProgressMachinesGrade(level, full);
    // Takes the sum of levels, food and machines, for example 300 + 40 + 25 = 365, so it has to
    // follow all three.
    Player().ForceUpdatePlayerTotalExp(exp);
    ChapterWorks().ForceFinishLevelProgressChaterWorks(level);
    PlayerLists::GetMapList()->CheckMapKeys();
    PlayerLists::GetMapList()->ForceSetUserMapCoin(row->cur_coin());
    if (target) PassLessons(*target);
}
