// The rules of the escape puzzle, without a screen: a house seen from the side, a girl who wants to get to
// the goal, and a pursuer. Both walk by themselves, as far as the keys (pins and lifts) let them.
//
// The house is a grid of numbers, row 0 on top. Figures stand where row and column are odd. Between two such
// places lies an edge, below each its floor. A cell is open if its number ends in 0, solid if in 1.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Screen/Play/Mini/EscapeKey.h"

using EscapeGrid = std::vector<std::vector<int>>;

struct EscapeLevelInfo {
    int id, line_count;  // `line_count`: how many pictures draw the way out
    EscapeGrid grid;
    std::vector<EscapeKeyInfo> keys;
};

struct EscapeFigure {
    int code;  // its number in the grid
    int row = 0, col = 0;
    bool faces_right = false;
    bool moving = false;    // steps, falls, rides, or rests afterwards
    bool stepping = false;  // on its way from `from`; only then does a key bounce it
    int from = 0;
    bool fell = false;
};

class EscapeBoard {
public:
    enum Cell { kEmpty = 0, kGirl = 2, kBadguy = 3, kGoal = 4, kBar = 5, kPlatform = 6, kGap = 10 };

    // An unknown `id` gives the first stage. The caller sets the keys' `rest_a`.
    explicit EscapeBoard(int id);

    std::vector<EscapeKeyInfo>& keys() { return level_.keys; }
    const EscapeLevelInfo& level() const { return level_; }
    bool FindMapNumByPos(int row, int col, int value) const { return GetMapNumByPos(row, col) == value; }
    int GetMapNumByPos(int row, int col) const;  // -1 outside the house

    // --- What a figure does next. Lost: the pursuer has a free way to the girl, or one of them could walk up
    // to the goal, which only a fall or a ride may reach.
    enum class Decision { Stay, Step, Lost };
    Decision GrilDataMove();
    Decision BadGuyDataMove();
    // A key has run into a walking figure from the front: the figure goes back where it came from.
    bool Bounce(EscapeFigure& figure);
    // True if the pursuer could walk to the girl, with the key `without` out of the way.
    bool IsHasBadguy(const EscapeKeyInfo* without = nullptr) const;

    // --- Keys
    void SetMapData(const EscapeKeyInfo& key);         // puts the key's state into the grid; figures may fall
    EscapeFigure* RiderOf(const EscapeKeyInfo& lift);  // before the lift moves; null: nobody stands on it
    void TurnAfterRide() { lift_turn_ = true; }

    bool IsOnGoal(const EscapeFigure& figure) const {
        return figure.row == goal_.row && figure.col == goal_.col;
    }
    bool IsCaught() const { return girl.row == badguy.row && girl.col == badguy.col; }

    EscapeFigure girl{kGirl}, badguy{kBadguy};

private:
    // What a figure finds when it looks to one side.
    struct View {
        int stop;                  // the farthest column that it can reach
        int goal = -1, girl = -1;  // columns; -1: not seen
        bool Meets() const { return stop == goal || stop == girl; }
    };
    View Look(const EscapeGrid& grid, const EscapeFigure& who, int side, int first) const;
    bool CanStep(const EscapeFigure& who, int side) const;
    // True: the game is lost. If the pursuer sees the girl, the two now face each other.
    bool Meets(const EscapeFigure& who);
    void Put(EscapeFigure& figure, int row, int col);
    void Step(EscapeFigure& figure, int side);
    void LetFall(EscapeFigure& figure);
    void Set(int row, int col, int value);

    struct Beside {
        int edge = 1, floor = 1;
        bool IsWay() const { return edge % 10 == 0 && floor % 10 != 0; }
        bool operator==(const Beside&) const = default;
    };
    Beside BesideGirl(int side) const;

    EscapeLevelInfo level_;
    EscapeKeyInfo::Cell goal_{};
    Beside remembered_[2];  // to the girl's left and right, while she stands
    bool remembers_ = false;
    bool lift_turn_ = false;  // she has ridden a lift, and turns around
};
