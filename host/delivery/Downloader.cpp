// The publisher's downloader. A task tries each of its servers as often as the request says, and goes through
// all of them several times; every try goes on where the last one ended. The game's two settings are the
// number of these rounds, and the seconds between them.
#include <algorithm>

#include "engine/base/Files.h"
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"
#include "host/delivery/Fetch.h"

namespace host {

namespace {

// A failure's code names the largest thing that it ends: the try, its server, the round (group) or the task.
enum Code { kTryFailed = 200, kGroupFailed = 201, kTaskFailed = 202, kServerFailed = 203 };

// Keeps each task in `tasks_` with a flat list of the tries that it may make. Create() lays out
// that list, Begin() starts the next try, and End() takes its result and picks what follows: the
// end of the task, a pause or another try. Every event goes to the game through Tell().
class PublisherDownloader {
public:
    // A pause between rounds may still hold a callback on this object.
    ~PublisherDownloader() { Scheduler::Get().CancelAll(this); }

    // Allows no less than one round and no negative pause. A task's rounds are fixed when it is
    // created, so a second call changes only the pause and the callback for tasks under way.
    void Init(const Call& call) {
        rounds_ = std::max(1, call[0].AsInt());
        pause_secs_ = std::max(0, call[1].AsInt());
        callback_ = call[2].AsInt();
    }

    // Each round lists every server as often as its "count" says. With two rounds, server A twice
    // and B once, the codes are 200, 203, 201, then 200, 203, 202: the last try of a round also
    // ends its server, so the code for the larger thing replaces 203.
    void Create(const Call& call) {
        Task task = Announced(call);
        for (int round = 1; round <= rounds_; ++round) {
            for (const Value& server : task.request["cdnUrls"].AsList()) {
                for (int left = std::max(1, server["count"].AsInt()); left > 0; --left)
                    task.tries.push_back({server["cdn"].AsText(), left > 1 ? kTryFailed : kServerFailed});
            }
            if (task.tries.empty()) return TellFailure(task, kTaskFailed, {0, "there is no server"});
            task.tries.back().failure = round < rounds_ ? kGroupFailed : kTaskFailed;
        }
        if (task.path.empty()) return TellFailure(task, kTaskFailed, {0, "the file can't be written"});
        // Two tasks with one path would write into the same file.
        Delete([&](const Task& other) { return other.path == task.path; });
        const int id = task.id;
        tasks_.emplace(id, std::move(task));
        Begin(id);
    }

    // Announces the task before it fails, as Create() does, so the game already knows the id that
    // the failure names. `code` arrives as "responseCode", while the failure's own code is
    // kTaskFailed. The task doesn't enter `tasks_`.
    void Refuse(const Call& call, int code) {
        Task task = Announced(call);
        TellFailure(task, kTaskFailed, {code, "the download can't begin"});
    }

    int DeleteById(const std::string& id) {
        return Delete([&](const Task& task) { return std::to_string(task.id) == id; });
    }
    int DeleteByResource(const std::string& resource) {
        return Delete([&](const Task& task) { return task.Resource() == resource; });
    }

private:
    struct Try {
        std::string server;
        Code failure;
    };
    struct Task {
        int id;
        Call call;
        Value request;
        std::string path;
        std::vector<Try> tries;
        int begun = 0;  // how many tries have begun
        bool is_fresh = true;
        std::unique_ptr<Fetch> fetch;

        std::string Resource() const { return request["resourcePath"].AsText(); }
        std::string Server() const { return begun > 0 ? tries[begun - 1].server : ""; }
    };

    Task Announced(const Call& call) {
        Task task{.id = ++last_id_, .call = call, .request = call.Request()};
        const std::string wanted = task.request["outputDir"].AsText();
        task.path = Files::Get().ToWritable(wanted.empty() ? "downloads/" + task.Resource() : wanted);
        Tell(task, "onCreateTask", "PENDING",
             {{"taskResponse", Value::Map{{"Code", 0}, {"Msg", "created"}}}});
        return task;
    }

