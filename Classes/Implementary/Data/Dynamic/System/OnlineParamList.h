// One online-parameter question.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class OnlineParamList : public RuntimeList {};
