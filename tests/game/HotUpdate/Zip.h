#pragma once

#include <zip.h>

#include <map>
#include <string>

#include "tests/TempFolder.h"

using ZipEntries = std::map<std::string, std::string>;

// The bytes of an archive with these names and contents. Names aren't checked: tests need harmful ones, too.
inline std::string Zipped(const ZipEntries& entries) {
    const TempFolder folder;
    zip_t* zip = zip_open((folder / "a.zip").c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, bytes] : entries)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
    zip_close(zip);
    return folder.Get("a.zip");
}
