// Levels as a line of JSON, as the editor has changed them: what designers take over into the table.
#pragma once

#include <string>

class StaticChapter;
class StaticLevel;

namespace LevelExport {

std::string GetLevelJsonStr(const StaticLevel& level);
std::string GetChapterLevelsJsonStr(const StaticChapter& chapter);  // without those that the table lacks

}  // namespace LevelExport
