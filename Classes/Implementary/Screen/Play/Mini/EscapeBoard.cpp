/*
 * Keeps the grid and the two figures in step while they walk, ride and fall. A decision first
 * checks for a lost game with Meets, then asks CanStep, and both rest on Look, which scans a
 * figure's row for what stops it. Step moves a figure in the data at once, and its flags and
 * `from` tell how it got there. SetMapData writes a key's state into the grid, carries riders
 * along and then lets unsupported figures fall. Figures should be moved through Put, or the grid
 * no longer agrees with their row and column.
 */
#include "Implementary/Screen/Play/Mini/EscapeBoard.h"

#include "Implementary/Screen/Play/Mini/EscapeStages.h"

namespace {

constexpr int kPlace = 2;  // cells from one place to the next

// Outside the house a cell reads -1, and -1 % 10 is -1, so it is neither open nor a wall. A
// platform (6) is neither as well: it carries a figure but doesn't block one.
bool IsOpen(int cell) { return cell % 10 == 0; }
bool IsWall(int cell) { return cell == EscapeBoard::kBar || cell % 10 == 1; }
int Facing(const EscapeFigure& figure) { return figure.faces_right ? 1 : -1; }
size_t At(int index) { return static_cast<size_t>(index); }

}  // namespace

EscapeBoard::EscapeBoard(int id) : level_(EscapeStage(id)) {
    const int rows = static_cast<int>(level_.grid.size());
    for (int row = 0; row < rows; ++row)
        for (int col = 0; col < static_cast<int>(level_.grid[At(row)].size()); ++col) {
            const int cell = GetMapNumByPos(row, col);
            if (cell == kGirl) girl.row = row, girl.col = col;
            if (cell == kBadguy) badguy.row = row, badguy.col = col;
            // Kept apart from the grid, because a figure that gets there overwrites the goal's
            // number.
            if (cell == kGoal) goal_ = {row, col};
        }
}

int EscapeBoard::GetMapNumByPos(int row, int col) const {
    const bool is_inside = row >= 0 && row < static_cast<int>(level_.grid.size()) && col >= 0 &&
                           col < static_cast<int>(level_.grid[At(row)].size());
    return is_inside ? level_.grid[At(row)][At(col)] : -1;
}

void EscapeBoard::Set(int row, int col, int value) {
    if (GetMapNumByPos(row, col) != -1) level_.grid[At(row)][At(col)] = value;
}

// --- Figures

EscapeBoard::View EscapeBoard::Look(const EscapeGrid& grid, const EscapeFigure& who, int side,
                                    int first) const {
    // The row below is read unchecked, so a figure must never stand in the last row.
    const std::vector<int>&cells = grid[At(who.row)], &floor = grid[At(who.row + 1)];
    const int width = static_cast<int>(cells.size());
    View view{side < 0 ? 0 : width};
    const auto stop_at = [&](int col) {
        // The stop only ever moves nearer to the figure, so the closest obstacle wins whatever the
        // order of the finds.
        if ((view.stop - col) * side > 0) view.stop = col;
    };
    for (int col = first; col >= 0 && col < width; col += side) {
        const int cell = cells[At(col)];
        if (IsWall(cell)) stop_at(col - side);
        if (cell == kGoal) stop_at(view.goal = col);
        if (cell == kGirl && who.code == kBadguy) stop_at(view.girl = col);
        // Stops one place before a hole: walking right, an open floor at column 5 gives 3.
        if (IsOpen(floor[At(col)])) stop_at(col - kPlace * side);
    }
    return view;
}

bool EscapeBoard::CanStep(const EscapeFigure& who, int side) const {
    // From column 1, a wall at 4 gives stop 3, a distance of 2, which is enough. A wall at 2 gives
    // stop 1 and no step.
    return (Look(level_.grid, who, side, who.col).stop - who.col) * side >= kPlace;
}

bool EscapeBoard::Meets(const EscapeFigure& who) {
    for (const int side : {-1, 1}) {
        if (!Look(level_.grid, who, side, who.col).Meets()) continue;
        // If the girl is to the pursuer's right, `side` is 1: she turns left and he turns right.
        girl.faces_right = side < 0;
        badguy.faces_right = side > 0;
        return true;
    }
    return false;
}

bool EscapeBoard::IsHasBadguy(const EscapeKeyInfo* without) const {
    // Works on a copy, so trying the board without a key leaves the real one as it is.
    EscapeGrid grid = level_.grid;
    if (without)
        for (const auto& [row, col] : without->cells) grid[At(row)][At(col)] = kEmpty;
    // The look starts beside the pursuer, so a floor taken away under his own feet doesn't count.
    // A goal between the two stops his view.
    for (const int side : {-1, 1})
        if (const View view = Look(grid, badguy, side, badguy.col + side); view.stop == view.girl)
            return true;
    return false;
}

void EscapeBoard::Put(EscapeFigure& figure, int row, int col) {
    // The old cell is cleared only if it still holds this figure; the other one may have come onto
    // it.
    if (FindMapNumByPos(figure.row, figure.col, figure.code)) Set(figure.row, figure.col, kEmpty);
    figure.row = row, figure.col = col;
    Set(row, col, figure.code);
}

