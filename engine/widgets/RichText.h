// A row of elements, each a node with looks of its own: texts in several colours, pictures between words.
#pragma once

#include "engine/widgets/Widget.h"

class RichElement : public Object {
public:
    RichElement(int tag, Color color, int opacity, Ref<Node> node);
    int Tag() const { return tag_; }
    Node* Shown() const { return node_; }

private:
    int tag_;
    Ref<Node> node_;
};

class RichText : public Widget {
public:
    void Push(Ref<RichElement> element) { Insert(std::move(element), Elements()); }
    void Insert(Ref<RichElement> element, int index);
    void Remove(int index);
    using Node::Remove;
    int Elements() const { return static_cast<int>(elements_.size()); }
    RichElement* Element(int index) const;  // null if there is no such index

    // Places the elements side by side from the left, in the middle of the height. Happens with every change;
    // callers may move the nodes afterwards.
    void LayOutNow();

protected:
    Ref<Node> NewLikeThis() const override { return Make<RichText>(); }

private:
    std::vector<Ref<RichElement>> elements_;
};
