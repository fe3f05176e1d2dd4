#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"

#include "engine/base/Log.h"

bool LabelInfo::ExistAdStrategy() const {
    NOT_BUILT("growth labels");
    return false;
}
