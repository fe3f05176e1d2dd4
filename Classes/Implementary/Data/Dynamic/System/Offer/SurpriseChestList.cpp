#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(SurpriseChestList)

void SurpriseChestList::SaveSurpriseChestList() { NOT_BUILT("the list's records"); }
