// Taking the rewards of the season pass: one, all, those of its boxes, and what is left when it is over. Each
// is marked as taken in the write that pays it.
#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Road/ChefRoadActivityMenuView.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

// Gives the indexes of the steps, on all tracks, whose reward can be had now. They are indexes,
// not pointers, so that MarkTaken can look the steps up again when the payment is written.
std::vector<int> Collectable() {
    std::vector<int> steps;
    for (const ChefRoadInfo& step : ChefRoad().steps())
        if (step.IsCanGetReward()) steps.push_back(step.index);
    return steps;
}

// Runs as the mark of a payment. Indexes without a step are passed over, and one save covers the
// whole list.
void MarkTaken(const std::vector<int>& steps) {
    for (const int index : steps)
        if (ChefRoadInfo* step = ChefRoad().GetChefRoadInfo(index)) step->state = ChefRoadInfo::kCollected;
    ChefRoad().SaveChefRoadInfo();
}

}  // namespace

// Takes a reward that is due. Otherwise a guest or an outfit leads to the wardrobe, and other rewards tell
// why they can't be had now.
void ChefRoadActivityMenuView::Tap(int index) {
    const ChefRoadInfo* step = ChefRoad().GetChefRoadInfo(index);
    if (!step || is_busy_) return;
    // A step above last_grade is not paid here even if it is due: with last_grade 4, a tap on
    // grade 5 goes on to the wardrobe or a tip.
    if (step->IsCanGetReward() && step->grade <= ChefRoad().last_grade()) return Claim(index);
    const RewardInfo* reward = ChefRoad().getRewardInfo(index);
    if (const int role = reward ? Collectible(*reward->static_reward()).role_id() : 0; role > 0)
        return LeaveFor(
            [role] {
                if (DressUpMenuView* wardrobe = Views().GetDressUpMenuView())
                    wardrobe->EnterInfo({}, role, -1);
            },
            kTrack);
    constexpr EStringId kComesWithPass = 20105, kTaken = 20107, kNeedsBadges = 20106;
    // The order decides where more than one answer fits: a lock comes before a reward already
    // taken, and what is left needs more badges.
    const EStringId text = step->IsLock() ? kComesWithPass : step->IsRewardOver() ? kTaken : kNeedsBadges;
    ShowTip(Cell(*step), Texts().str(text));
}

// Pays one reward from its cell. Busy is set before the payment starts, so a second tap does
// nothing; done clears it, draws the cell anew and then sees whether the road has ended.
void ChefRoadActivityMenuView::Claim(int index) {
    ChefRoadInfo* step = ChefRoad().GetChefRoadInfo(index);
    const RewardInfo* reward = ChefRoad().getRewardInfo(index);
    if (is_busy_ || !step || !step->IsCanGetReward() || !reward) return;
    BeginClaim();
    Node* cell = Cell(*step);
    const auto done = [this, index] {
        SetBusy(false);
        const ChefRoadInfo& taken = *ChefRoad().GetChefRoadInfo(index);
        if (Node* shown = Cell(taken)) FillCell(shown, taken);
        CheckEnd();
    };
    Economy().PayReward({.goods = Goods(reward, Goods::OfLastCity),
                         .sources = form().sources,
                         .context = event()->GetActivityID(),
                         .wears = true,
                         .way = Payout::AtOnce,
                         .from = Find(cell, "Image_icon"),
                         .mark = [index] { MarkTaken({index}); },
                         .done = WhileOpen(done, kTrack)});
}

// Puts the rewards of all due steps into one payment. The list of steps is made once and used for
// both the goods and the mark, so a step that falls due meanwhile is neither paid nor marked, and
// stays due.
void ChefRoadActivityMenuView::ClaimAll() {
    const std::vector<int> steps = Collectable();
    if (is_busy_ || steps.empty()) return;
    Goods goods(Goods::OfLastCity);
    for (const int index : steps) goods.AddReward(ChefRoad().getRewardInfo(index));
    BeginClaim();
    const auto done = [this] {
        SetBusy(false);
        for (const ChefRoadInfo& step : ChefRoad().steps())
            if (Node* cell = Cell(step)) FillCell(cell, step);
    };
    Economy().PayReward({.goods = goods,
                         .sources = form().sources,
                         .context = event()->GetActivityID(),
                         .wears = true,
                         .mark = [steps] { MarkTaken(steps); },
                         .done = WhileOpen(done, kTrack)});
}

