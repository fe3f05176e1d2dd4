/*
 * Finds the layout and background files of a view by looking up its ids in LoadResTbl, which must
 * be loaded before a path is asked for.
 */
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"

#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "engine/base/Log.h"

SHARED_TABLE(StaticViewTbl)

namespace {

std::string FileOfKind(int load_res_id, int type, int view) {
    const LoadRes* res = LoadResTbl::SharedLoadResTbl()->load_res(load_res_id);
    // Id 0 means that the view has no such file, so it is not logged; any other id without a row
    // is. A resource of the wrong type gives an empty path without a log entry.
    if (!res && load_res_id != 0) LogFault("view %d: no load resource %d", view, load_res_id);
    return res && res->type() == type ? res->file() : std::string();
}

}  // namespace

std::string StaticView::GetViewEditPath() const { return FileOfKind(edit(), LoadRes::kLayout, id()); }
std::string StaticView::GetViewBgResPath() const { return FileOfKind(bg(), LoadRes::kTexture, id()); }

const StaticView* StaticViewTbl::GetStaticViewFromeEditId(int load_res_id) const {
    return FindFirst(&StaticView::edit, load_res_id);
}
