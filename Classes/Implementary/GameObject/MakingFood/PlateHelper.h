// The developer's helper that completes plates towards the dishes that guests are waiting for.
#pragma once

class GameMachine;

namespace PlateHelper {

bool CompleteDishes(GameMachine& machine);  // true when it added something

}  // namespace PlateHelper
