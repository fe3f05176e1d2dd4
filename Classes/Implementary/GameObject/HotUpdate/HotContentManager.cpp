/*
 * Keeps the list of resource packs and downloads missing ones, singly or in chains. StartService
 * starts the platform's service and loads its table; InitHotContents builds contents_ from the
 * player's list, which the lookups and downloads then read. need_init_ and has_late_list_ settle
 * which of the two came first. Single checks turn an id into the key of a missing pack and end in
 * CheckHotContent. Group checks gather packs with Missing and go through RunChain, where the end
 * of one download starts the next.
 */
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"

REGISTER_BUILT(HotContentManager)

namespace {

// Looks the manager up at the moment of the call, so the service's callbacks hold no pointer to an
// earlier one. A manager has to exist by then, since the pointer is dereferenced at once.
HotContentManager& HotContents() { return *RuntimeManagers::SharedHotContentManager(); }

bool IsData(const StaticHotUpdate& row) { return row.type == HotContentData; }
bool IsGlobal(const StaticHotUpdate& row) { return row.type == HotContentGlobal; }
bool IsForced(const StaticHotUpdate& row) { return row.is_force; }
// Has to cover what the three stages below take, because CheckInitialFrom judges the final result
// by it. The groups overlap: a forced data pack belongs to the first stage and to the third.
bool IsInitial(const StaticHotUpdate& row) { return IsData(row) || IsGlobal(row) || IsForced(row); }

// The stages run in this order. failure_ends_all stops the later ones after a failed download;
// data packs load without progress and may fail without holding up the global and forced ones.
const struct {
    bool (*wanted)(const StaticHotUpdate&);
    void (*report)(bool success);
    bool tells_progress, failure_ends_all;
} kInitialStages[] = {{IsData, HotContentManager::CollectDataDownloadHandle, false, false},
                      {IsGlobal, HotContentManager::CollectGlobalDownloadHandle, true, true},
                      {IsForced, HotContentManager::CollectForceDownloadHandle, true, true}};

// Starts the first pack that accepts and leaves the rest to its callback. With packs A, B and C
// where A fails and B has nothing to do, the callback of A passes over B and starts C, and `done`
// finally gets false. If no pack starts, `done` runs before this returns.
void RunChain(HotContentManager::Contents left, bool all_well, const GameHotContent::Done& done,
              const GameHotContent::Progress& progress) {
    while (!left.empty()) {
        const Ref<GameHotContent> first = left.front();
        left.erase(left.begin());
        // Captures copies, because the callback runs after this call has returned. `left` no
        // longer holds the first pack here, so the chain gets shorter with each step and must end.
        const auto next = [=](bool success) { RunChain(left, all_well && success, done, progress); };
        // On false no download has begun and `next` won't be called, so the loop itself moves on,
        // with all_well unchanged.
        if (first->CheckHotContent(next, progress)) return;
    }
    if (done) done(all_well);
}

}  // namespace

// --- The start

// The flag is set unless the live team has switched the platform's pack service on.
bool HotContentManager::IsOn() { return !User().are_hot_contents_off_; }

void HotContentManager::StartService() {
    // Has to come before IsOn(), which reads the flag that this call refreshes.
    User().ReadEnableHotUpdate();
    if (!IsOn() || ZRHotUpdaterController::SharedController()->IsEnabled()) return;
    Platform().InitHotUpdate(std::to_string(User().hot_game_version_),
                             [asked = Clock::Get().Steady()](bool started, int error) {
                                 HotContentManager& manager = HotContents();
                                 // After a success, further answers are ignored; after a failure,
                                 // a later answer may still replace the result.
                                 if (manager.init_succeeded_) return;
                                 manager.init_seconds_ = static_cast<int>(Clock::Get().Steady() - asked);
                                 manager.init_succeeded_ = started;
                                 manager.init_error_code_ = started ? 0 : error;
                                 if (started)
                                     StaticHotUpdateTbl::SharedStaticHotUpdateTbl()->Load([] {
                                         // If need_init_ is already false, InitHotContents has run
                                         // without this list, so it must run again. Otherwise its
                                         // first run is still to come and will find the list.
                                         HotContents().has_late_list_ = !HotContents().need_init_;
                                         HotContents().TakeLateList();
                                     });
                             });
}

