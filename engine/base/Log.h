// The engine's log lines.
#pragma once

#include <functional>
#include <string>
#include <string_view>

// Where lines go; the standard error stream unless somebody sets another place. Called from any thread.
using LogSink = std::function<void(std::string_view line)>;
void SetLogSink(LogSink sink);

void LogLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

// A fault in data or use that the game survives: one line with the place in question, each text once.
void LogFault(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Developer mode shows placeholders for missing pictures.
bool DeveloperMode();
void SetDeveloperMode(bool on);
