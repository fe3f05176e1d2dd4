// The names of a bundle's files and keys.
#pragma once

#include <string>

namespace ZRBundleUtils {

inline std::string Stem(int id) { return "bundle_" + std::to_string(id); }
// The name of an installed bundle's record file, and of the setting that holds its digest.
inline std::string GetBundleRecord(int id) { return Stem(id) + ".json"; }
inline std::string GetLocBundlePath(const std::string& folder, int id) {
    return folder + GetBundleRecord(id);
}
inline std::string GetBundleZipPath(int id, const std::string& digest) {
    return Stem(id) + "_" + digest + ".zip";
}
inline std::string GetTmpZipPath(const std::string& folder, int id) { return folder + Stem(id) + ".zip"; }
inline std::string GetBundleKey(int id, const std::string& digest) {
    return Stem(id) + "_" + digest + ".json";
}

}  // namespace ZRBundleUtils
