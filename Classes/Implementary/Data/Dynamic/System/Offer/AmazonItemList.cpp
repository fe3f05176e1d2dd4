#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AmazonItemList)

void AmazonItemList::SaveAmazonItemsInfo() { NOT_BUILT("the list's records"); }
