// The clock of a machine's place. The name of its node chooses its colours.
#pragma once

#include "Implementary/GameObject/GameProgressObject.h"

class MachineClock : public GameProgressObject {
public:
    enum class Look { Making, Keeping, Warning, Done };

    explicit MachineClock(Node* holder);
    void SetLook(Look look);
    void SetTurnoverMark();

    void Appear(Callback done = {});
    void Show(bool shown);
    void Stop();  // also hides it; its pending callbacks never run
    void Pause();
    float Share() const;  // how much of its time has run, 0 to 1

private:
    enum { Plain, Cool, Frost, Water } style_ = Plain;
};
