// Lets tests look at the settings after each write, as a game killed at that moment would leave them.
#pragma once

#include <functional>

// Called after each write of the settings that has reached the disk; a batch counts as one write.
std::function<void()>& AfterSettingsWrite();
