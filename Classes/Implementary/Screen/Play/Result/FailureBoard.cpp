/*
 * Fills a lost level's board in two steps: Show writes the texts and pictures at once and hides
 * the title and the energy effect, then a delayed step brings these in after 0.4 seconds. Bind has
 * to run first, because Show works on the board, close button and cook that it stored.
 * ShowLostEnergy is reached only from the delayed step, and only if the caller asked for it.
 */
#include "Implementary/Screen/Play/Result/FailureBoard.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Random.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void FailureBoard::Bind(Widget* board, int cook_ani) {
    board_ = board;
    cook_ani_ = cook_ani;
    WidgetLookup::Bind(board, {{"Image_back", close_}});
    // The skeleton is kept, so that Show can hand it back with the same animation id instead of
    // naming a parent node again.
    cook_ = ViewImages::RefreshNpcAni(Find(board, "Node_npc"), nullptr, cook_ani);
}

void FailureBoard::Show(bool shows_energy) {
    const GameLevel& play = Level();
    Text *name = nullptr, *reached = nullptr, *wanted = nullptr, *sum = nullptr;
    ImageView *goal = nullptr, *rule = nullptr, *title = nullptr;
    WidgetLookup::Bind(board_, {{"Image_name/Text_name", name},
                                {"Image_title", title},
                                {"Image_info/Image_objective", goal},
                                {"Image_info/Image_condition", rule}});
    // These three texts lie under the goal's picture, so they can be looked up only once `goal` is
    // bound.
    WidgetLookup::Bind(goal, {{"Text_cur", reached}, {"Text_objective", wanted}, {"Text_cur_hard", sum}});

    ViewTexts::SetText(name, play.level_info()->GetLevelTitle());
    ViewImages::RefreshImageRes(goal, play.GetLevelObjectiveIconRes());
    // A hard level has its progress in `sum` alone, other levels in the pair `reached` and
    // `wanted`. The unused texts are emptied, so nothing stays from an earlier showing.
    const bool hard = play.IsHardLevel();
    reached->SetString(hard ? "" : play.GetLevelCurProgressStr());
    wanted->SetString(hard ? "" : play.GetLevelObjectiveProgressStr());
    sum->SetString(hard ? play.GetLevelCurProgressStr() : "");
    // Centres `reached` and `wanted` as one text.
    const float seam = sum->Position().x + (reached->Size().x - wanted->Size().x) / 2;
    // Both get the same x: one text ends there and the other begins. With widths 60 and 20 the
    // seam lies 20 to the right of `sum`, so the pair reaches from -40 to 40 around it.
    reached->SetX(seam);
    wanted->SetX(seam);
    const char* place = play.IsLevelNoCondition() ? "Node_goal_alone" : "Node_goal_with_rule";
    // The markers are optional; without one the goal keeps the place it has.
    if (const Node* marker = WidgetLookup::GetChild<Node>(goal->Parent(), place, false))
        goal->SetX(marker->Position().x);
    rule->SetVisible(!play.IsLevelNoCondition());
    ViewImages::RefreshImageRes(rule, play.GetLevelConditionIconResBig());

    ViewImages::RefreshNpcAni(nullptr, cook_, cook_ani_);
    Animations().UICloseBtnEaseIn(close_);
    Find(board_, "ani_energy")->Hide();
    title->Hide();
    const auto complete = [=, this] {
        if (shows_energy) ShowLostEnergy();
        title->Show();
        Animations().UIRewardBtnEaseIn(title, 0.8f);
    };
    ViewDelays::DelayTimeFunc(0.4f, complete, name);
}

void FailureBoard::ShowLostEnergy() {
    // The two party ids have to stay neighbours, because a random integer from that range is used
    // as the effect's id.
    constexpr int kLost = 902, kPartyLost = 20088, kPartyLostOtherWay = 20089;
    auto* energy = Find<Armature>(board_, "ani_energy");
    const bool of_party = ActivityManager::IsCurPlayActivityEnergyParty();
    energy->Show();
    AnimationTools::SharedAnimationTools()->PlayAnimation(
        energy, of_party ? Random::Get().Int(kPartyLost, kPartyLostOtherWay) : kLost);
}
