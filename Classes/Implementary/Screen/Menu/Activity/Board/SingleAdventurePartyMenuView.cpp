// The adventure: a host walks along a trail, a stone for each won level. A gift waits after every fifth
// stone, and a balloon at the end. The trail shows up to the next gift.
#include <algorithm>
#include <vector>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/Board/PartyScreenView.h"
#include "Implementary/Screen/Menu/Activity/Board/SingleSubsidiaryMenuView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

// Draws the trail from two numbers of the party: its progress places the host and the stones, and
// the count of rewards already taken picks the gift. While a win hasn't been played back, Draw
// shows the trail one stone earlier, and PlayBack then makes the host jump the last step.
class SingleAdventurePartyMenuView final : public PartyScreenView {
public:
    explicit SingleAdventurePartyMenuView(EViewId id)
        : PartyScreenView(id, ActivityType::kAdventureParty, "Panel_adventure") {}

    void InitView(Node* root) override {
        PartyScreenView::InitView(root);
        trail_ = Find<ScrollView>(board(), "ScrollView_adventure");
        land_ = Find(trail_, "Panel_content");
        // The paths start at `land_`, so it has to be found first. The lines below already need
        // `host_`.
        Bind(land_, {{"Panel_host", host_},
                     {"Panel_host/Skeleton", figure_},
                     {"Image_next", next_},
                     {"Node_reward", tip_}});
        // Kept before Draw ever moves the host, because PlaceOn(0) has to lead back here.
        start_ = host_->Position();
        for (int stone = 0; stone < kStones; ++stone)
            stones_.push_back(Find<ImageView>(land_, "Image_cell_" + std::to_string(stone)));
        for (int gift = 0; gift <= kBalloon; ++gift) {
            auto* box = Find<Widget>(land_, "Panel_gift_cell_" + std::to_string(gift));
            // Each listener copies its own index and box, as both change with the loop.
            AddTouchListenerNormal(box, WhenReady([=, this] { LookInto(gift, box); }));
            gifts_.push_back(box);
        }
        // The next stone starts a level just like the start button, but has no button to pass on.
        AddTouchListener(next_, WhenReady([this] { Play(nullptr); }));
        trail_->on_event = [this](ScrollView*, ScrollView::Event event) {
            if (event == ScrollView::Event::ContainerMoved) tip_->Hide();
        };
        for (const char* sails : {"Image_sails_1", "Image_sails_2", "Image_sails_3"})
            Animations().NodeRotate(Find(land_, sails), kSailSecs);
        Animations().FloatNode(Find(land_, "Image_balloon"));
    }

    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override {
        PartyScreenView::RefreshDataOnScreenSizeChanged(old_size);
        ScrollToPos(trail_, host_->Position(), false);  // a narrower window would hide the host
    }

protected:
    void Draw() override {
        constexpr int kReached = 34, kOpen = 35;  // among the party's pictures
        const StaticActivity& row = *party()->static_activity();
        // `end` is the first stone out of sight. With 7 won and no jump pending, it is 5 * (7 / 5
        // + 1) = 10, so stones 0 to 9 are in the block. With 5 won and the jump pending, `shown`
        // is 4 and `end` stays 5, so the trail doesn't grow before the host has landed.
        const int won = Won(), shown = won - (HasRun() ? 1 : 0), end = kBlock * (shown / kBlock + 1);
        for (int stone = 0; stone < kStones; ++stone) {
            ImageView* picture = stones_[stone];
            RefreshImageResId(picture, row.get_activity_ui_res(stone < won ? kReached : kOpen));
            Find<Text>(picture, "Text_num")->SetOutline(stone < won ? kReachedLine : kOpenLine, kLineWidth);
            // The stone at index `won` gives way to `next_`, which lies in the same spot. While a
            // jump is pending `next_` is hidden, so the plain stone stays.
            picture->SetVisible(stone < end && (stone != won || HasRun()));
        }
        const bool has_next = won < kStones && !HasRun();
        next_->SetVisible(has_next);
        if (has_next) next_->SetPosition(stones_[won]->Position());
        SetText(Find<Text>(next_, "Text_num"), std::to_string(won + 1));
        // A jump that is still running would otherwise carry the host off the place set below.
        host_->StopAllActions();
        host_->SetPosition(PlaceOn(shown));
        Figures().PlayAnimation(figure_, kLookAround, kIdle, kIdleSecs);
        ShowGift();
        // With all 55 levels won the number stays at 55, as there is no level 56.
        ShowPartyLevel(Find(board(), "Button_start"), *party(), std::min(won + 1, kStones));
        ScrollToPos(trail_, host_->Position(), false);
    }

