#pragma once

// Returns the id of the picture behind the title: that of a big party that is coming, or else the usual one.
int ChooseTitleBackground();
