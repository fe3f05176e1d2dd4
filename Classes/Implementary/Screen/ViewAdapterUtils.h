// Scales for nodes that are drawn for wide screens.
#pragma once

class Node;

class ViewAdapterUtils {
public:
    // 1 if width / height is at least `widest`. Below that it falls in proportion: to `smallest` for a
    // square, and further for tall nodes.
    static float GetBestScale(const Node* node, float widest, float smallest);
};
