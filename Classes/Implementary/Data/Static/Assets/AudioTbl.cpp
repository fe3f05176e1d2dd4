#include "Implementary/Data/Static/Assets/AudioTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

REGISTER_TABLE(AudioTbl)

AudioTbl* AudioTbl::SharedAudioTbl() {
    static AudioTbl table;
    return &table;
}
