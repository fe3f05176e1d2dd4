/*
 * Fills an order's board and keeps it in step with the order: pictures of the dishes, icons of
 * foods hidden in them, the patience bar and the badges. PrepareBoard adds the bar, then draws the
 * dishes through RefreshMissionFoods and RefreshMission, which on a reset also rewrites signs_.
 * Those marks decide which places are redrawn and moved later. Heights are a separate step:
 * LayoutMissionTips stacks the dishes that still wait. Widgets are looked up by name when needed
 * and may be null.
 */
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/render/Effects.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kRestackTag = 1024;
constexpr Vec2 kChestPlace{134, 226};
constexpr float kChestScale = 0.25f;
const char kChestBack[] = "Sprite_chest_back", kChest[] = "Sprite_chest", kDriveIn[] = "Sprite_drive_in";

// Places count from 0 but the widgets' names from 1: place 0 with the stem Panel_food gives
// Panel_food1.
Node* Numbered(Node* parent, const char* stem, int index) {
    return WidgetLookup::GetChild<Node>(parent, stem + std::to_string(index + 1));
}

// Returns the badge `name` of a board, made at its first use.
Sprite* Badge(Node& board, const char* name, const StaticRes* res) {
    // A badge is found again by its name, so a refresh changes the picture of the existing sprite
    // and doesn't stack a second one on it.
    if (!board.Child(name)) board.AddChild(Make<Sprite>(), Node::kOwnOrder, name);
    Sprite* badge = board.ChildAs<Sprite>(name);
    ViewImages::RefreshSpriteRes(badge, res);
    return badge;
}

// The red rim of a board whose guest is about to leave.
void ShowAlarm(Node* rim, bool shown) {
    constexpr float kBeatSecs = 0.35f;
    if (!rim) return;
    // The fade repeats forever, so it has to be stopped when the rim is hidden, and before a new
    // one starts on top of it.
    rim->StopAllActions();
    rim->SetVisible(shown);
    if (shown) rim->Run(RepeatForever(Sequence({FadeTo(255, kBeatSecs), FadeTo(110, kBeatSecs)})));
}

// Takes `cut` off the top of a board; its lower edge and tail stay in place.
void Shorten(Node* board, float cut) {
    if (!board) return;
    // All lengths are worked out from the board's own size, which stays as it is. So cuts don't
    // add up over several calls, and a cut of 0 restores the full height.
    board->SetY((board->Size().y - cut) / 2);
    for (const char* name : {"Image_paper", "Image_alarm"})
        if (Node* part = board->Child(name)) part->SetSize(board->Size() - Vec2{0, cut});
    Node* bar = board->Child("Image_bar");
    if (!bar) return;
    // A bar 240 high with a cut of 24 gets a share of 0.9. The bar has to be higher than the cut,
    // because the heart is scaled by 1 / share.
    const float share = 1 - cut / bar->Size().y;
    bar->SetScale({1, share});
    // The heart is a child of the bar and would be squashed with it, so its height is stretched by
    // the inverse. Both scales come from its x scale, which this leaves unchanged; repeated calls
    // therefore give the same result.
    if (Node* heart = bar->Child("Image_fee")) heart->SetScale(Vec2{1, 1 / share} * heart->Scale().x);
}

// Returns null when no slot is found for the dish or the slot yields no picture;
// RefreshMissionFood handles that.
Ref<Widget> DishPicture(MainFoodInfo* food, Vec2 size) {
    constexpr int kWideDishMachine = 17;
    if (Level().is_mini_game()) {
        MiniMakingFood* slot = Slots().mini_makingfood(food->static_mainfood()->id());
        return slot ? slot->CloneDisplayFood(size) : nullptr;
    }
    GameMakingFood* slot = Slots().GetMainFoodFromInfo(food, 0);
    const Ref<Widget> picture = slot ? slot->CloneDisplayFood(food, size) : nullptr;
    // Multiplies the scale that the clone came with; setting a plain 0.9 would lose it.
    if (picture && slot->machine_info()->row().id() == kWideDishMachine)
        picture->SetScale(picture->Scale() * 0.9f);
    return picture;
}

}  // namespace

// --- Its widgets

