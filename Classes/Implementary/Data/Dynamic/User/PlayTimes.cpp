#include "Implementary/Data/Dynamic/User/PlayTimes.h"

#include "engine/base/Log.h"

void PlayTimes::GameBegin() { NOT_BUILT("PlayTimes"); }

void PlayTimes::GameEnd() { NOT_BUILT("PlayTimes"); }

void PlayTimes::UpdateGameStartTime() { NOT_BUILT("PlayTimes"); }

void PlayTimes::UpdateGameEnterBackgroundTime() { NOT_BUILT("PlayTimes"); }

int PlayTimes::GetGamePlayingHour() const {
    NOT_BUILT("PlayTimes");
    return {};
}

bool PlayTimes::IsTimeToSharePhoto() const {
    NOT_BUILT("PlayTimes");
    return false;
}

void PlayTimes::ResetSharePhototTime() { NOT_BUILT("PlayTimes"); }

void PlayTimes::StartCurStayTime() { NOT_BUILT("PlayTimes"); }

bool PlayTimes::EndCurStayTime() {
    NOT_BUILT("PlayTimes");
    return false;
}

void PlayTimes::ResetCurStayTime() { NOT_BUILT("PlayTimes"); }
