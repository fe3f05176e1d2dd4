/*
 * Formats log lines and hands them to a replaceable sink, or to standard error when none is set.
 * One mutex guards both the sink and the set of faults already logged, while formatting and the
 * sink call run outside it.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <set>

namespace {

std::mutex& Lock() {
    // Never deleted, so that code which still logs while statics are destroyed finds a live mutex.
    // The sink and the set below are kept the same way.
    static auto* lock = new std::mutex;
    return *lock;
}

LogSink& Sink() {
    static auto* sink = new LogSink;
    return *sink;
}

// The faults that the current sink has already got: each is logged only once.
std::set<std::string>& Said() {
    static auto* said = new std::set<std::string>;
    return *said;
}

std::atomic<bool> developer_mode{false};

std::string Print(const char* format, va_list arguments) {
    // The measuring pass uses up its argument list, so it gets a copy. A failed or empty format
    // gives an empty line.
    va_list again;
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    std::string text(length > 0 ? length : 0, '\0');
    if (length > 0) std::vsnprintf(text.data(), text.size() + 1, format, arguments);
    return text;
}

void Write(const std::string& line) {
    // Calls a copy after unlocking, so that a sink may itself log without locking the mutex twice.
    LogSink sink;
    {
        std::lock_guard guard(Lock());
        sink = Sink();
    }
    if (sink)
        sink(line);
    else
        std::fprintf(stderr, "%s\n", line.c_str());
}

}  // namespace

void SetLogSink(LogSink sink) {
    std::lock_guard guard(Lock());
    Sink() = std::move(sink);
    Said().clear();
}

void LogLine(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const std::string line = Print(format, arguments);
    va_end(arguments);
    Write(line);
}

void LogFault(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const std::string line = Print(format, arguments);
    va_end(arguments);
    {
        std::lock_guard guard(Lock());
        // Compares the finished text, so one format with other arguments is another fault.
        if (!Said().insert(line).second) return;
    }
    Write(line);
}

bool DeveloperMode() { return developer_mode; }
void SetDeveloperMode(bool on) { developer_mode = on; }
