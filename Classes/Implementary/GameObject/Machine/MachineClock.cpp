/*
 * Shows a place's progress with three pictures taken from a table by style and look. The style is
 * read once from the end of the node's name; SetLook then changes only the column. Appear brings
 * the clock up with an animation, and Stop returns it to a hidden, unpaused state so that it can
 * be used again.
 */
#include "Implementary/GameObject/Machine/MachineClock.h"

#include "Core/Shortcuts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Effects.h"

namespace {

struct Face {
    int back, front, dial;
};
constexpr Face kMaking{20043, 20041, 20042}, kKeeping{20046, 20044, 20045}, kWarning{20049, 20047, 20048},
    kDone{20378, 20378, 20378}, kWater{20359, 20357, 20358};
// By style, then by look.
constexpr Face kLooks[4][4] = {{kMaking, kKeeping, kWarning, kDone},
                               {{20186, 20184, 20185}, kKeeping, kWarning, kDone},
                               {kMaking, {20179, 20177, 20178}, {20182, 20180, 20181}, kDone},
                               {kMaking, kWater, kWater, kDone}};
constexpr int kTurnoverMark = 20155;

}  // namespace

MachineClock::MachineClock(Node* holder) {
    const std::string& name = holder->Name();
    style_ = name.ends_with("_cool")    ? Cool
             : name.ends_with("_Frost") ? Frost
             : name.ends_with("_Water") ? Water
                                        : Plain;
    // Every style starts with these pictures; its own colours come with the first SetLook.
    InitProgressObj(holder, kMaking.dial, kMaking.front, kMaking.back);
    InitObj(holder);
    Show(false);
}

void MachineClock::SetLook(Look look) {
    // Both enums serve as indexes, so their order must match the table. Frost is 2 and Warning is
    // 2, which gives back 20182, front 20180 and dial 20181.
    const Face& pictures = kLooks[style_][static_cast<int>(look)];
    RefreshBg(pictures.back);
    RefreshFg(pictures.front);
    RefreshProgress(pictures.dial);
}

void MachineClock::SetTurnoverMark() {
    RefreshFg(kTurnoverMark);
    ResetTimer();
}

void MachineClock::Appear(Callback done) {
    GameObject::StopAll();
    // An animation that was cut short may leave another scale behind, so it is restored before the
    // new one starts.
    GoInitialScale();
    Show(true);
    Animations().NodeAppear(node(), std::move(done));
}

void MachineClock::Show(bool shown) {
    SetVisible(shown);
    SetTimerVisible(shown);
}

void MachineClock::Stop() {
    StopAll();
    ResumeTimer();  // or a clock stopped during a pause would never run again
    GoInitialScale();
    GoInitialRotate();
    Show(false);
}

void MachineClock::Pause() {
    if (IsTimerVisible()) PauseTimer();
}

// A timer at 25 percent gives 0.25; without a timer the share is 0.
float MachineClock::Share() const { return timer() ? timer()->Percent() / 100 : 0; }
