#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"

#include "engine/base/Log.h"

int SampleInfo::GetCurLabelFeatureParmIndex() const {
    NOT_BUILT("growth samples");
    return -1;
}
