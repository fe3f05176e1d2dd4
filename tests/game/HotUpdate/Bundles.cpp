/*
 * Installs bundles from archives and folders, reads and compares manifests, and tries the store,
 * file, zip and text helpers beneath them. The fixture points the shared Files object at a
 * temporary folder for the length of one test, because installs and the store write to the disk.
 * Its helpers build an archive there and a manifest for bundle 12, so that a test can make the
 * digests agree or differ. Install tests pass these to BundleInstall and then look at what lies in
 * the live folder. The text and manifest tests use no fixture and work on strings in memory.
 */
#include <gtest/gtest.h>

#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRBundlesManifest.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRKVStore.h"
#include "HotUpdate/ZRStringUtils.h"
#include "HotUpdate/ZRZipUtils.h"
#include "engine/base/Files.h"
#include "tests/game/HotUpdate/Zip.h"

namespace {

class BundleFiles : public testing::Test {
protected:
    BundleFiles() { Files::Get().SetWritablePath(disk.Path()); }
    ~BundleFiles() override {
        // The store is dropped while the path still points into the temporary folder, so that no
        // instance filled by this test is left for the next one.
        ZRKVStore::purge();
        Files::Get().SetWritablePath(old_path);
    }

    // Writes 12.zip, and returns its digest.
    std::string Zip(const ZipEntries& entries) {
        disk.Put("12.zip", Zipped(entries));
        return Md5Hex(disk.Get("12.zip"));
    }

    // Returns a reference into the fixture's manifest, which another call fills anew, so don't
    // keep it across calls. The listed digests are those of the contents "a" and "b"; a test that
    // writes anything else into these files makes them differ.
    const ZRBundle& City(const std::string& md5) {
        manifest.InitWithString(R"({"bundles": {"12": {"id": 12, "md5": ")" + md5 +
                                R"(", "files": {"map/a": {"md5": ")" + Md5Hex("a") +
                                R"("}, "map/b": {"md5": ")" + Md5Hex("b") + R"("}}}}})");
        return manifest.bundles().at(12);
    }

    // Initialised before the constructor's body changes the path, so it still has the former one
    // for the destructor to restore.
    const std::string old_path = Files::Get().WritablePath();
    TempFolder disk;
    const std::string archive = disk / "12.zip", live = disk / "live/";
    ZRBundlesManifest manifest;
};

TEST_F(BundleFiles, AnArchiveInstallsOnlyWhatIsListed) {
    // The third entry is not in the manifest. It is passed over and does not spoil the install,
    // unlike an entry that leads out of the folder.
    const ZRBundle& city = City(Zip({{"map/a", "a"}, {"map/b", "b"}, {"data/constant_tbl.json", "[]"}}));
    ASSERT_TRUE(BundleInstall::FromArchive(city, archive, live));
    EXPECT_EQ(disk.Get("live/map/b"), "b");
    EXPECT_FALSE(std::filesystem::exists(live + "data"));
    ZRBundle record;
    // The install leaves a record beside the files. Read back, it must list the same files as the
    // manifest.
    ASSERT_TRUE(record.InitWithFile(live + "bundle_12.json"));
    EXPECT_FALSE(record.IsDiffFiles(city));
}

TEST_F(BundleFiles, ABadArchiveInstallsNothingAndStaysOnlyIfItIsTheListedOne) {
    const struct {
        const char* what;
        ZipEntries entries;
        // If true, the manifest gets the archive's own digest, so the archive passes as the listed
        // one and has to be refused for its contents. If false, the digest alone gives it away.
        bool has_listed_digest;
    } cases[] = {
        {"another archive", {{"map/a", "a"}, {"map/b", "b"}}, false},
        {"a file is missing", {{"map/a", "a"}}, true},
        {"a file differs", {{"map/a", "a"}, {"map/b", "x"}}, true},
        {"an entry leads out", {{"map/a", "a"}, {"map/b", "b"}, {"../settings.db", "x"}}, true},
    };
    for (const auto& bad : cases) {
        const std::string md5 = Zip(bad.entries);
        EXPECT_FALSE(
            BundleInstall::FromArchive(City(bad.has_listed_digest ? md5 : Md5Hex("other")), archive, live))
            << bad.what;
        // `rm` tells whether there was something to remove, so this checks whether the refused
        // archive was kept and also clears it away for the next case.
        EXPECT_EQ(ZRFileSystem::rm(archive), bad.has_listed_digest) << bad.what;
        // With the archive gone the whole folder must be empty, so neither live files nor
        // half-unpacked ones may be left behind by the refusal.
        EXPECT_TRUE(std::filesystem::is_empty(disk.Path())) << bad.what;
    }
}

