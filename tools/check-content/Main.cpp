// Prints what is wrong with the game's content, a line for each fault, and fails if there is any.
//     check_content [FOLDER]      (build/content)
#include <cstdio>

#include "Content.h"
#include "Core/Logger.h"
#include "engine/base/Files.h"

int main(int count, char** arguments) {
    Logger::SetEnabled(false);
    Files::Get().SetRoot(count > 1 ? arguments[1] : "build/content");
    const std::vector<std::string> faults = CheckContent();
    for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
    std::printf("content: %zu faults\n", faults.size());
    return faults.empty() ? 0 : 1;
}
