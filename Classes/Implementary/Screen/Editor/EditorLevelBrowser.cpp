// The level editor's lists of all chapters, and of the levels of the chosen one.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Screen/Editor/EditorLevel.h"
#include "Implementary/Screen/Editor/LevelDishes.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kMargin = 10, kPerStep = 8;

// Closed or empty chapters are still listed and can be shared, but a tap doesn't choose them.
bool CanBeChosen(const StaticChapter& chapter) { return chapter.is_open() && chapter.level_size() > 0; }

// Lists the chapter's levels in their order, with the hard level last. Ids without an entry in the
// table are dropped, so the result can be empty even if the chapter names levels.
std::vector<const StaticLevel*> LevelsOf(const StaticChapter& chapter) {
    IntList ids = chapter.level_ids();
    ids.push_back(chapter.hard_level_id());  // 0 if the chapter has no hard level
    std::vector<const StaticLevel*> levels;
    for (const int id : ids)
        if (const StaticLevel* level =
                id ? StaticLevelTbl::SharedStaticLevelTbl()->static_level(id) : nullptr)
            levels.push_back(level);
    return levels;
}

}  // namespace

// The scrolling waits for the callback because the rows must exist to be found by their tags.
// chapter_ needs no test there: a draft is opened only after a chapter is chosen, and Close clears
// both.
void EditorLevel::EnterLevelTbl() {
    SetShown(params_, false);
    RefreshChaptersTbl([this] {
        MenuIn(levels_panel_, chapters_, {}, {.gives_up = false});
        SetShown(levels_, chapter_ != nullptr);
        if (!draft_.IsOpen()) return;
        ScrollToItem(chapters_, chapters_->ChildByTag(chapter_->id()), true, 0.5f);
        ScrollToItem(levels_, levels_->ChildByTag(draft_.level().id()), true, 0.5f);
    });
}

void EditorLevel::ExitLevelTbl() { MenuOut(levels_panel_, chapters_); }

// --- Chapters

void EditorLevel::RefreshChaptersTbl(Callback done) {
    std::vector<const StaticChapter*> chapters;
    for (const auto& [id, chapter] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters())
        if (PlayerLists::GetChapterList()->chapter(id)) chapters.push_back(chapter);
    // fill keeps its own copy of the pointers, since rows are made in steps that can run after
    // this method has returned.
    InitListItemsForSubstep(
        chapters_,
        {.row = Find<Widget>(levels_panel_, "Panel_template_chapter"),
         .count = static_cast<int>(chapters.size()),
         .per_step = kPerStep,
         .interval = 0.01f,
         .fill = [this, chapters](int index,
                                  Widget* row) { return RefreshEachChapter(*chapters[index], row); },
         .locate =
             [done = std::move(done)] {
                 Run(done);
                 return 0;
             }},
        kMargin, false);
}

bool EditorLevel::RefreshEachChapter(const StaticChapter& chapter, Widget* row) {
    // The tag is how SelectChapter and EnterLevelTbl find the row again.
    row->SetTag(chapter.id());
    Text* name = Find<Text>(row, "Text_content");
    SetText(name, " Chapter : " + std::to_string(chapter.id()));
    name->SetTextColor(&chapter == chapter_   ? DevColors::kChosen
                       : CanBeChosen(chapter) ? DevColors::kPlain
                                              : DevColors::kClosed);
    AddTouchListener(Find<Widget>(row, "Image_levels"), [&chapter] { SharedLevels(chapter); });
    AddTouchListenerNormal(
        row, [this, &chapter] { SelectChapter(chapter); }, false);
    return true;
}

void EditorLevel::SelectChapter(const StaticChapter& chapter) {
    if (!CanBeChosen(chapter)) return;
    ShowAll(editor_root(), {"Image_update_all"});
    // paint colours the row of whichever chapter chapter_ names when it is called. The assignment
    // therefore stands between the two calls: the first resets the old row, the second marks the
    // new one. On the first choice chapter_ is null and the first call does nothing.
    const auto paint = [this](Color color) {
        if (Node* row = chapter_ ? chapters_->ChildByTag(chapter_->id()) : nullptr)
            Find<Text>(row, "Text_content")->SetTextColor(color);
    };
    paint(DevColors::kPlain);
    chapter_ = &chapter;
    paint(DevColors::kChosen);
    PlayerLists::GetChapterList()->SetEnterChapterType(chapter.id());
    RefreshLevelsTbl([this] {
        SetShown({info_, orders_panel_, levels_}, true);
        const std::vector<const StaticLevel*> levels = LevelsOf(*chapter_);
        // Choosing the draft's own chapter again keeps its level and grade; another chapter opens
        // its first level at grade 1.
        const bool has_own = draft_.IsOpen() && draft_.level().chapter_id() == chapter_->id();
        if (!has_own && !levels.empty()) SelectLevel(*levels.front(), 1);
    });
}

