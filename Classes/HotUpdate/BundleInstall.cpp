#include "HotUpdate/BundleInstall.h"

#include "Core/Logger.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRZipUtils.h"
#include "engine/base/Files.h"

bool BundleInstall::HasDigest(const std::string& path, const std::string& md5) {
    // A missing file's digest is empty too.
    return !md5.empty() && Files::Get().Md5(path) == md5;
}

std::optional<ZRBundle> BundleInstall::ReadRecord(int id, const std::string& installed) {
    const std::string path = ZRBundleUtils::GetLocBundlePath(installed, id);
    if (!Files::Get().FileExists(path)) return {};
    ZRBundle record;
    const bool is_read = record.InitWithFile(path) && record.id == id;
    Logger::Event("ZRHotUpdater", "CheckInstalledBundles: bundle.id = %d is %s", id,
                  is_read ? "installed" : "broken!!!");
    if (is_read) return record;
    ZRFileSystem::rm(path);
    return {};
}

std::vector<std::string> BundleInstall::MissingFiles(const ZRBundle& bundle, const std::string& folder) {
    std::vector<std::string> missing;
    for (const auto& [path, file] : bundle.files)
        if (!HasDigest(folder + path, file.md5)) missing.push_back(path);
    return missing;
}

bool BundleInstall::FromFolder(const ZRBundle& bundle, const std::string& staged,
                               const std::string& installed) {
    Files& files = Files::Get();
    const std::vector<std::string> missing = MissingFiles(bundle, installed);
    for (const std::string& path : missing)
        if (!HasDigest(staged + path, bundle.files.at(path).md5)) return false;

    // Removes an older record first: it would claim that a half replaced folder is complete.
    const std::string record = ZRBundleUtils::GetLocBundlePath(installed, bundle.id);
    if (files.FileExists(record) && !files.RemoveFile(record)) return false;
    bool good = files.CreateFolder(installed);
    for (const std::string& path : missing) good = good && ZRFileSystem::mv(staged + path, installed + path);
    good = good && bundle.WriteToFile(record);
    files.ForgetLookups();
    return good;
}

bool BundleInstall::FromArchive(const ZRBundle& bundle, const std::string& archive,
                                const std::string& installed) {
    if (!HasDigest(archive, bundle.md5)) {
        ZRFileSystem::rm(archive);
        return false;
    }
    const std::string aside = archive + ".unpacked";
    const bool good = ZRZipUtils::WriteToPath(archive, aside) && FromFolder(bundle, aside + "/", installed);
    ZRFileSystem::rm(aside);
    return good;
}
