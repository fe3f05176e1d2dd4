// The store's asset packs, on Google Play and its PC build where there are no bundles: the extension, each
// city after the first, and the parties. Installed ones join the search paths; nothing is saved.
#pragma once

#include <map>
#include <queue>
#include <string>
#include <vector>

#include "HotUpdate/SilenceWatch.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetInfo.h"
#include "engine/base/Object.h"

// Where a pack is asked for: on the map, for an event, or in the picker of cities. `res_id` is the id
// of the event or the city.
enum PlayAssetPackType { PlayAssetPackType_Map = 1, PlayAssetPackType_Activity, PlayAssetPackType_MapSelect };

class PlayAssetManager : public Object {
public:
    static void Init();
    static std::string GetAssetPackMapName(int map);
    static std::string GetAssetPackActivityName(int activity);  // empty: it has none
    static void AddSearchPath(const std::string& path, bool front);
    static bool AddIfInstalled(const std::string& pack);  // adds it to the search paths

    // --- Scans, which fetch what the player will need soon
    void InitPlayAssetManager();
    void InitDownPack();  // whenever a map opens
    void CheckRunningActivityPack();

    // --- For content that is missing. True: the store has taken the request. On purpose, the first request
    // for a pack returns false, although it asks the player or fetches.
    bool CheckPlayAssestDelivery(PlayAssetPackType type, int res_id, bool show_msg);
    bool FetchPlayAssestDelivery(PlayAssetPackType type, int res_id, bool show_msg);
    bool CheckExtendsInstalled(bool show_msg);  // true: the pack "asset_pack_extends" may be used

    void FetchPack(const std::vector<std::string>& packs, int res_id);  // the id is for reports; 0: none
    const PlayAssetInfo* GetPlayAssetInfo(const std::string& pack) const;
    void ClearPlayAssetContent() { infos_.clear(); }

private:
    static bool IsOn();
    bool Request(const std::string& pack, int res_id, bool show_msg);  // true: it asks the player first
    void TrackAndFetch(const std::string& pack, int res_id);
    void Watch(const std::string& pack);
    void HearState(const std::string& pack, int status);
    void HearProgress(const std::string& pack, int percent, int status);
    void HearEnd(bool success, const std::string& pack, int error);
    void CheckPackStatus();

    struct State {
        int status, res_id;
    };
    std::map<std::string, PlayAssetInfo> infos_;
    std::map<std::string, int> fetched_for_;     // the resource id of each pack's latest fetch
    std::map<std::string, int> pending_states_;  // like fetched_for_, until the store's first answer
    std::queue<State> states_;                   // answers that are still to be reported
    SilenceWatch silence_;
};
