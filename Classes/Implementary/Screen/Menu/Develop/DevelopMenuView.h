// The developer menu: a button that floats over the map, and behind it one long page of switches, lists,
// sub-menus and buttons that reach any state of the game. Only developer mode has it.
//
// What the page offers stands in tables: DevSwitches, DevEntries, DevButtons and DevInputs. A new entry takes
// a line in one of them, and a widget of the same name in the layout.
#pragma once

#include <memory>

#include "Implementary/Screen/Menu/Develop/DevInputs.h"
#include "Implementary/Screen/PopupView.h"
#include "engine/widgets/Widget.h"

class LevelTuning;
class ScrollView;

class DevelopMenuView final : public PopupView {
public:
    explicit DevelopMenuView(EViewId id);
    ~DevelopMenuView() override;

    // --- The page
    void EnterDevMenu();
    void ExitDevMenu();  // call it also before another menu opens, which the page would cover
    void RefreshDevMenu();
    ScrollView* page() const { return page_; }
    Widget* button() const { return button_; }

    // --- Boxes over the page
    void EnterInput(DevInput input);
    void ExitInput(DevInput input) { HidePopup({}, DevInputs::PanelOf(input)); }
    void EnterDayWorks();
    void ExitDayWorks() { HidePopup({}, day_works_); }
    void StartLevel();               // asks which grade to play and how hard, in place of the ordinary start
    void ShowWorkSteps(bool shown);  // buttons that bring all chapter works to one step

    void InitView(Node* root) override;
    void RefreshData() override;
    void Open() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    bool IsCurUIShow() override;
    void ShowBtnsUI() override;
    void HideBtnsUI() override;

private:
    void PlaceButton(Vec2 place);
    void DragButton(TouchPhase phase);

    Id day_works_ = 0;
    Widget* button_ = nullptr;
    Node* work_steps_ = nullptr;
    ScrollView* page_ = nullptr;
    std::unique_ptr<LevelTuning> tuning_;
    Vec2 finger_to_button_;
};
