/*
 * Builds the event entries of the home HUD and keeps them in step with the events on offer.
 * RefreshActivityList drives it: it takes the offered events, lets Prune drop outdated entries,
 * adds those that are absent, then sorts and lays out the list. Put sends an entry to the list or
 * to the corner. An entry's tag is the id of its event, and its name tells a running event from a
 * coming one; Prune and the lookups for other views depend on both. Taps and countdowns hold
 * events weakly, since an event may go while its entry still stands.
 */
#include "Implementary/Screen/Menu/Hud/HudActivities.h"

#include "Core/Names/PictureIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Activity/EventLevel.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Countdown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kProgressOrder = 1;
constexpr EStringId kHowToUnlock = 30344;

// The marks are bits of one mask, so an event can have several at once.
bool Has(const ActivityInfo& activity, ActivityKind::EHudMark mark) {
    return (activity.static_activity()->kind().hud.marks & mark) != 0;
}

// Name of a running event's entry, such as "activity_12" for id 12. Coming events all share
// kTipsName instead, and Prune compares the two to notice a change of state.
std::string NameOf(const ActivityInfo& activity) {
    return "activity_" + std::to_string(activity.GetActivityID());
}

void Enter(ActivityInfo* activity) {
    if (activity->Is(ActivityKinds::kOwnScreenParties))
        Screens().LoadingAndGoToScreen(EGameScreenID_SingleActivity);
    else
        ActivityMenus::Open({.reason = ActivityReason::Entry, .activity = activity});
}

// Runs from the message box, by which time the event may be gone, so null is allowed and leads
// straight to the event level. An event that is alive and new gets its menu first; the jump
// happens only if that menu doesn't open.
void GoToLevel(ActivityInfo* activity) {
    if (activity && activity->CheckLife() && activity->CheckNewActivity() &&
        ActivityManager::CheckNewRunningActivityMenu(activity, {}))
        return;
    GoToEventLevel(true);
}

// Tries the event's own preview, then the welcome menu of a big party, and stops at the first that
// opens. The message box is the last resort and needs a level limit; without one the tap does
// nothing.
void TellOfComing(ActivityInfo* activity) {
    const ActivityCall preview{.reason = ActivityReason::Preview, .activity = activity};
    if (Has(*activity, ActivityKind::kTellsOfItself) && ActivityMenus::Open(preview)) return;
    if (activity->IsBigParty() && ActivityManager::CheckPartyWelcomeMenu({})) return;
    if (!activity->GetLevelLimitInfo()) return;
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk(HudActivities::HowToUnlock(*activity),
                            {.ok = [coming = Weak<ActivityInfo>(activity)] { GoToLevel(coming.get()); },
                             .npc = MsgNpc::Waves});
}

// Makes a tap handler that does nothing once the event is gone, so the functions given here never
// get null.
Callback With(ActivityInfo* activity, void (*run)(ActivityInfo*)) {
    return [activity = Weak<ActivityInfo>(activity), run] {
        if (activity) run(activity.get());
    };
}

}  // namespace

HudActivities::HudActivities(HudParts& hud)
    : HudPart(hud),
      list_(GetChild<Node>(hud.root, "Node_activities"), "ListView_activities", "Image_activity_arrow", 3),
      last_words_(hud.root) {
    Bind(hud.root, {{"Panel_activity_template", template_}, {"Panel_process_reward", progress_template_}});
    // The view may be absent. The handler captures this, so it must not be called after this
    // object is destroyed.
    if (list_.view())
        list_.view()->on_event = [this](ScrollView*, ScrollView::Event) {
            list_.PaleArrows();
            FollowActivityList();
        };
}

// A level without a chapter still gives a text, with an empty chapter name. TellOfComing checks
// for the level limit itself before it asks for this text.
std::string HudActivities::HowToUnlock(const ActivityInfo& activity) {
    const LevelInfo* level = activity.GetLevelLimitInfo();
    if (!level) return {};
    const ChapterInfo* chapter = level->GetChapterInfo();
    return Texts().sign3_str(kHowToUnlock, chapter ? chapter->GetChapterName() : "", level->GetLevelTitle(),
                             activity.GetActivityName(), "#1", "#2", "#3");
}

