// Finds the widgets of a layout by the names that lead to them from a parent, "Button_ok/Text_words", and of
// the kind asked for. A missing one is none; in developer mode it is reported by name.
#pragma once

#include <functional>
#include <initializer_list>
#include <string_view>

#include "engine/scene/Node.h"

class WidgetLookup {
public:
    // `check` false: the layout may lack it.
    template <class T>
    static T* GetChild(Node* parent, std::string_view path, bool check = true) {
        if (!parent) return nullptr;
        T* found = dynamic_cast<T*>(Walk(parent, path));
        if (!found && check) Report(*parent, path);
        return found;
    }

    // Fills a view's fields: Bind(panel, {{"Button_ok", ok_}, {"Image_title/Text_title", title_}}).
    struct Field {
        template <class T>
        Field(std::string_view path, T*& field)
            : path(path), set([&field](Node* node) { return (field = dynamic_cast<T*>(node)) != nullptr; }) {}
        std::string_view path;
        std::function<bool(Node* node)> set;
    };
    static void Bind(Node* parent, std::initializer_list<Field> fields);

private:
    static Node* Walk(Node* parent, std::string_view path);
    static void Report(const Node& parent, std::string_view path);
};

// The short way, also outside views.
template <class T = Node>
T* Find(Node* parent, std::string_view path) {
    return WidgetLookup::GetChild<T>(parent, path);
}
