// Resources of the test's own, in place of the game's.
#pragma once

#include "engine/base/Files.h"
#include "tests/TempFolder.h"

class TempRoot : public TempFolder {
public:
    TempRoot() { Files::Get().SetRoot(Path()); }
    ~TempRoot() { Files::Get().SetRoot(old_); }

private:
    const std::string old_ = Files::Get().Root();
};
