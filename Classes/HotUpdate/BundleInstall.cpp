#include "HotUpdate/BundleInstall.h"

#include "HotUpdate/ZRBundle.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"

namespace {

bool HasDigest(const std::string& path, const std::string& md5) {
    // A missing file's digest is empty too.
    return !md5.empty() && Files::Get().Md5(path) == md5;
}

}  // namespace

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

    // An older record must not vouch for a folder that is half replaced.
    const std::string record = installed + bundle.RecordName();
    if (files.FileExists(record) && !files.RemoveFile(record)) return false;
    bool good = files.CreateFolder(installed);
    for (const std::string& path : missing) {
        const std::string target = installed + path;
        good = good && files.CreateFolder(target.substr(0, target.rfind('/'))) &&
               files.Rename(staged + path, target);
    }
    good = good && bundle.WriteToFile(record);
    files.ForgetLookups();
    return good;
}

bool BundleInstall::FromArchive(const ZRBundle& bundle, const std::string& archive,
                                const std::string& installed) {
    Files& files = Files::Get();
    const std::string aside = archive + ".unpacked";
    const bool good = HasDigest(archive, bundle.md5) && UnpackArchive(archive, aside) &&
                      FromFolder(bundle, aside + "/", installed);
    if (files.FolderExists(aside)) files.RemoveFolder(aside + "/");
    files.RemoveFile(archive);
    return good;
}
