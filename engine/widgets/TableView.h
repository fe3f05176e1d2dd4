// A long list of which only the cells in view exist. Cells that scroll out of view are reused.
#pragma once

#include "engine/widgets/ScrollView.h"

class TableCell : public Widget {
public:
    TableCell();
    int Index() const { return index_; }  // -1 while the table doesn't show the cell

private:
    friend class TableView;
    int index_ = -1;
};

class TableView;

// What a table shows. Must live as long as the table.
class CellSource {
public:
    virtual ~CellSource() = default;
    virtual int Cells(TableView* table) = 0;
    virtual Vec2 CellSize(TableView* table, int index) = 0;
    // Returns a cell with its content: one from `table->FreeCell()`, or a new one if that returns null.
    virtual Ref<TableCell> CellAt(TableView* table, int index) = 0;
    virtual void CellTouched(TableView* table, TableCell* cell) {}
};

class TableView : public ScrollView {
public:
    explicit TableView(CellSource* source = nullptr) : source_(source) {}
    void SetSource(CellSource* source) { source_ = source; }

    void Reload();  // asks the source for everything again; stays scrolled as far as the new length allows
    Ref<TableCell> FreeCell();
    TableCell* Cell(int index) const;  // null when out of view

    void OnTouch(const Touch& touch, TouchPhase phase) override;

protected:
    // A copy has no source: it shows only the cells that are in view now.
    Ref<Node> NewLikeThis() const override { return Make<TableView>(); }
    void OnMoved() override { ShowCellsInView(); }
    void OnSizeChanged(Vec2 old_size) override;

private:
    void ShowCellsInView();
    Rect BoxOf(int index) const;

    CellSource* source_;
    std::vector<float> starts_;  // of the cells along the table, and the end of the last one
    std::vector<Ref<TableCell>> shown_, free_;
    bool loaded_ = false, busy_ = false;
};
