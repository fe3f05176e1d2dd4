/*
 * Finds installed asset packs, adds them to the search paths and fetches missing ones. Scans and
 * requests put a pack into infos_ and call FetchPack; the store's answers come back through
 * HearState, HearProgress and HearEnd. Those update only packs that infos_ already holds, so
 * tracking has to come before fetching. fetched_for_ and pending_states_ carry the resource id
 * from the fetch to the reports, and silence_ ends a fetch that the store no longer answers.
 */
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"

#include <algorithm>
#include <utility>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRFileSystem.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/PlayAssetDeliveryInterface.h"
#include "engine/scene/Scheduler.h"

REGISTER_BUILT(PlayAssetManager)

namespace {

const char kExtension[] = "asset_pack_extends";
const char kPollKey[] = "FetchPack_GetPackStatus_Key";

// Returns the current manager: the store's answers and the poll may outlive the one that started them.
PlayAssetManager& AssetPacks() { return *RuntimeManagers::SharedPlayAssetManager(); }

// The packs that every player needs. Players who started on the old first city need its pack, too.
std::vector<std::string> BasicPacks() {
    if (User().IsNewMap1Version()) return {kExtension};
    return {kExtension, PlayAssetManager::GetAssetPackMapName(1)};
}

bool IsStoreReachable(bool show_msg) {
    constexpr int kNoServicesError = 30000;
    // Being offline takes precedence: Play services are asked about only with a connection, and
    // the message and the error code follow the same choice.
    const bool is_online = Platform().IsInternetConnected();
    if (is_online && Platform().CheckPlayServices()) return true;
    if (show_msg) {
        Downloads::Tell(is_online ? Downloads::kNoStoreServices : TextId::kNoConnection);
        User().ResourceDownloadError(is_online ? kNoServicesError : Downloads::kOfflineError);
    }
    return false;
}

// The number that names an event's pack; 0: none. A small party's pack has the number of its chapter's view.
int PackNumberOfEvent(int id) {
    const ActivityInfo* event = ActivityManager::GetActivityWithId(id);
    if (!event || !event->IsParty()) return 0;
    // Big single parties have a pack under their own id, like parties that aren't single. The
    // others go by their chapter, and without a chapter there is no pack.
    if (!event->IsSingleParty() || event->Is(ActivityKinds::kBigSingleParties)) return id;
    const ChapterInfo* chapter = event->GetSinglePartyChapter();
    return chapter ? chapter->static_chapter()->view_id() : 0;
}

Downloads::EPlace PlaceOf(PlayAssetPackType type) {
    if (type == PlayAssetPackType_Activity) return Downloads::kAskedForEvent;
    return type == PlayAssetPackType_Map ? Downloads::kAskedOnMap : Downloads::kAskedInPicker;
}

}  // namespace

bool PlayAssetManager::IsOn() {
    return !User().is_close_google_play_asset_delivery_ &&
           (Channel().IsGooglePlayChannel() || Channel().IsGooglePCChannel());
}

void PlayAssetManager::Init() {
    static bool has_run = false;
    // The first call uses up has_run whatever the channel is, so "init" is told at most once in a
    // run of the program.
    if (!std::exchange(has_run, true) && Channel().IsGooglePlayChannel())
        host_facts::Tell(host_classes::kAssetPacks, "init");
}

// --- Names and places

std::string PlayAssetManager::GetAssetPackMapName(int map) {
    return "asset_pack_map" + std::to_string(map) + "_chapter";
}

std::string PlayAssetManager::GetAssetPackActivityName(int activity) {
    // Packs hold ten events each: 3047 gives first = 3040 and
    // "asset_pack_activity3040_3049_activity". An id outside 3000 to 3099 gets an empty name,
    // which callers take as no pack.
    if (activity < 3000 || activity > 3099) return {};
    const int first = activity / 10 * 10;
    return "asset_pack_activity" + std::to_string(first) + "_" + std::to_string(first + 9) + "_activity";
}

void PlayAssetManager::AddSearchPath(const std::string& path, bool front) {
    ZRFileSystem::AddSearchPath(path, front);
}

bool PlayAssetManager::AddIfInstalled(const std::string& pack) {
    // Also false while the store's packs are off, so a caller must check IsOn() before it takes
    // false for missing.
    if (pack.empty() || !IsOn()) return false;
    const std::string location = PlayAssetDeliveryInterface::GetPackLocation(pack, false);
    if (!location.empty()) AddSearchPath(location, false);
    return !location.empty();
}

const PlayAssetInfo* PlayAssetManager::GetPlayAssetInfo(const std::string& pack) const {
    // The pointer stays good while other packs are added, as a std::map doesn't move its elements,
    // but not after ClearPlayAssetContent.
    const auto found = infos_.find(pack);
    return found == infos_.end() || !IsOn() ? nullptr : &found->second;
}

