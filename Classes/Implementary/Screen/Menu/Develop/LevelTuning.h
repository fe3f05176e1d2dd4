// Starts a level for a developer, on the chapter screen: they choose its grade, and how much harder or easier
// it is than its table says. Also passes or resets levels of the chapter without playing.
#pragma once

#include <functional>

class ChapterInfo;
class LevelInfo;
class LevelK;
class ListView;
class Widget;

class LevelTuning {
public:
    explicit LevelTuning(Widget* panel);

    void Enter();  // for the level that the runtime has selected
    void Hide();

private:
    struct Quantity;
    static const Quantity kQuantities[];

    void BindChapterActions();
    void SelectGrade(int grade);
    void ListLevelKs();
    void PaintLevelKs(int chosen) const;
    void Take(const LevelK& k);
    void Show(const Quantity& quantity, int value, bool places_slider);
    void ShowFigures() const;
    void Play();

    const LevelInfo& Level() const;
    int AtLeast(const Quantity& quantity) const;
    int AtMost(const Quantity& quantity) const;

    Widget* panel_;  // owned by the layout
    ListView* rows_;
    int grade_ = 1;
};
