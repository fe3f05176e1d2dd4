// Files that a broken download, a full disk or careless editing has damaged: the game reads them, shows what
// it can, and goes on.
#include <random>

#include "engine/animation/Armature.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/Clip.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/layout/Layout.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Text.h"
#include "tests/TempFolder.h"
#include "tests/engine/render/Jpeg.h"
#include "tests/engine/scene/OnStage.h"

namespace {

using Generator = std::minstd_rand;

// A number from 0 to limit - 1. A limit of 0 gives 0, which keeps the modulo from dividing by
// zero.
size_t Below(size_t limit, Generator& chance) { return limit ? chance() % limit : 0; }

// Keeps the first 0 to size - 1 bytes, so at least one byte is lost and the file may end up empty.
std::string Cut(std::string bytes, Generator& chance) {
    bytes.resize(Below(bytes.size(), chance));
    return bytes;
}

// Overwrites one to eight bytes, perhaps the same one twice. The length stays. The text must not
// be empty, as there would be no byte to write to.
std::string Scratched(std::string bytes, Generator& chance) {
    for (size_t i = 1 + Below(8, chance); i-- > 0;)
        bytes[Below(bytes.size(), chance)] = static_cast<char>(chance());
    return bytes;
}

// Keeps a text file's form, but not its sense: replaces a value, or repeats a piece of the file in a wrong
// place.
std::string Confused(std::string bytes, Generator& chance) {
    constexpr const char* kValues[] = {"-1",   "1e308", "99999999999", "[]",       "{}",
                                       "\"\"", "null",  "true",        "[[1,2,3]]"};
    // Starts at a random place and takes the next character that can begin a value. If none
    // follows, the file is cut instead.
    const size_t at = bytes.find_first_of("0123456789\"[{", Below(bytes.size(), chance));
    if (at == bytes.npos) return Cut(bytes, chance);
    // The piece ends before the next comma or closing bracket, or with the file. In {"x": 10, "y":
    // 0} a start at the 1 replaces just the 10, but a start at the quote before x replaces the key
    // along with its value.
    const size_t end = std::min(bytes.size(), bytes.find_first_of(",]}", at));
    // One time in four, up to 200 bytes from anywhere in the file are inserted before the value,
    // which itself stays.
    if (chance() % 4 == 0) return bytes.insert(at, bytes.substr(Below(bytes.size(), chance), 200));
    return bytes.replace(at, end - at, kValues[Below(std::size(kValues), chance)]);
}

// Feeds damaged files to the loaders and runs what still loads for some frames. A test passes if
// nothing crashes and the log has had complaints.
class BrokenFiles : public OnStage {
protected:
    BrokenFiles() {
        SetLogSink([this](std::string_view) { complaints_++; });
    }
    ~BrokenFiles() override {
        // The sink holds `this`, so it has to go before the fixture does.
        SetLogSink({});
        DropLayouts();
        Pictures::Get().DropAll();
    }

    // Calls `use` with the full path of each broken file.
    void Break(const std::string& name, const std::string& good, int rounds,
               std::function<void(const std::string&)> use) {
        // Leaves only Break, not the test that called it. The damaging functions count on having
        // at least one byte.
        ASSERT_FALSE(good.empty()) << name;
        // The fixed seed gives the same damage in every run, so that a failure can be repeated.
        Generator chance(1);
        const bool is_text = good[0] == '{' || good[0] == '[';
        for (int i = 0; i < rounds; i++) {
            // Goes round by threes. 90 rounds of a JSON file are 30 cut, 30 scratched and 30
            // confused. Other files have no form to keep, so 60 rounds are 20 cut and 40
            // scratched.
            const auto damage = i % 3 == 0 ? Cut : i % 3 == 1 || !is_text ? Scratched : Confused;
            // Each round has a path of its own, so nothing remembered from an earlier round can
            // stand in for this file. The number goes in front to keep the extension.
            const std::string file = std::to_string(i) + name;
            folder_.Put(file, damage(good, chance));
            use(folder_ / file);
            scene->RemoveAllChildren();
            std::filesystem::remove(folder_ / file);
        }
        EXPECT_GT(complaints_, 0) << name;
    }
    // Takes null for a file that was refused. The clone is shown too, since copying has to cope
    // with half-broken data as well.
    void Show(Ref<Node> shown) {
        if (!shown) return;
        scene->AddChild(shown);
        scene->AddChild(shown->Clone());
        Frames(5);
    }

