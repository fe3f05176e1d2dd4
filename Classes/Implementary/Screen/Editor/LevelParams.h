// The rows of the level editor with one number each: two buttons step it, a slider moves it between the ends
// that the level allows.
#pragma once

#include <functional>

class LevelDraft;
class Widget;

// Runs after each change by the designer. `recompute`: the parts for LevelDraft::Recompute; `deals`: the
// orders are dealt anew.
using LevelChanged = std::function<void(int recompute, bool deals)>;

void RefreshLevelParams(Widget* panel, LevelDraft& draft, const LevelChanged& changed);