// Hides what the HUD's counters will cover while money flies to them.
void ChefRoadActivityMenuView::BeginClaim() {
    // Whoever calls this has to call SetBusy(false) in the payment's done callback, as the three
    // claims on the track do.
    SetBusy(true);
    HideAll(panel(kTrack), {"Image_time"});
    if (form().has_boxes) HideAll(panel(kTrack), {"Button_check_rewards"});
}

// Opens the boxes that are due, one after the other.
void ChefRoadActivityMenuView::ClaimBoxes(const Callback& done) {
    // Takes one box and calls itself again when that box is paid, until none is due; then done
    // runs. With two boxes due there are three calls: two pay a box, and the third finds an index
    // below 0. It ends only because claim counts each box as taken.
    constexpr float kShake = 1;
    const int track = ChefRoad().NextClaimableBox(event());
    if (track < 0) return Run(done);
    const Ref<ActivityInfo> pass(event());
    const auto claim = [pass] {
        if (ChefRoad().ClaimNextBox(pass.get())) ChefRoad().SaveChefRoadInfo();
    };
    // The draw is made once, before the box rocks, and that same reward is paid afterwards.
    const RewardInfo* reward = FindReward(ChefRoadList::SelectBoxReward(pass.get(), track));
    if (!reward) {  // the box counts as taken, or it would be due for ever
        claim();
        return ClaimBoxes(done);
    }
    BeginClaim();
    strip_->JumpTo({100, 0});
    Node* box = Find(strip_->ChildByTag(kBoxesTag), "Image_box_" + std::to_string(track));
    Animations().RockNode(box, 10, false, 0.1f);
    const auto next = [this, done] {
        SetBusy(false);
        ClaimBoxes(done);
    };
    // Runs after the box has rocked for kShake. If the track closes before that, nothing is paid
    // or marked, and the box is still due.
    const auto open = [=, this] {
        Economy().PayReward({.goods = Goods(reward, Goods::OfLastCity),
                             .sources = form().sources,
                             .context = pass->GetActivityID(),
                             .mark = claim,
                             .done = WhileOpen(next, kTrack)});
    };
    DelayTimeFunc(kShake, WhileOpen(open, kTrack), panel(kTrack));
}

// Ends a road without boxes after its last reward, on the closing page.
void ChefRoadActivityMenuView::CheckEnd() {
    if (form().has_boxes || !ChefRoad().IsGetAllReward()) return;
    TurnTo([this] { EnterEnd(); }, kTrack);
}

// --- The list of rewards: all that are due, or (as an offer) those that buying the pass would open

bool ChefRoadActivityMenuView::EnterFinal(const ActivityCall& call, bool is_offer) {
    if (!OpenPanel("EnterFinalRewards", call, kFinal)) return false;
    FillFinal(is_offer);
    if (is_offer) ReportPassOffer(false);
    return true;
}

// Fills due_ and the panel for three uses: a call from outside, the end of the time on the track,
// and the list opened over the pass page. As an offer it takes the paid tracks' steps up to the
// current grade, whatever their state: at grade 5 those of grades 1 to 5, but not of 6. Otherwise
// it takes every step that can be collected.
void ChefRoadActivityMenuView::FillFinal(bool is_offer) {
    due_ = {.is_offer = is_offer};
    is_busy_ = false;  // a claim on the track ended when the track closed
    ChefRoad().RefreshChefRoadInfo(event());
    for (const ChefRoadInfo& step : ChefRoad().steps()) {
        const bool is_listed =
            is_offer ? step.track != ChefRoadInfo::kFree && step.grade <= event()->chef_road_grade()
                     : step.IsCanGetReward();
        if (!is_listed) continue;
        due_.rewards.push_back(step.reward_id);
        due_.steps.push_back(step.index);
    }
    if (!is_offer) {
        ChefRoad().SynChefRoadData(event());
        ChefRoadList claims = ChefRoad();  // a copy: this only lists what the boxes hold
        // Each round draws a box's reward and claims the box in the copy, so that the next round
        // finds the following one. The real list changes only in ClaimFinal. The drawn rewards
        // stay in due_, so the player gets what the list has shown.
        for (int track; (track = claims.NextClaimableBox(event())) >= 0; claims.ClaimNextBox(event())) {
            due_.box_rewards.push_back(ChefRoadList::SelectBoxReward(event(), track));
            due_.rewards.push_back(due_.box_rewards.back());
        }
    }
    LayOutDue();
    constexpr EStringId kPassOffer = 100031, kStillYours = 100037, kGetNow = 100033;
    Node* board = panel(kFinal);
    SetText(Find<Text>(board, "Text_info"), Texts().str(is_offer ? kPassOffer : kStillYours));
    SetText(Find<Text>(board, "Button_start/Text_words"),
            Texts().str(is_offer ? kGetNow : TextId::kCollectReward));
    OnClick(Find<Button>(board, "Button_start"), [this, is_offer] {
        if (!is_offer) return ClaimFinal();
        TurnTo(
            [this] {
                if (ShowNext("EnterPurchGift", kPass)) FillPass();
            },
            kFinal);
    });
}

