#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GiftList)

void GiftList::SaveDayGotGiftInfo() { NOT_BUILT("the list's records"); }

void GiftList::SaveGifts() { NOT_BUILT("the list's records"); }
