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

    // `begin` runs before the player is asked, `end` when all is settled. It hears whether the other save
    // could be read and, if so, whether this device's records stay. False: there is nothing to settle, and
    // neither runs. `end` doesn't run either if the player refuses a Sure, or after StopSelectArchives.
    using End = std::function<void(bool is_success, bool is_local)>;
    bool SelectArchives(Callback begin, End end);
    bool SelectOldArchive(Callback begin, End end) { return Start(OldAccount, Select, begin, end); }
    bool SelectSocialArchive(Callback begin, End end) { return Start(SocialAccount, Select, begin, end); }
    bool SureArchive(Callback begin, End end);
    bool SureOldArchive(Callback begin, End end) { return Start(OldAccount, Sure, begin, end); }
    bool SureSocialArchive(Callback begin, End end) { return Start(SocialAccount, Sure, begin, end); }
    // Ignores answers still to come. A question that the player sees already stays.
    void StopSelectArchives();

    // For after a cloud check that found newer records in the cloud. `begin` runs when the player has chosen,
    // `end` when the choice is carried out or has failed. False: no choice is needed or possible, and neither
    // runs.
    bool SelectSDKOnlineAndLocal(Callback begin, Callback end);
    bool HandleOstrelRecordsDiscoverData(Callback begin, Callback end);
    // The same for a player who signs out; it takes nothing over. If they choose the cloud's save, `cloud`
    // runs at once, else `local` when this device's save has replaced the cloud's, or that has failed.
    bool SelectForSignOut(Callback cloud, Callback local);

private:
    bool Ask(Callback take_cloud, Callback keep_local, bool brings_paid);
    bool Start(EArchive archive, EQuestion question, const Callback& begin, const End& end);

    RecordScreen& screen_;
    std::shared_ptr<int> session_ = std::make_shared<int>(0);  // the newest request's number
};
