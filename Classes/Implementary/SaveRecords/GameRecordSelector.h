// Which save the player goes on with when an account brings one of its own: the archive of an older account,
// the archive of a social account, or the cloud's newer records.
//
// The other save is fetched and compared. Equal saves need no choice; else the player chooses, and the one
// that loses is replaced. Select asks at a login, with both saves side by side; Sure asks for a yes after a
// social account was bound.
#pragma once

#include <functional>
#include <memory>

#include "Core/Callback.h"

class RecordScreen;

class GameRecordSelector {
public:
    enum EArchive { OldAccount, SocialAccount };
    enum EQuestion { Select, Sure };

    static GameRecordSelector* SharedInstance();
    static void Purge();

    explicit GameRecordSelector(RecordScreen& screen) : screen_(screen) {}
    ~GameRecordSelector() { StopSelectArchives(); }

    // `begin` runs before the player is asked, `end` once it is settled: whether the other save could be
    // read, and whether the records on this device stay. False: there is nothing to settle, and neither runs.
    // Nor does `end` when the player refuses a Sure, or after StopSelectArchives.
    using End = std::function<void(bool is_success, bool is_local)>;
    bool SelectArchives(Callback begin, End end);
    bool SelectOldArchive(Callback begin, End end) { return Start(OldAccount, Select, begin, end); }
    bool SelectSocialArchive(Callback begin, End end) { return Start(SocialAccount, Select, begin, end); }
    bool SureArchive(Callback begin, End end);
    bool SureOldArchive(Callback begin, End end) { return Start(OldAccount, Sure, begin, end); }
    bool SureSocialArchive(Callback begin, End end) { return Start(SocialAccount, Sure, begin, end); }
    // Answers still to come count no more. A question that the player sees already stays.
    void StopSelectArchives();

    // After a cloud check that found newer records there. `begin` runs once the player has chosen, `end` when
    // that is done or has failed. False: no choice is needed or possible, and neither runs.
    bool SelectSDKOnlineAndLocal(Callback begin, Callback end);
    bool HandleOstrelRecordsDiscoverData(Callback begin, Callback end);
    // The same for a player who signs out, and takes nothing over: `cloud` runs at once, `local` when this
    // device's save has won in the cloud or that has failed.
    bool SelectForSignOut(Callback cloud, Callback local);

private:
    bool Ask(Callback take_cloud, Callback keep_local, bool brings_paid);
    bool Start(EArchive archive, EQuestion question, const Callback& begin, const End& end);

    RecordScreen& screen_;
    std::shared_ptr<int> session_ = std::make_shared<int>(0);  // the newest request's number
};
