// The cloud: one archive for each save, and the device's copy of the player's records, which is uploaded as a
// whole. An archive that another device has saved must be compared with the copy before this device may
// replace it.
#include "engine/base/Clock.h"
#include "host/core/Host.h"

namespace host {

namespace {

// Sent to the game as numbers: after Error = -1 the next four count from 0 to 3. The last two are
// the codes with which Bind and LogIn refuse a deleted user.
enum Check {
    Error = -1,
    NoArchive,
    LocalIsNewer,
    CloudIsNewer,
    StillChecking,
    Deleted = 720,
    Deleted2 = 2014
};
constexpr int kLabelledAlready = 735, kNoSuchArchive = 2, kNotCompared = 3;

// User u1001 and archive 1 give "archive-u1001-1". Delete in Accounts.cpp builds the same name by
// itself, so the two must change together.
std::string ArchiveName(const Value& user, const Value& archive) {
    return "archive-" + user.AsText() + "-" + archive.AsText();
}

// A saved record takes precedence over a label with the same key.
Value::Map RecordsOf(const Value& archive) {
    Value::Map records = archive["records"].AsMap();
    // insert() leaves keys that exist already as they are, so the records have to be copied first
    // and the labels added after them.
    records.insert(archive["labels"].AsMap().begin(), archive["labels"].AsMap().end());
    return records;
}

std::string Reason(int code, const char* message = "the cloud refused") {
    return ToJson(Value::Map{{"error_code", code}, {"error_msg", message}});
}

// `copy_` is what the game reads and writes, `checked_` the archive as CheckArchive last found it.
// The usual order is CheckArchive, Choose, then Save; Save refuses to replace an archive whose
// latest time this device hasn't seen.
class Cloud {
public:
    explicit Cloud(Host& host) : host_(host), copy_(host.device.Get("cloud", "records").AsMap()) {}

    // Changes memory only. The record reaches the device's storage with the next Choose or Save,
    // and is lost if the run ends before.
    void Put(const Call& call) { copy_[call[0].AsText()] = call[1]; }
    // Arguments: the key, a fallback, and whether to read the archive checked last, not the copy.
    Value Get(const Call& call) const {
        const Value::Map& records = call[2].AsBool() ? checked_ : copy_;
        const auto found = records.find(call[0].AsText());
        if (found == records.end()) return call[1];
        // The kind of the fallback decides how the record is read, so one method serves the
        // getters for all types. Any kind that isn't a bool, an int or a float is read as text.
        switch (call[1].GetKind()) {
            case Value::Kind::Bool:
                return found->second.AsBool();
            case Value::Kind::Int:
                return found->second.AsInt();
            case Value::Kind::Float:
                return found->second.AsFloat();
            default:
                return found->second.AsText();
        }
    }
    bool Has(const Call& call) const {
        return (call[1].AsBool() ? checked_ : copy_).contains(call[0].AsText());
    }

    // Also forgets which archive the device had and its time, so the next check of an existing
    // archive answers CloudIsNewer.
    void Clean() {
        copy_.clear();
        host_.device.Write("cloud", {});
    }

    // The two lists run in parallel. A key without a record is left out of both, so that each
    // value keeps the position of its key.
    std::string ValuesToSign(const Call& call) const {
        Value::List keys, values;
        const Value request = call.Request();
        for (const Value& key : request["requiredSignKeys"].AsList()) {
            if (!copy_.contains(key.AsText())) continue;
            keys.push_back(key);
            values.push_back(copy_.at(key.AsText()).AsText());
        }
        return ToJson(Value::Map{{"keys", keys}, {"values", values}});
    }

    // Takes a snapshot of the archive for Choose and for the getters that ask for it, and notes
    // its time as seen, which lets a following Save pass.
    void CheckArchive(const Call& call) {
        const Value request = call.Request(), known = host_.device.Read("cloud");
        checked_name_ = ArchiveName(request["user_id"], request["archive_id"]);
        const Value archive = host_.services.Read(checked_name_);
        checked_ = RecordsOf(archive);
        checked_time_ = seen_[checked_name_] = archive["timestamp"].AsInt();
        const bool is_known =
            known["archive"].AsText() == checked_name_ && known["timestamp"].AsInt() == checked_time_;
        // The order matters: a deleted user's archive is empty and would otherwise count as
        // NoArchive. With time 500 in the cloud, a device that remembers 500 for the same archive
        // gets LocalIsNewer, and one that remembers 400 gets CloudIsNewer.
        const Check result = IsDeleted(host_, request["user_id"].AsText()) ? Deleted
                             : checked_time_ == 0                          ? NoArchive
                             : is_known                                    ? LocalIsNewer
                                                                           : CloudIsNewer;
        call.Answer("CheckOstrelRecordCallback", {result, 0, ""});
    }

