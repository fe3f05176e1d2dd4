// All timed events as the player has them. If several fit a query, it returns the one with the lowest id.
#pragma once

#include <functional>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"
#include "Shared/Tools/TimeLeft.h"

class ActivityList : public RuntimeList {
public:
    using Activities = std::vector<ActivityInfo*>;

    void Initialize() override;
    void Clear() override;
    void Tick(float dt) override;
    // Ends events whose time is over, starts those whose time has come, and updates the rivals' scores.
    void CheckActivityLife();
    void BeginDay();  // lets the events that pop up once a day pop up again
    void CheckActivityNotification();

    // --- Records. A cleared list saves nothing.
    void ReadActivities();
    void SaveActivities();
    void ReadPlayedMainLineSingleParty();
    void SavePlayedMainLineSingleParty();
    static bool ReadDiningCarSingleParty();  // true: the dining car's help is still to be shown
    static void SaveDiningCarSingleParty();

    // --- By kind: ActivityType::kGoods, a family like ActivityKinds::kLongCollects, or ActivityType::kAny
    ActivityInfo* activity(int id) const { return activities_.Find(id); }
    ActivityInfo* GetActivity(KindSet kinds) const;
    Activities GetActivities(KindSet kinds) const;
    ActivityInfo* GetRunningActivity(KindSet kinds) const;
    ActivityInfo* GetRunningActivityForId(int id) const;
    int GetRunningActivityNum() const;
    bool ExistRunningActivity() const;
    ActivityInfo* GetRunningPropLevelsActivity() const { return OpenAndRunning(ActivityType::kPropLevels); }
    ActivityInfo* GetRunningFlowerMasterActivity() const;
    bool HasLife(KindSet kinds, bool started) const;
    bool CanActivityLevelPlay() const;
    void GetActivityRoleIds(std::vector<int>& roles) const;

    // --- Events that count progress now. A view of -1 is any.
    ActivityInfo* GetProgressActivity(KindSet kinds, EViewId view = -1) const;
    Activities GetProgressActivities(KindSet kinds) const;
    ActivityInfo* GetProgressChefRoadActivity(EViewId view = -1) const;  // kChefRoad3 goes first
    ActivityInfo* GetProgressLongCollectActivity() const;
    ActivityInfo* GetProgressGoodsActivityForCollect() const;
    ActivityInfo* GetProgressGoodsActivity(bool goods_only) const;

    // --- Events with a reward due, first those that no longer run
    ActivityInfo* GetCanRewardActivity(KindSet kinds) const;
    Activities GetCanRewardActivities(KindSet kinds) const;

    // --- Sorting, and the HUD's list
    Activities GetPriorityActivities() const;
    void PrepareUIActivities();               // starts the lives of coming big parties, and fetches content
    Activities GetRunningActivities() const;  // only if their content is on the device
    // Appends the coming events, except those similar to one in `list`.
    void GetComingActivityAfterLevels(Activities& list, int levels) const;
    Activities GetUIActivities() const;  // running, then coming
    int GetRunningActivitySortIndex(ActivityInfo* event, bool with_coming) const;
    void ClearActivitySortIndex();
    static void FiltrateActivity(Activities& list);  // drops the first rank contest
    bool ExsitRunningSimilarActivity(const ActivityInfo* event) const;
    Activities GetNewActivities() const;  // by priority, after checking all lives
    // GetNewActivities() in the order in which their menus open: first the parties, in reverse, then the
    // others.
    Activities GetNewRunningActivities() const;
    ActivityInfo* CheckNewRunningActivity() const;
    Activities CheckLifeRunningActivities() const;  // running or new

    // --- Progress from a level
    bool CanAddActivityProgress(KindSet kinds) const;
    bool AddActivityProgress(KindSet kinds, int sub_type, int amount);
    bool AddPartyProgress(ActivityInfo* party, ChapterInfo* chapter, LevelInfo* level);
    // All contests of a kind share one rank level: that of `source`, or else the highest.
    void SynRankChefData(EActivityType kind, const ActivityInfo* source);
    // `flag`: the menu has opened by itself. On purpose the other way round for tennis and the drive-in: true
    // if the player opened the menu. `panel`: the panel shown, in a menu with several.
    static void HandleFeaturActivityMenuPop(EActivityType kind, int id, bool flag, int panel = 0);

