// Endless state of single parties.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SingleEndlessList : public RuntimeList {};
