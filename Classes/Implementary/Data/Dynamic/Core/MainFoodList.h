// Main foods (dishes).
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MainFoodList : public RuntimeList {};