    // Needs a CheckArchive before it, whose snapshot it uses. Whichever side wins, the checked
    // time is remembered, so the next check finds the archive known unless another device has
    // saved since.
    void Choose(const Call& call) {
        if (call[0].AsBool()) copy_ = checked_;
        Remember(checked_name_, checked_time_);
        call.Answer("UpdateOstrelRecordSuccessCallBack");
    }

    void Save(const Call& call) {
        if (IsDeleted(host_, call[0].AsText()))
            return call.Answer("SaveOstrelsStorageFailedCallBack", {Reason(Deleted)});
        const std::string name = ArchiveName(call[0], call[1]);
        Value::Map archive = host_.services.Read(name).AsMap();
        // If the archive's time is 500 and this device last saw 400, another device has saved in
        // between and this save is refused. A new archive has time 0 and passes.
        if (archive["timestamp"].AsInt() > LastSeen(name))
            return call.Answer("SaveOstrelsStorageFailedCallBack",
                               {Reason(kNotCompared, "please complete syncCompareStorage() first.")});
        // Later than the last save, even if a clock is wrong or stands still.
        const int time = std::max(static_cast<int>(Clock::Get().Seconds()), archive["timestamp"].AsInt() + 1);
        archive["timestamp"] = time;
        // Replaces all the records at once, while the labels stay, since the rest of the archive
        // was read above and is written back.
        archive["records"] = copy_;
        host_.services.Write(name, archive);
        Remember(name, time);
        call.Answer("SaveOstrelsStorageSuccessCallBack");
    }

    // A label can be set once; a second try with the same key fails and keeps the first value. The
    // archive's time stays the same, so a label doesn't make other devices compare again.
    void Label(const Call& call) {
        const std::string name = ArchiveName(call[0], call[3]);
        Value::Map labels = host_.services.Get(name, "labels").AsMap();
        if (!labels.emplace(call[1].AsText(), call[2]).second)
            return call.Answer("SetOstrelLabelToCloudFailedCallBack", {kLabelledAlready, "labelled already"});
        host_.services.Set(name, "labels", labels);
        call.Answer("SetOstrelLabelToCloudSuccessCallBack");
    }

    // Answers with the records that the request names, as texts. Time 0: there is no such archive. A request
    // for several records counts as a comparison with the device's copy.
    void Send(const Call& call, const Value& user, const Value& archive_id) {
        const std::string name = ArchiveName(user, archive_id);
        const Value archive = host_.services.Read(name), request = call.Request();
        const Value::List& keys = request["keys"].AsList();
        if (keys.size() > 1) seen_[name] = archive["timestamp"].AsInt();
        Value::Map texts;
        // Goes through records and labels together. With is_fetch_storage everything is sent, and
        // otherwise only the keys asked for; a key without a record is simply absent from the
        // answer.
        for (const auto& [key, value] : RecordsOf(archive))
            if (request["is_fetch_storage"].AsBool() || std::ranges::count(keys, Value(key)))
                texts[key] = value.AsText();
        call.AnswerRequest(
            {{"is_success", true}, {"timestamp", archive["timestamp"].AsInt()}, {"vm", texts}});
    }

    bool enabled = false;

private:
    // Takes the later of the time kept on the device, which holds for one archive only, and the
    // time read during this run. An archive known from neither gives 0.
    int LastSeen(const std::string& archive) const {
        const Value known = host_.device.Read("cloud");
        const int saved = known["archive"].AsText() == archive ? known["timestamp"].AsInt() : 0;
        const auto seen = seen_.find(archive);
        return std::max(saved, seen == seen_.end() ? 0 : seen->second);
    }
    // Writes the name, the time and the records together, so that the stored time belongs to the
    // stored copy. The constructor reads the records back at the next start.
    void Remember(const std::string& archive, int time) {
        host_.device.Write("cloud", {{"archive", archive}, {"timestamp", time}, {"records", copy_}});
    }