    // The host jumps to the stone that the last level has won.
    void PlayBack(Callback done) override {
        constexpr float kBefore = 0.5f, kJumpSecs = 0.7f, kHeight = 40, kAfter = 0.2f, kRest = 0.5f;
        // Has to be worked out before the next line, which makes HasRun false. An open UI skips
        // the jump, and Draw then puts the host straight on the new stone.
        const bool runs = HasRun() && !CurrentScreen()->IsCurUIShow();
        party()->progress_before = 0;
        if (!runs) {
            Draw();
            return Run(done);
        }
        const int won = Won();
        // Runs when the host touches the stone. After 7 wins the next stone appears at once. After
        // 5 or 10 it doesn't, because it lies behind the gift, and the Draw that follows the
        // rewards shows it.
        const auto land = [=, this] {
            Figures().PlayAnimation(figure_, party()->CanGetReward() ? kCheer : kLanding, kIdle, -1);
            const bool has_next = won < kStones && won % kBlock != 0;
            next_->SetVisible(has_next);
            if (!has_next) return;
            stones_[won]->Hide();
            next_->SetPosition(stones_[won]->Position());
            Animations().NodeCuteAppear(next_, {}, kAfter, true);
        };
        host_->StopAllActions();
        Figures().PlayAnimation(figure_, kJump, {}, false);
        // `done` comes 0.5 + 0.7 + 0.2 + 0.5 = 1.9 seconds after the start, which leaves time to
        // see the landing before rewards cover the board.
        host_->Run(Sequence({Wait(kBefore), JumpTo(PlaceOn(won), kHeight, 1, kJumpSecs), Call(land),
                             Wait(kAfter + kRest), Call(done)}));
    }

private:
    // The numbers depend on each other: gifts 0 to 9 and the balloon as number 10 make 11 blocks
    // of 5 stones, which is 55. The layout needs a node for each stone and gift.
    static constexpr int kStones = 55, kBlock = 5, kBalloon = 10;
    static constexpr int kIdle = 3476, kCheer = 3477, kLanding = 3479, kLookAround = 3480, kJump = 3481;
    static constexpr float kIdleSecs = 5, kSailSecs = 14, kLineWidth = 5;
    static constexpr Color kReachedLine{177, 67, 8, 255}, kOpenLine{83, 94, 108, 255};

    // Capped, because the result is used as an index into the stones.
    int Won() const { return std::min(party()->progress(), kStones); }
    // Whether the last level was won, and the host hasn't jumped to its stone yet. Not stored: after a
    // restart he already stands on it.
    bool HasRun() const { return party()->progress() > 0 && party()->progress_before == party()->progress(); }

    Vec2 PlaceOn(int won) const {
        constexpr Vec2 kFeet{-2, 5};
        // With 3 won the host stands on stones_[2], moved by kFeet; with none he is where the
        // layout put him. The argument mustn't exceed kStones.
        return won < 1 ? start_ : stones_[won - 1]->Position() + kFeet;
    }

    // Shows only the gift that is due next.
    void ShowGift() {
        constexpr float kTurnSecs = 12;
        // The count of taken rewards is also the index of the next gift: with 2 taken, gift 2
        // shows. After the balloon the count is 11, no box matches, and the return below keeps the
        // index in range.
        for (int gift = 0; gift <= kBalloon; ++gift)
            gifts_[gift]->SetVisible(gift == party()->reward_got_count());
        tip_->Hide();
        const int due = party()->reward_got_count();
        if (due > kBalloon) return;
        Animations().NodeRotate(Find(gifts_[due], "Image_rays"), kTurnSecs);
        if (due < kBalloon) Animations().RockNode(Find(gifts_[due], "Image_gift"), 4, true, 0.4f);
    }

    void LookInto(int gift, Node* box) {
        // A gift's index is also its reward's index. The balloon stands for the final reward,
        // which gets a view of its own instead of the tip.
        if (gift < kBalloon) return TogglePrizeTip(tip_, box, party()->GetRewardInfo(gift));
        if (SingleSubsidiaryMenuView* view = Views().GetSingleSubsidiaryMenuView())
            view->EnterProcessDescribe(party()->GetFinalRewardInfo());
    }

    ScrollView* trail_ = nullptr;
    Node *land_ = nullptr, *host_ = nullptr, *tip_ = nullptr;
    Skeleton* figure_ = nullptr;
    Widget* next_ = nullptr;
    Vec2 start_;
    // Counted from 0, so stones_[won - 1] is the last one won and stones_[won] the next to play.
    std::vector<ImageView*> stones_;
    std::vector<Widget*> gifts_;
};

REGISTER_VIEW(SingleAdventurePartyMenuView)
// The adventure has no menu: all ways into it lead to its own screen.
REGISTER_ACTIVITY_MENU(SingleAdventurePartyMenuView, 224, OpenPartyScreen)
