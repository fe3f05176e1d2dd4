/*
 * Runs a pack's download on the platform and keeps its state for the maps. CheckHotContent queues
 * the caller and starts the download if none is running; the platform's answers then lead to
 * Advance for progress and to Finish for the end. A watch for silence is set at the start and
 * again with each progress, and it too ends in Finish. Finish settles the state, draws it, answers
 * the waiting callers and then lets the manager go on with its late list.
 */
#include "Implementary/GameObject/HotUpdate/GameHotContent.h"

#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/GameMapSelectView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Platform/PlatformInterface.h"

GameHotContent::GameHotContent(Ref<HotUpdateInfo> item) : item_(std::move(item)) {}
GameHotContent::~GameHotContent() = default;

const StaticHotUpdate& GameHotContent::row() const { return *item_->static_hot_update(); }
bool GameHotContent::NeedsUpdate() const { return item_->need_update_; }

int GameHotContent::GetDownloadingProgress() const { return Platform().GetDownloadingProgress(row().key); }
int GameHotContent::GetUnzipingProgress() const { return Platform().GetUnzipingProgress(row().key); }
bool GameHotContent::IsDownloadingError() const { return Platform().IsDownloadingError(row().key); }
std::string GameHotContent::GetDownloadingFilePath() const {
    return Platform().GetDownloadingFilePath(row().key);
}

void GameHotContent::Reset() {
    state_ = kIdle;
    downloaded_ = unzipped_ = shown_ = 0;
}

bool GameHotContent::CheckHotContent(Done done, Progress progress) {
    if (!NeedsUpdate()) return false;
    // Queued before the check for a running download, so a second caller just joins: the platform
    // is asked once, and the same Finish answers both.
    callers_.push_back({std::move(done), std::move(progress)});
    if (IsBusy()) return true;
    // Has to come before the new state is set, as it puts the state back to idle.
    Reset();
    state_ = kChecking;
    has_failed_ = false;
    // Set before the request, so a platform that never answers still brings the callers a failure.
    Watch();
    // The platform keeps one pair of callbacks for all downloads, so these find the download by the pack's
    // name.
    Platform().DownloadResourceWithResName(
        row().key,
        [](bool success, const std::string& pack, const std::string& folder, int error) {
            // A success without a folder counts as a failure, as there would be no path to save.
            if (GameHotContent* content = Awaited(pack))
                content->Finish(success && !folder.empty(), folder, error);
        },
        [](const std::string& pack, int value) {
            if (GameHotContent* content = Awaited(pack)) content->Advance(value);
        });
    return true;
}

// Null if `pack` isn't being downloaded: an answer may come twice, or too late.
GameHotContent* GameHotContent::Awaited(const std::string& pack) {
    GameHotContent* content = RuntimeManagers::SharedHotContentManager()->GetGameHotContent(pack);
    return content && content->IsBusy() ? content : nullptr;
}

void GameHotContent::Watch() {
    silence_.Expect(row().key, [this] { Finish(false, "", SilenceWatch::kError); });
}

void GameHotContent::Advance(int value) {
    Watch();
    state_ = kDownloading;
    UpdateProgress();
    // Goes through a copy: a progress callback may call CheckHotContent, which adds to `callers_`
    // and would break a loop over the list itself.
    for (const Caller& caller : std::vector(callers_))
        if (caller.progress) caller.progress(row().key, value);
    Draw(false);
}

void GameHotContent::Finish(bool success, const std::string& folder, int error) {
    // Keeps the object alive to the end, even if a callback makes its owner drop it.
    const Ref<GameHotContent> keep(this);
    silence_.End(row().key);
    UpdateProgress();
    if (success) {
        HotUpdateSucceedComplete();
        item_->SaveFilePath(folder);
        PlayerLists::GetHotUpdateList()->SaveHotUpdateInfos();
    } else {
        HotUpdateFailed();
        CollectDownloadErrorCode(error);
    }
    Draw(true);
    // The list is emptied before the first call, and the state is no longer busy. A caller who
    // asks again from `done` therefore starts a new download and waits for that one, instead of
    // being answered by this loop.
    for (const Caller& caller : std::exchange(callers_, {}))
        if (caller.done) caller.done(success);
    RuntimeManagers::SharedHotContentManager()->TakeLateList();
}

void GameHotContent::UpdateProgress() {
    shown_ = downloaded_ = GetDownloadingProgress();
    unzipped_ = GetUnzipingProgress();
}

void GameHotContent::HotUpdateSucceedComplete() {
    state_ = kCompleted;
    downloaded_ = unzipped_ = shown_ = 100;
}

// Reset doesn't touch the failure mark, which lasts until the next download starts. The state is
// idle again, so a new attempt is possible.
void GameHotContent::HotUpdateFailed() {
    Reset();
    has_failed_ = true;
}

// A running download never shows as failed, even if the platform still reports an error for the
// pack. Once idle, either that error or the own mark is enough, which covers failures by silence.
PackProgress GameHotContent::Shown() const {
    return {.pack = {row().type == HotContentMap ? ContentPack::kCity : ContentPack::kChapter, row().number},
            .downloaded = downloaded_,
            .unpacked = unzipped_,
            .shown = shown_,
            .done = IsCompleted(),
            .failed = !IsBusy() && (has_failed_ || IsDownloadingError()),
            .pending = NeedsUpdate(),
            .busy = IsBusy()};
}

void GameHotContent::Draw(bool finished) const {
    // Only cities and chapters have a bar on the maps; other packs load without being drawn.
    if (row().type != HotContentMap && row().type != HotContentChapter) return;
    if (GameMapSelectView* picker = Views().GetExistGameMapSelectView())
        picker->LoadingEffect(Shown(), finished);
    if (Views().ExistCurMapView()) Views().GetCurMapView()->LoadingEffect(Shown(), finished);
}

void GameHotContent::CollectDownloadErrorCode(int code) {
    Growth().Report(FeatureId::kHotContentDownloadError, {{ParamId::kHotContentError, code}});
}
