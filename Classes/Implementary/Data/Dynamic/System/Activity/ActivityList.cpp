// The events' lives and records, and what levels add to them.
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(ActivityList)

using namespace ActivityKinds;

namespace {

// ReadRow() takes a date of this length or an empty one and skips rows with any other.
constexpr size_t kDateLength = 13;
constexpr int kFieldsOfEarlyRows = 5;  // rows this short have no id, but stand in the order of the ids
// Rows with fewer fields after the id are still read, but their branch party keys are not checked.
constexpr int kFieldsAfterId = 17;

// The first time that players end the game in the middle of a level, they are only warned.
enum { kNeverKilled, kWarningDue };

}  // namespace

// The order matters: events must exist before their records can be read onto them, and lives are
// brought up to date before RecoverFromKill() takes progress away. Events stopped by the map limit
// are not put in the list, and ReadRow() passes over their rows.
void ActivityList::Initialize() {
    Clear();
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
        if (auto event = Make<ActivityInfo>(row.get()); !event->CheckActivityMapLimit())
            activities_.Put(id, event);
    ReadActivities();
    ReadPlayedMainLineSingleParty();
    ChefRoad().Initialize();
    Lottery().Initialize();
    CheckActivityLife();
    RecoverFromKill();
}

// Runs once a day: at its first start of the game, or at the first return to a game that stayed open
// overnight. Other starts and returns leave the counts of pop-ups as they are.
void ActivityList::BeginDay() {
    for (const auto& [id, event] : activities_)
        // MagicRun keeps the clown's box in day_pop_count.
        if (!event->Is(ActivityType::kMagic)) event->ResetDayPop();
    // With no record yet, none is created just for the day's counts.
    if (!Records().GetStringRecord(RecordId::kActivities).empty()) SaveActivities();
}

void ActivityList::Clear() {
    activities_.Clear();
    played_main_line_single_parties_.clear();
    SetCurPlayParty(0, false);
}

void ActivityList::Tick(float) {
    // Called with every frame's time, which is ignored; the events get their tick only when
    // each_second_ is due.
    if (!each_second_.IsDue()) return;
    for (const auto& [id, event] : activities_) event->Tick();
}

void ActivityList::CheckActivityLife() {
    Settings::Batch batch;
    const Activities events = GetPriorityActivities();
    // Every end is checked before any start, so that an event about to start does not meet one
    // whose time is already over. Both passes use the same list, taken before anything changes.
    for (ActivityInfo* event : events) event->CheckLifeEnd();
    for (ActivityInfo* event : events) event->CheckLifeStart();
    for (Ranking* ranking : AllRankings()) ranking->CheckRankPlayersTimeRecord();
}

// Events may share a reminder's text. The phone keeps one plan for each text: the earliest.
void ActivityList::CheckActivityNotification() {
    std::map<int, int> plans;
    for (const auto& [id, event] : activities_) {
        // All old plans are removed in this loop and new ones are added after it. Adding them here
        // would let a later event with the same text remove the plan just made.
        for (const int text : event->static_activity()->notify_ids())
            if (text != 0) User().RemoveNotification(text);
        const auto [text, seconds] = event->GetNotification();
        if (text == 0) continue;
        // emplace() leaves an existing plan alone, so the next line has to lower it: 3600 seconds
        // followed by 600 for the same text gives 600.
        const auto [plan, is_first] = plans.emplace(text, seconds);
        plan->second = std::min(plan->second, seconds);
    }
    for (const auto& [text, seconds] : plans) User().AddActivityDateNotification(text, seconds);
}

// A player who leaves a level by ending the game from the background loses as if they had quit. A crash costs
// nothing.
void ActivityList::RecoverFromKill() {
    const Activities cut_off = All(kAny, &ActivityInfo::is_taskkiller);
    if (cut_off.empty()) return;
    Settings::Batch batch;
    // Both flags are read before the loop because they are updated after it. Any value but
    // kNeverKilled counts as warned.
    const bool was_warned = User().level_task_killer_ != kNeverKilled,
               on_purpose = User().is_game_normal_end_;
    for (ActivityInfo* event : cut_off) {
        // The mark is cleared even when nothing is lost; otherwise the same ending would be dealt
        // with again at the next start.
        event->SetIsTaskkiller(false);
        if (!was_warned || !on_purpose) continue;
        event->HandleFeatureActivtyKillingProcess();
        event->GiveUpProgress();
    }
    if (was_warned)
        User().UpdateGameNormalEnd(false);
    else if (on_purpose)
        User().UpdateLevelTaskkiller(kWarningDue);
}

// --- Records

void ActivityList::SaveActivities() {
    // An empty list means that no events have been set up, and saving then would replace the
    // player's record with nothing.
    if (activities_.empty()) return;
    const auto write = [](RecordFields& fields, const auto& entry) {
        // Untouched events add no fields. When read back, they simply stay as the table made them.
        if (!entry.second->IsUntouched()) entry.second->Fields(fields.AddInt(entry.first));
    };
    Records().SetStringRecord(RecordId::kActivities,
                              RecordFields::WriteRows(activities_, write, kRowsBySemicolon));
}

