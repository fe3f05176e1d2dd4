// For tests of what a killed game leaves behind.
#pragma once

#include <functional>

// Called after each write of the settings that has reached the disk; a batch counts as one write.
std::function<void()>& AfterSettingsWrite();
