/*
 * Shows a panel where a grade and four quantities can be set for the level that the runtime has
 * selected. Enter picks a grade, and SelectGrade gives each quantity its starting value through
 * Show, which labels the slider, stores the value in LevelList and updates the figures. Sliders
 * and the rows of the LevelK table lead back to Show with other values. Play enters the level with
 * the chosen grade, while the chapter's buttons pass or reset levels instead. What reads the level
 * or its ranges relies on Enter having found a selected level.
 */
#include "Implementary/Screen/Menu/Develop/LevelTuning.h"

#include <algorithm>
#include <string>
#include <string_view>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/LevelKTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Something that makes a level harder or easier. The growth engine shifts it for some players; here a
// developer tries values.
struct LevelTuning::Quantity {
    std::string_view slider;
    const char* caption;
    int first_kind;  // index of the least value in StaticLevel::levels_k_param; the greatest follows
    // Where Show stores the value. Hiding the panel doesn't clear it, so it remains in LevelList.
    int LevelList::*tried;
    // SelectGrade passes `plain` as true to get the starting value; ShowFigures passes false for
    // the limit's figure.
    int (LevelInfo::*own)(int grade, bool plain) const;
    // Gets the bounds of the chosen grade, so one LevelK row can give different values for
    // different levels and grades.
    int (LevelK::*of_row)(int least, int most) const;
    bool for_guests = false;  // always 0 in grades that don't limit the guests
};

// Each quantity takes two neighbouring kinds, the least and the greatest value: 0 and 1, 2 and 3,
// 4 and 5, 6 and 7.
const LevelTuning::Quantity LevelTuning::kQuantities[] = {
    {"Slider_objective", "objective : ", 0, &LevelList::test_objective_k, &LevelInfo::GetObjectiveLevelKValue,
     &LevelK::objective_value},
    {"Slider_limit", "limit : ", 2, &LevelList::test_limit_k, &LevelInfo::GetLimitLevelKValue,
     &LevelK::limit_value},
    {"Slider_waitingtime", "waiting : ", 4, &LevelList::test_waiting_time_k,
     &LevelInfo::GetWaitingTimeLevelKValue, &LevelK::waitingtime_value},
    {"Slider_appeartime", "appear : ", 6, &LevelList::test_appear_time_k,
     &LevelInfo::GetAppearTimeLevelKValue, &LevelK::appeartime_value, true}};

// The listeners are set once and hold `this`, so the object must stay at its address as long as
// the panel can be touched. No level is needed yet: they ask for it when they run.
LevelTuning::LevelTuning(Widget* panel)
    : panel_(panel), rows_(Find<ListView>(panel, "ListView_level_k_tbl")) {
    ClickListeners::AddTouchListener(Find<Widget>(panel_, "Image_close"), [this] { Hide(); });
    ClickListeners::AddTouchListener(Find<Widget>(panel_, "Image_play"), [this] { Play(); });
    for (int grade = 1; grade <= LevelState::kTopGrade; ++grade)
        if (auto* box = Find<CheckBox>(panel_, "CheckBox_grade" + std::to_string(grade)))
            box->on_change = [this, grade](CheckBox*, bool) { SelectGrade(grade); };
    BindChapterActions();
    Hide();
}

void LevelTuning::Hide() { SetShown(panel_, false); }

// Follows the runtime's pointer without a test. Enter refuses to open the panel when there is
// none.
const LevelInfo& LevelTuning::Level() const { return *Runtime().GetEnterLevelInfo(); }
// The range depends on grade_, so the grade has to be set before this is asked.
int LevelTuning::AtLeast(const Quantity& quantity) const {
    return Level().static_level()->levels_k_param(grade_, quantity.first_kind);
}
int LevelTuning::AtMost(const Quantity& quantity) const {
    return Level().static_level()->levels_k_param(grade_, quantity.first_kind + 1);
}

