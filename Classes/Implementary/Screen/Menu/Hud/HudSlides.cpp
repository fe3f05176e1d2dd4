/*
 * Moves the HUD's blocks between their home and a place off to the side. Hide, Show, Join and the
 * borrowing methods change a block's state and then start a slide, while Target works out from
 * that state where the block belongs. Put applies each step. The same state serves resizing and
 * the device's cut-out, so a change in the middle of a slide still ends at the right place. The
 * root's drawing order is chosen separately, from the layer asked for and the rewards in flight.
 */
#include "Implementary/Screen/Menu/Hud/HudSlides.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Platform/PlatformInterface.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

struct HudSlides::Kind {
    int bit;  // 0: doesn't slide, only makes room for the screen's cut-out
    const char* name;
    Vec2 away;
    // The edge whose cut-out the block must avoid; a kFree block is never shifted for it.
    enum { kFree, kLeft, kRight } side = kFree;
    Vec2 follows = {};  // the share of the screen's growth by which the block moves
    bool only_if_visible = false;
};

namespace {

constexpr float kSlideSecs = 0.3f, kAway = 280, kNotch = 60;
// Each block's slide has this tag plus the block's index, so it can be stopped without touching
// the others.
constexpr int kFirstSlideTag = 0x511de000;
constexpr Vec2 kUp{0, kAway}, kDown{0, -kAway}, kToLeft{-kAway, 0}, kToRight{kAway, 0};

void Enable(Node* node, bool enabled) {
    if (auto* image = dynamic_cast<ImageView*>(node)) image->SetEnabled(enabled);
}

}  // namespace

HudSlides::HudSlides(HudParts& hud) : HudPart(hud) {
    // Static, because the blocks keep pointers to these rows.
    static const Kind kKinds[] = {
        {HudBlock::kPlayer, "Node_player", kUp},
        {HudBlock::kActivityEnergy, "Node_activity_energy", kUp, Kind::kFree, {}, true},
        {HudBlock::kEnergy, "Node_energy", kUp, Kind::kFree, {}, true},
        {HudBlock::kGem, "Node_gem", kUp},
        {HudBlock::kCoin, "Node_coin", kUp},
        {HudBlock::kMenu, "Node_menu", kUp},
        {HudBlock::kLongCollect, "Node_long_collect_activity", kUp, Kind::kLeft, {0.5f, 1}, true},
        {HudBlock::kGuild, "Image_guild", kDown},
        {HudBlock::kInvite, "Image_invite", kDown},
        {HudBlock::kWorld, "Image_world", kDown},
        {HudBlock::kActivities, "Node_activities", kToLeft, Kind::kLeft, {0, 0.5f}},
        {HudBlock::kPokeBall, "Image_poke_ball", kToLeft, Kind::kLeft},
        {HudBlock::kGifts, "Node_gifts", kToRight, Kind::kRight, {1, 0.5f}},
        {HudBlock::kShop, "Panel_shop", kDown, Kind::kLeft},
        {HudBlock::kObjective, "Image_objective", kDown, Kind::kLeft},
        {HudBlock::kDress, "Image_dress", kDown, Kind::kLeft},
        {HudBlock::kPlayTime, "Image_anti_addiction_bg", kDown, Kind::kFree, {0.5f, 0}},
        {0, "Node_player_info_left", {}, Kind::kLeft, {0, 1}},
        {0, "Node_player_info_right", {}, Kind::kRight, {1, 1}},
        {0, "Node_menu_btns", {}, Kind::kRight, {1, 0}}};
    // A node that the layout lacks gets no block. Home is read here, so the nodes must still stand
    // at their layout places. The shift for the cut-out comes with the first slide or AdjustUI.
    for (const Kind& kind : kKinds)
        if (Node* node = FindBelow(hud.root, kind.name)) blocks_.push_back({&kind, node, node->Position()});
}

