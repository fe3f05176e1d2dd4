/*
 * Sends a resource to the cache that holds its type, to be loaded or released. A list is handled
 * one entry at a time: the caller raises the index while the answer is true, so a long list can be
 * spread over frames. Pictures and sheets are loaded here but not released.
 */
#include "Implementary/Screen/Loading/LoadResource.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/SpineCache.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/animation/Armature.h"
#include "engine/base/Log.h"
#include "engine/render/Picture.h"

namespace {

// The table finds the view by the id of its layout, while the manager works with the view's own
// id.
void LoadLayout(const LoadRes& res, bool load) {
    const StaticView* view = StaticViewTbl::SharedStaticViewTbl()->GetStaticViewFromeEditId(res.id());
    if (!view) {
        LogFault("loading: no view has the layout %d", res.id());
        return;
    }
    ViewManager* views = ViewManager::SharedViewManager();
    // A view that belongs to a screen stays as it is.
    if (const View* loaded = views->GetLayout(view->id(), true); loaded && loaded->screen()) return;
    if (load)
        views->AddLayout(view->id());
    else
        views->RemoveLayout(view->id());
}

void LoadSound(EAudioId id, bool load) {
    if (load)
        Common::SharedAudio()->Preload(id);
    else
        Common::SharedAudio()->Unload(id);
}

void LoadPicture(int id, bool load) {
    // A release is ignored, and the id 0 is passed over without a fault.
    if (!load || id == 0) return;
    const StaticRes* res = FindRes(id);
    if (res)
        Pictures::Get().Load(res->file());
    else
        LogFault("loading: no picture has the number %d", id);
}

void LoadSkeleton(const std::string& stem, bool load) {
    if (load)
        Common::SharedSpineCache()->PreloadSpineAni(stem + ".json", stem + ".atlas");
    else
        Common::SharedSpineCache()->RemoveData(stem + ".json", stem + ".atlas");
}

}  // namespace

bool LoadResource(const LoadRes& res, bool load, size_t index) {
    const std::string& file = res.file();
    switch (res.type()) {
        case LoadRes::kTexture:
            if (load) Pictures::Get().Load(file);
            return false;
        case LoadRes::kSheet:
            if (load) Pictures::Get().LoadSheet(file);
            return false;
        case LoadRes::kArmature:
            if (load)
                Armature::Register(file);
            else
                Armature::Unregister(file);
            return false;
        case LoadRes::kLayout:
            LoadLayout(res, load);
            return false;
        case LoadRes::kSkeleton:
            LoadSkeleton(file, load);
            return false;
        case LoadRes::kAudios:
        case LoadRes::kTextures: {
            std::vector<int> ids;
            Utils::SplitStringToInt(file, ids, "{", "}", ",");
            // The text is split again at each call, so no state is kept between them. An index
            // past the end, as with an empty list, does nothing.
            if (index < ids.size())
                (res.type() == LoadRes::kAudios ? LoadSound : LoadPicture)(ids[index], load);
            // With 3 ids, the indexes 0 and 1 answer true and 2 answers false. Adding to the
            // index, not subtracting from the size, keeps an empty list from wrapping around.
            return index + 1 < ids.size();
        }
        default:
            return false;
    }
}
