// What pops up when the player arrives on the map, in its order.
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Built.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Activity/SchemeManager.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/Native/QORNativeScheme.h"
#include "Platform/PlatformInterface.h"
#include "Services/GameCodeController.h"

REGISTER_BUILT(MenuPopManager)

namespace {

using namespace ActivityType;
using Ways = const Continuations&;

// ONE_WAY checks get the continuation that goes on with the chain. TWO_WAYS checks, whose window may lead
// elsewhere, also get the one that ends it.
#define ONE_WAY(check, ...)                                                                \
    PopCheck {                                                                             \
#check, [=, this](Ways ways) { return (void)this, check(ways.next); }, __VA_ARGS__ \
    }
// The [=] copies local lambdas such as event_gifts into the check, so they outlive the function
// that builds the table. `(void)this` uses the capture even where the check is a free or static
// function.
#define TWO_WAYS(check, ...)                                                          \
    PopCheck {                                                                        \
#check, [=, this](Ways ways) { return (void)this, check(ways); }, __VA_ARGS__ \
    }
constexpr bool kQueue = true;

// One check for each kind of event. It calls the event's rules for moment `at` of the arrival.
std::vector<PopCheck> EventsAt(Arrival at) {
    std::vector<PopCheck> checks;
    for (const ActivityKind& kind : ActivityKind::All()) {
        const EventRules& rules = EventRules::Of(kind.type);
        // `at` is copied but the rules are held by reference, so the objects that EventRules::Of
        // returns must live as long as the chain.
        checks.push_back({rules.name(), [at, &rules](Ways ways) { return rules.OnArrival(at, ways); }});
    }
    return checks;
}

// The notice of several new events comes before their menus. If none is new, a link that opened the game may
// ask for a party.
bool OpenNewEvents(Ways ways) {
    if (ActivityManager::IsCurPlayParty()) return false;
    // Once, because the notice is handed this callback and it is also called directly below. It
    // must not open the menus twice.
    const Callback menus = Once([ways] {
        if (ActivityManager::CheckNewRunningActivityMenu(ways))
            QORNativeScheme::Clean();
        else
            SchemeManager::HandleOpenWelcomeParty(ways);
    });
    if (!ActivityManager::CheckActivityNotice(ways, menus)) menus();
    // True even if no window has opened yet, so the chain waits. It goes on only when the notice,
    // a menu or the welcome party runs one of the `ways`.
    return true;
}

// The type_identity keeps `more` out of the deduction: Entry comes from `list` alone, which lets
// callers pass a plain braced list.
template <class Entry>
void Append(std::vector<Entry>& list, const std::type_identity_t<std::vector<Entry>>& more) {
    list.insert(list.end(), more.begin(), more.end());
}

}  // namespace

std::vector<PopStage> MenuPopManager::GiftStages() {
    // Until a level has been played, only the gift for logging in comes by itself.
    PopStage strategies{
        .name = "HandleStrategyGift", .checks = {ONE_WAY(CheckContinuousLoginGiftMenu)}, .counts = true};
    if (Views().entered_game_screen_) {
        // The gift for logging in, when it stands alone, is counted but not capped. The full list
        // is both. `counts` stays set from above.
        strategies.capped = true;
        strategies.checks = {
            ONE_WAY(CheckNewUserGiftMenu),     ONE_WAY(CheckContinuousLoginGiftMenu),
            ONE_WAY(CheckNewBreakIceGiftMenu), ONE_WAY(CheckPrivateGiftMenu),
            ONE_WAY(CheckBreakIceGiftMenu),    ONE_WAY(CheckSpecialCustomizeGiftMenu),
            ONE_WAY(CheckGiftEconomyMenuView), ONE_WAY(CheckGiftDontPopInterstitialMenuView)};
    }
    // This stage has no `counts` flag because it counts for itself: the callback brings the number
    // of gifts shown. If three were shown, 3 is added before `close` lets the chain go on.
    const auto event_gifts = [this](const Callback& close) {
        const auto shown = [this, close](int count) {
            CountCurPopNum(count);
            close();
        };
        // The remaining number is read when the check runs, so pop-ups of earlier stages are
        // already taken off.
        return ActivityManager::CheckActivityGiftsMenu(shown, GetCanPopNum());
    };
    return {
        strategies,
        {.name = "HandleActivityGift", .checks = {ONE_WAY(event_gifts)}, .repeats = false, .capped = true},
        {.name = "HandleSystemGift",
         .checks = {ONE_WAY(ActivityManager::CheckActivityGiftMenu), ONE_WAY(CheckConventionalGiftMenu),
                    ONE_WAY(CheckPiggyMenu)},
         .capped = true,
         .counts = true}};
}

