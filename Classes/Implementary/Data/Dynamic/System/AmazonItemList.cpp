/*
 * Registers the Amazon item list; its save call only invokes NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/AmazonItemList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AmazonItemList)

void AmazonItemList::SaveAmazonItemsInfo() { NOT_BUILT("the list's records"); }
