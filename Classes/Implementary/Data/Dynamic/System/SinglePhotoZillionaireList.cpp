/*
 * Does nothing except register SinglePhotoZillionaireList through REGISTER_BUILT.
 */
#include "Implementary/Data/Dynamic/System/SinglePhotoZillionaireList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SinglePhotoZillionaireList)
