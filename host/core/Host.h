// The desktop program around the game, as its services see it. Each file in services/ adds methods that the
// game can call, and script lines.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/run/ScriptLines.h"
#include "host/Answers.h"
#include "host/core/Gate.h"
#include "host/core/JsonText.h"
#include "host/core/Sheets.h"
#include "host/core/StateFolder.h"

namespace host {

using Words = ScriptLine::Words;

inline constexpr char kCommon[] = "Common";  // the application's class for everything general
inline constexpr char kChinaStore[] = "MerrowPurchaseManager";
inline const std::string kNative = kBridge + "androidnative/";

class ContentServer;
class WebServer;

class Host {
public:
    explicit Host(const HostOptions& options);
    ~Host();  // cancels the timers whose target is the host

    // A script line gets its words without quotes, and returns what went wrong. With `waits`, it's tried
    // again in each frame until it succeeds.
    using Line = std::function<std::string(const Words&)>;
    static constexpr char kMiswritten[] = "?";  // a line that answers this gets its usage shown
    void AddLine(const std::string& name, const std::string& usage, size_t min_words, size_t max_words,
                 Line run, bool waits = false);
    std::string RunLine(const std::string& name, Words words);

    bool InChina() const { return store == kChinaStore; }
    std::string DeviceId();
    int Count(const std::string& what);  // returns 1, then 2, then 3, over all runs and devices
    static void Announce(const std::string& event, const std::string& text);

    const HostOptions options;
    const std::string store;  // name of the host class that handles this channel's purchases
    StateFolder device, services;
    Gate gate;
    Sheets sheets;
    // Declared after the members that the servers' threads use, so that the servers are destroyed first.
    std::shared_ptr<WebServer> web;
    std::vector<std::shared_ptr<ContentServer>> content_servers;

private:
    struct KnownLine {
        std::string usage;
        size_t min_words, max_words;
        Line run;
    };
    std::map<std::string, KnownLine> lines_;
};

void AddSteering(Host& host);
void AddDevice(Host& host);
void AddSystem(Host& host);
void AddRemoteValues(Host& host);
void AddAnalytics(Host& host);
void AddAccounts(Host& host);
void AddCloud(Host& host);
void AddStore(Host& host);
void AddAds(Host& host);
void AddCodes(Host& host);
void AddRealNames(Host& host);
void AddFacebook(Host& host);
void AddRanks(Host& host);
void AddGuilds(Host& host);
void AddSharing(Host& host);
void AddWeb(Host& host);
void AddContentServers(Host& host);
void AddDownloader(Host& host);
void AddAssetPacks(Host& host);
void AddPackService(Host& host);
void AddKills(Host& host);

// --- Between the families
// Asks the player on a sheet. `type` is one of the game's social types; "others" stands for the store.
void SignIn(Host& host, const std::string& type, std::function<void(const std::string& id)> done,
            std::function<void()> cancelled);
std::string SignedInId(Host& host, const std::string& type);  // empty: nobody is signed in
int64_t TrueMilliseconds(Host& host);                         // the time on the web server's clock
std::string WebAddress(Host& host);  // of this machine's web server, which the first call starts
std::string ContentAddress(Host& host, int index);  // of content server 0, 1 or 2; ends in "/"
void SetContentReachable(Host& host, bool reachable);
bool IsDeleted(Host& host, const std::string& user);
int ArchiveTime(Host& host, const std::string& user, const std::string& archive);  // 0: nothing was saved
Value ProductRow(const std::string& sku);  // of the game's table, which stands for the store's own list

}  // namespace host
