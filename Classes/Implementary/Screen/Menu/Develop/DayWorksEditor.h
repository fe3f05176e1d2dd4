// Changes the player's three tasks of today, and the day of their cycle.
#pragma once

class Widget;

void FillDayWorks(Widget* box);
