/*
 * Wraps the engine's file access so that a target's folders exist before anything is written or
 * moved there. Writing and moving stop at the first step that fails and return false. Copying
 * takes a folder apart and calls itself on each entry, so it handles whole trees, but it reports
 * no result.
 */
#include "HotUpdate/ZRFileSystem.h"

#include <filesystem>

#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Files.h"

namespace ZRFileSystem {

namespace {

bool MakeFolderOf(const std::string& path) {
    // A bare file name has no folder to make and counts as success; "a/b/c.zip" makes "a/b".
    const size_t slash = path.rfind('/');
    return slash == std::string::npos || mkdir(path.substr(0, slash));
}

void walk_cp(const std::string& source_dir, const std::string& target_dir) {
    for (std::string entry : Files::Get().List(source_dir)) {
        // With its slash kept, "x/ui/" would give an empty name instead of "ui".
        if (entry.ends_with('/')) entry.pop_back();
        const std::string name = std::filesystem::path(entry).filename();
        // Following these two would copy the folder into itself without end or climb to its
        // parent.
        if (name != "." && name != "..") cp(entry, target_dir + name);
    }
}

}  // namespace

bool mkdir(const std::string& path) { return Files::Get().CreateFolder(path); }

bool WriteDataToFile(std::string_view bytes, const std::string& path) {
    return MakeFolderOf(path) && Files::Get().Write(path, bytes);
}

bool mv(const std::string& source, const std::string& target) {
    return MakeFolderOf(target) && Files::Get().Rename(source, target);
}

void cp(const std::string& source, const std::string& target) {
    if (Files::Get().FileExists(source))
        WriteDataToFile(Files::Get().Read(source), target);
    else if (Files::Get().FolderExists(source) && mkdir(target))
        walk_cp(NormalizeDir(source), NormalizeDir(target));
}

bool rm(const std::string& path) {
    Files& files = Files::Get();
    return files.FolderExists(path) ? files.RemoveFolder(path) : files.RemoveFile(path);
}

std::string NormalizeDir(std::string dir) {
    if (!dir.empty() && !dir.ends_with('/')) dir += '/';
    return dir;
}

void AddSearchPath(const std::string& path, bool front) {
    Files& files = Files::Get();
    const std::string listed_as = NormalizeDir(Files::IsAbsolute(path) ? path : files.Root() + path);
    if (!Utils::ExistVectorElement(files.SearchPaths(), listed_as)) files.AddSearchPath(path, front);
}

}  // namespace ZRFileSystem