    Host& host_;
    Value::Map copy_, checked_;
    std::string checked_name_;
    int checked_time_ = 0;
    std::map<std::string, int> seen_;  // by archive, the time of the save that this run has read
};

void RefuseArchive(const Call& call, int code) {
    call.AnswerRequest({{"is_success", false}, {"error_code", code}, {"error_msg", "the cloud refused"}});
}

void AddArchives(Host& host, const std::shared_ptr<Cloud>& cloud) {
    const auto by_id = [cloud](const Call& call) {
        cloud->Send(call, call.Request()["user_id"], call.Request()["archive_id"]);
    };
    // Old users are looked up in archive 1, the only one an account has.
    const auto of_old_user = [cloud](const Call& call) { cloud->Send(call, call.Request()["user_id"], 1); };
    const auto of_social = [cloud, &host](const Call& call) {
        const Value request = call.Request();
        // The key is "TYPE:ID", as Bind writes it in Accounts.cpp. An id that nobody has bound has
        // no archive to send.
        const Value user = host.services.Get(
            "bindings", request["social_type"].AsText() + ":" + request["social_id"].AsText());
        user.IsNone() ? RefuseArchive(call, kNoSuchArchive) : cloud->Send(call, user, 1);
    };
    const auto deletes = [&host](const Call& call) {
        // The archive is overwritten with nothing, so its time reads as 0, which stands for no
        // archive in CheckArchive and Send.
        host.services.Write(ArchiveName(call.Request()["user_id"], call.Request()["archive_id"]), {});
        call.AnswerRequest({{"is_success", true}});
    };
    host.gate.Add("QZDatabaseManager", {{"GetArchiveVersion", by_id, RefuseArchive},
                                        {"GetArchive", by_id, RefuseArchive},
                                        {"GetOldArchiveWithOldUserId", of_old_user, RefuseArchive},
                                        {"fetArcBysaccount", of_social, RefuseArchive},
                                        {"DeleteArchiveWithArchiveId", deletes, RefuseArchive}});
}

}  // namespace

// Lets Bind tell the time of an owner's save without knowing how archives are named; 0 means there
// is none.
int ArchiveTime(Host& host, const std::string& user, const std::string& archive) {
    return host.services.Get(ArchiveName(user, archive), "timestamp").AsInt();
}

void AddCloud(Host& host) {
    const auto cloud = std::make_shared<Cloud>(host);
    // Turns a method of Cloud into a handler. The handler shares ownership of the cloud and passes
    // on whatever the method returns, so getters and setters can both go through it.
    const auto does = [cloud](auto operation) {
        return [=](const Call& call) { return (cloud.get()->*operation)(call); };
    };
    // Codes that are results themselves go out as the result, and others become Error with the
    // code behind it: 720 is sent as 720 and 720, but 5 as -1 and 5.
    const auto check_fails = [](const Call& call, int code) {
        const bool is_result = code == StillChecking || code == Deleted || code == Deleted2;
        call.Answer("CheckOstrelRecordCallback", {is_result ? code : Error, code, "the cloud refused"});
    };
    // Makes a refusal handler for a callback that takes its reason as one JSON text.
    const auto fails = [](const char* entry) {
        return [entry](const Call& call, int code) { call.Answer(entry, {Reason(code)}); };
    };
    // The setters for the four types share Put and the getters share Get, because a Value carries
    // its own kind.
    host.gate.Add(
        "QZDatabaseManager",
        {{"IsOstrelCloudEnabled", [cloud](const Call&) { return cloud->enabled; }},
         {"SetOstrelCloudEnabled", [cloud](const Call& call) { cloud->enabled = call[0].AsBool(); }},
         {"CleanOstrelLocalStorage", [cloud](const Call&) { cloud->Clean(); }},
         {"RegistOstrelAllKeys"},
         {"SetOstrelBoolRecord", does(&Cloud::Put)},
         {"SetOstrelIntRecord", does(&Cloud::Put)},
         {"SetOstrelFloatRecord", does(&Cloud::Put)},
         {"SetOstrelStringRecord", does(&Cloud::Put)},
         {"GetOstrelBoolRecord", does(&Cloud::Get)},
         {"GetOstrelIntRecord", does(&Cloud::Get)},
         {"GetOstrelFloatRecord", does(&Cloud::Get)},
         {"GetOstrelStringRecord", does(&Cloud::Get)},
         {"ExistOstrelRecordKey", does(&Cloud::Has)},
         {"GetRequiredSignKeyValues", does(&Cloud::ValuesToSign)},
         {"CheckOstrelRecord", does(&Cloud::CheckArchive), check_fails},
         {"UpdateOstrelRecord", does(&Cloud::Choose), fails("UpdateOstrelRecordFailedCallBack")},
         {"SaveOstrelsStorage", does(&Cloud::Save), fails("SaveOstrelsStorageFailedCallBack")},
         {"SetOstrelLabelToCloud", does(&Cloud::Label), [](const Call& call, int code) {
              call.Answer("SetOstrelLabelToCloudFailedCallBack", {code, "the cloud refused"});
          }}});
    AddArchives(host, cloud);
}

}  // namespace host
