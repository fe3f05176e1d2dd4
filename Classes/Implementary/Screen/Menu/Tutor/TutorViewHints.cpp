// The hand, bubbles and sparkles, which TutorView shows without stopping the player.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/render/Particles.h"
#include "engine/scene/Action.h"

// --- The hand

void TutorView::ShowHand(Vec2 point) {
    MoveHandTips(point);
    // FollowTargets comes here on every tick, so a hand that already shows is only moved; its fade
    // must not start again.
    if (hand_->Visible()) return;
    hand_->Show({1, 1}, 0);
    hand_->Run(FadeIn(0.6f));
}

void TutorView::HideHand() {
    hand_->StopAllActions();
    hand_->Hide();
    // Back to the default for the next hand. AutoHandTips therefore stores its own choice only
    // after the hand is up.
    clears_on_play_ = true;
}

bool TutorView::IsHandShown() const { return hand_->Visible(); }

void TutorView::MoveHandTips(Vec2 point) { hand_->SetPosition(hand_->Parent()->FromWorld(point)); }

void TutorView::StartHandTips(Vec2 point) {
    if (!tip_) ShowHand(point);
}

bool TutorView::AutoHandTips(Vec2 point, float secs, bool clear_on_play) {
    if (tip_ || IsHandShown() || IsLeaving()) return false;
    ShowHand(point);
    clears_on_play_ = clear_on_play;
    DelayTimeFunc(
        secs, [this] { EndHandTips(); }, hand_);
    return true;
}

void TutorView::EndHandTips() {
    // While a forced tip exists the hand is its own, so a hint's timer that runs out late can't
    // take it away.
    if (!tip_) HideHand();
}

void TutorView::EndHandTipsOnPlay() {
    if (clears_on_play_) EndHandTips();
}

// --- Bubbles

void TutorView::RefreshFunctionTips(EStringId text, bool at_top) {
    RefreshFunctionTips(Texts().str(text), at_top);
}

void TutorView::RefreshFunctionTips(const std::string& text, bool at_top) {
    constexpr size_t kMost = 4;
    // Taken before the oldest bubble is removed and the new one added, as it decides whether the
    // new one starts invisible or at full opacity.
    const bool is_first = bubbles_->Children().empty();
    if (bubbles_->Children().size() >= kMost) bubbles_->Children().front()->Remove();

    const Ref<Node> bubble = bubble_->Clone();
    bubble->SetName("Image_function_tip");
    SetTextWith9SpirteParent(bubble->ChildAs<Text>("Text_context"), text,
                             {.scale = {1.15f, 1.5f}, .max = {640, 0}, .min = {180, 0}});
    // Moves the older bubbles up by the new one's height, before it joins them and would be moved
    // too.
    for (const Ref<Node>& older : bubbles_->Children()) older->SetY(older->Position().y + bubble->Size().y);
    bubbles_->AddChild(bubble);
    if (at_top) bubble->SetY(editor_root()->Size().y - 2 * bubbles_->Parent()->Position().y);
    bubble->Show({1, 1}, is_first ? 0 : 255);
    // A bubble lives for 0.25 + 2 + 0.5 = 2.75 s and then removes itself, which also makes room in
    // the count of four.
    bubble->Run(Sequence({FadeIn(0.25f), Wait(2), FadeOut(0.5f), RemoveSelf()}));
}

void TutorView::ResetFunctionTips() { bubbles_->RemoveAllChildren(); }

// --- Sparkles

void TutorView::TriggerClickEffect(Vec2 point, Callback then) {
    click_->SetPosition(click_->Parent()->FromWorld(point));
    click_->Show();
    click_->Restart();
    DelayTimeFunc(0.1f, [then = std::move(then)] { Run(then); });
}
