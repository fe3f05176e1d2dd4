// A new player's map. Tutorials are switched on once the player is there.
#pragma once

#include <algorithm>
#include "host/player/Hand.h"
#include "tests/game/Screen/Map/InTheCity.h"

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/Tutorials.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/input/Touches.h"
#include "engine/run/Session.h"

// Fixture for tests that play through tutorials on the map. A test usually narrows the open
// tutorials with PassAllBut, waits with UntilTip and answers with Tap.
class Taught : public InTheCity {
protected:
    void SetUp() override {
        InTheCity::SetUp();
        // Both switches are cleared, the user's own and the static one in TutorManager, after the
        // base class has brought the player to the map.
        User().is_close_tutors_ = TutorManager::is_switched_off = false;
    }

    // Fulfils the ids from 1 up to and including kChefRoad3, except those listed. kNextMap stays
    // open even when it isn't listed.
    static void PassAllBut(std::initializer_list<int> tutors) {
        for (int tutor = 1; tutor <= TutorId::kChefRoad3; ++tutor)
            if (std::ranges::count(tutors, tutor) == 0 && tutor != TutorId::kNextMap)
                User().FulfilTutor(tutor);
    }
    static TutorView& Overlay() { return *Views().GetTutorView(); }

    void Tap(Vec2 point) { Session(*runner).Stroke(point, point, Hand::kPressSecs); }
    bool Until(const std::function<bool()>& is_true, float secs = 30) {
        // The condition is checked before each frame, so nothing runs if it already holds. The
        // default of 30 s allows 1800 frames.
        for (int frame = 0; frame < secs * 60 && !is_true(); ++frame) runner->Frame();
        return is_true();
    }
    bool UntilTip() {
        return Until([] { return Hand::TapOfTutorial().has_value(); });
    }
    // True if the next start would know that the tutorial was finished.
    static bool IsStored(int tutor) {
        // A new object reads the ids back from storage, so a tutorial passed just in memory
        // doesn't count.
        Tutorials stored;
        stored.ReadPassTutorIds();
        return stored.IsPassTutor(tutor);
    }
};
