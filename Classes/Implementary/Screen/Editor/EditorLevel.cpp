/*
 * Joins the parts of the editor's screen around one draft, the chosen level at the chosen grade.
 * InitView binds the nodes and gives the rules, targets and dishes helpers the same draft and the
 * same callback, so an edit reported through it runs Change. Change recomputes values, deals new
 * orders if asked, and then redraws. WalkChapter opens, recomputes and shows a chapter's levels
 * one after another, with the UI locked until WalkOn runs out of levels. Close drops the draft and
 * the chapter pointer together.
 */
#include "Implementary/Screen/Editor/EditorLevel.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Screen/Editor/LeaveEditor.h"
#include "Implementary/Screen/Editor/LevelDishes.h"
#include "Implementary/Screen/Editor/LevelExport.h"
#include "Implementary/Screen/Editor/LevelParams.h"
#include "Implementary/Screen/Editor/LevelRules.h"
#include "Implementary/Screen/Editor/LevelTargets.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(EditorLevel)

namespace {

constexpr char kWalkLock[] = "EditorLevel::img_update_all_";

}  // namespace

EditorLevel::EditorLevel(EViewId id) : ViewLogic(id) {}
EditorLevel::~EditorLevel() = default;

// Bind has to come first, or the helpers would be handed null nodes. LevelDishes keeps a reference
// to draft_, which is declared before the helpers and so is destroyed after them.
void EditorLevel::InitView(Node* root) {
    Bind(root, {{"Panel_level", levels_panel_},
                {"Panel_level/ListView_chapter", chapters_},
                {"Panel_level/ListView_level", levels_},
                {"Panel_mission", orders_panel_},
                {"Panel_mission/ListView_attr", params_},
                {"Node_info", info_}});
    const LevelChanged changed = [this](int recompute, bool deals) { Change(recompute, deals); };
    rules_ = std::make_unique<LevelRules>(info_, draft_, changed);
    targets_ = std::make_unique<LevelTargets>(Find<Widget>(root, "Panel_targets"), draft_, changed);
    dishes_ = std::make_unique<LevelDishes>(
        Find<Widget>(root, "Panel_src"), Find<ListView>(orders_panel_, "ListView_mission"),
        Find<Widget>(orders_panel_, "Image_template_mission"), draft_, changed);
}

// Starts with nothing on show; SelectChapter brings back info_, the orders and the level list once
// a chapter is chosen.
void EditorLevel::RefreshData() {
    SetShown({info_, orders_panel_, params_, levels_panel_}, false);
    HideAll(editor_root(), {"Image_update_all", "Panel_targets", "Panel_src"});
    rules_->Hide();
}

void EditorLevel::Open() {
    Platform().HideBannerAD();
    Sounds().StopMusic(false, false);
    const std::pair<std::string_view, Callback> buttons[] = {
        {"Image_back", [] { LeaveEditor(); }},
        {"Image_select", [this] { IsShown(levels_panel_) ? ExitLevelTbl() : EnterLevelTbl(); }},
        {"Image_update_all", [this] { WalkChapter(); }},
        {"Panel_level/Image_close", [this] { ExitLevelTbl(); }},
        {"Panel_mission/Image_src", [this] { dishes_->EnterSrcList(); }},
        {"Panel_mission/Image_targets", [this] { targets_->Enter(false); }},
        {"Panel_mission/Image_prefers", [this] { targets_->Enter(true); }},
        {"Panel_mission/Image_detail", [this] { SetShown(params_, !IsShown(params_)); }},
        {"Panel_mission/Image_sort", [this] {
             draft_.Shuffle();
             dishes_->RefreshMissions();
         }}};
    for (const auto& [button, run] : buttons) AddTouchListener(Find<Widget>(editor_root(), button), run);
    AddTouchListenerNormal(levels_panel_, [this] { ExitLevelTbl(); });
    // The income is taken when the field loses focus, so a half-typed number triggers no
    // recomputing.
    Find<TextField>(orders_panel_, "Image_income/TextField_economy")->on_event = [this](TextField*,
                                                                                        auto event) {
        if (event == TextField::Event::FocusLost) TakePrefabIncome();
    };
}

// Forgets the chosen chapter and level: the tables may have been reloaded when the editor opens again.
void EditorLevel::Close() {
    chapter_ = nullptr;
    draft_.Close();
    PlayerLists::GetChapterList()->ExitLevel();  // back to the main chapters' kitchens
}

// The panel loses as much width as it is moved: with a root 1136 wide and a left fringe, it starts
// at 60 and is 1076 wide.
void EditorLevel::AdjustUI() {
    const float x = HasCurLeftFringe() ? 60 : 0;
    for (Node* part : {info_, static_cast<Node*>(orders_panel_)}) part->SetX(x);
    orders_panel_->SetSize({editor_root()->Size().x - x, orders_panel_->Size().y});
}

