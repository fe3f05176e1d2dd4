#include "Implementary/Screen/View/WidgetLookup.h"

#include <string>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/base/Log.h"

Node* WidgetLookup::Walk(Node* parent, Path path, bool check) {
    Node* node = parent;
    size_t step = 0;
    for (std::string_view name : path) {
        ++step;
        node = node->Child(name);
        if (node) continue;
        if (check) Report(parent, path, step);
        return nullptr;
    }
    return node;
}

void WidgetLookup::Report(Node* parent, Path path, size_t step) {
    if (!UserInfo::SharedUserInfo()->is_dev_) return;
    std::string place = parent->Name();
    for (size_t i = 0; i < step; ++i) place += "/" + std::string(path.begin()[i]);
    LogFault("layout: no widget \"%s\" of the kind that its view expects", place.c_str());
}
