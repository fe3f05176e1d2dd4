// Changes screens by way of the loading screen, and lists what the loading screen has to load and unload.
#include <algorithm>

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Log.h"

namespace {

// Kinds in the order of loading: group pictures, armatures, sheets, skeletons, pictures, sounds, layouts.
int LoadRank(int type) {
    // The place in this list is the rank, from 0 for kTextures to 5 for kAudios. A type that isn't
    // listed gets 6 and so comes last.
    static const int kOrder[] = {LoadRes::kTextures, LoadRes::kArmature, LoadRes::kSheet,
                                 LoadRes::kSkeleton, LoadRes::kTexture,  LoadRes::kAudios};
    return static_cast<int>(std::find(std::begin(kOrder), std::end(kOrder), type) - std::begin(kOrder));
}

void AddRes(int id, ScreenManager::LoadingMsgs& list, bool is_load) {
    // Each listed resource has one entry, found by its address. An unknown number is logged and
    // left out, and the rest of the list still loads.
    const LoadRes* res = LoadResTbl::SharedLoadResTbl()->load_res(id);
    if (!res) {
        LogFault("loading: no load resource %d", id);
        return;
    }
    for (LoadingMsg& entry : list)
        if (entry.res == res) {
            entry.is_load = is_load;  // the later wish counts
            return;
        }
    list.push_back({res, is_load});
}

// Adds many pictures or sounds as one entry.
void AddGroup(LoadRes::EType type, const std::vector<int>& ids, ScreenManager::LoadingMsgs& list) {
    if (ids.empty()) return;
    Ref<LoadRes> group = Make<LoadRes>();
    // The numbers travel as one string, which GetScreenLoadMsgsTotalNum splits again to count
    // them. The group is a new object, so AddRes never takes it for an entry that it already has.
    group->Set(type, Utils::ToStringFromIntArray(ids));
    list.push_back({group, true});
}

}  // namespace

void ScreenManager::LoadingAndGoToScreen(EGameScreenID target, bool reset) {
    Common::SharedAudio()->StopAll();
    if (reset) SetScreenAppointState(EScreenAppointStateType_Normal);
    RuntimeInfo::SharedRuntimeInfo()->show_loading_ = true;
    if (target == EGameScreenID_Homepage) RuntimeInfo::SharedRuntimeInfo()->Clear();
    // Has to come before the next assignment: the target of the last change becomes the screen
    // whose resources are to be unloaded.
    previous_id_ = loading_id_;
    loading_id_ = target;
    shows_native_ad_ = false;
    loading_complete_ = {};
    GoToLoadingScreen();
}

bool ScreenManager::TakeFirstLoad() {
    // True only while no screen came before the one being loaded. Copying the id then makes the
    // next call return false.
    if (previous_id_ != EGameScreenID_None) return false;
    previous_id_ = loading_id_;
    return true;
}

void ScreenManager::GetViewLoadRes(EViewId id, LoadingMsgs& list, bool is_load) {
    const StaticView* view = id ? StaticViewTbl::SharedStaticViewTbl()->static_view(id) : nullptr;
    if (!view) return;
    // A background of 0 means none and is skipped, as AddRes would look it up like a real number.
    if (view->bg() != 0) AddRes(view->bg(), list, is_load);
    for (int res : view->load()) AddRes(res, list, is_load);
    AddRes(view->edit(), list, is_load);
}

ScreenManager::LoadingMsgs ScreenManager::GetScreenLoadMsgs() {
    LoadingMsgs list;
    const SceneBuilder* builder = ViewManager::SharedSceneBuilder();
    // Unloading is listed first because the later wish counts. A resource that both screens use
    // enters with is_load false and is then switched to true, so it isn't unloaded on the way.
    builder->GetScreenUnLoadRes(previous_id_, list);
    builder->GetScreenLoadRes(loading_id_, list);
    if (loading_id_ == EGameScreenID_GamePlay) {
        AddGroup(LoadRes::kTextures, RuntimeInfo::SharedRuntimeInfo()->GetEnterLevelKitchenLoadResIds(),
                 list);
        AddGroup(LoadRes::kAudios, PlayerLists::GetFunctionPropList()->GetPropsAudioRes(), list);
    }
    // Puts what is unloaded before what is loaded, and sorts only the latter by rank. Loading a
    // sound, unloading a picture and loading a sheet becomes: unload the picture, load the sheet
    // (2), load the sound (5). Equal entries keep their order.
    std::stable_sort(list.begin(), list.end(), [](const LoadingMsg& a, const LoadingMsg& b) {
        if (a.is_load != b.is_load) return !a.is_load;
        return a.is_load && LoadRank(a.res->type()) < LoadRank(b.res->type());
    });
    return list;
}

int ScreenManager::GetScreenLoadMsgsTotalNum(const LoadingMsgs& list) {
    int steps = 0;
    for (const LoadingMsg& entry : list) {
        std::vector<int> ids;
        // A group counts one step for each number in it, another entry counts one: a group of
        // three sounds and a sheet make 4 steps.
        if (entry.res->type() == LoadRes::kAudios || entry.res->type() == LoadRes::kTextures)
            Utils::SplitStringToInt(entry.res->file(), ids, "{", "}", ",");
        else
            ids = {0};
        steps += static_cast<int>(ids.size());
    }
    return steps;
}
