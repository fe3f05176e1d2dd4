#include <filesystem>

#include "engine/base/Files.h"

// The game's content and a writable folder of its own, for whatever test wants them.
int main(int count, char** arguments) {
    namespace fs = std::filesystem;
    testing::InitGoogleMock(&count, arguments);
    fs::current_path(SOURCE_DIR);
    std::string writable = fs::temp_directory_path() / "larderfell-test-XXXXXX";
    if (!mkdtemp(writable.data())) return 1;
    Files::Get().SetRoot(SOURCE_DIR "/build/content");
    Files::Get().SetWritablePath(writable);
    const int result = RUN_ALL_TESTS();
    fs::remove_all(writable);
    return result;
}
