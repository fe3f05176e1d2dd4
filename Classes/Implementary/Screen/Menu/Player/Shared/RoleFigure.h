// A guest on show in a menu: it stands idle, and does something every few seconds.
#pragma once

class Node;
class RoleInfo;
class Skeleton;

// Shows the guest in `holder`, in place of what is there. `cloth` is an index in the role's list of clothes.
// Returns null if the role has no figure.
Skeleton* ShowRoleFigure(Node* holder, const RoleInfo& role, int cloth);
// Changes the figure's clothes, and repeats the move `kind` (ERoleAniType) for a few seconds. Then the figure
// goes on as before, unless its actions are stopped.
void DressRoleFigure(Skeleton* figure, const RoleInfo& role, int cloth, int kind);
