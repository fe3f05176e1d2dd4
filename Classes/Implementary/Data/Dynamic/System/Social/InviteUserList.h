// Invited users.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class InviteUserList : public RuntimeList {};
