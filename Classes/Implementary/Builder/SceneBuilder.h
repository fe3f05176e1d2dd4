// Makes every view from its id, and knows what each screen shows.
#pragma once

#include "engine/base/Object.h"

class SceneBuilder : public Object {};
