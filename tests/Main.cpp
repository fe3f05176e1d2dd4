#include <unistd.h>

#include <cstdio>

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    if (chdir(SOURCE_DIR) != 0) return std::perror(SOURCE_DIR), 1;
    return RUN_ALL_TESTS();
}
