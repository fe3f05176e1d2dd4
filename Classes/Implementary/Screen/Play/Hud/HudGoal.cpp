/*
 * Shows what a level asks for and how far the player has come: the objective with its bar, the
 * forbidden condition, an event's goods and the button that ends a level early. BindGoal comes
 * first, ResetGoal hides leftovers, and ShowGoal fills in the current level. After that
 * RefreshCurObjective is the center: it updates the text, moves the bar, cheers once and offers
 * the early end. Hard levels have their own icon, text and marks, so many methods choose between
 * hard_ and the plain widgets.
 */
#include "Implementary/Screen/Play/Hud/HudGoal.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/render/Effects.h"
#include "engine/render/Particles.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kHardGoalPicture = 20102, kPictureOnPlate = 22017;
constexpr int kReachedAni = 21;
constexpr EAudioId kReachedSound = 127, kSwellSound = 108, kEndOfferSound = 114;

// Doesn't check for null, so it may be called only while a level with a chapter is loaded.
const StaticChapter* Chapter() { return Level().chapter_info()->static_chapter(); }

void Swell(Node* icon) {
    // Swells can follow each other quickly. Stopping the old one and going back to scale 1 keeps
    // the icon from growing with each of them.
    icon->StopAllActions();
    icon->SetScale(1);
    Animations().ScaleAvgNode(icon, 0.14f, 0.2f);
    Sounds().PlayEffect(kSwellSound);
}

int RulePicture(int condition_type) {
    static const std::map<int, int> pictures = {{kConditionGuestGone, PictureId::kGuestRule},
                                                {kConditionDustbin, PictureId::kBinRule},
                                                {kConditionFoodFailed, PictureId::kBurnRule},
                                                {kConditionSubmitError, PictureId::kWrongDishRule}};
    const auto found = pictures.find(condition_type);
    // 0 stands for a condition without a picture.
    return found == pictures.end() ? 0 : found->second;
}

// A win against the clock may be shared, as a close call or an easy one.
void MarkTimeLevelShare() {
    // The level isn't checked here; RefreshCurObjective has done so before it calls.
    const LevelInfo* level = Level().level_info();
    if (!Channel().IsChinaChannel() || !level->IsLimitDuration(level->progress)) return;
    // Marks the level once the objective is reached; a limit time of 2 or less makes it the close
    // call.
    if (Level().GetLevelCurProgress() >= Level().GetLevelObjective())
        SocialShares().MarkTimeLevel(Level().GetLevelLimitTime() <= 2);
}

}  // namespace

void HudGoal::BindGoal(Node* strip) {
    WidgetLookup::Bind(strip, {{"Node_objective/Image_objective_icon", icon_},
                               {"Node_objective/Image_objective_icon/Particle_effect", sparks_},
                               {"Node_objective/Image_bg", icon_plate_},
                               {"Node_objective/Text_progress", progress_},
                               {"Node_objective/Progress_objective", bar_},
                               {"Node_objective/ani_tips", cheer_},
                               {"Image_condition", condition_},
                               {"Image_end", end_},
                               {"Node_hard", hard_.node},
                               {"Image_goods", goods_},
                               {"Image_goods/Image_goods_icon", goods_icon_},
                               {"Image_goods/Image_num/Text_num", goods_num_},
                               {"Image_minigame_progress", minigame_}});
    // Searches below hard_.node, which the call above has just found.
    WidgetLookup::Bind(hard_.node, {{"Image_icon", hard_.icon},
                                    {"Text_progress", hard_.progress},
                                    {"Text_reward", hard_.reward},
                                    {"Particle_effect", hard_.sparks},
                                    {"Sprite_star1", hard_.marks[0]},
                                    {"Sprite_star2", hard_.marks[1]},
                                    {"Sprite_star3", hard_.marks[2]}});
    ClickListeners::AddTouchListener(end_, [this] { DoLevelEnd(); });
}

void HudGoal::ResetGoal() {
    for (Node* node :
         std::initializer_list<Node*>{goods_, minigame_, hard_.reward, hard_.sparks, sparks_, cheer_, end_})
        node->Hide();
    ViewImages::RefreshImageRes(Find<ImageView>(hard_.reward, "Image_coin"), Level().GetLevelCoinRes());
    cheered_ = false;
}

void HudGoal::BeginGoal() {
    end_->Hide();
    // Lets the cheer play again in this round.
    cheered_ = false;
}

void HudGoal::EmptyGoalBar() {
    bar_->StopAllActions();
    // The target is reset together with the bar; otherwise RefreshCurObjective would take the next
    // level's progress for a step back and not move the bar.
    bar_->SetPercent(bar_target_ = 0);
}

