// Scales for nodes that are drawn for wide screens.
#pragma once

class Node;

class ViewAdapterUtils {
public:
    // 1 from `widest` (width by height) on, `smallest` for a square, a straight line in between and below.
    static float GetBestScale(const Node* node, float widest, float smallest);
};