void EscapeBoard::Step(EscapeFigure& figure, int side) {
    // Has to be noted before Put changes the column, as Bounce needs it for the way back.
    figure.from = figure.col;
    figure.faces_right = side > 0;
    figure.moving = figure.stepping = true;
    Put(figure, figure.row, figure.col + kPlace * side);
}

EscapeBoard::Beside EscapeBoard::BesideGirl(int side) const {
    const int edge = GetMapNumByPos(girl.row, girl.col + side);
    const int floor = GetMapNumByPos(girl.row + 1, girl.col + kPlace * side);
    // Below the lowest storey or beyond the side there is no floor to read, and the default 1
    // stands for solid.
    return floor == -1 ? Beside{edge} : Beside{edge, floor};
}

// The girl walks on while she can, and turns when a way opens behind her.
EscapeBoard::Decision EscapeBoard::GrilDataMove() {
    if (Meets(girl)) return Decision::Lost;
    const int ahead = Facing(girl);
    const Beside behind = BesideGirl(-ahead);
    // Index 0 is her left and 1 her right, so when she faces left the side behind her is 1. Only
    // changes since she last decided to stay count.
    const bool has_changed = remembers_ && behind != remembered_[ahead < 0];
    const bool can_walk = CanStep(girl, ahead);
    // A turn counts from the next decision on: this one still goes the old way.
    bool turns = false;
    if (lift_turn_ || has_changed) {
        // After a ride she turns without a newly opened way behind her, but still only if she can
        // walk to one side at least.
        turns = (lift_turn_ || behind.IsWay()) && (can_walk || CanStep(girl, -ahead));
        lift_turn_ = false;
    }
    // She also stays when the pursuer has a free way to her, even if her own way is clear.
    const Decision decision = can_walk && !IsHasBadguy() ? Decision::Step : Decision::Stay;
    if (decision == Decision::Step) Step(girl, ahead);
    // Has to follow Step, which sets the facing to the old direction.
    if (turns) girl.faces_right = ahead < 0;
    remembers_ = decision == Decision::Stay;
    // Both sides are stored, since she may just have turned and the next decision asks for the one
    // behind her.
    if (remembers_) remembered_[0] = BesideGirl(-1), remembered_[1] = BesideGirl(1);
    return decision;
}

// The pursuer goes to and fro.
EscapeBoard::Decision EscapeBoard::BadGuyDataMove() {
    if (Meets(badguy)) return Decision::Lost;
    const int ahead = Facing(badguy);
    // He goes on ahead while he can; otherwise he turns and steps back within the same decision.
    for (const int side : {ahead, -ahead})
        if (CanStep(badguy, side)) {
            Step(badguy, side);
            return Decision::Step;
        }
    return Decision::Stay;
}

bool EscapeBoard::Bounce(EscapeFigure& figure) {
    if (!figure.stepping) return false;
    // A step from 3 to 5 goes back to 3, and `from` becomes 5, so another bounce would send the
    // figure to 5 again.
    Step(figure, figure.from < figure.col ? -1 : 1);
    return true;
}

// --- Keys

void EscapeBoard::SetMapData(const EscapeKeyInfo& key) {
    for (const auto& [row, col] : key.cells) {
        if (key.IsLift()) {
            const bool is_up = key.state == EscapeKeyInfo::kUp;
            Set(row, col, is_up ? kPlatform : kEmpty);
            Set(row + kPlace, col, is_up ? kEmpty : kPlatform);
            // A lift at row 2 that goes up moves its platform from row 4 to 2 and its rider from 3
            // to 1. This has to happen before LetFall, which would find the rider's old floor gone
            // and drop the figure.
            for (EscapeFigure* rider : {&girl, &badguy})
                if (rider->col == col && rider->row == (is_up ? row + 1 : row - 1))
                    Put(*rider, is_up ? row - 1 : row + 1, col);
        } else {
            // The same two numbers serve as edge and as floor: a bar blocks or carries, a gap lets
            // through or drops.
            Set(row, col, key.state == EscapeKeyInfo::kOpen ? kGap : kBar);
        }
        LetFall(girl);
        LetFall(badguy);
    }
}

void EscapeBoard::LetFall(EscapeFigure& figure) {
    // One call falls a single storey, two rows, and nothing falls out of the house.
    if (GetMapNumByPos(figure.row + kPlace, figure.col) == -1 ||
        !IsOpen(GetMapNumByPos(figure.row + 1, figure.col)))
        return;
    Put(figure, figure.row + kPlace, figure.col);
    figure.fell = figure.moving = true;
    // A falling figure no longer counts as walking, so Bounce leaves it alone.
    figure.stepping = false;
}

EscapeFigure* EscapeBoard::RiderOf(const EscapeKeyInfo& lift) {
    if (!lift.IsLift()) return nullptr;
    // Only the first cell is looked at, and the list must not be empty.
    const auto [row, col] = lift.cells.front();
    const int stands = lift.state == EscapeKeyInfo::kDown ? row + 1 : row - 1;
    for (EscapeFigure* figure : {&girl, &badguy})
        if (figure->row == stands && figure->col == col) return figure;
    return nullptr;
}
