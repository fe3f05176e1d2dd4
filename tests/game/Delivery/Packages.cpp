// The slim packages that the build makes from content/delivery.json.
#include "Core/ZRJSONUtils.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "tests/TempFolder.h"

namespace {

namespace fs = std::filesystem;

// The parameter is one way of delivery and also the name of its folder under build/delivery.
class SlimPackage : public testing::TestWithParam<std::string> {};

Value ReadJson(const std::string& path) { return ZRJSONUtils::JSONStringToValueMap(Files::Get().Read(path)); }

// Plays the part of a device: fetches each download that the list names, checks it, and then looks
// for each file of the full game in the package or among what arrived.
TEST_P(SlimPackage, AndItsDownloadsMakeTheWholeGame) {
    Files& files = Files::Get();
    const TempFolder device;
    files.SetWritablePath(device.Path());
    const std::string way = GetParam(), built = fs::absolute("build/delivery/"), package = built + way + "/";
    const bool is_bundles = way == "bundles";
    const std::string served = built + "server/" + (is_bundles ? "cn" : way) + "/";
    // Archives are unpacked into "got" for each way, but the files of packs and hot lie under
    // "assets/" there.
    const std::string arrived = device / (is_bundles ? "got/" : "got/assets/");

    const Value list =
        is_bundles ? ReadJson(package + "data/manifest.json")["bundles"] : ReadJson(served + "index.json");
    for (const auto& [name, entry] : list.AsMap()) {
        // Only bundles can be served as loose files, which are then copied one by one.
        const bool is_archive = !is_bundles || entry["isCompress"].AsBool();
        if (is_archive) {
            // A bundle's archive carries the "sum_md5" of its entry in its name, while "md5" is
            // the sum of the archive itself.
            const std::string archive =
                served + (is_bundles ? "bundle_" + name + "_" + entry["sum_md5"].AsText() : name) + ".zip";
            EXPECT_EQ(files.Md5(archive), entry["md5"].AsText()) << name;
            EXPECT_EQ(files.FileSize(archive), entry["size"].AsLong()) << name;
            ASSERT_TRUE(UnpackArchive(archive, device / "got")) << name;
        }
        for (const auto& [path, file] : entry["files"].AsMap()) {
            if (!is_archive) device.Put("got/" + path, files.Read(served + path));
            EXPECT_EQ(files.Md5(arrived + path), file["md5"].AsText()) << path;
        }
    }

    for (const auto& file : fs::recursive_directory_iterator(files.Root())) {
        const std::string name = file.path().string().substr(files.Root().size());
        if (!file.is_regular_file()) continue;
        EXPECT_TRUE(fs::exists(package + name) || fs::exists(arrived + name)) << name;
    }
    // A package that still held the whole game would pass the loop above; these two show that it
    // really is slim.
    EXPECT_TRUE(fs::exists(package + "layout/map/city_1.json"));
    EXPECT_FALSE(fs::exists(package + "layout/map/city_2.json"));
    EXPECT_EQ(fs::exists(package + "data/manifest.json"), is_bundles);
}

INSTANTIATE_TEST_SUITE_P(Delivery, SlimPackage, testing::Values("bundles", "packs", "hot"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
