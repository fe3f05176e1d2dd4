/*
 * Runs the frame of the chapter screen: it binds the four pop-ups, opens and closes the store
 * board, and hands the work on levels, upgrades and panels to the parts. Each way out goes through
 * Leave, which ends what plays on the tab and makes its late callbacks void. A flag,
 * must_come_back_, remembers that another menu took the screen's place, and ComeBack then restores
 * the last tab and focus. InitView must run first, since nearly everything else reaches into
 * parts_. The free functions at the end let other views use the screen without knowing its class.
 */
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"

#include <utility>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(GameChapterView)

GameChapterView::GameChapterView(EViewId id) : PopupView(id) {}
// Defined here because unique_ptr needs the full ChapterParts to delete it, and the header only
// declares that type.
GameChapterView::~GameChapterView() = default;

// The pop-ups are bound in the order of the Id values, kStore to kLevelKey; keep the two in step.
// The parts come next, as their guard needs the store's mask, and the tabs and listeners after
// them.
void GameChapterView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_store", .closable = false});
    BindPopup(root, {.mask = "Panel_lock_info"});
    BindPopup(root, {.mask = "Panel_coin_less", .counts = false, .gives_up = false, .sound_out = 4});
    BindPopup(root, {.mask = "Panel_level_key", .counts = false, .gives_up = false, .sound_out = 4});
    parts_ = std::make_unique<ChapterParts>(*this, Find(mask(kStore), "Panel_guard"));
    InitTabs();
    // The store is bound as not closable and gets its own listener, so that the close button goes
    // through CloseByPlayer and its follow-up steps.
    AddTouchListener(Find<Widget>(panel(kStore), "Image_close"), [this] { CloseByPlayer(); });
    AddTouchListenerNormal(mask(kStore), [this] { parts_->marks.HideTips(); });
}

Node* GameChapterView::FindWidget(std::string_view path) const { return Find(panel(kStore), path); }

// Puts the screen back to its first state for the city shown: level tab, no pending return,
// current coins and the city's coin icon. On the map scene it also starts the arrival.
void GameChapterView::RefreshData() {
    PopupView::RefreshData();
    must_come_back_ = false;
    Leave();
    tab_ = EChapterInfoSubType_Level;
    shown_coins_ = Wallet().coin();
    if (const MapInfo* city = CityShown()) {
        for (Node* icon :
             {FindWidget("Node_detail/Image_kitchen/Node_price/Image_cur"),
              FindWidget("Node_detail/Image_kitchen/Image_coin_bg/Image_coin"),
              FindWidget("Node_currency/Image_currency_icon"), Find(panel(kCoinLess), "Image_coin"),
              Find(panel(kCoinLess), "Node_less/Image_coin")})
            RefreshImageRes(dynamic_cast<ImageView*>(icon), city->GetMapCoinIcon());
        const ChapterInfo* chapter = city->GetCurProgressChapter();
        // A chapter that is already selected is kept; the city's current one only fills a gap.
        if (chapter && Runtime().IsNoSelectChapter()) Runtime().select_chapter_id_ = chapter->id();
    }
    if (!Screens().IsCurSceneGameMap()) return;

    constexpr char kLock[] = "GameChapterView::RefreshData";
    // The interface stays locked until the scene transition has ended. Lock and unlock must use
    // the same key.
    CurrentScreen()->LockUi(kLock);
    const Callback arrive = [=, this] {
        CurrentScreen()->UnlockUi(kLock);
        Arrive();
    };
    DelayTimeFunc(Screens().transition_secs(), arrive, editor_root());
}

void GameChapterView::Arrive() {
    Runtime().HandleMapEnter([view = Weak<GameChapterView>(this)] {
        if (view) view->ReturnToMap();
    });
}

// Takes the same path as a first arrival, but without a transition to wait for. The map's lock set
// here is undone in ReturnToMap, which Arrive passes on as its callback.
void GameChapterView::ArriveAgain() {
    Screens().SetScreenAppointState(EScreenAppointStateType_Normal);
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->LockUI();
    if (GameMapView* map = Views().GetCurMapView()) map->LockUI();
    Arrive();
}

void GameChapterView::ReturnToMap() {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    // The HUD slides in only if no interface of the current screen shows already.
    if (hud && !CurrentScreen()->IsCurUIShow()) hud->MenuUIShowAction(HudBlock::kAll);
    RuntimeManagers::SharedMenuPopManager()->ResetPopState();
    if (GameMapView* map = Views().GetCurMapView()) {
        map->UnlockUI();
        map->ScrollToChapter(Runtime().select_chapter_id_, false);
    }
    CurrentScreen()->ShowBtnsUI();
}

