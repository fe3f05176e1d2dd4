// The sign-in's board and its days.
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Shop/SignIn/DayGoods.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(SevenDaySignView)

void SevenDaySignView::InitView(Node* root) {
    // The view wires its own ways to close in EnterDaysSign: the close button, and taps on the
    // mask or the panel.
    BindPopup(root, {.mask = "Panel_day_sign",
                     .panel = "Panel_bg",
                     .closable = false,
                     .gives_up = false,
                     .closes_others = true});
    Bind(panel(), {{"Button_reward", collect_},
                   {"Button_reward_double", double_},
                   {"Image_close", close_},
                   {"Text_time", time_},
                   {"Panel_long_sign/Image_longBarBg", track_},
                   {"Panel_long_sign/Image_longBarBg/LoadingBar_longBarProgress", bar_}});
}

// Days count from 0 and the layout from 1, so Day(0) is Image_day1.
Node* SevenDaySignView::Day(int index) const {
    return Find(panel(), "Panel_short_sign/Image_day" + std::to_string(index + 1));
}
// Counts like Day. Callers check for null, as a milestone may lack its widget.
Widget* SevenDaySignView::Target(int index) const {
    return Find<Widget>(track_, "Image_longTarget" + std::to_string(index + 1));
}

bool SevenDaySignView::EnterDaysSign(Callback on_close) {
    // Captures no view, and looks up the HUD when it runs, since that may not exist.
    const auto closed = [on_close] {
        Run(on_close);
        FrameMenuView* hud = Views().GetExistFrameMenuView();
        if (!hud) return;
        hud->RefreshShopGift();
        hud->RefreshMenuMark();
    };
    if (!ShowPopup("", closed)) return false;
    DaySignList& week = SignInWeek();
    // Must come before the refreshes and the check for a current day below, which read this data.
    week.ReadDaySignInfo();
    OnClick(collect_, [this] { Collect(false); });
    OnClick(double_, [this] { Collect(true); });
    OnPress(close_, [this] { ExitDaysSign(); });
    for (Widget* area : {mask(), panel()})
        OnTap(area, [this] {
            // The close button is hidden while a gift waits, so a tap can't dismiss the view then
            // either.
            if (IsShown(close_) && is_tappable_) ExitDaysSign();
        });
    RefreshDaysSign();
    RefreshLongTermSignView(true);
    // The last visit may have ended locked: PayMilestoneAndLeave locks the buttons and leaves them
    // so.
    SetLocked(false);
    PlayEntry();

    if (week.GetCurDaySign()) {
        OfferGift();
    } else {
        // Must run before PayMilestoneAndLeave, which hides the close button that this shows. A
        // milestone can be left unpaid if an earlier visit ended between the day's grant and the
        // milestone's payment; it is paid now.
        CountDownToMidnight();
        if (SignInMilestones().noGetRewardInfo()) PayMilestoneAndLeave();
    }
    return true;
}

void SevenDaySignView::ExitDaysSign() {
    // With the close button hidden, taps do nothing and the countdown can't offer a gift while the
    // view closes.
    SetShown(close_, false);
    HidePopup();
}

// Staggers the days: the first starts from 0.2 and each later one adds 0.07, up to 0.62 for the
// seventh.
void SevenDaySignView::PlayEntry() {
    for (int day = 0; day < DaySignInfo::kDays; ++day)
        Animations().ShowNodeAction(Day(day), 0.2f + 0.07f * static_cast<float>(day), 0.2f, 0.2f, 1, {},
                                    true);
}

