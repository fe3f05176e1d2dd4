// Stands in for views that aren't built yet. Whoever builds one moves its doors there.
#include "Implementary/Screen/Doors.h"

#include "engine/base/Log.h"

bool OpenPartyResult(bool) {
    NOT_BUILT(
        "the results of ExtraPartyGameView, SinglePartyGameView, MultiplePartyGameView, BranchPartyGameView");
    return false;
}
