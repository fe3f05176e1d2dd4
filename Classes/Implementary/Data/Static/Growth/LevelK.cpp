/*
 * Gives 0 for each of the four level coefficients, whatever the two arguments are, and passes
 * "growth levels" to NOT_BUILT each time.
 */
#include "Implementary/Data/Static/Growth/LevelK.h"

#include "engine/base/Log.h"

int LevelK::objective_value(int first, int second) const {
    NOT_BUILT("growth levels");
    return 0;
}

int LevelK::limit_value(int first, int second) const {
    NOT_BUILT("growth levels");
    return 0;
}

int LevelK::waitingtime_value(int first, int second) const {
    NOT_BUILT("growth levels");
    return 0;
}

int LevelK::appeartime_value(int first, int second) const {
    NOT_BUILT("growth levels");
    return 0;
}
