#include "Implementary/Data/Static/System/EmojiTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/PlatformInterface.h"

SHARED_TABLE(EmojiTbl)

std::string Emoji::emoji_str() const {
    const PlatformInterface* platform = PlatformInterface::SharedPlatformInterface();
    if (platform->IsIOS()) return ios();
    return platform->IsAndroid() ? android() : std::string();
}
