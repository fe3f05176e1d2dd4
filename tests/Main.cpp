#include <gmock/gmock.h>

#include <filesystem>

#include "engine/audio/Audio.h"
#include "engine/base/Files.h"

namespace {

// Gives each test the game's content and the tests' writable folder, whatever the test before has set.
class Paths final : public testing::EmptyTestEventListener {
public:
    explicit Paths(std::string writable) : writable_(std::move(writable)) { Set(); }
    void OnTestEnd(const testing::TestInfo&) override { Set(); }

private:
    void Set() const {
        Files::Get().SetRoot(SOURCE_DIR "/build/content");
        Files::Get().SetWritablePath(writable_);
        Files::Get().SetSearchPaths({});
    }
    std::string writable_;
};

}  // namespace

int main(int count, char** arguments) {
    namespace fs = std::filesystem;
    fs::current_path(SOURCE_DIR);
    // The tests need one language and one time zone wherever they run: they look for English texts, records
    // hold seconds since 1970, and players in China or in its time zone have rules of their own.
    setenv("LANG", "en_US.UTF-8", 1);
    setenv("TZ", "UTC0", 1);
    Audio::Get().SetSilent(true);  // the buttons that tests press would click from the speakers
    testing::InitGoogleMock(&count, arguments);
    std::string writable = fs::temp_directory_path() / "larderfell-test-XXXXXX";
    if (!mkdtemp(writable.data())) return 1;
    testing::UnitTest::GetInstance()->listeners().Append(new Paths(writable));
    const int result = RUN_ALL_TESTS();
    fs::remove_all(writable);
    return result;
}
