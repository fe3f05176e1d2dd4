/*
 * Draws the state of a combo without deciding any of it: callers pass in the number of lamps and
 * the seconds, and the rank is asked of the level. BindCombo comes first and ResetCombo before
 * each new level. A serve shows a word and a badge through RefreshComboEffect and lights lamps
 * through RefreshComboTips, while UpdateComboDuration restarts the ring, which puts the lamps out
 * when it runs empty. EffectComboProp sends a snowflake to the ring and then changes lamps and
 * ring to their frozen pictures.
 */
#include "Implementary/Screen/Play/Hud/HudCombo.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "engine/render/Effects.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kLamp = 20582, kRing = 20584, kFrozenLamp = 20581, kFrozenRing = 20583, kSnowflake = 20108;
constexpr int kSnowflakeTag = 4589374;

// The ranks of a combo: plain, almost full, and full. An effect's number is also its node's tag.
struct Rank {
    int effect, word, chinese_word;
};
constexpr Rank kRanks[] = {{18, 20163, 20166}, {19, 20164, 20167}, {20, 20165, 20168}};
constexpr int kRankCount = std::size(kRanks);

// Plays from the third lamp on.
struct Fanfare {
    EAudioId sound;
    void (PlatformInterface::*vibrate)();
};
// Lamps 3, 4 and 5 use fanfares 0, 1 and 2. More lamps would need more fanfares, since the stage
// minus 3 is used as the index unchecked.
constexpr int kFirstRewarded = 3;
const Fanfare kFanfares[] = {{102, &PlatformInterface::VibrateActionLight},
                             {103, &PlatformInterface::VibrateActionMedium},
                             {104, &PlatformInterface::VibrateActionHeavy}};

}  // namespace

void HudCombo::BindCombo(Node* root, Node* strip) {
    root_ = root;
    WidgetLookup::Bind(root, {{"Node_combo_effect", words_}});
    // node_ has to be found before the next call, which searches below it.
    WidgetLookup::Bind(strip, {{"Node_combo", node_}});
    WidgetLookup::Bind(node_, {{"Image_frozen", frost_},
                               {"Image_frozen_effect", flash_},
                               {"Image_combo_coin", badge_},
                               {"Image_combo_coin/Text_num", bonus_},
                               {"Progress_combo", ring_}});
    for (size_t i = 0; i < lamps_.size(); ++i)
        lamps_[i] = WidgetLookup::GetChild<ImageView>(node_, "Image_combo" + std::to_string(i + 1));
}

// Also takes off the frozen look, which a booster of the last level may have left.
void HudCombo::ResetCombo() {
    words_->RemoveAllChildren();
    badge_->Hide();
    flash_->Hide();
    Light(0);
    RefreshComboRes();
}

void HudCombo::EmptyComboRing() {
    ring_->StopAllActions();
    ring_->SetPercent(0);
}

void HudCombo::Light(int lamps) {
    for (int i = 0; i < std::ssize(lamps_); ++i) lamps_[i]->SetVisible(i < lamps);
}

void HudCombo::Dress(bool frozen) {
    frost_->SetVisible(frozen);
    for (ImageView* lamp : lamps_) ViewImages::RefreshImageResId(lamp, frozen ? kFrozenLamp : kLamp);
    ViewBars::RefreshProgressTimerResId(ring_, frozen ? kFrozenRing : kRing);
}

void HudCombo::RefreshComboTips(int stage) {
    // Keeps the stage within 0 to 5, which also keeps the fanfare's index in range.
    if (stage < 0 || stage > std::ssize(lamps_)) return;
    Light(stage);
    if (stage < kFirstRewarded) return;
    const Fanfare& fanfare = kFanfares[stage - kFirstRewarded];
    Sounds().PlayEffect(fanfare.sound);
    if (Sounds().IsVibrateOn()) (Platform().*fanfare.vibrate)();
    // The flash is for the full row alone. Its old turn is stopped first, so that a second full
    // combo starts it afresh.
    if (stage < std::ssize(lamps_)) return;
    flash_->StopAllActions();
    flash_->Run(Sequence({Appear(), RotateBy(60, 1.1f), Vanish()}));
}

void HudCombo::UpdateComboDuration(float secs) {
    // A new serve may come while the ring still runs; the old run must stop, or its end would put
    // out the new lamps.
    ring_->StopAllActions();
    ViewBars::RunProgressTimer(ring_, 100, 0, secs, [this] { Light(0); });
    if (!Tutors().IsTutorRunning(TutorId::kCombo)) return;
    // The tutorial explains the lamps one by one, without a hurry.
    PauseComboTimer();
    // Pairs a step of the tutorial with the lamps lit in it: step 5 shows two. Other steps leave
    // the lamps as they are.
    for (const auto& [step, lamps] : {std::pair{2, 0}, {4, 1}, {5, 2}, {6, 3}})
        if (Tutors().IsTutorRunningStep(TutorId::kCombo, step)) return RefreshComboTips(lamps);
}

