/*
 * Chains the animated steps on a chapter's level list out of callbacks: a step hands the next one
 * to an animation, a scroll, a popup or a delay. TriggerNewGradeLevelEffect and
 * TriggerNewGradeLevelComplete call one another until GetChapterGradeUpLevel finds no further
 * level. Both chests go through OpenChest and then part ways: a group's levels drop into the list,
 * while the chapter's reward is given after the view is left. The guard's kSequence hold spans a
 * new grade or a group opening, and TeachBooster trades it for kTutor at the end.
 */
#include "Implementary/Screen/Menu/Map/Chapter/LevelSequences.h"

#include <memory>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Widget.h"

namespace {

// kKeyShines is 34 and kRewardOpens 35 by counting on from 33, so a name inserted between them
// would change which animation PlayOnce gets.
enum { kGroupOpens = 33, kKeyShines, kRewardOpens };
enum ESound : EAudioId { kPassSound = 109, kChestSound = 119, kKeySound, kArrivalSound = 122 };

// Call this before the group opens: the callback reports the stage of the levels open so far.
Callback CollectChapterRewardData(const ChapterInfo& chapter) {
    // Both values are copied now, so the callback still reports the old stage when it runs after
    // OpenChapterLevels. A reward index of 0 goes out as stage 1.
    return [id = chapter.id(), stage = chapter.GetChapterCurLevelStageRewardIndex() + 1] {
        Growth().Report(FeatureId::kChapterReward,
                        {{ParamId::kChapter, id}, {ParamId::kChapterRewardStage, stage}});
    };
}

}  // namespace

// The emitter is looked up by name and reused, so a second call moves it and starts it afresh. Its
// position is worked out in its parent's space, because `at` may hang under another node.
void LevelSequences::Sparkle(std::string_view particles, const Node* at) const {
    Particles* sparks = Find<Particles>(parts().levels.node(), particles);
    sparks->SetPosition(MiddleOf(at, sparks->Parent()));
    sparks->Show();
    sparks->Restart();
}

// --- A new grade

void LevelSequences::TriggerNewGradeLevelEffect() const {
    constexpr float kPassSecs = 0.5f, kGemSecs = 1.5f;
    const LevelsTab& levels = parts().levels;
    ChapterInfo* chapter = Chapter();
    LevelInfo* level = chapter ? chapter->GetChapterGradeUpLevel() : nullptr;
    Widget* cell = levels.GetChapterLevelItem(level);
    // LevelsTab::Complete takes this hold before its delay, so a level that has no cell by now
    // must still let go of it. A missing chapter or level ends here too, since the lookup gives
    // null for a null level.
    if (!cell) return parts().guard.Release(ChapterGuard::kSequence);
    parts().guard.Hold(ChapterGuard::kSequence);
    level->TriggerNewGrade();
    // RefreshChest does not show the chest as ready while this flag is set, so it has to fall
    // before the key lands and the chest is redrawn.
    Runtime().new_grade_passed_ = false;
    ScrollMoves::ScrollToItem(levels.list(), cell, false);
    levels.RefreshChapterLevelInfo(*level, cell);
    Sparkle("Particle_pass", Find(cell, "Image_icon"));
    Sounds().PlayEffect(kPassSound);

    // The chest is where the key flies to; without one the flight is left out.
    const bool has_key = level->IsLevelExsitKey(level->progress) && levels.GetChest();
    const RewardInfo* reward = PlayerLists::GetRewardList()->reward(level->GetLevelRewardId(level->progress));
    const int gems = reward ? reward->GetRewardGem() : 0;
    // The timer calls `end` once, and FlyKey calls it a second time if there is a key. Counting 1
    // with a key would start the next level while the key is still in the air; counting 2 without
    // a key would leave the sequence waiting for good.
    const Callback end =
        AfterAll(has_key ? 2 : 1, WhileOnTab([=, this] { TriggerNewGradeLevelComplete(*chapter, *level); }));
    if (gems > 0) {
        Economy().GetGameRewardProgress({.gems = gems, .from = cell});
        Sounds().PlayEffect(kArrivalSound);
    }
    // Gems lengthen the wait from 0.5 to 1.5 seconds. A level without a reward record counts as
    // having 0 gems.
    After(gems > 0 ? kGemSecs : kPassSecs, end);
    if (has_key) TriggerLevelKeyTipsEffect(level, WhileOnTab([=, this] { FlyKey(*level, end); }), 1.5f);
}

