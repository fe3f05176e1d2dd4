// The engine's log lines.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Gets each log line, from any thread. Without a sink the lines go to the standard error stream.
using LogSink = std::function<void(std::string_view line)>;
void SetLogSink(LogSink sink);

void LogLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Logs a fault, in data or in use, that the game survives. The text names the place, and is logged once.
void LogFault(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Developer mode shows placeholders for missing pictures.
bool DeveloperMode();
void SetDeveloperMode(bool on);
