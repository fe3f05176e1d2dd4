// One stage of the escape puzzle. Whoever changes it saves the list.
#pragma once

#include "engine/base/Object.h"

class LevelInfo;
class RecordFields;
class StaticMiniEscape;
class StaticRes;

class MiniEscapeInfo : public Object {
public:
    explicit MiniEscapeInfo(const StaticMiniEscape* row);
    const StaticMiniEscape* static_mini_escape() const { return row_; }
    void Fields(RecordFields& fields);

    bool CheckOffered(const LevelInfo& reached);  // brings `is_new` up to date, and answers it
    const StaticRes* GetMiniIcon() const;
    bool CheckMapCsbFile() const;  // its layout is on the device

    bool is_new;   // on offer
    bool is_done;  // solved
    bool is_tiped = false;

private:
    const StaticMiniEscape* row_;
    int limit_chapter_, limit_level_;  // once stored, they hold against the table
};
