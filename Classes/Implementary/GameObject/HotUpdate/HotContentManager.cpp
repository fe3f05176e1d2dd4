#include "Implementary/GameObject/HotUpdate/HotContentManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(HotContentManager)

void HotContentManager::InitHotContents() { NOT_BUILT("downloadable contents"); }

void HotContentManager::CheckMapHotConent() { NOT_BUILT("downloadable contents"); }

void HotContentManager::CheckRunningActivityPack() { NOT_BUILT("downloadable contents"); }

void HotContentManager::CheckInitialHotContents(std::function<void(bool complete)> done) {
    NOT_BUILT("downloadable contents");
}
