/*
 * Provides the shared table of load resources and a printable name for each type.
 */
#include "Implementary/Data/Static/Assets/LoadResTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LoadResTbl)

const char* LoadRes::res_type_name() const {
    // The order must follow EType, whose value is the index. kSkeleton is 6, past the last index
    // 5, and gives "res".
    static const char* const kNames[] = {"texture", "plist", "armature", "layout", "audios", "textures"};
    return type() >= 0 && type() < static_cast<int>(std::size(kNames)) ? kNames[type()] : "res";
}
