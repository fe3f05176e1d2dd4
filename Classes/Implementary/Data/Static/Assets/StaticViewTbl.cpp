#include "Implementary/Data/Static/Assets/StaticViewTbl.h"

#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

REGISTER_TABLE(StaticViewTbl)

namespace {

std::string FileOfKind(int load_res_id, int type) {
    const LoadRes* res = LoadResTbl::SharedLoadResTbl()->load_res(load_res_id);
    return res && res->type() == type ? res->file() : std::string();
}

}  // namespace

std::string StaticView::GetViewEditPath() const { return FileOfKind(edit(), LoadRes::kLayout); }
std::string StaticView::GetViewBgResPath() const { return FileOfKind(bg(), LoadRes::kTexture); }

StaticViewTbl* StaticViewTbl::SharedStaticViewTbl() {
    static StaticViewTbl table;
    return &table;
}

const StaticView* StaticViewTbl::GetStaticViewFromeEditId(int load_res_id) const {
    for (const auto& [id, view] : rows())
        if (view->edit() == load_res_id) return view;
    return nullptr;
}
