#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(SocialSharedItemList)

bool SocialSharedItemList::IsShowFailShare() const {
    NOT_BUILT("shares");
    return false;
}

bool SocialSharedItemList::IsShowTimeLevelShare() const {
    NOT_BUILT("shares");
    return false;
}

bool SocialSharedItemList::TakeTimeLevelMarks() {
    NOT_BUILT("shares");
    return false;
}
