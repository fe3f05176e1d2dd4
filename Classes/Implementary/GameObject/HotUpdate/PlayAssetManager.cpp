#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PlayAssetManager)

void PlayAssetManager::InitPlayAssetManager() { NOT_BUILT("the store's asset packs"); }

void PlayAssetManager::Init() { NOT_BUILT("asset packs of the store"); }
