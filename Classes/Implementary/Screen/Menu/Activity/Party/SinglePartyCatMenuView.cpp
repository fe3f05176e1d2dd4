// The cat party: a cat climbs a larder, a cushion for each won level, up to a fish. A lost level drops it
// back to the start.
#include <algorithm>
#include <string>

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

// Seats the cat where it was left and plays what the last level has changed. EnterInfo opens the
// panel and calls ShowCat, which takes the pending action from the event and leads to Hop, Fall or
// Arrive, or on a first visit to ShowAround. Arrive ends with the cat at rest or, once the party
// is complete, in Feast, which pays the prize and closes the menu. `is_ready_` is false while all
// this plays; the start button, OnPlay and the check for time running out depend on it.
class SinglePartyCatMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        constexpr float kFade = 0.3f;
        BindPanel(root, {.mask = "Panel_info", .hides_buttons = true, .fade = kFade}, {.title = ""});
        help_ = BindHelp(root, "Panel_help", "Panel_bg", "Text_continue");
        larder_ = Find<ScrollView>(panel(), "ScrollView_bg");
        land_ = Find(larder_, "Panel_bg");
        Bind(land_, {{"Node_cat", cat_}, {"Image_fish", fish_}, {"Node_feast", feast_}, {"Node_info", tip_}});
        figure_ = Figures().AddAnimation(kSits, Find(cat_, "Node_figure"));
    }
    void AdjustUI() override {
        constexpr float kHelpWidth = 1230;
        EventView::AdjustUI();
        // This help board starts to shrink at 1230, not at the usual 1136.
        FitPartyBoard(Find(panel(help_), "Node_board"), kHelpWidth);
    }

    bool EnterInfo(const ActivityCall& call) {
        constexpr int kPanelOfLevels = 2;
        // OpenPanel must stay the last test: it sets event(), which has to be empty before and is
        // used by the lines below.
        if (!call.activity || event() || !OpenPanel("EnterInfo", call)) return false;
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), false,
                                                  kPanelOfLevels);
        OnPress(Find<Widget>(panel(), "Image_help"), [this] { ShowHelp(help_); });
        OnTap(fish_, [this] { TellPrize(); });
        ShowCat();
        return true;
    }

