// A text that tells how much time is left, and keeps itself up to date.
//
//     RunCountdown(time_, [=] {
//         SetText(time_, event->GetCurLeftTimeStr());
//         return event->IsRunning() ? event->GetActivityTimeUpdateDelta() : kCountdownOver;
//     });
#pragma once

#include <functional>

class Node;

inline constexpr float kCountdownOver = -1;

// `refresh` runs at once. It writes the text from a stored date, and returns the seconds until its next run;
// time in the background counts. It may remove the text. A text has one count-down, the newest, which also
// ends with the text's actions. Without a text nothing runs.
void RunCountdown(Node* text, std::function<float()> refresh);
// Runs `refresh` once, after `secs`: a step of a count-down that asks for each next step itself.
void RefreshAfter(Node* text, float secs, std::function<void()> refresh);
void StopCountdown(Node* text);
