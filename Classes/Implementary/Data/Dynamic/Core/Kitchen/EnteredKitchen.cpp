/*
 * Turns the chapter flags of ChapterList into one answer: which kitchen applies and how far its
 * chapter ids are shifted.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/EnteredKitchen.h"

#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

EnteredKitchen EnteredKitchen::Get() {
    const ChapterList& chapters = *PlayerLists::GetChapterList();
    // A borrowed kitchen wins over the flags below, which are asked in order.
    if (const int offset = chapters.borrowed_kitchen_offset(); offset != 0)
        return {kMainKitchen, offset, chapters.levels_before()};
    if (chapters.is_enter_chapter_party5()) return {kParty5Kitchen};
    if (chapters.is_enter_chapter_party5e()) return {kParty5eKitchen};
    if (chapters.is_enter_chapter_party9()) return {kParty9Kitchen};
    if (chapters.is_enter_chapter_party15()) return {kParty15Kitchen};
    if (chapters.is_enter_chapter_mini()) return {kMiniKitchen};
    // Chapter 7003 is thus looked up as 7003 - 7000 = 3.
    if (chapters.is_enter_chapter_endless()) return {kMainKitchen, 7000};
    if (chapters.is_enter_chapter_zillionaire()) return {kMainKitchen, 5000};
    return {};
}
