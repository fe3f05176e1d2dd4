// A folder for one test, removed when the test ends.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

class TempFolder {
public:
    TempFolder() {
        // mkdtemp creates the folder and writes its unique suffix over the six X's, so it needs a
        // string it may change.
        std::string name = std::filesystem::temp_directory_path() / "larderfell-XXXXXX";
        path_ = std::string(mkdtemp(name.data())) + "/";
    }
    ~TempFolder() { std::filesystem::remove_all(path_); }
    TempFolder(const TempFolder&) = delete;

    const std::string& Path() const { return path_; }  // ends in "/"
    std::string operator/(const std::string& name) const { return path_ + name; }

    // Makes the parent folders first, since a stream can't: "fx/chest.json" works in an empty
    // folder. An existing file is replaced.
    void Put(const std::string& name, std::string_view bytes) const {
        std::filesystem::create_directories(std::filesystem::path(path_ + name).parent_path());
        std::ofstream(path_ + name, std::ios::binary) << bytes;
    }
    // A file that can't be opened reads as empty.
    std::string Get(const std::string& name) const {
        std::ostringstream bytes;
        bytes << std::ifstream(path_ + name, std::ios::binary).rdbuf();
        return bytes.str();
    }

private:
    std::string path_;
};