// --- Scans

void PlayAssetManager::InitPlayAssetManager() {
    if (!IsOn()) return;
    ClearPlayAssetContent();
    std::vector<std::string> missing;
    for (const std::string& pack : BasicPacks())
        if (!AddIfInstalled(pack)) missing.push_back(pack);
    // Installed cities all join the search paths, but only the one the player has reached is
    // fetched. City 1 is left to BasicPacks.
    for (int map = 2; map <= PlayerLists::GetMapList()->MainMapSize(); ++map)
        if (!AddIfInstalled(GetAssetPackMapName(map)) && map == Downloads::ProgressCity())
            missing.push_back(GetAssetPackMapName(map));
    // Parties are only added here if installed; CheckRunningActivityPack fetches the missing ones.
    for (const ActivityInfo* party : Events().GetAllPartyActivities())
        AddIfInstalled(GetAssetPackActivityName(party->GetActivityID()));

    // Without these entries, HearProgress and HearEnd would have nowhere to store a status.
    for (const std::string& pack : missing) infos_.try_emplace(pack);
    if (!missing.empty()) FetchPack(missing, 0);
}

void PlayAssetManager::InitDownPack() {
    if (!IsOn()) return;
    for (const std::string& pack : BasicPacks())
        if (!AddIfInstalled(pack)) TrackAndFetch(pack, 0);

    const MapList& maps = *PlayerLists::GetMapList();
    const int reached = Downloads::ProgressCity();
    const bool is_due = reached >= 2 || Player().level() >= Downloads::kLevelForSecondCity;
    // Looks one city ahead, up to the last main one: a player in city 3 gets 2, 3 and 4. In city 1
    // only city 2 is looked at, and it's fetched once the level is high enough.
    for (int id = 2; id <= std::min(reached + 1, maps.MainMapSize()); ++id) {
        const std::string pack = GetAssetPackMapName(id);
        const MapInfo* city = maps.map(id);
        // AddIfInstalled stands first so that an installed pack joins the search paths even if no
        // fetch is due. A city whose scene file is already there isn't fetched.
        if (!AddIfInstalled(pack) && is_due && city && !city->CheckMapCsbFileIsExist(true))
            TrackAndFetch(pack, 0);
    }
    CheckRunningActivityPack();
}

void PlayAssetManager::CheckRunningActivityPack() {
    if (!IsOn()) return;
    for (const int id : Downloads::PartiesToFetch())
        if (const std::string pack = GetAssetPackActivityName(id); !pack.empty() && !AddIfInstalled(pack))
            TrackAndFetch(pack, 0);
}

// --- Requests

bool PlayAssetManager::CheckPlayAssestDelivery(PlayAssetPackType type, int res_id, bool show_msg) {
    // From here on res_id is the pack's number, not always the event's id. A direct caller of
    // FetchPlayAssestDelivery has to pass that number itself.
    if (!IsOn() || !IsStoreReachable(show_msg)) return false;
    return FetchPlayAssestDelivery(
        type, type == PlayAssetPackType_Activity ? PackNumberOfEvent(res_id) : res_id, show_msg);
}

bool PlayAssetManager::FetchPlayAssestDelivery(PlayAssetPackType type, int res_id, bool show_msg) {
    const std::string pack =
        type == PlayAssetPackType_Activity ? GetAssetPackActivityName(res_id) : GetAssetPackMapName(res_id);
    if (pack.empty()) return false;
    const PlayAssetInfo* info = GetPlayAssetInfo(pack);
    if (info && info->status == PlayAssetInfoStatus_COMPLETED) return false;
    // Read before Request, which may add the pack to infos_; read afterwards, a first request
    // could count as known.
    const bool is_known = info != nullptr;
    if (Request(pack, res_id, show_msg))
        User().ResourceDownloadMenuPop(Runtime().select_chapter_id_, PlaceOf(type), res_id);
    return is_known;
}

bool PlayAssetManager::Request(const std::string& pack, int res_id, bool show_msg) {
    const PlayAssetInfo* info = GetPlayAssetInfo(pack);
    // Waiting for Wi-Fi isn't part of IsDownloading(), so such a pack gets past the next test. It
    // is then fetched again without a question, because the player has already been told why it
    // waits or is told now.
    const bool waits = info && info->status == PlayAssetInfoStatus_WAITING_FOR_WIFI;
    if (info && info->IsDownloading()) {
        if (show_msg) Downloads::TellToWait();
        return false;
    }
    if (show_msg && !waits) {
        // The pack is tracked only when the player agrees, so after a refusal the next request
        // counts as the first again.
        Downloads::Ask(Downloads::kAskForContent, [=, this] { TrackAndFetch(pack, res_id); });
        return true;
    }
    if (show_msg) Downloads::Tell(Downloads::kWaitsForWifi);
    TrackAndFetch(pack, res_id);
    return false;
}

