// The daily work: an easy, a medium and a hard one, one after the other. The daily tasks have taken its place
// on the screen, so it is dealt and stored, but counts no events.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"
#include "Shared/Tools/TimeLeft.h"

class EconomyInfo;
class RecordFields;
class RewardInfo;

class DayWorkList : public StoredList {
public:
    enum EState { kNotStarted, kFirst, kLast = 3, kOver };  // in between: the number of the current work

    DayWorkList();
    void Tick(float dt) override;
    void ReadDayWordInfo();
    void SaveDayWordInfo(bool check_day);  // `check_day`: on a new day, starts a new chain instead
    bool UpdateDayWorkInfo(EDayWorkLogicType kind, int key, int amount);

    // --- The chain
    int state() const { return state_; }
    int cur_work_id() const { return cur_work_id_; }
    bool is_changed() const { return changed_ != 0; }
    void StartDayWork();
    void Reset(int = 0);
    void ActiveDayWork(int state, bool save);
    void ActiveNextDayWork();
    bool CompleteCurDayWork();  // goes on to the next work; the caller pays the reward
    void EndDayWork();
    void ChangeCurDayWork();  // deals another work; the caller takes the price
    void ForceChangeCurDayWork(int id);
    static EconomyInfo* GetChangeWorkEconomy();
    static int GetChangeWorkGemCost();

    bool HasDayWork() const;
    bool IsEndDayWork() const;
    bool IsAllDayWorkComplete() const { return state_ > kLast; }

    // --- Works that the player can do now. State 0 is the current one.
    static bool IsDayWorkNoLimit(const DayWorkInfo* work);
    void GetGradeDayWorkInfo(std::vector<DayWorkInfo*>& out, int state, int excluded_id) const;
    bool IsHasGradeDayWork(int excluded_id, int state) const;
    DayWorkInfo* FindDayWork(int excluded_id) const;  // drawn at random

    // --- The current work
    DayWorkInfo* daywork_info(int id) const { return works_.Find(id); }
    DayWorkInfo* GetCurDayWorkInfo() const { return daywork_info(cur_work_id_); }
    bool IsCurDayWorkComplete() const { return GetCurDayWorkInfo() && progress_ >= Goal(); }
    RewardInfo* GetCurDayWorkRewardInfo() const;  // drawn at each call
    int GetCurDayWorkPercent() const { return Goal() > 0 ? progress_ * 100 / Goal() : 0; }
    int GetCurAllDayWorkPercent() const { return state_ >= kLast ? 100 : 0; }
    std::string GetCurDayWorkProgressStr() const;
    static std::string GetDayWorkPercentStr();

    // --- Until midnight
    static std::string GetCurDayWorkLeftTimeStr();
    static bool IsNearlyCurDayWorkTimeOut() { return Utils::IsLastMinute(Utils::SecondsToMidnight()); }
    static float GetCurDayWorkTimeUpdateDelta() {
        return Utils::SecondsUntilTextChanges(Utils::SecondsToMidnight());
    }

private:
    void Load() override;
    void Forget() override;
    void Fields(RecordFields& fields);
    bool RestartOnAnotherDay();
    int Goal() const;

    IdMap<DayWorkInfo> works_;
    std::string date_;
    int state_ = kNotStarted, cur_work_id_ = 0, progress_ = 0, changed_ = 0;
    Utils::EachSecond ticks_;
};
