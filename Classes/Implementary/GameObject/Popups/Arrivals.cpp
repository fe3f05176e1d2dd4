// The end of the map's pop-up chain: opens what the player came for.
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/ChapterPlaces.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float kKeyHintDelay = 0.5f;

// OpenSelected is given only the tab here, so the chapter and level are put into Runtime() first.
// Returns whether the screen opened, and the callers give their hints only then.
bool OpenAppointedLevel(int chapter, int level_id) {
    Runtime().select_chapter_id_ = chapter;
    Runtime().enter_level_id_ = level_id;
    // The exchange reads the pending tab and sets it back to 0 in one step, so a requested tab
    // serves one opening and the next one starts at tab 0.
    return ChapterPlaces::OpenSelected(std::exchange(Runtime().pending_chapter_tab_, 0));
}

void JumpToWork(int chapter, int level_id) {
    const DayWorkInfo* work = PlayerLists::GetDayWorkList()->GetCurDayWorkInfo();
    // The opening stands first in the condition, so the level opens whatever the day's work is.
    // The key hint follows only if that succeeded and there is a current work of the key kind.
    if (OpenAppointedLevel(chapter, level_id) && work &&
        work->static_daywork()->logic_type() == DayWorkKind::kKey)
        ChapterPlaces::PointAtKey(kKeyHintDelay);
}

void JumpToChapter(int chapter_id, int level_id) {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(chapter_id);
    // Null covers three cases at once: an unknown chapter, one that isn't open, and an open one
    // without this level. All three end in ShowLock instead of an opening.
    const LevelInfo* level = chapter && chapter->is_open ? chapter->GetLevelForID(level_id) : nullptr;
    if (!level) {
        ChapterPlaces::ShowLock(chapter_id);
    } else if (OpenAppointedLevel(chapter_id, level_id)) {
        // A level whose key is still missing gets the hint. Only if the key is there, and the
        // level is the chapter's last, is a waiting chest opened.
        if (!level->key_got)
            ChapterPlaces::PointAtKey(kKeyHintDelay);
        else if (level == chapter->GetLastLevel())  // a chest may still lock the next levels
            OpenWaitingChest();
    }
    // Also runs after ShowLock, so the map moves to a closed chapter too. Only an unknown chapter
    // is left out.
    if (chapter) ChapterPlaces::ScrollTo(chapter_id);
}

// Opens the place where the player can improve what the lost level asked for: tab 0 with the level
// itself, tab 1 for base food, tab 2 for machines. Another kind opens nothing. The selected
// chapter is left as it is.
void JumpToUpgrades(int kind, int level_id) {
    Runtime().upgrade_tips_on_return_ = false;  // or OpenOnKeyLevel would later open an upgrade tab unasked
    if (kind == GameObject::kLevel) Runtime().enter_level_id_ = level_id;
    if (kind == GameObject::kLevel) ChapterPlaces::OpenSelected(0, level_id);
    if (kind == GameObject::kBaseFood) ChapterPlaces::OpenSelected(1);
    if (kind == GameObject::kMachine) ChapterPlaces::OpenSelected(2);
}

// Closes the panels over the map: they would lie under a question that leads away from it.
void CloseChapterPanels() {
    // The chapter view is looked up when the callback runs, not when it is scheduled.
    // IsShowLevelSelectMenu is true only if that view exists, so the pointer needs no test of its
    // own.
    ViewDelays::DelayTimeFunc(0, [] {
        TellPartyMenus(PartyMenus::Close);
        if (RuntimeManagers::SharedMenuPopManager()->IsShowLevelSelectMenu())
            Views().GetExistGameChapterView()->CloseAllUI();
    });
}

}  // namespace

void MenuPopManager::HandleLevelResult(const Callback& next) {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    GameMapView* map = Views().GetCurMapView();
    // Only a normal chapter has its map widget passed to the income view. Without a map or a
    // selected chapter, in a party chapter or in the endless mode, null is passed instead, and the
    // chapter isn't dereferenced.
    const bool on_map = map && chapter && !chapter->IsPartyChapter() && !Endless().IsCurPlayLevelsEndless();
    // Once guards against taking the energy twice, since the same callback goes to ShowLevelIncome
    // and is called below. If there is no HUD to take the energy, `next` runs directly, or the
    // chain would stop here.
    const Callback energy = Once([this, next] {
        if (!ConsumeEnergy(next)) Run(next);
    });
    if (!Economy().ShowLevelIncome(
            energy, on_map ? map->GetChapterWidget(chapter->static_chapter()->number()) : nullptr))
        energy();
}

// True means that the HUD has been given `next`. False means that there is no HUD and `next` has
// not been run, so the caller has to go on by itself.
bool MenuPopManager::ConsumeEnergy(const Callback& next) {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    if (hud) ActivityManager::IsCurPlayParty() ? hud->ConsumeActivityEnergy(next) : hud->ConsumeEnergy(next);
    return hud != nullptr;
}

