// What conditions, steps and triggers of the tutorials all look up. Every function may return null.
#pragma once

class ActivityInfo;
class FunctionPropInfo;
class GameChapterView;
class MachineInfo;

namespace TutorPlaces {

GameChapterView* ChapterScreen();  // only while it shows
FunctionPropInfo* Prop(int id);

// --- The machines of the selected chapter whose upgrades are taught
MachineInfo* StoveToUpgrade();
MachineInfo* PlatesToUpgrade();
MachineInfo* NeededMachine();  // by the level that the player keeps losing

// --- Events that the player has started, and whose menus exist
ActivityInfo* ChefRoad();
ActivityInfo* AdventureParty();

}  // namespace TutorPlaces
