/*
 * Builds a chapter's scroll list and answers taps on it. Fill first settles which level is
 * entered, then starts tutorials, then fills the cells; Complete selects a level and passes
 * control to LevelSequences if a new grade is waiting. Cells are found again by their tags, so the
 * refresh methods set the tag that the lookups rely on. The entered level is shared through
 * Runtime's enter_level_id_, which Select keeps in step with the list, the card and the marks.
 * When a group opens, OpenChapterLevelsItem adds the new cells behind those already there.
 */
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Map/Chapter/CellList.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

namespace {

// Pictures. kOrdinary and kForEvent are those of grade 0; the higher grades follow them.
enum EIcon { kLocked = 20076, kOrdinary = 20077, kReplay = 20081, kForEvent = 20082 };
// kKeysMissing follows as 20058. RefreshChest picks between the two strips.
enum EStrip { kEnoughKeys = 20057, kKeysMissing };

int IconOf(const LevelInfo& level) {
    if (!level.IsLevelUnlock()) return kLocked;
    if (level.replay_mark) return kReplay;
    const int grade = std::max(level.GetDisplayProgress(), 0);
    const ChapterInfo* chapter = level.GetChapterInfo();
    const bool is_for_event = chapter && chapter->IsActivityLevel(&level) && !chapter->activity_level_flag;
    // The grade is added to the first picture of its row: grade 2 gives 20079 for an ordinary
    // level and 20084 for an event level. From the top grade on, an event level takes the ordinary
    // row. Progress below 0 counts as grade 0.
    return (is_for_event && grade < LevelInfo::kTopGrade ? kForEvent : kOrdinary) + grade;
}

// Returns whether this has changed the level.
bool MakePlayable(LevelInfo& level) {
    // A level that is unlocked already is left alone, so calling this on each redraw of the hard
    // level does not save the list again.
    if (level.IsLevelUnlock()) return false;
    level.LevelOpen();
    level.LevelUnlock();
    PlayerLists::GetLevelList()->SaveLeveslInfo();
    return true;
}

// Mends a save in which the level after a passed one stayed locked. A level in the next group waits for its
// keys.
void UnlockAfter(const ChapterInfo& chapter, const LevelInfo* passed) {
    // No level passed, a level not yet passed and a last level all end up as null here.
    LevelInfo* next = passed && passed->IsLevelOncePass() ? passed->GetNextLevel() : nullptr;
    if (!next) return;
    const bool is_same_group = chapter.GetChapterCurPlayLevelsGroupIndex(passed->GetChapterLevelIndex()) ==
                               chapter.GetChapterCurPlayLevelsGroupIndex(next->GetChapterLevelIndex());
    // The entered level moves on only if something was really unlocked; otherwise the choice made
    // before this call stands.
    if ((is_same_group || next->IsLevelLock()) && MakePlayable(*next))
        Runtime().enter_level_id_ = next->GetLevelId();
}

bool CanOpenChest(const ChapterInfo& chapter) {
    // RefreshChest and TapChest split on the same question, whether the last group is open. The
    // three have to agree, or the chest would look ready for one thing and do another.
    return chapter.IsLastChapterGroupLevels() ? chapter.CanGetReward() : chapter.CheckChapterLevelsOpen();
}

}  // namespace

LevelsTab::LevelsTab(GameChapterView& view) : CellList(view, "Node_levels", "ScrollView_levels") {}

// --- Filling

void LevelsTab::Fill(ChapterInfo& chapter, int focus, const Callback& done) {
    // Unlocking and choosing come before the cells are built, because the pictures in the cells
    // show whether a level is unlocked.
    ChooseEnteredLevel(chapter, focus);
    StartTutors();
    // This runs once the cells exist, since Select has to find them. Complete goes first because
    // it can change the entered level, which GetChapterCurLevelItem then looks for.
    const auto complete = [=, this, &chapter]() -> Node* {
        Complete(chapter, focus);
        Run(done);
        return GetChapterCurLevelItem();
    };
    FillCells(
        chapter.GetChapterCurLevelsNum(), ExtraTemplate(chapter),
        [this, &chapter](int index, Widget* cell) { FillAt(chapter, index, cell); }, complete);
}

