/*
 * Lets the player drag the keys of the escape game by their handles. BindKeys pairs each key's
 * widgets with a touch handler, and RefreshKeys puts the keys in their places on the current
 * board. An entry in `keys_` and the one in `board_->keys()` belong together by index, so both
 * lists must keep the same order. A drag runs from OnKeyTouch through TouchKeyMove to TouchKeyEnd,
 * which either switches the key or lets it slide back. SetMapData passes a key's change on to the
 * board and moves the figures that fell.
 */
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/Play/Mini/EscapeStages.h"
#include "Implementary/Screen/Play/Mini/MinEscapeGame.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

void MinEscapeGame::BindKeys(Node* panel) {
    const EscapeLevelInfo stage = EscapeStage(1);
    for (const EscapeKeyInfo& info : stage.keys) {
        const std::string number = std::to_string(info.id);
        Key& key = keys_.emplace_back();
        key.image = Find<Widget>(panel, "Image_key_" + number);
        // RefreshKeys copies this place from the layout into the board's key as `rest_a`, so it
        // has to be read before the key is first moved.
        if (key.image) key.place = key.image->Position();
        const auto panels = [&](const char* stem, int count, std::vector<Widget*>& out) {
            for (int i = 1; i <= count; ++i)
                if (auto* part = Find<Widget>(key.image, stem + number + "_" + std::to_string(i)))
                    out.push_back(part);
        };
        panels("Panel_touch_", info.touch_count, key.handles);
        panels("Panel_collide_", info.collide_count, key.bars);
        // The handler keeps an index, not a reference to `key`: `keys_` grows with each round and
        // may move its elements.
        for (Widget* handle : key.handles)
            handle->SetTouchHandler([this, index = keys_.size() - 1](Widget* touched, TouchPhase phase) {
                OnKeyTouch(index, touched, phase);
            });
    }
}

void MinEscapeGame::RefreshKeys() {
    for (size_t i = 0; i < keys_.size(); ++i) {
        EscapeKeyInfo& info = board_->keys()[i];
        // Set before Rest() is asked below, so that the board's key knows its place in this layout
        // by then.
        info.rest_a = keys_[i].place;
        keys_[i].touch.reset();
        if (keys_[i].image) keys_[i].image->SetPosition(info.Rest());
    }
}

void MinEscapeGame::SetKeyTouchEnabled(bool enable) {
    for (const Key& key : keys_)
        for (Widget* handle : key.handles) handle->SetEnabled(enable);
}

// --- Touches

void MinEscapeGame::OnKeyTouch(size_t index, Widget* handle, TouchPhase phase) {
    constexpr EAudioId kGrip = 1;
    Key& key = keys_[index];
    if (phase == TouchPhase::Began) {
        // A key takes one handle at a time, and none while it still slides. A second finger on
        // another handle of the same key is ignored.
        if (!running_ || key.held || key.image->RunningActions() > 0) return;
        key.held = handle;
        key.touch.emplace(&board_->keys()[index]);
        // Reset with each grip, so the alarm shows at most once per drag.
        alarm_shown_ = false;
        Sounds().PlayEffect(kGrip);
        return;
    }
    if (key.held != handle) return;
    const Touch& touch = handle->CurrentTouch();
    // The whole way since the touch began, not the step since the last event. Both points are
    // turned into the house's coordinates before subtracting, so the way fits a house that is
    // moved or scaled.
    const Vec2 way = house_->FromWorld(touch.now) - house_->FromWorld(touch.start);
    // Let go before `running_` is checked, or a key released after the game has stopped would stay
    // held and refuse later touches.
    if (phase != TouchPhase::Moved) key.held = nullptr;
    if (!running_) return;
    phase == TouchPhase::Moved ? TouchKeyMove(index, way) : TouchKeyEnd(index, way);
}

void MinEscapeGame::TouchKeyMove(size_t index, Vec2 way) {
    Key& key = keys_[index];
    EscapeKeyInfo& info = board_->keys()[index];
    // Once the drag has switched the key, further moves are ignored until the release, so the map
    // is updated once per drag here.
    if (key.touch->IsSwitched()) return;
    ShowAlarm(info);
    key.image->SetPosition(key.touch->Move(way));
    if (key.touch->IsSwitched()) SetMapData(info);
}

void MinEscapeGame::TouchKeyEnd(size_t index, Vec2 way) {
    const EscapeKeyInfo& info = board_->keys()[index];
    // End needs the touch that the next line drops, so the result is kept first.
    const bool switches = keys_[index].touch->End(way);
    keys_[index].touch.reset();
    if (switches) return ChangeKeyOpenType(index);
    KeyMoveAction(index);
    if (!alarm_shown_ || info.state != EscapeKeyInfo::kClosed || board_->girl.moving) return;
    // The key stays closed after the alarm: the girl turns away from the pursuer.
    board_->girl.faces_right = board_->girl.col >= board_->badguy.col;
    girl_.Face(board_->girl.faces_right);
    for (Actor* who : {&girl_, &badguy_}) who->Play(who->moods.stands);
}

void MinEscapeGame::ShowAlarm(const EscapeKeyInfo& key) {
    if (alarm_shown_ || !board_->IsHasBadguy(&key)) return;
    alarm_shown_ = true;
    girl_.Face(board_->girl.col < board_->badguy.col);
    badguy_.Face(board_->badguy.col < board_->girl.col);
    for (Actor* who : {&girl_, &badguy_}) who->Play(who->moods.alarmed);
}

// --- Moves

void MinEscapeGame::ChangeKeyOpenType(size_t index) {
    EscapeKeyInfo& key = board_->keys()[index];
    // Looked up before Switch() changes the key's state. A rider who isn't the girl is taken to be
    // the pursuer.
    const EscapeFigure* rider = board_->RiderOf(key);
    key.Switch();
    Actor* who = !rider ? nullptr : rider == &board_->girl ? &girl_ : &badguy_;
    if (who) RideLift(*who, key.state == EscapeKeyInfo::kUp);
    // The slide goes to the key's Rest(), so Switch() must come first. The map is updated and the
    // rider set down when the slide has ended; the captured `key` is the board's own entry and
    // must live until then.
    KeyMoveAction(index, [this, &key, who] {
        SetMapData(key);
        if (!who) return;
        who->figure->moving = false;
        who->Play(who->moods.stands);
    });
}

// The key takes no touch while it slides.
void MinEscapeGame::KeyMoveAction(size_t index, Callback then) {
    constexpr float kSecs = 0.15f;
    keys_[index].image->Run(
        Sequence({MoveTo(board_->keys()[index].Rest(), kSecs), Call([this, then = std::move(then)] {
                      // If the game stops during the slide, the key still arrives but what should
                      // follow is dropped.
                      if (running_) Run(then);
                  })}));
}

void MinEscapeGame::SetMapData(const EscapeKeyInfo& key) {
    board_->SetMapData(key);
    for (Actor* who : {&girl_, &badguy_})
        if (who->figure->fell) SetRolePosition(*who);
}