void LevelSequences::TriggerLevelKeyTipsEffect(const LevelInfo* level, const Callback& done,
                                               float speed) const {
    const LevelsTab& levels = parts().levels;
    // A hidden view, a hidden tab and a missing cell all lead to a null key. `done` then runs
    // without shine or sound, so a sequence that waits for it still goes on.
    Widget* cell = view_.IsShown() && levels.node()->Visible() ? levels.GetChapterLevelItem(level) : nullptr;
    const Node* key = cell ? cell->Child("Image_key") : nullptr;
    if (!key) return Run(done);
    Sounds().PlayEffect(kKeySound);
    PlayOnce(levels.node(), kKeyShines, key, done, speed);
}

// The key that flies is a new sprite laid over the one in the cell. It hangs on the tab's node and
// not in the cell, so scrolling to the chest does not carry it along.
void LevelSequences::FlyKey(const LevelInfo& level, const Callback& done) const {
    constexpr int kKeyPicture = 20075, kAboveAll = 10000, kFloatFrames = 13, kFlightFrames = 20;
    constexpr float kScrollSecs = 0.4f, kRestSecs = 0.4f;
    const LevelsTab& levels = parts().levels;
    Widget* chest = levels.GetChest();
    const Node* mark = Find(levels.GetChapterLevelItem(&level), "Image_key");
    // The Ref holds the sprite until AddChild gives it a parent. The callbacks outlive this
    // function and reach it through the plain pointer, so Remove has to follow their last use of
    // it.
    const Ref<Sprite> flying = Make<Sprite>();
    Sprite* key = flying;
    RefreshSpriteResId(key, kKeyPicture);
    key->SetSize(mark->Size());
    key->SetPosition(MiddleOf(mark, levels.node()));
    levels.node()->AddChild(flying, kAboveAll);
    Animations().ScaleNode(key, 1.5f, 1.2f, 0.12f);
    Animations().FloatIdleNode(key, {60, 30}, kFloatFrames);

    Node* goal = Find(chest, "Image_limit/Image_key");
    const Callback arrive = WhileOnTab([=, this] {
        Sparkle("Particle_key", goal);
        Sounds().PlayEffect(kArrivalSound);
        Animations().PulseNode(goal, 1.4f, 1, kRestSecs);
        if (Chapter()) parts().levels.RefreshChest(*Chapter(), chest);
        After(kRestSecs, done);
        key->Remove();
    });
    // The flight starts when the scroll ends, so the chest is in view and at rest when the key
    // sets off for it.
    levels.ScrollToCell(chest, kScrollSecs,
                        WhileOnTab([=] { Animations().FlyToNode(key, goal, 0, arrive, kFlightFrames); }));
}

void LevelSequences::TriggerNewGradeLevelComplete(ChapterInfo& chapter, LevelInfo& level) const {
    // The steps below wait for the last new grade, so a run of several levels ends in one
    // selection and one tutorial.
    if (chapter.GetChapterGradeUpLevel()) return TriggerNewGradeLevelEffect();
    const LevelsTab& levels = parts().levels;
    Widget* chest = levels.GetChest();
    if (chest) levels.RefreshChest(chapter, chest);

    if (chapter.CheckChapterLevelsOpen() || chapter.CanGetReward()) {
        levels.Select(&level, false);
        levels.ScrollToCell(chest);
        const Callback unlock_map = [] {
            if (GameMapView* map = Views().GetCurMapView()) map->UnlockUI();
        };
        // The second tutorial is tried only if the first does not start. The callback looks the
        // map up when it runs, as there may be none by then.
        if (!MapGuides::StartTutor(TutorId::kLevelGroup, 0, unlock_map))
            MapGuides::StartTutor(TutorId::kLevelGroupAgain, 0, unlock_map);
    } else {
        LevelInfo* next = LevelAfterNewGrade(chapter);
        // The level that follows may be null or belong to a group that is still closed, and so
        // have no cell. The selection then stays on the level just celebrated, without the sound.
        if (!levels.GetChapterLevelItem(next)) next = &level;
        levels.Select(next, next != &level);
        levels.ScrollToCell(levels.GetChapterLevelItem(next));
    }
    TeachBooster();
}

