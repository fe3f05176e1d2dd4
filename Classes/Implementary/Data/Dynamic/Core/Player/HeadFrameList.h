// Avatar head frames.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class HeadFrameList : public RuntimeList {};
