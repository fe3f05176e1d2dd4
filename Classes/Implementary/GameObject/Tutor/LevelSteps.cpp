// The steps of the tutorials that show over a level.
#include "Core/Names/TextIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/GameItemEntry.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Widget.h"

namespace {

using enum TutorStep::EFlag;
using TutorSteps::Below;

// Null while there is no HUD, so a step's hole can be asked for at any time.
Node* OnHud(std::string_view path) { return Hud() ? Below(Hud()->strip(), path) : nullptr; }

Hole GoalIcon() { return Hole::Around(OnHud("Image_objective_icon"), 2.4f); }
Hole RuleIcon() { return Hole::Around(OnHud("Image_condition"), 1.8f); }

// The signs of the HUD are wide and flat.
Hole Sign(std::string_view path, float width, float right) {
    // The height is left at 0 and the shape comes from the ratio. Width times ratio is 110 for
    // every sign: a width of 400 gives 0.275, one of 210 about 0.52. The division is exact because
    // `width` is a float; with an int, 110 / 400 would be 0.
    Hole hole = Hole::Sized(OnHud(path), {width, 0}, {right, 0});
    hole.ratio = 110 / width;
    return hole;
}
Hole GoalSign() { return Sign("Node_objective", 400, -24); }
Hole LimitSign() { return Sign("Node_limit", 210, 0); }
Hole ComboSign() { return Sign("Node_combo", 260, -58); }

Hole FirstOrder() {
    const GameFoodMission* order = Orders().GetOnePosMission();
    Hole hole = Hole::Around(order ? order->GetMissionBoard() : nullptr, 1.4f);
    // Replaces the ratio that Hole::Around() left, so the hole has the same ratio whatever the
    // shape of the order's board.
    hole.ratio = 1;
    return hole;
}

// --- Food

Hole On(const GameObject* object, float grow) {
    // A missing object becomes a null node here, so the hole functions below need no checks of
    // their own.
    return Hole::Around(object ? object->node() : nullptr, grow);
}

Hole ReadyDish() { return On(Slots().GetProductMakingFood(0), 1.5f); }

// Looks the slot up again and does not reuse what ReadyDish() found, as the dish may be gone
// between the showing of the hole and the tap. With no dish left nothing happens.
void ServeReadyDish() {
    if (GameMakingFood* slot = Slots().GetProductMakingFood(0)) slot->TouchFood();
}

// Prefers the second finished dish, index 1, so that the first can still be served. With one dish,
// that one is thrown away; with none, the result is null.
GameMakingFood* UnwantedDish() {
    GameMakingFood* second = Slots().GetProductMakingFood(1);
    return second ? second : Slots().GetProductMakingFood(0);
}

// The number of taps is a setting of the user, so the words are made when asked for and not fixed
// in the table.
TutorStep::Words TapsToThrowAway() {
    constexpr EStringId kTwoTaps = 20214, kThreeTaps = 20215;
    return {Texts().str(User().throws_away_by_three_taps_ ? kThreeTaps : kTwoTaps)};
}

// Calls the double tap directly, whether the user's setting asks for two taps or three; that
// setting changes just the words.
void ThrowAway(GameMakingFood* slot) {
    if (slot) slot->DoubleTouchFood();
}

// --- Boosters and revives

void Use(GameFunctionProp* booster) {
    // Hands the booster its own widget, as its touch listener expects a touched node.
    if (booster) booster->HandleMomentPropTouchListener(booster->widget_node());
}

// Asks for a menu that already exists. Without one the result is null, which both the hole and the
// action of Revive() accept.
Widget* ReviveButton() {
    const GamePropMenu* menu = Views().GetExistGamePropMenu();
    return menu ? menu->GetStockReviveButton() : nullptr;
}

// Builds the steps that differ in number, text and flags alone. kLeaves is added to whatever is
// passed, so a caller that passes 0 still gets a step with kLeaves. The lambdas capture nothing
// and find the button anew at each call.
TutorStep Revive(int step, EStringId text, int flags) {
    return {.step = step,
            .text = text,
            .hole =
                [] {
                    Hole hole = Hole::Around(ReviveButton(), 1.35f);
                    hole.ratio = 0.55f;
                    return hole;
                },
            .flags = flags | kLeaves,
            .action =
                [] {
                    if (Widget* button = ReviveButton()) button->Press();
                }};
}

TutorStep::Words WhatWouldHelp() {
    // Every type other than kBaseFood is worded as a machine.
    const bool is_food = PlayerLists::GetLevelList()->GetRecommendObj().type == GameItemEntry::kBaseFood;
    return {Texts().str(is_food ? TextId::kIngredient : TextId::kMachine)};
}

Hole ComboOfResult() {
    const GameResult* result = Views().GetExistGameResult();
    Node* line = result ? Below(result->editor_root(), "Node_detail/Text_combo") : nullptr;
    // The size is set by hand and not taken from the node: 540 wide with a ratio of 0.13, about 70
    // high. Before the result screen exists the node is null.
    return {.node = line, .size = {540, 0}, .ratio = 0.13f};
}

}  // namespace

