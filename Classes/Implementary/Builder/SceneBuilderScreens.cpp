// The views that each screen opens, and those whose resources are loaded before and unloaded after it.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"

namespace {

using ViewIds = std::vector<EViewId>;

// Unscoped and based on EViewId, so the names can stand directly in a ViewIds list beside plain
// numbers and ids computed at run time.
enum : EViewId {
    kLogo = 1,
    kLoading = 2,
    kLock = 3,
    kTutor = 4,
    kMsgBox = 5,
    kFrameMenu = 6,
    kShop = 7,
    kHomepage = 8,
    kChapter = 10,
    kGameMenu = 11,
    kResult = 12,
    kEditorLevel = 13,
    kEditorGrowth = 14,
    kEnergy = 15,
    kWelcome = 20,
    kLevelsActivity = 23,
    kGoodsActivity = 35,
    kPiggy = 40,
    kDevelop = 44,
    kSinglePartyResult = 47,
    kMapSelect = 48,
    kMultiplePartyResult = 55,
    kReward = 56,
    kWelcomeParty = 62,
    kRecord = 67,
    kBranchPartyResult = 80,
    kFireworks = 96,
    kLevelsGift = 97,
    kPropLevelsInGame = 101,
    kDeveloperInGame = 103,
    kPlayMenu = 120,
    kPropMenu = 121,
    kExtraPartyResult = 122,
    kMinCooking = 142,
    kMinEscape = 145,
    kNotice = 162,
    kSubscription = 176,
    kResultActivity = 196,
    kFlowerMaster = 237,
    kPolicyIos = 253,
    kPolicyAndroid = 254
};

ActivityManager* Events() { return RuntimeInfo::SharedActivityManager(); }
// Null when there is no such party; GoToScreen then shows the map instead.
const ActivityInfo* PartyOfOwnScreen() { return PlayerLists::GetActivityList()->GetLoadingSingleParty(); }
bool IsDev() { return UserInfo::SharedUserInfo()->is_dev_; }

// Either reason is enough. MapMenus and NeededBy share this test, so opening the fireworks view
// and loading its resources follow the same rule.
bool IsFireworksDue() {
    return RuntimeInfo::SharedRuntimeInfo()->IsPlayerFulfilLevelUp() ||
           RuntimeInfo::SharedMenuPopManager()->CanShowDaySign(false);
}

// The views that open over any map.
ViewIds MapMenus() {
    // The conditions are read at the moment of the call, and the views are listed in the order of
    // the add calls. With every condition false the result is {10, 15, 6}; a developer gets {10,
    // 15, 44, 6}.
    const RuntimeInfo* runtime = RuntimeInfo::SharedRuntimeInfo();
    ViewIds views;
    const auto add = [&views](bool wanted, EViewId id) {
        if (wanted) views.push_back(id);
    };
    add(runtime->CanShowPiggyMenu(), kPiggy);
    add(IsFireworksDue(), kFireworks);
    add(ActivityManager::HasActivity(ActivityType::kGoods), kGoodsActivity);
    add(ActivityManager::HasActivity(ActivityType::kLevels), kLevelsActivity);
    add(Events()->CanShowPartyWelcome(), kWelcomeParty);
    add(runtime->HasWelcome(), kWelcome);
    add(runtime->CanShowLevelsGiftMenu(), kLevelsGift);
    add(ActivityManager::HasActivity(ActivityType::kFlowerMaster), kFlowerMaster);
    add(true, kChapter);
    add(true, kEnergy);
    add(IsDev(), kDevelop);
    add(true, kFrameMenu);
    return views;
}

EViewId ResultView() {
    // The order of the tests decides. The extra chance is checked before the kind of party, so it
    // wins over a single, multiple or branch party. A party of none of these kinds falls back to
    // the ordinary result view.
    if (!Events()->IsCurPlayParty()) return kResult;
    if (Events()->IsCurPlayPartyExtraChance()) return kExtraPartyResult;
    if (Events()->GetCurPlayParty(ActivityKinds::kSingleParties)) return kSinglePartyResult;
    if (Events()->GetCurPlayParty(ActivityType::kMultipleParty)) return kMultiplePartyResult;
    return Events()->GetCurPlayParty(ActivityType::kBranchParty) ? kBranchPartyResult : kResult;
}

// The views of running events inside a level, after the result's view if `with_result`.
ViewIds EventsInLevel(bool with_result) {
    ViewIds views;
    if (with_result) views.push_back(ResultView());
    // The current play is examined only if an activity of this type exists at all.
    if (ActivityManager::HasActivity(ActivityType::kPropLevels) && Events()->IsCurPlayPropLevelsActivity())
        views.push_back(kPropLevelsInGame);
    return views;
}

// `more` must not be `views` itself, since a vector can't insert a range of its own elements.
void Append(ViewIds& views, const ViewIds& more) { views.insert(views.end(), more.begin(), more.end()); }

// Gives the views that GoToScreen hands to Build. The lists here, in LeftBehindBy and in NeededBy
// are kept separately and differ on purpose of use: opened at the start, unloaded afterwards,
// loaded beforehand. A new view may need an entry in each.
ViewIds ViewsOf(EGameScreenID id) {
    ViewIds views;
    switch (id) {
        case EGameScreenID_Logo:
            return {kLogo};
        case EGameScreenID_Homepage:
            return {kHomepage, kMsgBox, kLock, kRecord, kNotice};
        case EGameScreenID_Loading:
            return {kLoading};
        case EGameScreenID_GameMap:
            // The map's id is asked for now, so the list follows whichever map is current when the
            // screen is entered.
            views = {Screens().GetCurMapLayoutId()};
            Append(views, MapMenus());
            return views;
        case EGameScreenID_GamePlay:
            // An ordinary level without a prop levels activity gives {15, content, 11, 120, 196,
            // 12, 4}, where content is the id of the current chapter's view. For a developer 103
            // comes between 196 and 12.
            views = {kEnergy, Screens().GetCurChapterContentLayoutId(), kGameMenu, kPlayMenu,
                     kResultActivity};
            if (IsDev()) views.push_back(kDeveloperInGame);
            Append(views, EventsInLevel(true));
            // Added after the result and event views so that the tutor stays last in the list.
            views.push_back(kTutor);
            return views;
        case EGameScreenID_GameDecorate:
            return {kLock, kShop, kReward, kSubscription, kMsgBox, kChapter, kFrameMenu, kTutor};
        case EGameScreenID_EditorLevel:
            return {kEditorLevel, kMsgBox};
        case EGameScreenID_EditorGrowth:
            return {kEditorGrowth, kMsgBox};
        case EGameScreenID_GameMapSelect:
            return {kMapSelect, kMsgBox};
        case EGameScreenID_MinCookingGame:
            return {kLock, kGameMenu, kMinCooking, kTutor};
        case EGameScreenID_MinEscapeGame:
            return {kMinEscape};
        case EGameScreenID_SingleActivity:
            // The party's own menu takes the place that the map view has in GameMap; the menus
            // over it are the same. The party is fetched again here, so the null test is repeated
            // even though GoToScreen made it.
            if (const ActivityInfo* party = PartyOfOwnScreen())
                views.push_back(party->static_activity()->menu());
            Append(views, MapMenus());
            return views;
        default:
            return {};
    }
}

// The views that may be open over a map. View 38 has no class; its table row may still name resources.
constexpr EViewId kOverMap[] = {6,   119, 64,  65,  89,  90,  91,  92,  93,  94,  95,  66,  40,  41, 34,
                                15,  10,  18,  19,  161, 21,  134, 160, 63,  282, 283, 284, 285, 78, 87,
                                88,  153, 159, 198, 131, 165, 166, 190, 171, 7,   56,  23,  100, 35, 38,
                                132, 243, 143, 257, 259, 144, 215, 221, 150, 151, 46,  54,  79,  62, 20,
                                42,  44,  45,  67,  130, 74,  75,  77,  96,  97,  98,  120, 181, 189};

ViewIds LeftBehindByMap() {
    // Names what may have been opened during the stay, not just what MapMenus chose, since views
    // can also be added to a running screen later. The list has 83 entries, or 84 with view 140,
    // which depends on the guild setting. The map's id is read at the time of the call.
    ViewIds views = {Screens().GetCurMapLayoutId()};
    Append(views, ViewIds(std::begin(kOverMap), std::end(kOverMap)));
    if (UserInfo::SharedUserInfo()->IsEnableGuild()) views.push_back(140);
    Append(views, {141, 224, 225, 226, 179, 146, 176, 237});
    return views;
}

// Not a mirror of ViewsOf: Homepage opens the message box and the lock, which other screens list
// too, but neither is unloaded here. Screens without a case, such as Loading, unload nothing.
ViewIds LeftBehindBy(EGameScreenID id) {
    switch (id) {
        case EGameScreenID_Logo:
            return {kLogo};
        case EGameScreenID_Homepage:
            // Both policy views are listed on either platform, though ViewsOf opens neither with
            // the screen.
            return {kHomepage, kPolicyIos, kPolicyAndroid, kRecord, kNotice};
        case EGameScreenID_GameMap:
        case EGameScreenID_SingleActivity:
            return LeftBehindByMap();
        case EGameScreenID_GamePlay:
            // The prop menu is included although it isn't among the views the level starts with.
            return {
                Screens().GetCurChapterContentLayoutId(), kGameMenu, kPlayMenu, kPropMenu, kResult, kEnergy};
        case EGameScreenID_GameDecorate:
            return {kFrameMenu, kChapter};
        case EGameScreenID_EditorLevel:
            return {kEditorLevel};
        case EGameScreenID_EditorGrowth:
            return {kEditorGrowth};
        case EGameScreenID_GameMapSelect:
            return {kMapSelect};
        case EGameScreenID_MinCookingGame:
            return {kMinCooking, kGameMenu, kTutor};
        default:
            return {};
    }
}

// Lists what must be loaded before the screen is shown, which can be less than what it opens.
// Homepage, for one, opens the record view without naming it here.
ViewIds NeededBy(EGameScreenID id) {
    ViewIds views;
    switch (id) {
        case EGameScreenID_Logo:
            return {kLogo};
        case EGameScreenID_Homepage:
            return {kHomepage, kMsgBox, kLock, kNotice};
        case EGameScreenID_Loading:
            return {kLoading};
        case EGameScreenID_GameMap:
        case EGameScreenID_SingleActivity:
            // The map, energy and chapter views are needed in any case. The optional ones repeat
            // the conditions of MapMenus, so a condition changed there has to be changed here as
            // well. The piggy, welcome and developer views are left out of this list.
            views = {Screens().GetCurMapLayoutId(), kEnergy, kChapter};
            if (IsFireworksDue()) views.push_back(kFireworks);
            if (ActivityManager::HasActivity(ActivityType::kGoods)) views.push_back(kGoodsActivity);
            if (ActivityManager::HasActivity(ActivityType::kLevels)) views.push_back(kLevelsActivity);
            if (RuntimeInfo::SharedRuntimeInfo()->CanShowLevelsGiftMenu()) views.push_back(kLevelsGift);
            if (ActivityManager::HasActivity(ActivityType::kFlowerMaster)) views.push_back(kFlowerMaster);
            views.push_back(kFrameMenu);
            return views;
        case EGameScreenID_GamePlay:
            views = {Screens().GetCurChapterContentLayoutId(), kGameMenu, kPlayMenu, kResultActivity};
            if (IsDev()) views.push_back(kDeveloperInGame);
            // Passing false leaves out the result view, so a level's list doesn't depend on the
            // kind of party. An ordinary level needs {content, 11, 120, 196}.
            Append(views, EventsInLevel(false));
            return views;
        case EGameScreenID_GameDecorate:
            return {kFrameMenu, kChapter, kTutor};
        case EGameScreenID_EditorLevel:
            return {kEditorLevel, kMsgBox};
        case EGameScreenID_EditorGrowth:
            return {kEditorGrowth, kMsgBox};
        case EGameScreenID_GameMapSelect:
            return {kMsgBox, kMapSelect};
        case EGameScreenID_MinCookingGame:
            return {kMinCooking, kGameMenu, kTutor};
        case EGameScreenID_MinEscapeGame:
            return {kMinEscape};
        default:
            return {};
    }
}

}  // namespace

