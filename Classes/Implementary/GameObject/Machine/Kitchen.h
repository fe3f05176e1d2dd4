// Helpers with which tiles, machines and slots find each other, the level and its tutorials, and show small
// things that all of them need.
#pragma once

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "engine/base/Math.h"

class BaseFoodInfo;
class GameBaseFood;
class GameMachine;
class GameMakingFood;
class GameObject;
class ImageView;
class MachineInfo;
class MainFoodInfo;
class Node;
class StaticRes;
class Widget;

namespace Kitchen {

// What a base food's pictures show, in the order of its "ResIds".
enum EPicture { kTile, kCooking, kCooked, kBurnt, kLayer, kCooking2nd, kCooked2nd, kBurnt2nd };

// Null for 0 and for unknown ids. Tile and Machine find only what the level has.
BaseFoodInfo* Food(int id);
MainFoodInfo* Dish(int id);
GameBaseFood* Tile(int food);
GameMachine* Machine(int id);

// Call it once for each tap, so that idle players get a hint. Returns `acted`.
bool CountTap(bool acted);
void CountTopping();  // for the restaurant's tasks

// --- Helpers act during normal play only. A booster switches on serving; developers can switch on all three.
bool HelpsCooking();
bool HelpsMatching();
bool HelpsServing();
void ShowHelperMark(Node* parent, Vec2 place, float scale);

// --- Tutorials
bool IsWalkthrough();
GameMakingFood* WalkthroughSlot(const GameMachine& machine);  // the slot for the dish being taught, or null
bool IsTaught(const MachineInfo& machine);                    // the walkthrough's dish needs `machine`
void ReportBurnt(Node* slot);  // starts a tutorial the first time, later applies the level's rule
void AskMiniTutor(bool& asked);

// --- Looks
void ShowTouchArea(Node* node);                            // for developers only
void ShowPicture(ImageView* image, const StaticRes* res);  // hides the image if `res` is null
ImageView* ImageBeside(const Node* node, const std::string& ending);
void Hop(GameObject* object, float delay = 0);  // tells the player to tap here first
void Bounce(GameObject* object, float amount);  // shows that `object` has taken something
void PlaySound(EAudioId id);
void FitInto(Widget& copy, Vec2 size);  // a `size` of zero changes nothing

}  // namespace Kitchen
