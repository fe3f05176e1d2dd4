// The player chooses between two saves.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/ViewLogic.h"

struct RecordSnapshot;

class RecordMenuView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // Both saves side by side; each callback belongs to one.
    void EnterRecordMenu(const RecordSnapshot& online, const RecordSnapshot& local, Callback on_online,
                         Callback on_local, int online_type);
    void EnterSureMenu(const RecordSnapshot& online, Callback on_accept, Callback on_refuse);
};