void LevelsTab::ChooseEnteredLevel(ChapterInfo& chapter, int focus) {
    if (chapter.GetChapterCurLevelsNum() <= 1 && chapter.InitialChapterLevelsOpen(false))
        PlayerLists::GetLevelList()->SaveLeveslInfo();
    // Later steps override earlier ones: the level found here, then a level newly unlocked after
    // the entered or the last passed one, then `focus`. With a focus of 7, level 7 wins if it is
    // unlocked; a focus of 0 or less asks for nothing.
    Runtime().FindActivityLevel(&chapter);
    Runtime().FindEnterLevel(&chapter);
    if (LevelInfo* entered = Runtime().GetEnterLevelInfo(); entered && entered->IsLevelLock())
        MakePlayable(*entered);
    UnlockAfter(chapter, Runtime().GetEnterLevelInfo());
    UnlockAfter(chapter, Runtime().GetLastPassLevelInfo());
    const LevelInfo* focused = focus > 0 ? PlayerLists::GetLevelList()->level(chapter.id(), focus) : nullptr;
    if (focused && focused->IsLevelUnlock()) Runtime().enter_level_id_ = focus;
}

void LevelsTab::StartTutors() const {
    constexpr float kUntilBoosterIsNamed = 1.5f;
    ChapterGuard& guard = parts().guard;
    const Callback release = WhileAlive([&guard] { guard.Release(ChapterGuard::kTutor); });
    // The hold is taken before a tutorial is tried. A tutorial that starts gets `release`; if none
    // does, it is called below.
    guard.Hold(ChapterGuard::kTutor);
    if (MapGuides::StartBoosterTutor(release)) return;

    const LevelInfo* played = Level().level_info();
    // This is a reference into parts(), so the mark outlasts a refill of the list. Once shown, the
    // reminder stays away until the played level is no longer a failed one.
    bool& shown = parts().failed_tutor_shown;
    if (played && !played->IsCurGradeFailed()) shown = false;
    const int booster =
        !shown && IsTutorDueAfterFailures(Chapter(), played) ? MapGuides::RepeatBoosterTutor(release) : 0;
    // 0 stands for a reminder already shown, none due, or none started. Other values name the
    // booster that the card scrolls to.
    if (booster == 0) return release();
    shown = true;
    After(kUntilBoosterIsNamed, [=, this] { parts().level_detail.ScrollToLevelDetailProp(booster); });
    ++User().day_failed_tutor_times_;
    User().SaveUsrGameInfo();
}

void LevelsTab::Complete(ChapterInfo& chapter, int focus) const {
    constexpr float kUntilScreenStands = 0.3f;
    LevelInfo* entered = Runtime().GetEnterLevelInfo();
    // The entered level may be missing or have no cell in this chapter. The chapter's current
    // level is tried next, then its progress level.
    if (!GetChapterLevelItem(entered)) entered = chapter.GetCurLevel();
    Select(GetChapterLevelItem(entered) ? entered : chapter.GetProgressLevel(), false);

    if (chapter.GetChapterGradeUpLevel()) {
        // Held now and not when the effect starts, or the player could tap in the 0.3 seconds
        // between. TriggerNewGradeLevelEffect releases it if it finds nothing to play.
        parts().guard.Hold(ChapterGuard::kSequence);
        After(kUntilScreenStands, [this] { parts().sequences.TriggerNewGradeLevelEffect(); });
    } else if (chapter.IsLastLevel(focus) && chapter.CanGetReward()) {
        After(kUntilScreenStands, [this] {
            // The chest is looked up after the delay, when it may no longer be there.
            if (const Widget* chest = GetChapterLevelRewardItem()) MapGuides::PointAt(chest);
        });
    }
}

Widget* LevelsTab::ExtraTemplate(const ChapterInfo& chapter) const {
    const ExtraCell kind = ExtraCellOf(chapter);
    if (kind == ExtraCell::None) return nullptr;
    // Both kinds of chest share one template; RefreshChest gives them their different tags, texts
    // and pictures.
    return Find<Widget>(node(), kind == ExtraCell::HardLevel ? "Panel_hard_temple" : "Panel_add_template");
}

void LevelsTab::FillAt(ChapterInfo& chapter, int index, Widget* cell) const {
    // Indexes past the open levels mean the extra cell: with 6 levels, 0 to 5 are levels and 6 is
    // the chest or the hard level.
    if (index < chapter.GetChapterCurLevelsNum()) {
        RefreshChapterLevelInfo(*chapter.GetLevel(index), cell);
        ListenTo(chapter.GetLevel(index), cell);
    } else if (ExtraCellOf(chapter) == ExtraCell::HardLevel) {
        RefreshChapterLevelHard(chapter, cell);
    } else {
        RefreshChest(chapter, cell);
        // The listener is added here and not in RefreshChest, which runs again on the same cell
        // after a key has landed.
        AddTouchListener(cell, [this] { TapChest(); });
    }
}

