// The platform's service for resource packs. Its list is empty unless the delivery is "hot".
#include "host/core/Host.h"
#include "host/delivery/PackShelf.h"

namespace host {

namespace {

// Sent in place of a PackShelf::Error when a download is asked for before Start has succeeded. It
// lies outside that enum, whose values run from 0 to 4.
constexpr int kNotStarted = 100;

struct PackService {
    // What the polling calls read. While a pack is being unzipped this says 100 and 0, since
    // `unzipped` changes only when End stores a whole new record.
    struct Download {
        int downloaded = 0, unzipped = 0;  // percent
        bool failed = false;
    };

    explicit PackService(Host& host) : shelf(host, "hot") {}

    // The gate's two handlers for InitHotUpdate both end here, one with 0 and one with its error
    // code. Any code but 0 leaves `started` false, which blocks List and Get.
    void Start(const Call& call, int error) {
        start_error = error;
        started = error == 0;
        call.Answer("onInitHotUpdateComplete", {started});
    }

    void List(const Call& call) const {
        Value::List names;
        for (const auto& [name, entry] : shelf.listed()) names.push_back(name);
        call.Answer("onRemoteResources", {started, started ? ToJson(names) : ""});
    }

    void Get(const Call& call) {
        if (!started) return End(call, kNotStarted);
        const std::string pack = call[0].AsText();
        // A repeated request gets no answer of its own, and the first one goes on answering. The
        // check comes before the reset below, which would otherwise set a running download back to
        // 0 percent.
        if (shelf.IsRunning(pack)) return;
        downloads[pack] = {};
        // `call` and `pack` are captured as copies because the answers go out long after Get has
        // returned. `this` stays valid, since the shelf that holds the callback is a member.
        const auto progress = [=, this](int percent) {
            downloads[pack].downloaded = percent;
            call.Answer("onDownloadResourceWithResNameDownLoader", {pack, percent});
        };
        shelf.Get(pack, {progress, [=, this](PackShelf::Error error) { End(call, error); }});
    }

    // Ends a download, whether the shelf, a missing start or the gate's own code is the cause. An
    // error also sets both percentages back to 0.
    void End(const Call& call, int error) {
        const std::string pack = call[0].AsText();
        downloads[pack] = error ? Download{.failed = true} : Download{100, 100};
        // The third value is the folder of all packs, not the one of this pack.
        call.Answer("onDownloadResourceWithResNameComplete",
                    {!error, pack, error ? "" : shelf.Folder(), error});
    }

    PackShelf shelf;
    bool started = false;
    int start_error = 0;
    std::map<std::string, Download> downloads;  // of this run
};

}  // namespace

void AddPackService(Host& host) {
    const auto service = std::make_shared<PackService>(host);
    // Asking for a name that was never downloaded adds an empty record, so the answer is 0 percent
    // and no failure.
    const auto of = [service](const Call& call) { return service->downloads[call[0].AsText()]; };
    const auto path = [service](const Call& call) { return service->shelf.AssetsOf(call[0].AsText()); };
    host.gate.Add("HotUpdate",
                  {{"InitHotUpdate", [service](const Call& call) { service->Start(call, 0); },
                    [service](const Call& call, int code) { service->Start(call, code); }},
                   {"IsInitHotFixerSucceeded", [service](const Call&) { return service->started; }},
                   {"GetInitHotFixerErrorCode", [service](const Call&) { return service->start_error; }},
                   {"RemoteResources", [service](const Call& call) { service->List(call); },
                    [](const Call& call, int) {
                        call.Answer("onRemoteResources", {false, ""});
                    }},
                   {"DownloadResourceWithResName", [service](const Call& call) { service->Get(call); },
                    [service](const Call& call, int code) { service->End(call, code); }},
                   {"GetDownloadingProgress", [of](const Call& call) { return of(call).downloaded; }},
                   {"GetUnzipingProgress", [of](const Call& call) { return of(call).unzipped; }},
                   {"IsDownloadingError", [of](const Call& call) { return of(call).failed; }},
                   {"GetDownloadingFilePath", path},
                   {"PathOfResourceName", path},
                   {"RemoveAllResourcesWithError", [service](const Call&) { service->shelf.RemoveAll(); }},
                   {"IsNeedForeceHotUpdate", false}});
    // The line is satisfied once AssetsOf finds the listed edition; an older one in the folder
    // still counts as not installed.
    host.AddLine(
        "unzipped", "unzipped PACK", 1, 1,
        [service](const Words& words) {
            return service->shelf.AssetsOf(words[0]).empty() ? "it isn't installed" : "";
        },
        true);
}

}  // namespace host
