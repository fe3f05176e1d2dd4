/*
 * Gathers the figures of a play and sends them as growth reports: at its start and end, for the
 * props left, and for hard levels, experience and event items. The values are built in layers.
 * SelectedLevelValues describes the chosen level and the player, PlayValues adds the play and the
 * player's overall progress, and the start and end reports add their own on top. The report at the
 * end also sends the one on props, which uses just the first layer.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

using namespace ParamId;

// Merging keeps a value that is already present, so on a shared key the earlier layer wins. The
// second map is taken by value because merge moves entries out of it.
void Add(GrowthValues& values, GrowthValues more) { values.merge(more); }

// Results outside the range from success to quit become -1. After a revive the code is 3 higher,
// so that a win with a revive can be told from one without.
int ResultValue(int result, const LevelInfo& level) {
    constexpr int kAfterRevive = 3;
    if (result < kLevelSuccess || result > kLevelQuit) return -1;
    return result + (level.IsCurPlayingRevived() ? kAfterRevive : 0);
}

// Describes how far the player has come overall, which may be a different level from the one being
// played. Parts that don't exist are left out of the map, not sent as 0.
GrowthValues ProgressValues() {
    const MapInfo* city = PlayerLists::GetMapList()->GetCurProgressMap();
    const ChapterInfo* chapter = city ? city->GetCurProgressChapter() : nullptr;
    if (!chapter) return {};
    GrowthValues values{{kProgressChapter, chapter->id()}};
    const LevelInfo* level = chapter->GetProgressLevel();
    if (level) values[kProgressLevel] = level->id();
    // The grade is sent counting from 0, so progress 2 gives 1. A level without any progress has
    // no such grade and sends none.
    if (level && level->progress > 0) values[kProgressGrade] = level->progress - 1;
    return values;
}

// One number for how far a chapter's kitchen is upgraded: the current levels of its machines and
// base foods added up. Without a chapter it is 0.
int KitchenLevels(const ChapterInfo* chapter) {
    if (!chapter) return 0;
    std::vector<MachineInfo*> machines;
    PlayerLists::GetMachineList()->GetChapterMachines(chapter->id(), machines, true);
    int sum = 0;
    for (const MachineInfo* machine : machines) sum += machine->GetCurLv();
    for (const BaseFoodInfo* food : PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(chapter->id()))
        sum += food->GetCurLv();
    return sum;
}

}  // namespace

// Reads the selection from the runtime and not from level_, so apart from the grade it doesn't
// depend on a loaded level. The row is 0 when no level is selected.
GrowthValues GameLevel::SelectedLevelValues() const {
    const LevelInfo* selected = Runtime().GetEnterLevelInfo();
    return {{kChapter, Runtime().select_chapter_id_},
            {ParamId::kLevel, Runtime().enter_level_id_},
            {kGrade, LevelGrade2FeatureParamIndex()},
            {kLevelRow, selected ? selected->id() : 0},
            {kRevenueLabel, GrowthSamples().RevenueLabel()},
            {kNoActivity, !Events().GetProgressActivity(ActivityType::kAny)},
            {kEnergy, Player().GetCurEnergyAnalytiscData()},
            {kLevelsFlow, PlayerLists::GetLevelList()->levels_flow},
            {kVipType, Purchases().GetVipTypeFeatureParamValueIndex()}};
}

// Needs a loaded level, which is dereferenced unchecked. Several flags are sent negated, so a
// replay gives false for kNotReplay. The key is looked up for at least grade 1, since a level that
// was never won has progress 0.
GrowthValues GameLevel::PlayValues(bool offers_revives, bool is_replay) const {
    const LevelInfo& level = *level_info();
    GrowthValues values{{kNotReplay, !is_replay},
                        {kNotActivityLevel, !IsActivityLevel()},
                        {kLevelEntries, PlayerLists::GetLevelList()->enter_num},
                        {kNoRevives, !offers_revives},
                        {kLevelIncome, level.GetLevelIncome(grade())},
                        {kObjectiveKind, GetLevelObjectiveType()},
                        {kObjective, GetLevelObjective()},
                        {kNoKey, !level.IsLevelExsitKey(std::max(level.progress, 1))},
                        {kDifficultyMinus, level.static_level()->difficulty_minu(grade(), 0)}};
    Add(values, SelectedLevelValues());
    Add(values, ProgressValues());
    return values;
}

// Takes the revive offer and the replay mark from the current state, whereas the report at the end
// gets both from its caller. It has no guard of its own, so a level must be loaded.
void GameLevel::ReportStart() const {
    const LevelInfo& level = *level_info();
    GrowthValues values = PlayValues(IsLevelNeedRevive(), level.replay_mark);
    Add(values, {{kPlayerLevel, Player().level()},
                 {kNotCertainLevel, !level.IsCertainLevel(level.progress, true, false)},
                 {kKitchenLevels, KitchenLevels(chapter_info())}});
    Growth().Report(FeatureId::kLevelStart, values);
}

// Does nothing unless a play was entered. The result is handed to the single player list first,
// and then the level report and the props report go out in that order.
void GameLevel::HandleLevelResultFeature(int result, bool offers_revives, bool is_replay) {
    if (!played()) return;
    const LevelInfo& level = *level_info();
    const LevelList& levels = *PlayerLists::GetLevelList();
    const FunctionPropList& props = *PlayerLists::GetFunctionPropList();
    const bool is_won = result == kLevelSuccess;
    PlayerLists::GetSinglePlayerList()->RecordFeatureData(&level, result);

    GrowthValues values = PlayValues(offers_revives, is_replay);
    // Some of these values need care. The order time is sent in hundredths of a second, so an
    // average of 10.5 becomes 1050. The won row is -1 unless a mainline level was won. For a combo
    // objective the turnover of the score takes the place of the combo bonus. The spare parameters
    // are sent as 0.
    Add(values, {{kLevelResult, ResultValue(result, level)},
                 {kLevelPasses, levels.pass_num},
                 {kWinStreak, levels.win_streak},
                 {kGradeFailures, level.cur_grade_failed_num},
                 {kCloseFailures, level.cur_grade_near_miss_num},
                 {kKeyNotPending, !level.key_got_this_play},
                 {kLevelRunValue, level.offered_chest_type},
                 {kLevelChestKind, level.surprise_chest_type},
                 {kTargetsPercent, level.GetTargetsPercent(grade(), false)},
                 {kTargetsMissing, level.GetTargetsPercent(grade(), true)},
                 {kNotCertainLevel, !level.IsCertainLevel(level.progress, false, !is_won)},
                 {kWonLevelRow, is_won && level.IsMainlineLevel() ? level.id() : -1},
                 {kMainProps, props.GetMainPropsLeftNum()},
                 {kReviveProps, props.GetRevivePropsLeftNum()},
                 {kAttribution, GrowthLabels().attribution_label_id_},
                 {kPredictedChurn, User().GetCurPredictionChurnGrowthFeatureParam()},
                 {kPredictedSpend, User().GetCurPredictionSpendGrowthFeatureParam()},
                 {kPlayerValue, User().day_continuous_success_},
                 {kEndlessValue, Endless().level_progress_},
                 {kValidOperations, valid_operations_},
                 {kInvalidOperations, invalid_operations_},
                 {kOperationInterval, GetValidOperationDeltaAvg(0)},
                 {kOrderTime, static_cast<int>(GetUserCurMissionTime() * 100)},
                 {kLevelScore, GetLevelCurProgress()},
                 {kComboBonus, IsLevelObjectiveCombo() ? score_.turnover : score_.combo_bonus},
                 {kComboMax, LevelContent() ? LevelContent()->GetLevelComboMax() : 0},
                 {kNoComboBooster, !Boosters().IsComboSlowly()},
                 {kLevelSpare1, 0},
                 {kLevelSpare2, 0}});
    // Both values belong to the selected chapter, so without one they are missing from the report.
    if (const ChapterInfo* chapter = Runtime().GetSelectChapterInfo())
        Add(values,
            {{kChapterValue, chapter->revive_level_pass_num}, {kMapKeys, chapter->GetMapCurKeyNum()}});
    Growth().Report(FeatureId::kLevelEnd, values);
    HandlePropLeftInfoFeature(result, offers_revives, is_replay);
}

// Has its own test for a play, so it can also be called apart from the level report. The revive
// offer is accepted but not used.
void GameLevel::HandlePropLeftInfoFeature(int result, bool, bool is_replay) {
    if (!played()) return;
    // Pairs each parameter with the prop slot whose stock it carries. The slot numbers have gaps,
    // from 7 to 12 and from 13 to 27, so they are written out and can't be taken from the position
    // in the table.
    constexpr std::pair<int, int> kStocks[] = {
        {kStockOfSlot0, 0},   {kStockOfSlot1, 1},   {kStockOfSlot2, 2},   {kStockOfSlot3, 3},
        {kStockOfSlot4, 4},   {kStockOfSlot5, 5},   {kStockOfSlot6, 6},   {kStockOfSlot7, 7},
        {kStockOfSlot12, 12}, {kStockOfSlot13, 13}, {kStockOfSlot27, 27}, {kStockOfSlot28, 28},
        {kStockOfSlot29, 29}};
    // Starts from the selection alone, so the replay flag and the result, which PlayValues and the
    // level report add elsewhere, are set again here.
    GrowthValues values = SelectedLevelValues();
    Add(values, {{kLevelResult, ResultValue(result, *level_info())},
                 {kNotReplay, !is_replay},
                 {kStockSpare, Wallet().costume_coupon()}});
    for (const auto& [param, slot] : kStocks)
        values[param] = PlayerLists::GetFunctionPropList()->GetPropsLeftNum(slot);
    Growth().Report(FeatureId::kPropsLeft, values);
}

// A separate, short report with just the progress reached and the chapter.
void GameLevel::ReportHardLevel() const {
    Growth().Report(FeatureId::kLevelResult, {{kLevelProgress, GetLevelProgressForParamValue()},
                                              {kChapter, Runtime().select_chapter_id_}});
}

void GameLevel::ReportExp() const {
    // The experience is passed twice, once as a parameter of the report and once as the last
    // argument of the call.
    Growth().Report(FeatureId::kExpGot, {{kExpSource, 0}, {kExp, incomes_.exp}}, true, incomes_.exp);
}

// Sends up to two reports, one for the long collecting event and one for the chef road, each only
// if that event is there and the play earned something for it.
void GameLevel::HandleFeaturActivityCollect() {
    constexpr int kByLevel = 1;
    // The new total is worked out here: progress 12 with 3 added is sent as 3 and 15. This relies
    // on the event's progress not containing the gain yet; otherwise it would be counted twice.
    // The lambda captures nothing, so DoHandleFeaturActivityCollect has to stay static.
    const auto report = [](const ActivityInfo& event, int added) {
        if (added > 0)
            DoHandleFeaturActivityCollect(event.GetActivityID(), kByLevel, added, event.progress() + added);
    };
    const ActivityList& events = Events();
    if (const ActivityInfo* event = events.GetProgressLongCollectActivity())
        report(*event, GetCurActivityGoodsNum(event->GetActivityType()));
    // The amount is the badge count of GetChefRoadBadgeNum, which is 0 for hard levels and levels
    // off the main line, so those send no report.
    if (const ActivityInfo* road = events.GetProgressChefRoadActivity()) report(*road, GetChefRoadBadgeNum());
}

void GameLevel::DoHandleFeaturActivityCollect(int activity, int kind, int added, int progress) {
    Growth().Report(
        FeatureId::kActivityCollect,
        {{kActivity, activity}, {kActivityStage, kind}, {kCollectItem, added}, {kCollectCount, progress}});
}