void HudCombo::PauseComboTimer() { ViewBars::PauseProgressTimer(ring_); }
void HudCombo::ResumeComboTimer() { ViewBars::ResumeProgressTimer(ring_); }

// The word comes first and the lamps follow 0.06 seconds later.
void HudCombo::RefreshComboEffect(int stage, Vec2 place) {
    RefreshComboEffect(place);
    ViewDelays::DelayTimeFunc(
        0.06f, [this, stage] { RefreshComboTips(stage); }, node_);
}

void HudCombo::RefreshComboEffect(Vec2 place) {
    GameLevel& play = Level();
    if (!play.level_info()) return;
    // A full combo wins over an almost full one; the rank indexes both the running totals and
    // kRanks.
    const int rank = play.IsAllCombo() ? 2 : play.IsAlmostAllCombo() ? 1 : 0;

    // The chapter lists running totals; the badge shows what this serve adds.
    const std::vector<int>& sums = play.level_info()->GetChapterInfo()->static_chapter()->combo_params();
    // The badge doubles the bonus just where the combo is the level's objective and the income
    // booster is on.
    const int times = play.IsLevelObjectiveCombo() && Boosters().IsDoubleFoodIncome() ? 2 : 1;
    // With totals of 10, 25 and 45, rank 1 shows 25 - 10 = 15, or 30 when doubled. Rank 0 has no
    // total before it and shows 10. A list too short for the rank leaves the old text.
    if (std::ssize(sums) > rank)
        bonus_->SetString("+" + std::to_string(times * (sums[rank] - (rank ? sums[rank - 1] : 0))));
    ViewImages::RefreshImageRes(badge_, play.GetLevelCoinRes());
    badge_->StopAllActions();
    if (play.level_info()->CountsCoins()) {
        badge_->Show({0.3f, 0.3f}, 255);
        badge_->Run(Sequence({ScaleTo(1, 0.3f, ElasticOut()), Wait(0.8f), Vanish()}));
    }

    // The words of earlier serves fade, and move behind the new one.
    for (const auto& [age, opacity] : {std::pair{1, 180}, {2, 100}})
        if (Node* older = words_->ChildByTag(kRanks[(rank + kRankCount - age) % kRankCount].effect)) {
            // The ranks are taken as a circle. At rank 0, age 1 is rank 2 with opacity 180 and
            // order 2, and age 2 is rank 1 with opacity 100 and order 1. The new word goes in
            // front with order 3.
            older->SetOpacity(opacity);
            older->SetOrder(kRankCount - age);
        }
    const Rank& look = kRanks[rank];
    if (Node* effect = EffectNodes::PlayEffectNode(words_, look.effect, words_->FromWorld(place), kRankCount))
        ViewImages::RefreshSpriteResId(
            Find<Sprite>(effect, "combo"),
            User().GetCurLangue() == Language::ELangueType_Chinese ? look.chinese_word : look.word);
}

void HudCombo::EffectComboProp() {
    // Nothing to do when the frozen look is on already or a snowflake is still on its way; the tag
    // finds that one.
    if (frost_->Visible() || root_->ChildByTag(kSnowflakeTag)) return;
    const Ref<Sprite> flake = Make<Sprite>();
    ViewImages::RefreshSpriteResId(flake, kSnowflake);
    flake->SetTag(kSnowflakeTag);
    flake->SetAnchor({0.5f, 0.6f});
    flake->SetPosition(root_->Size() / 2);
    flake->SetScale(0);
    root_->AddChild(flake, 50000);
    // The flake is a child of root_, so the ring's place is converted into that node's space.
    const Vec2 ring = root_->FromWorld(ring_->AnchorToWorld());
    // The look changes 0.48 seconds into the flight, just before the flake lands at 0.5, so the
    // frost seems to spread from it. The flake then shrinks and removes itself.
    flake->Run(Sequence({ScaleTo(1, 0.5f, CircleOut), Wait(0.25f),
                         Together({Sequence({MoveTo(ring, 0.5f, CircleIn), ScaleTo(0.2f, 0.5f)}),
                                   Sequence({Wait(0.48f), Call([this] { RefreshFrozenComboRes(); })})}),
                         RemoveSelf()}));
}
