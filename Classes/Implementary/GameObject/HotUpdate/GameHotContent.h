// The download of one resource pack: idle, checking (asked for), downloading (the service has reported
// progress), then completed, or idle again after a failure. HotContentManager owns the downloads.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "HotUpdate/SilenceWatch.h"
#include "engine/base/Object.h"

class HotUpdateInfo;
struct PackProgress;
struct StaticHotUpdate;

class GameHotContent final : public Object {
public:
    using Done = std::function<void(bool success)>;
    using Progress = std::function<void(const std::string& pack, int value)>;

    explicit GameHotContent(Ref<HotUpdateInfo> item);
    ~GameHotContent() override;

    const StaticHotUpdate& row() const;
    bool NeedsUpdate() const;
    bool IsCurrentDownloading() const { return state_ == kDownloading; }
    bool IsBusy() const { return state_ == kChecking || state_ == kDownloading; }
    bool IsCompleted() const { return state_ == kCompleted; }
    PackProgress Shown() const;  // for the maps' bars
    void Reset();

    // Starts the download, or joins the one that runs. False: the pack is installed, and `done` isn't called.
    bool CheckHotContent(Done done, Progress progress);

    // --- What the service says now; progress in percent
    int GetDownloadingProgress() const;
    int GetUnzipingProgress() const;
    bool IsDownloadingError() const;
    std::string GetDownloadingFilePath() const;

    static void CollectDownloadErrorCode(int code);

private:
    enum EState { kIdle, kChecking, kDownloading, kCompleted };
    struct Caller {
        Done done;
        Progress progress;
    };

    static GameHotContent* Awaited(const std::string& pack);
    void Watch();
    void Advance(int value);
    void Finish(bool success, const std::string& folder, int error);
    void UpdateProgress();
    void HotUpdateSucceedComplete();
    void HotUpdateFailed();
    void Draw(bool finished) const;

    Ref<HotUpdateInfo> item_;
    EState state_ = kIdle;
    bool has_failed_ = false;                        // the last download failed; the service may not know
    int downloaded_ = 0, unzipped_ = 0, shown_ = 0;  // percent
    std::vector<Caller> callers_;                    // they wait for the running download
    SilenceWatch silence_;
};
