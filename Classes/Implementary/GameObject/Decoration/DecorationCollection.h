// The decorations of the selected chapter.
#pragma once

#include "engine/base/Object.h"

class DecorationCollection : public Object {};
