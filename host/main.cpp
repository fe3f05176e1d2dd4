// The desktop program around the game core: arguments, folders, and the host that stands in for a phone's
// application.
#include <fcntl.h>
#include <sys/file.h>

#include <filesystem>

#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/run/App.h"
#include "engine/run/Runner.h"
#include "engine/run/Session.h"
#include "engine/run/Stage.h"
#include "host/Answers.h"
#include "host/Arguments.h"
#include "host/LayoutApp.h"

// No leak check in test builds of this program: the graphics driver's threads and memory defeat it. The tests
// themselves have one.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

namespace {

namespace fs = std::filesystem;

// A folder beside the one that the program was built in.
std::string BuiltFolder(const std::string& name) {
    // Goes up twice from the program's real path: for /x/build/host/game, "content" gives
    // /x/build/content. The working directory plays no part.
    return fs::canonical("/proc/self/exe").parent_path().parent_path() / name;
}

// The argument wins, then XDG_DATA_HOME unless it is empty, then the home folder, and without a
// home the working directory.
std::string RecordsFolder(const std::string& wanted) {
    if (!wanted.empty()) return fs::absolute(wanted);
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    if (data && *data) return fs::path(data) / "larderfell";
    return fs::path(home ? home : ".") / ".local/share/larderfell";
}

bool OpenFolders(const Arguments& arguments) {
    const std::string records = RecordsFolder(arguments.data);
    std::error_code error;
    fs::create_directories(records, error);
    // A failure is only logged, and the program goes on.
    if (error) LogLine("%s: %s", records.c_str(), error.message().c_str());
    // The lock is held until the program ends, even by a crash.
    const int lock = open((records + "/running").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    // Only a lock held by another process stops the start. If the file can't be opened or the file
    // system has no locks, the game runs without this protection. The check comes before the
    // settings are opened, so two runs don't share them.
    if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        LogLine("Larderfell is running already with the records in %s", records.c_str());
        return false;
    }
    // Without a delivery the full content is used; with "hot" it is the folder delivery/hot.
    Files::Get().SetRoot(
        BuiltFolder(arguments.delivery.empty() ? "content" : "delivery/" + arguments.delivery));
    Files::Get().SetWritablePath(records);
    Settings::Get().Open(Files::Get().WritablePath() + "settings.db");  // the game reports a failure
    return true;
}

bool StartHost(const Arguments& arguments) {
    // Needs OpenFolders to have run. The path is extended below without adding a "/", so it must
    // end with one.
    const std::string records = Files::Get().WritablePath();
    RegisterHost(
        {.headless = arguments.headless,
         .developer = arguments.developer,
         // Scripts look for English words, on any desktop.
         .language = arguments.language.empty() && !arguments.script.empty() ? "en" : arguments.language,
         .channel = arguments.channel,
         .device_folder = records + "device",
         .services_folder = arguments.services.empty() ? records + "services" : arguments.services,
         .delivery = arguments.delivery,
         .served_folder = BuiltFolder("delivery/server")});
    // These lines reach the host before the game is created. The first one that it rejects is
    // logged with its reason and ends the program.
    for (const std::string& line : arguments.before)
        if (const std::string fault = TellHost(line); !fault.empty())
            return LogLine("%s: %s", line.c_str(), fault.c_str()), false;
    return true;
}

}  // namespace

// Exit codes: 2 for arguments or host lines that can't be used, 1 for a failure in starting or
// running, 0 otherwise.
int main(int count, char** words) {
    const auto arguments = Arguments::Read(count, words);
    if (!arguments) return 2;
    // Comes before OpenFolders, so asking for help creates no folder and works while the game is
    // running.
    if (arguments->help) return Arguments::PrintHelp(), 0;
    SetDeveloperMode(arguments->developer);
    if (!OpenFolders(*arguments)) return 1;
    // The clock and the random numbers are set before the host and the game exist, so that nothing
    // they do at their start escapes the wanted time and seed.
    if (!arguments->time.empty() && !Clock::Get().Fix(arguments->time.c_str()))
        return LogLine("--time wants \"2026-12-26 10:00:00\""), 2;
    if (arguments->seed) {
        Random::Get().Seed(*arguments->seed);
        Random::Get().SeedC(*arguments->seed);
    }

    if (!StartHost(*arguments)) return 2;
    // Declared before the runner, which refers to it and is therefore destroyed first. CreateApp
    // is called only when no layout is given.
    LayoutApp layout(arguments->layout);
    App& app = arguments->layout.empty() ? *CreateApp() : layout;
    Runner runner(app, {.title = "Larderfell",
                        .icon = "icon/app.png",
                        .width = arguments->width,
                        .height = arguments->height,
                        .headless = arguments->headless});
    if (!arguments->sound.empty()) Audio::Get().RecordTo(arguments->sound);
    if (!runner.Start()) return 1;

    bool ok = true;
    // A script decides by itself how long it plays; the limit in seconds is checked only in the
    // other branch, where 0 or less means until Frame returns false.
    if (!arguments->script.empty()) {
        ok = Session(runner).Play(arguments->script);
    } else {
        while ((arguments->seconds <= 0 || runner.Seconds() < arguments->seconds) && runner.Frame()) continue;
    }
    // The shot comes first in the condition, so it is taken even after a failed script, when it
    // helps most. It must also precede Close.
    if (!arguments->shot.empty()) ok = runner.Shot(arguments->shot) && ok;
    runner.Close();
    // The host goes after the runner has closed, so the game still has it while closing.
    ReleaseHost();
    return ok && !Stage::Get().Failed() ? 0 : 1;
}
