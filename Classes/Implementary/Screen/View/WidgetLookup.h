// Finds the widgets of a layout by the names that lead to them from a parent, "Button_ok/Text_words", and of
// the kind asked for.
//
// Callers needn't test the result: a missing widget is logged by name, and an empty hidden one takes its
// place. A view that lacks one while it is loaded doesn't open.
#pragma once

#include <functional>
#include <initializer_list>
#include <string_view>

#include "engine/scene/Node.h"

class WidgetLookup {
public:
    // An empty `path` means the parent: null if that is of another kind. `check` false: the layout may lack
    // the widget.
    template <class T>
    static T* GetChild(Node* parent, std::string_view path, bool check = true) {
        if (!parent) return nullptr;
        T* found = dynamic_cast<T*>(Walk(parent, path));
        if (found || !check || path.empty()) return found;
        const Ref<T> stand_in = Make<T>();
        Replace(parent, path, stand_in);
        return stand_in.get();
    }

    // Fills a view's fields: Bind(panel, {{"Button_ok", ok_}, {"Image_title/Text_title", title_}}).
    struct Field {
        template <class T>
        Field(std::string_view path, T*& field)
            : path(path),
              set([&field](Node* node) { return (field = dynamic_cast<T*>(node)) != nullptr; }),
              make([]() -> Ref<Node> { return Make<T>(); }) {}
        std::string_view path;
        std::function<bool(Node* node)> set;
        Ref<Node> (*make)();
    };
    static void Bind(Node* parent, std::initializer_list<Field> fields);
    static int Missed() { return missed_; }  // since the start

private:
    static Node* Walk(Node* parent, std::string_view path);
    static void Replace(Node* parent, std::string_view path, const Ref<Node>& stand_in);

    inline static int missed_ = 0;
};

// Short for WidgetLookup::GetChild, also outside views.
template <class T = Node>
T* Find(Node* parent, std::string_view path) {
    return WidgetLookup::GetChild<T>(parent, path);
}
