// Collecting a day of the sign-in, and its milestones.
#include <algorithm>
#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Gift/RewardPreviewMenuView.h"
#include "Implementary/Screen/Menu/Shop/SignIn/DayGoods.h"
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Values.h"

namespace {

// The length of the milestone bar. Counts above it are drawn as a full bar.
constexpr int kCycleDays = 30;
constexpr float kPause = 1;  // seconds between two steps of a collection

// Stores the gift, its mark and the count of days in one write. The animations that follow change nothing.
void GrantToday(bool doubled) {
    // Without a current day the gift is already taken, and paying again would give it twice.
    if (!SignInWeek().GetCurDaySign()) return;
    SignInMilestones().LoadDaySignLongTermInfo();  // begins a new cycle if the last one is complete
    Payout gift = EconomyManager::TodaysSignIn();
    gift.doubled = doubled;
    gift.way = Payout::Silent;
    // The old mark is captured before it is replaced, so it still runs, followed by the count of
    // days. The new cycle must have begun by then, or today would be added to the finished one.
    gift.mark = [take = gift.mark] {
        take();
        SignInMilestones().increaseOneProgress();
        SignInMilestones().SaveDaySignLongTermInfo();
    };
    Economy().PayReward(std::move(gift));
}

}  // namespace

void SevenDaySignView::Collect(bool by_video) {
    constexpr int kSignInVideo = 2;
    // Read before the grant, after which the day is no longer the active one. The animations need
    // it to find the day's icons.
    const int day = SignInWeek().GetCurActiveDaySign();
    if (day < 0) return ExitDaysSign();
    // Stays locked through the whole collection. The paths out are a video that calls the unlock
    // below, or the view's end.
    SetLocked(true);
    // WhileAlive guards the step that uses the view, while the fireworks themselves don't depend
    // on it.
    const Callback celebrate = [show = WhileAlive(this, [this, day, by_video] {
                                    ShowCollection(day, by_video ? 2 : 1);
                                })] { FireworksView::PlayFireworks(show); };
    if (by_video) {
        // If the gift was collected before a late video began, the video pays only the second half.
        const auto give = [gift = EconomyManager::TodaysSignIn()] {
            if (SignInWeek().GetCurDaySign()) return GrantToday(true);
            Economy().PayReward(
                {.goods = gift.goods, .sources = gift.doubled_sources, .way = Payout::Silent});
        };
        // Nothing is granted before `give` runs, so unlocking the buttons is enough to let the
        // player choose again.
        return Economy().ForVideo(kSignInVideo, give, celebrate,
                                  WhileAlive(this, [this] { SetLocked(false); }));
    }
    // Grants first and celebrates after, so a player who leaves during the show loses nothing.
    GrantToday(false);
    celebrate();
}

// Only shows the goods, which are stored already. `factor` is 2 after a video, so a thing with a
// count of 3 shows as 6. `day` must be a valid index, since its info is dereferenced.
void SevenDaySignView::ShowCollection(int day, int factor) {
    int number = 0;
    for (const DayThing& thing : ThingsOf(Goods(SignInWeek().day_sign_info(day)->GetRewardInfo()))) {
        // RefreshDay fills the icons from the same ThingsOf list, so the first thing flies from
        // Image_icon_1, the second from Image_icon_2. A thing without an icon has no place to fly
        // from, but is still shown.
        Node* icon = Day(day) ? Day(day)->Child("Image_icon_" + std::to_string(++number)) : nullptr;
        const int count = thing.count * factor;
        if (thing.kind == DayThing::Prop)
            EconomyManager::GetPropRewardTips(thing.id, count, {}, icon);
        else
            Economy().GetGameRewardProgress({.coins = thing.kind == DayThing::Coins ? count : 0,
                                             .gems = thing.kind == DayThing::Gems ? count : 0,
                                             .city = thing.id,
                                             .from = icon});
    }
    // The pause lets the goods leave before the day turns to received. Then the steps run in a
    // chain: the star flies, the bar grows, and the milestone is paid or the view closes.
    DelayTimeFunc(
        kPause,
        [this, day] {
            RefreshDaysSign();
            FlyToBar(day, [this] {
                RefreshLongTermSignView(false);
                PayMilestoneAndLeave();
            });
        },
        editor_root());
}

