// The overlay above all menus: forced tips with a hole in a dark mask, a pointing hand, short remarks in
// bubbles, the sparkles of a click, and the rewards that fly. It holds no tutorial of its own.
//
// While a tip shows or a tutorial runs, it takes every touch and the back key. Points are on the screen.
#pragma once

#include <array>

#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/Menu/Tutor/Tip.h"
#include "Implementary/Screen/ViewLogic.h"

class Armature;
class ClipNode;
class Particles;
class Skeleton;

class TutorView final : public ViewLogic, public RewardFlights {
public:
    using ViewLogic::ViewLogic;
    using OnAnswer = std::function<void(TipAnswer)>;

    // --- Forced tips. A tip is answered once, and stays until it is ended or another takes its place. The
    // widget in a tip's hole never gets the touch.
    void StartForceTips(TutorTip tip, OnAnswer on_answer);
    // Ends by itself. Shows nothing while another tip shows; `done` runs after `secs` either way.
    void AutoForceTips(TutorTip tip, float secs, Callback done = {});
    void EndForceTips();
    void HideForceTips();  // until ShowForceTips, or the next tip
    void ShowForceTips();
    const TutorTip* tip() const { return tip_ ? &*tip_ : nullptr; }
    std::optional<Vec2> GetWantedTouch() const;  // empty while no touch would answer
    void RefreshGuard();                         // call it when a tutorial has begun or ended

    // --- A hand that blocks nothing, and gives way to forced tips. From here on: TutorViewHints.cpp.
    // False: a forced tip or another hand shows.
    bool AutoHandTips(Vec2 point, float secs, bool clear_on_play);
    void StartHandTips(Vec2 point);
    void MoveHandTips(Vec2 point);
    void EndHandTips();
    void EndHandTipsOnPlay();  // not if AutoHandTips got `clear_on_play` false
    bool IsHandShown() const;

    // --- Bubbles stack, four at most, and fade by themselves. They stand at the bottom, or at the top where
    // buttons are below.
    void RefreshFunctionTips(const std::string& text, bool at_top = false);
    void RefreshFunctionTips(EStringId text, bool at_top = false);
    void ResetFunctionTips();

    void TriggerClickEffect(Vec2 point, Callback then);

    void InitView(Node* root) override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Close() override { ResetFunctionTips(); }
    void Tick(float dt) override;
    bool CloseAllUI() override { return false; }
    bool OnBackKeyPressed() override;

private:
    struct Opening {
        Ref<Node> cut;  // in the mask's stencil
        Node* frame = nullptr;
        std::optional<Rect> box;
    };

    void CutHoles();
    void FollowTargets(bool moves_board);
    void ShowBoard();
    void PlaceBoard();
    void Touch(Vec2 point);
    void ShowHand(Vec2 point);
    void HideHand();

    // Owned by the layout.
    Widget *tips_ = nullptr, *touch_ = nullptr, *board_ = nullptr, *bubble_ = nullptr;
    ClipNode* mask_ = nullptr;
    Text* text_ = nullptr;
    Skeleton* cook_ = nullptr;
    Node *hand_ = nullptr, *bubbles_ = nullptr;
    Particles* click_ = nullptr;
    Vec2 board_home_;

    std::optional<TutorTip> tip_;
    OnAnswer on_answer_;
    std::array<Opening, 2> openings_;
    int tips_shown_ = 0;
    float tip_secs_ = 0;
    int touches_ = 0;
    float last_touch_ = 0;  // tip_secs_ at that touch
    bool clears_on_play_ = true;
};
