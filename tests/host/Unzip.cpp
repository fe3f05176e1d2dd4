/*
 * Packs small archives with libzip and unpacks them again, to check that folders are created, that
 * a missing archive is refused and that one bad name stops the whole archive.
 */
#include "host/Unzip.h"

#include <zip.h>

#include "engine/base/Files.h"

namespace {

void Pack(const std::string& path, const std::map<std::string, std::string>& files) {
    // Truncating matters because b.zip is packed three times. The texts aren't copied: libzip
    // reads them in zip_close, so `files` must live until then.
    zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, text] : files)
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    zip_close(archive);
}

}  // namespace

TEST(Unzip, WritesFilesInTheirFolders) {
    Files& files = Files::Get();
    const std::string archive = files.WritablePath() + "a.zip";
    Pack(archive, {{"table.json", "[]"}, {"ui/deep/button.png", "pixels"}});
    EXPECT_TRUE(Unzip(archive, files.WritablePath() + "out"));
    EXPECT_EQ(files.Read(files.WritablePath() + "out/ui/deep/button.png"), "pixels");
    EXPECT_EQ(files.Read(files.WritablePath() + "out/table.json"), "[]");
    EXPECT_FALSE(Unzip(files.WritablePath() + "none.zip", files.WritablePath() + "out"));
}

TEST(Unzip, WritesNothingWhenANameLeadsOutOfTheFolder) {
    Files& files = Files::Get();
    const std::string archive = files.WritablePath() + "b.zip";
    // Straight up, one folder down and two up, and an absolute path. The map sorts the names, so
    // only "ok/..." comes after first.txt, and even then first.txt must not be written.
    for (const std::string name : {"../stolen.txt", "ok/../../stolen.txt", "/tmp/larderfell-stolen.txt"}) {
        Pack(archive, {{"first.txt", "1"}, {name, "2"}});
        EXPECT_FALSE(Unzip(archive, files.WritablePath() + "safe")) << name;
    }
    EXPECT_FALSE(files.FileExists(files.WritablePath() + "stolen.txt"));
    EXPECT_FALSE(files.FileExists(files.WritablePath() + "safe/first.txt"));
}
