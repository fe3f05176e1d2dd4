/*
 * Ties the buttons around the chapter screen to what they open, and keeps their pictures, clocks
 * and progress current. The constructor links the children of both columns by widget name to an
 * activity kind, or to the mystic shop if no kind matches. Refresh starts a countdown whose step,
 * RefreshTimed, shows, stacks and updates the buttons and answers when it wants to run again. A
 * tap on an event's button looks the event up anew, as it may have ended since the last step.
 * Events and the month card open through LeaveForMenu with a way back, which also runs if the menu
 * doesn't open.
 */
#include "Implementary/Screen/Menu/Map/Chapter/SideButtons.h"

#include <algorithm>

#include "Core/Continuations.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr char kColumn[] = "Panel_activity_btn_container";
constexpr char kLeftColumn[] = "Panel_activity_btn_container_l";  // holds only the lottery's button

// Null if the kind has no event to show now: the refresh then hides the button, and a tap does
// nothing.
ActivityInfo* EventOf(const ActivityKind& kind) { return EventRules::Of(kind.type).ShownEvent(); }

// Returns null for the mystic shop's button.
const ActivityKind* KindOf(const Node& button) {
    // A kind without a button has a null widget name, so that is tested before the names are
    // compared.
    for (const ActivityKind& kind : ActivityKind::All())
        if (kind.button.widget && button.Name() == kind.button.widget) return &kind;
    return nullptr;
}

// ShowTime and ShowEvent return the seconds until the text changes.
float ShowTime(Node* button, const EventRules::TimeShown& time) {
    ViewTexts::SetText(Find<Text>(button, "Image_time/Text_time"), time.left);
    return time.next_secs;
}

float ShowEvent(const ActivityInfo& event, Node* button) {
    // Sets the event's own icon at each step. RefreshActivityProgress may replace it, so it has to
    // run after this.
    ViewImages::RefreshImageRes(Find<ImageView>(button, "Image_icon"), event.GetIconRes());
    return ShowTime(button, EventRules::Of(event.GetActivityType()).TimeLeft(event));
}

// Shows the chapter's levels, even if the event's button was tapped beside the upgrades. A hard level counts
// for no event: selects an ordinary one instead.
void ReturnToPlay() {
    const LevelInfo* level = Runtime().GetEnterLevelInfo();
    // FindLevel may find nothing. The selection then stays as it is, and the chapter opens with
    // the ids that Runtime holds.
    if (level && level->IsHardLevel()) level = level->GetChapterInfo()->FindLevel();
    if (level) Runtime().SelectLevel(level);
    OpenChapter(Runtime().select_chapter_id_, Runtime().enter_level_id_);
}

}  // namespace

SideButtons::SideButtons(GameChapterView& view) : ChapterPart(view) {
    for (const char* column : {kColumn, kLeftColumn})
        for (const Ref<Node>& button : view.FindWidget(column)->Children()) {
            // The listener keeps this pointer, so the entries of ActivityKind::All() must live as
            // long as the buttons.
            const ActivityKind* kind = KindOf(*button);
            AddTouchListener(dynamic_cast<Widget*>(button.get()),
                             [this, kind] { kind ? OpenEvent(*kind) : void(OpenMysticShop()); });
        }
    AddTouchListener(dynamic_cast<Widget*>(view.FindWidget("Image_monthcard_bg")),
                     [this] { OpenMonthCard(); });
    AddTouchListener(dynamic_cast<Widget*>(view.FindWidget("Panel_levels_gift")),
                     [this] { OpenLevelsGift(); });
}

// Buttons with a clock count down while the screen is open, and go when their time is over.
void SideButtons::Refresh() const {
    // The step ends the countdown once the screen is hidden, so Refresh has to be called again
    // when the screen comes back.
    RunCountdown(view_.FindWidget(kColumn),
                 [this] { return view_.IsShown() ? RefreshTimed() : kCountdownOver; });
    // The levels gift and the month card are not part of the countdown: they change on a refresh,
    // not with the clock.
    RefreshLevelsGift();
    view_.FindWidget("Image_monthcard_bg")->SetVisible(Channel().IsChinaChannel() && User().HoldsMonthCard());
}

float SideButtons::RefreshTimed() const {
    constexpr float kFirst = 100, kPitch = 156, kWithoutShrinking = 3.5f;
    // Starts from the lottery's wait, which is 60 seconds without a lottery, so the column is
    // looked at again even if no button in it has a clock. This is also how an event that begins
    // meanwhile gets its button.
    float shown = 0, next_secs = RefreshLottery();
    for (const Ref<Node>& button : view_.FindWidget(kColumn)->Children()) {  // from below
        const ActivityKind* kind = KindOf(*button);
        const ActivityInfo* event = kind ? EventOf(*kind) : nullptr;
        MysticShopInfo& shop = MysticShopNow();
        // The mystic shop lives on for a day in which it sells nothing any more.
        const bool has_shop =
            !kind && Channel().IsChinaChannel() && shop.CheckLife() && shop.IsCurMysticActive();
        // At most one of the two holds, because has_shop needs a button without a kind. Further
        // down, a visible button without an event is therefore the shop's.
        button->SetVisible(event || has_shop);
        if (!button->Visible()) continue;
        // Only visible buttons take a place, so hidden ones leave no gap: the first stands at 100,
        // the second at 256, the third at 412.
        button->SetY(kFirst + kPitch * shown++);
        // The shortest wait wins, so that no text is left standing after its time. For waits of
        // 60, 30 and 1 the next step comes after 1 second.
        next_secs = std::min(next_secs, event ? ShowEvent(*event, button)
                                              : ShowTime(button, {shop.GetCurMysticShopLeftTimeStr(),
                                                                  shop.GetCurMysticShopTimeUpdateDelta()}));
        // Not all buttons have a progress bar, so the child is looked for first.
        if (event && button->Child("Image_progress_bg")) RefreshActivityProgress(*event, button);
    }
    // Up to three buttons keep their full size. From four on the column shrinks to fit: five
    // buttons give 3.5 / 5 = 0.7.
    view_.FindWidget(kColumn)->SetScale(kWithoutShrinking / std::max(shown, kWithoutShrinking));
    return next_secs;
}

