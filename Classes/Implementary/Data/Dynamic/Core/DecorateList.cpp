/*
 * Registers DecorateList and answers for a chapter's decorations with a count of 0 and a null
 * entry. The vector for GetChapterDecorations keeps whatever it held.
 */
#include "Implementary/Data/Dynamic/Core/DecorateList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DecorateList)

void DecorateList::ReadDecorationInfo() { NOT_BUILT("decorations"); }

int DecorateList::GetChapterDecorationsNum(int chapter) const {
    NOT_BUILT("decorations");
    return 0;
}

DecorateInfo* DecorateList::GetChapterDecorate(int chapter, int index) const {
    NOT_BUILT("decorations");
    return nullptr;
}

void DecorateList::GetChapterDecorations(int chapter, std::vector<DecorateInfo*>& out) const {
    NOT_BUILT("decorations");
}
