/*
 * Carries out the settings' actions on purchases, the app's version, repair, support and logs.
 * They are free functions that keep no state between calls and talk to the player through Say or
 * the message box, so a late answer needs no open settings menu. RestorePurchases is the one that
 * gathers answers, in a shared list that lives as long as its callbacks. AskToRepair only sets a
 * request and then uses Reload to start the homepage anew.
 */
#include "Implementary/Screen/Menu/Settings/SettingActions.h"

#include <memory>
#include <vector>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORNativeShareController.h"

using namespace MenuTools;

namespace SettingActions {

namespace {

constexpr EStringId kNewestVersion = 23, kRestored = 13023, kNothingToRestore = 13025;

}  // namespace

// One side that is restored or subscribed is enough for success. "Nothing to restore" needs both
// sides empty: NothingOwned together with Unreadable gives kDidNotWork.
EStringId RestoreMessage(CheckPurchaseRetType owned, CheckPurchaseRetType subscriptions) {
    using Result = CheckPurchaseRetType;
    const auto restored = [](Result result) {
        return result == Result::Restored || result == Result::Subscribed;
    };
    const auto empty = [](Result result) {
        return result == Result::NothingOwned || result == Result::NotSubscribed;
    };
    if (restored(owned) || restored(subscriptions)) return kRestored;
    return empty(owned) && empty(subscriptions) ? kNothingToRestore : TextId::kDidNotWork;
}

void RestorePurchases() {
    if (Channel().IsChinaChannel()) return Say(kNothingToRestore);
    SetWaiting(true);
    // The two answers come in any order, and a store may never send one of them.
    const auto answers = std::make_shared<std::vector<CheckPurchaseRetType>>();
    const auto answer = [answers](CheckPurchaseRetType result) {
        answers->push_back(result);
        // Only the second answer acts. The first just waits in the list, and one that comes after
        // the time limit makes the size 3 and is ignored.
        if (answers->size() != 2) return;
        SetWaiting(false);
        Say(RestoreMessage(answers->front(), result));
    };
    // One callback can serve both requests because RestoreMessage treats its two arguments alike.
    Purchases().RestorePurchases(answer, answer);
    // Fills in the missing answers as Unreadable when the time is up: two if none came, one if one
    // came, none if both did. This takes the waiting sign down even if the store stays silent.
    PlatformCallbackManager::Async(
        [answers, answer] {
            while (answers->size() < 2) answer(CheckPurchaseRetType::Unreadable);
        },
        PlatformCallbackManager::kAnswerSecs);
}

void CheckVersion() {
    if (!User().HasNewVersion()) return Say(kNewestVersion);
    const Callback update = [] { Platform().UpdateAppVersion(); };
    // A big version has its own box, so the texts for the stores below are for smaller updates
    // only.
    if (User().HasNewBigVersion()) {
        if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterUpdateMenu(update, {});
        return;
    }
    const ChannelInterface& store = Channel();
    const bool downloads = store.IsDouyinChannel() || store.IsToutiaoChannel() ||
                           store.IsToutiaoReyunChannel() || store.IsKuaishouChannel();
    // Only the four channels above can get kUpdateInStore, and only while CheckDownloadSuccess is
    // false. OK starts the same update under either text.
    Say(downloads && !Platform().CheckDownloadSuccess() ? TextId::kUpdateInStore : TextId::kNewVersion,
        {.ok = update, .npc = MsgNpc::Waves, .mask_is_ok = false});
}

void Reload(int screen) {
    if (GameScreen* old = CurrentScreen()) {
        // The old screen's UI and actions stop before the layouts are removed, so nothing still
        // running reaches for a layout that is gone.
        old->StopAllUI();
        old->StopAllActions();
    }
    ViewManager::SharedViewManager()->ResetLayoutsLoadSec();
    ViewManager::SharedViewManager()->RemoveNoUsedAddedLayouts();
    Screens().LoadingAndGoToScreen(static_cast<EGameScreenID>(screen));
}

void AskToRepair() {
    MsgBoxView* box =
        ZRHotUpdaterController::SharedController()->IsEnabled() ? Views().GetMsgBoxView() : nullptr;
    if (!box) return;
    const auto repair = [] {
        ZRHotUpdaterController::CollectClearProgress(ZRHotUpdaterController::ClearStage::Confirmed);
        // Set before the reload, because nothing is cleared here: the flag only passes the request
        // on.
        ZRHotUpdaterController::SharedController()->is_clear_requested_ = true;
        Reload(EGameScreenID_Homepage);
    };
    box->EnterMsgWithOk2(TextId::kAskRepair, {.ok = repair, .mask_is_ok = false});
}

void EnterCode() {
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterCodeMenu();
}

void GotoAihelp() {
    Runtime().AihelpInit(false);
    Runtime().EnterAiHelpView();
    Growth().Report(FeatureId::kSupport, {{ParamId::kSupportFrom, 0}});
}

void ExportLog() {
    const std::string archive = Logger::GetAllLogFilesZip();
    if (archive.empty()) return Say(TextId::kDidNotWork);
    QORNativeShareController::ShareFile({{"filepath", archive}}, {});
}

}  // namespace SettingActions
