// Writes the game's log lines, "[tag]: message": developer detail, information, and notable events, which the
// crash reporters also get. They go to the console, and to a file for each launch if that is switched on. Any
// thread may log.
//
// A text from outside (a player, a server, the device) is never the format, but an argument of "%s".
#pragma once

#include <atomic>
#include <string>
#include <string_view>

// A format that doesn't fit its arguments, or isn't a literal, doesn't compile.
#pragma GCC diagnostic error "-Wformat"
#pragma GCC diagnostic error "-Wformat-security"

class Logger {
public:
    static void Dev(std::string_view tag, const char* format, ...) __attribute__((format(printf, 2, 3)));
    static void Info(std::string_view tag, const char* format, ...) __attribute__((format(printf, 2, 3)));
    static void Event(std::string_view tag, const char* format, ...) __attribute__((format(printf, 2, 3)));

    static void SetEnabled(bool on) { is_enabled_ = on; }
    static void SetEnabledFileLog(bool on) { is_enabled_file_log_ = on; }

    static std::string NameForNow();  // "20261226-091500"; without an ending

    // Opens this launch's file in "logs/" and deletes all but the 8 newest. `name` must begin with the time,
    // as the names tell the files' age. Set the switches and the level first.
    static void SetLogFile(const std::string& name, bool asynchronous, bool flush_by_level);
    // Packs all log files into an archive beside them and returns its path; empty if that wasn't possible.
    static std::string GetAllLogFilesZip();

    // Lines of the application around the game, for the file only.
    static void InfoToFile(const char* line);
    static void DevToFile(const char* line);

    inline static std::atomic<bool> is_enabled_{true};
    inline static std::atomic<bool> is_enabled_file_log_{true};
    inline static std::atomic<int> level_{2};         // Dev writes up to level 2, Info and Event up to 3
    inline static std::atomic<int> max_bytes_{1024};  // of a message, without its tag
    inline static std::string log_filename_, log_filepath_;
};
