// Messages and questions to the player about bundles.
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "HotUpdate/ZRStringUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

using namespace Downloads;

constexpr float kAfterTheBoxSecs = 0.1f;

enum class Dialog { Wait, Install, Ask, AskAgain };

// The first row whose `holds` is true decides which dialog is shown.
constexpr struct {
    bool (DownloaderSet::*holds)() const;
    Dialog dialog;
    MsgNpc npc = MsgNpc::Waves;
} kDialogs[] = {
    {&DownloaderSet::is_any_checking, Dialog::Wait},
    {&DownloaderSet::is_any_idle, Dialog::Ask},
    {&DownloaderSet::is_any_check_done, Dialog::Ask},
    {&DownloaderSet::is_any_downloading, Dialog::Wait, MsgNpc::None},
    {&DownloaderSet::is_any_pending, Dialog::Install},
    {&DownloaderSet::is_any_shifting, Dialog::Wait},
    {&DownloaderSet::is_any_error, Dialog::AskAgain},
    {&DownloaderSet::is_any_fatal_error, Dialog::AskAgain},
};

void SayWait(MsgNpc npc, Callback ok = {}) {
    Say(kStillDownloading, {.ok = std::move(ok), .npc = npc});
    User().ResourceLoadingMenuPop();
}

// Unlike Ask(), doesn't report a yes.
void AskAgain(Callback yes) {
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYNForJustChoose(
            kAskForContent, {.yes = std::move(yes), .no = [] { User().ResourceDownloadMenuHandle(false); }});
}

}  // namespace

void ZRHotUpdaterController::StartDownload(int bundle) {
    SharedController()->HandleDownloaderStartDownload(bundle, {}, true, false);
}

void ZRHotUpdaterController::ShowDownloadStatus(const DownloaderSet& set, const Callback& started) {
    const auto found = std::ranges::find_if(kDialogs, [&](const auto& row) { return (set.*row.holds)(); });
    if (found == std::end(kDialogs)) return;
    const int bundle = set.bundle_id;
    switch (found->dialog) {
        case Dialog::Wait:
            return SayWait(found->npc);
        case Dialog::Install:
            return SayWait(found->npc, [bundle] {
                PlatformCallbackManager::Async(
                    [bundle] { SharedController()->HandleDownloaderStartShift(bundle, {}); },
                    kAfterTheBoxSecs);
            });
        case Dialog::Ask:
            User().ResourceDownloadMenuPop(bundle, kAskedOnMap, 0);
            return Ask(kAskForContent, [bundle, started] {
                const auto start = [bundle, started] {
                    StartDownload(bundle);
                    Run(started);
                };
                PlatformCallbackManager::Async(start, kAfterTheBoxSecs);
            });
        case Dialog::AskAgain:
            User().ResourceDownloadMenuPop(bundle, kAskedOnMap, 0);
            return AskAgain([bundle] { StartDownload(bundle); });
    }
}

void ZRHotUpdaterController::ShowDownloadStatusWithChapterId(int map, const Callback& started) {
    ShowDownloadStatus(GetBundleDownloadersWithChapterId(map), started);
}

void ZRHotUpdaterController::CheckChapter(int map, const Callback& is_there) {
    const auto is_missing = [map] {
        const MapInfo* city = PlayerLists::GetMapList()->map(map);
        return city && !city->bundle_installed;
    };
    if (!Updater().is_enabled() || !is_missing()) return Run(is_there);
    CurrentScreen()->ShowWaiting(0, false);
    Updater().Fetch([=, this](bool fetched) {
        CurrentScreen()->HideWaiting();
        if (!fetched) return Say(TextId::kNoConnection, {.npc = MsgNpc::ThumbUp});
        const DownloaderSet set = GetBundleDownloadersWithChapterId(map);
        if (!is_missing() || (set.is_valid() && set.is_all_done())) return Run(is_there);
        ShowDownloadStatus(set, {});
    });
}

void ZRHotUpdaterController::HandleHotUpdaterNeedShift(const Callback& closed) {
    const int bytes = User().is_dev_ ? Updater().GetSilentBundlesPendingBytes() : 0;
    if (bytes < 1) return Run(closed);
    const auto install = [this, closed] {
        CurrentScreen()->ShowWaiting(0, false);
        const Callback done = Once([closed] {
            CurrentScreen()->HideWaiting();
            Run(closed);
        });
        listeners_.push_back(ZREventDispatcher::AddEventListener(
            ZREventDispatcher::BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE, [done](void*) { done(); }));
        Updater().ShiftAllPendingBundles();
    };
    Say("LATEST VERSION\n(" + ZRStringUtils::FormatBytesWithMB(bytes) + "MB)",
        {.ok = install, .close = closed, .npc = MsgNpc::Waves});
}
