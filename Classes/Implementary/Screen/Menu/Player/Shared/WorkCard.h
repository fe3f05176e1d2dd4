// The card of a chapter work, the layout part "work-card", and the collecting of its reward.
#pragma once

#include "Core/Callback.h"

class ChapterWorkInfo;
class Node;

struct WorkCardCalls {
    Callback go = {};         // empty: the card has no go button
    Callback paid = {};       // runs when a step's reward has been granted
    Callback collected = {};  // runs once after each `paid`, when the card shows the next step
};

// The card may be filled again, with any work.
void FillWorkCard(Node* card, ChapterWorkInfo& work, const WorkCardCalls& calls);
