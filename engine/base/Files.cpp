/*
 * Finds the game's files on disk, reads them whole and computes digests. A relative name is tried
 * in the search folders in order and then in the root, and hits are kept in found_ to spare later
 * searches. A change of the folders goes through Forget, which empties these hits and raises the
 * counter behind Changes. Read, FileSize and Md5 start from FullPath, List from FolderPath. The
 * mutex is held while the folders are changed or searched, but not while file contents are read.
 */
#include "engine/base/Files.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

// An empty path stays empty: "/" would name the root of the disk, and FolderPath passes on "not
// found" this way.
std::string AsFolder(std::string path) {
    if (!path.empty() && !path.ends_with('/')) path += '/';
    return path;
}

// stat follows links, so a link to a regular file counts as a file. If stat fails, there is no
// file.
bool IsFile(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISREG(info.st_mode);
}

bool IsFolder(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISDIR(info.st_mode);
}

// Calls `take` with one piece after the other. False when the file can't be opened or read.
template <class Take>
bool ReadPieces(const std::string& path, Take take) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return false;
    char piece[64 * 1024];
    ssize_t got;
    while ((got = read(file, piece, sizeof piece)) > 0) take(piece, static_cast<size_t>(got));
    close(file);
    // 0 means the end of the file, -1 a failure. Pieces read before a failure have already gone to
    // `take`, so the caller must drop them.
    return got == 0;
}

// A running digest as lower case hex.
class Digest {
public:
    explicit Digest(const EVP_MD* kind) { EVP_DigestInit_ex(context_, kind, nullptr); }
    ~Digest() { EVP_MD_CTX_free(context_); }
    // A copy would free the same context twice.
    Digest(const Digest&) = delete;

    void Add(const void* bytes, size_t size) { EVP_DigestUpdate(context_, bytes, size); }
    // Finishes the digest: call it once, and add nothing afterwards. Each byte gives two digits,
    // the high half first, so 0xA7 becomes "a7".
    std::string Hex() {
        unsigned char digest[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        EVP_DigestFinal_ex(context_, digest, &size);
        std::string hex;
        for (unsigned i = 0; i < size; i++)
            for (const int half : {digest[i] >> 4, digest[i] & 15}) hex += "0123456789abcdef"[half];
        return hex;
    }

private:
    EVP_MD_CTX* context_ = EVP_MD_CTX_new();
};

std::string HexOf(const EVP_MD* kind, std::string_view bytes) {
    Digest digest(kind);
    digest.Add(bytes.data(), bytes.size());
    return digest.Hex();
}

}  // namespace

std::string Md5Hex(std::string_view bytes) { return HexOf(EVP_md5(), bytes); }
std::string Sha1Hex(std::string_view bytes) { return HexOf(EVP_sha1(), bytes); }
std::string Sha256Hex(std::string_view bytes) { return HexOf(EVP_sha256(), bytes); }

Files& Files::Get() {
    static Files files;
    return files;
}

void Files::SetRoot(std::string folder) {
    std::lock_guard guard(lock_);
    // Made absolute so that a later change of the working directory doesn't move the root.
    root_ = AsFolder(fs::absolute(folder).lexically_normal());
    Forget();
}

void Files::SetWritablePath(std::string folder) {
    std::lock_guard guard(lock_);
    // ToWritable compares paths with this one as text, so it must be absolute, free of ".." and
    // end in "/".
    writable_ = AsFolder(fs::absolute(folder).lexically_normal());
    Forget();
}

// The caller holds the lock. A relative folder is joined to the root of this moment; a later
// SetRoot doesn't move it.
std::string Files::AsSearchPath(const std::string& folder) const {
    return AsFolder(IsAbsolute(folder) ? folder : root_ + folder);
}

void Files::AddSearchPath(const std::string& folder, bool in_front) {
    std::lock_guard guard(lock_);
    search_paths_.insert(in_front ? search_paths_.begin() : search_paths_.end(), AsSearchPath(folder));
    Forget();
}

bool Files::RemoveSearchPath(const std::string& folder) {
    std::lock_guard guard(lock_);
    auto found = std::find(search_paths_.begin(), search_paths_.end(), AsSearchPath(folder));
    if (found == search_paths_.end()) return false;
    search_paths_.erase(found);
    Forget();
    return true;
}