void LevelsTab::OpenChapterLevelsItem(ChapterInfo& chapter, const Callback& done) {
    constexpr float kSecsApart = 0.2f;
    constexpr EAudioId kDropSound = 121;
    // The old chest goes first. Otherwise GetChest in `drop_in` could find it instead of the chest
    // that follows the new group.
    if (Widget* opened = GetChest()) opened->Remove();
    // Counts the cells from the front up to the first level without one. If 5 levels have cells
    // and 10 are now open, `existing` is 5 and five new cells are filled, plus the extra one.
    int existing = 0;
    while (GetChapterLevelItem(chapter.GetLevel(existing))) ++existing;
    const int total = chapter.GetChapterCurLevelsNum();
    Platform().SetCrashlyStringValue(
        "OpenChapterLevelsItem", "chapter_id:" + std::to_string(chapter.id()) +
                                     "-chapter_cur_level_index:" + std::to_string(chapter.cur_level_index));
    Runtime().FindActivityLevel(&chapter);

    const auto fill = [=, this, &chapter](int index, Widget* cell) {
        FillAt(chapter, index, cell);
        // Filled cells stay hidden, so they do not stand in the list before their turn to drop in.
        cell->Hide();
    };
    const auto drop_in = [=, this, &chapter]() -> Node* {
        std::vector<Widget*> cells;
        for (int index = existing; index < total; ++index)
            cells.push_back(GetChapterLevelItem(chapter.GetLevel(index)));
        if (Widget* extra = GetChest() ? GetChest() : GetChapterLevelHardItem()) cells.push_back(extra);
        // With no cells, the loop below has no last one to carry `done`, so it runs here.
        // Otherwise the last cell alone gets it, and it runs once.
        if (cells.empty()) Run(done);
        for (size_t i = 0; i < cells.size(); ++i)
            Animations().UIRewardBtnEaseIn(cells[i], kSecsApart * static_cast<float>(i), false,
                                           i + 1 == cells.size() ? done : Callback(),
                                           [] { Sounds().PlayEffect(kDropSound); });
        return cells.empty() ? nullptr : cells.back();
    };
    const auto find = [=, this, &chapter](int index) {
        // Null marks an index that still needs a new cell.
        return index < existing ? GetChapterLevelItem(chapter.GetLevel(index)) : nullptr;
    };
    StagedFills::AddScrollItemsForSubstep(list(), Grid(total - existing),
                                          {.fill = fill, .locate = drop_in, .extra = ExtraTemplate(chapter)},
                                          {.existing = existing, .find = find});
}

// --- Cells

void LevelsTab::RefreshChapterLevelInfo(const LevelInfo& level, Widget* cell) const {
    // GetChapterLevelItem finds the cell by this tag, so it must be the level's number.
    cell->SetTag(level.GetLevelId());
    SetText(Find<Text>(cell, "Image_name/Text_name"), level.GetLevelName());
    SetShown(cell, {"Image_name"}, level.IsLevelUnlock());  // the lock stands in its place
    RefreshImageResId(Find<ImageView>(cell, "Image_icon"), IconOf(level));

    // A key that was just won stays until it flies to the chest.
    const bool is_just_won = level.new_grade_mark && level.IsLevelExsitKey(level.progress);
    Node* key = Find(cell, "Image_key");
    // The same cell is refreshed many times, and without this a new rocking would be added to the
    // old one.
    key->StopAllActions();
    key->SetVisible(level.IsLevelUnlock() && (is_just_won || level.HasKey()));
    // A key just won keeps still: FlyKey takes its size and place for the sprite that flies.
    if (key->Visible() && !is_just_won) Animations().RockNode(key, 4, true, 0.1f);
}

void LevelsTab::RefreshChest(const ChapterInfo& chapter, Widget* cell) const {
    const bool is_reward = chapter.IsLastChapterGroupLevels();
    // During a new grade the chest looks closed even if the keys suffice, so that it does not give
    // away the key before it arrives.
    const bool can_open = CanOpenChest(chapter) && !Runtime().new_grade_passed_;
    cell->SetTag(is_reward ? kRewardTag : kNextGroupTag);
    SetText(Find<Text>(cell, "Image_limit/Text_limit"),
            is_reward ? chapter.GetChapterRewardLimitStr() : chapter.GetChapterLevelsOpenLimitStr());
    RefreshImageResId(Find<ImageView>(cell, "Image_limit"), can_open ? kEnoughKeys : kKeysMissing);
    ImageView* chest = Find<ImageView>(cell, "Image_icon");
    RefreshImageResId(chest, is_reward ? PictureId::kChapterChest : PictureId::kGroupChest);
    // Rocking and breathing replace each other as the state changes, so the former effect is
    // stopped first.
    StopEffectCellItem(cell);
    if (can_open)
        Animations().RockNode(chest, 5, true, 0.1f);
    else
        Breathe(chest);
}

