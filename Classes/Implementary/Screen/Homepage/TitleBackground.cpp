#include "Implementary/Screen/Homepage/TitleBackground.h"

#include "engine/base/Log.h"

int ChooseTitleBackground() {
    NOT_BUILT("the backgrounds of parties");
    return 20276;
}
