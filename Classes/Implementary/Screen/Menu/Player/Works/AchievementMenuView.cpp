// The pop-up of a finished work.
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(AchievementMenuView)

namespace {

constexpr EStringId kWellDone = 30075;

// Only these kinds of work interrupt the player. Tips of other kinds are cleared by
// CheckChapterWorkTips without a pop-up.
bool PopsUp(const ChapterWorkInfo& work) {
    const int kind = work.static_chapter_work()->type();
    return kind == ChapterWorkKind::kCoinsEarned || kind == ChapterWorkKind::kCoinsSpent ||
           kind == ChapterWorkKind::kKitchenDone;
}

void UnlockMap() {
    if (GameMapView* map = Views().GetCurMapView()) map->UnlockUI();
}

}  // namespace

void AchievementMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_chapter_work"});
    // This pop-up has no opening sound of its own because ShowFulfil plays a fanfare, and its back
    // key is handled in OnBackKeyPressed.
    BindPopup(root, {.mask = "Panel_fulfil",
                     .panel = "Node_bg",
                     .on_back = Popup::Swallow,
                     .closable = false,
                     .gives_up = false,
                     .sound_in = kNoSound});
    Bind(panel(kPage), {{"Image_close", close_},
                        {"ListView_Left", entries_},
                        {"ScrollView_works", cards_},
                        {"Button_reward_all", collect_all_}});
    Bind(panel(kFulfil), {{"Button_go", go_}});
}

// While the tip is up, the key counts as handled even if Dismiss ignores it, so it doesn't go on
// to the page.
bool AchievementMenuView::OnBackKeyPressed() {
    if (!IsPopupShown(kFulfil)) return PopupView::OnBackKeyPressed();
    Dismiss();
    return true;
}

// On purpose: shows at most one tip, but clears all of them.
bool AchievementMenuView::CheckChapterWorkTips(const Callback& next) {
    const ChapterWorkList& works = ChapterWorks();
    ChapterWorkInfo* work = works.GetCompleteTipsChapterWork();
    if (!work) return false;
    // Must come before the loop: EnterFulfil picks its caption by whether more tips are waiting,
    // and the loop clears them.
    const bool is_shown = PopsUp(*work) && EnterFulfil(*work, next);
    // The number is read once, so the loop is bounded. Each pass clears the tip that is then
    // first: with 3 tips, it runs for 3, 2 and 1.
    for (int left = works.GetNewCompleteTipsChapterWorkNums(); left > 0; --left)
        if (ChapterWorkInfo* each = works.GetCompleteTipsChapterWork()) each->TipsComplete();
    if (is_shown) return true;
    // No pop-up will close later, so the map is unlocked and `next` runs right here.
    UnlockMap();
    Run(next);
    return true;
}

bool AchievementMenuView::EnterFulfil(ChapterWorkInfo& work, const Callback& done) {
    // Wraps both ways out of the pop-up. Each marks this work as told, then asks for another tip
    // and hands `done` on to it; `otherwise` runs only if there is none. The Ref keeps the work
    // alive until then.
    const auto next_tip_or = [done, told = Ref<ChapterWorkInfo>(&work)](Callback otherwise) -> Callback {
        // Captures copies, because it runs after EnterFulfil has returned.
        return [=] {
            told->TipsComplete();
            if (!Runtime().CheckChapterWorkTips(done)) Run(otherwise);
        };
    };
    const auto to_diary = [this, done] {
        UnlockMap();
        ExitChapterWork();
        ObjectiveMenuView* diary = Views().GetObjectiveMenuView();
        // If the diary can't open, `done` runs here, so whoever waits for it isn't left hanging.
        if (!diary || !diary->EnterObjective(kDiaryAchievements, done)) Run(done);
    };
    const bool has_more = ChapterWorks().HasMoreCompleteTipsCjapterWork(work.static_chapter_work()->id());
    return ShowFulfil(Texts().sign_str(TextId::kAchievementComplete, work.GetName()),
                      has_more ? kWellDone : TextId::kCollectReward, next_tip_or(done),
                      next_tip_or(to_diary));
}

// Passes `done` on directly, without looking for further tips. For an unknown chapter it returns
// false and doesn't run `done`, so the caller has to go on by itself.
bool AchievementMenuView::EnterFulfil(int chapter, const Callback& done) {
    constexpr EStringId kCanBeOpened = 38, kOpen = 30074;
    const ChapterInfo* info = PlayerLists::GetChapterList()->chapter(chapter);
    return info && ShowFulfil(Texts().sign_str(kCanBeOpened, info->GetChapterName()), kOpen, done, [chapter] {
               UnlockMap();
               if (GameChapterView* view = Views().GetGameChapterView()) view->EnterChapterLockInfo(chapter);
           });
}

bool AchievementMenuView::ShowFulfil(const std::string& message, EStringId caption, Callback dismissed,
                                     Callback go) {
    constexpr EAudioId kFanfare = 11;
    constexpr float kUntilFlag = 0.5f, kUntilButton = 0.55f;
    // Asked first, so that a refusal leaves the texts and handlers of the pop-up as they were.
    if (!ShowPopup("EnterFulfil", std::move(dismissed), kFulfil)) return false;
    Node* board = panel(kFulfil);
    SetText(Find<Text>(board, "Panel_info/Text_words"), message);
    SetText(go_, "Text_words", caption);
    OnMaskTap([this] { Dismiss(); }, kFulfil);
    OnClick(go_, [=, this] {
        // Blocks a second press, and also makes Dismiss ignore the mask and the back key while the
        // click is shown.
        go_->SetEnabled(false);
        // Closing now leads to `go` instead of `dismissed`. The close itself waits for the click
        // animation, and is skipped if the pop-up is no longer open by then.
        LeadTo(go, kFulfil);
        MapGuides::ShowClick(go_, WhileOpen([this] { ExitFulfil(); }, kFulfil));
    });
    for (const char* star : {"Image_star1", "Image_star2", "Image_star3", "Image_star4"})
        Animations().UIBtnEaseIn(Find(board, star));
    // The delays make the flag follow the stars, and the button come in just after the flag.
    Animations().UIRewardBtnEaseIn(Find(board, "Panel_info/Image_flag"), kUntilFlag);
    Animations().UIBtnEaseIn(go_, kUntilButton);
    Sounds().PlayEffect(kFanfare);
    return true;
}

// Shared by the mask and the back key. Once the button has been pressed it does nothing, because
// that press closes the pop-up itself.
void AchievementMenuView::Dismiss() {
    if (!go_ || go_->Enabled()) ExitFulfil();
}

bool OpenChapterWorkTips(Callback closed) {
    const bool has_news = ChapterWorks().GetCompleteTipsChapterWork();
    // The view is fetched only if there is a tip to tell. On false, `closed` hasn't run and the
    // caller goes on itself.
    AchievementMenuView* view = has_news ? Views().GetAchievementMenuView() : nullptr;
    return view && view->CheckChapterWorkTips(std::move(closed));
}