// Can be called again at any time: entries that still fit are kept, and only absent ones are
// built. Prune has to run before the loop below, because the loop skips an event that has an
// entry, even one that shows the wrong state.
void HudActivities::RefreshActivityList() {
    const bool in_party = Screens().IsCurSingleActivityScreen();
    Events().PrepareUIActivities();
    const std::vector<ActivityInfo*> offered = Events().GetUIActivities();
    Prune(offered);
    if (Runtime().StartOrEndLevelsEndless())
        AddLevelsEndlessNode();
    else
        list_.Remove(HudTag::kEndless);
    if (Runtime().CanShowMinigameBtn())
        AddMiniGameNode();
    else
        list_.Remove(HudTag::kMinigame);
    hud_.long_collect.Refresh(nullptr);

    for (ActivityInfo* activity : offered) {
        // The lookup counts coming entries too (false), so neither kind is added twice.
        if (Has(*activity, ActivityKind::kElsewhere) || GetActivityBtn(activity->GetActivityID(), false))
            continue;
        // On the party screen, a party with its own screen shows its progress instead of the usual
        // entry.
        if (in_party && activity->Is(ActivityKinds::kOwnScreenParties))
            AddProgressEntry(activity);
        else if (activity->IsRunning())
            AddActivityNode(activity);
        else
            AddActivityTips(activity);
    }
    hud_.corner.Place();

    // These entries are built anew on each refresh. Their name is never that of an event's entry,
    // so Prune has just removed the old ones; without that they would pile up.
    std::vector<ChapterInfo*> mini_chapters;
    PlayerLists::GetMapList()->GetCanPlayMiniChapters(mini_chapters);
    for (ChapterInfo* chapter : mini_chapters) AddMiniChapterNode(chapter);
    if (!in_party && User().IsPassTutor(TutorId::kDailyTasks)) AddDailyTaskEntranceNode();

    // Sizes come last, as the layout counts the coming events in the finished list.
    list_.Sort();
    list_.RefreshArrows();
    AdjustActivityListLayout();
}

// Removes an entry if its event isn't offered any more, or has changed from coming to running or back.
void HudActivities::Prune(const std::vector<ActivityInfo*>& offered) {
    // Works on a copy that holds a reference to each entry, so removing one doesn't disturb the
    // walk.
    std::vector<Ref<Node>> entries;
    for (const Ref<Widget>& item : list_.Items()) entries.push_back(item);
    for (Node* party : hud_.corner.Parties()) entries.push_back(party);
    for (const Ref<Node>& entry : entries) {
        const int tag = entry->Tag();
        // The fixed entries have no event to be matched with. RefreshActivityList removes the
        // endless and mini-game ones itself.
        if (tag == HudTag::kDailyTasks || tag == HudTag::kEndless || tag == HudTag::kMinigame) continue;
        const auto found = std::ranges::find(offered, tag, &ActivityInfo::GetActivityID);
        // Say event 12 was coming and now runs: its entry is still called "activity_tips" while
        // "activity_12" is expected, so it goes and the refresh adds a running one.
        if (found == offered.end() || entry->Name() != ((*found)->IsRunning() ? NameOf(**found) : kTipsName))
            entry->Remove();
    }
}

// Unlike Prune, this takes off the fixed entries as well.
void HudActivities::Clear() {
    for (const Ref<Widget>& entry : list_.Items()) entry->Remove();
    for (Node* party : hud_.corner.Parties()) party->Remove();
}

// The corner is chosen by the event's mark alone, whether it runs or is still coming. Only list
// entries get an order, and coming events all get 0.
void HudActivities::Put(Ref<Widget> entry, ActivityInfo* activity) {
    if (Has(*activity, ActivityKind::kInTheCorner)) return hud_.corner.Add(entry);
    entry->SetOrder(activity->IsRunning() ? activity->static_activity()->kind().hud.order : 0);
    list_.Add(entry);
}

// Each run sets the text and hands back next_secs; once the event is gone it reports the countdown
// as over and leaves the text alone.
void HudActivities::RefreshActivityTime(ActivityInfo* activity, Text* text) {
    RunCountdown(text, [text, activity = Weak<ActivityInfo>(activity)] {
        if (!activity) return kCountdownOver;
        const EventRules::TimeShown clock =
            EventRules::Of(activity->GetActivityType()).TimeLeft(*activity.get());
        SetText(text, clock.left);
        return clock.next_secs;
    });
}

