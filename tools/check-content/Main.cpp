// Prints what is wrong with the game's content, a line for each fault, and fails if there is any.
//     check_content [FOLDER]                checks build/content by default
//     check_content --calendar 2027-01-01   prints the events of the eight weeks from then
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <string_view>

#include "Content.h"
#include "Core/Logger.h"
#include "engine/base/Files.h"

namespace {

std::string LineOf(const std::filesystem::path& file, int number) {
    std::ifstream lines(file);
    std::string line;
    while (number-- > 0 && std::getline(lines, line)) continue;
    return line;
}

// The file of the kitchen that the row is made from. Empty if the row belongs to no such file.
std::filesystem::path KitchenOf(const std::string& table, const std::string& row, int id) {
    const size_t cell = row.find("\"ChapterID\":");
    int chapter = table == "chapter_tbl" ? id : 0;  // a chapter's "ChapterID" is its place in the city
    if (chapter == 0 &&
        (cell == row.npos || std::sscanf(row.c_str() + cell, "\"ChapterID\":%d", &chapter) != 1))
        return {};
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator("content/kitchens", none)) {
        std::ifstream lines(file.path());
        int own = 0;
        for (std::string line; std::getline(lines, line);)
            if (std::sscanf(line.c_str(), " chapter: %d", &own) == 1 && own == chapter) return file.path();
    }
    return {};
}

// A fault names a line of a table that the build has put together. Replaces that "data/NAME.json:LINE" by the
// line where the row was written, or by the file of the kitchen that it's made from. A row is a single line.
std::string AtItsSource(const std::string& fault) {
    namespace fs = std::filesystem;
    char name[100];
    int number = 0;
    if (std::sscanf(fault.c_str(), "data/%99[a-z0-9_].json:%d:", name, &number) != 2) return fault;
    const std::string merged = LineOf(Files::Get().FullPath("data/" + std::string(name) + ".json"), number);
    const size_t start = merged.find('{');
    int id = 0;
    if (start == merged.npos || std::sscanf(merged.c_str() + start, "{\"ID\":%d", &id) != 1) return fault;

    std::vector<fs::path> sources{"content/data/" + std::string(name) + ".json"};
    std::error_code none;
    for (const auto& entry : fs::directory_iterator("content/data/" + std::string(name), none))
        sources.push_back(entry.path());
    const std::string row = "{\"ID\": " + std::to_string(id) + ",";
    for (const fs::path& source : sources) {
        std::ifstream lines(source);
        int at = 0;
        for (std::string line; std::getline(lines, line);)
            if (++at; line.find(row) != line.npos)
                return source.string() + ":" + std::to_string(at) + fault.substr(fault.find(": "));
    }
    const std::string kitchen = KitchenOf(name, merged, id).string(), what = fault.substr(fault.find(": "));
    return kitchen.empty() ? fault : kitchen + ": " + name + " " + std::to_string(id) + what;
}

}  // namespace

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
    for (const std::string& fault : faults) std::printf("%s\n", AtItsSource(fault).c_str());
    std::printf("content: %zu faults\n", faults.size());
    return faults.empty() ? 0 : 1;
}
