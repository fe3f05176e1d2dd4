// The level editor: a designer picks a chapter, a level and its grade, changes what the grade asks for, sees
// the orders that come of it, and shares the chapter's levels as JSON. No level is started here; the changes
// last until the game closes, and apply to whoever plays the level.
//
// Choosing a level only shows it: nothing is recomputed or stored before the first change.
#pragma once

#include <deque>
#include <memory>

#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/ViewLogic.h"

class LevelDishes;
class LevelRules;
class LevelTargets;
class ListView;

class EditorLevel final : public ViewLogic {
public:
    explicit EditorLevel(EViewId id);
    ~EditorLevel() override;

    void InitView(Node* root) override;
    void RefreshData() override;
    void Open() override;
    void Close() override;
    void AdjustUI() override;

private:
    // --- The lists of chapters and levels (EditorLevelBrowser.cpp)
    void EnterLevelTbl();
    void ExitLevelTbl();
    void RefreshChaptersTbl(Callback done);
    void RefreshLevelsTbl(Callback done);
    bool RefreshEachChapter(const StaticChapter& chapter, Widget* row);
    void RefreshEachLevel(const StaticLevel& level, Widget* row);
    void RefreshLevelRows();
    void SelectChapter(const StaticChapter& chapter);
    void SelectLevel(const StaticLevel& level, int grade, Callback done = {});
    std::string GetLevelInfoStr(const StaticLevel& level, int grade) const;

    // --- A whole chapter
    static void SharedLevels(const StaticChapter& chapter);
    void WalkChapter();
    void WalkOn(std::deque<StaticGradeLevel> levels);

    // --- The level
    void Change(int recompute, bool deals);
    void RefreshLevelConfig();
    void RefreshFigures();
    void TakePrefabIncome();

    LevelDraft draft_;
    const StaticChapter* chapter_ = nullptr;

    // The layout owns these nodes.
    Widget *levels_panel_ = nullptr, *orders_panel_ = nullptr;
    Node* info_ = nullptr;
    ListView *chapters_ = nullptr, *levels_ = nullptr, *params_ = nullptr;
    std::unique_ptr<LevelRules> rules_;
    std::unique_ptr<LevelTargets> targets_;
    std::unique_ptr<LevelDishes> dishes_;
};
