// A grid in which players pick one of their heads or frames. It fills from the top with copies of a hidden
// cell, and has one mark behind the picked cell and one on the corner of the cell in use.
#pragma once

#include <functional>
#include <vector>

class ImageView;
class Node;
class ScrollView;

struct PickGrid {
    // Makes a cell for each id, with the id as its tag. Hides both marks until they are set again.
    void Fill(const std::vector<int>& ids, const std::function<void(int id, ImageView* cell)>& fill) const;
    // Nothing changes for an id without a cell.
    void Select(int id) const;
    void MarkInUse(int id) const;

    int columns = 1;
    float row = 0;  // a row's height; 0: as high as a column is wide
    // Owned by the layout. `selected` and `in_use` are the marks, children of `view`.
    ScrollView* view = nullptr;
    ImageView* model = nullptr;
    Node *selected = nullptr, *in_use = nullptr;
};
