/*
 * Checks how files are found, read, written, listed, hashed and removed, on real folders below a
 * temporary one. Names to be read go through the search paths and then the root, whereas changes
 * are confined to the writable "player" folder. Most tests therefore put a file straight on the
 * disk and ask Files for it, or change it through Files and look at the disk. The fixture has its
 * own Files object, so paths and unscramblers set in one test don't reach the next.
 */
#include "engine/base/Files.h"

#include "engine/base/Log.h"
#include "tests/FullDisk.h"
#include "tests/MainThread.h"
#include "tests/TempFolder.h"

namespace fs = std::filesystem;

namespace {

class FilesTest : public testing::Test {
protected:
    FilesTest() {
        files.SetRoot(disk / "root");
        fs::create_directory(disk / "player");
        files.SetWritablePath(disk / "player");
    }

    TempFolder disk;
    Files files;
};

TEST_F(FilesTest, NamesAreFoundThroughTheSearchPathsThenTheRoot) {
    disk.Put("root/a.txt", "root");
    disk.Put("root/lang/en/a.txt", "english");
    disk.Put("mod/a.txt", "mod");
    EXPECT_EQ(files.Read("a.txt"), "root");

    files.AddSearchPath("lang/en");
    EXPECT_EQ(files.Read("a.txt"), "english") << "a look-up made before must not hold any more";
    // The true puts this path before the ones added earlier, so "mod" wins over "lang/en".
    files.AddSearchPath(disk / "mod", true);
    EXPECT_EQ(files.Read("a.txt"), "mod");
    // Paths come back in search order, made absolute against the root and with a closing slash,
    // whichever way they were given. The root itself is not among them.
    EXPECT_EQ(files.SearchPaths(), (std::vector{disk / "mod/", disk / "root/lang/en/"}));

    // SetSearchPaths drops every path that isn't in the new list.
    std::vector<std::string> rest = files.SearchPaths();
    std::erase(rest, disk / "mod/");
    files.SetSearchPaths(rest);
    EXPECT_EQ(files.Read("a.txt"), "english");
    EXPECT_EQ(files.FullPath("lang"), "") << "a folder is no file";
    EXPECT_EQ(files.Read("none.txt"), "");
}

TEST_F(FilesTest, AFileThatVanishedOrArrivedOutsideIsSeen) {
    disk.Put("root/a.txt", "root");
    disk.Put("mod/a.txt", "mod");
    files.AddSearchPath(disk / "mod");
    EXPECT_EQ(files.Read("a.txt"), "mod");
    // The place found by the read above is now stale, and the search has to go on to the root.
    fs::remove(disk / "mod/a.txt");
    EXPECT_EQ(files.Read("a.txt"), "root");
    // This miss must not be remembered, since the file appears right after it.
    EXPECT_FALSE(files.FileExists("b.txt"));
    disk.Put("root/b.txt", "new");
    EXPECT_TRUE(files.FileExists("b.txt"));
}

TEST_F(FilesTest, OnlyResourcesPassTheUnscrambler) {
    files.SetUnscrambler([](std::string bytes) { return "<" + bytes + ">"; });
    // "a.json.bak" and "a.pvr.ccz" pass although "a.ccz" below does not, so the last ending alone
    // doesn't decide.
    for (const char* name : {"a.json", "a.json.bak", "a.png", "a.pvr.ccz", "a.fsh"}) {
        disk.Put(std::string("root/") + name, "x");
        EXPECT_EQ(files.Read(name), "<x>") << name;
    }
    for (const char* name : {"a.mp3", "a.ccz", "a.ttf"}) {
        disk.Put(std::string("root/") + name, "x");
        EXPECT_EQ(files.Read(name), "x") << name;
    }
}

TEST_F(FilesTest, NothingIsChangedOutsideTheWritablePath) {
    disk.Put("outside/a.txt", "mine");
    // This folder's name begins with that of the writable one, so a plain comparison of prefixes
    // would let it in.
    disk.Put("player-two/a.txt", "mine");
    fs::create_symlink(disk / "outside", disk / "player/link");
    fs::create_symlink(disk / "outside/a.txt", disk / "player/a.txt");

    // The ways out are climbing, climbing by way of a folder that doesn't exist, a linked folder,
    // and absolute paths with and without "..".
    const std::string ways[] = {
        "../outside/a.txt",     "x/../../outside/a.txt",          "link/a.txt",
        disk / "outside/a.txt", disk / "player/../outside/a.txt", disk / "player-two/a.txt"};
    for (const std::string& way : ways) {
        EXPECT_FALSE(files.Write(way, "theirs")) << way;
        EXPECT_FALSE(files.RemoveFile(way)) << way;
        EXPECT_FALSE(files.RemoveFolder(fs::path(way).parent_path())) << way;
        EXPECT_FALSE(files.CreateFolder(way + "-folder")) << way;
        // The target "b.txt" is allowed, so the refusal is due to the source.
        EXPECT_FALSE(files.Rename(way, "b.txt")) << way;
    }
    EXPECT_FALSE(files.RemoveFolder(""));
    EXPECT_TRUE(files.Write("a.txt", "theirs")) << "the link itself is replaced";
    // Had the link been followed, the folder outside would have been emptied.
    EXPECT_FALSE(files.RemoveFolder("link"));

    EXPECT_EQ(disk.Get("player/a.txt"), "theirs");
    EXPECT_EQ(disk.Get("outside/a.txt"), "mine");
    EXPECT_EQ(disk.Get("player-two/a.txt"), "mine");
    EXPECT_FALSE(fs::exists(disk / "outside/a.txt-folder"));
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldFile) {
    ASSERT_TRUE(files.Write("save.bin", "old"));
    // The new text is a hundred times the limit, so the write cannot finish, and the old file must
    // not have been touched by then.
    OnAFullDisk(1000, [&] { EXPECT_FALSE(files.Write("save.bin", std::string(100'000, 'x'))); });
    EXPECT_EQ(disk.Get("player/save.bin"), "old");
    // List also names "./" and "../", so three entries mean that save.bin is alone.
    EXPECT_EQ(files.List(disk / "player").size(), 3u) << "no half file is left beside it";
}

TEST_F(FilesTest, FoldersAreListedWithFullPaths) {
    ASSERT_TRUE(files.CreateFolder("logs/old"));
    // A folder that is already there counts as success, and a closing slash does no harm.
    EXPECT_TRUE(files.CreateFolder("logs/old/"));
    ASSERT_TRUE(files.Write("logs/a.log", "12345"));
    const std::string logs = disk / "player/logs/";
    // Folders carry a closing slash and files don't, which is how a caller tells them apart.
    EXPECT_EQ(files.List(logs), (std::vector{logs + "./", logs + "../", logs + "a.log", logs + "old/"}));
    EXPECT_EQ(files.FileSize(logs + "a.log"), 5);
    EXPECT_EQ(files.FileSize(logs + "b.log"), -1);
    EXPECT_TRUE(files.RemoveFolder(logs));
    EXPECT_FALSE(files.FolderExists(logs));
    EXPECT_TRUE(files.List(logs).empty());
}

TEST_F(FilesTest, DigestsAreLowerCaseHex) {
    disk.Put("root/abc.json", "abc");
    // This unscrambler empties whatever passes it, so a digest taken after it would be that of no
    // bytes.
    files.SetUnscrambler([](std::string) { return std::string(); });
    EXPECT_EQ(files.Md5("abc.json"), "900150983cd24fb0d6963f7d28e17f72") << "of the bytes on disk";
    EXPECT_EQ(files.Md5("none"), "");
    EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST_F(FilesTest, TextMapsSurviveAnyText) {
    // The values cover markup characters, an empty text, a leading space and letters beyond ASCII.
    // An XML parser turns a raw "\r\n" into "\n", so that value survives only if the return is
    // written escaped.
    const std::map<std::string, std::string> texts = {
        {"plain", "1"}, {"<&>\"'", "</string>&amp;"}, {"empty", ""}, {"lines", " a\r\nb\t"}, {"é", "面包"}};
    ASSERT_TRUE(files.WriteTextMap("kv.db", texts));
    EXPECT_EQ(files.ReadTextMap(disk / "player/kv.db"), texts);

    std::vector<std::string> log;
    SetLogSink([&](std::string_view line) { log.emplace_back(line); });
    // The text breaks off inside a closing tag on its second line, hence the 2 in the message
    // expected below.
    disk.Put("player/kv.db", "<plist><dict>\n<key>a</key><string>1</str");
    EXPECT_TRUE(files.ReadTextMap(disk / "player/kv.db").empty());
    SetLogSink({});
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("kv.db:2:")));
}

// The answers may not come from within RemoveFileLater; they wait until the queue is run here.
// Both removals are asked for before that, so the first finds the file and the second finds it
// gone.
TEST_F(FilesTest, ALaterRemovalAnswersOnTheMainThread) {
    ASSERT_TRUE(files.Write("a.txt", "x"));
    std::vector<bool> answers;
    for (int i = 0; i < 2; i++)
        files.RemoveFileLater("a.txt", [&](bool removed) { answers.push_back(removed); });
    EXPECT_TRUE(answers.empty());
    RunQueueUntil([&] { return answers.size() == 2; });
    EXPECT_EQ(answers, (std::vector{true, false}));
}

}  // namespace
