#include "Implementary/Screen/View/WidgetLookup.h"

#include <algorithm>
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
    std::string place = parent->Name();
    for (size_t i = 0; i < step; ++i) place += "/" + std::string(path.begin()[i]);
    Report(place);
}

void WidgetLookup::Report(const std::string& place) {
    if (UserInfo::SharedUserInfo()->is_dev_)
        LogFault("layout: no widget \"%s\" of the kind that its view expects", place.c_str());
}

void WidgetLookup::Bind(Node* parent, std::initializer_list<Field> fields) {
    if (!parent) return;
    for (const auto& [path, set] : fields) {
        Node* node = parent;
        for (size_t at = 0, end; node && at < path.size(); at = end + 1) {
            end = std::min(path.find('/', at), path.size());
            node = node->Child(path.substr(at, end - at));
        }
        if (!set(node)) Report(parent->Name() + "/" + std::string(path));
    }
}
