/*
 * Writes, unpacks and lists zip archives with libzip, finding paths through Files. Unpacking goes
 * over the entries twice, first to check the names and then to write, so a bad name is found
 * before anything is on disk. Failures are logged through Refuse, whose false becomes the result.
 */
#include "engine/base/Archive.h"

#include <zip.h>

#include <cstdio>
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

bool Refuse(const std::string& archive, const char* entry, const char* why) {
    LogFault("%s: %s: %s", archive.c_str(), entry, why);
    return false;
}

// Judges the name alone, without the disk: "a/../b" becomes "b" and passes, "a/../../b" becomes
// "../b" and doesn't. The test for empty must precede the look at the first part.
bool LeadsOut(const fs::path& name) {
    const fs::path way = name.lexically_normal();
    return way.is_absolute() || way.empty() || *way.begin() == "..";
}

bool Unpack(zip_t* zip, zip_uint64_t index, const std::string& to) {
    Files& files = Files::Get();
    if (to.ends_with('/')) return files.CreateFolder(to);
    const std::string path = files.ToWritable(to);
    if (path.empty() || !files.CreateFolder(fs::path(path).parent_path())) return false;

    std::remove(path.c_str());  // so that a link in its place isn't followed
    std::FILE* file = std::fopen(path.c_str(), "wb");
    zip_file_t* entry = zip_fopen_index(zip, index, 0);
    char piece[64 * 1024];
    zip_int64_t got = -1;
    while (file && entry && (got = zip_fread(entry, piece, sizeof piece)) > 0)
        if (std::fwrite(piece, 1, static_cast<size_t>(got), file) != static_cast<size_t>(got)) break;
    // `got` is 0 only if the loop reached the entry's end; it is negative after a failed read and
    // positive after a failed write.
    const bool whole = entry && zip_fclose(entry) == 0 && got == 0;
    // fclose writes what is still buffered, so its result counts. It comes before `whole` so that
    // the file is closed in any case.
    return file && std::fclose(file) == 0 && whole;
}

}  // namespace

bool PackFiles(const std::string& archive, const std::vector<std::string>& files) {
    const std::string path = Files::Get().ToWritable(archive);
    if (path.empty()) return false;
    int error = 0;
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    if (!zip) return Refuse(path, "new archive", "can't be written");
    std::vector<std::string> contents;  // lent to the archive until it is closed
    // Without this, growing would move the strings, and short ones carry their bytes along, away
    // from the address lent to the archive.
    contents.reserve(files.size());
    for (const std::string& file : files) {
        const std::string& bytes = contents.emplace_back(Files::Get().Read(file));
        zip_source_t* source = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
        const std::string name = fs::path(file).filename();
        // Fails for a second file with the same last part, as in "a/x.txt" and "b/x.txt".
        if (Files::Get().FileExists(file) && zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) >= 0)
            continue;
        // The archive owns a source only once it is added; after a failure it must be freed here.
        zip_source_free(source);
        zip_discard(zip);
        return Refuse(path, file.c_str(), "can't be packed");
    }
    if (zip_close(zip) == 0) return true;
    Refuse(path, "new archive", zip_strerror(zip));
    // A failed zip_close leaves the archive open.
    zip_discard(zip);
    return false;
}

bool UnpackArchive(const std::string& archive, const std::string& folder) {
    int error = 0;
    zip_t* zip = zip_open(Files::Get().FullPath(archive).c_str(), ZIP_RDONLY, &error);
    if (!zip) return Refuse(archive, "archive", "missing, or no zip archive");

    const auto entries = static_cast<zip_uint64_t>(zip_get_num_entries(zip, 0));
    bool good = true;
    for (zip_uint64_t i = 0; i < entries && good; i++)
        if (const char* name = zip_get_name(zip, i, 0); LeadsOut(name))
            good = Refuse(archive, name, "leads out of the folder; nothing unpacked");
    for (zip_uint64_t i = 0; i < entries && good; i++) {
        const std::string name = zip_get_name(zip, i, 0);
        if (!Unpack(zip, i, folder + "/" + name)) good = Refuse(archive, name.c_str(), "can't be unpacked");
    }
    zip_discard(zip);
    // After a failure too, since earlier entries may already be on disk.
    Files::Get().ForgetLookups();
    return good;
}

std::vector<std::string> ListArchive(const std::string& archive) {
    std::vector<std::string> names;
    zip_t* zip = zip_open(Files::Get().FullPath(archive).c_str(), ZIP_RDONLY, nullptr);
    if (!zip) return names;
    for (zip_int64_t i = 0; i < zip_get_num_entries(zip, 0); i++)
        if (const std::string name = zip_get_name(zip, i, 0); !name.ends_with('/')) names.push_back(name);
    zip_discard(zip);
    return names;
}
