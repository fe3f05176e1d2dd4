// Decides which menus, offers and notices of the events open.
#pragma once

#include "engine/base/Object.h"

class ActivityManager : public Object {};
