// A throw on the dice board: it takes a die, moves the player's piece and pays the cell that it comes to, all
// in one write.
#pragma once

class ActivityInfo;

namespace DiceThrow {

bool IsGift(int cell);
void TakeBoard(const ActivityInfo& party);  // its cells, before the first throw
int Throw(const ActivityInfo& party);       // by how many cells; 0: there is no die

}  // namespace DiceThrow
