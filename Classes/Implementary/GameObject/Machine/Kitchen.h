// What tiles, machines and slots share: the way to each other, to the level and to its tutorials, and the
// small things that all of them show.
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

// What a base food's picture shows: the place in its "ResIds".
enum EPicture { kTile, kCooking, kCooked, kBurnt, kLayer, kCooking2nd, kCooked2nd, kBurnt2nd };

// None for 0, and for what the level doesn't have.
BaseFoodInfo* Food(int id);
MainFoodInfo* Dish(int id);
GameBaseFood* Tile(int food);
GameMachine* Machine(int id);

// Every tap ends here, once: it feeds the idle hint. Answers `acted`.
bool CountTap(bool acted);
void CountTopping();  // for the chapter's works

// --- Helpers act during normal play only: serving by a booster, the rest by a developer's switches.
bool HelpsCooking();
bool HelpsMatching();
bool HelpsServing();
void ShowHelperMark(Node* parent, Vec2 place, float scale);

// --- Tutorials
bool IsWalkthrough();
GameMakingFood* WalkthroughSlot(const GameMachine& machine);  // where its dish is put together, if here
bool IsTaught(const MachineInfo& machine);                    // the walkthrough's dish waits for it
void ReportBurnt(Node* slot);  // the first time a lesson, else the level's rule
void AskMiniTutor(bool& asked);

// --- Looks
void ShowTouchArea(Node* node);                            // to developers
void ShowPicture(ImageView* image, const StaticRes* res);  // hidden without one
ImageView* ImageBeside(const Node* node, const std::string& ending);
void Hop(GameObject* object, float delay = 0);  // "look here first"
void Bounce(GameObject* object, float amount);  // it has taken something
void PlaySound(EAudioId id);
void FitInto(Widget& copy, Vec2 size);  // any size when that is zero

}  // namespace Kitchen