    // --- Parties
    ActivityInfo* GetProgressSingleParty() const;
    ActivityInfo* GetPartyOfMap(int map, KindSet kinds = ActivityKinds::kParties) const;
    ActivityInfo* GetChapterParty(const ChapterInfo* chapter) const;
    ActivityInfo* GetRunningChapterParty(const ChapterInfo* chapter) const;
    ActivityInfo* GetLoadingSingleParty() const;  // a party with a screen of its own
    ActivityInfo* GetBigPartyAlive() const;
    ActivityInfo* GetComingBigParty(int hours = ActivityInfo::kBigPartyNoticeHours,
                                    int levels = ActivityInfo::kBigPartyLevels) const;
    Activities GetRunningPartys() const;
    bool ExistRunningPartyAtivities() const { return !GetRunningPartys().empty(); }
    Activities GetAllPartyActivities() const;      // the parties with a content pack
    Activities GetRunningPartyActivities() const;  // those with a content pack whose dates have come

    // --- The party whose level is being played. `extra_chance`: the party is over, and the level is played
    // for a missing piece of its photo.
    void SetCurPlayParty(int id, bool extra_chance);
    bool IsCurPlayParty() const { return cur_play_party_id_ != 0; }
    bool cur_play_party_extra_chance() const { return cur_play_party_extra_chance_; }
    ActivityInfo* GetCurPlayParty(KindSet kinds = ActivityType::kAny) const;
    bool IsCurPlayActivityEnergyParty() const { return GetCurPlayParty(ActivityKinds::kSingleRanks); }
    LevelInfo* GetCurPlayPartyProgressLevel(const ChapterInfo* chapter) const;

    // --- Main-line parties of one kind and week slot take turns until each was played
    Activities GetMainLineSingleParties(const ActivityInfo* others_like) const;  // null: all
    Activities GetMainLineSimilarSingleParties(const ActivityInfo* party) const;
    ActivityInfo* GetNotPlayedMainLineSingleParty(const ActivityInfo* party) const;
    bool ExistPlayedMainLineSingleParty(int id) const;
    bool HasNotPlayedMainLineSingleParty(const ActivityInfo* party) const;
    void AddPlayedMainLineSingleParty(const ActivityInfo* party);
    void RemovePlayedMainLineSingleParty(const ActivityInfo* party);  // and all that take turns with it
    void ResetPlayedMainLineSingleParty();

    // --- Gifts of living events; see ActivityInfo::GetGifts. Sorted, the highest type and id come first.
    Activities GetAliveGiftActivities() const;
    Activities GetAliveLevelsGiftActivities() const;
    std::vector<GiftInfo*> GetAliveActivityGifts(bool bind, bool sort, bool no_chef_road,
                                                 bool not_shown) const;
    std::vector<GiftInfo*> GetAliveLevelsActivityGifts(bool bind, bool sort) const;
    ActivityInfo* GetRunningGiftActivity(int gift_type) const;  // -1: any
    GiftInfo* GetDoubleGemGift() const;
    GiftInfo* GetContinueDoubleGemGift() const;
    // The growth engine decides whether gifts may pop up, on the map ("Normal") and in a level ("Revive").
    // The Handle functions report that a gift has popped up.
    static bool CheckGiftNormalPop();
    static void HandleGiftNormalPop();
    static bool CheckGiftRevivePop();
    static void HandleGiftRevivePop();

private:
    using Test = std::function<bool(ActivityInfo& event)>;
    ActivityInfo* First(KindSet kinds, const Test& test) const;
    Activities All(KindSet kinds, const Test& test) const;
    ActivityInfo* OpenAndRunning(KindSet kinds) const;
    ActivityInfo* FirstInProgress(std::initializer_list<EActivityType> kinds, EViewId view = -1) const;
    GiftInfo* GiftOfType(int gift_type) const;
    void ReadRow(RecordFields& fields, int position);
    void RecoverFromKill();

    IdMap<ActivityInfo> activities_;
    std::vector<int> played_main_line_single_parties_;
    int cur_play_party_id_ = 0;
    bool cur_play_party_extra_chance_ = false;
    Utils::EachSecond each_second_;
};