    TempFolder folder_;
    int complaints_ = 0;
};

std::string Content(const char* name) { return Files::Get().Read(name); }

}  // namespace

TEST_F(BrokenFiles, OfPictures) {
    const auto show = [&](const std::string& file) { Show(Make<Sprite>(file)); };
    Break("a.png", Content("ui/board.png"), 60, show);
    Break("a.jpg", EncodeJpeg(200, 100, 90), 60, show);
    folder_.Put("sheet.png", Content("ui/board.png"));
    Break(
        "sheet.json",
        R"([{"name": "a", "x": 10, "y": 0, "w": 10, "h": 10}, {"name": "b", "x": 0, "y": 0, "w": 5, "h": 5}])",
        60, [&](const std::string& file) {
            // The sheet's picture stays whole and only its description is broken. For 0sheet.json
            // the copy is 0sheet.png: five characters go, then the new ending is added.
            std::filesystem::copy_file(folder_ / "sheet.png", file.substr(0, file.size() - 5) + ".png");
            if (Pictures::Get().LoadSheet(file)) Show(Make<Sprite>("a"));
            // The rounds use the same piece names, so a sheet left loaded could answer for "a" in
            // the next round.
            Pictures::Get().DropSheet(file);
        });
}

TEST_F(BrokenFiles, OfFigures) {
    // One set of data drives both players, as they read it in different ways. Data that doesn't
    // load ends the round here.
    const auto act = [&](const std::string& figure, const std::string& atlas) {
        const auto data = SkeletonData::Load(figure, atlas);
        if (!data) return;
        auto skeleton = Make<Skeleton>(data);
        auto armature = Make<Armature>(data);
        for (const std::string& animation : data->Animations()) {
            skeleton->Queue(animation, false);
            armature->Play(animation);
        }
        Show(skeleton);
        Show(armature);
    };
    const std::string atlas = Files::Get().FullPath("role/cook.atlas");
    Break("cook.json", Content("role/cook.json"), 90, [&](const std::string& file) { act(file, atlas); });
    Break("cook.atlas", Content("role/cook.atlas"), 60, [&](const std::string& file) {
        // The atlas is broken but its picture is the real one, linked under the atlas's new name:
        // 0cook.atlas gets 0cook.png.
        std::filesystem::create_symlink(Files::Get().FullPath("role/cook.png"),
                                        file.substr(0, file.size() - 6) + ".png");
        act("role/cook.json", file);
    });
}

TEST_F(BrokenFiles, OfLayouts) {
    Break("gallery.json", Content("layout/gallery.json"), 90, [&](const std::string& file) {
        const auto root = BuildLayout(file);
        if (!root) return;
        // The same broken file is read again for its timeline, but only if it gave a root to run
        // on.
        BuildTimeline(file)->RunOn(root);
        FitLayout(root, {960, 720});
        Show(root);
    });
    Break("sparkle.json", Content("particles/TouchEffect/TouchEffect.json"), 60,
          [&](const std::string& file) { Show(Make<Particles>(file)); });
}

TEST_F(BrokenFiles, OfFontsSoundsAndArchives) {
    Break("font.ttf", Content("fonts/font_ui.ttf"), 12, [&](const std::string& file) {
        // Thai puts marks above and below its letters, so this text asks more of a damaged font
        // than Latin letters alone.
        TextStyle style{.text = "Bread, ขนมปัง", .font = file, .outline = 2};
        MeasureText(style);
        DrawText(style, 1);
    });
    PurgeFonts();
    Break("coin.ogg", Content("sound/ios/coin.mp3"), 60, [&](const std::string& file) {
        if (const auto clip = Clip::Open(file)) clip->Decode(false);
    });
    PackFiles("good.zip", {"layout/kit.json", "ui/board.png"});
    // A zip file begins with "PK", so Break treats it as binary and doesn't confuse it.
    Break("a.zip", Content((Files::Get().WritablePath() + "good.zip").c_str()), 60,
          [&](const std::string& file) { UnpackArchive(file, "unpacked"); });
    // The value "<&>" has to be escaped in XML, so the damage can hit an escape, too.
    Files::Get().WriteTextMap("good.plist", {{"a", "<&>"}, {"b", "c"}});
    Break("a.plist", Content((Files::Get().WritablePath() + "good.plist").c_str()), 60,
          [&](const std::string& file) { Files::Get().ReadTextMap(file); });
}
