/*
 * Runs the menu of the endless levels: a main popup with rules, boosters, progress and start
 * buttons, a description over it, and an entry button that other screens can borrow. EnterInfo
 * shows the popup, keeps the caller's callback in next_, wires the buttons and fills the board.
 * While the popup is up, a function registered with Endless() refreshes it. Closing hands next_ to
 * ExitInfo, and ComeBack packs it up for a later return to the menu.
 */
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"

#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelRules.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(LevelsEndlessMenuView)

namespace {

// Shows the time left: of the whole mode if the growth engine limits it, or else of the chapter.
void CountModeTime(Text* text) {
    RunCountdown(text, [text] {
        const StrategyTag* tag = LevelsEndlessList::ExistLevelsEndlessStrategy(false)
                                     ? LevelsEndlessList::GetLevelsEndlessStrategyTag()
                                     : nullptr;
        // Decided anew each second, so the text changes over to the chapter's time as soon as the
        // growth engine's limit runs out.
        const bool is_limited = tag && tag->GetActiveLeftSecs() > 0;
        ViewTexts::SetText(text, is_limited ? tag->GetActiveTimeStr() : Endless().GetCurLeftTimeStr());
        return 1.f;
    });
}

}  // namespace

void LevelsEndlessMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_info"});
    BindPopup(root, {.mask = "Panel_describe", .panel = "Panel_bg", .counts = false, .gives_up = false});
    // Uses panel(), so both popups must be bound before this.
    Bind(panel(kInfo), {{"Node_progress", progress_}, {"Button_start", start_}, {"Button_free", video_}});
    guard_ = Find(mask(kInfo), "Panel_guard");
    boosters_ = BoosterRow(Find(panel(kInfo), "Image_prop"));
    entry_ = Find<Widget>(root, "Image_endless");
    entry_x_ = entry_->Position().x;
    InitProgress();
}

void LevelsEndlessMenuView::RefreshData() {
    PopupView::RefreshData();
    // Drops the waiting callback without running it.
    next_ = {};
    HideBtnsUI();
}

// --- In and out

bool LevelsEndlessMenuView::EnterInfo(const Callback& next, bool by_mode_start, bool by_button) {
    // On false `next` is neither kept nor run, so the caller must go on by itself, as ComeBack
    // does.
    if (!ShowPopup("EnterInfo", {}, kInfo)) return false;
    // Wrapped in Once because both the closing and ComeBack pass it on.
    next_ = Once(next);
    // Undoes the lock that the last ExitInfo left behind.
    UnLockUI();
    ContentServices& services = ContentServices::Get();
    if (const ChapterInfo* chapter = Endless().GetChapterInfo(); chapter && services.HasBundles())
        services.HaveBundleOrFetch(chapter->id(), false);
    MapGuides::StartTutor(TutorId::kEndlessLevels, 0);
    if (by_mode_start || by_button) LevelsEndlessList::HandleFeaturEndlessPop(by_mode_start);

    Widget* close = Find<Widget>(panel(kInfo), "Image_close");
    OnPress(close, [this] { CloseByPlayer(); });
    OnPress(Find<Widget>(panel(kInfo), "Image_help"), [this] { EnterDescribe(); });
    OnPress(Find<Widget>(progress_, "Panel_touch_cat"), [this] { PetCat(); });
    OnPress(Find<Widget>(progress_, "Image_gift"), [this] { ShowGiftContents(); });
    OnClick(start_, [this] { HandleChapterLevelStart(true); });
    OnClick(video_, [] {
        // The reset comes before GetCurLevelInfo, so the video start gets the level that is
        // current after it.
        Endless().ResetLevelsProgress();
        PlayWithVideoBooster(Endless().GetCurLevelInfo(), [] { Endless().StartCurLevel(); });
    });
    PopIn({start_}, close);
    RefreshTimes();
    RefreshInfo();
    return true;
}

void LevelsEndlessMenuView::ExitInfo(Callback then) {
    // Lets go of the refresh that RefreshInfo registered, as the board is about to close.
    Endless().ResetFuntion();
    LockUI();
    HidePopup(std::move(then), kInfo);
}

void LevelsEndlessMenuView::CloseByPlayer() {
    // Only a closing by the player resets the current play; CloseAllUI leaves it alone.
    Endless().ResetCurPlayLevelsEndless();
    ExitInfo(next_);
}

// Returns false when the main popup is not up. The description lies over it, so that one goes
// first.
bool LevelsEndlessMenuView::CloseAllUI() {
    if (!IsPopupShown(kInfo)) return false;
    ExitDescribe();
    ExitInfo(next_);
    return true;
}

