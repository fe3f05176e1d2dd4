// Finds the widgets of a layout by the names that its author gave them: direct children only, of the kind
// asked for. A missing one is none; in developer mode it is reported by name.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/scene/Node.h"

class WidgetLookup {
public:
    template <class T>
    static T* GetChild(Node* parent, std::string_view name, bool check = true) {
        return As<T>(parent, {name}, check);
    }
    template <class T>
    static T* GetChild2(Node* parent, std::string_view name1, std::string_view name2, bool check = true) {
        return As<T>(parent, {name1, name2}, check);
    }
    template <class T>
    static T* GetChild3(Node* parent, std::string_view name1, std::string_view name2, std::string_view name3,
                        bool check = true) {
        return As<T>(parent, {name1, name2, name3}, check);
    }
    template <class T>
    static T* GetChild4(Node* parent, std::string_view name1, std::string_view name2, std::string_view name3,
                        std::string_view name4, bool check = true) {
        return As<T>(parent, {name1, name2, name3, name4}, check);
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
    using Path = std::initializer_list<std::string_view>;

    template <class T>
    static T* As(Node* parent, Path path, bool check) {
        if (!parent) return nullptr;
        Node* node = Walk(parent, path, check);
        T* found = dynamic_cast<T*>(node);
        if (node && !found && check) Report(parent, path, path.size());
        return found;
    }
    static Node* Walk(Node* parent, Path path, bool check);
    static void Report(Node* parent, Path path, size_t step);
    static void Report(const std::string& place);
};