void GameChapterView::Close() {
    PopupView::RefreshData();
    Leave();
    Boosters().ClearPropsRes();
}

// --- In and out

bool GameChapterView::EnterChapterInfo(int chapter, EChapterInfoSubType tab, int focus) {
    Logger::Event(LogTag::kGameChapterView, "EnterChapterInfo");
    const ChapterInfo* info = PlayerLists::GetChapterList()->chapter(chapter);
    // An unknown chapter, or one outside the main line, is refused before any state changes.
    if (!info || !info->IsMainLineChapter()) return false;
    // Cleared before the attempt, so a pending return is used up even if the pop-up doesn't open.
    must_come_back_ = false;
    if (!ShowPopup("EnterChapterInfo", {}, kStore)) return false;

    // All three lists start hidden, so that none is left over from the last visit when
    // RefreshChapterInfo sets up the tab.
    HideAll(panel(kStore), {"Node_levels", "Node_basefoods", "Node_machine"});
    RefreshChapterInfo(chapter, tab, focus);
    if (GameMapView* map = Views().GetCurMapView()) {
        map->UnlockUI();
        map->RefreshChapters();
    }
    parts_->side_buttons.Refresh();
    parts_->coin_less.ResetCloseCoinLessMenuNum();
    Endless().ResetCurPlayLevelsEndless();
    return true;
}

// Closes the screen by choice, which cancels a pending return. `then` runs when the pop-up has
// gone, and a waiting jigsaw shows after it.
void GameChapterView::ExitChapterInfo(Callback then) {
    Logger::Event(LogTag::kGameChapterView, "ExitChapterInfo");
    must_come_back_ = false;
    Leave();
    // Must follow Leave, which releases all holds and would drop this one as well.
    parts_->guard.Hold(ChapterGuard::kSequence);  // no touches while the screen closes
    BoosterRow::Release();
    HidePopup(
        [then = std::move(then)] {
            Run(then);
            ShowWaitingJigsaw();
        },
        kStore);
}

void GameChapterView::LeaveForMenu(Callback then) {
    // Must come before ExitChapterInfo, which releases the booster row.
    Boosters().KeepForLevel();
    ExitChapterInfo(std::move(then));
}

void GameChapterView::Leave() {
    // Makes void the callbacks from WhileOnTab and PointAtKeySoon that still carry the old number.
    // Stopping the lists alone wouldn't reach those.
    ++visit_;
    parts_->guard.ReleaseAll();
    parts_->levels.Stop();
    parts_->foods.Stop();
    parts_->machines.Stop();
    parts_->marks.HideTips();
}

bool GameChapterView::IsAtRest() const { return IsShown() && !IsCovered(kStore) && !parts_->guard.IsHeld(); }

// What follows waits until the screen has closed. The tutorial has precedence, and the tip about
// the next city is tried only if none started.
void GameChapterView::CloseByPlayer() {
    constexpr float kTutorDelay = 0.5f;
    ExitChapterInfo([this] {
        if (return_to_map_on_close_) ReturnToMap();
        if (!MapGuides::StartTutor(TutorId::kNextMap, kTutorDelay)) CheckNextChapterTips();
    });
}

void GameChapterView::HandleChapterUIShow() {
    // exchange clears the flag in any case: if the play menu shows at this moment, the return is
    // dropped and not put off.
    if (std::exchange(must_come_back_, false) && !Runtime().IsGamePlayMenuShow()) ComeBack();
}

// Does nothing without a selected chapter or while its content is absent. A closed screen opens on
// its last tab: on the machines' tab with upgrade 12 shown last, it opens there with focus 12. A
// screen that still shows is only refreshed.
void GameChapterView::ComeBack() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (!chapter || !ContentServices::Get().IsPresent(*chapter)) return;
    const bool on_levels = tab_ == EChapterInfoSubType_Level;
    if (!IsShown()) {
        EnterChapterInfo(chapter->id(), tab_,
                         on_levels ? Runtime().enter_level_id_ : parts_->upgrade_detail.shown_id());
    } else if (on_levels) {  // a shop over this screen may have sold boosters or coins
        parts_->level_detail.RefreshChapterLevelDetailProps(false);
    } else {
        parts_->upgrade_detail.Refresh();
        RefreshCurrency();
    }
}

