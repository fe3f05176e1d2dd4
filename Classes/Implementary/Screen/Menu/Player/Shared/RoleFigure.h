// A guest on show in a menu: it stands idle, and does something every few seconds.
#pragma once

class Node;
class RoleInfo;
class Skeleton;

// In place of whatever `holder` holds. `cloth` is a place in the role's list. None: it has no figure.
Skeleton* ShowRoleFigure(Node* holder, const RoleInfo& role, int cloth);
// Changes its clothes, and repeats the move `kind` (ERoleAniType) until its next turn. Stopping the
// figure's actions ends the turns.
void DressRoleFigure(Skeleton* figure, const RoleInfo& role, int cloth, int kind);
