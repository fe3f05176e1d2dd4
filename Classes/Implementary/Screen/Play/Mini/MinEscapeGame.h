// The screen of the escape puzzle: the player pulls keys out of a house, so that a girl gets to her friend
// and her pursuer doesn't get to either. EscapeBoard has the rules; this view shows the board and takes the
// touches.
//
// The first result ends the play. On purpose: the play goes on behind the question whether to leave.
#pragma once

#include <optional>

#include "Implementary/GameObject/GameAniObject.h"
#include "Implementary/Screen/Play/Mini/EscapeBoard.h"
#include "Implementary/Screen/Play/Mini/MiniResult.h"
#include "Implementary/Screen/ViewLogic.h"

class StaticMiniEscape;

class MinEscapeGame final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override { FitHouse(); }
    void Open() override;
    void Close() override;
    void Dispose() override;
    void Tick(float dt) override;

    void EnterResultSuccess();  // pays the reward
    void EnterResultFailed();

private:
    struct Moods {
        int stands, walks, alarmed, caught;  // animations
    };
    struct Actor {
        EscapeFigure* figure = nullptr;
        Moods moods = {};
        float rest_secs = 0;  // after a step
        Widget* panel = nullptr;
        GameAniObject ani = {};
        bool was_clear = false;  // no key touched it in the last frame

        void Play(int mood) { ani.StopSpine(), ani.PlaySpine(mood); }
        void Face(bool right) const;
    };
    struct Key {
        Widget* image = nullptr;
        std::vector<Widget*> handles, bars;  // `handles` take touches, `bars` hit figures
        Vec2 place = {};                     // in the layout
        Widget* held = nullptr;
        std::optional<EscapeTouch> touch = {};
    };

    // --- The play
    void BeforStartGame();
    void StartGame();
    void FitHouse();
    const StaticMiniEscape* StageRow() const;
    void EndPlay();
    void GamePause();
    void Replay();

    // --- Keys (MinEscapeGameKeys.cpp)
    void BindKeys(Node* panel);
    void RefreshKeys();
    void SetKeyTouchEnabled(bool enable);
    void OnKeyTouch(size_t index, Widget* handle, TouchPhase phase);
    void TouchKeyMove(size_t index, Vec2 way);
    void TouchKeyEnd(size_t index, Vec2 way);
    void ShowAlarm(const EscapeKeyInfo& key);
    void ChangeKeyOpenType(size_t index);
    void KeyMoveAction(size_t index, Callback then = {});
    void SetMapData(const EscapeKeyInfo& key);

    // --- Figures (MinEscapeGameFigures.cpp)
    Vec2 getMoveToPos(const EscapeFigure& figure, int rows_up = 0) const;
    void SetRolePos(Actor& who, EscapeFigure& figure);
    void SetRolePosition(Actor& who);
    void Arrive(Actor& who);
    void RideLift(Actor& who, bool up);
    bool IsRectCollision(Actor& who);
    void GameFaild(bool by_badguy);

    Node *root_ = nullptr, *house_ = nullptr, *poses_ = nullptr;
    Node *route_ = nullptr, *dusk_ = nullptr, *highlight_ = nullptr, *pause_ = nullptr;
    Actor girl_{.moods = {52, 53, 55, 55}, .rest_secs = 0.5f},
        badguy_{.moods = {60, 62, 61, 63}, .rest_secs = 0.8f};
    GameAniObject boy_;
    std::vector<Key> keys_;
    std::unique_ptr<EscapeBoard> board_;
    MiniResult won_, lost_;
    ButtonLock buttons_;
    bool running_ = false, alarm_shown_ = false;
};
