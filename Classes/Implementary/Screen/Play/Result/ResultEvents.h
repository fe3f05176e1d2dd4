// What a won level has brought beside coins: the row of things collected, and a bar for each event that
// counts levels.
#pragma once

class Node;

// Fills the row of collected things on the result's board.
void ShowCollectedItems(Node* board);
// `flower_before`: the flower master's streak before this level.
void ShowEventProgress(Node* board, int flower_before);