    void Begin(int id) {
        Task& task = tasks_.at(id);
        // Counted first, because Server() takes the try at `begun - 1` and is empty while `begun`
        // is 0.
        ++task.begun;
        // The callbacks keep a reference to the task. It holds as long as the entry exists, since
        // a std::map doesn't move its entries when others come or go; a container that does would
        // break this.
        task.fetch = std::make_unique<Fetch>(
            task.Server() + task.Resource(), task.path,
            [this, &task](int64_t loaded, int64_t total) {
                Tell(task, "onDownloadProgress", "IN_PROGRESS",
                     {{"totalSize", total}, {"loadedSize", loaded}});
            },
            [this, &task](const Fetch::Result& result) { End(task, result); });
        // Fresh means the first try, with no earlier part of the file to go on from. It is set
        // before Tell(), which sends it as "isFirst".
        task.is_fresh = task.begun == 1 && !task.fetch->Resumes();
        Tell(task, "onDownloadStart", "IN_PROGRESS", {});
    }

    void End(Task& task, const Fetch::Result& result) {
        const int id = task.id;
        const Code code = task.tries[task.begun - 1].failure;
        if (result.error.empty())
            Tell(task, "onDownloadSuccess", "COMPLETED",
                 {{"fileSavePath", task.path}, {"cdn", task.Server()}, {"downloadSize", result.bytes}});
        else
            TellFailure(task, code, result);

        // An empty error is what marks success, not the status. After kTryFailed and kServerFailed
        // the next try begins at once; after kGroupFailed it waits for the pause, if there is one.
        if (result.error.empty() || code == kTaskFailed)
            tasks_.erase(id);
        else if (code == kGroupFailed && pause_secs_ > 0)
            Scheduler::Get().Once(this, std::to_string(id), pause_secs_, [this, id](float) {
                // The pause remembers the id and not the task: Delete() doesn't cancel the pause,
                // so the task may be gone by now.
                if (tasks_.contains(id)) Begin(id);
            });
        else
            Begin(id);
    }

    int Delete(const std::function<bool(const Task&)>& is_meant) {
        return static_cast<int>(
            std::erase_if(tasks_, [&](const auto& entry) { return is_meant(entry.second); }));
    }

    // "PENDING" tells the game that another try follows. The server named here is still the one
    // that failed, because End() calls Begin() only afterwards.
    void TellFailure(const Task& task, Code code, const Fetch::Result& result) const {
        const Value::Map error{{"responseCode", result.status},
                               {"cdn", task.Server()},
                               {"code", static_cast<int>(code)},
                               {"msg", result.error}};
        Tell(task, "onDownloadFail", code == kTaskFailed ? "FAILED" : "PENDING",
             {{"downloaderError", error}});
    }

    void Tell(const Task& task, const char* name, const char* status, Value::Map event) const {
        // The game gets its own request back with the task's state added. In the third try
        // "retryCount" is 2 and "cdnCount" is 3: both count tries, not different servers.
        Value::Map told = task.request.AsMap();
        told.insert({{"id", task.id},
                     {"taskId", std::to_string(task.id)},
                     {"status", status},
                     {"retryCount", std::max(0, task.begun - 1)},
                     {"cdnCount", task.begun},
                     {"loadCdn", task.Server()},
                     {"isFirst", task.is_fresh ? 1 : 0}});
        // Without "__callback_fixed__" the game would forget its callback after this event.
        event.insert({{"name", name}, {"task", told}, {"__callback_fixed__", true}});
        task.call.AnswerAs(kBridge + "AndroidCommon", "CallbackCPPFunction", {callback_, ToJson(event)});
    }

    int rounds_ = 1, pause_secs_ = 0, callback_ = 0, last_id_ = 0;
    std::map<int, Task> tasks_;
};

}  // namespace

void AddDownloader(Host& host) {
    const auto downloader = std::make_shared<PublisherDownloader>();
    // Serves both methods that create a task, since Announced() reads "outputDir" from the request
    // and falls back on "downloads/" without it.
    const auto create = [downloader](const Call& call) { downloader->Create(call); };
    const auto refuse = [downloader](const Call& call, int code) { downloader->Refuse(call, code); };
    host.gate.Add(
        kBridge + "ostrel/OstrelDownloader",
        {{"initSDK", [downloader](const Call& call) { downloader->Init(call); }},
         {"createDownloadTask", create, refuse},
         {"createDownloadTaskWithOutputDir", create, refuse},
         {"deleteTaskById",
          [downloader](const Call& call) { return downloader->DeleteById(call[0].AsText()); }},
         {"deleteTasksByResourcePath",
          [downloader](const Call& call) { return downloader->DeleteByResource(call[0].AsText()); }},
         {"isNetworkAvailable", [&host](const Call&) { return host.gate.online; }}});
}

}  // namespace host
