// The login for ranks, as a visitor or with an account, and the lists of scores.
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"

namespace host {

namespace {

enum ListState { Begins, Whole, Failed };
const char kFirebase[] = "firebase";

void SendList(Host& host, const Call& call) {
    const Value list = host.services.Read("ranks-" + call[1].AsText());
    std::multimap<int64_t, std::string> worst_first;
    for (const auto& [user, entry] : list.AsMap()) worst_first.emplace(entry["score"].AsLong(), user);
    call.Answer("RankListGetState", {Begins});
    // Ask reaches the game at once, Answer only later. So the entries wait until "Begins" has arrived.
    RunOnMainThread([list, worst_first, class_path = call.class_path] {
        int64_t index = 0;
        for (const auto& [score, user] : worst_first) {
            HostAnswers::Get().Ask(class_path, "RankListGetPhotoPath", {user});
            HostAnswers::Get().Ask(
                class_path, "RankListGetPerInfo",
                {user, list[user]["name"], score, index++, static_cast<int64_t>(worst_first.size())});
        }
    });
    call.Answer("RankListGetState", {Whole});
}

}  // namespace

void AddRanks(Host& host) {
    const auto tell = [](const Call& call, const std::string& id) {
        call.Answer("firebaseLoginCallback", {id, id.empty() ? "" : "Test Player", ""});
    };
    const auto check = [=, &host](const Call& call) {
        const std::string id = SignedInId(host, kFirebase);
        if (!id.empty()) tell(call, id);
        return !id.empty();
    };
    const auto login = [=, &host](const Call& call) {
        SignIn(
            host, kFirebase, [=](const std::string& id) { tell(call, id); }, [=] { tell(call, {}); });
    };
    host.gate.Add("LoginManager",
                  {{"CheckFirebaseLogin", check},
                   {"FirebaseLogin", login, [=](const Call& call, int) { tell(call, {}); }},
                   {"FirebaseLogout",
                    [&host](const Call&) { return host.device.Set("signed-in", kFirebase, {}), true; }},
                   {"VisitorLogin",
                    [&host](const Call& call) {
                        call.Answer("firebaseVisitorLoginCallback", {"visitor" + host.DeviceId(), true});
                    },
                    [](const Call& call, int) {
                        call.Answer("firebaseVisitorLoginCallback", {"", false});
                    }}});

    const auto upload = [&host](const Call& call) {
        host.services.Set("ranks-" + call[1].AsText(), call[2].AsText(),
                          Value::Map{{"name", call[3]}, {"score", call[5]}});
    };
    host.gate.Add("DatabaseManager",
                  {{"CheckRankList", [&host](const Call& call) { SendList(host, call); },
                    [](const Call& call, int) { call.Answer("RankListGetState", {Failed}); }},
                   {"UploadUserRankScore", upload, [](const Call&, int) {}}});
}

}  // namespace host
