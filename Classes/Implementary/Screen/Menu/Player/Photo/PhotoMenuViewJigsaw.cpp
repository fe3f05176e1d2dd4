// Shows the photo as a jigsaw, and leads the player to where its chips are won.
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace {

ActivityInfo* PartyOf(const ChapterInfo& chapter) { return Events().GetChapterParty(&chapter); }

}  // namespace

// --- Opening

bool PhotoMenuView::ShowInfo(const char* operation, ChapterInfo& chapter, Callback close) {
    // Both ways of opening the jigsaw start here, with the go button and hint hidden and
    // dismiss_info_ empty, so taps on the mask do nothing at first. The handler reads the member
    // at the time of the tap: once EnterPhotoInfoMenu fills it, the same handler closes the
    // jigsaw.
    if (!ShowPopup(operation, std::move(close), kInfo)) return false;
    chapter_id_ = chapter.id();
    dismiss_info_ = {};
    SetShown({go_, hint_}, false);
    OnMaskTap([this] { Run(Callback(dismiss_info_)); }, kInfo);
    return true;
}

bool PhotoMenuView::EnterPhotoInfoWithJudge(ChapterInfo& chapter, Callback close) {
    // The album may lie beneath the jigsaw, and its cells may be out of date after new chips were
    // shown, so it is refreshed before the caller goes on.
    const auto closed = [this, close] {
        if (IsPopupShown(kList)) RefreshPhotoListMenu();
        Run(close);
    };
    return chapter.HasPhotoNewUnlockLastChip() ? EnterPhotoInfoForLastChip(chapter, closed)
                                               : EnterPhotoInfoMenu(chapter, closed);
}

// The jigsaw can be left by the go button or by dismissing it. `close` is given to ShowPopup and
// also kept for LeaveFor, which first replaces the pop-up's own copy, so it doesn't run twice.
bool PhotoMenuView::EnterPhotoInfoMenu(ChapterInfo& chapter, Callback close, bool navigates) {
    constexpr float kHintFadeSecs = 0.2f;
    if (!ShowInfo("EnterPhotoInfoMenu", chapter, close)) return false;
    returns_to_diary_ = false;
    const Ref<ChapterInfo> photo(&chapter);
    OnClick(go_, [=, this] { Go(*photo, close); });
    const auto dismiss = [=, this] {
        if (!navigates) return ExitPhotoInfoMenu();
        LeaveFor(close, [photo] {
            if (photo->IsMainLineChapter()) Runtime().GoChapterPlace(photo.get());
            if (photo->IsPartyChapter()) ActivityManager::EnterPartyChapterMenu(photo.get(), {});
        });
    };
    // Runs when the new chips have lit up; from here on the player can leave. WhileOpen drops the
    // delayed call if the jigsaw has closed by then. A time no longer than kBetweenChips counts as
    // nothing to wait for, and the controls appear at once.
    const auto at_rest = [=, this] {
        dismiss_info_ = dismiss;
        SetShown({go_, hint_}, true);
        PopIn({go_});
        Animations().FadeInNode(hint_, true, kHintFadeSecs);
    };
    const float secs = RefreshPhotoInfoMenu(chapter);
    secs > PhotoJigsaw::kBetweenChips ? DelayTimeFunc(secs, WhileOpen(at_rest, kInfo), canvas_) : at_rest();
    return true;
}

// dismiss_info_ stays empty all the way, so neither a tap nor the back key can break the sequence:
// chips, a pause of 1 s, fireworks, FinishPhoto, finished picture. If the chips take 2 s, the
// fireworks start at 3 s. Each step is wrapped in WhileOpen, so closing the jigsaw stops the
// chain.
bool PhotoMenuView::EnterPhotoInfoForLastChip(ChapterInfo& chapter, Callback close) {
    constexpr float kBeforeFireworks = 1;
    constexpr int kOverPhoto = 5;
    if (!ShowInfo("EnterPhotoInfoForLastChip", chapter, close)) return false;
    const float secs = RefreshPhotoInfoMenu(chapter);
    const Callback finish =
        WhileOpen([=, this, photo = Ref<ChapterInfo>(&chapter)] { FinishPhoto(*photo, close); }, kInfo);
    const auto celebrate = [=, this] {
        FireworksView::PlayFireworksWithParent(panel(kInfo), kOverPhoto, finish);
    };
    DelayTimeFunc(secs + kBeforeFireworks, WhileOpen(celebrate, kInfo), canvas_);
    return true;
}

