/*
 * Answers for one decoration with fixed values: level and id are 0 and the flags are false, after
 * each method has passed "decorations" to NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/Core/DecorateInfo.h"

#include "engine/base/Log.h"

int DecorateInfo::level() const {
    NOT_BUILT("decorations");
    return 0;
}

bool DecorateInfo::IsLevelMax() const {
    NOT_BUILT("decorations");
    return false;
}

bool DecorateInfo::IsPassConditionLevel() const {
    NOT_BUILT("decorations");
    return false;
}

bool DecorateInfo::CanLevelUp() const {
    NOT_BUILT("decorations");
    return false;
}

int DecorateInfo::id() const {
    NOT_BUILT("decorations");
    return 0;
}