Vec2 HudSlides::Target(const Block& block) const {
    // With a lent place, the block's own home, offset and cut-out shift don't count. Without one,
    // or once that node is gone, the block is placed like the others.
    if (const Node* lent = block.kind->bit == HudBlock::kActivityEnergy ? energy_place_.get() : nullptr) {
        const Vec2 place = lent->ToWorld({});
        // Leaves by the nearer edge: on a screen 640 high, a place at y 100 goes down to -180, and
        // one at 500 goes up to 780.
        const Vec2 away = place.y < Stage::Get().VisibleSize().y / 2 ? kDown : kUp;
        return block.node->Parent()->FromWorld(block.IsIn() ? place : place + away);
    }
    // A kLeft block with home x 100 and kToLeft stands at -180 when it is out. If the cut-out is
    // on the left, that becomes -120, and 160 when it is in without an offset.
    Vec2 place = block.home + (block.IsIn() ? block.offset : block.kind->away);
    if (!Platform().IsNotchFullScreen()) return place;
    const bool notch_is_right = Platform().IsScreenLandscapeLeft();
    if (block.kind->side == Kind::kLeft && !notch_is_right) place.x += kNotch;
    if (block.kind->side == Kind::kRight && notch_is_right) place.x -= kNotch;
    return place;
}

// Slides and snaps pass through here, so that the corner follows the world button's height at each
// step. SetHomeX can bypass it, because it changes only x.
void HudSlides::Put(Block& block, Vec2 place) {
    block.node->SetPosition(place);
    if (block.kind->bit == HudBlock::kWorld) hud_.corner.FollowWorld(place.y);
}

// The slide runs on the root, because a button's own animations stop all actions of the button.
void HudSlides::Slide(Block& block, bool immediate, Callback done) {
    const int tag = kFirstSlideTag + static_cast<int>(&block - blocks_.data());
    // The new slide starts from wherever the old one had brought the block. The replaced slide
    // doesn't arrive, so its `done` doesn't run.
    hud_.root->StopActionsByTag(tag);
    if (immediate) return Put(block, Target(block));
    const auto move = [this, &block, from = block.node->Position()](float t) {
        // Target is asked again at each step, because the home, the offset or the cut-out's side
        // may change during the slide.
        Put(block, from + (Target(block) - from) * t);
    };
    const auto arrive = [this, &block, done = std::move(done)] {
        Put(block, Target(block));
        Run(done);
    };
    Ref<Action> slide = Sequence({Over(kSlideSecs, move, block.IsIn() ? ExpoOut : ExpoIn), Call(arrive)});
    slide->SetTag(tag);
    hud_.root->Run(slide);
}

void HudSlides::Hide(int blocks, int layer, bool enabled, const Callback& done) {
    Logger::Dev("FrameMenuView", "MenuUIHideAction action_id = %d", blocks);
    hud_.buttons.HideMenuPanel();
    layer_ = layer;
    RefreshLayer();
    for (Block& block : blocks_) {
        // Blocks with bit 0 never match a mask, so hides and shows pass them over.
        if (!(blocks & block.kind->bit)) continue;
        // A borrowed block stays in all the same. Its slide then leads to its home, and `done`
        // still runs.
        block.wanted = false;
        const int riders =
            block.kind->bit == HudBlock::kWorld ? hud_.corner.GetRightDownActivetyBtnNums() : 0;
        Slide(block, false, [=, node = block.node] {
            Enable(node, enabled);
            // `done` runs once for each block that arrives, and for the world button once more for
            // each rider: with two riders, three times. A caller that counts the calls must expect
            // this.
            for (int i = 0; i <= riders; ++i) Run(done);
        });
    }
}

