/*
 * Formats log lines, prints them and, if file logging is on, writes them to a file through spdlog.
 * Dev, Info and Event share Print, which applies the switch, the level and the length limit.
 * SetLogFile has to run before lines can reach a file; until then they are only printed.
 * GetAllLogFilesZip packs the files of the log folder for export.
 */
#include "Core/Logger.h"

#include <spdlog/async.h>
#include <spdlog/sinks/basic_file_sink.h>
#include <spdlog/spdlog.h>

#include <cstdarg>
#include <cstdio>

#include "Platform/QORBugly.h"
#include "Platform/QORFirebaseCrashlytics.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Log.h"

namespace {

constexpr int kDevLevel = 2, kInfoLevel = 3;
constexpr size_t kKeptFiles = 8;
constexpr const char* kArchiveEnding = "log.zip";

// Set at launch, before other threads log.
std::shared_ptr<spdlog::logger>& FileLogger() {
    // The holder is never deleted, so a line logged while the process ends still finds it.
    static auto* logger = new std::shared_ptr<spdlog::logger>;
    return *logger;
}

void WriteToFile(spdlog::level::level_enum level, std::string_view line) {
    try {
        if (const auto& logger = FileLogger()) logger->log(level, line);
    } catch (const spdlog::spdlog_ex&) {
        // The process is ending: the log file is closed already.
    }
}

// Returns the printed line; empty if the logger is off, or its level above `gate`.
std::string Print(int gate, std::string_view tag, const char* format, va_list arguments) {
    // A higher level lets less through. At level 3, Dev with its gate of 2 is dropped, as 3 > 2,
    // while Info with its gate of 3 passes.
    if (!Logger::is_enabled_ || Logger::level_ > gate) return {};
    va_list again;
    // The arguments are read twice, first to measure and then to write. vsnprintf uses up the list
    // it gets, so the measuring call works on a copy.
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    // A negative length means that the format couldn't be processed.
    if (length < 0) return {};
    std::string message(length, '\0');
    // vsnprintf also writes a closing zero, hence the + 1: it lands on the string's own
    // terminator. A message of 5 characters passes a size of 6.
    std::vsnprintf(message.data(), message.size() + 1, format, arguments);
    if (message.size() > static_cast<size_t>(Logger::max_bytes_)) message.resize(Logger::max_bytes_);

    const std::string line = '[' + std::string(tag) + "]: " + message;
    // The line goes in as an argument, not as the format, so percent signs in a message are
    // printed as they are.
    LogLine("%s", line.c_str());
    if (Logger::is_enabled_file_log_)
        WriteToFile(gate == kDevLevel ? spdlog::level::debug : spdlog::level::info, line);
    return line;
}

void TellHost(bool with_log) {
    const auto call = [](const char* class_path, const char* method) {
        HostCalls::Get().Call(class_path, method, "()V", {});
    };
    if (with_log) call("com/orvane/tessmoor/bridge/ZRLogger", "setEnabled");
    call("com/orvane/tessmoor/bridge/AndroidCommon", "setNativeEnabled");
}

std::string Folder() { return Files::Get().WritablePath() + "logs/"; }

// The files in the log folder, archives of earlier exports included.
std::vector<std::string> LogFiles() {
    std::vector<std::string> paths = Files::Get().List(Folder());
    // A path with a slash at its end is a folder.
    std::erase_if(paths, [](const std::string& path) { return path.ends_with('/'); });
    return paths;
}

std::shared_ptr<spdlog::logger> OpenFileLogger(const std::string& path, bool asynchronous) {
    const char* name = asynchronous ? "ASYNC_QN_LOGGER" : "QN_LOGGER";
    // spdlog refuses a second logger with a registered name, so the one from an earlier call is
    // dropped first.
    spdlog::drop(name);
    try {
        if (!asynchronous) return spdlog::basic_logger_mt(name, path);
        // The queue of 8192 entries and its 4 threads are made once and serve later asynchronous
        // loggers too.
        if (!spdlog::thread_pool()) spdlog::init_thread_pool(8192, 4);
        return spdlog::basic_logger_mt<spdlog::async_factory>(name, path);
    } catch (const spdlog::spdlog_ex& error) {
        LogLine("The log file can't be opened: %s", error.what());
        // The null leaves WriteToFile without a logger: lines are still printed, but not stored.
        return nullptr;
    }
}

void SetFlushing(spdlog::logger& logger, bool by_level) {
    if (!by_level) {
        // Acts on all registered loggers from a thread of its own, which needs the thread-safe
        // `_mt` kind used above.
        spdlog::flush_every(std::chrono::seconds(5));
    } else if (const int level = Logger::level_; level == kDevLevel || level == kInfoLevel) {
        const auto least = level == kDevLevel ? spdlog::level::debug : spdlog::level::info;
        logger.set_level(least);
        // Lines from this level up are flushed at once, so they aren't left in the buffer if the
        // game crashes.
        logger.flush_on(least);
    }
}

// Returns how many log files are kept.
size_t RemoveOldFiles() {
    std::vector<std::string> paths = LogFiles();
    Utils::SortVector(paths, [](int, const std::string& a, const std::string& b) { return a < b; });
    for (size_t i = kKeptFiles; i < paths.size(); ++i)
        Files::Get().RemoveFileLater(paths[i], [path = paths[i]](bool removed) {
            if (removed) Logger::Info("Logger", "==>> deleted %s", path.c_str());
        });
    return std::min(paths.size(), kKeptFiles);
}

}  // namespace