void HotContentManager::TakeLateList() {
    // Rebuilding contents_ would drop packs in mid-download. has_late_list_ stays set in that
    // case, so that a later call can take the list over.
    if (!has_late_list_ || std::ranges::any_of(contents_, [](const auto& each) { return each->IsBusy(); }))
        return;
    has_late_list_ = false;
    // Must be set before InitHotContents runs again, or that would return early and keep the old
    // packs.
    need_init_ = true;
    Runtime().InitializeHotFix();
}

bool HotContentManager::InitHotContents() {
    if (!IsOn()) return false;
    // Only the first call after need_init_ was set builds the list and sends the reports; later
    // calls just answer true.
    if (!std::exchange(need_init_, false)) return true;
    ClearHotContents();
    User().InitHotUpdate();
    for (const auto& item : PlayerLists::GetHotUpdateList()->getHotUpdateInfos())
        contents_.push_back(Make<GameHotContent>(item));
    CollectInitResult(init_succeeded_);
    if (!init_succeeded_) CollectInitErrorCode(init_error_code_);
    CollectInitTime(init_seconds_);
    return true;
}

void HotContentManager::ResetHotContents() {
    for (const auto& content : contents_) content->Reset();
}

void HotContentManager::CheckMapHotConent() {
    if (!IsOn()) return;
    const MapList& maps = *PlayerLists::GetMapList();
    const int id = Downloads::ProgressCity();
    // The range test comes first, so maps.map(id) is asked only for cities from 2 to the last main
    // one. A city whose scene file exists needs no pack.
    if (id < 2 || id > maps.MainMapSize() || maps.map(id)->CheckMapCsbFileIsExist(true)) return;
    CheckMapHotContent(
        id, [id](bool success) { CollectMapDownloadHandle(id, success, false); }, {}, false);
}

void HotContentManager::CheckRunningActivityPack() {
    if (!IsOn()) return;
    for (const int id : Downloads::PartiesToFetch())
        CheckActivityHotContent(
            id, [id](bool success) { CollectActivityDownloadHandle(id, success, false); }, {}, false);
}

// --- Questions

GameHotContent* HotContentManager::GetGameHotContent(const std::string& key) const {
    for (const auto& content : contents_)
        if (content->row().key == key) return content.get();
    return nullptr;
}

// Returns the first match, installed or not. The pointer belongs to contents_, so don't keep it
// across ClearHotContents.
GameHotContent* HotContentManager::Find(EHotContentSubType type, int id) const {
    for (const auto& content : contents_)
        if (content->row().type == type && content->row().number == id) return content.get();
    return nullptr;
}

// Unlike Find, this passes over installed packs: if city 5 has two rows and the first is
// installed, Find returns the first and this the key of the second.
std::string HotContentManager::MissingKey(EHotContentSubType type, int id, bool only_forced) const {
    for (const auto& content : contents_) {
        const StaticHotUpdate& row = content->row();
        if (row.type == type && row.number == id && content->NeedsUpdate() && (row.is_force || !only_forced))
            return row.key;
    }
    return {};
}

HotContentManager::Contents HotContentManager::Missing(Wanted wanted) const {
    Contents missing;
    for (const auto& content : contents_)
        if (content->NeedsUpdate() && wanted(content->row())) missing.push_back(content);
    return missing;
}

bool HotContentManager::HasHotContent(const std::string& key) const {
    const GameHotContent* content = GetGameHotContent(key);
    return content && content->NeedsUpdate();
}

// --- One pack

bool HotContentManager::IsCanDownload(bool with_msg) {
    // A service that has never listed its packs counts as not started.
    const bool knows_packs =
        StaticHotUpdateTbl::SharedStaticHotUpdateTbl()->loaded() || !HotContents().contents_.empty();
    const bool started = knows_packs && Platform().IsInitHotFixerSucceeded();
    if (started && Platform().IsInternetConnected()) return true;
    if (with_msg)
        Downloads::Tell(!started                                ? Downloads::kNoPackService
                        : Platform().CheckNetworkIsRestricted() ? TextId::kNetworkForbidden
                                                                : TextId::kNoConnection);
    return false;
}

bool HotContentManager::CheckHotContent(const std::string& key, Done done, Progress progress) {
    GameHotContent* content = IsOn() ? GetGameHotContent(key) : nullptr;
    // A busy pack is refused, so its running download keeps its own callbacks and the new `done`
    // is never called.
    return content && !content->IsBusy() && content->CheckHotContent(std::move(done), std::move(progress));
}

bool HotContentManager::CheckMapHotContent(int id, Done done, Progress progress, bool with_msg) {
    // IsCanDownload comes before the key, so with `with_msg` the box can appear even if the pack
    // turns out to be installed.
    return IsOn() && IsCanDownload(with_msg) &&
           CheckHotContent(GetMapHotContentKey(id), std::move(done), std::move(progress));
}

