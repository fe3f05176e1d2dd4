// A ranking that the player opens in the event's menu, and that then has a time of its own.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

class TimedContest : public Ranking {
public:
    void Clear() override;
    void Tick(float dt) override;
    void RankDispose() override;
    void RankActiveReset(int activity);  // restarts the opponents; rank_opened() stays as it is

    bool rank_opened() const { return rank_opened_; }
    virtual int GetLifeLeftSecs() const = 0;  // the length of a whole contest
    int rank_seconds_left() const;
    std::string GetActivityEndDate() const override;
    bool IsOverRanking() const { return rank_opened_ && rank_seconds_left() <= 0; }
    bool IsNearlyActiveTimeOut() const { return rank_seconds_left() <= 3600; }
    bool show_over_rank() const { return show_over_rank_; }  // the menu has shown the final result
    void SetIsShowOverRank(bool shown);

    // --- The time left: that of the contest once it's opened, before that the event's
    bool IsRunningTimeOut() const;
    std::string GetCurLeftTimeStr() const;
    float GetActivityTimeUpdateDelta() const;

protected:
    using Ranking::Ranking;
    bool Open();  // with fresh opponents; false: no event of its kind is in progress
    virtual void ChooseRivals() {}
    void Activate(RankPlayerInfo& rival) override { rival.Active(start_date_); }
    void RivalFields(RecordFields& fields, RankPlayerInfo& rival) override { PlayFields(fields, rival); }
    void FlagFields(RecordFields& fields);

    std::string start_date_;

private:
    std::string StartDate() const override { return start_date_; }
    bool PlayUntil(RankPlayerInfo& rival, const std::string& date, bool after_absence) override;

    bool rank_opened_ = false, timed_out_ = false, show_over_rank_ = false;
};