ImageView* GameFoodMission::GetMissionBoard() const {
    return WidgetLookup::GetChild<ImageView>(node(), "Image_mission");
}
Node* GameFoodMission::GetMissionTimeBar() const {
    return WidgetLookup::GetChild<Node>(GetMissionBoard(), "Image_bar");
}
Node* GameFoodMission::GetMissionLoveImg() const {
    return WidgetLookup::GetChild<Node>(GetMissionTimeBar(), "Image_fee");
}
// PrepareBoard stores here what AddProgressBar returns. The cast isn't checked, so nothing but a
// Progress may be put into timer_.
Progress* GameFoodMission::GetMissionTimer() const { return static_cast<Progress*>(timer_.get()); }
Node* GameFoodMission::GetMissionTipsDetail(int index) const {
    return Numbered(GetMissionBoard(), "Panel_food", index);
}
Node* GameFoodMission::GetMissionTipsDetailRight(int index) const {
    return Numbered(GetMissionBoard(), "Image_right", index);
}

bool GameFoodMission::IsShowMissionTips() const { return IsShown(GetMissionBoard()); }
void GameFoodMission::ShowMissionTips() { Animations().NodeCuteAppear(GetMissionBoard()); }
void GameFoodMission::HideMissionTips() { SetShown(GetMissionBoard(), false); }

// --- Filling the board

void GameFoodMission::PrepareBoard() {
    constexpr int kAboveBar = 100;
    if (Node* holder = GetMissionTimeBar()) {
        timer_ = ViewBars::AddProgressBar(holder, kBarCalm, holder->Size() / 2, false, 100);
        if (timer_) GetMissionTimer()->SetChangeRate({0, 1});
        if (Node* heart = GetMissionLoveImg()) {
            heart->SetOrder(kAboveBar);
            // The heart marks the fee rate as a height on the bar: with a bar 200 high and a rate
            // of 0.4 it sits at 80.
            heart->SetY(holder->Size().y * Level().level_info()->GetFeeRate());
        }
        RefreshProgress(kBarCalm);
    }
    if (Text* label = WidgetLookup::GetChild<Text>(node(), "Text_debug", false)) {
        const int index = Orders().game_mission_index(this);
        label->SetVisible(User().is_debug_ui_);
        label->SetString(User().is_debug_ui_ ? "index : " + std::to_string(index) : "");
        // The last order of the collection gets a blue label, the others a red one.
        label->SetTextColor(index + 1 == Orders().game_mission_size() ? Color{0, 0, 255} : Color{255, 0, 0});
    }
    RefreshMissionFoods(true);
}

// Asks for served dishes too, not just waiting ones, because RefreshMission takes the index in the
// list as the place on the board.
void GameFoodMission::RefreshMissionFoods(bool reset) {
    Foods foods;
    GetAdjustMissionFoods(foods, 0, false);
    RefreshMission(foods, reset);
}

// With `reset` the order starts afresh: for two dishes, places 0 and 1 become waiting and the rest
// get no dish. Without it, places that aren't waiting are skipped, so a dish that is being served
// keeps its mark and its running animation.
void GameFoodMission::RefreshMission(const Foods& foods, bool reset) {
    for (int i = 0; i < kPlaces; ++i) {
        if (!reset && !IsMissionWaiting(i)) continue;
        const bool has_dish = i < std::ssize(foods);
        // The mark is written before the panel is looked up, so the order's state is right even if
        // there is no panel to draw on.
        if (reset) signs_[i] = has_dish ? kWaiting : kNoDish;
        SetShown(GetMissionTipsDetailRight(i), false);
        Node* panel = GetMissionTipsDetail(i);
        if (!panel) continue;
        panel->RemoveAllChildren();
        // BingoMissionFood shrinks the panel of a served dish to 0; without this a new dish in
        // that place would stay invisible.
        panel->SetScale(1);
        panel->SetVisible(has_dish);
        if (has_dish) RefreshMissionFood(panel, foods[i]);
    }
    // Undoes the cut made for fewer dishes. The dishes themselves aren't moved here; that takes a
    // call of LayoutMissionTips.
    if (reset) Shorten(GetMissionBoard(), 0);
    RefreshBadges();
}

