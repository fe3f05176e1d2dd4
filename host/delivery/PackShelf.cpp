/*
 * Fetches listed packs as archives, unpacks and checks them, and tells a listener how it went. Get
 * opens a job in `running_`, Try fetches from the job's current server, Install unpacks, and End
 * closes the job; a failed fetch or install goes through Retry to the next server. Steps that must
 * not run inside the caller are put off with the scheduler under the pack's name, where Cancel can
 * find them. A pack counts as installed when the digest stored in its folder equals the listed
 * one.
 */
#include "host/delivery/PackShelf.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"
#include "host/delivery/Fetch.h"

namespace host {

namespace {

namespace fs = std::filesystem;

constexpr int kPercentStep = 5;
constexpr char kEdition[] = "/edition";  // in a pack's folder: the digest of the archive that it came from

// The count rules out extra files, and the digests rule out missing or changed ones: with 3 files
// listed, a fourth one anywhere in `folder` makes this false. A folder that can't be opened counts
// as 0 files.
bool HoldsExactly(const std::string& folder, const Value::Map& files) {
    std::error_code error;
    const auto found = std::ranges::count_if(fs::recursive_directory_iterator(folder, error),
                                             [](const auto& entry) { return !entry.is_directory(); });
    return found == std::ssize(files) && std::ranges::all_of(files, [&](const auto& file) {
               return Files::Get().Md5(folder + "/assets/" + file.first) == file.second["md5"].AsText();
           });
}

}  // namespace

PackShelf::PackShelf(Host& host, std::string kind) : host_(host), kind_(std::move(kind)) {
    // Compares with `kind_`, since `kind` has been moved from. With another delivery the list
    // stays empty and Get ends with kUnknownPack.
    if (host.options.delivery != kind_) return;
    const std::string list = fs::absolute(host.options.served_folder + "/" + kind_ + "/index.json");
    listed_ = ParseJson(Files::Get().Read(list)).AsMap();
}

// The steps put off by Soon hold `this`, so they must go before the members do.
PackShelf::~PackShelf() { Scheduler::Get().CancelAll(this); }

std::string PackShelf::Folder() const { return Files::Get().WritablePath() + "device/" + kind_; }

std::string PackShelf::AssetsOf(const std::string& pack) const {
    const auto found = listed_.find(pack);
    const std::string folder = Folder() + "/" + pack;
    const bool is_there = found != listed_.end() && Files::Get().FileExists(folder + kEdition) &&
                          Files::Get().Read(folder + kEdition) == found->second["md5"].AsText();
    return is_there ? folder + "/assets" : "";
}

void PackShelf::Soon(const std::string& pack, std::function<void()> step) {
    Scheduler::Get().Once(this, pack, 0, [step = std::move(step)](float) { step(); });
}

void PackShelf::Get(const std::string& pack, Listener listener) {
    if (IsRunning(pack)) return;
    // The job exists before any step is put off, so IsRunning holds at once and a second Get can't
    // replace the listener.
    running_[pack].listener = std::move(listener);
    if (!listed_.contains(pack)) return Soon(pack, [=, this] { End(pack, kUnknownPack); });
    if (!AssetsOf(pack).empty()) return Soon(pack, [=, this] { End(pack, kNoError); });
    Try(pack);
}

void PackShelf::Try(const std::string& pack) {
    Job& job = running_.at(pack);
    // The reference stays valid because a map doesn't move its entries, and the job owns the fetch
    // that holds this callback.
    const auto tell = [&job](int percent) {
        if (std::exchange(job.percent, percent) != percent) job.listener.progress(percent);
    };
    // On a retry this replaces the fetch whose callback is still running; Fetch allows that by
    // moving the callback out before calling it. The archive has the same name on each server, so
    // the new fetch goes on from the bytes that have arrived.
    job.fetch = std::make_unique<Fetch>(
        ContentAddress(host_, job.server) + kind_ + "/" + pack + ".zip", Folder() + "/" + pack + ".zip",
        [tell](int64_t loaded, int64_t total) {
            // Rounds down to steps of 5, so 37 percent is told as 35. 100 is left to the end of
            // the fetch, and a total of 0 never reaches the division.
            if (loaded < total) tell(static_cast<int>(loaded * 100 / total) / kPercentStep * kPercentStep);
        },
        [=, this](const Fetch::Result& result) {
            if (!result.error.empty()) return Retry(pack, kNoAnswer);
            tell(100);
            Soon(pack, [=, this] { Install(pack) ? End(pack, kNoError) : Retry(pack, kDamaged); });
        });
}

void PackShelf::Retry(const std::string& pack, Error error) {
    // With three servers the indexes 0, 1 and 2 are tried, and the third failure ends the job with
    // its own error.
    if (++running_.at(pack).server < std::ssize(host_.content_servers)) return Try(pack);
    End(pack, error);
}

bool PackShelf::Install(const std::string& pack) const {
    Files& files = Files::Get();
    const Value& entry = listed_.at(pack);
    const std::string folder = Folder() + "/" + pack, archive = folder + ".zip", aside = folder + ".new";
    files.RemoveFolder(aside);
    // The edition is written last: HoldsExactly would count it as an extra file, and its presence
    // marks a pack that passed the check.
    bool is_good = UnpackArchive(archive, aside) && HoldsExactly(aside, entry["files"].AsMap()) &&
                   files.Write(aside + kEdition, entry["md5"].AsText());
    if (is_good) {
        // The old pack is removed only after the new one has passed, so a damaged archive leaves
        // it in place.
        files.RemoveFolder(folder);
        is_good = files.Rename(aside, folder);
    }
    files.RemoveFolder(aside);
    files.RemoveFile(archive);
    files.ForgetLookups();
    return is_good;
}

void PackShelf::End(const std::string& pack, Error error) {
    // The job leaves the map before the listener is called, so the listener may ask for the same
    // pack again.
    if (const auto job = running_.extract(pack)) job.mapped().listener.ended(error);
}

void PackShelf::Cancel(const std::string& pack) {
    // A step left behind would look for a job that End has already removed.
    Scheduler::Get().Cancel(this, pack);
    End(pack, kCancelled);
}

void PackShelf::RemoveAll() {
    for (const auto& [pack, entry] : listed_) Cancel(pack);
    Files::Get().RemoveFolder(Folder());
}

}  // namespace host
