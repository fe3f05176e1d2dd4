/*
 * Creates and drops the single platform object, whose constructor ties the host's unasked reports
 * to the game: log lines, named events, rotation, screenshots and ads. The handlers live in slots
 * outside the object.
 */
#include "Platform/PlatformInterface.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Facebook/FacebookX.h"
#include "Platform/Native/QORNativeScreenshot.h"

PlatformInterface* PlatformInterface::SharedPlatformInterface() {
    return Singleton<PlatformInterface>::Get();
}

void PlatformInterface::PurgePlatformInterface() {
    // The slots are emptied first, because the orientation and screenshot handlers hold a pointer
    // to the object that is purged last.
    Slot::EmptyAll();
    quillon::FacebookX::Purge();
    Singleton<PlatformInterface>::Purge();
}

// Listens to what the host may report without having been asked.
PlatformInterface::PlatformInterface() {
    Slot::ListenToAll();
    Slot::Kept(Entry::InfoToFile, [](const std::string& line) { Logger::InfoToFile(line.c_str()); });
    Slot::Kept(Entry::DevToFile, [](const std::string& line) { Logger::DevToFile(line.c_str()); });
    Slot::Kept(Entry::Event, [](const std::string& name, std::string text) {
        // Listeners get a pointer to this lambda's own text, which is gone once the lambda
        // returns; whoever needs it longer must copy it.
        ZREventDispatcher::DispatchEvent(name, &text);
    });
    Slot::Kept(Entry::Orientation, [this](int orientation) { HandleAndroidScreenOrientation(orientation); });
    Slot::Kept(Entry::Screenshot, [this](const std::string& path) {
        QORNativeScreenshot::Handle(path);
        HandleScreenshot(path);
    });
    Slot::Kept(Entry::LoadAds, [] {
        if (Channel().IsXiaoMiChannel()) User().LoadAds();
    });
    ListenToStores();
    ListenToRealNames();
}
