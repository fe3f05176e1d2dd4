// From an event to the level that advances it: the chapter screen opens at the level to play. When it shows
// already it stays as it is, and content that is missing is fetched instead.
#pragma once

void GoToEventLevel(bool from_first = false);  // from the first level that has a key left
