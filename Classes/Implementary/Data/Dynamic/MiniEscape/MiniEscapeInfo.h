// One stage of the escape puzzle. After a change, the caller saves MiniEscapeList.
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

    bool CheckOffered(const LevelInfo& reached);  // updates `is_new`, and returns it
    const StaticRes* GetMiniIcon() const;
    bool CheckMapCsbFile() const;  // its layout is on the device

    bool is_new;   // on offer
    bool is_done;  // solved
    bool is_tiped = false;

private:
    const StaticMiniEscape* row_;
    int limit_chapter_, limit_level_;  // stored values replace the table's
};
