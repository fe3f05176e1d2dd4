/*
 * Starts tutorials through the tutorial manager and draws hints through the tutorial overlay. The
 * starters hand the caller's callback on as the tutorial's end, while the hint functions cope with
 * a missing overlay. Nothing is stored here, but RepeatBoosterTutor edits the player's list of
 * passed tutorials.
 */
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/View/Placing.h"
#include "engine/scene/Node.h"

bool MapGuides::StartTutor(int tutor, float delay, const Callback& done, bool allow_outside) {
    return Tutors().CheckTutor(tutor, {.on_end = done, .delay = delay, .allow_outside = allow_outside});
}

bool MapGuides::StartBoosterTutor(const Callback& done) { return Tutors().CheckPropTutor(done); }

int MapGuides::RepeatBoosterTutor(const Callback& done) {
    const LevelInfo* level = Runtime().GetEnterLevelInfo();
    // Without an entered level there is no wish to read, and the number is 0.
    const int helpful = level ? level->GetWishProp(level->next_progress()).id : 0;
    for (const auto& lesson : TutorSteps::AllBoosterLessons()) {
        if (lesson.booster != helpful || TutorManager::IsTutorLimitProp(lesson.use)) continue;
        // A tutorial that was passed can't start. If this one doesn't start after all, it counts as passed
        // again.
        const std::vector<int> passed = User().pass_tutor_ids_;
        User().ResetTutor(lesson.use);
        if (Tutors().CheckTutorProp(lesson.use, {.on_end = done, .delay = 1, .allow_outside = true}))
            return lesson.booster;
        // Puts back the copy taken before the reset, so a refused start leaves the player's list
        // as it was. The loop then ends: only the first lesson that fits is tried.
        User().pass_tutor_ids_ = passed;
        break;
    }
    return 0;
}

void MapGuides::PointAt(const Node* target) {
    if (TutorView* overlay = Views().GetTutorView()) overlay->AutoHandTips(MiddleOf(target), 1, true);
}

void MapGuides::ShowClick(Node* button, const Callback& then) {
    TutorView* overlay = Views().GetTutorView();
    // Without the overlay nothing would call `then` later, so it runs here at once.
    overlay ? overlay->TriggerClickEffect(MiddleOf(button), then) : Run(then);
}
