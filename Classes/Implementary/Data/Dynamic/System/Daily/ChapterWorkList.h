// The chapter works, which the player knows as achievements.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"

class LevelInfo;

class ChapterWorkList : public StoredList {
public:
    using Works = std::vector<ChapterWorkInfo*>;

    ChapterWorkList();
    void ReadChapterWorkInfo();
    void SaveChapterWorkInfo();
    void Reset(int = 0);

    // --- Events
    bool UpdateChapterWorkInfo(EChapterSubType kind, int key, int amount, bool save);  // whether any changed
    void ResetChapterWorkInfo(EChapterSubType kind, int key, int amount);
    void NextDayLogin();
    void CheckLoginDays();  // brings the work that counts days in a row up to date
    // After lost progress was restored: closes the works of the chapters that lie behind this level.
    void ForceFinishLevelProgressChaterWorks(const LevelInfo* level);

    // --- Single works; null if there is no such work
    ChapterWorkInfo* chapter_work_info(int index) const;
    ChapterWorkInfo* GetChapterWorkReward(int id) const;  // if its reward can be collected
    ChapterWorkInfo* GetChapterWorkInfoForKey(EChapterSubType kind, int key) const;
    ChapterWorkInfo* GetCanGetRewardChapterWork() const;
    ChapterWorkInfo* GetCompleteTipsChapterWork() const;
    int GetNewCompleteTipsChapterWorkNums() const;
    bool HasMoreCompleteTipsCjapterWork(int but_id) const;

    // --- As the views list them: the work `first_id`, those with rewards, those under way, those done.
    void GetChapterWorks(int chapter, Works& out) const;  // not sorted
    void GetAllWorks(Works& out, int first_id) const;
    void GetIndexWorks(Works& out, int map, int first_id) const;  // map 0: those of no city
    // The index of the first work with a reward to collect, in the matching list above; -1: none.
    int GetChapterWorkGetRewardIndex(int chapter) const;
    int GetAllWorksGetRewardIndex() const;
    int GetIndexWorksGetRewardIndex(int map) const;
    int GetAllWorksCurProcess(int step) const;  // how many works are beyond this step

    // --- For developers
    void SetWorksPrograss(int step);
    void SetChapterProcessById(int id, int progress);

private:
    void Load() override;
    void Forget() override { works_.clear(); }
    template <class Change>
    bool ChangeAll(Change change, bool save = true);
    template <class Test>
    ChapterWorkInfo* First(Test test) const;

    std::vector<Ref<ChapterWorkInfo>> works_;
};
