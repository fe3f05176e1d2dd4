#include "Implementary/Data/Static/StaticPropTbl.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/run/Stage.h"

SHARED_TABLE(StaticPropTbl)

template <>
void StaticPropTbl::OfClass<StaticHandlerProp>::OnRowRead(StaticHandlerProp& prop) {
    prop.FitMoveRange(Stage::Get().VisibleSize());
}
template <>
void StaticPropTbl::OfClass<StaticCellProp>::OnRowRead(StaticCellProp&) {}

bool StaticPropTbl::Load(const std::string& props, const std::string& handler_props,
                         const std::string& dressup_props) {
    RowTable::Load(props);
    handler_props_.Load(handler_props);
    dressup_props_.Load(dressup_props);
    return true;
}

void StaticPropTbl::Clear() {
    RowTable::Clear();
    handler_props_.Clear();
    dressup_props_.Clear();
}

StaticProp* StaticProp::Create(int id) {
    StaticProp* prop = Row::Create();
    prop->id_ = id;
    return prop;
}

void StaticProp::GetTargets(int type, IntList& out) const {
    for (const IntList& target : targets_)
        if (EntryAt(target, 0, "StaticProp GetTargets") == type && !target.empty())
            out.insert(out.end(), target.begin() + 1, target.end());
}

bool StaticProp::exist_target(int type, int id) const {
    IntList ids;
    GetTargets(type, ids);
    return Utils::ExistVectorElement(ids, id);
}

EAudioId StaticProp::sound_id(int kind) const { return EntryAt(sound_ids_, kind, "StaticProp sound_id"); }

int StaticHandlerProp::ani_id(int kind) const { return EntryAt(ani_ids_, kind, "StaticHandlerProp ani_id"); }
EShopItemId StaticHandlerProp::skin_item_id(int index) const {
    return EntryAt(skin_item_ids_, index, "StaticHandlerProp skin_item_id");
}

void StaticHandlerProp::FitMoveRange(Vec2 screen) {
    if (move_range_.Right() == 0) move_range_.w = screen.x;
    if (move_range_.Top() == 0) move_range_.h = screen.y;
}
