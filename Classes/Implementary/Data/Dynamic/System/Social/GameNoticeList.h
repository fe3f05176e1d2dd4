// Game notices.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GameNoticeList : public RuntimeList {};
