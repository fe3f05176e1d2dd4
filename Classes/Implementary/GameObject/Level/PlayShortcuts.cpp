/*
 * Forwards each shortcut to RuntimeManagers or to the open views. Nothing is kept here, so each
 * call asks anew for the present object. The functions that return references dereference without
 * a test, so their managers must exist by then; the two that return pointers leave the null test
 * to the caller.
 */
#include "Implementary/GameObject/Level/PlayShortcuts.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/Level/LevelDataGenerator.h"
#include "Implementary/GameObject/RuntimeManagers.h"

GameLevel& Level() { return *RuntimeManagers::SharedGameLevel(); }
FoodMissionCollection& Orders() { return *RuntimeManagers::SharedFoodMissionCollection(); }
RoleCollection& Guests() { return *RuntimeManagers::SharedRoleCollection(); }
FunctionPropCollection& Boosters() { return *RuntimeManagers::SharedFunctionPropCollection(); }
BaseFoodCollection& BaseFoods() { return *RuntimeManagers::SharedBaseFoodCollection(); }
MachineCollection& Machines() { return *RuntimeManagers::SharedMachineCollection(); }
MakingFoodCollection& Slots() { return *RuntimeManagers::SharedMakingFoodCollection(); }
TutorManager& Tutors() { return *RuntimeManagers::SharedTutorManager(); }
CustomLevelData* LevelContent() { return RuntimeManagers::SharedLevelDataGenerator()->GetCurCustomLevel(); }
GameMenu* Hud() { return Views().GetExistGameMenu(); }
