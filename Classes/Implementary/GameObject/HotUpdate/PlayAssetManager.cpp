#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(PlayAssetManager)
