// Files of the game: read-only resources, found through search paths, and the writable folder.
//
// Names are relative ("data/config.json") or absolute. Reading works from any thread; changing the search
// paths belongs to the main thread. Relative names to write lie below the writable path and never lead
// out of it.
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Files {
public:
    static Files& Get();

    // Both paths get a "/" at their end.
    void SetRoot(std::string folder);
    void SetWritablePath(std::string folder);
    const std::string& Root() const { return root_; }
    const std::string& WritablePath() const { return writable_; }

    // Files are searched in these folders, in their order, then in the root. SearchPaths returns absolute
    // paths that end in "/".
    void AddSearchPath(const std::string& folder, bool in_front = false);
    bool RemoveSearchPath(const std::string& folder);  // removes only the folder's first entry
    void SetSearchPaths(const std::vector<std::string>& folders);
    const std::vector<std::string>& SearchPaths() const { return search_paths_; }

    std::string FullPath(const std::string& name) const;  // empty when there is no such file
    static bool IsAbsolute(std::string_view name) { return name.starts_with('/'); }
    bool FileExists(const std::string& name) const { return !FullPath(name).empty(); }
    bool FolderExists(const std::string& name) const;

    // The whole file; empty if it's missing. Pictures, JSON and other resources go through the unscrambler.
    std::string Read(const std::string& name) const;
    using Unscramble = std::function<std::string(std::string bytes)>;
    void SetUnscrambler(Unscramble unscramble) { unscramble_ = std::move(unscramble); }

    // The full path of a name to write; empty, with a log line, when it leads out of the writable path.
    std::string ToWritable(const std::string& name) const;
    // These return false if they fail. Write replaces the file in one step: after a crash there is the old
    // content or the new one, never a part.
    bool Write(const std::string& name, std::string_view bytes);
    bool CreateFolder(const std::string& name);  // with its parents; also true if it exists already
    bool RemoveFolder(const std::string& name);
    bool RemoveFile(const std::string& name);
    // Removes the file on another thread; `done` runs on the main thread.
    void RemoveFileLater(const std::string& name, std::function<void(bool)> done);
    bool Rename(const std::string& from, const std::string& to);

    // Full paths, folders ending in "/"; "." and ".." are listed as well.
    std::vector<std::string> List(const std::string& folder) const;
    int64_t FileSize(const std::string& name) const;  // -1 when missing
    std::string Md5(const std::string& name) const;   // lower case hex; empty when missing

    // A map of texts as an XML property list.
    std::map<std::string, std::string> ReadTextMap(const std::string& name) const;
    bool WriteTextMap(const std::string& name, const std::map<std::string, std::string>& texts);

    void ForgetLookups();
    // Rises whenever a name may lead to another file than before.
    unsigned Changes() const { return changes_; }

private:
    void Forget();
    std::string AsSearchPath(const std::string& folder) const;
    std::string Resolve(const std::string& name, bool (*fits)(const std::string& path)) const;
    std::string FolderPath(const std::string& name) const;  // empty when there is no such folder

    std::string root_, writable_;
    std::vector<std::string> search_paths_;
    Unscramble unscramble_;
    std::atomic<unsigned> changes_ = 0;
    mutable std::mutex lock_;
    mutable std::unordered_map<std::string, std::string> found_;
};

// Digests as lower case hex.
std::string Md5Hex(std::string_view bytes);
std::string Sha1Hex(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);
