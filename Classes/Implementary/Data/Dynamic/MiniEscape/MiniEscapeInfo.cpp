/*
 * Holds one stage's state: the constructor takes it from the table row, Fields then lays stored
 * values over it, and CheckOffered puts a reached stage on offer.
 */
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeInfo.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Shared/Tools/RecordFields.h"

MiniEscapeInfo::MiniEscapeInfo(const StaticMiniEscape* row)
    : is_new(row->is_open()),
      is_done(row->is_pass()),
      row_(row),
      limit_chapter_(row->limit_chapter()),
      limit_level_(row->limit_level()) {}

void MiniEscapeInfo::Fields(RecordFields& fields) {
    // The same call reads and writes, so the order of fields is the stored format. A stored ID
    // lands in this local and is dropped.
    int id = row_->id();
    fields.Int(id).Flag(is_new).Flag(is_done).Int(limit_chapter_).Int(limit_level_).Flag(is_tiped);
}

bool MiniEscapeInfo::CheckOffered(const LevelInfo& reached) {
    // The chapter decides first: with a limit of chapter 3, level 10, chapter 4, level 1
    // qualifies, but chapter 3, level 9 doesn't.
    const bool is_reached = std::pair(reached.static_level()->chapter_id(), reached.GetLevelId()) >=
                            std::pair(limit_chapter_, limit_level_);
    // Once on offer, a stage stays so until it's solved.
    return is_new = !is_done && (is_new || is_reached);
}

const StaticRes* MiniEscapeInfo::GetMiniIcon() const { return FindRes(row_->icon_id()); }

bool MiniEscapeInfo::CheckMapCsbFile() const {
    if (!User().is_use_play_asset_delivery_) return true;
    return row_->view_id() != 0 &&
           ContentLayoutExists("MiniEscapeInfo", "CheckMapCsbFile", "map", row_->id(), row_->view_id());
}
