// For those who ask what a killed game would leave behind.
#pragma once

#include <functional>

// Called after each write of the settings that has reached the disk; a batch is one.
std::function<void()>& AfterSettingsWrite();
