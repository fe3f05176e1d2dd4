// The steps of the tutorials that show over the home HUD and its menus.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Tutor/TutorMenus.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

namespace {

using enum TutorStep::EFlag;
using namespace TutorMenus;

// --- The HUD

std::function<Hole()> HudButton(const char* name) {
    // The HUD is looked up each time the returned function runs, since the step table is static
    // and may be built before a HUD exists. Without a HUD the node passed on is null.
    return [name] { return Hole::Around(HomeHud() ? HomeHud()->FindWidget(name) : nullptr, 1.8f); };
}

Callback SlideIn(int block) {
    // Only the block's number is kept; the HUD is looked up when the step is prepared, and without
    // one nothing slides in.
    return [block] {
        if (HomeHud()) HomeHud()->MenuUIShowAction(block);
    };
}

Hole LastEnergy() { return Hole::Around(HomeHud() ? HomeHud()->GetLastEnergyItem() : nullptr, 3); }
Hole PiggyEntry() {
    return Hole::Around(HomeHud() ? HomeHud()->GetNeedAniGift(HudTag::kPiggy) : nullptr, 1.8f);
}
Hole TasksEntry() {
    return Hole::Around(HomeHud() ? HomeHud()->GetActionNode(HudTag::kDailyTasks) : nullptr, 1.8f);
}

void OpenTasks() {
    OpenDailyTasks();
    // The HUD is checked again here, as OpenDailyTasks() has run in between.
    if (HomeHud()) HomeHud()->HighlightOffActivityBtn(HudTag::kDailyTasks);
}

// --- Menus

std::function<Hole()> In(Node* (*menu)(std::string_view), const char* path, float grow, float ratio = 0.8f) {
    // The path is kept as a bare pointer, so it must be a string literal or live as long as the
    // step table. The menu's node is found anew at each call: In(InPiggyBank, "Image_end", 2)
    // looks for Image_end each time and gives grow 2 with the default ratio 0.8.
    return [=] { return Hole{.node = menu(path), .grow = grow, .ratio = ratio}; };
}

std::function<Hole()> InParty(PartyPlace place) {
    return [place] { return Hole::Around(InAdventureParty(place), 2.5f); };
}

// The node of the party's host is at his feet.
Hole PartyHost() {
    // Because the node marks the feet and not the whole figure, the hole gets a size of its own
    // and a shift of {0, 180} from there.
    return {.node = InAdventureParty(PartyPlace::Piece), .size = {330, 0}, .shift = {0, 180}, .ratio = 1.3f};
}

Hole EndlessClock() {
    const LevelsEndlessMenuView* menu = Views().GetExistLevelsEndlessMenuView();
    // The clock exists only with its menu. Step 65 lacks kNeedsTarget, so when the clock isn't
    // found after all the looks, the tip is still shown and the tutorial isn't ended.
    return {.node = menu ? menu->time_box() : nullptr, .grow = 1.4f, .ratio = 0.5f};
}

void OpenCake() {
    // The cake is unlocked before its menu opens, so the menu finds it unlocked already.
    Player().UnlockCake();
    OpenCakeMenu();
}

TutorStep::Words FinishedWork() {
    const ChapterWorkInfo* work = ChapterWorks().GetCanGetRewardChapterWork();
    // The work is asked for again here, not carried over from the condition that let the tutorial
    // start. If no reward is waiting by now, the name is left empty.
    return {work ? work->GetName() : ""};
}

TutorStep::Words PiggyMark() { return {Player().GetCurPiggyProgressSignStr()}; }

TutorStep::Words CostOfTurn() {
    // The cost is read when the words are made, so the text follows the list's current value and
    // not a number fixed in the table.
    return {std::to_string(PlayerLists::GetPokeBallList()->GetVoucherCostNum(0))};
}

Hole VoucherMachine() {
    return {.node = InVoucherMachine("Panel_machine_spine"), .size = {360, 0}, .ratio = 1.35f};
}

// A long action has to call go_on on every path, because TutorManager::Act() doesn't advance by
// itself after one. Step 73 also has kPays: the tutorial is stored as passed just before this
// runs, in the same settings batch, so the gift can't come twice.
void GiveVouchers(const Callback& go_on) {
    constexpr int kGift = 300;
    FunctionPropInfo* vouchers = TutorPlaces::Prop(BoosterId::kBronzeVoucher);
    // With no such prop there is nothing to give, but the tutorial must still move on.
    if (!vouchers) return go_on();
    // The vouchers are added before the tips are shown, so the player has them even if the game
    // ends before `arrived` is called.
    vouchers->AddProp(kGift);
    // go_on is copied, since the reference may be dead by the time the tips are over. The machine
    // is refreshed first, so the next step finds it with the new stock.
    const Callback arrived = [go_on] {
        RefreshVoucherMachine();
        go_on();
    };
    EconomyManager::GetPropRewardTips(BoosterId::kBronzeVoucher, kGift, arrived, nullptr);
}

// The tutorials of both season passes begin with this step.
TutorStep RoadIntro(int step) { return {.step = step, .text = 20102, .flags = kNoSkip, .delay = 0.5f}; }

TutorStep RoadReward(int step) {
    // The reward is looked up again at the tap and its own button is pressed, so taking it goes
    // the usual way. If the button is missing or isn't a Widget, nothing is pressed and the
    // tutorial still goes on.
    const auto take = [] {
        if (auto* button = dynamic_cast<Widget*>(TutorSteps::Below(FirstChefRoadReward(), "Image_receive")))
            button->Press();
    };
    return {.step = step,
            .text = 20103,
            .hole = [] { return Hole::Around(FirstChefRoadReward(), 2); },
            .flags = kNoSkip,
            .action = take,
            .delay = 0.5f};
}

// The action may be empty: step 53 passes {} and just goes on, while step 79 scrolls the road to
// its end.
TutorStep RoadProgress(int step, Callback action) {
    return {.step = step,
            .text = 20104,
            .hole = In(InChefRoad, "Image_process", 1),
            .flags = kNoSkip,
            .action = std::move(action),
            .delay = 0.5f};
}

}  // namespace

