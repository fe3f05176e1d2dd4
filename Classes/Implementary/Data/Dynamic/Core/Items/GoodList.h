// Goods.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GoodList : public RuntimeList {};