void SevenDaySignView::CountDownToMidnight() {
    constexpr float kUntilTaps = 1;  // seconds: a double tap that opens the view doesn't close it
    is_tappable_ = false;
    DelayTimeFunc(kUntilTaps, WhileOpen([this] { is_tappable_ = true; }));
    SetShown(panel(), {"Text_time", "Text_time_tip", "Image_close"}, true);
    SetShown({collect_, double_}, false);
    Countdown(time_, [this, today = Utils::getSystemYearDay()] {
        DaySignList& week = SignInWeek();
        // `today` is the day on which the countdown began. Once the date differs, the data is read
        // again on each call until it yields a current day.
        if (Utils::getSystemYearDay() != today) week.ReadDaySignInfo();
        // A hidden close button means that the view is closing or paying a milestone, and a new
        // gift mustn't interrupt that.
        if (week.GetCurDaySign() && IsShown(close_)) {
            RefreshDaysSign();
            OfferGift();
            return kCountdownOver;
        }
        const int left = Utils::SecondsToMidnight();
        SetText(time_, Texts().time_str(static_cast<float>(left), false));
        // Asks for the next call when the text will change, rather than at a fixed pace.
        return Utils::SecondsUntilTextChanges(left);
    });
}

void SevenDaySignView::OfferGift() {
    // Dereferences the current day, so call this only when there is one; both callers check. The
    // last day's gift can't be doubled.
    const bool may_double = User().IsVideoAdEnable(true, false) && !SignInWeek().GetCurDaySign()->IsLastDay();
    HideAll(panel(), {"Text_time", "Text_time_tip", "Image_close"});
    SetShown(collect_, true);
    SetShown(double_, may_double);
    PlaceAt(collect_, may_double ? "Node_beside" : "Node_alone");
    PopIn({collect_, double_});
}

// Covers both collect buttons and the milestone chests, so that neither a second collection nor a
// preview starts during a collection. The loop over milestones ends at the first index without
// one.
void SevenDaySignView::SetLocked(bool locked) {
    for (Widget* button : {collect_, double_})
        if (button) button->SetEnabled(!locked);
    for (int i = 0; SignInMilestones().long_sign_info(i); ++i)
        if (Widget* target = Target(i)) target->SetEnabled(!locked);
}

// --- The days

void SevenDaySignView::RefreshDaysSign() {
    for (int index = 0; index < DaySignInfo::kDays; ++index)
        if (const DaySignInfo* day = SignInWeek().day_sign_info(index); day && Day(index))
            RefreshDay(Day(index), *day);
}

void SevenDaySignView::RefreshDay(Node* item, const DaySignInfo& day) {
    constexpr size_t kLastDaysIcons = 4;
    constexpr float kTurnSecs = 5, kSwingSecs = 0.1f;
    SetText(Find<Text>(item, "Image_hat/Text_name"), day.GetName());
    SetShown(item, {"Image_get_icon", "Image_get_mask"}, day.is_received);
    SetShown(item, {"Image_light", "Image_today"}, day.is_active);
    if (day.is_active) Animations().NodeRotate(Find(item, "Image_light"), kTurnSecs);

    const std::vector<DayThing> things = ThingsOf(Goods(day.GetRewardInfo()));
    // The last day has four icon slots and other days have one. Things beyond the slots aren't
    // shown, though they are still paid.
    const size_t icons = day.IsLastDay() ? kLastDaysIcons : 1, shown = std::min(icons, things.size());
    for (size_t i = 0; i < icons; ++i) {
        auto* icon = Find<ImageView>(item, "Image_icon_" + std::to_string(i + 1));
        // Slots without a thing are hidden, so a last day with three things leaves no empty fourth
        // icon.
        SetShown(icon, i < shown);
        if (!icon || i >= shown) continue;
        RefreshImageRes(icon, things[i].picture);
        SetText(Find<Text>(icon, "Text_num"), things[i].amount);
        // Spreads the icons evenly over the day's width. One icon sits at 0.6 / 1.2 = 0.5, the
        // middle; four sit at about 0.14, 0.38, 0.62 and 0.86 of the width.
        icon->SetX(item->Size().x * (static_cast<float>(i) + 0.6f) / (static_cast<float>(shown) + 0.2f));
        // The view refreshes a day several times. Without the stop and the reset, a day that is no
        // longer active would go on rocking or stay tilted.
        icon->StopAllActions();
        icon->SetRotation(0);
        if (day.is_active) Animations().RockNode(icon, i == 0 ? 2 : 4, true, kSwingSecs);
    }
}

bool OpenSignIn(Callback closed) {
    SevenDaySignView* view = Views().GetSevenDaySignView();
    return view && view->EnterDaysSign(std::move(closed));
}