// The table is a function-local static, built at the first call, so the returned span stays valid
// afterwards. Because it is built once, entries hold functions that look up dishes, boosters and
// menus when called; a pointer stored here would outlive its object. Rows are grouped by theme,
// not sorted by number (step 9 is followed by 54), so a position in the table says nothing about a
// step. The last rows are named by `tutor` and have no step number.
std::span<const TutorStep> TutorSteps::InLevels() {
    // For steps that explain something and ask for no tap on a target. Rows with plain kNoHand
    // differ from these in lacking kNoSkip.
    constexpr int kTells = kNoHand | kNoSkip;
    // clang-format off
    static const TutorStep kSteps[] = {
        {.step = 0, .text = 20000},

        // Combos
        {.step = 1, .text = 20001, .china_text = 30383, .delay = 1},
        {.step = 2, .text = 20002, .china_text = 30384, .hole = ReadyDish, .flags = kNoSkip, .action = ServeReadyDish},
        {.step = 3, .text = 30385, .hole = ComboSign, .flags = kTells},
        {.step = 4, .text = 20003, .china_text = 30386, .hole = ReadyDish, .flags = kNoSkip, .action = ServeReadyDish},
        {.step = 5, .text = 20004, .china_text = 30387, .hole = ReadyDish, .flags = kNoSkip, .action = ServeReadyDish},
        {.step = 6, .text = 20005, .china_text = 30388, .hole = ComboSign, .flags = kTells},

        // Burnt food, and the bin
        {.step = 9, .text = 20007, .words = TapsToThrowAway, .hole = [] { return On(Slots().GetScorchedMakingFood(), 1.6f); },
         .flags = kNoSkip | kCookPoints | kThrowsAway, .action = [] { ThrowAway(Slots().GetScorchedMakingFood()); }},
        {.step = 54, .text = 20108, .words = TapsToThrowAway, .hole = [] { return On(UnwantedDish(), 1.6f); },
         .flags = kNoSkip | kThrowsAway, .action = [] { ThrowAway(UnwantedDish()); }},
        {.step = 55, .text = 20109, .hole = [] { return Hole::Sized(LevelStage::Current().trash_node(), {220, 220}); },
         .flags = kNoSkip},

        // Goals, limits and rules
        {.step = 18, .text = 20015, .china_text = 30400, .hole = GoalIcon, .flags = kNoHand, .delay = 0.5f},
        {.step = 19, .text = 20016, .china_text = 30401, .hole = FirstOrder, .flags = kNoHand},
        {.step = 20, .text = 20011, .hole = LimitSign, .flags = kNoHand},
        {.step = 21, .text = 20012, .hole = RuleIcon, .flags = kNoHand},
        {.step = 22, .text = 20013, .china_text = 30413, .hole = RuleIcon, .flags = kNoHand},
        {.step = 23, .text = 20014, .china_text = 30411, .hole = RuleIcon, .flags = kTells},
        {.step = 24, .text = 30412, .flags = kTells},
        {.step = 46, .text = 20041},
        {.step = 47, .text = 20042, .hole = GoalSign, .flags = kNoHand},
        {.step = 48, .text = 20043, .hole = RuleIcon, .flags = kNoHand},

        // Cake and candy
        {.step = 31, .text = 20029, .hole = FirstOrder, .flags = kTells, .delay = 0.5f},
        {.step = 32, .text = 20030, .hole = [] { return On(Boosters().GetCakeProp(), 1.5f); },
         .flags = kNoSkip | kPays, .action = [] { Use(Boosters().GetCakeProp()); }, .delay = 0.5f},
        {.step = 34, .text = 20032, .hole = [] { return On(Boosters().GetSugarProp(), 1.5f); },
         .flags = kNoSkip | kNeedsTarget, .action = [] { Use(Boosters().GetSugarProp()); }, .delay = 0.5f},

        // The end of a play
        {.step = 10, .text = 20008, .words = WhatWouldHelp, .hole = GoalSign, .flags = kNoHand | kNeedsTarget, .delay = 0.5f},
        Revive(25, 20024, kCookPoints),
        Revive(40, 20022, 0),
        Revive(41, 20023, kCookPoints),
        {.step = 81, .text = 20113, .hole = [] { return Sign("Image_end", 260, 0); },
         .flags = kNoSkip | kLeaves, .action = [] { if (Hud()) Hud()->DoLevelEnd(); }},

        // With the stores of China
        {.step = 58, .text = 30389, .hole = ComboOfResult, .flags = kTells | kNeedsTarget},
        {.tutor = TutorId::kChinaObjective, .text = 30379, .hole = GoalSign, .flags = kNoHand},
        {.tutor = TutorId::kChinaLimit, .text = 30382, .hole = LimitSign, .flags = kTells},
        {.tutor = TutorId::kChinaPatience, .text = 30390, .hole = FirstOrder, .flags = kTells},
        {.tutor = TutorId::kChinaSecondObjective, .text = 30397, .hole = GoalSign, .flags = kTells},
        {.tutor = TutorId::kChinaTime, .text = 30398, .hole = LimitSign, .flags = kNoHand},
        {.tutor = TutorId::kChinaLateObjective, .text = 20111, .hole = GoalIcon, .flags = kTells}};
    // clang-format on
    return kSteps;
}
