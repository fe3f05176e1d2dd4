// A developer's helper: fills up plates to the dishes that guests are waiting for.
#pragma once

class GameMachine;

namespace PlateHelper {

bool CompleteDishes(GameMachine& machine);  // true when it added something

}  // namespace PlateHelper