void SceneBuilder::GoToScreen(EGameScreenID id) {
    // Relies on Logo being the lowest and SingleActivity the highest screen id: a screen added
    // outside that range would be ignored without a message.
    if (id < EGameScreenID_Logo || id > EGameScreenID_SingleActivity) return;
    // Has to come before the test below. Without a party the id becomes GameMap, and
    // entered_game_screen_ is then not set by this call.
    if (id == EGameScreenID_SingleActivity && !PartyOfOwnScreen()) id = EGameScreenID_GameMap;
    if (id == EGameScreenID_GamePlay || id == EGameScreenID_MinCookingGame ||
        id == EGameScreenID_MinEscapeGame || id == EGameScreenID_SingleActivity)
        entered_game_screen_ = true;
    // ViewsOf gets the corrected id and runs before Build starts, so its conditions see the state
    // from before the change of screen.
    Screens().Build(id, ViewsOf(id));
}

void SceneBuilder::GetScreenUnLoadRes(EGameScreenID id, LoadingMsgs& list) const {
    // The last argument tells the two uses apart: false asks for the entries to unload, true for
    // those to load. Views are handled in list order.
    for (EViewId view : LeftBehindBy(id)) ScreenManager::GetViewLoadRes(view, list, false);
}

void SceneBuilder::GetScreenLoadRes(EGameScreenID id, LoadingMsgs& list) const {
    for (EViewId view : NeededBy(id)) ScreenManager::GetViewLoadRes(view, list, true);
}