// --- The level

void EditorLevel::Change(int recompute, bool deals) {
    // Recompute goes first because Deal creates as many orders as the level asks for, and
    // Recompute may confine that number.
    draft_.Recompute(recompute);
    if (deals) {
        draft_.Deal();
        dishes_->RefreshMissions();
    }
    RefreshLevelConfig();
}

void EditorLevel::RefreshLevelConfig() {
    rules_->Refresh();
    RefreshLevelParams(orders_panel_, draft_,
                       [this](int recompute, bool deals) { Change(recompute, deals); });
    RefreshFigures();
    RefreshLevelRows();
}

void EditorLevel::RefreshFigures() {
    const CustomLevelData& content = draft_.content();
    const std::string prefab = std::to_string(content.GetLevelPrefabIncome());
    const std::pair<std::string_view, std::string> texts[] = {
        {"Text_missions_income", "Real Income : " + std::to_string(content.GetLevelIncome())},
        {"Image_income/Text_adjust", "(" + std::to_string(content.GetLevelMissionsIncome()) + ")"},
        {"Image_combo/Text_info", "Combo : $" + std::to_string(content.GetLevelComboExpectationValue())},
        {"Image_combo/Text_max", "(" + std::to_string(content.GetLevelComboMax()) + ")"},
        {"Image_prefers/Text_words",
         draft_.level().level_objective_type(draft_.grade()) == kObjectiveTurnover
             ? "Prefer: $" + std::to_string(content.GetMissionsPreferBaseFoodsIncomeDiff())
             : "Prefer"}};
    for (const auto& [place, text] : texts) SetText(Find<Text>(orders_panel_, place), text);
    // Overwrites what was typed, so a refused entry gives way to the stored income once the
    // message is confirmed.
    Find<TextField>(orders_panel_, "Image_income/TextField_economy")->SetString(prefab);
}

// An entry such as 0 or 012 fails the first check, -5 or 1.5 the second. An empty field passes
// both, since all_of holds for no characters, and just gets the stored figure back.
void EditorLevel::TakePrefabIncome() {
    if (!draft_.IsOpen()) return;
    const std::string typed = Find<TextField>(orders_panel_, "Image_income/TextField_economy")->String();
    const MsgOk show_again{.ok = [this] { RefreshFigures(); }, .mask_is_ok = false};
    if (typed.starts_with('0')) return Say("MUST INPUT ( >= 1 ) !!!", show_again);
    if (!std::ranges::all_of(typed, [](unsigned char sign) { return std::isdigit(sign); }))
        return Say("MUST INPUT A NUMBER !!!", show_again);
    Platform().HideDeviceSystemUI();
    if (typed.empty()) return RefreshFigures();
    draft_.Set(LevelColumns::kPrefabIncome, Utils::ToInt(typed));
    Change(LevelDraft::kDishes, true);  // picks dishes that bring the planned income
}

// --- A whole chapter

void EditorLevel::SharedLevels(const StaticChapter& chapter) {
    // Takes the chapter as a parameter instead of reading chapter_, so a row in the list can share
    // a chapter that isn't chosen.
    Platform().ShareTxt(LevelExport::GetChapterLevelsJsonStr(chapter));
}

void EditorLevel::WalkChapter() {
    if (!chapter_) return;
    std::vector<StaticGradeLevel> levels;
    for (int group = 0; group < chapter_->open_levels_num_size(); ++group)
        chapter_->GetChapterGroupSequenceLevels(group, levels);
    // The lock spans many callbacks and is lifted in WalkOn when no level is left; an empty list
    // reaches that point at once.
    CurrentScreen()->LockUi(kWalkLock);
    WalkOn({levels.begin(), levels.end()});
}

// Handles one level per call and goes on from the callback of SelectLevel, so a level's orders are
// listed before the next one starts. Levels without a row are dropped, as there is nothing to
// scroll to: if A and C have rows and B has none, the walk visits A and C, then ends.
void EditorLevel::WalkOn(std::deque<StaticGradeLevel> levels) {
    while (!levels.empty() && !levels_->ChildByTag(levels.front().level->id())) levels.pop_front();
    if (levels.empty()) {
        CurrentScreen()->UnlockUi(kWalkLock);
        if (!chapter_->is_main_chapter()) SharedLevels(*chapter_);
        return;
    }
    const StaticGradeLevel next = levels.front();
    levels.pop_front();
    ScrollToItem(levels_, levels_->ChildByTag(next.level->id()), true, 0, 0.2f, [=, this] {
        // Unlike a tap on a level, the walk recomputes all parts. SelectLevel then opens the same
        // level again and deals orders from the new values.
        if (draft_.Open(*next.level, next.grade)) draft_.Recompute(LevelDraft::kAll);
        SelectLevel(*next.level, next.grade, [=, this] { WalkOn(levels); });
    });
}
