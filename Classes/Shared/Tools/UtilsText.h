// Functions that trim, replace and split texts, byte by byte.
#pragma once

#include <string>

namespace Utils {

void trim(std::string& text);  // takes away all white space, inner too
std::string trim_all(const std::string& text);
std::string trim_end(const std::string& text);

// Searches again from the start after each replacement, so it also replaces what a replacement has formed:
// "ab" by "b" turns "aab" into "b". If `replacement` contains `searched`, each occurrence is replaced once.
std::string& replace_all_str(std::string& text, const std::string& searched, const std::string& replacement);
// Goes on searching behind each replacement: replacing "ab" by "b" turns "aab" into "ab".
std::string& replace_all_distinct_str(std::string& text, const std::string& searched,
                                      const std::string& replacement);

// Fills a placeholder: at each `sign`, the replacement takes the place of `count` characters. An empty
// replacement leaves the text as it is, sign included.
void replaceSignString(std::string& text, const char* sign, const char* replacement, int count);
void removeSignString(std::string& text, const char* sign, int count);  // only at the first `sign`

// Field `n`, counted from 0, of a text split at `separator`. GetStringSignIndexPos returns where the field
// begins, or -1 if there is none.
std::string GetStringSub(const std::string& text, int n, const std::string& separator);
int GetStringSignIndexPos(const std::string& text, int n, const std::string& separator);

// "key":"value", without escaping.
std::string JsonStr(const std::string& key, const std::string& value);

}  // namespace Utils
