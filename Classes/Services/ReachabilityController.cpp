/*
 * Tells the player about a missing connection and offers the device's settings. CheckBadNetworkPop
 * does so by itself, at most once in the controller's lifetime, while PopBadNetwork does so
 * whenever it is called. Both go through Tell, which reports whether there was a box to show.
 */
#include "Services/ReachabilityController.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/QORNativeDevice.h"
#include "Platform/QORNativeReachability.h"

namespace {

constexpr EStringId kSettings = 30026;
constexpr int kLastBeginnersLevel = 20;

bool Tell(Callback ok, Callback close) {
    MsgBoxView* box = Views().GetMsgBoxView();
    if (box)
        box->EnterMsgWithOk(TextId::kNoConnection,
                            {.ok = ok, .close = close, .npc = MsgNpc::Waves, .caption = kSettings});
    return box;
}

}  // namespace

ReachabilityController* ReachabilityController::SharedController() {
    return Singleton<ReachabilityController>::Get();
}
void ReachabilityController::Purge() { Singleton<ReachabilityController>::Purge(); }

bool ReachabilityController::CheckBadNetworkPop(Callback done) {
    const LevelInfo* level = PlayerLists::GetLevelList()->GetCurProgressLevel();
    // These returns come before has_checked_ is set, so a beginner's calls don't use up the single
    // check.
    if (!level || level->static_level()->id() <= kLastBeginnersLevel || User().total_level_times_ < 1)
        return false;
    // The first call to get here uses up the check, even if the network is fine. `done` runs from
    // either button, and only if this returns true.
    return !std::exchange(has_checked_, true) && !QORNativeReachability::IsReachable() && Tell(done, done);
}

// Confirming opens the settings; closing does nothing more.
void ReachabilityController::PopBadNetwork() { Tell(QORNativeDevice::OpenSettings, {}); }
