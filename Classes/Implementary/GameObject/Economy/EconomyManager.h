// Spends and grants currencies and items, delivers purchases, pays rewards.
#pragma once

#include "engine/base/Object.h"

class EconomyManager : public Object {};
