// Growth samples.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SampleList : public RuntimeList {};
