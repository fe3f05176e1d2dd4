// The entries of the HUD's left list that belong to no event, and the sizes of all entries.
#include "Implementary/Screen/Menu/Hud/HudActivities.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/View/Countdown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// These share one scale with the orders of running events; coming events have 0, like the
// mini-game.
enum { kMinigameOrder = 0, kEndlessOrder = 7, kDailyTasksOrder = 8 };
enum { kEndlessIcon = 20370, kDailyTasksIcon = 32000, kMinigameIcon = 160000 };
constexpr float kEntryWidth = 140;

// How much of the next objective is reached.
float GoodsPercent(const ActivityInfo& goods) {
    // Takes the first objective above the progress, so the objectives must be in rising order.
    // With 10, 30 and 60, a progress of 30 aims at 60 and gives 50; at 60 none is left and the bar
    // is full.
    const auto& objectives = goods.static_activity()->objectives();
    const auto next =
        std::ranges::find_if(objectives, [&](int objective) { return objective > goods.progress(); });
    return next == objectives.end()
               ? 100
               : 100.f * static_cast<float>(goods.progress()) / static_cast<float>(*next);
}

}  // namespace

// An entry that is already there is returned untouched, with its old icon and tap handler, so
// refreshes can call this repeatedly without doubling it.
Widget* HudActivities::AddFixedEntry(int tag, int order, int icon, Callback open) {
    if (Widget* entry = list_.Find(tag)) return entry;
    const Ref<Widget> entry = Copy(template_, tag);
    if (!entry) return nullptr;
    entry->SetOrder(order);
    RefreshImageResId(GetChild<ImageView>(entry, "Image_activity_icon"), icon);
    // Fixed entries start without bar and time; the endless one shows its time again.
    SetShown({entry->Child("Image_progress_bg"), entry->Child("Image_time")}, false);
    AddTouchListener(entry, std::move(open));
    list_.Add(entry);
    // Asks the list again, so the caller gets an entry the list really holds, or null.
    return list_.Find(tag);
}

Widget* HudActivities::AddDailyTaskEntranceNode() {
    Widget* entry =
        AddFixedEntry(HudTag::kDailyTasks, kDailyTasksOrder, kDailyTasksIcon, [] { OpenDailyTasks(); });
    if (!entry) return nullptr;
    entry->SetName("Panel_daily_tasks");
    RedDotComponent::AddTo(entry, red_dot::kDailyTask, {.offset = {-26, -26}});
    return entry;
}

Widget* HudActivities::AddLevelsEndlessNode() {
    const ChapterInfo* chapter = Endless().GetChapterInfo();
    // Without the chapter's bundle there is no entry for now; a later refresh asks again. If there
    // is no chapter at all, the entry is still added.
    if (chapter && !ContentServices::Get().HaveBundleOrFetch(chapter->id(), false)) return nullptr;
    Widget* entry = AddFixedEntry(HudTag::kEndless, kEndlessOrder, kEndlessIcon, [] { OpenEndlessLevels(); });
    if (!entry) return nullptr;
    entry->SetName("Panel_endless");
    SetShown(entry->Child("Image_time"), true);
    // The list and its tag are looked up on each run, so the countdown ends by itself when the
    // endless levels do.
    RunCountdown(TimeOf(entry), [time = TimeOf(entry)] {
        LevelsEndlessList& endless = Endless();
        const StrategyTag* tag = endless.IsAlive() ? endless.GetLevelsEndlessStrategyTag() : nullptr;
        if (!tag) return kCountdownOver;
        SetText(time, tag->GetActiveTimeStr());
        return endless.GetActivityTimeUpdateDelta();
    });
    return entry;
}

Widget* HudActivities::AddMiniGameNode() {
    const int icon = PlayerLists::GetMinigameList()->GetCurPlayMinigameIconId();
    // An icon id of 0 means there is none, and the default picture is used.
    Widget* entry = AddFixedEntry(HudTag::kMinigame, kMinigameOrder, icon != 0 ? icon : kMinigameIcon,
                                  [] { OpenMinigames(); });
    if (entry) entry->SetName("Panel_minigame");
    return entry;
}

