/*
 * Runs the forced tip from its start to its answer. StartForceTips stores the tip and its
 * callback, cuts the openings and places the board; from then on Tick calls FollowTargets, which
 * measures the holes again and keeps openings, frames, board and hand on them. A touch on the
 * panel goes to Touch, which judges it against the first opening and gives the callback a single
 * answer. tip_secs_ is the clock behind all this: it scales the opening, holds hand and answers
 * back until the opening is complete, and times repeated touches. It stands still while the tip is
 * hidden.
 */
#include "Implementary/Screen/Menu/Tutor/TutorView.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/animation/Skeleton.h"
#include "engine/render/Effects.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/scene/Ease.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(TutorView)

namespace {

constexpr float kOpeningSecs = 0.25f, kSecsUntilSkip = 2.8f, kSecsToNextTouch = 0.3f;
constexpr EAudioId kOpenSound = 14, kHitSound = 15;

// Centres the node on the box, scaled to `share` of it.
void Cover(Node* node, Rect box, float share) {
    // Each axis is scaled by itself, so the node is stretched to the box: 100x50 on a 200x200 box
    // with share 1.16 gets the scale 2.32, 4.64. A node without a size keeps its scale, as the
    // division would fail.
    const Vec2 own = node->Size();
    node->SetAnchor({0.5f, 0.5f});
    node->SetPosition(box.Middle());
    if (own.x > 0 && own.y > 0) node->SetScale(Vec2{box.w / own.x, box.h / own.y} * share);
}

}  // namespace

void TutorView::InitView(Node* root) {
    BindFlights(root);
    Bind(root, {{"Panel_tips", tips_},
                {"Panel_tips/Clip_mask", mask_},
                {"Panel_tips/Image_frame", openings_[0].frame},
                {"Panel_tips/Image_frame_add", openings_[1].frame},
                {"Panel_tips/Panel_tips_info", board_},
                {"Panel_tips/Panel_tips_info/Image_tips_bg/Text_tips", text_},
                {"Panel_tips/Panel_tips_info/Skeleton_npc", cook_},
                {"Node_hand", hand_},
                {"Panel_touch", touch_},
                {"Node_function_tips/Node_tips", bubbles_},
                {"Node_function_tips/Image_tips_template", bubble_},
                {"effect_click", click_}});
    // Read before PlaceBoard first moves the board, since each later layout starts from this
    // position.
    board_home_ = board_->Position();
    touch_->SetTouchHandler([this](Widget* panel, TouchPhase phase) {
        if (phase == TouchPhase::Began) Touch(panel->CurrentTouch().start);
        if (phase == TouchPhase::Cancelled) touches_ = 0;
    });
}

void TutorView::RefreshData() {
    // The forced tip has to go first: EndHandTips does nothing while tip_ is set.
    EndForceTips();
    EndHandTips();
    ResetFunctionTips();
    click_->Hide();
}

void TutorView::RefreshGuard() { touch_->SetVisible(tips_->Visible() || Tutors().GuardsScreen()); }

bool TutorView::OnBackKeyPressed() { return touch_->Visible(); }

// --- Forced tips

void TutorView::StartForceTips(TutorTip tip, OnAnswer on_answer) {
    HideHand();
    tip_ = std::move(tip);
    on_answer_ = std::move(on_answer);
    ++tips_shown_;
    tip_secs_ = 0;
    touches_ = 0;

    // Scrolls before FollowTargets measures the hole, or the opening would start at the widget's
    // old place.
    tip_->hole.ScrollIntoView();
    CutHoles();
    ShowForceTips();
    mask_->StopAllActions();
    mask_->SetOpacity(0);
    mask_->Run(FadeIn(0.15f));
    ShowBoard();
    // True, because a tip without any hole changes no box and would otherwise leave the board
    // where the last tip put it.
    FollowTargets(true);
    // Only now is the box known: CutHoles emptied it and FollowTargets filled it.
    if (openings_[0].box) Sounds().PlayEffect(kOpenSound);
}

void TutorView::AutoForceTips(TutorTip tip, float secs, Callback done) {
    const bool shows = !tip_;
    tip.has_hand = false;
    if (shows) StartForceTips(std::move(tip), {});
    // The timer ends only the tip it started. If that was number 3 and number 4 has taken its
    // place, the numbers differ and the new tip stays. The -1 of a tip that wasn't shown matches
    // no number, as the count starts at 0 and only grows.
    DelayTimeFunc(secs,
                  [self = Weak<TutorView>(this), own = shows ? tips_shown_ : -1, done = std::move(done)] {
                      if (self && self->tips_shown_ == own) self->EndForceTips();
                      Run(done);
                  });
}

void TutorView::EndForceTips() {
    // Without a forced tip the hand may belong to a hint, which must survive this call.
    if (tip_) HideHand();
    tip_.reset();
    on_answer_ = {};
    HideForceTips();
}

void TutorView::HideForceTips() {
    tips_->Hide();
    RefreshGuard();
}

void TutorView::ShowForceTips() {
    tips_->SetVisible(tip_.has_value());
    RefreshGuard();
}

void TutorView::CutHoles() {
    const auto stencil = Make<Node>();
    for (const auto& [opening, hole] :
         {std::pair{&openings_[0], &tip_->hole}, std::pair{&openings_[1], &tip_->second_hole}}) {
        // A shaped hole is cut with a copy of the widget itself; without a node that has a width,
        // the stock picture serves. The frame doesn't fit such a copy, and is hidden by opacity
        // because FollowTargets keeps setting its visibility.
        const bool is_copy = hole->is_shaped && hole->node && hole->node->Size().x > 0;
        opening->cut = is_copy ? hole->node->Clone() : Ref<Node>(Make<Sprite>("ui/tutor-hole.png"));
        opening->frame->SetOpacity(is_copy ? 0 : 255);
        opening->box.reset();
        stencil->AddChild(opening->cut);
    }
    mask_->SetMask(stencil);
}

