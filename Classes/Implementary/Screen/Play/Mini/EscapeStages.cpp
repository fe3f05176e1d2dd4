/*
 * Keeps the stages in a table that is built at the first call, and returns a copy of one, which
 * the caller may change freely.
 */
#include "Implementary/Screen/Play/Mini/EscapeStages.h"

EscapeLevelInfo EscapeStage(int id) {
    static const std::vector<EscapeLevelInfo> kStages = {
        {1,
         12,
         {{1, 1, 11, 1, 1, 1, 11, 1, 1},
          {1, 0, 5, 0, 10, 0, 5, 3, 1},
          {1, 1, 1, 0, 1, 1, 1, 5, 11},
          {1, 1, 111, 2, 5, 0, 1, 4, 1},
          {1, 1, 1, 6, 11, 1, 1, 1, 1}},
         {{1, EscapeKeyInfo::kPinDown, 1, 1, EscapeKeyInfo::kClosed, {-3, -222}, {{3, 4}}},
          {2, EscapeKeyInfo::kLiftFromBottom, 1, 0, EscapeKeyInfo::kDown, {-129, 3}, {{2, 3}}},
          {3, EscapeKeyInfo::kPinUp, 4, 2, EscapeKeyInfo::kClosed, {-43, 225}, {{1, 2}, {1, 6}}},
          {4, EscapeKeyInfo::kPinRight, 1, 1, EscapeKeyInfo::kClosed, {305, 0}, {{2, 7}}}}}};
    // The id is a position in the table, counted from 1: 1 reads index 0, and with one stage both
    // 0 and 2 fall back to index 0 too.
    const bool is_known = id >= 1 && id <= static_cast<int>(kStages.size());
    return kStages[is_known ? static_cast<size_t>(id - 1) : 0];
}
