// Shared by the menus of parties: the board under its awning, the shelves of dishes, and the help.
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

void FitPartyBoard(Node* board, float width = 1136);  // shrinks the board in windows narrower than `width`

// Shows the party's own pictures on the board, outlines the title in the party's colour, and lets the lamps
// of the awning twinkle.
void DressPartyBoard(Node* board, const ActivityInfo& party);
// How dishes stand on the shelves of the layout part "party-levels".
CellGrid PartyGrid(Node* board, int count, int columns);
// Shows how the party is played, and all that it can pay. If the party has one objective and `chapter` isn't
// null, also shows the chapter's levels one by one.
void FillPartyHelp(Node* board, const ActivityInfo& party, const ChapterInfo* chapter);
