// Copies the player's folder after each write, as a game killed at that moment would leave it (see
// tests/session/kills.sh), or ends the game on the spot.
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/SettingsWatch.h"
#include "host/core/Host.h"

namespace fs = std::filesystem;

void host::AddKills(Host& host) {
    host.AddLine("writes", "writes FOLDER", 1, 1, [](const Words& words) {
        AfterSettingsWrite() = [folder = fs::path(words[0]), count = 0]() mutable {
            const fs::path copy = folder / std::to_string(count++);
            fs::create_directories(copy);
            std::error_code vanished;  // ignored: other threads may move files during the copy
            fs::copy(Files::Get().WritablePath(), copy, fs::copy_options::recursive, vanished);
        };
        AfterSettingsWrite()();  // copy 0: the folder as it is now
        return std::string();
    });
    host.AddLine("kill", "kill", 0, 0, [](const Words&) -> std::string {
        std::fflush(nullptr);
        std::_Exit(0);
    });
}
