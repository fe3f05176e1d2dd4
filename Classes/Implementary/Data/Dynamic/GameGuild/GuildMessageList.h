// Guild chat and task messages.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GuildMessageList : public RuntimeList {};
