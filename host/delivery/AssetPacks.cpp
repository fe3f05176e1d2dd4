// The store's asset packs. Those missing from its list came with the package, and count as installed.
#include <sstream>

#include "engine/base/Files.h"
#include "host/core/Host.h"
#include "host/delivery/PackShelf.h"

namespace host {

namespace {

// The game gets these as plain numbers, from kUnknown as 0 to kNotInstalled as 8, so their order
// must not change.
enum Status {
    kUnknown,
    kPending,
    kDownloading,
    kTransferring,
    kCompleted,
    kFailed,
    kCanceled,
    kWaitingForWifi,
    kNotInstalled
};
constexpr int kNoServices = 30000;

// Takes the call's first argument apart at each ";": "a;b" and "a;b;" both give a and b, and an
// empty text gives nothing.
void ForEachPack(const Call& call, const std::function<void(const std::string&)>& act) {
    std::istringstream list(call[0].AsText());
    for (std::string pack; std::getline(list, pack, ';');) act(pack);
}

// Answers for the packs on top of `shelf_`, which gets the files. An empty Location() is the sign
// of a pack that isn't installed, and StatusOf() and Fetch() go by it. A fetch tells its states
// through Tell() and finishes in End(), whether it succeeds, fails, is cancelled or is refused.
class AssetPacks {
public:
    explicit AssetPacks(Host& host) : shelf_(host, "packs") {}

    std::string Location(const std::string& pack) const {
        // Packs that came with the package need no search path, and the package's root would be searched too
        // early. So this names a folder that doesn't exist.
        return shelf_.listed().contains(pack) ? shelf_.AssetsOf(pack) : Files::Get().Root() + "asset_packs";
    }

    Status StatusOf(const std::string& pack) const {
        if (!has_services) return kUnknown;
        // Being installed outranks the state last told, such as a failure earlier in this run.
        if (!Location(pack).empty()) return kCompleted;
        return statuses_.contains(pack) ? statuses_.at(pack) : kNotInstalled;
    }

    void Fetch(const Call& call, const std::string& pack) {
        if (!has_services) return End(call, pack, kFailed, kNoServices);
        if (!Location(pack).empty()) return End(call, pack, kCompleted, 0);
        // The fetch under way keeps answering the call that began it; this later call gets no
        // events from here.
        if (shelf_.IsRunning(pack)) return;
        if (!has_wifi_) {
            // One call is kept for each pack, so a repeated fetch replaces the one that waits.
            waiting_.insert_or_assign(pack, call);
            return Tell(call, pack, kWaitingForWifi, 0);
        }
        // Comes before Get(), so that kPending is told ahead of any progress.
        Tell(call, pack, kPending, 0);
        const auto progress = [=, this](int percent) {
            Tell(call, pack, percent < 100 ? kDownloading : kTransferring, percent);
        };
        const auto ended = [=, this](PackShelf::Error error) {
            End(call, pack,
                !error                           ? kCompleted
                : error == PackShelf::kCancelled ? kCanceled
                                                 : kFailed,
                error);
        };
        shelf_.Get(pack, {progress, ended});
    }

    // The game hears the final state first and then the completion. Tell() also stores that state
    // for a later StatusOf().
    void End(const Call& call, const std::string& pack, Status status, int error) {
        const bool success = status == kCompleted;
        Tell(call, pack, status, success ? 100 : 0);
        call.Answer("onFetchPackWithNameComplete", {success, pack, success ? "completed" : "failed", error});
    }

    void SetWifi(bool has_wifi) {
        has_wifi_ = has_wifi;
        // The waiting calls are taken out first, because without wifi Fetch() puts each of them
        // back into `waiting_`, which must not change while the loop goes over it.
        for (const auto& [pack, call] : std::exchange(waiting_, {})) Fetch(call, pack);
    }

    void Cancel(const std::string& pack) {
        shelf_.Cancel(pack);
        // A pack that waits for wifi isn't with the shelf, so its end is told here. Extracting it
        // also keeps SetWifi() from fetching it later.
        if (const auto waiting = waiting_.extract(pack))
            End(waiting.mapped(), pack, kCanceled, PackShelf::kCancelled);
    }

    bool has_services = true;

private:
    void Tell(const Call& call, const std::string& pack, Status status, int percent) {
        statuses_[pack] = status;
        call.Answer("onFetchPackWithName", {pack, percent, static_cast<int>(status)});
    }

    PackShelf shelf_;
    bool has_wifi_ = true;
    std::map<std::string, Status> statuses_;  // of this run
    std::map<std::string, Call> waiting_;
};

std::string Steer(AssetPacks& packs, const std::string& what, const std::string& detail) {
    const bool is_switch = detail == "on" || detail == "off";
    if (what == "services" && is_switch)
        packs.has_services = detail == "on";
    else if (what == "wifi" && is_switch)
        packs.SetWifi(detail == "on");
    else if (what == "cancel")
        packs.Cancel(detail);
    else
        return Host::kMiswritten;
    return "";
}

}  // namespace

void AddAssetPacks(Host& host) {
    const auto packs = std::make_shared<AssetPacks>(host);
    const auto states = [packs](const Call& call) {
        ForEachPack(call, [&](const std::string& pack) {
            call.Answer("onGetPackState", {pack, static_cast<int>(packs->StatusOf(pack))});
        });
    };
    const auto fetch = [packs](const Call& call) {
        ForEachPack(call, [&](const std::string& pack) { packs->Fetch(call, pack); });
    };
    // Ends each pack of the list as failed with the given code, so the game gets the same two
    // events as from a fetch that fails by itself.
    const auto refuse = [packs](const Call& call, int code) {
        ForEachPack(call, [&](const std::string& pack) { packs->End(call, pack, kFailed, code); });
    };
    host.gate.Add(
        "PlayAssetDelivery",
        {{"init"},
         {"getPackLocation", [packs](const Call& call) { return packs->Location(call[0].AsText()); }},
         {"getPackStates", states},
         {"fetch", fetch, refuse}});
    // Reads the same `has_services` as the fetches, so one "store services off" changes both
    // answers.
    if (host.store == "PurchaseManager")
        host.gate.Add(host.store,
                      {{"checkPlayServices", [packs](const Call&) { return packs->has_services; }}});

    host.AddLine("store", "store services on|off | store wifi on|off | store cancel PACK", 2, 2,
                 [packs](const Words& words) { return Steer(*packs, words[0], words[1]); });
    host.AddLine(
        "fetched", "fetched PACK", 1, 1,
        [packs](const Words& words) { return packs->Location(words[0]).empty() ? "it isn't installed" : ""; },
        true);
}

}  // namespace host
