// Nothing in the game leads players to its mini games, so a script does.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "engine/run/ScriptLines.h"

namespace {

std::string Announce(Session&, const ScriptLine::Words&) {
    const MapInfo* map = PlayerLists::GetMapList()->GetOneMiniMap();
    const ChapterInfo* chapter = map ? map->GetChapter(0) : nullptr;
    LevelInfo* level = chapter ? chapter->GetLevel(0) : nullptr;
    if (!level) return "no mini map has a level";
    const auto start = [level] {
        level->Reset();
        level->LevelOpen();
        level->LevelUnlock();
        Runtime().SelectLevel(level);
        Runtime().GoToMiniLevel();
    };
    return OpenMinigameTip(kMiniCookingTip, true, start) ? "" : "another pop-up shows";
}

std::string AnnounceEscape(Session&, const ScriptLine::Words&) {
    return OpenEscapePuzzleTip() ? "" : "another pop-up shows";
}

const bool mini_game_lines = ScriptLines::Get().Add({"mini kitchen", "mini kitchen", 0, 0, Announce}) &&
                             ScriptLines::Get().Add({"escape puzzle", "escape puzzle", 0, 0, AnnounceEscape});

}  // namespace
