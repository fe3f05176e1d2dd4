// A bundle of content that is downloaded after the game's install: an entry of the manifest, or the record of
// an installed bundle.
#pragma once

#include <rapidjson/fwd.h>

#include <map>
#include <string>
#include <vector>

struct ZRBundleFile {
    int bundle_id = 0;
    std::string path;  // below the install folder
    int size = 0;
    std::string md5;  // lower case
};

// `values` are a chapter and its areas (type 1), or chapters (type 2). A bundle's "chapter" is a city.
struct ZRBundleParams {
    int type = 0;
    std::vector<int> values;

    std::vector<int> Chapters() const;
    std::vector<int> Areas() const;
};

inline constexpr int kNoBundle = -1;

class ZRBundle {
public:
    // Return false and change nothing if the JSON is no object or lists a file outside the install folder.
    bool Init(const rapidjson::Value& object);
    bool InitWithFile(const std::string& path);
    // Writes the JSON object as it was read, including keys that the game doesn't know.
    bool WriteToFile(const std::string& path) const;

    const ZRBundleFile* bundle_file(const std::string& path) const;
    void AddBundleFile(const std::string& path, ZRBundleFile file) { files[path] = std::move(file); }
    int GetFileBytes() const;
    bool IsDiffFiles(const ZRBundle& other) const;

    int id = 0;
    bool isSilent = false;    // may download in the background
    bool isCompress = false;  // downloaded as one archive, else file by file
    bool isRetain = false;    // ships with the package
    int priority = 0;         // larger is more urgent
    std::string zipPath;
    std::string md5;      // of the archive
    std::string sum_md5;  // identifies the content
    int size = 0;         // of the archive
    std::string name;
    ZRBundleParams params;
    std::vector<int> dependOn;
    std::vector<int> dependents;  // filled by the manifest
    std::map<std::string, ZRBundleFile> files;

private:
    std::string document_;
};
