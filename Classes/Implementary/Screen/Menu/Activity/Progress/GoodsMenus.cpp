// The menus of the goods event and of speed cooking: goods from ordinary levels fill a bar with three
// rewards.
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// Shows "Collect" while a reward is due, and else "Play". Each opening pays one due reward, whatever the
// player does.
class GoodsMenu : public EventView {
public:
    // `sources` goes along with each payment, and `collects_by_itself` decides whether a due
    // reward is paid without a press.
    GoodsMenu(EViewId id, GrowthParamIndexPackage sources, bool collects_by_itself)
        : EventView(id), sources_(sources), collects_by_itself_(collects_by_itself) {}

    void InitView(Node* root) override {
        // The help is bound second, which matches kHelp = 1; the main panel is the default, 0.
        BindPanel(root, {.mask = "Panel_info"});
        BindPanel(root, {.mask = "Panel_help"});
        Bind(panel(), {{"Button_start", start_}, {"Button_reward", collect_}});
        track_.Bind(Find(panel(), "Image_reward"));
    }

    bool EnterInfo(const ActivityCall& call) {
        constexpr float kCollectsAfter = 1.6f;
        if (!OpenPanel("EnterInfo", call)) return false;
        const ActivityInfo& goods = *event();
        SetText(Find<Text>(panel(), "Text_info"), goods.GetObjectiveTips());
        SetText(Find<Text>(panel(), "Text_info_tip"), goods.GetObjectiveDetail());
        RefreshImageRes(Find<ImageView>(panel(), "Image_icon"), goods.GetElementRes());
        track_.Show(goods);
        // The handler asks for event() again at the tap. Using `goods` in it would make [=] copy
        // the whole ActivityInfo.
        for (int reward = 0; reward < goods.GetObjectiveSize(); ++reward)
            OnPress(dynamic_cast<Widget*>(track_.box(reward)),
                    [=, this] { track_.ToggleTip(*event(), reward); });

        // Read once, so that the two buttons, the pop-in and the timer agree with each other.
        const bool is_due = IsDue();
        SetShown(start_, !is_due);
        SetShown(collect_, is_due);
        OnClick(collect_, [this] { Collect(); });
        if (is_due) PopIn({collect_});
        // The button works during the wait too, so Collect can be reached in two ways; it tests
        // for itself whether a reward is still due.
        if (is_due && collects_by_itself_)
            DelayTimeFunc(kCollectsAfter, WhileOpen([this] { Collect(); }), panel());
        return true;
    }

    bool EnterHelp(const ActivityCall& call) {
        if (!OpenPanel("EnterHelp", call, kHelp)) return false;
        // Called only once the panel is open, so a help that failed to open doesn't count.
        event()->TriggerDayPop();
        SetText(Find<Text>(panel(kHelp), "Node_objective/Text_objective"), event()->GetObjectiveDesc(-1));
        SetText(Find<Text>(panel(kHelp), "Text_info"), event()->GetObjectiveDetail());
        for (const char* good : {"Image_good1", "Image_good2", "Image_good3"})
            RefreshImageRes(Find<ImageView>(Find(panel(kHelp), "Node_objective"), good),
                            event()->GetElementRes());
        return true;
    }

private:
    static constexpr Id kHelp = 1;

    // Allows for a missing event, because handlers and the timer may ask long after the menu was
    // opened.
    bool IsDue() const { return event() && event()->CanGetReward(); }
    // A due reward outlasts the event's time, so the menu stays until it is paid.
    bool IsTimeOver(Id id) const override { return EventView::IsTimeOver(id) && !IsDue(); }
    // Closing the main panel with a reward due pays it instead. The help has another id and closes
    // as usual.
    void OnClose(Id id) override { id == 0 && IsDue() ? Collect() : EventView::OnClose(id); }

    void Collect() {
        TurnTo([this] {
            // Tested inside TurnTo, at the moment of paying, and not when the button was pressed.
            // With nothing due any more, the visit ends without a payment.
            if (!IsDue()) return EndVisit();
            PayPrize(event()->GetCurRewardInfoExt(), sources_, {});
        });
    }

    const GrowthParamIndexPackage sources_;
    const bool collects_by_itself_;
    RewardTrack track_;
    Button *start_ = nullptr, *collect_ = nullptr;  // owned by the layout
};

// False tells the caller that no menu opened, be it for want of a view or because the panel
// refused.
bool Open(GoodsMenu* view, const ActivityCall& call) {
    return view && (call.reason == ActivityReason::Help ? view->EnterHelp(call) : view->EnterInfo(call));
}

}  // namespace

class GoodsActivityMenuView final : public GoodsMenu {
public:
    // Pays a due reward by itself after 1.6 seconds.
    explicit GoodsActivityMenuView(EViewId id) : GoodsMenu(id, RewardSource::kGoods, true) {}
};

class FastCookingActivityMenuView final : public GoodsMenu {
public:
    // Waits for the player to press the collect button or close the menu before it pays.
    explicit FastCookingActivityMenuView(EViewId id) : GoodsMenu(id, RewardSource::kFastCooking, false) {}
};

REGISTER_VIEW(GoodsActivityMenuView)
REGISTER_VIEW(FastCookingActivityMenuView)
REGISTER_ACTIVITY_MENU(GoodsActivityMenuView, 35, [](const ActivityCall& call) {
    // Close is turned down before the view is fetched, because Open would answer it by showing the
    // main panel.
    return call.reason != ActivityReason::Close && Open(Views().GetGoodsActivityMenuView(), call);
})
REGISTER_ACTIVITY_MENU(FastCookingActivityMenuView, 274, [](const ActivityCall& call) {
    return Open(Views().GetFastCookingActivityMenuView(), call);
})
