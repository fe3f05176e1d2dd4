// Level props.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PropList : public RuntimeList {};
