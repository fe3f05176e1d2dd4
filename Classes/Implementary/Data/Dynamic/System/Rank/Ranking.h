// What all rankings share: their state, the simulated opponents and when these are saved, and the standings.
// Each kind says who takes part, for how long, and what its two records hold.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Rank/RankPlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/RankingInfo.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Shared/Tools/TimeLeft.h"

class ActivityInfo;
class RecordFields;

class Ranking : public RuntimeList {
public:
    enum EState : int { kNull, kActive, kStopped, kRewarded };
    using Standings = std::vector<RankingInfo>;
    using Rivals = std::vector<RankPlayerInfo*>;

    void Initialize() override;
    void Clear() override;
    void Tick(float dt) override;

    // --- State
    bool IsRankNull() const { return rank_state_ == kNull; }
    bool IsRankActive() const { return rank_state_ == kActive; }
    bool IsRankStop() const { return rank_state_ == kStopped; }
    bool IsRankReward() const { return rank_state_ == kRewarded; }
    int GetCurActivityID() const { return activity_id_; }
    ActivityInfo* GetCurActivity() const;  // the ranking's event, or else one of its kind in progress
    virtual void RankActive(int activity);
    void RankStop();
    void RankReward();
    virtual void RankDispose();

    // --- Opponents
    RankPlayerInfo* rank_player_info(int id) const;
    RankPlayerInfo* rank_player_info_for_index(int index) const;
    int GetFirstUserScore() const;      // the score of the best opponent
    void CheckRankPlayersTimeRecord();  // lets the opponents catch up after the player's absence
    void CheckForceActive();
    virtual std::string GetActivityEndDate() const = 0;
    std::string GetResumeDate() const;  // now, or the event's end if that is past

    // --- Records. Both are deleted while there is no ranking; a cleared list saves nothing.
    void ReadRankStateInfo();
    void SaveRankStateInfo(bool remove = false);
    void ReadRankPlayersInfo();
    void SaveRankPlayersInfo(bool force);  // without `force` at most once in five seconds
    void CheckNeedSave();

    // --- Standings
    virtual int GetUserScore() const;
    void CheckUserRanking();  // computes the standings again
    bool PostActivityRankingInfos(const std::function<void(bool)>& done = {});
    int GetActivityRankShowNum() const { return rules_.shown; }
    const Standings& GetRankingInfos() const { return ranking_infos_; }
    int GetRankingInfosSize() const { return static_cast<int>(ranking_infos_.size()); }
    const RankingInfo* GetRankingInfo(int index) const { return GetChefRankingInfo(index, false); }
    const RankingInfo* GetChefRankingInfo(int index, bool previous) const;
    const RankingInfo* GetRankingUserInfo() const { return GetRankingInfo(GetRankingUserInfoIndex()); }
    int GetRankingUserInfoIndex() const;
    void ClearRankingInfos() { ranking_infos_.clear(); }
    bool IsUserInRanking() const;
    int user_cur_ranking() const { return user_cur_ranking_; }  // from 1; 0: none
    void SetUserCurRanking(int place);
    bool IsUserTop() const { return user_cur_ranking_ == 1; }
    void HandleFeaturSingleActivityRank(int activity) const;

    // --- What menus have shown, so that they can show the player moving up
    bool IsUserCurRankingDisplayUp() const { return user_cur_ranking_ < shown_ranking_; }
    int GetUserCurRankingDisplayUpNum() const;
    bool IsUserCurRankingDisplayChanged() const { return user_cur_ranking_ != shown_ranking_; }
    void UpdateUserCurRankingDisplay() { shown_ranking_ = user_cur_ranking_; }
    bool IsUserRankChange(bool needs_score) const;
    bool RefreshPrevenientUserRankInfo();
    void RefreshPrevenientRankInfo();  // copies the standings, with the player at their previous place
    void ClearLocalPrevenientRankInfo() { prevenient_user_ = {}; }
    const RankingInfo& GetPrevenientUserRankingInfos() const { return prevenient_user_; }
    int GetPrevenientRankingUserInfoIndex() const;
    void Test_RefreshTestRanklist();  // for developers: as if the player had just climbed to place 21

    // --- Standings of real players. Lines come from the last place to the first.
    void PushRankingInfo(int top_count, int64_t score, int64_t index, int64_t total, const std::string& id,
                         const std::string& name);
    void FilterRankingInfosForUser(int top_count, int window);
    void PostRankingInfosComplete(int total, int64_t below_score);       // fills up with simulated players
    static std::string GetActivityUserPhotoPath(const std::string& id);  // empty if `id` isn't a plain name

protected:
    struct Rules {
        KindSet kinds;
        ERecordId players_record = 0, state_record = 0;
        int first_group = 0, last_group = 0;  // of the rows in RankPlayersTbl that take part
        int top_count = 3, shown = 39;
        int head_weights = -1;  // the pair of kRankGroupWeights to use; -1: that of the rank level
    };
    explicit Ranking(const Rules& rules) : rules_(rules) {}

    virtual int GetLevelAbilityScore() const = 0;
    int LevelScoreByGoods(int fallback) const;
    virtual Rivals Participants() const;
    virtual std::string StartDate() const = 0;
    virtual void Activate(RankPlayerInfo& rival) = 0;
    virtual bool PlayUntil(RankPlayerInfo& rival, const std::string& date, bool after_absence) = 0;
    virtual void StateFields(RecordFields& fields);
    virtual void RivalFields(RecordFields& fields, RankPlayerInfo& rival) = 0;  // fields after its id
    virtual void ReadRival(RecordFields& fields, int position);
    virtual void BeforeSavingRivals() {}
    virtual Standings RivalLines() const;

    void InitializeInfos();
    void RestartRivals();
    static void PlayFields(RecordFields& fields, RankPlayerInfo& rival);
    static void Delete(ERecordId record);

    const Rules rules_;
    std::vector<Ref<RankPlayerInfo>> players_;
    Standings ranking_infos_;
    EState rank_state_ = kNull;
    int activity_id_ = 0;
    int online_user_index_ = -1;

private:
    void Forget();
    void DrawIdentities();
    bool CatchUp(bool after_absence);
    void ComputeStandings();

    int user_cur_ranking_ = 0, shown_ranking_ = 0;
    Standings prevenient_infos_;
    RankingInfo prevenient_user_;
    bool is_initialized_ = false, save_pending_ = false;
    float secs_until_save_ = 0;
    Utils::EachSecond each_second_;
};
