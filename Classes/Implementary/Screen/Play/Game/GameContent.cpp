/*
 * Prepares a chapter's kitchen layout for play and carries it through the life of a level.
 * InitView binds the lanes of orders and guests, fits the boards to the window and starts the
 * moving backdrop. RefreshData then clears the scene and leaves both lanes hidden until GameStart
 * or GameReplay shows them. Newly unlocked foods and machines are revealed one after another by
 * timers on the layout root. Dispose releases the coins, the guests and the cached skeletons.
 */
#include "Implementary/Screen/Play/Game/GameContent.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/KitchenBinding.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/SpineCache.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/layout/Layout.h"
#include "engine/render/Sprite.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(GameContent)

namespace {

// Figures that move behind the guests of some chapters.
struct Backdrop {
    // A chapter may stand in several rows, and each matching row adds a figure: chapter 86 gets
    // two.
    std::vector<int> chapters;
    int ani_id;
    const char* parent;
    Vec2 place;
    // With `drift_secs` at 0 the figure stays at `place`. Otherwise it moves to `drift_to_x` at
    // the same height, jumps back and rests there. The first figure of chapter 86 goes from 2000
    // to -200 in 60 seconds, then waits 6 seconds at 2000 before it sets off again.
    float drift_to_x = 0, drift_secs = 0, rest_secs = 0;
};
const Backdrop kBackdrops[] = {{{3062, 8062}, 29000, "Image_bg", {790, 219.5f}},
                               {{3063, 8063}, 29001, "Image_bg", {790, 25}},
                               {{3070, 8070}, 29003, "Image_bg_0", {790, 200}},
                               {{3090, 8090}, 29006, "Image_bg_0", {790, 200}},
                               {{86}, 29004, "Image_bg_0", {2000, 140}, -200, 60, 6},
                               {{86}, 29005, "Image_bg_0", {2600, 150}, -300, 66}};

}  // namespace

void GameContent::ShowLanes(bool shown) {
    SetShown(missions_.node, shown);
    SetShown(guests_.node, shown);
}

// --- The layout

void GameContent::InitView(Node* root) {
    constexpr int kCoinTimeline = 14, kAboveGuests = 1000;
    layout_root_ = root;
    Bind(root, {{"Node_content", content_node_}, {"Image_end", end_image_}});
    missions_.BindCounter(GetChild<Node>(root, "Node_mission"), -10);
    guests_.BindCounter(GetChild<Node>(root, "Node_guest"), 0);
    // Changes the pattern itself, so it is done here, before the level starts asking for boards.
    FitBoardTemplate();
    FitBoardsToRoom();
    InitAniSpineTrash();
    for (int i = 0; i < kMissionPositions; ++i) {
        if (guests_.places[i]) guests_.places[i]->SetOrder(kAboveGuests);
        Node* coin = GetChild<Node>(content_node_, "Node_reward/FileNode_coin" + std::to_string(i + 1));
        Lane::Shift(coin, i);
        reward_coins_[i].InitEditorAni(coin, kCoinTimeline);
    }
    Guests().InitAllGuestsAni();
    PlayBgAni();
}

// Makes room for the bar at the right edge. On a board 200 wide the bar goes to 174 and the dishes
// to 90, 10 left of the middle. Call it once per layout: the dishes shrink from their present
// size, so a second call would leave 81 percent instead of 90. Parts that a chapter's layout lacks
// are skipped.
void GameContent::FitBoardTemplate() {
    constexpr float kBarFromRight = 26, kBarRoom = 20, kDishShare = 0.9f;
    ImageView* board = GetChild<ImageView>(missions_.pattern, "Image_mission");
    if (!board) return;
    const Vec2 size = board->Size();
    if (Node* bar = GetChild<Node>(board, "Image_bar")) bar->SetPosition(size.x - kBarFromRight, size.y / 2);
    for (const char* number : {"1", "2", "3"}) {
        Node* dish = GetChild<Node>(board, std::string("Panel_food") + number);
        if (dish) dish->SetSize(dish->Size() * kDishShare);
        for (Node* part : {dish, GetChild<Node>(board, std::string("Image_right") + number)})
            if (part) part->SetX((size.x - kBarRoom) / 2);
    }
}

// A narrow window leaves free space above the guests: the boards move up into it, and grow. In a very wide
// window the top of the kitchen is cut off: the boards move down, to stay below the HUD.
void GameContent::FitBoardsToRoom() {
    constexpr float kMostRoom = 465, kMostGrowth = 0.42f, kMostSinking = 110, kBoostersEnd = 172;
    constexpr Vec2 kMostShift{16, 186};
    if (!missions_.node || !missions_.pattern) return;
    const Vec2 window = Stage::Get().DesignSize();
    const float height = layout_root_->Size().y, room = height - kEditorSize.y;
    const float share = std::clamp(room / kMostRoom, 0.f, 1.f), scale = 1 + kMostGrowth * share;
    // Half of the most room, 232.5, gives a share of 0.5: scale 1.21 and a shift of (8, 93). A
    // room of -50 gives a share of 0, so the boards keep their size and sink by 50; they never
    // sink by more than 110 here.
    Vec2 shift = kMostShift * share + Vec2{0, std::clamp(room, -kMostSinking, 0.f)};
    if (window.x < GameMenu::kOneRowFrom) {  // keeps the boards below the candy and cake buttons
        // `top` is the upper edge of a scaled board before the shift. The buttons' end is given in
        // window units, so it is turned into a share of the layout's height. With a window 860
        // high and a layout of 1200, the limit is 1200 * (1 - 0.2) = 960; a `top` of 800 then
        // allows a shift of at most 160.
        const float top = missions_.pattern->Position().y + missions_.pattern->Size().y / 2 * scale;
        shift.y = std::min(shift.y, height * (1 - kBoostersEnd / window.y) - top);
    }
    // Position and scale are set outright, not added to, so this can run again at each change of
    // the window's size. Scaling the boards one by one, not their parent, keeps the distances
    // between them.
    missions_.node->SetPosition(shift);
    for (const Ref<Node>& board : missions_.node->Children()) board->SetScale(scale);
}

