/*
 * Provides the one shared table of sounds that SharedAudioTbl() returns.
 */
#include "Implementary/Data/Static/Assets/AudioTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(AudioTbl)
