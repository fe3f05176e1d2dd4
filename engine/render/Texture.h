// Memory of the graphics card that holds one or many pictures.
#pragma once

#include "engine/base/Object.h"

class Texture : public Object {};