void HudActivities::AddActivityNode(ActivityInfo* activity) {
    // A party without its files gets no entry yet, only a fetch. Since no entry is found for it, a
    // later refresh tries again.
    if (activity->IsParty() && !activity->CheckActivityCsbFile(true, false))
        return ActivityContent::Fetch(*activity, ActivityContent::Source::AnyStoreAsks);
    const Ref<Widget> entry = Copy(template_, activity->GetActivityID());
    if (!entry) return;
    entry->SetName(NameOf(*activity));
    RefreshImageRes(GetChild<ImageView>(entry, "Image_activity_icon"), activity->GetIconRes());
    RefreshActivityTime(activity, TimeOf(entry));
    SetShown(entry->Child("Image_progress_bg"), Has(*activity, ActivityKind::kBar));
    if (Has(*activity, ActivityKind::kBadge)) AddBadgeIcon(entry);
    if (Has(*activity, ActivityKind::kInTheCorner)) Sparkle(entry);
    AddTouchListenerExt(entry, With(activity, Enter));
    Put(entry, activity);
}

// The layout finds the badge by this child name to scale and place it, so both must change
// together.
void HudActivities::AddBadgeIcon(Node* entry) {
    if (!Runtime().CanShowChefRoadBadge()) return;
    const Ref<ImageView> badge = Make<ImageView>();
    RefreshImageResId(badge, PictureId::kEventBadge, true);
    entry->AddChild(badge, 0, "ChefRoadBadge");
}

// The picture itself is the entry, without the template's time and bar. All coming entries have
// the same name, so only the tag tells them apart.
void HudActivities::AddActivityTips(ActivityInfo* activity) {
    if (!activity->CheckActivityCsbFile(true, false))
        return ActivityContent::Fetch(*activity, ActivityContent::Source::OnlyStore);
    const Ref<ImageView> tips = Make<ImageView>();
    RefreshImageRes(tips, activity->GetIconRes());
    tips->SetAdapts(false);
    tips->SetName(kTipsName);
    tips->SetTag(activity->GetActivityID());
    // In the list the layout makes it a square of 140 or 110, so it is drawn 105 or 82.5 wide.
    tips->SetScale(0.75f);
    tips->SetTouchOn(true);
    AddTouchListenerExt(tips, With(activity, TellOfComing));
    Put(tips, activity);
}

// --- On a party's own screen

void HudActivities::AddProgressEntry(ActivityInfo* activity) {
    const Ref<Widget> entry = Copy(progress_template_, activity->GetActivityID());
    if (!entry) return;
    entry->SetName(NameOf(*activity));
    entry->SetOrder(kProgressOrder);
    const StaticActivity& row = *activity->static_activity();
    // The kind of event says which of the row's pictures serve as icon, background and bar.
    const EntryPictures& at = row.kind().entry;
    ImageView* back = GetChild<ImageView>(entry, "Image_progress_bg");
    RefreshImageResId(GetChild<ImageView>(entry, "Image_activity_icon"), row.get_activity_ui_res(at.icon));
    RefreshImageResId(back, row.get_activity_ui_res(at.back));
    RefreshBarResId(GetChild<LoadingBar>(back, "LoadingBar_progress"), row.get_activity_ui_res(at.bar));
    AddTouchListener(
        entry, With(activity, [](ActivityInfo* party) {
            if (party->IsCanShowSubsidiaryRank())
                ActivityMenus::Open(
                    {.reason = ActivityReason::Entry, .activity = party, .menu = ActivityMenu::kSubsidiary});
        }));
    list_.Add(entry);
    // Must follow the Add above: it looks the entry up in the list and would find nothing before.
    RefreshZillionaireProgress(activity);
}

// Does nothing for null or for an event without a progress background in the list. The bar stops
// at 100, so 130 percent shows as full, while the text is shown as the event gives it.
void HudActivities::RefreshZillionaireProgress(ActivityInfo* activity) {
    Node* back =
        activity ? GetChild<Node>(list_.Find(activity->GetActivityID()), "Image_progress_bg") : nullptr;
    if (!back) return;
    if (auto* bar = GetChild<LoadingBar>(back, "LoadingBar_progress"))
        bar->SetPercent(std::min(100.f, activity->GetProgressRealPercent()));
    SetText(GetChild<Text>(back, "Text_process", false), activity->GetCurProgressStr());
}

// --- For other views

Node* HudActivities::GetActivityBtn(int id, bool without_tips) const {
    Node* found = list_.Find(id);
    for (Node* party : hud_.corner.Parties())
        if (!found && party->Tag() == id) found = party;
    return found && without_tips && found->Name() == kTipsName ? nullptr : found;
}

// The corner goes first here. Asking for kTipsName gives just one of the coming entries, whichever
// is met first.
Node* HudActivities::GetActivityBtnByName(const std::string& name) const {
    for (Node* party : hud_.corner.Parties())
        if (party->Name() == name) return party;
    return GetChild<Node>(list_.view(), name, false);
}
