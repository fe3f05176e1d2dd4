// Look-ups that the conditions, steps and triggers of tutorials share. Every function may return null.
#pragma once

class ActivityInfo;
class FunctionPropInfo;
class GameChapterView;
class MachineInfo;

namespace TutorPlaces {

GameChapterView* ChapterScreen();  // null while it is hidden
FunctionPropInfo* Prop(int id);

// --- The machines of the selected chapter whose upgrades are taught
MachineInfo* StoveToUpgrade();
MachineInfo* PlatesToUpgrade();
MachineInfo* NeededMachine();  // has the cheapest upgrade that the selected level asks for

// --- Events that the player has started, and whose menus exist
ActivityInfo* ChefRoad();
ActivityInfo* AdventureParty();

}  // namespace TutorPlaces
