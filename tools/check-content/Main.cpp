// Prints what is wrong with the game's content, a line for each fault, and fails if there is any.
//     check_content [FOLDER]                (build/content)
//     check_content --calendar 2027-01-01   prints the events of the eight weeks from then
#include <cstdio>
#include <string_view>

#include "Content.h"
#include "Core/Logger.h"
#include "engine/base/Files.h"

int main(int count, char** arguments) {
    Logger::SetEnabled(false);
    const bool is_calendar = count == 3 && std::string_view(arguments[1]) == "--calendar";
    Files::Get().SetRoot(count == 2 ? arguments[1] : "build/content");
    if (is_calendar) {
        const Content content;
        PrintCalendar(arguments[2]);
        return 0;
    }
    const std::vector<std::string> faults = CheckContent();
    for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
    std::printf("content: %zu faults\n", faults.size());
    return faults.empty() ? 0 : 1;
}
