// In-game messages.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MsgList : public RuntimeList {};
