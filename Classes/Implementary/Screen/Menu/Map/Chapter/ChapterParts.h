// All that the chapter screen is made of.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/CoinLessPanel.h"
#include "Implementary/Screen/Menu/Map/Chapter/KeyPanel.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelDetail.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelSequences.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"
#include "Implementary/Screen/Menu/Map/Chapter/LockPanel.h"
#include "Implementary/Screen/Menu/Map/Chapter/SideButtons.h"
#include "Implementary/Screen/Menu/Map/Chapter/TabMarks.h"
#include "Implementary/Screen/Menu/Map/Chapter/UpgradeDetail.h"
#include "Implementary/Screen/Menu/Map/Chapter/UpgradeTab.h"

// Builds the guard on the cover node and hands each other part the same view, through which the
// parts reach one another. The view must have its pop-ups bound before it makes this struct,
// because the cover is looked up below the store's mask.
struct ChapterParts {
    ChapterParts(GameChapterView& view, Node* cover)
        : guard(cover),
          levels(view),
          level_detail(view),
          sequences(view),
          foods(view, EChapterInfoSubType_BaseFood),
          machines(view, EChapterInfoSubType_Machine),
          upgrade_detail(view),
          marks(view),
          side_buttons(view),
          key_panel(view),
          lock_panel(view),
          coin_less(view) {}

    // A tab other than the machines' gives the foods, the level tab included, so rule that tab out
    // before calling.
    UpgradeTab& upgrades(EChapterInfoSubType tab) {
        return tab == EChapterInfoSubType_Machine ? machines : foods;
    }

    // Members are built in this order and destroyed in reverse, so the guard outlives the parts
    // below it.
    ChapterGuard guard;
    LevelsTab levels;
    LevelDetail level_detail;
    LevelSequences sequences;
    // Two objects of one class, told apart by the tab given to their constructors.
    UpgradeTab foods, machines;
    UpgradeDetail upgrade_detail;
    TabMarks marks;
    SideButtons side_buttons;
    KeyPanel key_panel;
    LockPanel lock_panel;
    CoinLessPanel coin_less;
    bool failed_tutor_shown = false;  // cleared when the level played last wasn't lost
};