void SideButtons::RefreshActivityProgress(const ActivityInfo& event, Node* button) {
    // A picture of 0 means that the event has none for this progress, and the icon set before
    // stays.
    if (const int picture = EventRules::Of(event.GetActivityType()).PictureAt(event, event.progress()))
        RefreshImageResId(Find<ImageView>(button, "Image_icon"), picture);
    const EventStanding standing = event.Standing();
    Node* bar = Find(button, "Image_progress_bg");
    Find<LoadingBar>(bar, "LoadingBar_progress")->SetPercent(standing.Percent());
    SetText(Find<Text>(bar, "Text_progress"), standing.Text());
    SetShown(bar, {"Image_reward"}, event.CanGetReward());
}

float SideButtons::RefreshLottery() const {
    constexpr float kNone = 60;
    Node* button = view_.FindWidget(kLeftColumn)->Children().front();
    // The first child of the left column must bear the widget name of a kind, as the result of
    // KindOf is dereferenced at once.
    const ActivityInfo* event = EventOf(*KindOf(*button));
    button->SetVisible(event != nullptr);
    // Without a lottery the button is hidden, but the caller still gets a wait, so a lottery that
    // starts later is noticed within a minute.
    return event ? ShowEvent(*event, button) : kNone;
}

void SideButtons::RefreshLevelsGift() const {
    constexpr float kScale = 0.4f;
    const LevelsGiftInfo& gift = *PlayerLists::GetLevelsGiftInfo();
    Node* button = view_.FindWidget("Panel_levels_gift");
    button->SetVisible(gift.IsLevelGiftRunning());
    if (!button->Visible()) return;
    SetText(Find<Text>(button, "Image_num/Text_num"), gift.GetLevelsGiftProgressStr());
    Sprite* icon = Find<Sprite>(button, "Sprite_gift");
    // Remembers the size before the picture changes and sets it again afterwards, so that a
    // picture of another size doesn't change the icon's.
    const Vec2 size = icon->Size();
    RefreshSpriteRes(icon, gift.GetGiftIcon());
    // An animation from an earlier refresh may be stopped halfway. Scale and rotation are reset
    // below so that the new one starts from the normal pose and doesn't run on top of the old one.
    icon->StopAllActions();
    icon->SetSize(size);
    icon->SetScale(kScale);
    icon->SetRotation(0);
    // The icon rocks when a reward is waiting; otherwise it pulses between 0.36 and 0.4 of its
    // size.
    if (gift.CanGetReward())
        Animations().RockNode(icon, 4, true, 0.1f);
    else
        Animations().ScaleNode(icon, 0.9f * kScale, kScale, 1.2f, true);
}

void SideButtons::OpenEvent(const ActivityKind& kind) const {
    ActivityInfo* event = EventOf(kind);
    if (!event || !ActivityMenus::Has(event)) return;
    // The Ref keeps the event alive until the menu opens, even if the lists drop it meanwhile. The
    // marks are copied, so the callback doesn't need the kind.
    view_.LeaveForMenu([marks = kind.button.marks, event = Ref<ActivityInfo>(event), back = ComeBack()] {
        const bool comes_back = marks & ActivityKind::kComesBack, helps = marks & ActivityKind::kHelps;
        // With kComesBack the end of the activity leads to the chapter's levels through
        // ReturnToPlay; without it, finish does nothing.
        const Continuations ways{.next = back,
                                 .finish = comes_back ? Callback(ReturnToPlay) : Callback([] {})};
        // If no menu opened, nothing else would bring the player back, so the way back runs here.
        if (!ActivityMenus::Open({.reason = helps ? ActivityReason::Help : ActivityReason::Entry,
                                  .activity = event,
                                  .then = ways}))
            back();
    });
}

void SideButtons::OpenMonthCard() const {
    if (!HasMonthCard()) return;
    view_.LeaveForMenu([back = ComeBack()] {
        // The leading colons pick the free function; without them the name would mean this method.
        if (!::OpenMonthCard(back)) back();
    });
}

void SideButtons::OpenLevelsGift() const {
    // Captures nothing, so it doesn't depend on this object once the chapter screen is left. The
    // gift menu opens only if CheckLevelsGiftReward returns false.
    view_.ExitChapterInfo([] {
        if (Runtime().CheckLevelsGiftReward({})) return;
        if (LevelsGiftMenuView* menu = Views().GetLevelsGiftMenuView()) menu->EnterGiftMenu();
    });
}