void TutorView::ShowBoard() {
    board_->StopAllActions();
    board_->SetVisible(!tip_->text.empty());
    SetText(text_, tip_->text, {.line_feeds = tip_->slash_breaks});
    cook_->Play(tip_->cook_waves ? "wave" : "point", true);
}

void TutorView::PlaceBoard() {
    const Vec2 screen = Stage::Get().DesignSize();
    const std::optional<Rect>& second = openings_[1].box;
    const std::optional<Rect>& hole = openings_[0].box ? openings_[0].box : second;
    const BoardPlace place =
        hole ? LayoutTipsBoard(screen, board_home_, board_->Size(), *hole, second.value_or(Rect{}))
             : BoardPlace{screen / 2};
    board_->SetPosition(place.middle);
    text_->SetScale(Vec2{place.is_mirrored ? -1.f : 1.f, 1});  // the mirrored board would mirror its text
}

void TutorView::FollowTargets(bool moves_board) {
    constexpr float kFrameShare = 1.16f;  // the frame's picture includes a glow around the hole
    constexpr float kJump = 40;
    // Runs from 0 to 1 in the first 0.25 s, so 0.1 s gives BackOut 0.4; it overshoots 1 shortly
    // before it settles.
    const float open = BackOut(std::min(tip_secs_ / kOpeningSecs, 1.f));
    const Hole* holes[] = {&tip_->hole, &tip_->second_hole};
    for (size_t i = 0; i < openings_.size(); ++i) {
        Opening& opening = openings_[i];
        // The order of the tests below matters: the first one ends the chain when just one of the
        // two boxes exists, so the last can read opening.box.
        const std::optional<Rect> box = holes[i]->Box();
        // A board that followed each wobble of a widget would be hard to read.
        moves_board |= box.has_value() != opening.box.has_value() ||
                       (box && box->Overlaps(board_->Box()) && box != opening.box) ||
                       (box && (box->Middle() - opening.box->Middle()).Length() > kJump);
        opening.box = box;
        SetShown({opening.cut.get(), opening.frame}, box.has_value());
        if (!box) continue;
        Cover(opening.cut, *box, open);
        Cover(opening.frame, *box, open * kFrameShare);
    }
    if (moves_board) PlaceBoard();
    // The board takes its mirroring from the text's scale, so PlaceBoard must have run. With -1 on
    // both, the letters come out as -1 * -1 = 1 and stay readable.
    board_->SetScale(text_->Scale() * open);

    if (tip_->has_hand && openings_[0].box && tip_secs_ >= kOpeningSecs)
        ShowHand(openings_[0].box->Middle());
    else
        HideHand();
}

void TutorView::RefreshDataOnScreenSizeChanged(Vec2) {
    // A hint's hand stands on a fixed point, with no widget to follow to its new place.
    EndHandTips();
    // Runs once the other views have moved their widgets.
    const Callback lay_out = [this] {
        // The tip may have ended before the next tick.
        if (!tip_) return;
        tip_->hole.ScrollIntoView();
        FollowTargets(true);
    };
    DelayNextTickFunc(lay_out, editor_root());
}

void TutorView::Tick(float dt) {
    if (!tips_->Visible()) return;
    tip_secs_ += dt;
    FollowTargets(false);
}

std::optional<Vec2> TutorView::GetWantedTouch() const {
    if (!tips_->Visible() || !on_answer_ || tip_secs_ < kOpeningSecs) return {};
    return openings_[0].box ? openings_[0].box->Middle() : Stage::Get().DesignSize() / 2;
}

void TutorView::Touch(Vec2 point) {
    if (!GetWantedTouch()) return;
    // Without a hand or a box there is nothing to aim at, so a touch anywhere counts as Target.
    const bool is_aimed = tip_->has_hand && openings_[0].box;
    TipAnswer answer = TipAnswer::Target;
    if (is_aimed && !openings_[0].box->Contains(point)) {
        if (!tip_->allow_outside || tip_secs_ < kSecsUntilSkip) return;
        answer = TipAnswer::Outside;
    } else if (is_aimed) {
        // Touches count together only while the gaps are 0.3 s or less: with three wanted, 1.0,
        // 1.2 and 1.4 answer, but 1.0, 1.2 and 1.6 leave the count at 1. A last_touch_ from an
        // earlier tip does no harm, as touches_ is 0 at the start.
        if (tip_secs_ - std::exchange(last_touch_, tip_secs_) > kSecsToNextTouch) touches_ = 0;
        if (++touches_ < tip_->touches) return;
        Sounds().PlayEffect(kHitSound);
    }
    // Empties on_answer_ before the call, so that the callback can start the next tip without its
    // own callback being wiped, and a further touch finds nothing to answer.
    std::exchange(on_answer_, {})(answer);
}

// --- Doors

bool ShowClickEffect(Vec2 place, const Callback& then) {
    TutorView* overlay = Views().GetTutorView();
    // Without an overlay `then` never runs; the false result tells the caller so.
    if (overlay) overlay->TriggerClickEffect(place, then);
    return overlay != nullptr;
}

bool IsTutorTipShown() {
    const TutorView* overlay = Views().GetExistTutorView();
    // A tip put away by HideForceTips still counts, since it stays stored.
    return overlay && overlay->tip();
}

bool ShowCakeHint(Vec2 place) {
    TutorView* overlay = Views().GetTutorView();
    return overlay && overlay->AutoHandTips(place, 4.7f, false);
}