void GameFoodMission::RefreshMissionFood(Node* panel, MainFoodInfo* food) {
    const Ref<Node> picture = DishPicture(food, panel->Size());
    // The panel stays empty in this case, but its place still waits for the dish.
    if (!picture) return LogFault("no slot can show dish %d", food->static_mainfood()->id());
    picture->SetPosition(panel->Size() / 2);
    panel->AddChild(picture);
    RefreshMissonFoodBubble(panel, food, picture->Order());
}

// Shows icons of the foods that can't be seen in the picture of a dish.
void GameFoodMission::RefreshMissonFoodBubble(Node* panel, const MainFoodInfo* food, int order) {
    constexpr int kIcons = 4;
    constexpr float kGap = 4, kBelowTop = 35;
    std::vector<int> ids;
    food->CollectBubbleTipsIds(ids);
    const Node* pattern =
        ids.empty() ? nullptr : WidgetLookup::GetChild<Node>(node(), "Panel_food_bubble_template");
    // No hidden foods means no bubble at all, not an empty one.
    if (!pattern) return;

    // The template serves all the panels, so each bubble is a copy of it. Ids after the fourth
    // have no icon to go to and aren't shown.
    const Ref<Node> bubble = pattern->Clone();
    float left = kGap;
    for (int i = 0; i < kIcons; ++i) {
        auto* icon = dynamic_cast<ImageView*>(Numbered(bubble, "Image_base_food_", i));
        const BaseFoodInfo* hint =
            i < std::ssize(ids) ? PlayerLists::GetBaseFoodList()->basefood_info(ids[i]) : nullptr;
        SetShown(icon, hint != nullptr);
        if (!icon || !hint) continue;
        // The picture has to come before the scale, which is computed from the size of the icon.
        ViewImages::RefreshImageRes(icon, hint->GetCurIconRes(), true);
        // Icons come in all sizes.
        icon->SetScale((bubble->Size().y - 2 * kGap) / std::max({icon->Size().x, icon->Size().y, 1.f}));
        // In a bubble 48 high an icon of 80 x 60 is scaled by 40 / 80 = 0.5 and so is 40 wide. The
        // first one is centred at 4 + 20 = 24, and the next starts at 48.
        const float width = icon->Size().x * icon->Scale().x;
        icon->SetX(left + width / 2);
        left += width + kGap;
    }
    // The width follows the icons: one that is 40 wide gives 48 + 4 = 52.
    bubble->SetSize({left + kGap, bubble->Size().y});
    bubble->SetPosition(panel->Size() - Vec2{0, kBelowTop});
    bubble->Show();
    panel->AddChild(bubble, order);
}

void GameFoodMission::LayoutMissionTips(bool delayed) {
    constexpr float kWhileComboShows = 0.9f;
    ImageView* board = GetMissionBoard();
    if (!board || !delayed || !Level().IsShowComboTips()) return LayoutMissionTipsEx();
    // A dish served during the wait replaces the pending restack. Nothing is lost, because
    // LayoutMissionTipsEx reads the marks when it runs and so covers both dishes.
    board->StopActionsByTag(kRestackTag);
    Animations().DelayTimeFunc(board, kWhileComboShows, WhileHere([this] { LayoutMissionTipsEx(); }),
                               kRestackTag);
}

void GameFoodMission::LayoutMissionTipsEx() {
    constexpr struct {
        float top, step, cut;
    } kStacks[] = {{}, {115, 0, 96}, {160, 90, 24}, {192, 72, 0}};  // by the number of dishes
    // The count of waiting dishes is the index, so the table needs a row for each possible count.
    // Two dishes stand at 160 and 70 on a board cut by 24; three stand at 192, 120 and 48 on the
    // full board.
    const auto& stack = kStacks[GetMissionWaitingFoodsSize()];
    const bool has_badge = is_drive_in || surprise_chest_type != 0;  // badges sit on the full board's corner
    // With nothing left to wait for, the board keeps its height. With a badge it stays at full
    // height, yet the dishes still move.
    if (GetMissionWaitingFoodsSize() > 0) Shorten(GetMissionBoard(), has_badge ? 0 : stack.cut);
    float y = stack.top;
    for (int i = 0; i < kPlaces; ++i) {
        // `y` goes down for waiting places only, which is what closes the gaps: if places 0 and 2
        // wait, they get 160 and 70.
        if (!IsMissionWaiting(i)) continue;
        // The check mark moves with its dish, so that it appears in the right spot once the dish
        // is served.
        for (Node* part : {GetMissionTipsDetail(i), GetMissionTipsDetailRight(i)})
            if (part) part->SetY(y);
        y -= stack.step;
    }
}

