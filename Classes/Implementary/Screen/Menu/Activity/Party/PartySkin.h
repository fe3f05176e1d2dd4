// What the two parties on boards share: the board under its awning, the shelves of dishes, and the help.
#pragma once

#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/View/StagedFills.h"

inline const EventPanel kPartyBoard{.title = "Node_board/Image_title/Text_title",
                                    .time = "Node_board/Image_time/Text_time",
                                    .close = "Node_board/Image_close"};
inline const EventPanel kPartyHelp{.title = "Node_board/Image_title/Text_title",
                                   .time = "Node_board/Image_time/Text_time",
                                   .play = "Node_board/Button_start",
                                   .close = "Node_board/Image_close",
                                   .time_out = EventPanel::Closes};

void FitPartyBoard(Node* board, float width = 1136);  // smaller in windows that are narrower

// In the party's colours; the lamps of the awning twinkle.
void DressPartyBoard(Node* board, const ActivityInfo& party);
// Dishes on the shelves of the part "party-levels".
CellGrid PartyGrid(Node* board, int count, int columns);
// How the party is played, and all that it can pay. Without a chapter its levels aren't pictured one by one.
void FillPartyHelp(Node* board, const ActivityInfo& party, const ChapterInfo* chapter);