// Doesn't look for an existing entry, so a second call with the same tag adds a second one. The
// picture has no icon child, and so the layout leaves its size alone.
Widget* HudActivities::AddPlainEntry(int tag, const StaticRes* icon, Callback open) {
    const Ref<ImageView> entry = Make<ImageView>();
    RefreshImageRes(entry, icon, true);
    entry->SetName("activity_minigame");
    entry->SetTag(tag);
    entry->SetTouchOn(true);
    AddTouchListener(entry, std::move(open));
    list_.Add(entry);
    return list_.Find(tag);
}

Widget* HudActivities::AddMiniChapterNode(ChapterInfo* chapter) {
    const auto play = [chapter = Weak<ChapterInfo>(chapter)] {
        // The level is chosen at the tap, not when the entry is built. It must be selected before
        // GoToMiniLevel, which is given no level.
        const LevelInfo* level = chapter ? chapter->GetMiniChapterLevel(false) : nullptr;
        if (!level) return;
        Runtime().SelectLevel(level);
        Runtime().GoToMiniLevel();
    };
    return AddPlainEntry(chapter->id(), chapter->GetChapterIcon(),
                         [play] { OpenMinigameTip(kMiniCookingTip, true, play); });
}

// RefreshActivityList doesn't add this entry, yet Prune removes it because its name matches no
// event. Whoever wants it must add it again after each refresh.
Widget* HudActivities::AddMiniEscapeNode(int puzzle, const StaticRes* icon, Callback play) {
    return AddPlainEntry(puzzle, icon, [play] { OpenMinigameTip(kMiniEscapeTip, true, play); });
}

void HudActivities::AdjustActivityListLayout() {
    const bool few = list_.IsFew();
    // With few entries, the side is 140 at full scale; otherwise it is 110 at 0.8.
    const float side = few ? kEntryWidth : 110, scale = few ? 1 : 0.8f;
    int coming = 0;
    for (const Ref<Widget>& entry : list_.Items()) {
        if (entry->Name() == kTipsName) {
            entry->SetSize({side, side});
            ++coming;
            continue;
        }
        Node* icon = entry->Child("Image_activity_icon");
        if (!icon) continue;
        entry->SetSize({kEntryWidth, few ? 140.f : 120.f});
        icon->SetScale(scale);
        // Heights are given as a share of the side: the time stands at 140 * 0.145 = 20.3 with few
        // entries and at 110 * 0.2 = 22 with many. An absent child is passed over and returned as
        // null.
        const auto put = [&](const char* name, float size, float y) {
            Node* child = entry->Child(name);
            if (child) child->SetScale(size), child->SetY(side * y);
            return child;
        };
        const ActivityInfo* activity = Events().activity(entry->Tag());
        // Only the party's progress entry is expected to have no time picture; its bar sits
        // higher, at a quarter of the side.
        const bool is_progress_entry = !entry->Child("Image_time");
        put("Image_time", scale, few ? 0.145f : 0.2f);
        Node* bar_back = put("Image_progress_bg", scale, is_progress_entry ? 0.25f : few ? 0.01f : 0.06f);
        // Only goods events get their percentage here, anew with each layout. The party's bar is
        // set by RefreshZillionaireProgress.
        if (auto* bar = GetChild<LoadingBar>(bar_back, "LoadingBar_progress");
            bar && activity && activity->GetActivityType() == ActivityType::kGoods)
            bar->SetPercent(GoodsPercent(*activity));
        // This gives x = 114 with few entries and 111 with many.
        if (Node* badge = put("ChefRoadBadge", few ? 0.5f : 0.375f, 0.8f)) badge->SetX(side * 0.1f + 100);
        if (Node* dot = entry->Child("redDot")) {
            // Starts from the description rather than the dot's present scale, so repeated layouts
            // don't shrink it further. With many entries the corner is at (125, 110); an offset of
            // -26 each way at scale 1 becomes -20.8 and puts the dot at (104.2, 89.2).
            const RedDotDesc desc = RedDotUtils::GetRedDotDesc(entry->Name());
            dot->SetScale(desc.scale * scale);
            dot->SetPosition(Vec2{(kEntryWidth + side) / 2, side} + desc.offset * desc.scale * scale);
        }
    }
    // Many entries may overlap a little, but not the pictures of coming events: they have no time below them.
    list_.LayOut(few || coming > 1 ? 0 : -15);
}