bool MenuPopManager::CanConsumeEnergy() const { return Runtime().CanConsumeEnergy(); }

void MenuPopManager::HandleSystemTips(const Callback& next, bool with_promote) {
    // The order matters: a save that must be chosen comes first and drops `next`. A store purchase
    // takes `next` over and runs it after the delivery. In both cases the panels are closed, and
    // otherwise `next` runs at once.
    if (CheckDatabaseDiscoverResult() || (with_promote && ProcessIosStorePromotePurchaseResult(next)))
        CloseChapterPanels();
    else
        Run(next);
}

void MenuPopManager::ThenJump(const Callback& next, Callback jump) {
    // `next` comes before the jump, so the chain has reported its end when the new screen opens.
    // Both hang on HandleSystemTips: they wait for a purchase to be delivered, and neither runs if
    // a save must be chosen.
    const auto go = [next, jump = std::move(jump)] {
        Run(next);
        Run(jump);
    };
    HandleSystemTips(go, true);
}

void MenuPopManager::HandleResultSelect(const Callback& next) {
    // Copied now because the jumps below may run much later, after other windows, and must use the
    // values of this arrival. The meaning of the two values depends on the state: kind and level
    // for LostPromotion, chapter and level for DayWork and ChapterPlace.
    const EScreenAppointStateType arrival = Screens().appoint_state_;
    const int first = Screens().appoint_value_, second = Screens().appoint_value2_;
    Logger::Dev("MenuPopManager", "HandleResultSelect state.type = %d", arrival);
    // A range test, so it depends on the order of the enum. A state moved into or out of this span
    // changes which arrivals count as coming from a level.
    const bool after_level =
        arrival >= EScreenAppointStateType_WonContinue && arrival <= EScreenAppointStateType_LostPromotion;
    // The player already sees the chapter screen, so no jump is made over it.
    if (after_level && IsShowLevelSelectMenu()) return Run(next);

    switch (arrival) {
        case EScreenAppointStateType_WonContinue:
        case EScreenAppointStateType_WonQuit:
            // Only WonQuit leaves early on a single activity's screen. WonContinue still gets its
            // system tips and the endless result, and tests the screen inside the jump.
            if (arrival == EScreenAppointStateType_WonQuit && Screens().IsCurSingleActivityScreen())
                return Run(next);
            return ThenJump(next, [this] {
                // The callback is empty because ThenJump has already run `next`; passing it again
                // would run it twice. The party result is the fallback when no endless window
                // opened.
                if (!HandleLevelsEndlessResult({}) && !Screens().IsCurSingleActivityScreen())
                    ActivityManager::HandlePartyLevelResult();
            });
        case EScreenAppointStateType_LostQuit:
        case EScreenAppointStateType_PausedQuit:
            return HandleLevelQuit(next);
        case EScreenAppointStateType_LostPromotion:
            return ThenJump(next, [=] { JumpToUpgrades(first, second); });
        case EScreenAppointStateType_DayWork:
            return ThenJump(next, [=] { JumpToWork(first, second); });
        case EScreenAppointStateType_ChapterWork:
            // The && serves as an if: the diary opens only once its tutorial has been passed.
            // Otherwise the player just stays on the map.
            return ThenJump(
                next, [] { User().IsPassTutor(TutorId::kChapterWorks) && OpenDiary(kDiaryAchievements); });
        case EScreenAppointStateType_ChapterPlace:
            return ThenJump(next, [=] { JumpToChapter(first, second); });
        case EScreenAppointStateType_MiniGameWon:
        case EScreenAppointStateType_MiniGameLost:
            // `next` runs first, so HandleMinigamePlay gets an empty callback. It would run `next`
            // a second time otherwise, whether or not its window opens.
            Run(next);
            HandleMinigamePlay({});
            return;
        default:
            return HandleMapEnterNormal(next);
    }
}

void MenuPopManager::HandleMapEnterNormal(const Callback& next) {
    if (Tutors().IsTutorRunning(TutorId::kNone)) return;  // on purpose: the tutorial goes on from here
    // Unlike ThenJump, this handles the result first and then runs `next` at once, without waiting
    // for a window that the result may have opened.
    const auto settle = [this, next] {
        if (!HandleLevelsEndlessResult({}) && !Screens().IsCurSingleActivityScreen())
            ActivityManager::HandlePartyLevelResult();
        Run(next);
    };
    // With false, store purchases aren't delivered here. The map chain has its own stage for them,
    // at its very start.
    HandleSystemTips(settle, false);
}