// Runs `done` even when no star can fly; otherwise the view would stay locked with no way out.
void SevenDaySignView::FlyToBar(int day, Callback done) {
    constexpr int kStar = 20092, kFrames = 30;
    Node* layer = Find(panel(), "Panel_anim");
    // Removes the star of an earlier collection.
    if (layer) layer->RemoveAllChildren();
    Skeleton* star = layer && bar_ && Day(day)
                         ? SpineTools::SharedSpineTools()->AddAnimationAndPlay(kStar, layer)
                         : nullptr;
    if (!star) return Run(done);
    star->SetPosition(MiddleOf(Day(day), layer));
    // Aims at the end of the filled part, as an offset from the bar's middle. A bar 300 wide at
    // 40% gives (40 - 50) * 300 / 100 = -30. The bar still has its old value here, since it grows
    // after the star lands.
    Animations().FlyBezierToNode(star, bar_, 0, 0.2f, std::move(done), kFrames,
                                 {(bar_->Percent() - 50) * bar_->Size().x / 100, 0});
}

// --- Milestones

void SevenDaySignView::RefreshLongTermSignView(bool is_entry) {
    constexpr int kClosedChest = 32004, kOpenChest = 32003, kClosedLast = 32006, kOpenLast = 32005;
    constexpr EStringId kDaysSignedIn = 11007;
    // Maps days to a part of the bar: 15 gives 0.5, and 30 or more gives 1.
    const auto share = [](int days) { return static_cast<float>(std::min(days, kCycleDays)) / kCycleDays; };
    const int count = SignInMilestones().count();
    SetText(Find<Text>(track_, "Text_longSignCount"),
            Texts().str(kDaysSignedIn) + std::to_string(count) + "/" + std::to_string(kCycleDays));
    // Without the bar the chests are skipped too.
    if (!bar_) return;
    // On entry the bar fills from empty; after a collection it grows from where it stands.
    RunFromToLoadingBarTimer(bar_, is_entry ? 0 : bar_->Percent(), 100 * share(count), 0.5f);

    for (int i = 0; const DaySignLongTermInfo* milestone = SignInMilestones().long_sign_info(i); ++i) {
        auto* target = dynamic_cast<ImageView*>(Target(i));
        if (!target) continue;
        // The last milestone, the one with none after it, has its own pair of chest pictures.
        const bool is_last = !SignInMilestones().long_sign_info(i + 1);
        RefreshImageResId(target, milestone->is_collected ? (is_last ? kOpenLast : kOpenChest)
                                  : is_last               ? kClosedLast
                                                          : kClosedChest);
        // Place, label and press are set once on entry. A refresh after a collection changes just
        // the pictures, the count and the bar.
        if (!is_entry) continue;
        target->SetX(track_->Size().x * share(milestone->days));
        SetText(Find<Text>(target, "Text_targetCnt"), std::to_string(milestone->days));
        // Looks up the milestone again on each press, so a chest collected since then opens no
        // preview.
        OnPress(target, [target, i] {
            if (const DaySignLongTermInfo* now = SignInMilestones().long_sign_info(i);
                now && !now->is_collected)
                if (auto* preview = Views().GetRewardPreviewMenuView())
                    preview->EnterPreview(now->GetRewardInfo(), target->AnchorToWorld());
        });
    }
}

void SevenDaySignView::PayMilestoneAndLeave() {
    // Nothing unlocks the buttons here, because both branches below end in ExitDaysSign. The next
    // EnterDaysSign unlocks them.
    SetLocked(true);
    SetShown(close_, false);
    // Negative when today's count reaches no milestone. No chest is picked then, and the pause
    // still runs.
    const int index = SignInMilestones().getActiveRewardIndex(SignInMilestones().count());
    Widget* target = index < 0 ? nullptr : Target(index);
    Animations().RockNode(target, 2, true, 0.1f);
    DelayTimeFunc(
        kPause,
        [this, target] {
            // Decides by what is unpaid, not by `index`, so a milestone left from an earlier visit
            // is paid too.
            const DaySignLongTermInfo* milestone = SignInMilestones().noGetRewardInfo();
            if (!milestone) return ExitDaysSign();
            if (target) target->StopAllActions(), target->SetRotation(0);
            Economy().GetDaySignLongTermReward(milestone->GetRewardInfo(),
                                               WhileAlive(this, [this] { ExitDaysSign(); }), [] {
                                                   // Marks the milestone as collected and saves that.
                                                   // It uses no view, so it doesn't depend on this one
                                                   // being open.
                                                   SignInMilestones().GetDaySignLongTermReward();
                                                   SignInMilestones().SaveDaySignLongTermInfo();
                                               });
        },
        editor_root());
}