void Files::SetSearchPaths(const std::vector<std::string>& folders) {
    std::vector<std::string> paths;
    std::lock_guard guard(lock_);
    // The new list is built apart from the old one, so `folders` may even be the reference that
    // SearchPaths returns.
    for (const std::string& folder : folders) paths.push_back(AsSearchPath(folder));
    search_paths_ = std::move(paths);
    Forget();
}

// The caller holds the lock.
void Files::Forget() {
    found_.clear();
    ++changes_;
}

// Takes the lock itself, so a method that already holds it must call Forget instead; the mutex
// isn't recursive.
void Files::ForgetLookups() {
    std::lock_guard guard(lock_);
    Forget();
}

// The caller holds the lock. The first path that fits wins: with the search path "/g/hd/" and the
// root "/g/", "a.png" is tried as "/g/hd/a.png", then as "/g/a.png". An absolute name is checked
// only where it stands.
std::string Files::Resolve(const std::string& name, bool (*fits)(const std::string&)) const {
    if (name.empty()) return {};
    if (IsAbsolute(name)) return fits(name) ? name : std::string();
    for (const std::string& folder : search_paths_)
        if (std::string path = folder + name; fits(path)) return path;
    std::string path = root_ + name;
    return fits(path) ? path : std::string();
}

std::string Files::FullPath(const std::string& name) const {
    std::lock_guard guard(lock_);
    // A remembered path is checked again because the file may be gone by now. A new file in an
    // earlier search folder, however, is noticed only after Forget.
    if (const auto found = found_.find(name); found != found_.end() && IsFile(found->second))
        return found->second;
    std::string path = Resolve(name, IsFile);
    // Missing files aren't remembered: a download may bring them at any time.
    if (!path.empty() && !IsAbsolute(name)) found_[name] = path;
    return path;
}

std::string Files::FolderPath(const std::string& name) const {
    std::lock_guard guard(lock_);
    return AsFolder(Resolve(name, IsFolder));
}

bool Files::FolderExists(const std::string& name) const { return !FolderPath(name).empty(); }

std::string Files::Read(const std::string& name) const {
    std::string bytes;
    const std::string path = FullPath(name);
    if (path.empty()) return bytes;
    // The size only serves the reservation. If it can't be had, reading goes on without it.
    std::error_code error;
    const auto whole = fs::file_size(path, error);
    if (!error) bytes.reserve(whole);  // a large file would be copied at each growth
    if (!ReadPieces(path, [&](const char* piece, size_t size) { bytes.append(piece, size); })) {
        LogFault("%s: can't be read", path.c_str());
        return {};
    }
    static constexpr const char* kScrambled[] = {".json", ".plist", ".png",     ".jpg",
                                                 ".fsh",  ".vsh",   ".pvr.ccz", ".pkm"};
    // The requested name decides, not the path it was found under.
    if (unscramble_ &&
        std::ranges::any_of(kScrambled, [&](auto ending) { return name.find(ending) != name.npos; }))
        return unscramble_(std::move(bytes));
    return bytes;
}

std::vector<std::string> Files::List(const std::string& folder) const {
    std::vector<std::string> paths;
    const std::string path = FolderPath(folder);
    if (path.empty()) return paths;
    paths = {path + "./", path + "../"};
    std::error_code error;
    // If the folder can't be opened, the loop ends at once and only "./" and "../" are returned.
    for (const fs::directory_entry& entry : fs::directory_iterator(path, error))
        paths.push_back(entry.is_directory(error) ? entry.path().string() + "/" : entry.path().string());
    // The first two entries stay in front, so sorting starts behind them.
    std::sort(paths.begin() + 2, paths.end());
    return paths;
}

int64_t Files::FileSize(const std::string& name) const {
    struct stat info;
    // A missing file has an empty path, on which stat fails.
    return stat(FullPath(name).c_str(), &info) == 0 ? info.st_size : -1;
}

// Digests the bytes as they lie on disk, before any unscrambling, and piece by piece, so that a
// large file needn't fit into memory.
std::string Files::Md5(const std::string& name) const {
    Digest digest(EVP_md5());
    const bool read =
        ReadPieces(FullPath(name), [&](const char* piece, size_t size) { digest.Add(piece, size); });
    return read ? digest.Hex() : std::string();
}
