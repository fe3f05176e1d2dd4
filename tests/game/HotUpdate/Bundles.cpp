#include <gtest/gtest.h>
#include <zip.h>

#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRBundlesManifest.h"
#include "HotUpdate/ZRKVStore.h"
#include "engine/base/Files.h"
#include "tests/TempFolder.h"

namespace {

using Entries = std::map<std::string, std::string>;

class BundleFiles : public testing::Test {
protected:
    BundleFiles() { Files::Get().SetWritablePath(disk.Path()); }
    ~BundleFiles() override {
        ZRKVStore::purge();
        Files::Get().SetWritablePath(old_path);
    }

    // Answers the archive's digest.
    std::string Zip(const Entries& entries) {
        zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (const auto& [name, bytes] : entries)
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        zip_close(zip);
        return Md5Hex(disk.Get("12.zip"));
    }

    const ZRBundle& City(const std::string& md5) {
        manifest.InitWithString(R"({"bundles": {"12": {"id": 12, "md5": ")" + md5 +
                                R"(", "files": {"map/a": {"md5": ")" + Md5Hex("a") +
                                R"("}, "map/b": {"md5": ")" + Md5Hex("b") + R"("}}}}})");
        return manifest.bundles().at(12);
    }

    const std::string old_path = Files::Get().WritablePath();
    TempFolder disk;
    const std::string archive = disk / "12.zip", live = disk / "live/";
    ZRBundlesManifest manifest;
};

TEST_F(BundleFiles, AnArchiveInstallsOnlyWhatIsListed) {
    const ZRBundle& city = City(Zip({{"map/a", "a"}, {"map/b", "b"}, {"data/constant_tbl.json", "[]"}}));
    ASSERT_TRUE(BundleInstall::FromArchive(city, archive, live));
    EXPECT_EQ(disk.Get("live/map/b"), "b");
    EXPECT_FALSE(std::filesystem::exists(live + "data"));
    ZRBundle record;
    ASSERT_TRUE(record.InitWithFile(live + "bundle_12.json"));
    EXPECT_FALSE(record.IsDiffFiles(city));
}

TEST_F(BundleFiles, ABadArchiveLeavesNothingBehind) {
    const struct {
        const char* what;
        Entries entries;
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
        EXPECT_TRUE(std::filesystem::is_empty(disk.Path())) << bad.what;
    }
}

TEST_F(BundleFiles, AnInstallThatWasCutOffGoesOn) {
    const ZRBundle& city = City("");
    disk.Put("live/map/a", "a");
    EXPECT_FALSE(BundleInstall::FromFolder(city, disk / "staged/", live));
    EXPECT_FALSE(std::filesystem::exists(live + "bundle_12.json"));
    disk.Put("staged/map/b", "b");
    EXPECT_TRUE(BundleInstall::FromFolder(city, disk / "staged/", live));
    EXPECT_TRUE(BundleInstall::MissingFiles(city, live).empty());
}

TEST_F(BundleFiles, TheStoreKeepsOnlyWhatWasFlushed) {
    ZRKVStore::GetInstance()->SetValue("downloader_12", "1", true);
    ZRKVStore::GetInstance()->SetValue("downloader_12", "2", false);
    ZRKVStore::purge();
    EXPECT_EQ(ZRKVStore::GetInstance()->GetValue("downloader_12"), "1");
    ZRKVStore::GetInstance()->Clear();
    ZRKVStore::purge();
    EXPECT_EQ(ZRKVStore::GetInstance()->GetValue("downloader_12"), "");
}

TEST(BundleManifest, DependenciesComeFirstAndBrokenOnesFail) {
    ZRBundlesManifest manifest;
    ASSERT_TRUE(manifest.InitWithString(R"({"bundles": {"#comment": "", "5": {"id": 5, "sum_md5": "abc"},
        "12": {"id": 12, "params": "{1,2}", "dependOn": "{5}"}, "20": {"id": 20, "dependOn": "{99}"},
        "30": {"id": 30, "dependOn": "{31}"}, "31": {"id": 31, "dependOn": "{30}"}}})"));
    EXPECT_EQ(manifest.bundle(5)->zipPath, "bundle_5_abc.zip");
    EXPECT_EQ(manifest.bundle(12)->params.values, std::vector<int>{2});
    EXPECT_EQ(manifest.WithDependencies(12), (std::vector<int>{5, 12}));
    EXPECT_FALSE(manifest.WithDependencies(20));
    EXPECT_FALSE(manifest.WithDependencies(30));

    ZRBundle record;
    record.id = 5;
    manifest.ReplaceBundle(record);
    EXPECT_EQ(manifest.bundle(5)->sum_md5, "abc");
    EXPECT_EQ(manifest.bundle(5)->dependents, std::vector<int>{12});
}

TEST(BundleManifest, RefusesFilesThatLeaveTheirFolder) {
    for (const std::string path : {"../settings.db", "/settings.db", "map/../../x", ""}) {
        ZRBundlesManifest manifest;
        EXPECT_FALSE(manifest.InitWithString(R"({"bundles": {"1": {"files": {")" + path + R"(": {}}}}})"))
            << path;
        EXPECT_TRUE(manifest.bundles().empty());
    }
}

}  // namespace
