#include "Implementary/Data/Dynamic/System/AmazonItemList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(AmazonItemList)
