/*
 * Keeps one GameDecoration for each decoration of the selected chapter. InitGameDecorations only
 * creates them empty; they have no info until InitDecoration gives them an id and a panel, so
 * lookups by id skip those that are still empty. DecorationsClear and ClearGameDecorations differ
 * in that the first keeps the objects for new panels.
 */
#include "Implementary/GameObject/Decoration/DecorationCollection.h"

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DecorationCollection)

bool DecorationCollection::InitGameDecorations() {
    // The new decorations are appended, so a second call without ClearGameDecorations between
    // would double the list.
    const int count = PlayerLists::GetDecorateList()->GetChapterDecorationsNum(Runtime().select_chapter_id_);
    for (int i = 0; i < count; ++i) decorations_.push_back(GameDecoration::Create());
    return true;
}

void DecorationCollection::DecorationsClear() {
    for (const auto& decoration : decorations_) decoration->Clear();
}

void DecorationCollection::UpdateRecommendFlag() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // Without a selected chapter, -1 stands for no recommendation, and the loop takes the mark off
    // the decorations.
    const int recommended = chapter ? chapter->GetNeedLevelUpDecorateIndex() : -1;
    for (const auto& decoration : decorations_)
        if (const DecorateInfo* info = decoration->decorate_info())
            decoration->SetRecommendVisible(info->static_decorate()->index() == recommended);
}

GameDecoration* DecorationCollection::game_decoration(int id) const {
    for (const auto& decoration : decorations_)
        if (decoration->decorate_info() && decoration->decorate_info()->id() == id) return decoration;
    return nullptr;
}

GameDecoration* DecorationCollection::game_decoration_for_index(int index) const {
    // The index is a place in the list, not a decoration's id. The signed size lets a negative
    // index fail the test properly.
    if (index >= 0 && index < std::ssize(decorations_)) return decorations_[index];
    LogFault("game_decoration_for_index: asked for decoration %d of %zu", index, decorations_.size());
    return nullptr;
}
