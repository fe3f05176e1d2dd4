// Drivers order from a stock of three foods that levels fill. A driver who isn't served in time leaves.
#include <algorithm>
#include <array>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/ForWidth.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kFoods = 3;

}  // namespace

// ShowOrder draws the whole state: stock, wishes, driver, button text, bar and clock. Both the
// play button and closing go through Serve when the stock covers the order. Serve flies the food,
// Cheer then finishes the order in the event, and after that either the next order shows or the
// prize is paid.
class DriveInActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_info"},
                  {.time = "Image_time/Text_info_time", .play = "Button_begin"});
        BindHelp(root, "Panel_help", "Panel_help_bg", "Text_notice");
        // PlaceWishes moves these nodes, so their places in the layout are kept here, before the
        // first order is shown.
        for (int food = 0; food < kFoods; ++food)
            if (const Node* wish = Find(panel(), Numbered("Image_order/Image_orderFood", food)))
                places_[food] = wish->Position();
    }

    // In a narrow window the trays would overlap.
    void AdjustUI() override {
        EventView::AdjustUI();
        for (int food = 0; food < kFoods; ++food)
            if (Node* tray = Find(panel(), Numbered("Image_food", food))) tray->SetScale(ForWidth(0.72f, 1));
    }

    bool EnterInfo(const ActivityCall& call) {
        if (!OpenPanel("EnterInfo", call)) return false;
        const bool by_player = call.reason == ActivityReason::Entry;
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  by_player);
        ShowGems(Find<Text>(panel(), "Image_gem/Text_gem"));
        if (const MapInfo* city = PlayerLists::GetMapList()->GetCurMap())
            RefreshImageRes(Find<ImageView>(panel(), "Panel_coin/Image_icon"), city->GetMapCoinIcon());
        SetText(Find<Text>(panel(), "Panel_coin/Text_count"),
                Utils::toStringFromIntForDigits(Wallet().coin(), 3));
        OnPress(Find<Widget>(panel(), "Image_help"), [this] { ShowHelp(kHelp); });
        auto* prize = Find<Widget>(panel(), "Image_loadBg/Image_reward");
        Node* tip = Find(panel(), "Image_loadBg/Node_info");
        SetShown(tip, false);
        OnPress(prize, [=, this] {
            if (tip) TogglePrizeTip(tip, prize, event()->GetRewardInfo(0));
        });
        event()->TransFormFoodNums();
        // An order whose time has run out is replaced before ShowOrder draws it and starts its
        // clock.
        if (event()->GetCurrentOrderSecs() <= 0) event()->UpdateNewOrder();
        ShowOrder();
        // Once any reward has been got, the help no longer opens by itself. SetSingleRewardTimes
        // is called only if the help did open.
        if (!event()->IsAnyRewardGot() && ShowHelp(kHelp)) event()->SetSingleRewardTimes();
        return true;
    }

protected:
    bool IsTimeOver(Id id) const override {
        // An earned prize keeps the menu from counting as over, so that it can still be paid after
        // the event's time has run out.
        return EventView::IsTimeOver(id) && !(event() && event()->HasEarnedPrize());
    }