// Starts a booster's tutorial if one is due: the level chosen now may bring a new booster.
void LevelSequences::TeachBooster() const {
    ChapterGuard& guard = parts().guard;
    const Callback release = WhileAlive([&guard] { guard.Release(ChapterGuard::kTutor); });
    guard.Release(ChapterGuard::kSequence);
    guard.Hold(ChapterGuard::kTutor);
    // If no tutorial starts, nothing else will run `release`, and the kTutor hold would stay.
    if (!MapGuides::StartBoosterTutor(release)) release();
}

// --- The chests

void LevelSequences::OpenChest(Widget* chest, int animation, const Callback& opened) const {
    // `opened` does not run if this returns early. Hiding the chest below also makes a second tap
    // on it end here.
    if (!view_.IsShown() || !chest || !chest->Visible()) return;
    parts().guard.Hold(ChapterGuard::kSequence);
    parts().level_detail.HideButtons();
    chest->Hide();
    Sounds().PlayEffect(kChestSound);
    PlayOnce(parts().levels.node(), animation, Find(chest, "Image_icon"), WhileOnTab(opened));
}

void LevelSequences::HandleChapterLevelOpen(ChapterInfo& chapter) const {
    constexpr float kUntilDrop = 0.1f;
    // GetProgressLevel is read when this runs, after the group has opened, so it can find one of
    // the new levels.
    const Callback select = WhileOnTab([this, &chapter] {
        parts().levels.Select(chapter.GetProgressLevel(), true);
        parts().levels.ScrollToCell(parts().levels.GetChapterLevelItem(chapter.GetProgressLevel()));
        TeachBooster();
    });
    const Callback drop_in = WhileOnTab([=, this, &chapter] {
        After(kUntilDrop, [=, this, &chapter] { parts().levels.OpenChapterLevelsItem(chapter, select); });
    });
    OpenChest(parts().levels.GetChapterLevelAddItem(), kGroupOpens, [=, &chapter] {
        // Opening the group also marks its reward as paid.
        const Callback open = [&chapter, report = CollectChapterRewardData(chapter)] {
            chapter.OpenChapterLevels();
            report();
        };
        // With a reward, the popup receives both `open` and `drop_in`, and the stage to report was
        // taken before the group opens. Without one, the group opens here and nothing is reported.
        if (const RewardInfo* reward = chapter.GetChapterCurLevelStageReward()) {
            Economy().GetRewardPop(reward, drop_in, RewardSource::kChapter.prop, open);
        } else {
            chapter.OpenChapterLevels();
            drop_in();
        }
    });
}

void LevelSequences::HandleChapterLevelReward(ChapterInfo& chapter) const {
    OpenChest(parts().levels.GetChapterLevelRewardItem(), kRewardOpens, [this, &chapter] {
        view_.ExitChapterInfo([this, &chapter] {
            // The view has been told to exit by now, so what follows is tied to WhileAlive and not
            // to WhileOnTab as on the list.
            Economy().GetChapterCompleteReward(&chapter,
                                               WhileAlive([this, &chapter] { LeadOnAfterReward(chapter); }),
                                               CollectChapterRewardData(chapter));
        });
    });
}

void LevelSequences::LeadOnAfterReward(const ChapterInfo& chapter) const {
    constexpr float kTutorDelay = 0.5f;
    GameMapView* map = Views().GetCurMapView();
    if (map) map->RefreshChapters();  // shows the chapter's new hard level
    const MapInfo* city = CityShown();
    if (view_.CheckChapterUnlockTips() || !city) return;

    const MapInfo* next = city->GetNextMap();
    // A finished city leads on to the next: first by a tutorial, else by the lock panel if that
    // city cannot open yet, else by scrolling the map to its entrance.
    if (city->IsAllKeysGot() && next && !next->is_open) {
        if (MapGuides::StartTutor(TutorId::kNextMap, kTutorDelay)) return;
        if (!next->CanOpen())
            view_.EnterMapLockInfo();
        else if (map)
            map->ScrollToEntrance(true);
    } else if (city->GetCurProgressChapter() != &chapter) {
        // This also serves a city whose keys are all won but whose next city is open already or
        // does not exist. If the rewarded chapter is still the one in progress, nothing happens.
        view_.FindChapterLevelKey(false, false);
    }
}