bool PlayAssetManager::CheckExtendsInstalled(bool show_msg) {
    if (!IsOn() || AddIfInstalled(kExtension)) return true;
    if (Platform().CheckPlayServices())
        Request(kExtension, 0, show_msg);
    else if (show_msg)
        Downloads::Tell(Downloads::kNoStoreServices);
    // Even if a fetch has just begun, the pack can't be used yet; the caller has to ask again
    // later.
    return false;
}

// --- Fetching

void PlayAssetManager::TrackAndFetch(const std::string& pack, int res_id) {
    // Keeps the status of a pack that is already known; a new one starts as UNKNOWN with 0
    // percent.
    infos_.try_emplace(pack);
    FetchPack({pack}, res_id);
}

void PlayAssetManager::FetchPack(const std::vector<std::string>& packs, int res_id) {
    using text = const std::string&;
    if (!IsOn()) return;
    for (text pack : packs) {
        Logger::Dev(LogTag::kPlayAssetManager, "FetchPack %s", pack.c_str());
        // Must be set before the store is called: HearState drops an answer for a pack without a
        // pending entry.
        fetched_for_[pack] = pending_states_[pack] = res_id;
        Watch(pack);
    }
    if (!packs.empty())
        PlayAssetDeliveryInterface::GetPackStates(
            packs, [](text pack, int status) { AssetPacks().HearState(pack, status); });
    PlayAssetDeliveryInterface::Fetch(
        packs, [](bool success, text pack, text, int error) { AssetPacks().HearEnd(success, pack, error); },
        [](text pack, int percent, int status) { AssetPacks().HearProgress(pack, percent, status); });
}

// If the store keeps silent, it may still have installed the pack.
void PlayAssetManager::Watch(const std::string& pack) {
    // Claims success so that HearEnd looks for the pack: if it's found, it counts as completed,
    // otherwise as failed with this error.
    silence_.Expect(pack, [this, pack] { HearEnd(true, pack, SilenceWatch::kError); });
}

void PlayAssetManager::HearState(const std::string& pack, int status) {
    constexpr float kPollSecs = 0.5f;
    // Taking the entry out lets only the first answer to a fetch through. The answers are queued
    // and reported one per tick, half a second apart, not in a burst.
    const auto pending = pending_states_.extract(pack);
    if (!pending) return;
    states_.push({status, pending.mapped()});
    if (!Scheduler::Get().Has(kPollKey, kPollKey))
        Scheduler::Get().Every(kPollKey, kPollKey, {.interval = kPollSecs},
                               [](float) { AssetPacks().CheckPackStatus(); });
}

void PlayAssetManager::CheckPackStatus() {
    // The poll ends itself at the first tick with nothing to report, and HearState starts it again
    // when needed.
    if (states_.empty()) return Scheduler::Get().Cancel(kPollKey, kPollKey);
    const State oldest = states_.front();
    states_.pop();
    User().ResourceDownloadStart(oldest.status, oldest.res_id);
}

void PlayAssetManager::HearProgress(const std::string& pack, int percent, int status) {
    // Waiting for Wi-Fi can last long, so silence must not end the fetch then. Other progress
    // renews the watch.
    if (status == PlayAssetInfoStatus_WAITING_FOR_WIFI)
        silence_.End(pack);
    else if (fetched_for_.contains(pack))
        Watch(pack);
    // The test keeps operator[] from adding a pack that isn't tracked.
    if (infos_.contains(pack)) infos_[pack] = {static_cast<PlayAssetInfoStatus>(status), percent};
    User().ResourceDownload(status, fetched_for_.contains(pack) ? fetched_for_[pack] : 0);
}

void PlayAssetManager::HearEnd(bool success, const std::string& pack, int error) {
    Logger::Dev(LogTag::kPlayAssetManager, "FetchPack %s: %s, error %d", pack.c_str(),
                success ? "done" : "failed", error);
    // Comes first, so the watch can't report a second end for the same fetch.
    silence_.End(pack);
    // Nobody asks for a completed pack again, so a pack that can't be found has failed.
    const std::string location = success ? PlayAssetDeliveryInterface::GetPackLocation(pack, true) : "";
    if (location.empty()) {
        // Only the status changes, so the last percentage is kept. A failed pack isn't COMPLETED,
        // so it can be requested again.
        if (infos_.contains(pack)) infos_[pack].status = PlayAssetInfoStatus_FAILED;
        return User().ResourceDownloadError(error);
    }
    if (infos_.contains(pack)) infos_[pack] = {PlayAssetInfoStatus_COMPLETED, 100};
    AddSearchPath(location, false);
}
