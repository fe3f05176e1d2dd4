// Avatar heads.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class HeadList : public RuntimeList {};
