#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"

#include "Core/Built.h"

REGISTER_BUILT(SinglePhotoZillionaireList)
