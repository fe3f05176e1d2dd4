/*
 * Looks up the rows of the step tables and turns them into tips for the overlay. Find() picks the
 * row, and TipOf() calls its functions for words and holes at that moment, so the tip fits the
 * current state of the screen. Below() helps to find the widgets to point at, and the booster
 * table links a booster with its three tutorials.
 */
#include "Implementary/GameObject/Tutor/TutorSteps.h"

#include <algorithm>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Platform/ChannelInterface.h"

namespace {

// On the China channel a step's own text for it wins, except during kCombo, where it is used only
// if chapter 1 is selected and the last level is 4.
bool UsesChinaText(const TutorStep& step) {
    constexpr int kChinaComboLevel = 4;
    if (!step.china_text || !Channel().IsChinaChannel()) return false;
    return !Tutors().IsTutorRunning(TutorId::kCombo) ||
           (Runtime().select_chapter_id_ == 1 &&
            PlayerLists::GetLevelList()->last_level_id == kChinaComboLevel);
}

// Walks depth first. A child that doesn't match is searched with the same path, and one that
// matches uses up a name: for "Panel_host/Skeleton", only "Skeleton" is sought below a
// "Panel_host". Nothing is searched below a full match.
void Collect(Node* parent, std::string_view path, std::vector<Node*>& found) {
    const size_t slash = path.find('/');
    for (const Ref<Node>& child : parent->Children()) {
        if (child->Name() != path.substr(0, slash))
            Collect(child, path, found);
        else if (slash == path.npos)
            found.push_back(child);
        else
            Collect(child, path.substr(slash + 1), found);
    }
}

}  // namespace

const TutorStep& TutorSteps::Find(int tutor, int step) {
    // A step from 0 up is found by its number alone, whatever `tutor` is, so such numbers must be
    // unique across the three tables. Only the step -1 is told apart by its tutorial.
    for (const auto table : {InLevels(), OnTheMap(), InMenus()})
        for (const TutorStep& row : table)
            if (row.step == step && (step >= 0 || row.tutor == tutor)) return row;
    LogFault("no lesson %d has a step %d", tutor, step);
    // Static, because the function returns a reference that must outlive the call.
    static const TutorStep kPlain;
    return kPlain;
}

TutorTip TutorSteps::TipOf(const TutorStep& step, bool allow_outside) {
    const TutorStep::Words words = step.words ? step.words() : TutorStep::Words{};
    const EStringId text = UsesChinaText(step) ? step.china_text : step.text;
    // kSkip lets a touch outside end the tutorial even if the run forbids it, and kNoSkip forbids
    // it even if the run allows it. With both set, kSkip wins. The tip takes one touch, or two or
    // three for kThrowsAway, depending on the player's setting.
    return {.text = text ? Texts().sign2_str(text, words.first, words.second, "#", "^") : std::string(),
            .hole = step.hole ? step.hole() : Hole{},
            .second_hole = step.second_hole ? step.second_hole() : Hole{},
            .has_hand = !step.Is(TutorStep::kNoHand),
            .allow_outside = step.Is(TutorStep::kSkip) || (allow_outside && !step.Is(TutorStep::kNoSkip)),
            .cook_waves = !step.Is(TutorStep::kCookPoints),
            .slash_breaks = step.Is(TutorStep::kSlashBreaks),
            .touches = step.Is(TutorStep::kThrowsAway) ? User().throws_away_by_three_taps_ ? 3 : 2 : 1};
}

std::span<const TutorSteps::BoosterLessons> TutorSteps::AllBoosterLessons() {
    using namespace TutorId;
    // The returned span points into this table, so it must be static. Its order is also the order
    // in which CheckPropTutor() tries the boosters.
    static constexpr BoosterLessons kLessons[] = {
        {BoosterId::kDoubleIncome, 0, kDoubleIncomeGet, kDoubleIncomeUse, kDoubleIncomeRecommend},
        {BoosterId::kNoBurn, BoosterId::kNoBurnKeep, kNoBurnGet, kNoBurnUse, kNoBurnRecommend},
        {BoosterId::kInstantCook, BoosterId::kInstantCookKeep, kInstantCookGet, kInstantCookUse,
         kInstantCookRecommend},
        {BoosterId::kSlowCombo, BoosterId::kSlowComboKeep, kSlowComboGet, kSlowComboUse, kSlowComboRecommend},
        {BoosterId::kAutoServe, BoosterId::kAutoServeKeep, kAutoServeGet, kAutoServeUse,
         kAutoServeRecommend}};
    return kLessons;
}

// Null for a tutorial that isn't about one of these boosters.
const TutorSteps::BoosterLessons* TutorSteps::BoosterOf(int tutor) {
    for (const BoosterLessons& lessons : AllBoosterLessons())
        if (tutor == lessons.get || tutor == lessons.use || tutor == lessons.recommend) return &lessons;
    return nullptr;
}

Node* TutorSteps::Below(Node* root, std::string_view path) {
    std::vector<Node*> found;
    if (root) Collect(root, path, found);
    const auto shown = std::ranges::find_if(found, &Node::ShownInScene);
    return shown != found.end() ? *shown : found.empty() ? nullptr : found.front();
}
