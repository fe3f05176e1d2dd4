// Writes levels, with the editor's changes, as a line of JSON, which designers copy into the table.
#pragma once

#include <string>

class StaticChapter;
class StaticLevel;

namespace LevelExport {

std::string GetLevelJsonStr(const StaticLevel& level);
std::string GetChapterLevelsJsonStr(const StaticChapter& chapter);  // leaves out levels that the table lacks

}  // namespace LevelExport
