/*
 * Builds the season pass's panels, picks the page that answers an activity call, and says what
 * playing, closing and running out of time do on each page. Calls arrive through OpenRoad, which
 * is registered for four menus, and Enter sends them on by their reason. RoadForm carries what
 * differs between a pass with two tracks and one with three. is_busy_ is shared with the claims
 * and the sales: while it is set, closing is ignored and no page counts as over time. InitView has
 * to run first, as it binds the panels and nodes that the pages use.
 */
#include "Implementary/Screen/Menu/Activity/Road/ChefRoadActivityMenuView.h"

#include "Core/Names/RewardSources.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Tutor/TutorMenus.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudActivities.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(ChefRoadActivityMenuView)

Node* ChefRoadBox() {
    const Node* columns = TutorMenus::InChefRoad("ScrollView_process");
    return columns ? columns->ChildByTag(ChefRoadActivityMenuView::kBoxesTag) : nullptr;
}

namespace {

// Says whether a page has opened. The menu id in the event's static entry picks the view, so one
// function serves the four menus registered below.
bool OpenRoad(const ActivityCall& call) {
    if (!call.activity) return false;
    ChefRoadActivityMenuView* view =
        Views().GetChefRoadActivityMenuView(call.activity->static_activity()->menu());
    return view && view->Enter(call);
}

// Registering the menus is the lambda's real work; the constant only gives it a place to run while
// statics are initialized.
const bool opens = [] {
    for (const EViewId menu : {143, 247, 332, 333}) ActivityMenus::Register(menu, OpenRoad);
    return true;
}();

}  // namespace

const RoadForm& RoadForm::Of(const ActivityInfo& event) {
    static constexpr RoadForm kTwoTracks{.tracks = 2,
                                         .tutor = TutorId::kChefRoad,
                                         .sources = RewardSource::kChefRoad,
                                         .has_boxes = false,
                                         .sells_by_page = true,
                                         .greeting = 20102};
    static constexpr RoadForm kThreeTracks{.tracks = 3,
                                           .tutor = TutorId::kChefRoad3,
                                           .sources = RewardSource::kChefRoadBox,
                                           .has_boxes = true,
                                           .sells_by_page = false,
                                           .greeting = 100136};
    // Each type but kChefRoad3 gets the form with two tracks and no boxes.
    return event.Is(ActivityType::kChefRoad3) ? kThreeTracks : kTwoTracks;
}

void ChefRoadActivityMenuView::InitView(Node* root) {
    // No call names its id, so the order of these eight calls has to follow the Id enum:
    // Panel_info is kEntry, Panel_info_road is kTrack, and so on down to Panel_info_gift as
    // kBadges. A new panel needs the same place in both.
    BindPanel(root, {.mask = "Panel_info"});
    BindPanel(root, {.mask = "Panel_info_road", .panel = "Panel_bg", .fade = 0.3f}, {.play = ""});
    BindPanel(root, {.mask = "Panel_purch_gift", .gives_up = false}, {.play = ""});
    BindPanel(root, {.mask = "Panel_final_rewards", .panel = "Panel_bg", .fade = 0.2f},
              {.time = "", .play = "", .time_out = EventPanel::Stays});
    BindPanel(root, {.mask = "Panel_final"},
              {.time = "", .play = "", .close = "Button_ok", .time_out = EventPanel::Stays});
    BindPopup(root, {.mask = "Panel_describe", .gives_up = false});
    BindPopup(root, {.mask = "Panel_upgrade", .gives_up = false});
    BindPopup(root, {.mask = "Panel_info_gift", .gives_up = false});
    Node* track = panel(kTrack);
    Bind(track, {{"ScrollView_process", strip_}, {"Image_info", tip_}, {"Image_van", van_}});
}

void ChefRoadActivityMenuView::RefreshDataOnScreenSizeChanged(Vec2) {
    // The tip was placed over a node of the old layout, and the list's rows are computed from the
    // list's size, so the one is hidden and the other laid out again.
    tip_->Hide();
    if (IsPopupShown(kFinal)) LayOutDue();
    // A narrower window would hide the van.
    if (const Node* van = strip_ ? strip_->Child("van") : nullptr)
        ScrollToPos(strip_, {van->Position().x, 0}, false);
}

// --- The ways in

