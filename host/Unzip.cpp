/*
 * Unpacks a zip archive with libzip in two passes. The first checks every name through Target and
 * writes nothing; the second writes the entries one by one. A bad name thus stops the work before
 * any file exists, while a failed write leaves the entries before it in place.
 */
#include "host/Unzip.h"

#include <zip.h>

#include <filesystem>
#include <fstream>
#include <memory>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

// Empty for a name that leads out of the folder.
fs::path Target(const fs::path& folder, const char* name) {
    // Normalizing resolves the dots first: "a/../b.txt" becomes "b.txt" and may pass,
    // "a/../../b.txt" becomes "../b.txt" and may not. The test for an empty path must come before
    // the look at its first part.
    const fs::path inside = fs::path(name).lexically_normal();
    const bool leads_out = inside.is_absolute() || inside.empty() || *inside.begin() == "..";
    return leads_out ? fs::path() : folder / inside;
}

bool WriteEntry(zip_t* archive, zip_uint64_t index, const fs::path& target) {
    std::error_code error;
    // A name that ends in a slash is a folder. The error decides, since create_directories also
    // returns false for a folder that already exists.
    if (!target.has_filename()) return fs::create_directories(target, error), !error;
    fs::create_directories(target.parent_path(), error);
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(zip_fopen_index(archive, index, 0),
                                                                  zip_fclose);
    std::ofstream out(target, std::ios::binary);
    if (!entry || !out) return false;
    char bytes[1 << 16];
    zip_int64_t size = 0;
    while ((size = zip_fread(entry.get(), bytes, sizeof bytes)) > 0) out.write(bytes, size);
    // Closing flushes the last bytes, so a full disk can still show up here. A size of 0 means the
    // end of the entry, a negative one a read error.
    out.close();
    return size == 0 && out.good();
}

}  // namespace

bool Unzip(const std::string& archive, const std::string& folder) {
    const std::unique_ptr<zip_t, void (*)(zip_t*)> zip(zip_open(archive.c_str(), ZIP_RDONLY, nullptr),
                                                       zip_discard);
    if (!zip || folder.empty()) {
        LogFault("%s: no archive that can be unpacked", archive.c_str());
        return false;
    }
    const zip_uint64_t count = zip_get_num_entries(zip.get(), 0);
    for (zip_uint64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(zip.get(), i, 0);
        if (name && !Target(folder, name).empty()) continue;
        LogFault("%s: \"%s\" leads out of the folder", archive.c_str(), name ? name : "");
        return false;
    }
    for (zip_uint64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(zip.get(), i, 0);
        if (WriteEntry(zip.get(), i, Target(folder, name))) continue;
        LogFault("%s: \"%s\" can't be unpacked", archive.c_str(), name);
        return false;
    }
    return true;
}