// The table is static because the span points into it and TutorManager keeps references to a step
// through delays and answers. Steps 45 and 49 have kNeedsTarget: if their node never appears, the
// tutorial ends and counts as passed. Step 49 gives an empty hole while a menu is shown, so it
// waits for the menu to go. Steps 30 and 73 have kPays and are stored before their action. Step 74
// lets touches through to the real button, and its long action decides when to go on.
std::span<const TutorStep> TutorSteps::InMenus() {
    // clang-format off
    static const TutorStep kSteps[] = {
        {.step = 28, .text = 20026, .hole = LastEnergy, .flags = kNoHand | kCookPoints},
        {.step = 45, .text = 20040, .hole = TasksEntry, .flags = kNoSkip | kNeedsTarget, .action = OpenTasks, .delay = 0.5f},
        {.step = 57, .text = 600104, .hole = HudButton("Image_guild"), .flags = kNoSkip, .delay = 0.5f},
        {.step = 60, .text = 20046, .hole = HudButton("Image_dress"), .flags = kNoSkip, .action = [] { OpenWardrobe(); }, .delay = 0.5f},
        {.step = 65, .text = 20048, .hole = EndlessClock, .flags = kNoSkip, .delay = 0.5f},

        // The cake
        {.step = 29, .text = 20027, .hole = [] { return Hole::Around(CakeInShop(), 1.4f); }, .action = OpenCake, .delay = 0.6f},
        {.step = 30, .text = 20028, .hole = [] { return Hole::Around(CakeButton(), 1.3f); }, .flags = kPays,
         .action = TakeCake, .delay = 1.2f},

        // The piggy bank
        {.step = 43, .text = 20037, .prepare = SlideIn(HudBlock::kGifts), .hole = PiggyEntry, .action = [] { OpenPiggyBank(true); }, .delay = 0.5f},
        {.step = 66, .text = 20049, .prepare = SlideIn(HudBlock::kGifts), .hole = PiggyEntry, .action = [] { OpenPiggyBank(true); }, .delay = 0.5f},
        {.step = 67, .text = 20050, .hole = In(InPiggyBank, "Image_end", 2), .flags = kNoHand, .delay = 0.5f},
        {.step = 68, .text = 20051, .words = PiggyMark, .hole = In(InPiggyBank, "Image_sign", 1.6f), .flags = kNoHand, .delay = 0.5f},
        {.step = 69, .text = 20052, .hole = In(InPiggyBank, "Image_cur_gem", 1.4f), .flags = kNoHand, .delay = 0.5f},

        // The diary
        {.step = 38, .text = 20025, .words = FinishedWork, .hole = HudButton("Image_objective")},
        {.step = 49, .text = 20044,
         .hole = [] { return CurrentScreen()->IsCurUIShow() ? Hole{} : HudButton("Image_objective")(); },
         .flags = kNeedsTarget, .action = [] { OpenDiary(kDiaryPhotos, true); }},
        {.tutor = TutorId::kDiaryPhoto, .text = 700088, .prepare = [] { OpenDiary(kDiaryPhotos, true); },
         .hole = [] { return Hole::Around(FirstPhoto(), 1.3f); }, .delay = 0.5f},

        // The voucher machine
        {.step = 70, .text = 20220, .hole = HudButton("Image_poke_ball"), .action = [] { OpenVoucherMachine(); }, .delay = 0.9f},
        {.step = 71, .text = 20221, .words = CostOfTurn, .hole = In(InVoucherMachine, "Image_voucher_bg", 1.45f, 0.45f),
         .flags = kNoHand, .delay = 0.2f},
        {.step = 72, .text = 20222, .hole = VoucherMachine, .flags = kNoHand, .delay = 0.2f},
        {.step = 73, .text = 20223, .flags = kPays, .long_action = GiveVouchers, .delay = 0.2f},
        {.step = 74, .hole = [] { return Hole::ShapeOf(InVoucherMachine("Button_execute")); }, .flags = kLetsThrough,
         .long_action = DrawFromVoucherMachine, .delay = 0.2f},
        {.step = 75, .text = 20224, .delay = 0.5f},

        // Events
        RoadIntro(51),
        RoadReward(52),
        RoadProgress(53, {}),
        RoadIntro(77),
        RoadReward(78),
        RoadProgress(79, ScrollChefRoadToEnd),
        {.step = 80, .text = 20114, .hole = [] { return Hole::ShapeOf(ChefRoadBox()); },
         .flags = kNoHand | kNoSkip, .delay = 0.5f},
        {.step = 61, .text = 20217, .hole = PartyHost, .flags = kNoSkip, .delay = 0.5f},
        {.step = 62, .text = 20218, .hole = InParty(PartyPlace::Cell), .flags = kNoSkip, .delay = 0.5f},
        {.step = 63, .text = 20219, .hole = InParty(PartyPlace::NextReward), .flags = kNoSkip, .delay = 0.5f}};
    // clang-format on
    return kSteps;
}