// Hides the chapter screen at once: the menu that takes its place couldn't open while it shows.
bool GameChapterView::CloseAllUI() {
    // Read before the mask is hidden, because the return value tells whether there was anything to
    // close.
    const bool was_shown = IsShown();
    // Boosters are kept only when the screen is due to come back.
    if (was_shown && must_come_back_) Boosters().KeepForLevel();
    if (was_shown) Leave();
    mask(kStore)->Hide();
    // The base call stands first so that it runs in every case. With was_shown in front, || would
    // skip it whenever the screen had been open.
    return PopupView::CloseAllUI() || was_shown;
}

bool GameChapterView::OnBackKeyPressed() {
    const bool has_panel = IsPopupShown(kLockInfo) || IsPopupShown(kCoinLess) || IsPopupShown(kLevelKey);
    // While the guard is held and no panel lies on top, the key is swallowed, so it can't close
    // the screen in the middle of a sequence. An open panel still gets the key through the base
    // class.
    if (IsShown() && !has_panel && parts_->guard.IsHeld()) return true;
    return PopupView::OnBackKeyPressed();
}

// A touch at any point hides the tips of the level detail, so the position isn't used.
void GameChapterView::TouchScreen(Vec2) { parts_->level_detail.HideTips(); }

// --- Handed on to the parts

void GameChapterView::HandleChapterLevelStart(bool check_energy, Callback before_start) {
    parts_->level_detail.HandleChapterLevelStart(check_energy, std::move(before_start));
}

void GameChapterView::TriggerLevelKeyTipsEffect(const LevelInfo* level, Callback done, float speed) {
    parts_->sequences.TriggerLevelKeyTipsEffect(level, done, speed);
}

void GameChapterView::EnterChapterLockInfo(int chapter, Callback on_close) {
    parts_->lock_panel.EnterChapterLockInfo(PlayerLists::GetChapterList()->chapter(chapter), on_close);
}

void GameChapterView::EnterMapLockInfo(Callback on_close) { parts_->lock_panel.EnterMapLockInfo(on_close); }
void GameChapterView::EnterLevelKeyInfo() { parts_->key_panel.EnterLevelKeyInfo(); }

void GameChapterView::EnterCoinLess(ShopItemInfo* item, int cost, Callback level_up, Callback failure,
                                    Callback free) {
    // The order must match the fields of Ways: level_up, failure, free.
    parts_->coin_less.EnterCoinLess(item, cost, {std::move(level_up), std::move(failure), std::move(free)});
}

void GameChapterView::ExitCoinLess(Callback then) { HidePopup(std::move(then), kCoinLess); }
void GameChapterView::CloseCoinLessMenu() { parts_->coin_less.CloseCoinLessMenu(); }

// --- Doors

bool OpenChapter(int chapter, int level_id) {
    GameChapterView* view = Views().GetGameChapterView();
    return view && view->EnterChapterInfo(chapter, EChapterInfoSubType_Level, level_id);
}

bool IsChapterShown() {
    GameChapterView* view = Views().GetExistGameChapterView();
    return view && view->IsCurUIShow();
}

void OpenWaitingChest() {
    const GameChapterView* view = Views().GetExistGameChapterView();
    // Nothing happens unless the store board itself shows; another panel of this view isn't
    // enough.
    if (view && view->IsShown()) view->parts().levels.OpenWaitingChest();
}

bool OfferNextRestaurant() {
    GameChapterView* view = Views().GetGameChapterView();
    return view && view->CheckChapterUnlockTips();
}

bool IsChapterWaiting() {
    const GameChapterView* chapter = Views().GetExistGameChapterView();
    return chapter && chapter->must_come_back();
}

void NoteChapterShown() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->CheckChapterUIShow();
}

// True means only that the view exists, not that the panel opened: if it can't open, `refused`
// runs during this call. On false no callback runs, and the caller must go on by itself. `closed`
// is passed on as `free`, the way taken after a video.
bool OfferGemsForCoins(ShopItemInfo* item, int cost, Callback accepted, Callback refused, Callback closed) {
    GameChapterView* chapter = Views().GetExistGameChapterView();
    if (chapter)
        chapter->EnterCoinLess(item, cost, std::move(accepted), std::move(refused), std::move(closed));
    return chapter != nullptr;
}

void CloseGemsForCoins() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->ExitCoinLess();
}

void CountHopelessUpgrade() {
    if (GameChapterView* chapter = Views().GetExistGameChapterView()) chapter->CloseCoinLessMenu();
}
