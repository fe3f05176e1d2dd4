// Splits, joins and converts texts for the download code.
#pragma once

#include <string>
#include <vector>

#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsText.h"

namespace ZRStringUtils {

// Appends the pieces, empty ones too; none for an empty text.
void Split(const std::string& text, const std::string& delimiter, std::vector<std::string>& pieces);
int ToInt(const std::string& text, int fallback = 0);  // the number at the start of `text`
inline std::string ToStringFromInt(int number) { return std::to_string(number); }
std::string FormatBytesWithMB(int bytes);  // "1.5"

inline constexpr auto ReplaceAll = Utils::replace_all_str;
inline constexpr auto ReplaceAllDistinct = Utils::replace_all_distinct_str;
using Utils::SplitStringToInt;

}  // namespace ZRStringUtils

namespace ZRVectorUtils {

inline std::string Join(const std::vector<std::string>& items, const std::string& separator) {
    return Utils::ToStringFromStringArray(items, "", "", separator);
}
using Utils::SortVector;

}  // namespace ZRVectorUtils