private:
    enum : Id { kInfo, kHelp };

    // --- What shows

    void ShowOrder() {
        const DriveIn::Foods order = event()->GetDriveInOrder(), stock = event()->GetDriveInStock();
        constexpr EStringId kServe = 80057, kPlay = 80058;
        for (int food = 0; food < kFoods; ++food) {
            Node* tray = Find(panel(), Numbered("Image_food", food));
            SetText(Find<Text>(tray, "Image_numBg/Text_num"), std::to_string(stock[food]));
            // Grey and dish exclude each other: stock 0 shows the grey picture, 1 or more the
            // dish.
            SetShown(Find(tray, "Image_gray"), stock[food] < 1);
            SetShown(Find(tray, "Image_dish"), stock[food] >= 1);
        }
        PlaceWishes(order);
        ShowDriver();
        // The text hangs on the same test as OnPlay, so the button names what a press will do.
        // Change both together.
        SetText(Find<Text>(panel(), "Button_begin/Text_words"),
                event()->CheckCanOrderFood() ? kServe : kPlay);
        ShowServed(event()->drive_in_orders());
        RunOrderClock();
    }

    void ShowServed(int served) {
        // At least 1, so the division below is defined. With 2 of 5 orders served, the bar stands
        // at 40 percent and the text reads "2/5".
        const int orders = std::max(event()->GetDriveInOrders(), 1);
        if (auto* bar = Find<LoadingBar>(panel(), "Image_loadBg/Image_bar/LoadingBar"))
            bar->SetPercent(100.f * served / orders);
        SetText(Find<Text>(panel(), "Image_loadBg/Text_loading"),
                std::to_string(served) + "/" + std::to_string(orders));
    }

    // Two wishes stand left and right of the middle, a single one in the middle.
    void PlaceWishes(const DriveIn::Foods& order) {
        constexpr float kAside = 50;
        // Counts the foods that are ordered at all, not the portions. Order {2, 0, 1} gives 2, so
        // food 0 stands 50 left of the middle and food 2 stands 50 right of it.
        const auto count = kFoods - std::ranges::count(order, 0);
        int shown = 0;
        for (int food = 0; food < kFoods; ++food) {
            Node* wish = Find(panel(), Numbered("Image_order/Image_orderFood", food));
            SetShown(wish, order[food] > 0);
            if (!wish || order[food] <= 0) continue;
            const float aside = count == 2 ? (shown == 0 ? -kAside : kAside) : 0;
            // Places are worked out from the stored layout, not from where the wish stands now, so
            // repeated calls don't make it drift. With three wishes each returns to its own place.
            wish->SetPosition(count == kFoods ? places_[food] : places_[1] + Vec2{aside, 0});
            SetText(Find<Text>(wish, "Text_order_num"), "x" + std::to_string(order[food]));
            ++shown;
        }
    }

    void ShowDriver() {
        auto* face = Find<ImageView>(panel(), "Image_userHead");
        // Cheer hides the head while the driver looks out, so it has to be shown again for the
        // next order.
        SetShown(face, true);
        ShowPortrait(face, HeadOfPicture(event()->drive_in_face()), event()->drive_in_frame());
    }

    void RunOrderClock() {
        auto* time = Find<Text>(panel(), "Image_order/Text_dingdan_time");
        Countdown(time, [=, this] {
            // The event is tested first because the clock keeps ticking while the menu is open,
            // and the event may be gone by then.
            if (!event() || event()->IsDriveInOver() || event()->IsRunningTimeOut()) return kCountdownOver;
            constexpr int kHour = 3600;
            const int left = event()->GetCurrentOrderSecs();
            if (left <= 0) {
                // ShowOrder starts a clock for the new order through RunOrderClock, so this one
                // ends here. Otherwise two clocks would write to the same text.
                event()->UpdateNewOrder();
                ShowOrder();
                return kCountdownOver;
            }
            // With 5000 seconds left for the order but 1800 for the event, 1800 is shown, and
            // being under an hour it passes true to time_str.
            const int shown = std::min(left, event()->life_left_secs());  // no driver outstays the event
            SetText(time, Texts().time_str(static_cast<float>(shown), shown < kHour));
            return 1.f;
        });
    }

    // --- Serving

    void OnPlay(Id id) override {
        if (!event()->CheckCanOrderFood()) return EventView::OnPlay(id);
        // The menu stays open after serving, so the lock that Serve sets has to be lifted here.
        Serve([this] { Unlock(kInfo); });
    }

    // Serves a waiting driver before the menu closes, if the stock allows it.
    void OnClose(Id id) override {
        if (!event()->CheckCanOrderFood()) return EventView::OnClose(id);
        // No unlocking here, since the visit goes on to Leave. If this order ends the event, Cheer
        // shows the prize and this callback isn't run.
        Serve([=, this] { Leave(Way::Next, id); });
    }

    void Serve(Callback then) {
        constexpr float kFlightSecs = 0.5f, kNextAfter = 0.12f;
        // Locked before anything moves, so that a second press can't serve the same order again
        // during the flight.
        Lock(kInfo);
        // A clock still running could lapse in mid-flight and replace the order that is being
        // served.
        if (Node* clock = Find(panel(), "Image_order/Text_dingdan_time")) clock->StopAllActions();
        const DriveIn::Foods order = event()->GetDriveInOrder();
        // `secs` grows by one gap per portion. For order {2, 1, 0} the copies start at 0, 0.12 and
        // 0.24 seconds, the last lands at 0.74, and Cheer follows at 0.86.
        float secs = kFlightSecs;
        for (int food = 0; food < kFoods; ++food)
            for (int copy = 0; copy < order[food]; ++copy, secs += kNextAfter)
                FlyFood(food, secs - kFlightSecs, kFlightSecs);
        DelayTimeFunc(secs, WhileOpen([=, this] { Cheer(then); }), panel());
    }

    void FlyFood(int food, float delay, float secs) {
        constexpr float kArch = 160;
        const Node* dish = Find(panel(), Numbered("Image_food", food) + "/Image_dish");
        const Node* bag = Find(panel(), "Image_bag");
        // Without these nodes only the flight is skipped. Serve takes its timing from the order,
        // so Cheer still comes.
        if (!dish || !bag) return;
        const Ref<Node> copy = dish->Clone();
        panel()->AddChild(copy, 10);
        // The copy is a child of the panel while the dish lies deeper in the layout, so the dish's
        // centre goes through world coordinates.
        copy->SetPosition(panel()->FromWorld(dish->ToWorld(dish->Size() / 2)));
        copy->SetAnchor({0.5f, 0.5f});
        // Hidden until its own delay is over; otherwise the waiting copies would already cover the
        // dish.
        copy->Hide();
        const Vec2 target = panel()->FromWorld(bag->ToWorld(bag->Size() / 2));
        copy->Run(Sequence({Wait(delay), Appear(),
                            Together({JumpTo(target, kArch, 1, secs), ScaleTo(0.6f, secs)}), RemoveSelf()}));
    }

    // Stores the served order; then the driver looks out of the roof.
    void Cheer(const Callback& then) {
        constexpr float kSecs = 1.6f;
        // Adds the order by hand, before FinishDriveInOrder runs, so the bar doesn't depend on
        // what that call leaves in the count.
        ShowServed(event()->drive_in_orders() + 1);
        const RewardInfo* prize = event()->FinishDriveInOrder();
        Node* driver = Find(panel(), "Node_npc");
        SetShown(driver, true);
        SetShown(Find(panel(), "Image_userHead"), false);
        SetShown(Find(panel(), "Image_order"), false);
        // Settled right after the order is finished and kept through the delay, so that it belongs
        // to the same moment as `prize`.
        const bool is_over = event()->IsDriveInOver() || !event()->IsRunning();
        const auto go_on = [=, this] {
            SetShown(driver, false);
            SetShown(Find(panel(), "Image_order"), true);
            // Here `then` is dropped: the panel isn't unlocked for another order, and ShowPrize
            // brings the visit to its end.
            if (is_over) return ShowPrize(prize);
            // Draws the next order and restarts the clock that Serve stopped, before `then` gives
            // the panel back to the player.
            ShowOrder();
            then();
        };
        DelayTimeFunc(kSecs, WhileOpen(go_on), panel());
    }

    void ShowPrize(const RewardInfo* prize) {
        TurnTo([=, this] {
            // Finishing the last order may bring no prize, for instance when the event has stopped
            // running; then the visit just ends.
            if (!prize) return EndVisit();
            PayPrize(
                {.goods = EconomyManager::GemsOrCoins({prize->static_reward()->id()}), .way = Payout::Shown});
        });
    }

    std::array<Vec2, kFoods> places_{};
};

REGISTER_VIEW(DriveInActivityMenuView)
REGISTER_ACTIVITY_MENU(DriveInActivityMenuView, 296, [](const ActivityCall& call) {
    const ActivityInfo* event = call.activity;
    if (!event || !event->IsRunning() || event->IsDriveInOver()) return false;
    // The same exception as in IsTimeOver: after the time has run out, the menu opens only for a
    // prize already earned.
    if (event->IsTimeOut() && !event->HasEarnedPrize()) return false;
    // A call with reason Due needs a driver who can be served now. Other calls open the menu even
    // if the stock is too small.
    if (call.reason == ActivityReason::Due && !event->CheckCanOrderFood()) return false;
    DriveInActivityMenuView* view = Views().GetDriveInActivityMenuView();
    return view && view->EnterInfo(call);
})