void GameContent::PlayBgAni() {
    const ChapterInfo* chapter = Level().chapter_info();
    for (const Backdrop& backdrop : kBackdrops) {
        // Without a chapter no row matches, and the kitchen has no moving figures.
        if (!chapter || std::count(backdrop.chapters.begin(), backdrop.chapters.end(), chapter->id()) == 0)
            continue;
        Node* parent = layout_root_->Child(backdrop.parent);
        Skeleton* figure = parent ? SpineTools::SharedSpineTools()->AddAnimationAndPlay(
                                        backdrop.ani_id, parent, backdrop.place, true)
                                  : nullptr;
        if (!figure) continue;
        figure->SetOrder(1);
        if (backdrop.drift_secs > 0)
            figure->Run(
                RepeatForever(Sequence({MoveTo({backdrop.drift_to_x, backdrop.place.y}, backdrop.drift_secs),
                                        Place(backdrop.place), Wait(backdrop.rest_secs)})));
    }
}

void GameContent::RefreshData() {
    ExitMissions();
    HideRewards();
    HideBanner();
    HideSugarEffect();
    AdjustSugarEffectPos();
    InitChapterItems(content_node_);
    // The music waits until the screen transition is over.
    DelayTimeFunc(Screens().transition_secs(), PlayBgm, layout_root_);
}

void GameContent::PlayBgm() {
    if (const ChapterInfo* chapter = Runtime().GetSelectChapterInfo())
        Sounds().PlayMusic(chapter->static_chapter()->bgm_id());
}

void GameContent::KeepBgm() {
    if (Sounds().IsBgMusicPlaying()) return;
    PlayBgm();
    Sounds().ResumeBGM();  // it may only be paused
}

// The listener captures nothing and looks up the HUD at each call, so it doesn't depend on this
// view still being there.
void GameContent::Open() {
    if (ChannelInterface::IsIosChannel() || !User().is_enable_screen_shot_) return;
    Platform().SetScreenshotListener([](const std::string& path) {
        if (path.empty() || !Hud()) return;
        Hud()->GamePause();  // does nothing in a tutorial and after the level
        const bool has_result = Hud()->IsLevelOver() && CurrentScreen()->IsCurUIShow();
        // Pausing comes first because its outcome decides: if the pause menu shows, the picture is
        // shared. Where pausing did nothing, it is shared only when the level is over, its result
        // is on screen and no tutorial guards the screen.
        if (Hud()->IsPauseShown() || (has_result && !Tutors().GuardsScreen())) ShareScreenshot(path);
    });
}

void GameContent::Close() {
    GameView::Close();
    if (missions_.node) missions_.node->StopAllActions();
}

// The counterpart of InitView, which set up the coins and the guests' animations.
void GameContent::Dispose() {
    for (GameAniObject& coin : reward_coins_) coin.Clear();
    Guests().ClearGuests();
    Guests().ClearAllGuestsAni();
    SpineCache::SharedSpineCache()->RemoveAllData();
}

// --- Called by the level

void GameContent::HideBanner() { SetShown(end_image_, false); }

void GameContent::GameStart() {
    HideBanner();
    EnterMissions();
    CheckNewItems({});
}

void GameContent::GameNext() {
    HideRewards();
    GameStart();
}

// Unlike GameStart, this doesn't call CheckNewItems, so a replay reveals nothing.
void GameContent::GameReplay() {
    if (missions_.node) missions_.node->StopAllActions();
    HideBanner();
    HideRewards();
    EnterMissions();
}

bool GameContent::CheckNewItems(Callback then) {
    constexpr float kSecsEach = 0.6f;
    std::vector<GameBaseFood*> foods;
    std::vector<GameMachine*> machines;
    BaseFoods().CheckNewBaseFoods(foods);
    Machines().CheckNewMachines(machines);

    float delay = 0;
    const auto reveal = [&](auto* item, auto* info) {
        // Hidden at once, so that the item can't be seen before its turn.
        item->SetVisible(false);
        DelayTimeFunc(
            delay,
            [this, shown = Weak(item), info] {
                // The item may be gone by the time its turn comes; `info` is then left untouched
                // as well.
                if (!shown) return;
                // An item whose condition doesn't hold stays hidden, but still counts as revealed
                // and is celebrated.
                if (shown->IsCondition()) shown->SetVisible(true);
                info->TriggerGameNew();
                Celebrate(shown->node());
            },
            layout_root_);
        delay += kSecsEach;
    };
    for (GameBaseFood* food : foods) reveal(food, food->info());
    for (GameMachine* machine : machines) reveal(machine, machine->machine_info());
    if (then) DelayTimeFunc(delay, std::move(then), layout_root_);
    // Each reveal adds to the delay, so a delay above 0 means that something new was found.
    return delay > 0;
}