std::vector<PopStage> MenuPopManager::MapStages() {
    // Two steps: ask the store, then deliver what it reported. Each way without a purchase ends in
    // `next`. If the request can't start, as on Android, the check returns false and the chain
    // moves on.
    const auto promoted = [this](const Callback& next) {
        const auto deliver = [this, next] {
            if (!ProcessIosStorePromotePurchaseResult(next)) next();
        };
        return CheckIosStorePromotePurchaseResult(deliver, next);
    };
    // HandleLevelResult runs `next` itself in every case, so the check must return true. With
    // false the chain would go on twice.
    const auto level_result = [this](const Callback& next) { return HandleLevelResult(next), true; };
    // The opposite case: this opens no window and ignores its continuation, so it returns false
    // and the chain goes on at once.
    const auto hot_contents = [this](const Callback&) { return HandleHotUpdateInitFailResult(), false; };
    const auto tutorial = [](const Callback& next) {
        return !Screens().IsCurSingleActivityScreen() && Tutors().CheckProgressTutor(next);
    };

    // The order in this list is the order of the pop-ups: parties, the game's notices, due
    // rewards, then events in progress and those that end.
    std::vector<PopCheck> record = EventsAt(Arrival::Parties);
    Append(record, {ONE_WAY(Runtime().CheckGameNoticeMenuPop, kQueue),
                    TWO_WAYS(ActivityManager::CheckActivityReward)});  // pays all rewards that are due
    Append(record, EventsAt(Arrival::Progress));
    Append(record, EventsAt(Arrival::Ends));

    // The rows run from top to bottom, so moving one changes what the player sees first. The level
    // result comes after notices and cut-off events but before all rewards and offers.
    std::vector<PopStage> stages = {
        {.name = "HandleIosStroePromotePurcheseResult", .checks = {ONE_WAY(promoted)}},
        {"HandleNotifyTips",
         {ONE_WAY(CheckUnsavedProgress), ONE_WAY(CheckNewVersion), ONE_WAY(CheckWelcomeMenu, kQueue),
          ONE_WAY(CheckEmailMenu), ONE_WAY(CheckChurnGiftMenu), ONE_WAY(CheckFirstLevelTaskkillerMenu),
          ONE_WAY(GameCodeController::SharedController()->CheckRewards, kQueue)}},
        {"HandleMagicTaskkillerReStart", EventsAt(Arrival::CutOff)},
        {.name = "HandleLevelResult", .checks = {ONE_WAY(level_result)}},
        {"HandlePlayerInfo", {ONE_WAY(CheckPlayerLevelUp), ONE_WAY(CheckChapterWorkTips)}},
        {"HandleActivityRecord", record},
        {"HandleSystemRecord",
         {ONE_WAY(CheckSurpriseChestReward), ONE_WAY(CheckLevelsGiftReward), TWO_WAYS(CheckDailyTaskMenu),
          ONE_WAY(CheckPokeBallMenu)}},
        {"HandleDayTips", {ONE_WAY(CheckDaySignPop)}},
        {"HandleAdPop", {ONE_WAY(CheckFreeCoins), ONE_WAY(CheckFreeGift)}},
        {"HandleActivityOpen", {TWO_WAYS(OpenNewEvents)}},
        {"HandleSpecialActivityRecord", EventsAt(Arrival::Matches)}};
    // The gift stages are built here, before the first pop-up, so entered_game_screen_ is read at
    // the arrival and not when their turn comes.
    Append(stages, GiftStages());
    // Offers stand behind rewards, and the tutorial comes last, when no other pop-up of the chain
    // can cover it.
    Append(
        stages,
        {{"HandleActivityPlay", EventsAt(Arrival::Contests)},
         {.name = "HandleSystemPlay",
          .checks = {ONE_WAY(CheckNewMiniChapter), ONE_WAY(CheckNewMiniEscape), ONE_WAY(CheckMysticShopMenu)},
          .capped = true,
          .counts = true},
         {"HandleContentTips", {TWO_WAYS(CheckLevelsGiftMenu)}},
         {.name = "HandleFunctionPop",
          .checks = {ONE_WAY(CheckPushMenu), ONE_WAY(CheckFacebookFollowMenu),
                     ONE_WAY(CheckFeedbackTipsMenu)},
          .repeats = false,
          .capped = true},
         {"HandleHotUpdateInitFailResult", {ONE_WAY(hot_contents)}},
         {"CheckProgressTutor", {ONE_WAY(tutorial)}}});
    return stages;
}

void MenuPopManager::HandleMapEnter(const Callback& next) {
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->MenuUIHideAction(HudBlock::kAll);
    // The cap applies to one arrival, so the count starts again here, before any stage uses it.
    ResetCurPopNum();
    pop_state_ = true;
    // `end` goes both to HandleResultSelect and to the chain as its finish. Once makes sure that
    // `next` runs a single time, whichever comes first.
    const Callback end = Once(next);
    // If the chain runs through, HandleResultSelect opens what the player came for. If a window
    // led elsewhere, `finish` skips that, so the jump doesn't pull the player away again.
    RunPopChain(MapStages(), *this, {.next = [this, end] { HandleResultSelect(end); }, .finish = end});
}

// Both ways end in `next`, as there is no destination to open afterwards. The pop-up count isn't
// reset, so what the arrival has shown still counts against the cap.
void MenuPopManager::HandleGameGift(const Callback& next) { RunPopChain(GiftStages(), *this, {next, next}); }

void MenuPopManager::HandleHotUpdateInitFailResult() {
    const EScreenAppointStateType arrival = Screens().appoint_state_;
    const bool won =
        arrival == EScreenAppointStateType_WonContinue || arrival == EScreenAppointStateType_WonQuit;
    // Every condition must hold: the level was won, the updater is disabled, hot content is on and
    // the platform's fixer did not initialise. In any other case nothing is loaded.
    if (won && !ZRHotUpdaterController::SharedController()->IsEnabled() && HotContentManager::IsOn() &&
        !Platform().IsInitHotFixerSucceeded())
        RuntimeManagers::SharedHotContentManager()->InitHotContents();
}
