// From an event to the level that advances it: the chapter screen opens at the level to play. When it shows
// already it stays as it is, and content that is missing is fetched instead.
#pragma once

// `from_first`: from the first level that has a key left. An event that doesn't count any level needs a new
// one: from a city without such the way leads on to the newest city.
void GoToEventLevel(bool from_first = false, bool counts_any = false);