void HudGoal::ShowGoal() {
    GameLevel& play = Level();
    const bool hard = Level().IsHardLevel();
    EmptyGoalBar();
    hard_.node->SetVisible(hard);
    progress_->SetVisible(!hard);
    icon_->SetVisible(!hard);
    // In a hard level the usual place gets a fixed picture, and the objective's own icon goes to
    // hard_.icon.
    const StaticRes* picture = hard ? FindRes(kHardGoalPicture) : play.GetLevelObjectiveIconRes();
    ViewImages::RefreshImageRes(icon_, picture);
    // One picture needs a plate behind it. The pointer is checked first, because an objective may
    // have no picture.
    icon_plate_->SetVisible(picture && picture->id() == kPictureOnPlate);
    if (hard) ShowHardMarks();

    // In mainline levels dishes and hearts earn coins too: shows how many each.
    ImageView* worth = Find<ImageView>(icon_, "Image_coin");
    const bool dishes = play.IsLevelObjectiveDish();
    worth->SetVisible((dishes || play.IsLevelObjectiveLove()) && play.level_info()->IsMainlineLevel());
    ViewImages::RefreshImageRes(worth, play.GetLevelCoinRes());
    // The text is set even when the coin is hidden; without a dish objective it takes the value of
    // a heart.
    ViewTexts::SetText(Find<Text>(worth, "Text_coin"),
                       "+" + std::to_string(dishes ? Chapter()->dish_value() : Chapter()->love_value()));

    condition_->SetVisible(!play.IsLevelNoCondition());
    ViewImages::RefreshImageRes(condition_, play.GetLevelConditionIconRes());
    RefreshLevelInfoPropFlag();
    ShowGoods();
    minigame_->SetVisible(play.IsMiniGameLevel());
    ViewTexts::SetText(Find<Text>(minigame_, "Text_progress"),
                       std::to_string(play.level_info()->GetLevelId()));
}

// Puts a mark where the bar will be when its share is reached: at 60 percent of a bar 300 wide,
// 180 from the bar's left end. The marks hang on another node than the bar, so the point goes
// through world space.
void HudGoal::ShowHardMarks() {
    ViewImages::RefreshImageRes(hard_.icon, Level().GetLevelObjectiveIconRes());
    for (int i = 0; i < std::ssize(hard_.marks); ++i) {
        const float share = static_cast<float>(Chapter()->hard_level_progress(i)) / 100;
        hard_.marks[i]->SetX(hard_.node->FromWorld(bar_->ToWorld({bar_->Size().x * share, 0})).x);
        hard_.marks[i]->Show();
    }
}

void HudGoal::ShowGoods() {
    const ActivityList& events = Events();
    const ActivityInfo* event = events.GetProgressGoodsActivityForCollect();
    // An event that collects goods comes first; the common ranks are the fallback.
    if (!event) event = events.GetProgressActivity(ActivityKinds::kCommonRanks);
    goods_->SetVisible(event && !LevelFlow::IsMiniPlay() && !Level().IsHardLevel());
    // When the goods are visible, `event` can't be null, so this check also guards the lines
    // below.
    if (!goods_->Visible()) return;
    ViewImages::RefreshImageRes(goods_icon_, event->GetElementRes());
    RefreshActivityGoodsNum();
}

void HudGoal::RefreshActivityGoodsNum() {
    ViewTexts::SetText(goods_num_, std::to_string(Level().GetCurActivityGoodsNum(ActivityType::kGoods)));
}

void HudGoal::RefreshLevelInfoPropFlag() {
    const GameFunctionProp* booster = Boosters().GetDoubleFoodIncomeProp();
    // Without the booster the flag is hidden, just as with one that isn't in use.
    Find(icon_, "Image_prop")->SetVisible(booster && booster->IsAttachUsed());
}

// Meant to be called after each change of progress. It can run often, since the bar, the cheer and
// the button each guard against repeats.
void HudGoal::RefreshCurObjective() {
    GameLevel& play = Level();
    if (!play.level_info()) return;
    if (Level().IsHardLevel()) {
        ViewTexts::SetText(hard_.progress, play.GetLevelCurProgressStr());
    } else {
        ViewTexts::SetText(progress_, play.GetLevelProgressStr());
        MarkTimeLevelShare();
    }
    // The bar only moves forwards. A hard level pays for a mark when the bar has passed it.
    if (const float target = std::min<float>(play.GetLevelProgress(), 100); target > bar_target_) {
        // The comparison uses bar_target_ and not the bar's percent, which lags behind during the
        // 0.2 seconds of a run. With a run to 40 under way, a progress of 40 starts nothing, while
        // 55 stops it and goes on from where the bar stands.
        bar_->StopAllActions();
        // One run can pass several marks, so the rewards are asked for until none is left.
        ViewBars::RunProgressTimer(bar_, bar_->Percent(), bar_target_ = target, 0.2f, [] {
            while (Level().CheckHardLevelReward()) continue;
        });
    }
    if (play.IsFullfilLevelObjective()) CheerOnce();
    if (play.CheckPopTheEndEntry()) LevelEnd();
}