TEST_F(BundleFiles, AnInstallThatWasCutOffGoesOn) {
    const ZRBundle& city = City("");
    // The state after an interruption: `map/a` is already live and `map/b` is nowhere. The first
    // call fails and writes no record; once `map/b` is staged, the second succeeds with one file
    // from each place.
    disk.Put("live/map/a", "a");
    EXPECT_FALSE(BundleInstall::FromFolder(city, disk / "staged/", live));
    EXPECT_FALSE(std::filesystem::exists(live + "bundle_12.json"));
    disk.Put("staged/map/b", "b");
    EXPECT_TRUE(BundleInstall::FromFolder(city, disk / "staged/", live));
    EXPECT_TRUE(BundleInstall::MissingFiles(city, live).empty());
}

TEST_F(BundleFiles, TheStoreKeepsOnlyWhatWasFlushed) {
    ZRKVStore::GetInstance()->SetValue("downloader_12", "1", true);
    // Without the flush the "2" exists in memory alone. `purge` drops it, and the next instance
    // reads the "1" that was flushed before.
    ZRKVStore::GetInstance()->SetValue("downloader_12", "2", false);
    ZRKVStore::purge();
    EXPECT_EQ(ZRKVStore::GetInstance()->GetValue("downloader_12"), "1");
    // Clearing takes no separate flush: after the purge the value does not come back from the
    // disk.
    ZRKVStore::GetInstance()->Clear();
    ZRKVStore::purge();
    EXPECT_EQ(ZRKVStore::GetInstance()->GetValue("downloader_12"), "");
}

TEST_F(BundleFiles, FoldersAreUnpackedCopiedAndRemovedWhole) {
    Zip({{"a", "1"}, {"deep/", ""}, {"deep/er/b", "2"}});
    // The entry `deep/` is a folder and is left out of the list; files in nested folders keep
    // their full path.
    EXPECT_EQ(ZRZipUtils::AllFiles(archive), (std::vector<std::string>{"a", "deep/er/b"}));
    ASSERT_TRUE(ZRZipUtils::WriteToPath(archive, disk / "from"));
    // The parent folder `to` does not exist yet, so the copy has to create it.
    ZRFileSystem::cp(disk / "from", disk / "to/here");
    EXPECT_TRUE(ZRFileSystem::rm(disk / "from"));
    EXPECT_FALSE(ZRFileSystem::rm(disk / "from"));
    EXPECT_EQ(disk.Get("to/here/a") + disk.Get("to/here/deep/er/b"), "12");
}

TEST(BundleTexts, KeepEmptyPiecesAndFallBackWithoutANumber) {
    std::vector<std::string> pieces;
    ZRStringUtils::Split("", "/", pieces);
    ZRStringUtils::Split("/a/b/", "/", pieces);
    // "/a/b/" gives four pieces, the first and the last of them empty, hence the bars at both
    // ends. The call with the empty text leaves no piece in the result.
    EXPECT_EQ(ZRVectorUtils::Join(pieces, "|"), "|a|b|");
    EXPECT_EQ(ZRStringUtils::ToInt("12ab", 7), 12);
    EXPECT_EQ(ZRStringUtils::ToInt("ab", 7), 7);
    // 1572864 bytes divided by 1048576 are 1.5.
    EXPECT_EQ(ZRStringUtils::FormatBytesWithMB(1572864), "1.5");
}

TEST(BundleManifest, VersionsCompareAsNumbersAndTimestampsComeFirst) {
    const struct {
        const char *left, *right;
        int count, newer;
    } cases[] = {{"3.78.1", "3.77.9", 0, 1}, {"3.9.0", "3.10.0", 0, -1}, {"3.9.0.1", "3.9.0.2", 3, 0},
                 {"3.9.1", "3.9", 0, 1},     {"3", "3.0.1", 3, -1},      {"", "1", 0, 0}};
    for (const auto& it : cases)
        EXPECT_EQ(ZRBundlesManifest::CompareFullVersion(it.left, it.right, it.count), it.newer) << it.left;

    ZRBundlesManifest ours, theirs;
    ours.appversion = "3.77.5.2";
    theirs.appversion = "3.77.5.1";
    EXPECT_EQ(ours.GetShortVersion(), "3.77.5");
    EXPECT_EQ(ours.Compare(&theirs), 1);
    theirs.timestamp = "1";
    // Only one side has a timestamp, and that outweighs the higher version of the other.
    EXPECT_EQ(ours.Compare(&theirs), -1);
    theirs.platform = "other";
    // Manifests of different platforms have no order, whatever their timestamps say.
    EXPECT_EQ(ours.Compare(&theirs), 0);
}

