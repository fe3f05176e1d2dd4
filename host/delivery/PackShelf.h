// The packs of one service on this device. A pack is unzipped aside and compared with the service's own list,
// so it lies in its folder whole or not at all. After a failure or a damaged pack the next server is tried.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Value.h"

namespace host {

class Fetch;
class Host;

class PackShelf {
public:
    enum Error { kNoError, kUnknownPack, kNoAnswer, kDamaged, kCancelled };
    struct Listener {
        std::function<void(int percent)> progress;  // 100: the pack is being unzipped
        std::function<void(Error)> ended;
    };

    // `kind`: "packs" or "hot". The list is empty unless the game was started with this --delivery.
    PackShelf(Host& host, std::string kind);
    ~PackShelf();

    const Value::Map& listed() const { return listed_; }
    std::string Folder() const;                           // of all packs, without a closing "/"
    std::string AssetsOf(const std::string& pack) const;  // empty: `pack` isn't installed
    bool IsRunning(const std::string& pack) const { return running_.contains(pack); }

    // Does nothing while `pack` is already being fetched. Never calls the listener before it returns.
    void Get(const std::string& pack, Listener listener);
    void Cancel(const std::string& pack);
    void RemoveAll();

private:
    struct Job {
        Listener listener;
        int server = 0, percent = -1;
        std::unique_ptr<Fetch> fetch;
    };
    void Try(const std::string& pack);
    void Retry(const std::string& pack, Error error);
    bool Install(const std::string& pack) const;
    void End(const std::string& pack, Error error);
    void Soon(const std::string& pack, std::function<void()> step);

    Host& host_;
    const std::string kind_;
    Value::Map listed_;  // by name: {"md5", "files": {PATH: {"md5"}}}
    std::map<std::string, Job> running_;
};

}  // namespace host