void LevelTuning::Enter() {
    if (!panel_ || !rows_ || !Runtime().GetEnterLevelInfo()) return;
    panel_->Show();
    const int grades = Level().static_level()->grade_num();
    // A level with a single grade offers no choice and shows no boxes; one with two grades shows
    // boxes 1 and 2.
    for (int grade = 1; grade <= LevelState::kTopGrade; ++grade)
        SetShown(panel_, {"CheckBox_grade" + std::to_string(grade)}, grades > 1 && grade <= grades);
    // Starts at the grade the player would play next, held within the level's grades: 0 becomes 1,
    // and 4 in a level of three becomes 3. The inner max keeps the range valid if the level has no
    // grades.
    SelectGrade(std::clamp(Level().next_progress(), 1, std::max(grades, 1)));
}

void LevelTuning::SelectGrade(int grade) {
    // Set first, because Show reads the ranges and the figures of grade_.
    grade_ = grade;
    // The boxes work as a group with one choice. Tapping the chosen box again just ticks it again.
    for (int each = 1; each <= LevelState::kTopGrade; ++each)
        Find<CheckBox>(panel_, "CheckBox_grade" + std::to_string(each))->SetSelected(each == grade);
    for (const Quantity& quantity : kQuantities) Show(quantity, (Level().*quantity.own)(grade, true), true);
    ListLevelKs();
}

// --- One quantity

void LevelTuning::Show(const Quantity& quantity, int value, bool places_slider) {
    const int least = AtLeast(quantity), most = AtMost(quantity);
    auto* slider = Find<Slider>(panel_, quantity.slider);
    ViewTexts::SetText(Find<Text>(slider, "Text_min"), std::to_string(least));
    ViewTexts::SetText(Find<Text>(slider, "Text_max"), std::to_string(most));
    ViewTexts::SetText(Find<Text>(slider, "Text_objective"), quantity.caption + std::to_string(value));
    PlayerLists::GetLevelList()->*quantity.tried = value;
    ShowFigures();
    // False when the slider itself brought the value: it then stays where the finger left it and
    // keeps its handler.
    if (!places_slider) return;
    // Where the value lies in its range, in whole percent: with -20 to 30, the value 5 gives 100 *
    // 25 / 50 = 50. A range of one value would divide by zero, so it gets 0.
    slider->SetPercent(most == least ? 0 : std::trunc(100.f * (value - least) / (most - least)));
    slider->on_change = [this, &quantity](Slider* moved, Slider::Event event) {
        // The value isn't taken while the slider is still moving, but at its other events.
        if (event == Slider::Event::Moved) return;
        const float share = std::floor(moved->Percent()) / 100;
        const int from = AtLeast(quantity), to = AtMost(quantity);
        // Where the grade doesn't limit the guests, the value stays 0 wherever the slider goes.
        const bool is_fixed = quantity.for_guests && !Level().IsLimitGuest(grade_);
        // Turns the percent back into a value and drops the fraction towards zero: 33 percent of
        // -20 to 30 is -3.5, which becomes -3.
        Show(quantity, is_fixed ? 0 : static_cast<int>(share * (to - from) + from), false);
    };
}

void LevelTuning::ShowFigures() const {
    const LevelInfo& level = Level();
    const float limit = level.static_level()->level_limit(grade_);
    const int k = level.GetLimitLevelKValue(grade_, false);
    // The second figure is what remains of the full limit without the table's limit and k: 36 in
    // full, 30 from the table and a k of 4 leave 2.
    const std::pair<std::string_view, float> figures[] = {
        {"Text_limit_words", limit},
        {"Text_diffculte_words", level.GetLimit(grade_) - limit - k},
        {"Text_p_words", level.GetPVal(grade_)},
        {"Text_k_words", k}};
    for (const auto& [name, value] : figures)
        ViewTexts::SetText(Find<Text>(panel_, std::string(name) + "/Text_val"), Utils::ToText(value));
}

// --- The shifts for segments of the players, to be tried

