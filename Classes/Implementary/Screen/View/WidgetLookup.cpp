#include "Implementary/Screen/View/WidgetLookup.h"

#include <algorithm>
#include <string>

#include "engine/base/Log.h"
#include "engine/layout/Layout.h"

Node* WidgetLookup::Walk(Node* parent, std::string_view path) {
    Node* node = parent;
    for (size_t at = 0, end; node && at < path.size(); at = end + 1) {
        end = std::min(path.find('/', at), path.size());
        node = node->Child(path.substr(at, end - at));
    }
    return node;
}

void WidgetLookup::Bind(Node* parent, std::initializer_list<Field> fields) {
    if (!parent) return;
    for (const Field& field : fields) {
        if (field.set(Walk(parent, field.path))) continue;
        const Ref<Node> stand_in = field.make();
        Replace(parent, field.path, stand_in);
        field.set(stand_in);
    }
}

// Puts `stand_in` where the next search finds it.
void WidgetLookup::Replace(Node* parent, std::string_view path, const Ref<Node>& stand_in) {
    ++missed_;
    const std::string file = LayoutFileOf(parent);
    LogFault("%s: no widget \"%s/%s\" of the kind that its view expects",
             file.empty() ? "layout" : file.c_str(), parent->Name().c_str(), std::string(path).c_str());
    for (size_t at = 0, end; at < path.size(); at = end + 1) {
        end = std::min(path.find('/', at), path.size());
        const std::string name(path.substr(at, end - at));
        const bool is_last = end == path.size();
        Node* there = parent->Child(name);
        if (there && is_last) there->SetName({});  // of another kind: the search must not find it
        if (!there || is_last) {
            const Ref<Node> child = is_last ? stand_in : Make<Node>();
            child->Hide();
            parent->AddChild(child, Node::kOwnOrder, name);
            there = child.get();
        }
        parent = there;
    }
}