void LevelsTab::RefreshChapterLevelHard(const ChapterInfo& chapter, Widget* cell) const {
    LevelInfo* level = chapter.GetHardLevel();
    // The hard level is not bought with keys on this list: drawing its cell is enough to unlock
    // it.
    MakePlayable(*level);
    cell->SetTag(level->GetLevelId());
    ListenTo(level, cell);
    Node* clock = Find(cell, "Image_time");
    RunCountdown(clock, [=, this, city = chapter.GetMapInfo()] {
        const bool cools_down = city && city->IsHardLevelCoollingDown();
        // The clock's visibility still tells the state of the last tick, so this must be read
        // before SetVisible. It is true on the one tick where the cooldown runs out, and the card
        // is redrawn then if it shows this level.
        const bool has_ended = !cools_down && clock->Visible() && cell->Running();
        clock->SetVisible(cools_down);
        if (has_ended && view_.IsShown() && node()->Visible() && Runtime().GetEnterLevelInfo() == level)
            parts().level_detail.RefreshChapterLevelDetail(*level);
        // The return value is the wait until the next tick, 1 second while cooling down. `city` is
        // not null past this point, as cools_down requires it.
        if (!cools_down) return kCountdownOver;
        SetText(Find<Text>(clock, "Text_time"), city->GetHardLevelCoollingDownStr());
        return 1.f;
    });
}

// --- Taps

void LevelsTab::ListenTo(LevelInfo* level, Widget* cell) const {
    const Callback release = [=, this] {
        // Tapping the entered level again does nothing, nor does a locked one, unless is_business_
        // is set, which lets both through.
        const bool is_reached = level->IsLevelUnlock() && level != Runtime().GetEnterLevelInfo();
        if (is_reached || User().is_business_) Select(level, true);
    };
    AddTouchListener(cell, {}, release, {}, {});
}

void LevelsTab::Select(LevelInfo* level, bool with_sound) const {
    // Callers pass on lookups that may have found nothing. The shared state is set before the card
    // and the marks are refreshed, so they can read the new level from it.
    if (!level) return;
    PlayerLists::GetLevelList()->SetCurSelectLevelInfo(level);
    Runtime().enter_level_id_ = level->GetLevelId();
    SelectEffectCellItem(GetChapterLevelItem(level));
    parts().level_detail.EnterLevelDetail(with_sound);
    parts().level_detail.RefreshChapterLevelDetail(*level);
    parts().marks.Refresh();
}

void LevelsTab::TapChest() const {
    ChapterInfo* chapter = Chapter();
    if (!chapter) return;
    if (!CanOpenChest(*chapter))
        view_.EnterLevelKeyInfo();
    else if (chapter->IsLastChapterGroupLevels())
        parts().sequences.HandleChapterLevelReward(*chapter);
    else
        parts().sequences.HandleChapterLevelOpen(*chapter);
}

void LevelsTab::OpenWaitingChest() const {
    constexpr float kLookAgainSecs = 0.2f;
    // While something holds the guard, this looks again every 0.2 seconds. The chapter is read
    // after that, as it may change during the wait.
    if (parts().guard.IsHeld()) return After(kLookAgainSecs, [this] { OpenWaitingChest(); });
    const ChapterInfo* chapter = node()->Visible() ? Chapter() : nullptr;
    // CanOpenChest is checked here as well, so that TapChest does not answer with the key info
    // nobody asked for.
    if (chapter && CanOpenChest(*chapter) && !chapter->FindKeyLevel(true) && !Tutors().IsTutorRunning(0))
        TapChest();
}

// --- Finding cells

Widget* LevelsTab::GetChapterLevelItem(const LevelInfo* level) const {
    // Null is passed through, so that callers can hand in the result of another lookup unchecked.
    return level ? Cell(level->GetLevelId()) : nullptr;
}

Widget* LevelsTab::GetChest() const {
    return GetChapterLevelAddItem() ? GetChapterLevelAddItem() : GetChapterLevelRewardItem();
}

Widget* LevelsTab::GetChapterLevelHardItem() const {
    return Chapter() ? GetChapterLevelItem(Chapter()->GetHardLevel()) : nullptr;
}

Widget* LevelsTab::GetChapterGradeUpLevelItem() const {
    return Chapter() ? GetChapterLevelItem(Chapter()->GetChapterGradeUpLevel()) : nullptr;
}

Widget* LevelsTab::GetChapterCurLevelItem() const {
    if (Widget* cell = GetChapterGradeUpLevelItem()) return cell;
    if (Widget* cell = Cell(Runtime().enter_level_id_)) return cell;
    // The count serves as a tag: with 12 open levels this looks for the cell tagged 12, which
    // relies on levels being numbered from 1.
    return Chapter() ? Cell(Chapter()->GetChapterCurLevelsNum()) : nullptr;
}
