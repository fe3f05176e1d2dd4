// The bracketed lists in which runtime lists store their state and table cells carry numbers:
// "{a,b,c}", "[{a,b}.{c,d}]" and "[{(1;2),(3;4)}.{(5;6)}]".
//
// Items are raw text without any escaping: none may hold a sign of its own level or of a level around it.
// Readers append to `out` and never clear it. They answer false, and append nothing, for an empty list or
// a text that doesn't begin with the prefix; what follows the list is ignored.
// A class that stores fields of several kinds takes RecordFields instead.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Utils {

using Text = std::string_view;
template <class T>
using Rows = std::vector<std::vector<T>>;
template <class T>
using Planes = std::vector<Rows<T>>;
// Gets each item's index and raw text.
using ItemRun = std::function<void(int index, const std::string& item)>;

std::string ToStringFromStringArray(const std::vector<std::string>& items, Text prefix = "{",
                                    Text suffix = "}", Text separator = ",");
std::string ToStringFromIntArray(const std::vector<int>& items, Text prefix = "{", Text suffix = "}",
                                 Text separator = ",");
std::string ToStringFromFloatArray(const std::vector<float>& items, Text prefix = "{", Text suffix = "}",
                                   Text separator = ",");

std::string ToStringFromString2dArray(const Rows<std::string>& rows, Text prefix = "[", Text suffix = "]",
                                      Text row_separator = ".", Text row_prefix = "{", Text row_suffix = "}",
                                      Text separator = ",");
std::string ToStringFromInt2dArray(const Rows<int>& rows, Text prefix = "[", Text suffix = "]",
                                   Text row_separator = ".", Text row_prefix = "{", Text row_suffix = "}",
                                   Text separator = ",");
std::string ToStringFromInt3dArray(const Planes<int>& planes, Text prefix = "[", Text suffix = "]",
                                   Text plane_separator = ".", Text plane_prefix = "{",
                                   Text plane_suffix = "}", Text row_separator = ",", Text row_prefix = "(",
                                   Text row_suffix = ")", Text separator = ";");

bool SplitString(Text text, std::vector<std::string>& out, Text prefix = "{", Text suffix = "}",
                 Text separator = ",", const ItemRun& run = {});
bool SplitStringToInt(Text text, std::vector<int>& out, Text prefix = "{", Text suffix = "}",
                      Text separator = ",", const ItemRun& run = {});
bool SplitStringToFloat(Text text, std::vector<float>& out, Text prefix = "{", Text suffix = "}",
                        Text separator = ",", const ItemRun& run = {});

// A row that holds nothing is appended as an empty one.
bool SplitString2d(Text text, Rows<std::string>& out, Text prefix = "[", Text suffix = "]",
                   Text row_separator = ".", Text row_prefix = "{", Text row_suffix = "}",
                   Text separator = ",");
bool SplitStringTo2dInt(Text text, Rows<int>& out, Text prefix = "[", Text suffix = "]",
                        Text row_separator = ".", Text row_prefix = "{", Text row_suffix = "}",
                        Text separator = ",");
bool SplitStringTo3dInt(Text text, Planes<int>& out, Text prefix = "[", Text suffix = "]",
                        Text plane_separator = ".", Text plane_prefix = "{", Text plane_suffix = "}",
                        Text row_separator = ",", Text row_prefix = "(", Text row_suffix = ")",
                        Text separator = ";");

// Other names of two functions above, for lists with texts from servers and from the chat.
inline constexpr auto ToStringFromString2dArrayForHttpData = ToStringFromString2dArray;
inline constexpr auto ToStringFromString2dArrayForChatData = ToStringFromString2dArray;
inline constexpr auto SplitString2dForHttpData = SplitString2d;
inline constexpr auto SplitString2dForChatData = SplitString2d;

// What a list's text holds between prefix and suffix; empty when it doesn't begin with the prefix.
Text ListContent(Text text, Text prefix, Text suffix);

// Numbers as stored texts hold them, the same in every locale: leading blanks are skipped, what follows
// the number is ignored, no number is 0, and an integer out of range becomes the type's limit.
int ToInt(Text text);
int64_t ToLong(Text text);
float ToFloat(Text text);
// Six significant digits at most, like "%g".
std::string ToText(double value);

}  // namespace Utils
