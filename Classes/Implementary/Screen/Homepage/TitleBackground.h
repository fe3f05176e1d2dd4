#pragma once

// The picture behind the title, by number: that of a big party that is coming, else the usual one.
int ChooseTitleBackground();