private:
    static constexpr int kEats = 20071, kSits = 20073, kHops = 20074, kFalls = 20075, kLooksOn = 20076,
                         kFeasts = 20077;
    static constexpr int kTop = 5;        // the cushion beside the fish
    static constexpr float kHopSecs = 1;  // the cat takes off after kOffAfter, and flies for kFlightSecs
    static constexpr float kOffAfter = 0.2f, kFlightSecs = 0.6f;

    Vec2 PlaceOf(int cushion) const { return Find(land_, "Node_pos_" + std::to_string(cushion))->Position(); }
    // Whether the next cushion, or the fish, lies to the left.
    static bool LooksLeft(int cushion) { return cushion == 1 || cushion == 4 || cushion == kTop; }

    void Sit(int cushion) {
        // A hop or fall still running would carry the cat off the cushion.
        cat_->StopAllActions();
        cat_->Show({LooksLeft(cushion) ? -1.f : 1.f, 1}, 255);
        cat_->SetPosition(PlaceOf(cushion));
        Figures().PlayAnimation(figure_, kSits);
    }
    void Follow(bool animated, float secs = 0.5f) {
        constexpr Vec2 kAbove{0, 130};
        ScrollToPos(larder_, cat_->Position() + kAbove, animated, 0, secs);
    }
    // Scrolls to the fish first: from further down its bubble would open beyond the screen.
    void TellPrize() {
        constexpr float kSecs = 0.2f;
        const Callback toggle =
            WhileOpen([this] { TogglePrizeTip(tip_, fish_, event()->GetFinalRewardInfo()); });
        // An open tip closes at once. Only opening needs the scroll, after which `toggle` runs.
        if (tip_->Visible()) return toggle();
        ScrollToPos(larder_, fish_->Position(), true, 0, kSecs, toggle);
    }
    // The timer belongs to the panel, and WhileOpen keeps `run` from touching a menu that was
    // closed meanwhile.
    void After(float secs, Callback run) { DelayTimeFunc(secs, WhileOpen(std::move(run)), panel()); }

    // Shows the cat where it was left, and then what the last level has changed.
    void ShowCat() {
        constexpr float kBefore = 0.5f;
        const EPartyCatAction step = event()->cat_action();
        // Cleared as soon as it is read, so that the next opening doesn't play the same hop or
        // fall again.
        event()->SetCatAction(kCatRests);
        // Where the cat sat before the change: a fall starts from the progress before the loss, a
        // hop from one cushion lower. After a win that makes the progress 3, the cat sits on 2 and
        // hops to 3.
        const int progress = event()->progress(), from = step == kCatFalls   ? event()->progress_before
                                                         : step == kCatWalks ? progress - 1
                                                                             : progress;
        HideAll(land_, {"Node_feast", "Node_info"});
        // An earlier feast may have hidden the fish.
        fish_->Show();
        SetReady(false);
        // PlaceOf looks up a node by its number, so the cushion is kept between 0 and kTop.
        Sit(std::clamp(from, 0, kTop));
        Follow(false);
        // The tour needs an unseen party, no progress and no pending action. A player whose first
        // level was lost sees the fall instead.
        if (!event()->is_cat_party_seen() && progress == 0 && step == kCatRests) return ShowAround();
        After(kBefore, [=, this] {
            if (step == kCatWalks)
                Hop(PlaceOf(std::clamp(progress, 0, kTop)), kHops, [this] { Arrive(); });
            else if (step == kCatFalls)
                Fall();
            else
                Arrive();
        });
    }

    // The first visit begins at the fish.
    void ShowAround() {
        constexpr float kLook = 1.3f, kWay = 0.5f;
        ScrollToPos(larder_, fish_->Position(), false);
        event()->SetCatPartySeen();
        // The view stays on the fish for 1.3 seconds and takes 0.5 to reach the cat. The help
        // opens at 1.8, when the scroll has ended.
        After(kLook, [this] { Follow(true, kWay); });
        After(kLook + kWay, [this] {
            SetReady(true);
            ShowHelp(help_);
        });
    }

    void Hop(Vec2 to, int animation, const Callback& done) {
        constexpr float kHeight = 90;
        cat_->SetScale({to.x < cat_->Position().x ? -1.f : 1.f, 1});
        Figures().PlayAnimation(figure_, animation, {}, false);
        cat_->Run(Sequence({Wait(kOffAfter), JumpTo(to, kHeight, 1, kFlightSecs)}));
        // Starts with the jump and lasts as long, so the view travels with the cat. It aims at the
        // landing place with the same offset that Follow uses.
        After(kOffAfter, [=, this] { ScrollToPos(larder_, to + Vec2{0, 130}, true, 0, kFlightSecs); });
        // The cat lands after 0.2 + 0.6 = 0.8 seconds, which leaves 0.2 on the new place before
        // `done` runs.
        After(kHopSecs, done);
    }

    void Arrive() {
        const int progress = event()->progress();
        // Also reached without a pending action when a complete party is opened again, so a prize
        // that is still unpaid gets its feast and payment then.
        if (event()->IsCompleteParty()) return Feast();
        // Sit turns the cat from the direction of its hop towards the next cushion. It also starts
        // the sitting animation, so the next line has to come after it.
        Sit(std::clamp(progress, 0, kTop));
        Figures().PlayAnimation(figure_, kLooksOn);
        SetReady(true);
    }

    void Fall() {
        constexpr float kFadeSecs = 0.5f, kDepth = 700;
        const float secs = Figures().GetAnimationDuration(figure_, kFalls);
        Figures().PlayAnimation(figure_, kFalls, {}, false);
        // The drop is timed by the animation: if that lasts 3 seconds, the cat stays for 1 and
        // falls for 2.
        cat_->Run(Sequence({Wait(secs / 3), MoveBy({0, -kDepth}, secs * 2 / 3, SineIn)}));
        After(secs, [=, this] {
            // Brings the cat back from 700 below to the first cushion before it fades in there and
            // the view follows it down.
            Sit(0);
            Animations().FadeInNode(cat_, true, kFadeSecs, {}, false);
            Follow(true);
            SetReady(true);
        });
    }

    // The prize is due as soon as the cat has reached the fish, and the party ends when it was taken.
    void Feast() {
        constexpr float kEatSecs = 1.5f;
        // The cat jumps onto the feast's place while the feast is still hidden. Fish and feast are
        // exchanged only when the hop is done.
        Hop(feast_->Position(), kEats, [=, this] {
            fish_->Hide();
            feast_->Show();
            Figures().PlayAnimation(figure_, kFeasts);
            FireworksView::PlayFireworks();
            After(kEatSecs, [this] {
                // With nothing to pay the menu closes directly; otherwise it closes when PayPrize
                // calls back.
                if (!event()->CanGetReward()) return OnClose(0);
                PayPrize(event()->GetFinalRewardInfo(), RewardSource::kCatParty, {},
                         WhileOpen([this] { OnClose(0); }));
            });
        });
    }

    // --- Going on

    void SetReady(bool ready) {
        is_ready_ = ready;
        auto* start = Find<Button>(panel(), "Button_start");
        start->SetVisible(!event()->IsCompleteParty());
        // Once the party is complete, the player can't leave before the prize is paid.
        SetShown(panel(), {"Image_close"}, !event()->IsCompleteParty());
        start->SetEnabled(ready);
        // The number of the level to play, counted from 1: at a progress of 2 the button reads 3.
        SetText(Find<Text>(start, "Text_words"), std::to_string(event()->progress() + 1));
    }

    // The time runs out only while the cat rests: at the fish the prize is paid first, which closes the menu.
    bool IsTimeOver(Id id) const override { return is_ready_ && EventView::IsTimeOver(id); }
    void OnPlay(Id id) override {
        if (!is_ready_) return;
        // The time may have run out since the menu was opened, so it is checked again before a
        // level starts.
        if (IsTimeOver(id)) return OnTimeOver(id);
        StartPartyLevel({.party = event(),
                         .level = event()->GetSinglePartyCurLevel(),
                         .button = Find(panel(), "Button_start"),
                         .going = WhileOpen([this] { Run(call().then.finish); })});
    }

    Id help_ = 0;
    bool is_ready_ = false;  // the cat rests
    // Owned by the layout.
    ScrollView* larder_ = nullptr;
    Node *land_ = nullptr, *cat_ = nullptr, *feast_ = nullptr, *tip_ = nullptr;
    Widget* fish_ = nullptr;
    Skeleton* figure_ = nullptr;
};

REGISTER_VIEW(SinglePartyCatMenuView)
REGISTER_ACTIVITY_MENU(SinglePartyCatMenuView, 257, [](const ActivityCall& call) {
    // A call with the reason Close is turned down before the view is fetched.
    if (call.reason == ActivityReason::Close) return false;
    SinglePartyCatMenuView* view = Views().GetSinglePartyCatMenuView();
    return view && view->EnterInfo(call);
})
