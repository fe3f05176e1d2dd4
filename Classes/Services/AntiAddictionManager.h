// The play-time and spending limits of minors.
#pragma once

#include "engine/base/Object.h"

class AntiAddictionManager : public Object {
public:
    void InitAntiAddictionManager();
    bool LoggedInSuccessfulWithChild() const;
    bool IsEnableAntiAddiction() const;
};
