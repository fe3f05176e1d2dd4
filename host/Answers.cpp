/*
 * Owns the one current host and runs script lines on it. RegisterHost builds the host and lets
 * each Add function equip it; AddLine then records a line both in the host and in the engine's
 * ScriptLines. Lines from a session and lines given to TellHost meet in RunLine, which unquotes
 * the words, checks their number and runs the line's code. Faults travel back as text, with an
 * empty string for success. The host keeps two stores, one for the device and one for the
 * services, and ids and counters are spread over both.
 */
#include "host/Answers.h"

#include "engine/net/Http.h"
#include "engine/run/Session.h"
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"

namespace host {

namespace {

// A plain pointer, since ReleaseHost() must destroy the host before the engine's statics go.
Host* current = nullptr;

// The first row is also the fallback of StoreOf, so it has to stay first. HostChannels lists the
// names in this order.
const struct {
    const char* name;
    const char* store;
} kChannels[] = {{"GooglePlay", "PurchaseManager"},
                 {"GooglePC", "PurchaseManager"},
                 {"Amazon", "AmazonPurchaseManager"},
                 {"GlobalHuawei", "GlobalHuaweiPurchaseManager"},
                 {"HX", "HXPurchaseManager"},
                 {"Vivo", kChinaStore},
                 {"Oppo", kChinaStore},
                 {"Huawei", kChinaStore},
                 {"Taptap", kChinaStore},
                 {"Toutiao", kChinaStore},
                 {"ToutiaoReyun", kChinaStore},
                 {"Douyin", kChinaStore},
                 {"Honor", kChinaStore},
                 {"Kuaishou", kChinaStore},
                 {"4399", kChinaStore},
                 {"233", kChinaStore},
                 {"Momoyu", kChinaStore},
                 {"Ali", kChinaStore},
                 {"Wdj", kChinaStore},
                 {"Bilibili", kChinaStore},
                 {"Xiaomi", kChinaStore},
                 {"Yingyongbao", kChinaStore}};

// A channel that isn't in the table gets the store of the first row, PurchaseManager.
std::string StoreOf(const std::string& channel) {
    for (const auto& row : kChannels)
        if (row.name == channel) return row.store;
    return kChannels[0].store;
}

}  // namespace

Host::Host(const HostOptions& options)
    : options(options),
      store(StoreOf(options.channel)),
      device(options.device_folder),
      services(options.services_folder),
      sheets(options.confirms) {}

// Otherwise a task scheduled for this host could still run after it is gone.
Host::~Host() { Scheduler::Get().CancelAll(this); }

void Host::AddLine(const std::string& name, const std::string& usage, size_t min_words, size_t max_words,
                   Line run, bool waits) {
    // The code stays with the host, while ScriptLines gets only the name to look it up by. So an
    // entry there can outlast this host: it runs the line of whichever host is current, or reports
    // that there is none.
    lines_[name] = {usage, min_words, max_words, std::move(run)};
    ScriptLines::Get().Add(
        {name, usage, min_words, max_words, [name, waits](Session& session, const Words& words) {
             if (!current) return std::string("there is no host");
             std::string fault;
             // A line that waits is tried again until it reports no fault or the session's
             // patience ends; the last fault is then returned. One that doesn't wait is done after
             // its first try, whatever it reports.
             session.Until(waits ? session.patience() : 0, [&] {
                 fault = current->RunLine(name, words);
                 return !waits || fault.empty();
             });
             return fault;
         }});
}

// `words` is a copy, so unquoting doesn't touch the caller's words, which a second try needs as
// they were.
std::string Host::RunLine(const std::string& name, Words words) {
    const auto found = lines_.find(name);
    if (found == lines_.end()) return "the host has no such line";
    const KnownLine& line = found->second;
    for (std::string& word : words) word = ScriptLine::Unquoted(word);
    // The number of words is checked first, so a line's code can rely on having at least
    // min_words. It may also return kMiswritten itself to get the usage text.
    const std::string fault =
        words.size() < line.min_words || words.size() > line.max_words ? kMiswritten : line.run(words);
    return fault == kMiswritten ? "write it as " + line.usage : fault;
}

// The id is made on first use and kept with the device, but the counter lies with the services.
// Devices that share a services folder thus get different ids: if the counter stands at 4, the
// next is "device5".
std::string Host::DeviceId() {
    if (device.Get("ids", "device").IsNone())
        device.Set("ids", "device", "device" + std::to_string(Count("devices")));
    return device.Get("ids", "device").AsText();
}

int Host::Count(const std::string& what) {
    const int number = services.Get("counters", what).AsInt() + 1;
    services.Set("counters", what, number);
    return number;
}

void Host::Announce(const std::string& event, const std::string& text) {
    HostAnswers::Get().Answer(kBridge + "AndroidCommon", "DispatchEvent", {event, text});
}

}  // namespace host

void RegisterHost(const HostOptions& options) {
    using namespace host;
    // Has to come first: the next line overwrites the only pointer to the old host.
    ReleaseHost();
    current = new Host(options);
    for (const auto add :
         {AddSteering,   AddDevice,      AddSystem,  AddRemoteValues, AddAnalytics,      AddAccounts,
          AddCloud,      AddStore,       AddAds,     AddCodes,        AddRealNames,      AddFacebook,
          AddRanks,      AddGuilds,      AddSharing, AddWeb,          AddContentServers, AddDownloader,
          AddAssetPacks, AddPackService, AddKills})
        add(*current);
}

void ReleaseHost() {
    SetStandInBrowser({});
    // `current` is null before the destructor starts, so nothing can reach a half-destroyed host
    // through it. Without a host this deletes null, which does nothing.
    delete std::exchange(host::current, nullptr);
}

const std::vector<std::string>& HostChannels() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (const auto& row : host::kChannels) all.push_back(row.name);
        return all;
    }();
    return names;
}

std::string TellHost(const std::string& line) {
    const host::Words words = ScriptLine::Split(line);
    if (words.empty() || !host::current) return "there is no line, or no host";
    // Tries the line once, even one that would wait in a session. In "answer purchaseItem twice"
    // the name is "answer", and the other two words are passed on.
    return host::current->RunLine(words[0], {words.begin() + 1, words.end()});
}
