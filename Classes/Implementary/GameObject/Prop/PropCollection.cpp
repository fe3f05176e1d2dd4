/*
 * Finds a level's props by index or by row id, and passes level-wide calls on to them. Those picks
 * the props of a subtype, and the Props... functions walk its result. Slots may be empty, so
 * lookups can give null even inside the list.
 */
#include "Implementary/GameObject/Prop/PropCollection.h"

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/Core/Items/PropInfo.h"
#include "Implementary/Data/Static/StaticPropTbl.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PropCollection)

PropCollection& LevelProps() { return *RuntimeManagers::SharedPropCollection(); }

PropCollection::PropCollection() = default;
PropCollection::~PropCollection() = default;

GameProp* PropCollection::game_prop(int type) const {
    // The test for a negative type has to precede the cast, which would turn -1 into a huge index.
    return type >= 0 && type < static_cast<int>(props_.size()) ? props_[static_cast<size_t>(type)].get()
                                                               : nullptr;
}

GameProp* PropCollection::Named(int id, const std::string& operation) const {
    // Id 1 is index 0. Id 0 becomes -1, which game_prop answers with null, so it is logged like
    // any missing prop.
    GameProp* prop = game_prop(id - 1);
    if (!prop) LogFault("%s: no prop %d", operation.c_str(), id);
    return prop;
}

// The pointers own nothing, so the props must outlive the walk over them. A prop without a row is
// found only under kAllProps.
std::vector<GameProp*> PropCollection::Those(EPropSubType which) const {
    std::vector<GameProp*> those;
    for (const Ref<GameProp>& prop : props_) {
        if (!prop) continue;
        if (which == kAllProps || (prop->row() && prop->row()->sub_type() == which))
            those.push_back(prop.get());
    }
    return those;
}

void PropCollection::PropsClear() {
    for (GameProp* prop : Those(kAllProps)) prop->Clear();
}

void PropCollection::PropsGoReady(EPropSubType which) {
    for (GameProp* prop : Those(which)) prop->GoReady();
}

void PropCollection::PropsGoActive(EPropSubType which) {
    for (GameProp* prop : Those(which)) {
        const bool is_moved = prop->row() && prop->row()->sub_type() == kHandlerProps;
        if (!is_moved || dynamic_cast<GameLivelyProp*>(prop)) prop->GoActive();
    }
}

void PropCollection::SetPropTargetsDisplay(bool show, EPropSubType which) {
    for (GameProp* prop : Those(which)) prop->SetPropTargetsDisplay(show);
}

void PropCollection::ClearGameProps() {
    props_.clear();
    current_ = {};
}
