// A long goal in steps. A step that is met shows a tip once; collecting its reward moves on to the next.
// ChapterWorkList saves it.
#pragma once

#include <string>

#include "Core/Names/WorkKinds.h"
#include "engine/base/Object.h"

class EconomyInfo;
class RecordFields;
class StaticChapterWork;
class StaticRes;

class ChapterWorkInfo : public Object {
public:
    explicit ChapterWorkInfo(const StaticChapterWork* row) : row_(row) {}
    const StaticChapterWork* static_chapter_work() const { return row_; }
    void Fields(RecordFields& fields);
    void Reset();

    // --- Events. They return whether the work has changed.
    bool CheckKey(EChapterSubType kind, int key) const;
    bool UpdateProgress(EChapterSubType kind, int key, int amount);
    bool ResetProgress(EChapterSubType kind, int key, int amount);  // back to the step that no longer holds
    bool CheckCurProgress();                                        // call it on a new day
    void ForceFulfill();                                            // without rewards

    // --- Steps, from 0
    int step() const { return step_; }  // the number of steps once all are done
    int GetCurIndex() const;            // the last step once all are done
    int GetIndexMax() const;
    bool IsCurIndexMin() const { return step_ == 0; }
    bool IsCurIndexMax() const { return step_ >= GetIndexMax(); }
    bool IsGradeComplte(int steps) const;  // the first `steps` steps are met
    void SetStep(int step) { step_ = step; }

    // --- Progress of the current step
    int GetCurProgress() const { return IsCurIndexMax() ? GetProgressMax() : progress_; }
    int GetProgressMax() const;
    bool IsProgressComplete() const { return GetCurProgress() >= GetProgressMax(); }
    float GetProgressPercent() const;
    std::string GetProgressStr() const;
    void SetProgress(int progress) { progress_ = progress; }

    // --- Tip and reward
    bool has_tip() const { return has_tip_; }
    void TipsComplete();  // call it when the tip was shown; saves
    bool CanGetCurReward() const { return !is_closed_ && !IsCurIndexMax() && IsProgressComplete(); }
    bool GetCurReward();  // goes on to the next step; the caller pays the reward
    EconomyInfo* GetEconomyReward() const;
    bool IsCoinReward() const { return !GetCoinRewardStr().empty(); }
    bool IsGemReward() const { return !GetGemRewardStr().empty(); }
    std::string GetCoinRewardStr() const;
    std::string GetGemRewardStr() const;

    // --- How it looks
    const StaticRes* GetChapterWorkIconRes() const;
    std::string GetName() const;
    std::string GetDescribe() const;

private:
    int ShownProgress() const;

    const StaticChapterWork* row_;
    int step_ = 0, progress_ = 0;
    bool is_closed_ = false;  // fulfilled by force
    bool has_tip_ = false;
};