bool HotContentManager::CheckChapterHotContent(int id, Done done, Progress progress, bool with_msg) {
    return IsOn() && IsCanDownload(with_msg) &&
           CheckHotContent(GetChapterHotContentKey(id), std::move(done), std::move(progress));
}

bool HotContentManager::CheckActivityHotContent(int id, Done done, Progress progress, bool with_msg) {
    if (!IsOn() || !IsCanDownload(with_msg)) return false;
    const ActivityInfo* event = ActivityManager::GetActivityWithId(id);
    if (!event) return false;
    if (!event->IsParty()) return true;
    std::string key;
    // A single party's content comes with its chapter, whose pack is numbered by the view id. If
    // that has nothing to fetch, the pack under the event's own id is tried.
    if (const ChapterInfo* chapter = event->IsSingleParty() ? event->GetSinglePartyChapter() : nullptr)
        key = GetChapterHotContentKey(chapter->static_chapter()->view_id());
    if (key.empty()) key = GetActivityHotContentKey(id);
    return CheckHotContent(key, std::move(done), std::move(progress));
}

void HotContentManager::CheckMapHotContentWithMsg(int id, Done done, Progress progress, bool with_msg) {
    if (!IsOn()) return;
    Downloads::Ask(Downloads::kAskForCity, [=, this] { CheckMapHotContent(id, done, progress, with_msg); });
}

void HotContentManager::CheckChapterHotContentWithMsg(int id, Done done, Progress progress, bool with_msg) {
    if (!IsOn()) return;
    Downloads::Ask(Downloads::kAskForContent,
                   [=, this] { CheckChapterHotContent(id, done, progress, with_msg); });
}

void HotContentManager::CheckActivityHotContentWithMsg(int id, Done done, Progress progress, bool with_msg) {
    if (!IsOn()) return;
    Downloads::Ask(Downloads::kAskForContent,
                   [=, this] { CheckActivityHotContent(id, done, progress, with_msg); });
    // Reports that the question was put, whatever the player answers, so it stays outside the
    // callback.
    User().ResourceDownloadMenuPop(Runtime().select_chapter_id_, Downloads::kAskedForEvent, 0);
}

// --- Chains

bool HotContentManager::CheckHotContentArray(Contents contents, Done done, Progress progress) {
    if (!IsOn() || contents.empty()) return false;
    RunChain(std::move(contents), true, done, progress);
    return true;
}

bool HotContentManager::CheckAll(Wanted wanted, Done done, Progress progress) {
    return IsOn() && IsCanDownload(false) &&
           CheckHotContentArray(Missing(wanted), std::move(done), std::move(progress));
}

bool HotContentManager::CheckDataHotContents(Done done, Progress progress) {
    return CheckAll(IsData, std::move(done), std::move(progress));
}
bool HotContentManager::CheckGlobalHotContents(Done done, Progress progress) {
    return CheckAll(IsGlobal, std::move(done), std::move(progress));
}
bool HotContentManager::CheckForceHotContents(Done done, Progress progress) {
    return CheckAll(IsForced, std::move(done), std::move(progress));
}

bool HotContentManager::CheckInitialHotContents(Done done, Progress progress) {
    return CheckInitialFrom(0, done, progress);
}

// Returns true at the first stage that starts; a stage with nothing missing is skipped. `done` is
// handed from stage to stage, and only the last one to run calls it.
bool HotContentManager::CheckInitialFrom(size_t first, const Done& done, const Progress& progress) {
    for (size_t at = first; at < std::size(kInitialStages); ++at) {
        // Copies `at`, `done` and `progress`, since the loop and the caller's references are gone
        // when the download ends.
        const auto ended = [=, this](bool success) {
            kInitialStages[at].report(success);
            const bool may_go_on = success || !kInitialStages[at].failure_ends_all;
            // If a later stage starts, its own callback takes over `done`, so this one must not
            // call it as well. Example: data fails, global and forced succeed; `done` still gets
            // false, because the data pack is missing.
            if (may_go_on && CheckInitialFrom(at + 1, done, progress)) return;
            // Success means that nothing is missing: without a network a later stage may not have started.
            if (done) done(Missing(IsInitial).empty());
        };
        if (CheckAll(kInitialStages[at].wanted, ended,
                     kInitialStages[at].tells_progress ? progress : nullptr))
            return true;
    }
    return false;
}
