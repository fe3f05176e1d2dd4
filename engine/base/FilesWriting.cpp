// Everything that changes the disk. All of it stays below the writable path.
#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "engine/scene/Scheduler.h"

namespace fs = std::filesystem;

namespace {

// write may take only a part of the bytes; the loop goes on with the rest. An interruption by a
// signal is no failure, so the same bytes are tried again.
bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(written);
    }
    return true;
}

// Makes a rename or a removal in the folder outlast a power cut.
void SyncFolder(const std::string& folder) {
    const int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

}  // namespace

std::string Files::ToWritable(const std::string& name) const {
    std::string writable;
    {
        // Copied, so that the lock isn't held during the disk access below.
        std::lock_guard guard(lock_);
        writable = writable_;
    }
    if (writable.empty()) return {};
    // Resolves ".." before the comparison: below "/w/", the name "a/../../x" becomes "/x" and is
    // refused. The writable folder itself loses its "/" here and is refused too, so it can't be
    // removed or replaced.
    std::string path = fs::path(IsAbsolute(name) ? name : writable + name).lexically_normal();
    while (path.ends_with('/') && path.size() > 1) path.pop_back();

    // Links on the way may lead elsewhere; the last name itself is replaced or removed, never followed.
    std::error_code error;
    const fs::path parent = fs::weakly_canonical(fs::path(path).parent_path(), error);
    // The writable path may itself contain links, so both sides are resolved. Appending "/" to
    // both keeps "/w2" from passing as a folder in "/w".
    const fs::path base = fs::weakly_canonical(writable.substr(0, writable.size() - 1), error);
    const bool inside =
        path.starts_with(writable) && !error && (parent / "").string().starts_with((base / "").string());
    if (inside) return path;
    LogFault("%s: not written, it lies outside %s", name.c_str(), writable.c_str());
    return {};
}

bool Files::Write(const std::string& name, std::string_view bytes) {
    const std::string path = ToWritable(name);
    if (path.empty()) return false;

    // The number starts again in every run, so that files which a killed run left behind are overwritten.
    static std::atomic<int> writes{0};
    // Lies beside the target, because rename works only within one file system. The number keeps
    // threads apart that write the same name at once.
    const std::string fresh = path + ".new" + std::to_string(writes++);
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW | O_CLOEXEC, 0666);
    // The content must reach the disk before the rename; otherwise a crash could leave the final
    // name on an incomplete file.
    bool done = file >= 0 && WriteAll(file, bytes) && fsync(file) == 0;
    // Closes the file after a failure too, and counts an error of close itself.
    if (file >= 0) done = close(file) == 0 && done;
    done = done && rename(fresh.c_str(), path.c_str()) == 0;
    if (!done) {
        LogFault("%s: can't be written: %s", path.c_str(), std::strerror(errno));
        if (file >= 0) unlink(fresh.c_str());
        return false;
    }
    SyncFolder(fs::path(path).parent_path());
    ForgetLookups();
    return true;
}

bool Files::CreateFolder(const std::string& name) {
    std::error_code error;
    // An existing folder is a success even outside the writable path, since nothing has to be
    // changed.
    if (fs::is_directory(IsAbsolute(name) ? name : writable_ + name, error)) return true;
    const std::string path = ToWritable(name);
    if (path.empty()) return false;
    fs::create_directories(path, error);
    // Asks the disk, because create_directories also returns false when the folder already exists,
    // perhaps made by another thread meanwhile.
    return fs::is_directory(path, error);
}

bool Files::RemoveFolder(const std::string& name) {
    const std::string path = ToWritable(name);
    std::error_code error;
    // symlink_status doesn't follow links, so a link to a folder is refused instead of being
    // treated as that folder.
    const bool removed = !path.empty() && fs::is_directory(fs::symlink_status(path, error)) &&
                         fs::remove_all(path, error) > 0 && !error;
    // Also after a failure, as some of the files may be gone already.
    ForgetLookups();
    return removed;
}

bool Files::RemoveFile(const std::string& name) {
    const std::string path = ToWritable(name);
    const bool removed = !path.empty() && unlink(path.c_str()) == 0;
    ForgetLookups();
    return removed;
}

void Files::RemoveFileLater(const std::string& name, std::function<void(bool)> done) {
    static Worker worker;
    // The name is copied, because the caller's string may no longer exist when the worker gets to
    // it.
    worker.Post([this, name, done = std::move(done)] {
        const bool removed = RemoveFile(name);
        if (done) RunOnMainThread([done, removed] { done(removed); });
    });
}

bool Files::Rename(const std::string& from, const std::string& to) {
    // Both names must lie below the writable path. An existing file at the new path is replaced.
    const std::string old_path = ToWritable(from), new_path = ToWritable(to);
    const bool renamed =
        !old_path.empty() && !new_path.empty() && rename(old_path.c_str(), new_path.c_str()) == 0;
    ForgetLookups();
    return renamed;
}