void HudGoal::CheerOnce() {
    // Sets the flag and reads its old value in one step, so a second call returns before it
    // touches the animation.
    if (std::exchange(cheered_, true)) return;
    cheer_->Show();
    AnimationTools::SharedAnimationTools()->PlayAnimation(cheer_, kReachedAni, [this](Armature::Event event) {
        if (event == Armature::Event::Complete) cheer_->Hide();
    });
    Sounds().PlayEffect(kReachedSound);
}

void HudGoal::RefreshHardLevelReward(int step, Callback done) {
    // For a step without a mark nothing happens and `done` isn't run.
    if (step < 0 || step >= std::ssize(hard_.marks)) return;
    // Earlier marks are hidden too, in case the bar passed more than one at once.
    for (int i = 0; i <= step; ++i) hard_.marks[i]->Hide();
    Text* reward = hard_.reward;
    // While one reward is still rising, a second gets no animation and its `done` isn't run.
    if (reward->Visible()) return;
    reward->SetString("+" + std::to_string(Chapter()->hard_level_reward(step)));
    // The coin stands right after the text, whose width has just changed with the number.
    Find(reward, "Image_coin")->SetX(reward->Size().x);
    reward->SetPosition(hard_.marks[step]->Position() - Vec2{0, 40});  // leaves room to rise below the top
    reward->Show();
    Animations().NodeScaleInOut(reward, 0.2f, 1.2f, 0.5f, [reward, done = std::move(done)] {
        reward->Hide();
        Run(done);
    });
}

Node* HudGoal::GetEffectObjective() const { return Level().IsHardLevel() ? hard_.icon : icon_; }

// Hard levels swell and spark at their own icon, so the node and the particles must be chosen
// alike.
void HudGoal::EffectObjectiveIcon() {
    Swell(GetEffectObjective());
    Particles* sparks = Level().IsHardLevel() ? hard_.sparks : sparks_;
    sparks->Show();
    sparks->Restart();
}

void HudGoal::EffectGoodsIcon() { Swell(goods_icon_); }

void HudGoal::EffectConditionFailed(int condition_type, Rect place, float secs, Callback done) {
    const StaticRes* picture = FindRes(RulePicture(condition_type));
    const TutorView* overlay = Views().GetTutorView();
    // Without a picture or an overlay there is nothing to wait for; `done` runs at once, so the
    // caller's flow still goes on.
    if (!picture || !overlay) return Run(done);
    const Ref<ImageView> icon = Make<ImageView>(picture->file());
    icon->SetScale(1.6f);
    // Takes the middle of the given rectangle, in world space, and converts it to the overlay's: a
    // place at 100, 200 that is 40 by 60 gives 120, 230.
    icon->SetPosition(overlay->editor_root()->FromWorld(place.Origin() + Vec2{place.w, place.h} / 2));
    overlay->editor_root()->AddChild(icon, 100000, "Image_broken_rule");
    Animations().RockNode(icon, 4, true, 0.1f);
    // Holds the icon weakly, as the overlay may have dropped it before the time is up. `done` runs
    // in either case.
    ViewDelays::DelayTimeFunc(secs, [icon = Weak<Node>(icon.get()), done = std::move(done)] {
        if (icon) icon->Remove();
        Run(done);
    });
}

void HudGoal::LevelEnd() {
    // RefreshCurObjective calls this again and again; a button that is already out must not slide
    // in a second time.
    if (end_->Visible()) return;
    // Worked out from the button's height and not from its current y, so it lands in the same spot
    // each time.
    const Vec2 place{end_->Position().x, end_->Size().y};
    // Touch stays off during the slide, so the level can't be ended by a tap on a moving button.
    end_->SetTouchOn(false);
    end_->Show();
    Sounds().PlayEffect(kEndOfferSound);
    Animations().MoveTo(end_, place + Vec2{0, 100}, place, 0, [this] {
        end_->SetTouchOn(true);
        // No tutorial over a paused level: the tutorial's end would resume the play below the menu. A later
        // level shows the tutorial instead.
        if (Level().is_level_pause() || Level().IsConditionFailed()) return;
        const auto resume = [] {
            // Either end of the tutorial may find the level running again already; it is resumed
            // only if it is still paused.
            if (Level().is_level_pause()) Level().LevelResume();
        };
        // The level pauses only if the tutorial really starts. Its end and its timeout after 5
        // both resume the play, so the pause can't outlast it.
        if (Tutors().CheckTutor(TutorId::kEarlyFinish,
                                {.on_end = resume, .on_timeout = resume, .timeout = 5}))
            Level().LevelPause();
    });
}

void HudGoal::DoLevelEnd() {
    // Turned off first, so a second tap can't end the level twice. A level that is over by itself
    // is left alone.
    end_->SetTouchOn(false);
    if (Level().IsPlayOver()) return;
    // Play and sounds stop before the success is declared, and the report comes last, with the
    // values of the ended level.
    Level().LevelPause();
    Sounds().PauseAll();
    Level().LevelSuccess();
    Growth().Report(FeatureId::kLevelEndedEarly, LevelFlow::PlayValues());
}