void Logger::Dev(std::string_view tag, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    Print(kDevLevel, tag, format, arguments);
    va_end(arguments);
}

void Logger::Info(std::string_view tag, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    Print(kInfoLevel, tag, format, arguments);
    va_end(arguments);
}

void Logger::Event(std::string_view tag, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const std::string line = Print(kInfoLevel, tag, format, arguments);
    va_end(arguments);
    // A printed line has at least its tag, so empty means that it was held back. The crash
    // reporters thus get only what the switch and the level let through.
    if (line.empty()) return;
    QORFirebaseCrashlytics::Log(line);
    QORBugly::Log(line);
}

void Logger::SetLogFile(const std::string& name, bool asynchronous, bool flush_by_level) {
    // Without file logging no folder or file is touched, but the host is still told.
    if (!is_enabled_ || !is_enabled_file_log_) return TellHost(is_enabled_);

    Files& files = Files::Get();
    files.CreateFolder(Folder());
    log_filename_ = name;
    log_filepath_ = Folder() + name;
    // The file sink appends by default; removing a file of the same name first makes the log start
    // empty.
    files.RemoveFile(log_filepath_);
    FileLogger() = OpenFileLogger(log_filepath_, asynchronous);
    if (FileLogger()) SetFlushing(*FileLogger(), flush_by_level);

    const size_t kept = RemoveOldFiles();
    // Follows the opening, so this line goes into the new file.
    Info("Logger", "log_filename = %s, log_files_size = %d", name.c_str(), static_cast<int>(kept));
    TellHost(true);
}

std::string Logger::GetAllLogFilesZip() {
    std::vector<std::string> paths = LogFiles();
    // Drops the archives of earlier exports from the list and deletes them, so that an archive
    // never contains another.
    std::erase_if(paths, [](const std::string& path) {
        const bool archive = path.ends_with(kArchiveEnding);
        if (archive) Files::Get().RemoveFile(path);
        return archive;
    });
    // The name ends in kArchiveEnding, by which the next export recognizes it.
    const std::string archive = Folder() + NameForNow() + '-' + kArchiveEnding;
    // The result is empty if there is nothing to pack or the packing fails.
    return !paths.empty() && PackFiles(archive, paths) ? archive : std::string();
}

std::string Logger::NameForNow() { return Utils::LocalTimeText("%Y%m%d-%H%M%S"); }

// Bypasses Print, so Logger's switches, level and length limit don't apply, and nothing is
// printed. A null line is written as an empty one.
void Logger::InfoToFile(const char* line) { WriteToFile(spdlog::level::info, line ? line : ""); }
void Logger::DevToFile(const char* line) { WriteToFile(spdlog::level::debug, line ? line : ""); }
