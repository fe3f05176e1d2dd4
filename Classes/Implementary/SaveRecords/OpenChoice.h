// The player has chosen the cloud's save, and this device doesn't hold it yet. The cloud may take it for one
// that does, when its answer was lost: then the old records would go up as the newer ones.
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
