/*
 * Registers SurpriseChestList; its save method consists of a NOT_BUILT marker alone.
 */
#include "Implementary/Data/Dynamic/System/SurpriseChestList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(SurpriseChestList)

void SurpriseChestList::SaveSurpriseChestList() { NOT_BUILT("the list's records"); }
