// A long road of rewards for goods collected in levels. The HUD pays each stage on the map; this menu pays
// those that are still due.
#include <algorithm>

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/RichTextParser.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// One panel shows the current stage above a scrolling road with a card for each stage. EnterInfo
// fills both from the event, and if a reward is due it locks the buttons and collects by itself
// after a short wait. Stage and StagePercent supply the position for the stage display and the
// road alike, so the two agree.
class LongCollectActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_info"});
        Bind(panel(), {{"ScrollView_process", strip_}, {"Panel_template", card_}});
    }

    bool EnterInfo(const ActivityCall& call) {
        constexpr float kCollectsAfter = 1.6f;
        if (!OpenPanel("EnterInfo", call)) return false;
        const bool by_player = call.reason == ActivityReason::Entry;
        // Reports 1 if the player has opened the menu, 0 if it has opened by itself.
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  !by_player, 2);
        Dress();
        ShowStage();
        ShowRoad();
        // With a reward due, the start and close buttons are locked until Collect runs 1.6 seconds
        // later, so that the player sees the stage first but can't leave before the payment.
        if (event()->CanGetReward()) {
            for (const char* name : {"Button_start", "Image_close"})
                if (auto* button = Find<Widget>(panel(), name)) button->SetTouchOn(false);
            DelayTimeFunc(kCollectsAfter, WhileOpen([this] { Collect(); }), panel());
        }
        return true;
    }

private:
    // A reward that is still due keeps the menu open past the end of the event, until it has been
    // collected.
    bool IsTimeOver(Id id) const override { return EventView::IsTimeOver(id) && !event()->CanGetReward(); }

    void Collect() {
        TurnTo([this] {
            GrowthParamIndexPackage sources;
            event()->GetGrowthParamIndexPackage(sources);
            PayPrize(event()->GetCurRewardInfoExt(), sources, {});
        });
    }

    int Stage() const {
        const StaticActivity& row = *event()->static_activity();
        // Progress can run past the last objective, so it's capped there before the lookup. The
        // clamp then keeps the index within the rewards, and a finished road stays on its last
        // stage.
        const int ahead = row.objective_pre_index(std::min(event()->progress(), row.objective_final()));
        return std::clamp(ahead, 0, event()->GetLastRewardIndex());
    }
    float StagePercent() const {
        // The float factor comes first, so that the division isn't a whole-number one: 3 of 12
        // gives 25. The lower bound of 1 prevents a division by zero.
        return 100.f * event()->GetCurStageCurProgress() / std::max(event()->GetCurStageProgess(), 1);
    }

    // Each event has a board of its own.
    void Dress() {
        RefreshImageResId(Find<ImageView>(panel(), "Image_board"),
                          event()->static_activity()->get_activity_ui_res(8));
        RefreshImageRes(Find<ImageView>(panel(), "Image_progress/Image_icon"), event()->GetIconRes());
        RichTextParser::ShowIn(Find<Text>(panel(), "Panel_text_info/Text_info"),
                               event()->GetObjectiveTips("*"));
    }

    void ShowStage() {
        Node* stage = Find(panel(), "Image_progress");
        ShowReward(Find(stage, "Image_reward"), Goods(event()->GetRewardInfo(Stage()), Goods::OfLastCity));
        SetText(Find<Text>(stage, "Image_bar/Text_progress"), event()->GetCurProgressStrExt());
        if (auto* bar = Find<LoadingBar>(stage, "Image_bar/LoadingBar_progress"))
            bar->SetPercent(StagePercent());
    }

    void ShowRoad() {
        constexpr float kCentresAfter = 0.5f;
        if (!strip_ || !card_) return;
        // Taken once and handed to each card, so that cards filled later, while the list scrolls,
        // still agree with the others about the current stage.
        const int now = Stage();
        // The list numbers its cards from 1 and the stages count from 0.
        RowList road{.count = event()->GetObjectiveSize(),
                     .fill = [=, this](int number, Widget* card) { FillCard(number - 1, card, now); },
                     .gap = 0};
        // A short road stands in the middle.
        constexpr float kRoom = 980;
        // With cards 150 wide, four need 600 and the strip shrinks to that; ten need 1500, so the
        // strip stays at 980 and scrolls.
        const float length = card_->Size().x * static_cast<float>(road.count);
        strip_->SetSize({std::min(kRoom, length), strip_->Size().y});
        InitScrollItemsHorizontalList(strip_, card_, road);
        // The half card aims at the centre of the current card: at stage 3 with cards 150 wide,
        // that is 525.
        const float middle = card_->Size().x * (static_cast<float>(now) + 0.5f);
        DelayTimeFunc(kCentresAfter, WhileOpen([=, this] {
                          ScrollToPos(strip_, {middle, 0}, true, 0, 0.5f);
                      }),
                      strip_);
    }

    void FillCard(int stage, Widget* card, int now) const {
        constexpr int kCards = 133044;  // the first of three pictures: past, now, ahead
        constexpr EActivityResIndex kMarks[] = {9, 11, 10};
        // The list calls this through a stored callback, which may run when there is no event.
        if (!event()) return;
        // The state is an index into both sets of pictures. The frames lie in a row from kCards,
        // but the marks don't, so kMarks has to keep the order past, now, ahead.
        const int state = stage < now ? 0 : stage == now ? 1 : 2;
        auto* frame = Find<ImageView>(card, "Image_frame");
        RefreshImageResId(frame, kCards + state);
        RefreshImageResId(Find<ImageView>(card, "Image_stage_bg"),
                          event()->static_activity()->get_activity_ui_res(kMarks[state]));
        ShowReward(Find(frame, "Image_reward"), Goods(event()->GetRewardInfo(stage), Goods::OfLastCity));
        // Asked of the event and not derived from the state, because a stage already passed may
        // have a reward that is still due.
        SetShown(Find(frame, "Image_get"), event()->IsRewardGot(stage));
        SetShown(Find(frame, "Image_lock"), state == 2);
        SetText(Find<Text>(card, "Image_stage_bg/Text_stage"), std::to_string(stage + 1));
        Node* way = Find(card, "Image_progress_bg");
        // The bar is the piece of road that leads to this card, so the first card has none. It's
        // full behind the player, partly filled at the current stage and empty ahead.
        SetShown(way, stage > 0);
        if (auto* bar = Find<LoadingBar>(way, "LoadingBar_progress"))
            bar->SetPercent(state == 0 ? 100 : state == 1 ? StagePercent() : 0);
    }

    ScrollView* strip_ = nullptr;  // owned by the layout
    Widget* card_ = nullptr;
};

REGISTER_EVENT_MENU(LongCollectActivityMenuView, 21003, EnterInfo)
