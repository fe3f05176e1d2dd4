/*
 * Moves the girl and the badguy. In a running play Tick checks a figure against the keys and, if
 * it is free, asks the board for a decision; on a step SetRolePosition lets the panel follow the
 * figure's new row and column. Arrive then looks for the end of the play. A figure takes no new
 * decision while `moving` is set, which the last action of a step clears.
 */
#include "Implementary/Screen/Play/Mini/MinEscapeGame.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

namespace {

// In world coordinates, so that bars and figures under different parents can be compared.
Rect AreaOf(const Widget& panel) { return panel.ToWorld().Bounds({0, 0, panel.Size().x, panel.Size().y}); }

}  // namespace

// The figures are drawn looking to the left.
void MinEscapeGame::Actor::Face(bool right) const { panel->SetScale(Vec2{right ? -1.f : 1.f, 1}); }

Vec2 MinEscapeGame::getMoveToPos(const EscapeFigure& figure, int rows_up) const {
    const Node* place =
        Find(poses_, "Node_pos_" + std::to_string(figure.row - rows_up) + "_" + std::to_string(figure.col));
    return place ? place->Position() : Vec2{};
}

void MinEscapeGame::SetRolePos(Actor& who, EscapeFigure& figure) {
    who.figure = &figure;
    who.was_clear = false;
    who.panel->StopAllActions();
    who.panel->SetPosition(getMoveToPos(figure));
    who.Face(figure.faces_right);
    who.Play(who.moods.stands);
}

void MinEscapeGame::Tick(float) {
    for (Actor* who : {&badguy_, &girl_}) {
        if (!running_) return;
        // The collision comes first, so that was_clear is kept up to date for a moving figure as
        // well.
        if (IsRectCollision(*who) || who->figure->moving) continue;
        const bool is_badguy = who == &badguy_;
        switch (is_badguy ? board_->BadGuyDataMove() : board_->GrilDataMove()) {
            case EscapeBoard::Decision::Lost:
                return GameFaild(is_badguy);
            case EscapeBoard::Decision::Step:
                SetRolePosition(*who);
                break;
            case EscapeBoard::Decision::Stay:
                break;
        }
    }
}

// Moves the figure to where the board has put it.
void MinEscapeGame::SetRolePosition(Actor& who) {
    constexpr float kSecs = 0.7f;
    EscapeFigure& figure = *who.figure;
    who.Play(std::exchange(figure.fell, false) ? who.moods.stands : who.moods.walks);
    if (figure.stepping) who.Face(figure.from < figure.col);
    who.panel->StopAllActions();
    // The girl is free for the next decision after 0.7 + 0.5 = 1.2 seconds, the badguy after 1.5.
    who.panel->Run(Sequence({MoveTo(getMoveToPos(figure), kSecs), Call([this, &who] { Arrive(who); }),
                             Wait(who.rest_secs), Call([&figure] { figure.moving = false; })}));
}

void MinEscapeGame::Arrive(Actor& who) {
    who.figure->stepping = false;
    // GameFaild doesn't stop the girl's step, which may end here after the play is over.
    if (!running_) return;
    who.Play(who.moods.stands);
    if (board_->IsOnGoal(board_->girl)) return EnterResultSuccess();
    if (board_->IsOnGoal(board_->badguy) || board_->IsCaught()) EnterResultFailed();
}

void MinEscapeGame::RideLift(Actor& who, bool up) {
    constexpr float kSecs = 0.15f;
    who.figure->moving = true;
    who.figure->stepping = false;
    if (who.figure == &board_->girl) board_->TurnAfterRide();
    who.panel->StopAllActions();
    who.panel->Run(MoveTo(getMoveToPos(*who.figure, up ? 2 : -2), kSecs));
}

bool MinEscapeGame::IsRectCollision(Actor& who) {
    const Rect body = AreaOf(*who.panel);
    Key* hit = nullptr;
    bool is_left = false;
    for (Key& key : keys_)
        for (const Widget* bar : key.bars)
            if (const Rect area = AreaOf(*bar); !hit && area.Overlaps(body)) {
                hit = &key;
                is_left = area.x + area.w / 2 < body.x + body.w / 2;
            }
    // New means clear in the last frame and hit in this one, so a key that stays in touch is
    // handled once. SetRolePos clears the flag, so a key that touches from the start isn't new
    // either.
    const bool is_new = std::exchange(who.was_clear, !hit) && hit;
    if (!is_new) return hit;
    const bool goes_right = who.figure->faces_right;
    // A bar to the left of a figure that faces right, or the reverse, is at its back; for one in
    // front the board decides whether the figure bounces.
    if (is_left == goes_right) {
        if (hit->touch) hit->touch->Block();  // the key has run into the figure's back
    } else if (board_->Bounce(*who.figure)) {
        SetRolePosition(who);
    }
    return true;
}

void MinEscapeGame::GameFaild(bool by_badguy) {
    constexpr int kBoyMourns = 59;
    running_ = false;
    SetKeyTouchEnabled(false);
    for (Actor* who : {&girl_, &badguy_}) {
        who->Face(who->figure->faces_right);
        who->Play(who->moods.caught);
    }
    boy_.PlaySpine(kBoyMourns);
    badguy_.panel->StopAllActions();
    // The result follows after 0.7 seconds if the badguy's move ended the play, else after 0.5 +
    // 0.5 = 1.
    badguy_.panel->Run(Sequence({MoveTo(getMoveToPos(board_->girl), by_badguy ? 0.7f : 0.5f),
                                 Wait(by_badguy ? 0 : 0.5f), Call([this] { EnterResultFailed(); })}));
}