// --- Patience

void GameFoodMission::RefreshProgress(EBar look) {
    // The bar's tag holds the look it shows now. Without this test, repeated calls would restart
    // the fade of the red rim each time.
    if (!timer_ || timer_->Tag() == look) return;
    timer_->SetTag(look);
    ViewBars::RefreshProgressTimerResId(GetMissionTimer(), look);
    SetShown(GetMissionLoveImg(), look == kBarCalm && Level().IsLevelObjectiveLove());
    ShowAlarm(WidgetLookup::GetChild<Node>(GetMissionBoard(), "Image_alarm", false), look == kBarLow);
}

// Red at 0, yellow at 50, green at 100, and mixed in between: 25 is halfway from red to yellow and
// gives {254, 122, 8}.
Color GameFoodMission::GetDurationBarColor(float percent) {
    constexpr Color kRed{254, 0, 0}, kYellow{255, 244, 17}, kGreen{103, 239, 14};
    const bool is_low = percent < 50;
    const Color from = is_low ? kRed : kYellow, to = is_low ? kYellow : kGreen;
    // Percentages outside 0 to 100 get the colour at that end; the clamp also keeps the mix within
    // a byte.
    const float share = std::clamp((is_low ? percent : percent - 50) / 50, 0.f, 1.f);
    const auto mix = [=](float a, float b) { return static_cast<uint8_t>(a + (b - a) * share); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b)};
}

// --- Badges

void GameFoodMission::RefreshBadges() {
    constexpr int kDriveInPicture = 25745, kChestBackPicture = 20227;
    ImageView* board = GetMissionBoard();
    if (!board) return;
    if (is_drive_in && !Level().IsMiniGameLevel()) {
        constexpr float kScale = 0.72f;
        Sprite* badge = Badge(*board, kDriveIn, FindRes(kDriveInPicture));
        badge->SetScale(kScale);
        // Offsets from the corner use the drawn size: a badge of 100 x 100 is drawn at 72, so it
        // sits 27.36 to the left of the corner and 25.2 below it.
        badge->SetPosition(board->Size() - badge->Size() * kScale * Vec2{0.38f, 0.35f});
    }
    if (surprise_chest_type == 0) return;
    const StaticRes* chest = Chests().GetChestIcon(false, surprise_chest_type);
    for (Sprite* part :
         {Badge(*board, kChestBack, FindRes(kChestBackPicture)), Badge(*board, kChest, chest)}) {
        part->SetPosition(kChestPlace);
        // Both parts wait hidden until ShowSurpriseChest. As RefreshMission ends here, redrawing
        // the dishes hides them again.
        part->Hide();
    }
}

void GameFoodMission::ShowSurpriseChest() {
    constexpr Vec2 kGuestsHand{-20, 34};
    Node* chest = WidgetLookup::GetChild<Node>(GetMissionBoard(), kChest, false);
    if (!chest) return;
    chest->SetPosition(kGuestsHand);
    chest->Show({0, 0}, 255);
    // The chest grows in the guest's hand, then flies to its place. Its back belongs to that
    // place, so it appears only when the chest has landed.
    chest->Run(Sequence({ScaleTo(kChestScale, 0.5f, BackOut), MoveTo(kChestPlace, 0.2f),
                         Call([chest] { SetShown(chest->Parent()->Child(kChestBack), true); })}));
}

// The effect isn't a child of the board, which is hidden before the effect ends.
void GameFoodMission::ShowSurpriseChestComplete() {
    constexpr int kChestOpens = 920, kOrder = 10;
    ImageView* board = GetMissionBoard();
    // ShowServed calls this for each dish; until the last one is served, the success test ends it
    // here.
    if (surprise_chest_type == 0 || !board || !IsMissionSuccess()) return;
    SetShown(board->Child(kChestBack), false);
    // The place is given in the board's space but the effect hangs on the node, so the point is
    // converted through world space.
    AnimationTools::SharedAnimationTools()->PlayAndRemoveAnimation(
        kChestOpens, node(), node()->FromWorld(board->ToWorld(kChestPlace)), kChestOpens, kOrder);
}
