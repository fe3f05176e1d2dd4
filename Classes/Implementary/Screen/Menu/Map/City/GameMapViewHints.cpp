// What guides and entertains the player on a map: the pointing hand, the candy that waits to be unlocked, and
// sounds of the street.
#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

namespace {

// Runs the small helpers of the map. Tick counts down the player's idle time and then lets a hand
// point at a restaurant; ResetHandTipsIntervalTime hides the hand and starts the wait again. The
// candy exists only in the city of the level that unlocks it: InitCandy sets candy_, and the
// candy's other methods rest on that. The street sounds are a chain in which each round books the
// next.
constexpr int kHandAnimation = 20068;

FunctionPropInfo* Candy() {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kCandy);
}

// Null if the candy, its level or the level's chapter is not found. Once candy_ is set, InitCandy
// has seen a chapter here.
const ChapterInfo* ChapterOfCandy() {
    const LevelInfo* level = Candy() ? Candy()->GetOpenLevel() : nullptr;
    return level ? level->GetChapterInfo() : nullptr;
}

}  // namespace

// --- The hand

void GameMapView::InitHand() {
    hand_ = AnimationTools::SharedAnimationTools()->AddAnimation(kHandAnimation, content_);
    if (!hand_) return;
    hand_->SetName("Armature_hand");
    hand_->SetTag(0);
    hand_->SetOrder(1);
}

void GameMapView::ResetHandTipsIntervalTime() {
    hand_secs_ = static_cast<float>(Constants().constant_value(ConstantId::kHandHintSecs));
    StopHandAction();
}

void GameMapView::Tick(float dt) {
    // Zero or less means that no wait is running, so the hand starts once for each reset. With
    // 0.01 s left and a frame of 0.016 s the hand starts now, and the next frame returns here.
    if (hand_secs_ <= 0) return;
    hand_secs_ -= dt;
    if (hand_secs_ <= 0) StartHandAction();
}

void GameMapView::StartHandAction() {
    const MapInfo* next = city_ ? city_->GetNextMap() : nullptr;
    if (!hand_ || !city_ || (next && next->is_open)) return;
    // Starts the wait over instead of dropping it, so the hand gets another chance after the
    // tutorial.
    if (Tutors().IsTutorRunning(TutorId::kNone)) return ResetHandTipsIntervalTime();
    const ChapterInfo* chapter = ChapterToPointAt(*city_);
    const Widget* button = chapter ? GetChapterWidget(chapter->static_chapter()->number()) : nullptr;
    if (!button) return;
    // Clears the last round's actions, so that two fades never run on the hand together.
    StopHandAction();
    // A button at (300, 200) puts the hand at (320, 180).
    hand_->SetPosition(button->Position() + Vec2{20, -20});
    AnimationTools::SharedAnimationTools()->PlayAnimation(hand_, kHandAnimation, {}, 1, 1);
    hand_->Show({1, 1}, 0);
    // Starts from invisible and is fully shown after 0.7 s.
    hand_->Run(Sequence({Wait(0.1f), FadeIn(0.6f)}));
}

void GameMapView::StopHandAction() {
    if (!hand_) return;
    hand_->StopAllActions();
    hand_->Stop();
    hand_->Hide();
}

// Points only when all keys of this city are won and the next city can come but is not open yet.
// It returns true at once, while the hand appears after the scroll.
bool GameMapView::CheckEntranceTips() {
    const MapInfo* next = city_ && city_->IsAllKeysGot() ? city_->GetNextMap() : nullptr;
    if (!next || next->IsComingSoon() || next->is_open) return false;
    ScrollToEntrance(true, [this] { MapGuides::PointAt(entrance_); });
    return true;
}

// --- The candy

void GameMapView::InitCandy() {
    // Needs city_, so InitCurMap calls it only after a city was found.
    const ChapterInfo* chapter = ChapterOfCandy();
    if (!chapter || chapter->GetChapterMapId() != city_->id()) return;
    candy_ = Find<Widget>(content_, "Image_tangguo");
    // A tap tells which level unlocks the candy. From that level on, a tutorial gives it to the player.
    AddTouchListener(candy_, [this] {
        RefreshTangGuoTips();
        MsgBoxView* box = Candy()->CheckActive() ? nullptr : Views().GetMsgBoxView();
        if (box) box->EnterMsgWithOk(Candy()->GetPropLevelOpenStr());
    });
}

void GameMapView::CheckTangGuo() {
    if (!candy_) return;
    // Hidden first, so that the candy stays out of sight until its restaurant is open.
    candy_->Hide();
    if (ChapterOfCandy()->is_open) RefreshTangGuoTips();
}

void GameMapView::RefreshTangGuoTips() {
    if (!candy_) return;
    if (Candy()->is_unlocked()) return candy_->Hide();
    EffectTangGuoTips();
    candy_->SetEnabled(true);
}

void GameMapView::EffectTangGuoTips() { Breathe(candy_); }

void GameMapView::GetTagnGuo() {
    if (!candy_) return;
    // Lives to the end of the method, so that the batch spans both the unlocking and the gift.
    const Settings::Batch unlocked_and_given;
    Candy()->Unlock();
    candy_->StopAllActions();
    candy_->Hide();
    Economy().GetFreeFunctionProp(Candy(), {}, {}, candy_);
}

// --- Sounds

void GameMapView::PlayMapEffectAudio() {
    constexpr int kFirstSound = 250, kLastSound = 251;
    // Always the same key, so that a refresh starts no second chain of sounds.
    content_->Once("street_sounds", Random::Get().Float(8, 13), [this](float) {
        // Silent while the music is off, but the chain goes on and sounds return with the music.
        if (Sounds().IsBgMusicPlaying()) Sounds().PlayEffect(Random::Get().Int(kFirstSound, kLastSound));
        // Books the next round a tick later, once this callback has returned.
        DelayNextTickFunc([this] { PlayMapEffectAudio(); }, content_);
    });
}