void PhotoMenuView::FinishPhoto(ChapterInfo& chapter, const Callback& close) {
    constexpr float kShineSecs = 3;
    constexpr EAudioId kLastChip = 141;
    jigsaw_.Colour(kShineSecs);
    Sounds().PlayEffect(kLastChip);
    // The picture opens before the jigsaw hides, so no gap shows between them. If it opened, it
    // now owns `close`, and LeadTo empties the jigsaw's callback. If it didn't, the jigsaw keeps
    // `close` and runs it on exit. The pieces are dropped last, once they are out of sight.
    const auto swap = [=, this, photo = Ref<ChapterInfo>(&chapter)] {
        if (EnterPhotoComplete(*photo, close, true)) LeadTo({}, kInfo);
        mask(kInfo)->Hide();  // at once, so that ExitPhotoInfoMenu plays no animation
        ExitPhotoInfoMenu();
        jigsaw_.Drop();
    };
    DelayTimeFunc(kShineSecs, WhileOpen(swap, kInfo), canvas_);
}

// Also picks the hint: the party's text, with the chapter's name, while the party runs, and a
// general one otherwise, including when there is no party. A photo without an unlocked chip gets
// the longer first showing of 5.5 s. Callers must use the returned time to hold back their next
// step.
float PhotoMenuView::RefreshPhotoInfoMenu(ChapterInfo& chapter) {
    constexpr EStringId kPlayTheParty = 30299, kPlayForChips = 30303;
    constexpr float kFirstShowingSecs = 5.5f;
    const ActivityInfo* party = PartyOf(chapter);
    SetText(hint_, party && party->IsRunning() ? Texts().sign_str(kPlayTheParty, chapter.GetChapterName())
                                               : Texts().str(kPlayForChips));
    const bool is_new = !chapter.HasUnlockPhotoChip();
    return jigsaw_.Show(chapter, is_new, is_new ? kFirstShowingSecs : PhotoJigsaw::kBetweenChips);
}

// --- Going on

void PhotoMenuView::LeaveFor(const Callback& close, Callback destination) {
    // The order is jigsaw, `close`, album, destination: each step starts from the callback of the
    // one before. LeadTo must precede the exit, or the exit would run the old callback and the
    // destination would never be reached.
    const auto go = [=, this] {
        Run(close);
        ExitPhotoListMenu(destination);
    };
    LeadTo(go, kInfo);
    ExitPhotoInfoMenu();
}

// A chapter that is neither main line nor tied to a party leads nowhere, and the jigsaw stays. A
// party that is neither running nor alive goes to PlayForChip, which doesn't close the jigsaw
// itself. The rest leave through LeaveFor, and the diary flag is set before that because it
// depends on the jigsaw still showing.
void PhotoMenuView::Go(ChapterInfo& chapter, const Callback& close) {
    const Ref<ActivityInfo> party(chapter.IsPartyChapter() ? PartyOf(chapter) : nullptr);
    if (!party && !chapter.IsMainLineChapter()) return;
    if (party && !party->IsRunning() && !party->IsAlive()) return PlayForChip(chapter, *party, close);
    CheckUIPhotoJigsawShow();
    LeaveFor(close, [party, photo = Ref<ChapterInfo>(&chapter)] {
        if (!party)
            Runtime().GoChapterPlace(photo.get());
        else if (party->IsRunning())
            ActivityManager::EnterPartyMenu(party.get(), {});
        else
            ActivityManager::CheckNewRunningActivityMenu(party.get(), {});
    });
}

// The party is over, but the player may still win the chip. The level's menu may close the jigsaw, whose
// `close` would then clear the current party: so `close` runs when that menu has closed.
void PhotoMenuView::PlayForChip(ChapterInfo& chapter, const ActivityInfo& party, const Callback& close) {
    // Without a level or a menu, nothing has been changed yet and the jigsaw stays as it is. After
    // this point the level is opened and unlocked if need be, and the party and level are made
    // current before the menu is entered.
    LevelInfo* level = chapter.GetPhotoChipsNumLevel();
    GamePlayMenu* menu = level ? Views().GetGamePlayMenu() : nullptr;
    if (!menu) return;
    if (level->IsLevelClose()) level->LevelOpen();
    if (level->IsLevelLock()) level->LevelUnlock();
    ActivityManager::SetCurPlayParty(party.GetActivityID(), true);
    Runtime().SelectLevel(level);
    CheckUIPhotoJigsawShow();
    LeadTo({}, kInfo);
    const int grade = level->next_progress();
    const auto closed = [close] {
        ActivityManager::ClearCurPlayParty();
        Run(close);
    };
    // A grade that was failed or quit goes to the prop menu, any other to the one for cost. If
    // neither shows, `closed` won't run, so the current party is cleared here and `close` goes
    // back to the jigsaw, which had lost it above.
    const bool is_shown = level->IsCurGradeFailed() || level->IsCurGradeQuitted()
                              ? menu->EnterPropPlayMenu(level, grade, closed)
                              : menu->EnterPlayMenuForCost(level, grade, closed);
    if (is_shown) return;
    ActivityManager::ClearCurPlayParty();
    LeadTo(close, kInfo);
}
