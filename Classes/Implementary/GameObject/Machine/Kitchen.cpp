/*
 * Gathers the small services that machines and slots share: lookups by id, reports of taps and
 * burnt food to the level, tests for helpers and tutorials, and effects on pictures. It keeps no
 * state of its own; answers come from the player's lists, the running level and the tutorials at
 * each call. Many functions accept a missing node or object and then do nothing, so callers can
 * pass on what they found unchecked.
 */
#include "Implementary/GameObject/Machine/Kitchen.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/TutorIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/DishWay.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"

BaseFoodInfo* Kitchen::Food(int id) {
    // An id of 0 stands for no food, and the list isn't asked.
    return id ? PlayerLists::GetBaseFoodList()->basefood_info(id) : nullptr;
}
MainFoodInfo* Kitchen::Dish(int id) {
    return id ? PlayerLists::GetMainFoodList()->mainfood_info(id) : nullptr;
}
GameBaseFood* Kitchen::Tile(int food) { return BaseFoods().game_basefood(food); }
GameMachine* Kitchen::Machine(int id) { return Machines().game_machine(id); }

bool Kitchen::CountTap(bool acted) {
    if (acted)
        Level().TriggerValidOperation();
    else
        Level().TriggerInvalidOperation();
    // Handed back unchanged, so a caller can report a tap and return its outcome in one statement.
    return acted;
}

void Kitchen::CountTopping() {
    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kFoodMade, Runtime().select_chapter_id_, 1, true);
}

// --- Helpers

bool Kitchen::HelpsCooking() { return User().is_ai_make_ && Runtime().IsNormalPlaying(); }
bool Kitchen::HelpsMatching() { return User().is_ai_match_ && Runtime().IsNormalPlaying(); }
bool Kitchen::HelpsServing() {
    // The booster serves for any player, but the switch works only together with the developer
    // flag. Both need normal play.
    return (Boosters().IsSubmitFoodHelper() || (User().is_dev_ && User().is_ai_submit_)) &&
           Runtime().IsNormalPlaying();
}

void Kitchen::ShowHelperMark(Node* parent, Vec2 place, float scale) {
    constexpr int kBoosterMark = 20109, kDeveloperMark = 20117, kOverAll = 50000;
    if (!parent) return;
    const UserInfo& user = User();
    // For a developer any one of the three switches selects this mark, whichever helper has just
    // acted.
    const bool by_switch = user.is_dev_ && (user.is_ai_make_ || user.is_ai_match_ || user.is_ai_submit_);
    const auto mark = Make<Sprite>();
    ViewImages::RefreshSpriteResId(mark, by_switch ? kDeveloperMark : kBoosterMark);
    mark->SetPosition(place);
    mark->SetScale(0.1f);
    parent->AddChild(mark, kOverAll);
    // Growing and rising start together and take 0.4 seconds, the longer of the two; after 0.2
    // more of fading the mark removes itself.
    mark->Run(Sequence(
        {Together({ScaleTo(scale, 0.2f, CircleOut), MoveBy({0, 30}, 0.4f)}), FadeOut(0.2f), RemoveSelf()}));
}

// --- Tutorials

bool Kitchen::IsWalkthrough() { return Tutors().IsNewFoodTutorRunning(); }

GameMakingFood* Kitchen::WalkthroughSlot(const GameMachine& machine) {
    // This test has to come first, because the next line dereferences the tutorial's food.
    if (!IsWalkthrough()) return nullptr;
    const DishWay way(*Tutors().new_food(), true);
    // The slot counts only for the machine on which the walkthrough wants the dish; any other
    // machine gets null and searches its slots as usual.
    return way.MatchMachine(false) == &machine ? way.MatchSlot(false) : nullptr;
}

bool Kitchen::IsTaught(const MachineInfo& machine) {
    return Tutors().IsTutorFoodByMakingTimeMachine(&machine);
}

void Kitchen::ReportBurnt(Node* slot) {
    // If the tutorial starts, the level stands still until its end callback resumes it. Otherwise
    // the burnt food is only reported as a level condition.
    if (Tutors().CheckTutor(TutorId::kBurntFood, {.on_end = [] { Level().LevelResume(); }})) {
        Level().LevelPause();
        Level().CheckLevelOver();
    } else {
        Level().CheckCondition(kConditionFoodFailed, slot, {});
    }
}

void Kitchen::AskMiniTutor(bool& asked) {
    if (asked || !Level().chapter_info() || PlayerLists::GetMapList()->HasPassedMiniChapter() ||
        Tutors().GuardsScreen())
        return;
    // Set only once every test has passed, so a call that came too early can be repeated. After
    // that the caller's flag stops further requests.
    asked = true;
    Tutors().CheckCurMissionTutor();
}

// --- Looks

void Kitchen::ShowTouchArea(Node* node) {
    if (auto* panel = dynamic_cast<Panel*>(node); panel && User().is_debug_ui_)
        panel->SetBack(Color{80, 160, 255, 100});
}

void Kitchen::ShowPicture(ImageView* image, const StaticRes* res) {
    if (!image) return;
    ViewImages::RefreshImageRes(image, res, true);
    // Without a picture the image is hidden, so an old one can't stay on screen.
    image->SetVisible(res != nullptr);
}

ImageView* Kitchen::ImageBeside(const Node* node, const std::string& ending) {
    // The sibling is found by name: for a node "Pan" and the ending "_add" it is "Pan_add".
    return node && node->Parent() ? node->Parent()->ChildAs<ImageView>(node->Name() + ending) : nullptr;
}

void Kitchen::Hop(GameObject* object, float delay) {
    if (!object) return;
    // Stopping and going back first keeps repeated hops from adding up: one that began in mid-air
    // would otherwise start from there.
    object->StopAll();
    object->GoInitial();
    Animations().JeteNode3(object->node(), 10, 0.25f, false, delay);
}

void Kitchen::Bounce(GameObject* object, float amount) {
    if (!object) return;
    object->StopAll();
    object->GoInitial();
    Animations().NodeTouchEnd2(object->node(), {}, object->initial_scale(), false, amount);
}

void Kitchen::PlaySound(EAudioId id) {
    // Ids of 0 or less mean that there is no sound.
    if (id > 0) Sounds().PlayEffect(id);
}

void Kitchen::FitInto(Widget& copy, Vec2 size) {
    const Vec2 own = copy.Size();
    // The smaller ratio keeps the proportions: a copy of 200 by 100 in a space of 100 by 80 is
    // scaled by 0.5 to 100 by 50. A zero `size` leaves the scale alone, and the tests of `own`
    // prevent a division by zero.
    if (size != Vec2{} && own.x > 0 && own.y > 0) copy.SetScale(std::min(size.x / own.x, size.y / own.y));
}