void ActivityList::ReadActivities() {
    int position = 0;
    // The position goes up for every row, including those that ReadRow() skips, because early rows
    // find their event by it.
    const auto read = [&](RecordFields& fields) { ReadRow(fields, position++); };
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kActivities), read, kRowsBySemicolon);
}

void ActivityList::ReadRow(RecordFields& fields, int position) {
    // A row of five fields or fewer has no id, so the first row, at position 0, belongs to event
    // 1. Longer rows start with the id, which is taken off here.
    ActivityInfo* event = activity(fields.Left() > kFieldsOfEarlyRows ? fields.NextInt() : position + 1);
    // Reads from a copy of the fields, so that the date is still there for event->Fields() to
    // read.
    const std::string date = RecordFields(fields).NextText();
    if (!event || (!date.empty() && date.size() != kDateLength)) return;
    // Must be counted before event->Fields() uses the fields up.
    const bool is_whole = fields.Left() >= kFieldsAfterId;
    event->Fields(fields);
    if (is_whole) event->CheckBranchPartyLevelKeys();
}

void ActivityList::ReadPlayedMainLineSingleParty() {
    played_main_line_single_parties_.clear();
    Utils::SplitStringToInt(Records().GetStringRecord(RecordId::kPlayedMainLineParty),
                            played_main_line_single_parties_);
}

void ActivityList::SavePlayedMainLineSingleParty() {
    if (activities_.empty()) return;
    Records().SetStringRecord(RecordId::kPlayedMainLineParty,
                              Utils::ToStringFromIntArray(played_main_line_single_parties_));
}

bool ActivityList::ReadDiningCarSingleParty() {
    // True until SaveDiningCarSingleParty() has run once: a missing record counts as a first
    // visit, and the save stores false.
    return Records().GetBoolRecord(RecordId::kDiningCarFirstVisit, true);
}

void ActivityList::SaveDiningCarSingleParty() {
    Records().SetBoolRecord(RecordId::kDiningCarFirstVisit, false);
}

// --- Progress from a level

bool ActivityList::CanAddActivityProgress(KindSet kinds) const {
    return First(kinds, &ActivityInfo::CanAddProgress);
}

bool ActivityList::AddActivityProgress(KindSet kinds, int sub_type, int amount) {
    ActivityInfo* event = GetProgressActivity(kinds);
    // False covers three cases: no event of these kinds is in progress, the sub-type does not
    // match, or the event takes no more.
    return event && event->AddProgress(sub_type, amount, false);
}

bool ActivityList::AddPartyProgress(ActivityInfo* party, ChapterInfo* chapter, LevelInfo* level) {
    if (!party) return false;
    Settings::Batch batch;
    // A level of a sub-chapter does not move the party's main progress; it can only bring a key,
    // further down.
    if (!party->IsBranchPartySubChapter(chapter)) {
        if (!party->CanAddProgress()) {
            // The party takes no more progress, so its rules are told about the extra level, and
            // neither a key nor a save follows.
            EventRules::Of(party->GetActivityType()).OnLevelPastEnd(*party);
            return false;
        }
        party->AddProgress(ActivitySubType::kAny, 1, true);
        if (party->Is(kDiceParty) && chapter && level)
            SinglePhotoZillionaireList::HandleFeaturActivityDiceGet(chapter->id(), level->id(), 0,
                                                                    party->GetZillionaireDiceCount());
    }
    if (party->CanCollectBranchPartyLevelKey(level)) party->CollectBranchPartyLevelKey(level);
    SaveActivities();
    return true;
}

void ActivityList::SynRankChefData(EActivityType kind, const ActivityInfo* source) {
    // Other kinds get an empty list, so nothing is levelled out for them and only the save
    // remains.
    const Activities contests =
        kind == kRankChef || kind == kDrinkMaster ? GetActivities(kind) : Activities();
    int promotions = 0, before = 0;
    for (const ActivityInfo* contest : contests)
        if (contest->rank_promotions() >= promotions)
            promotions = contest->rank_promotions(), before = contest->rank_promotions_before();
    // A given source overrides the search, even if its count is lower. This is how a demotion can
    // reach the other contests.
    if (source) promotions = source->rank_promotions(), before = source->rank_promotions_before();
    for (ActivityInfo* contest : contests) contest->SetRankLevel(promotions, before);
    SaveActivities();
}

// The flag is sent reversed: true becomes 0 and false becomes 1.
void ActivityList::HandleFeaturActivityMenuPop(EActivityType kind, int id, bool flag, int panel) {
    Growth().Report(FeatureId::kActivityPop, {{ParamId::kActivityKind, kind},
                                              {ParamId::kActivity, id},
                                              {ParamId::kOpenedBy, flag ? 0 : 1},
                                              {ParamId::kActivityPanel, panel}});
}