void LevelTuning::ListLevelKs() {
    // The table's rows are copied as pointers into a vector, so that an index means the same row
    // in `fill` and in `locate`.
    std::vector<const LevelK*> all;
    for (const auto& [id, row] : LevelKTbl::SharedLevelKTbl()->level_k_tbl()) all.push_back(row);
    // Holds its own copy of the vector, since the cells are filled in steps and may still be
    // coming after this function has returned.
    const auto fill = [this, all](int index, Widget* cell) {
        const LevelK* row = all[index];
        // PaintLevelKs recognises the row by this tag.
        cell->SetTag(row->id());
        ViewTexts::SetText(Find<Text>(cell, "Text_name"),
                           "id : " + std::to_string(row->id()) + "\n" + row->name());
        ClickListeners::AddTouchListener(cell, [this, row] { Take(*row); });
        return true;
    };
    const LevelK* own = User().GetCurLevelK();
    const auto locate = [this, all, own] {
        PaintLevelKs(own ? own->id() : 0);
        // If the player has no row in the table, find returns the end: with 12 rows, 12 % 12 gives
        // 0, the first one. The max keeps an empty table from dividing by zero.
        return static_cast<int>(std::ranges::find(all, own) - all.begin()) % std::max<int>(all.size(), 1);
    };
    StagedFills::InitListItemsForSubstep(rows_,
                                         {.row = Find<Widget>(panel_, "Panel_level_k_template"),
                                          .count = static_cast<int>(all.size()),
                                          .per_step = 6,
                                          .interval = 0.01f,
                                          .fill = fill,
                                          .locate = locate},
                                         10, false);
}

// Repaints all the cells the list has so far, which also takes the colour off the row chosen
// before.
void LevelTuning::PaintLevelKs(int chosen) const {
    for (int i = 0; i < rows_->Items(); ++i)
        Find<Text>(rows_->Item(i), "Text_name")
            ->SetTextColor(rows_->Item(i)->Tag() == chosen ? DevColors::kChosen : DevColors::kPlain);
}

void LevelTuning::Take(const LevelK& k) {
    PaintLevelKs(k.id());
    // Sets all four quantities at once and moves their sliders to match; each can still be changed
    // by hand afterwards.
    for (const Quantity& quantity : kQuantities)
        Show(quantity, (k.*quantity.of_row)(AtLeast(quantity), AtMost(quantity)), true);
}

// --- Playing, and passing by force

void LevelTuning::Play() {
    // Level() here is this class's own, the level to play; ::Level() below is the running game's.
    // The reference is taken before ExitLevel and selected again after it, so the runtime has this
    // level whatever leaving the old one did.
    const LevelInfo& level = Level();
    Hide();
    ::Level().set_mini_game(false);
    ::Level().ExitLevel();
    // The grade passed to EnterLevel next counts from 0, while grade_ counts from 1: grade 1 goes
    // in as 0.
    Runtime().SelectLevel(&level);
    ::Level().EnterLevel(level.static_level()->chapter_id(), level.GetLevelId(), grade_ - 1, true);
    Screens().LoadingAndGoToScreen(EGameScreenID_GamePlay);
}

void LevelTuning::BindChapterActions() {
    using Action = void (*)(ChapterInfo & chapter, int level);
    // The lambdas capture nothing, so they fit a plain function pointer. The table is local to
    // this function, which is why each listener copies its pointer.
    constexpr std::pair<std::string_view, Action> kActions[] = {
        {"Image_pass5",
         [](ChapterInfo& chapter, int level) { chapter.ForcePassLevels(level, 5, true, false, true); }},
        {"Image_allpass_1", [](ChapterInfo& chapter, int) { chapter.ForcePassAllLevels(false, true, true); }},
        {"Image_allpass", [](ChapterInfo& chapter, int) { chapter.ForcePassAllLevels(false, false, true); }},
        {"Image_allreset", [](ChapterInfo& chapter, int) { chapter.ForceResetAllLevels(); }}};
    for (const auto& [button, action] : kActions)
        ClickListeners::AddTouchListener(Find<Widget>(panel_, button), [this, action = action] {
            // Asked for at the tap, as the selected level can differ each time. The panel closes
            // even if the level has no chapter.
            ChapterInfo* chapter = Level().GetChapterInfo();
            Hide();
            if (!chapter) return;
            action(*chapter, Level().id());
            // The chapter has changed by now, so its view, if there is one, has to show the levels
            // anew.
            if (GameChapterView* view = Views().GetGameChapterView())
                view->RefreshChapterInfo(chapter->id(), EChapterInfoSubType_Level, 0);
        });
}
