// Remembers that the player chose the cloud's save, until this device holds it. If the cloud's answer was
// lost, the cloud may believe that this device already has that save. The old records here would then be
// uploaded as the newer ones.
#pragma once

#include "Core/Shortcuts.h"
#include "Platform/AuthManager.h"
#include "engine/base/Settings.h"

namespace OpenChoice {

inline constexpr char kAccount[] = "cloud_save_chosen_by";

inline void Begin() { Settings::Get().SetText(kAccount, Accounts().GetUIDArchiveID()); }
inline bool IsOpen() {
    const std::string account = Settings::Get().GetText(kAccount);
    return !account.empty() && account == Accounts().GetUIDArchiveID();
}
inline void End() {
    if (IsOpen()) Settings::Get().SetText(kAccount, {});
}

}  // namespace OpenChoice
