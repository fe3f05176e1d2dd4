// Mini escape stages.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MiniEscapeList : public RuntimeList {};
