// Script lines that lead to the mini games, since nothing in the game does.
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Develop/DevEntries.h"
#include "engine/run/ScriptLines.h"

namespace {

std::string Announce(Session&, const ScriptLine::Words&) {
    return DevEntries::AnnounceMiniKitchen() ? "" : "no mini map has a level";
}

std::string AnnounceEscape(Session&, const ScriptLine::Words&) {
    return OpenEscapePuzzleTip() ? "" : "another pop-up shows";
}

const bool mini_game_lines = ScriptLines::Get().Add({"mini kitchen", "mini kitchen", 0, 0, Announce}) &&
                             ScriptLines::Get().Add({"escape puzzle", "escape puzzle", 0, 0, AnnounceEscape});

}  // namespace