void HudSlides::Show(int blocks, int layer, bool enabled, bool immediate, Vec2 offset) {
    Logger::Dev("FrameMenuView", "MenuUIShowAction action_id = %d", blocks);
    // An override replaces the mask asked for instead of narrowing it; kAll stands for no
    // override.
    if (override_blocks_ != HudBlock::kAll) blocks = override_blocks_;
    layer_ = override_layer_ != HudLayer::kUsual ? override_layer_ : layer;
    RefreshLayer();
    for (Block& block : blocks_) {
        if (!(blocks & block.kind->bit) || (block.kind->only_if_visible && !block.node->Visible())) continue;
        if (!enabled) Enable(block.node, false);  // on purpose: only Hide() can enable a block
        block.wanted = true;
        // Kept after the show, so a later Borrow brings the block back to the same shifted place.
        block.offset = offset;
        Slide(block, immediate);
    }
}

bool HudSlides::IsIn(int bit) const {
    return std::ranges::any_of(blocks_,
                               [bit](const Block& block) { return block.kind->bit == bit && block.IsIn(); });
}

void HudSlides::Join(int bit) {
    if (!(override_blocks_ & bit)) return;
    // The exchange marks the block as wanted and yields the old value, so a block that was already
    // wanted gets no second slide.
    for (Block& block : blocks_)
        if (block.kind->bit == bit && !std::exchange(block.wanted, true)) Slide(block, false);
}

void HudSlides::Borrow(int blocks) {
    // Only the first borrower of a hidden block starts a slide. If two rewards fly to it, the
    // count goes 1, 2, 1, 0, and the block moves at the first and the last change.
    for (Block& block : blocks_)
        if ((blocks & block.kind->bit) && block.borrowers++ == 0 && !block.wanted) Slide(block, false);
}

void HudSlides::GiveBack(int blocks) {
    // The check for a count above 0 lets a return that comes after Reset pass without effect.
    for (Block& block : blocks_)
        if ((blocks & block.kind->bit) && block.borrowers > 0 && --block.borrowers == 0 && !block.wanted)
            Slide(block, false);
}

void HudSlides::BorrowForFlight(int blocks, float secs) {
    Borrow(blocks);
    ++flights_to_blocks_;
    RefreshLayer();
    const auto give_back = [this, blocks] {
        GiveBack(blocks);
        flights_to_blocks_ = std::max(0, flights_to_blocks_ - 1);
        // Waits for the blocks to slide out before the HUD may sink below the menus. RefreshLayer
        // counts afresh, so another flight still under way keeps it up.
        DelayTimeFunc(
            kSlideSecs, [this] { RefreshLayer(); }, hud_.root);
    };
    DelayTimeFunc(secs, give_back, hud_.root);
}

void HudSlides::CountRewardFlight(int change) {
    reward_flights_ = std::max(0, reward_flights_ + change);
    RefreshLayer();
}

void HudSlides::RefreshLayer() {
    // Reward flights win over flights to blocks, and both win over the layer asked for, which is
    // kept in layer_ and returns when the counts reach 0.
    const int layer = reward_flights_ > 0      ? HudLayer::kBelowRewards
                      : flights_to_blocks_ > 0 ? HudLayer::kOverMenus
                                               : layer_;
    if (hud_.root->Order() != layer) hud_.root->SetOrder(layer);
}

void HudSlides::SetHomeX(int bit, float x) {
    for (Block& block : blocks_)
        if (block.kind->bit == bit) {
            block.home.x = x;
            block.node->SetX(Target(block).x);
        }
}

// Changes only the bookkeeping: blocks and layer stay as they are until a later call moves or
// refreshes them.
void HudSlides::Reset() {
    SetOverride(HudBlock::kAll, HudLayer::kUsual);
    flights_to_blocks_ = reward_flights_ = 0;
    for (Block& block : blocks_) block.borrowers = 0;
}

void HudSlides::Resize(Vec2 growth) {
    // If the screen grows by {100, 40}, a block that follows by {0.5, 1} moves its home by {50,
    // 40}.
    for (Block& block : blocks_) block.home = block.home + growth * block.kind->follows;
    AdjustUI();
}

void HudSlides::AdjustUI() {
    for (Block& block : blocks_) Put(block, Target(block));
}