bool ChefRoadActivityMenuView::Enter(const ActivityCall& call) {
    // The player has bought badges in the shop that the track had opened. Closing the shop leads back to the
    // track, so nothing opens here.
    if (is_in_shop_ && event()) return Run(call.then.next), true;
    // Preview is a pass still to come, New one that has begun. An Offer shows the rewards that the
    // pass would open if there are many, else the pass itself. Other reasons lead to the track or,
    // once the time is over, to the rewards still due.
    switch (call.reason) {
        case ActivityReason::Preview:
            return EnterNotice(call);
        case ActivityReason::New:
            return EnterStart(call);
        case ActivityReason::Reward:
            return EnterFinal(call, false);
        case ActivityReason::Offer:
            return call.has_many_rewards ? EnterFinal(call, true) : EnterPass(call);
        default:
            return call.activity->IsTimeOut() ? EnterFinal(call, false) : EnterTrack(call);
    }
}

bool ChefRoadActivityMenuView::EnterNotice(const ActivityCall& call) {
    if (!OpenPanel("EnterNotice", call, kEntry)) return false;
    HideAll(panel(kEntry), {"Image_time", "Image_help"});
    SetText(Find<Text>(panel(kEntry), "Text_info"), HudActivities::HowToUnlock(*event()));
    return true;
}

bool ChefRoadActivityMenuView::EnterStart(const ActivityCall& call) {
    if (!OpenPanel("EnterInfo", call, kEntry)) return false;
    if (event()->chef_road_grade() <= 1) event()->SynChefRoadCurGrade(false);
    ShowAll(panel(kEntry), {"Image_time", "Image_help"});
    SetText(Find<Text>(panel(kEntry), "Text_info"),
            Texts().sign_str(form().greeting, event()->GetActivityName()));
    OnPress(Find<Widget>(panel(kEntry), "Image_help"), [this] { EnterHelp(); });
    ReportPage(true, 0);
    return true;
}

// Only the pass with three tracks reports its pages.
void ChefRoadActivityMenuView::ReportPage(bool has_popped, int page) const {
    if (event()->Is(ActivityType::kChefRoad3))
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  has_popped, page);
}

// The play button leads to the track of a new pass, but to a level if the pass is still to come.
void ChefRoadActivityMenuView::OnPlay(Id id) {
    if (id == kEntry && call().reason == ActivityReason::New) return GoToTrack(kEntry);
    EventView::OnPlay(id);
}

void ChefRoadActivityMenuView::OnClose(Id id) {
    // A running claim or purchase must end first; its callback clears is_busy_.
    if (is_busy_) return;
    // Closing the list of due rewards pays them, just as its button does, and ClaimFinal then
    // leaves the page. As an offer the list has nothing to pay and closes like other pages.
    if (id == kFinal && !due_.is_offer) return ClaimFinal();
    if (id == kEnd) event()->EndActivity();
    if (id == kPass) {
        SendTriggerFeature(call().reason != ActivityReason::Offer, event()->GetActivityID(),
                           event()->static_activity()->gift_id(0), EGiftType_Event);
        // Over the track the pass is a popup, and hiding it keeps the track open. Opened as a page
        // of its own, it closes through EventView below.
        if (IsPopupShown(kTrack)) return HidePopup({}, kPass);
    }
    EventView::OnClose(id);
}

// The pass ends with its time, even if an open claim keeps the event alive.
bool ChefRoadActivityMenuView::IsTimeOver(Id id) const {
    const bool is_coming = call().reason == ActivityReason::Preview;  // a coming pass has no time yet
    return !is_busy_ && !is_coming && EventView::IsTimeOver(id);
}

// Goes on from the track to the rewards that are still due.
void ChefRoadActivityMenuView::OnTimeOver(Id id) {
    // A box index of 0 or more is a box that is due; below 0 there is none.
    const bool is_due = ChefRoad().GetRewardNums(true) > 0 || ChefRoad().NextClaimableBox(event()) >= 0;
    if (id != kTrack || !is_due) return EventView::OnTimeOver(id);
    TurnTo(
        [this] {
            if (ShowNext("EnterFinalRewards", kFinal)) FillFinal(false);
        },
        kTrack);
}

void ChefRoadActivityMenuView::EnterHelp() {
    if (!ShowPopup("EnterDescribe", {}, kHelp)) return;
    float delay = 0.3f;
    for (const char* step : {"Node_step1", "Node_step2", "Node_step3", "Text_tip"}) {
        Node* node = Find(panel(kHelp), step);
        // Each part starts at no size and grows in its turn. The delay is raised before it is
        // passed, so the four get 0.5, 0.7, 0.9 and 1.1.
        node->SetScale(0);
        Animations().ScaleTo(node, 1, delay += 0.2f, 0.2f);
    }
    const auto leave = [this] { HidePopup({}, kHelp); };
    OnMaskTap(leave, kHelp);
    OnPress(Find<Widget>(panel(kHelp), "Image_close"), leave);
}

// Opens when every reward is taken: the road then ends before its time.
bool ChefRoadActivityMenuView::EnterEnd() { return ShowNext("EnterFinal", kEnd); }
