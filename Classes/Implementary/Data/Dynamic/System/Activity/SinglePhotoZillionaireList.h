// The dice-board activity.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SinglePhotoZillionaireList : public RuntimeList {};
