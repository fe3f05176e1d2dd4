#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace {

bool IsLimited(int tutor) {
    NOT_BUILT("TutorManager::IsTutorLimitProp(tutor)");
    return true;
}

bool StartUseTutor(int tutor, const Callback& done) {
    NOT_BUILT("TutorManager::CheckTutorProp(tutor, no step callbacks, done, 1.0, true)");
    return false;
}

}  // namespace

bool MapGuides::StartTutor(int tutor, float delay, const Callback& done, bool allow_outside) {
    return Tutors().CheckTutor(tutor, {.on_end = done, .delay = delay, .allow_outside = allow_outside});
}

bool MapGuides::StartBoosterTutor(const Callback& done) {
    NOT_BUILT("TutorManager::CheckPropTutor(done)");
    return false;
}

int MapGuides::RepeatBoosterTutor(const Callback& done) {
    constexpr struct {
        int tutor, booster;
    } kLessons[] = {{TutorId::kDoubleIncomeUse, BoosterId::kDoubleIncome},
                    {TutorId::kNoBurnUse, BoosterId::kNoBurn},
                    {TutorId::kInstantCookUse, BoosterId::kInstantCook},
                    {TutorId::kSlowComboUse, BoosterId::kSlowCombo},
                    {TutorId::kAutoServeUse, BoosterId::kAutoServe}};
    for (const auto& lesson : kLessons) {
        if (IsLimited(lesson.tutor)) continue;
        // Only one that counts as new starts. If it doesn't start after all, it stays passed.
        const std::vector<int> passed = User().pass_tutor_ids_;
        User().ResetTutor(lesson.tutor);
        if (StartUseTutor(lesson.tutor, done)) return lesson.booster;
        User().pass_tutor_ids_ = passed;
        break;
    }
    return 0;
}

void MapGuides::PointAt(const Node* target, int direction) {
    NOT_BUILT("TutorView::AutoHandTips(MiddleOf(target), hand 1, direction, 1.0, false, false, false, true)");
}

void MapGuides::ShowClick(Node* button, const Callback& then) {
    NOT_BUILT("TutorView::TriggerClickEffect(MiddleOf(button), then)");
    ViewDelays::DelayTimeFunc(0.1f, then);
}
