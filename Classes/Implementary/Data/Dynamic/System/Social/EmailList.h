// The last read local mail.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class EmailList : public RuntimeList {};
