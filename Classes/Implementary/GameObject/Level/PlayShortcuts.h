// Shortcuts to the running level, its parts and its HUD. Include a class's own header to call its functions.
#pragma once

class GameLevel& Level();
class FoodMissionCollection& Orders();
class RoleCollection& Guests();
class FunctionPropCollection& Boosters();
class BaseFoodCollection& BaseFoods();
class MachineCollection& Machines();
class MakingFoodCollection& Slots();
class TutorManager& Tutors();
class CustomLevelData* LevelContent();  // null before the first level
class GameMenu* Hud();                  // null while its view isn't open