void MenuPopManager::HandleLevelQuit(const Callback& next) {
    // If the endless window opened, it owns `next` and runs it on closing. If not, `next` is still
    // unused and goes to one of the two ways below.
    if (HandleLevelsEndlessResult(next)) return;
    if (Screens().IsCurSingleActivityScreen()) return Run(next);
    ThenJump(next, ActivityManager::HandlePartyLevelResult);
}

bool MenuPopManager::HandleLevelsEndlessResult(const Callback& close) {
    if (!Endless().IsCurPlayLevelsEndless()) return false;
    // Reset even if the endless mode has closed: the next level isn't an endless one.
    Endless().ResetCurPlayLevelsEndless();
    // False tells the caller that `close` was not taken, also when an endless level was just
    // played but no window came of it. Because of the reset above, a second call for the same
    // level returns false at once.
    return Runtime().StartOrEndLevelsEndless() && OpenEndlessLevels(false, close);
}

// More than a question, as it changes the endless mode. If the mode can't be opened, its life is
// ended; if a life is running, nothing changes; otherwise a new one is started. `started` is
// written only in that last case, so the caller must initialise it.
bool MenuPopManager::CanOpenLevelsEndlessMenu(bool& started) {
    if (!Endless().CanOpenLevelsEndless()) return Endless().EndLife(), false;
    if (Endless().IsAlive()) return false;
    started = Endless().StartLife();
    return true;
}

bool MenuPopManager::CheckLevelsEndlessMenu(const Callback& close) {
    bool started = false;
    return CanOpenLevelsEndlessMenu(started) && OpenEndlessLevels(started, close);
}

// Takes care of `next` either way: the window gets it, or it runs here. The result says only
// whether the window opened, so a caller must not run `next` again on false.
bool MenuPopManager::HandleMinigamePlay(const Callback& next) {
    const bool opened = Runtime().CanShowMinigameBtn() && OpenMinigames(next);
    if (!opened) Run(next);
    return opened;
}

bool MenuPopManager::IsShowLevelSelectMenu() const {
    const GameChapterView* chapters = Views().GetExistGameChapterView();
    return chapters && chapters->IsShown();
}

bool MenuPopManager::CheckChapterUnlock(const Callback& close) {
    GameChapterView* chapters = Views().GetExistGameChapterView();
    return chapters && chapters->CheckChapterUnlockTips(close);
}

// --- Purchases that the store began

bool MenuPopManager::CheckIosStorePromotePurchaseResult(const Callback& on_done, const Callback& on_none) {
    // On false neither callback is run, so the caller goes on by itself. The flag keeps a second
    // request from starting while the first still waits for its answer.
    if (Platform().IsAndroid() || promote_purchase_busy_) return false;
    promote_purchase_busy_ = true;
    Platform().CheckIosStorePurchaseTranscation([=, this](int code, const std::string& product,
                                                          const std::string& transaction) {
        // Cleared before either callback runs, so that what they start may ask the store again.
        promote_purchase_busy_ = false;
        PurchaseList& purchases = Purchases();
        // A purchase is recorded only if the code is 0, both strings are filled and the product is
        // in the purchase list. Everything else counts as no purchase.
        if (code != 0 || product.empty() || transaction.empty() || !purchases.GetPurchaseInfoForSku(product))
            return Run(on_none);
        purchases.AddStorPromotePurchaseID(product, transaction);
        Run(on_done);
    });
    return true;
}

// True means that the delivery now owns `next`.
bool MenuPopManager::ProcessIosStorePromotePurchaseResult(const Callback& next) {
    if (Platform().IsAndroid() || !Purchases().HasStorPromotePurchaseIds()) return false;
    DeliverPromotedPurchases(next);
    return true;
}

// Delivers one purchase per call and calls itself when the reward view closes. With two waiting,
// the first call hands out and removes one, the second does the same with the other, and the third
// finds none and runs `next`.
void MenuPopManager::DeliverPromotedPurchases(const Callback& next) {
    const std::string transaction = Purchases().GetStorPromotePurchaseTranscationId();
    const PurchaseInfo* purchase =
        transaction.empty() ? nullptr : Purchases().GetStorePromotePurchaseInfo(transaction);
    if (!purchase) return Run(next);
    // The transaction and id are captured by value, because this runs later and removes the very
    // entry they came from. Removal happens only here, once the reward is handed out, so a
    // purchase not yet paid stays in the list.
    const auto handed_out = [transaction, id = purchase->static_purchase()->id()] {
        Purchases().RemoveStorePromotePurchaseInfo(transaction);
        Growth().Report(FeatureId::kPromotedPurchase,
                        {{ParamId::kPurchase, id}, {ParamId::kPurchaseResult, 0}});
    };
    // If the reward view doesn't open, its closing callback can't be counted on, so the chain goes
    // on here.
    if (!Economy().GetSystemRewardWithStorePromotePurchase(
            purchase->GetRewardInfo(), [next] { DeliverPromotedPurchases(next); }, handed_out))
        Run(next);
}
