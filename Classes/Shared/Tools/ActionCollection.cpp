#include "Shared/Tools/ActionCollection.h"

#include <memory>

namespace {
std::unique_ptr<ActionCollection> s_instance;
}

ActionCollection* ActionCollection::SharedActionCollection() {
    if (!s_instance) s_instance = std::make_unique<ActionCollection>();
    return s_instance.get();
}

void ActionCollection::PurgeActionCollection() { s_instance.reset(); }
