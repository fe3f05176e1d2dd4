// A throw on the dice board: it takes a die, moves the player's piece and pays the cell that it comes to, all
// in one write.
#pragma once

class ActivityInfo;

namespace DiceThrow {

bool IsGift(int cell);
void TakeBoard(const ActivityInfo& party);  // fills the board's cells before the first throw
int Throw(const ActivityInfo& party);       // returns how many cells the piece moves; 0: there is no die

}  // namespace DiceThrow