Callback LevelsEndlessMenuView::ComeBack() {
    // Copies next_ now, since a refresh clears it and the view may be gone by the time this runs.
    // If the view is gone or can't open, `next` runs at once, so the caller's chain does not
    // break.
    return [view = Weak<LevelsEndlessMenuView>(this), next = next_] {
        if (!view || !view->EnterInfo(next)) Run(next);
    };
}

void LevelsEndlessMenuView::EnterDescribe(Callback on_close) {
    if (ShowPopup("EnterDescribe", std::move(on_close), kDescribe))
        OnTap(panel(kDescribe), [this] { ExitDescribe(); });
}

bool LevelsEndlessMenuView::OnBackKeyPressed() {
    // The back key closes the upper popup first and leaves the main one up.
    if (IsPopupShown(kDescribe)) {
        ExitDescribe();
        return true;
    }
    // While the guard shows, the key counts as handled and does nothing.
    return (IsPopupShown(kInfo) && guard_->Visible()) || PopupView::OnBackKeyPressed();
}

void LevelsEndlessMenuView::TouchScreen(Vec2 point) { HideRuleTips(Find(panel(kInfo), "Image_level_info")); }

// --- What the menu shows

void LevelsEndlessMenuView::RefreshInfo() {
    const LevelsEndless* row = Endless().GetEndlessLevelInfo();
    const LevelInfo* level = Endless().GetCurLevelInfo();
    const ChapterInfo* chapter = Endless().GetChapterInfo();
    // The registered function may call this at any time, so a hidden popup or missing data leaves
    // the board as it was.
    if (!IsPopupShown(kInfo) || !row || !level || !chapter) return;
    // Holds the view weakly, as Endless() may keep the function longer than the view lives.
    Endless().RegisterFuntion([view = Weak<LevelsEndlessMenuView>(this)] {
        if (view) view->RefreshInfo();
    });
    Widget* board = panel(kInfo);
    SetText(Find<Text>(board, "Image_title/Text_words"), Endless().GetLevelEndlessTitle());
    RefreshImageRes(Find<ImageView>(board, "Image_chapter_info/Image_icon"), chapter->GetChapterElementRes());
    SetText(Find<Text>(board, "Image_chapter_info/Text_name"), chapter->GetChapterName());
    ShowLevelRules(Find(board, "Image_level_info"), *level, row->level_index());
    ShowVideoStart(video_, start_, level);
    Runtime().SelectLevel(level);  // the boosters' texts depend on it
    boosters_.Refresh(true, false);
    RefreshProgress();
}

void LevelsEndlessMenuView::RefreshTimes() {
    Text* of_chapter = Find<Text>(panel(kInfo), "Image_chapter_info/Text_time");
    // This clock follows the chapter's own time and pace; the other one below may show the growth
    // engine's limit.
    RunCountdown(of_chapter, [of_chapter] {
        SetText(of_chapter, Endless().GetCurLeftTimeStr());
        return Endless().GetActivityTimeUpdateDelta();
    });
    CountModeTime(Find<Text>(time_box(), "Text_time"));
}

// --- Its own entry button

Node* LevelsEndlessMenuView::BorrowActivityBtn(Node* parent) {
    entry_->MoveUnder(parent);
    return entry_;
}

void LevelsEndlessMenuView::ReturnActivityBtn() {
    // Must come before AdjustUI, which leaves the button alone under any other parent.
    entry_->MoveUnder(editor_root(), -1);
    AdjustUI();
    RefreshActivityBtn();
}

void LevelsEndlessMenuView::RefreshActivityBtn() {
    Endless().CheckLifeDateOut();
    entry_->Show();
    entry_->SetEnabled(true);
    CountModeTime(Find<Text>(entry_, "Image_time/Text_time"));
    AddTouchListener(entry_, [this] { EnterInfo({}, false, true); });
}

void LevelsEndlessMenuView::AdjustUI() {
    constexpr float kFringe = 80;
    // Counts from the x of the layout, so repeated calls don't add up: 50 becomes 130 with a
    // fringe, and stays 130 on the next call.
    if (entry_->Parent() == editor_root()) entry_->SetX(entry_x_ + (HasCurLeftFringe() ? kFringe : 0));
}

// On false the menu did not open and `closed` was not kept, so the caller has to carry on itself.
bool OpenEndlessLevels(bool has_started, Callback closed) {
    LevelsEndlessMenuView* view = Views().GetLevelsEndlessMenuView();
    return view && view->EnterInfo(std::move(closed), has_started);
}
