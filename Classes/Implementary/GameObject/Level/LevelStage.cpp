/*
 * Finds the stage through the view of the current screen. If that view is missing or is no
 * LevelStage, callers get one shared empty stage, so they needn't test for null.
 */
#include "Implementary/GameObject/Level/LevelStage.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"

LevelStage& LevelStage::Current() {
    constexpr EViewId kMiniCookingView = 142;
    static LevelStage empty;
    const bool is_mini = Screens().cur_screen_id() == EGameScreenID_MinCookingGame;
    auto* stage = dynamic_cast<LevelStage*>(
        Views().GetViewNow(is_mini ? kMiniCookingView : Screens().GetCurChapterContentLayoutId()));
    return stage ? *stage : empty;
}