// --- Levels

void EditorLevel::RefreshLevelsTbl(Callback done) {
    levels_->Show();
    const std::vector<const StaticLevel*> levels = LevelsOf(*chapter_);
    InitListItemsForSubstep(levels_,
                            {.row = Find<Widget>(levels_panel_, "Panel_template_level"),
                             .count = static_cast<int>(levels.size()),
                             .per_step = kPerStep,
                             .interval = 0.01f,
                             .fill =
                                 [this, levels](int index, Widget* row) {
                                     RefreshEachLevel(*levels[index], row);
                                     return true;
                                 },
                             .locate =
                                 [done = std::move(done)] {
                                     Run(done);
                                     return 0;
                                 }},
                            kMargin, false);
}

// Draws the draft's level with its current grade and the others with grade 1, which is also the
// grade that a tap on the row chooses.
void EditorLevel::RefreshEachLevel(const StaticLevel& level, Widget* row) {
    const bool is_own = draft_.IsOpen() && &draft_.level() == &level;
    const int grade = is_own ? draft_.grade() : 1;
    row->SetTag(level.id());
    Text* words = Find<Text>(row, "Text_content");
    SetText(words, GetLevelInfoStr(level, grade));
    words->SetTextColor(is_own ? DevColors::kChosen : DevColors::kPlain);
    for (int each = 1; each <= 3; ++each) {
        auto* star = Find<CheckBox>(row, "CheckBox_star" + std::to_string(each));
        // A level with a single grade shows no stars, as there is nothing to choose; one with two
        // grades shows the first two.
        SetShown(star, level.grade_num() > 1 && each <= level.grade_num());
        star->SetSelected(each == grade);
        // The new state of the box is ignored: a tap chooses that grade even if it cleared the
        // star, and the redraw after it selects just the star of the draft's grade.
        star->on_change = [this, &level, each](CheckBox*, bool) { SelectLevel(level, each); };
    }
    AddTouchListenerNormal(
        row, [this, &level, grade] { SelectLevel(level, grade); }, false);
}

// Redraws the rows in place, finding each level by its row's tag. All rows are done because
// choosing a level moves the mark from one row to another.
void EditorLevel::RefreshLevelRows() {
    for (int i = 0; i < levels_->Items(); ++i)
        if (const StaticLevel* level =
                StaticLevelTbl::SharedStaticLevelTbl()->static_level(levels_->Item(i)->Tag()))
            RefreshEachLevel(*level, levels_->Item(i));
}

std::string EditorLevel::GetLevelInfoStr(const StaticLevel& level, int grade) const {
    // Counts from the chapter's first id: if that is 101, level 105 gets number 5. chapter_ must
    // be set.
    const int number = level.id() - chapter_->level_cls_id(0) + 1;
    const int orders = level.mission_size(grade);
    const float dishes = orders > 0 ? level.GetExpectationMissionCellNum(grade) : 0;
    // Adding 0.005 before cutting to two decimals rounds to the nearest hundredth: 1.236 becomes
    // 1.241 and shows as 1.24, while 1.234 becomes 1.239 and shows as 1.23.
    return "ID: " + std::to_string(number) + " (" + level.level_name_str(grade) + ") <" +
           Utils::ToText(std::trunc((dishes + 0.005f) * 100) / 100) + ">\n" + level.level_data_str(grade);
}

// If the level can't be opened, the draft and the screen stay as they are, but done still runs, so
// a walk through the chapter doesn't stall. Otherwise done is passed on to RefreshMissions, to run
// once the orders are listed.
void EditorLevel::SelectLevel(const StaticLevel& level, int grade, Callback done) {
    if (!draft_.Open(level, grade)) return Run(done);
    draft_.Deal();  // no Recompute: choosing a level doesn't change it
    RefreshLevelConfig();
    dishes_->RefreshMissions(std::move(done));
}
