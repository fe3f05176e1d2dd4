// Leads from an event to a level that advances it: opens the chapter screen at the level to play. If that
// screen is shown already, it stays as it is. Missing content is fetched instead.
#pragma once

// `from_first`: goes to the first level that has a key left. `counts_any`: the event counts every level. If
// false, it needs a new one, and a player whose city has none is led to the newest city.
void GoToEventLevel(bool from_first = false, bool counts_any = false);
