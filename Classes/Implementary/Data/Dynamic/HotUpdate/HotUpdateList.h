// Hot-update items.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class HotUpdateList : public RuntimeList {};
