#include "Implementary/Screen/View/WidgetLookup.h"

#include <algorithm>
#include <string>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/base/Log.h"

Node* WidgetLookup::Walk(Node* parent, std::string_view path) {
    Node* node = parent;
    for (size_t at = 0, end; node && at < path.size(); at = end + 1) {
        end = std::min(path.find('/', at), path.size());
        node = node->Child(path.substr(at, end - at));
    }
    return node;
}

void WidgetLookup::Report(const Node& parent, std::string_view path) {
    if (UserInfo::SharedUserInfo()->is_dev_)
        LogFault("layout: no widget \"%s/%s\" of the kind that its view expects", parent.Name().c_str(),
                 std::string(path).c_str());
}

void WidgetLookup::Bind(Node* parent, std::initializer_list<Field> fields) {
    if (!parent) return;
    for (const auto& [path, set] : fields)
        if (!set(Walk(parent, path))) Report(*parent, path);
}
