/*
 * Packs files into a zip and unpacks zips again, each test in a fresh temporary folder whose
 * "player" subfolder is set as the writable path. The fixture's Zip writes small archives directly
 * with libzip, so a test can choose entry names freely, hostile ones included. The answers of
 * PackFiles and UnpackArchive are then compared with what lies on the disk, both below the
 * writable path and beside it.
 */
#include "engine/base/Archive.h"

#include <zip.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "tests/TempFolder.h"

namespace {

class ArchiveTest : public testing::Test {
protected:
    ArchiveTest() {
        std::filesystem::create_directory(disk / "player");
        Files::Get().SetWritablePath(disk / "player");
    }

    // A name with a closing slash becomes a folder entry, any other a file holding the three bytes
    // "new". The old a.zip is truncated first, so a second call in the same test replaces it.
    std::string Zip(const std::vector<std::string>& names) {
        zip_t* zip = zip_open((disk / "a.zip").c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (const std::string& name : names)
            if (name.ends_with('/'))
                zip_dir_add(zip, name.c_str(), 0);
            else
                zip_file_add(zip, name.c_str(), zip_source_buffer(zip, "new", 3, 0), 0);
        // libzip reads the sources only when the archive is closed, so their buffers must live
        // until here, as the literal "new" does.
        zip_close(zip);
        return disk / "a.zip";
    }

    TempFolder disk;
};

TEST_F(ArchiveTest, PackedFilesComeOutAsTheyWere) {
    const std::string large(200'000, 'x');
    disk.Put("player/logs/a.log", large);
    disk.Put("player/logs/b.log", "");
    const std::string archive = disk / "player/logs/log.zip";
    ASSERT_TRUE(PackFiles(archive, {disk / "player/logs/a.log", disk / "player/logs/b.log"}));
    // Merely storing the 200,000 bytes would exceed this limit, so the check proves that they were
    // compressed.
    EXPECT_LT(std::filesystem::file_size(archive), 5000u);
    ASSERT_TRUE(UnpackArchive(archive, "out/deep"));
    EXPECT_EQ(disk.Get("player/out/deep/a.log"), large);
    EXPECT_TRUE(std::filesystem::exists(disk / "player/out/deep/b.log"));

    EXPECT_FALSE(PackFiles(disk / "player/none.zip", {disk / "player/none.log"}));
    // The source exists this time; it is the target beside the writable path that is refused.
    EXPECT_FALSE(PackFiles(disk / "outside.zip", {disk / "player/logs/a.log"}));
    EXPECT_FALSE(std::filesystem::exists(disk / "player/none.zip"));
}

TEST_F(ArchiveTest, FoldersAreMadeAndOldFilesReplaced) {
    // The old text is longer than "new", so a replacement that didn't shorten the file would leave
    // a visible tail.
    disk.Put("player/out/data/a.json", "old and longer");
    ASSERT_TRUE(UnpackArchive(Zip({"data/", "data/a.json", "empty/", "x/y/b.json"}), disk / "player/out/"));
    EXPECT_EQ(disk.Get("player/out/data/a.json"), "new");
    EXPECT_EQ(disk.Get("player/out/x/y/b.json"), "new");
    EXPECT_TRUE(std::filesystem::is_directory(disk / "player/out/empty"));
}

TEST_F(ArchiveTest, NoEntryLeadsOutOfTheFolder) {
    disk.Put("player/save", "old");
    disk.Put("outside/x", "old");
    std::filesystem::create_directory(disk / "player/out");
    std::filesystem::create_symlink(disk / "outside", disk / "player/out/link");
    std::filesystem::create_symlink(disk / "outside/x", disk / "player/out/x");
    // Seen from player/out, "a/../../save" goes into a, back to out, up to player and so ends at
    // player/save. The last name stays inside by its letters and leaves only through the symbolic
    // link.
    for (const std::string name : {"../save", "../../outside/x", "a/../../save", "/save", "..", "link/x"})
        EXPECT_FALSE(UnpackArchive(Zip({"first", name}), "out")) << name;
    EXPECT_TRUE(UnpackArchive(Zip({"x"}), "out")) << "the link itself is replaced";
    EXPECT_FALSE(UnpackArchive(Zip({"x"}), disk / "outside"));
    EXPECT_EQ(disk.Get("player/save"), "old");
    EXPECT_EQ(disk.Get("outside/x"), "old");
}

TEST_F(ArchiveTest, ADamagedArchiveAnswersFalse) {
    // The comma runs Zip for its effect on the disk, then reads the archive it has left there.
    std::string bytes = (Zip({"a", "b"}), disk.Get("a.zip"));
    // One letter of an entry's data changes while the zip's structure stays whole, so only the
    // checksum can tell.
    bytes[bytes.find("new")] = 'N';
    disk.Put("changed.zip", bytes);
    // A zip has its directory at the end, so the first 40 bytes hold no list of entries.
    disk.Put("cut.zip", bytes.substr(0, 40));
    for (const char* name : {"changed.zip", "cut.zip", "none.zip"})
        EXPECT_FALSE(UnpackArchive(disk / name, "out"));
}

}  // namespace