// Shows the rewards in two rows, on the shelves.
void ChefRoadActivityMenuView::LayOutDue() {
    // Draws from due_ alone, so it can run again when the window changes without a new draw for
    // the boxes.
    Goods goods(Goods::OfLastCity);
    for (const int reward : due_.rewards) goods.AddReward(FindReward(reward));
    Node* board = panel(kFinal);
    auto* list = Find<ScrollView>(board, "ScrollView_reward");
    const Node* pattern = Find(board, "Panel_dish");
    const RewardIcons icons = IconsOf(goods);
    // Rounds up, so that the upper shelf gets the odd dish: 7 icons make 4 columns, with 4 dishes
    // above and 3 below. No icons still make 1 column.
    const int columns = std::max(1, (static_cast<int>(icons.size()) + 1) / 2);
    const float width = pattern->Size().x, length = width * static_cast<float>(columns);
    list->RemoveAllChildren();
    list->SetContainerSize({std::max(length, list->Size().x), list->Size().y});
    // Centres a short list: 4 columns of 150 in a list 800 wide leave 100 on the left, so the
    // first dish stands at 175. A longer list starts at 0 and scrolls.
    const float left = std::max(0.f, (list->Size().x - length) / 2);
    for (int at = 0; at < std::ssize(icons); ++at) {
        const Ref<Node> dish = pattern->Clone();
        dish->Show();
        const float shelf = at < columns ? 0.75f : 0.25f;
        dish->SetPosition(left + width * (static_cast<float>(at % columns) + 0.5f), list->Size().y * shelf);
        FillRewardCell(Find(dish.get(), "Image_reward"), icons[static_cast<size_t>(at)]);
        list->AddChild(dish);
    }
}

void ChefRoadActivityMenuView::ClaimFinal() {
    // Both the button and OnClose lead here, and is_busy_ keeps a second call from paying again.
    if (is_busy_) return;
    is_busy_ = true;
    Goods goods(Goods::OfLastCity);
    for (const int reward : due_.rewards) goods.AddReward(FindReward(reward));
    const Ref<ActivityInfo> pass(event());
    // Rewards that a purchase has opened since FillFinal keep the event alive, and are offered next.
    const auto end = [pass, steps = due_.steps, boxes = due_.box_rewards.size()] {
        // The steps and boxes are marked before EndLife, since a reward still due keeps the event
        // alive. Only as many boxes are claimed as the list has shown: one that has fallen due
        // since was not in the goods.
        MarkTaken(steps);
        for (size_t box = 0; box < boxes; ++box) ChefRoad().ClaimNextBox(pass.get());
        ChefRoad().SaveChefRoadInfo();
        pass->EndLife(false);
    };
    const auto done = [this] {
        is_busy_ = false;
        Leave(Way::Next, kFinal);
    };
    Economy().PayReward({.goods = goods,
                         .sources = form().sources,
                         .context = pass->GetActivityID(),
                         .way = Payout::AtOnce,
                         .from = Find(panel(kFinal), "Button_start"),
                         .mark = end,
                         .done = WhileOpen(done, kFinal)});
}
