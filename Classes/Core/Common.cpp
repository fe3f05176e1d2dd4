#include "Core/Common.h"

#include "Shared/Tools/ActionCollection.h"

ActionCollection* Common::SharedActionCollection() { return ActionCollection::SharedActionCollection(); }