TEST(BundleManifest, TellsWhichFilesANewerOneAddsChangesAndRemoves) {
    ZRBundlesManifest older, newer;
    older.InitWithString(R"({"bundles": {"1": {"files": {"same": {}, "new": {"md5": "1"}, "gone": {}}},
                                         "2": {"files": {"all": {}}}}})");
    newer.InitWithString(R"({"bundles": {"1": {"files": {"same": {}, "new": {"md5": "2"}, "more": {}}},
                                         "3": {"files": {"all": {}}}}})");
    ZRBundlesManifest::FilesByBundle lists[3];
    // The lists are filled in the order added, changed, removed. A bundle that exists on one side
    // alone gives all its files, as 3 and 2 do. For a changed file the entry of the newer manifest
    // is listed, hence "1new2" with the digest 2.
    older.GetDiffFiles(newer, lists[0], lists[1], lists[2]);
    std::string told;
    for (const auto& list : lists) {
        for (const auto& [id, files] : list)
            for (const ZRBundleFile* file : files) told += std::to_string(id) + file->path + file->md5 + " ";
        told += "| ";
    }
    EXPECT_EQ(told, "1more 3all | 1new2 | 1gone 2all | ");
}

TEST(BundleManifest, DependenciesComeFirstAndBrokenOnesFail) {
    ZRBundlesManifest manifest;
    // An entry whose value is no object, like the comment, is passed over. The dependency -1
    // stands for none, and 99 names a bundle that does not exist.
    ASSERT_TRUE(manifest.InitWithString(R"({"bundles": {"#comment": "",
        "5": {"id": 5, "sum_md5": "abc", "dependOn": "{-1}"},
        "12": {"id": 12, "params": "{1,2}", "dependOn": "{5}"}, "20": {"id": 20, "dependOn": "{99}"},
        "30": {"id": 30, "dependOn": "{31}"}, "31": {"id": 31, "dependOn": "{30}"}}})"));
    EXPECT_EQ(manifest.bundle(5)->zipPath, "bundle_5_abc.zip");
    // The first number in the braces is not one of the values, so "{1,2}" leaves just the 2.
    EXPECT_EQ(manifest.bundle(12)->params.values, std::vector<int>{2});
    EXPECT_EQ(manifest.WithDependencies(12), (std::vector<int>{5, 12}));
    EXPECT_FALSE(manifest.WithDependencies(20));
    // 30 and 31 depend on each other. The walk has to notice the loop and fail instead of running
    // on.
    EXPECT_FALSE(manifest.WithDependencies(30));
    std::set<const ZRBundle*> parents;
    // Parents are the bundles that depend on the given one. From 30 the walk reaches 31 and then
    // 30 again, so 30 ends up in its own set, and the walk has to stop there.
    manifest.CollectParents(5, parents, true);
    manifest.CollectParents(30, parents, false);
    EXPECT_EQ(parents, (std::set{manifest.bundle(12), manifest.bundle(30), manifest.bundle(31)}));

    ZRBundle record;
    record.id = 5;
    // The record has neither a digest nor dependents. Putting it in place of bundle 5 must not
    // wipe what the manifest knows of these two.
    manifest.ReplaceBundle(record);
    EXPECT_EQ(manifest.bundle(5)->sum_md5, "abc");
    EXPECT_EQ(manifest.bundle(5)->dependents, std::vector<int>{12});
}

TEST(BundleManifest, RefusesFilesThatLeaveTheirFolder) {
    // The third path first goes down and then climbs out, so looking at its beginning is not
    // enough. One bad path refuses the whole manifest and leaves no bundles in it.
    for (const std::string path : {"../settings.db", "/settings.db", "map/../../x", ""}) {
        ZRBundlesManifest manifest;
        EXPECT_FALSE(manifest.InitWithString(R"({"bundles": {"1": {"files": {")" + path + R"(": {}}}}})"))
            << path;
        EXPECT_TRUE(manifest.bundles().empty());
    }
}

}  // namespace
