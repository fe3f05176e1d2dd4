// Settles which save the player goes on with when an account has a save of its own: the archive of an older
// account, the archive of a social account, or the cloud's newer records.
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

    // `begin` runs before the player is asked, `end` when all is settled. `end` hears whether the other save
    // could be read and, if so, whether this device's records stay. False: there is nothing to settle, and
    // neither runs. `end` doesn't run either if the player says no to a Sure question, or after
    // StopSelectArchives.
    using End = std::function<void(bool is_success, bool is_local)>;
    bool SelectArchives(Callback begin, End end);
    bool SelectOldArchive(Callback begin, End end) { return Start(OldAccount, Select, begin, end); }
    bool SelectSocialArchive(Callback begin, End end) { return Start(SocialAccount, Select, begin, end); }
    bool SureArchive(Callback begin, End end);
    bool SureOldArchive(Callback begin, End end) { return Start(OldAccount, Sure, begin, end); }
    bool SureSocialArchive(Callback begin, End end) { return Start(SocialAccount, Sure, begin, end); }
    // Ignores answers still to come. A question that the player sees already stays.
    void StopSelectArchives();

    // To be called after a cloud check has found newer records in the cloud. `begin` runs when the player has
    // chosen, `end` when the choice is carried out or has failed. False: no choice is needed or possible, and
    // neither runs.
    bool SelectSDKOnlineAndLocal(Callback begin, Callback end);
    bool HandleOstrelRecordsDiscoverData(Callback begin, Callback end);
    // Asks a player who signs out which save counts, and takes nothing over. If they choose the cloud's save,
    // `cloud` runs at once. Otherwise `local` runs when this device's save has replaced the cloud's, or has
    // failed to.
    bool SelectForSignOut(Callback cloud, Callback local);

private:
    bool Ask(Callback take_cloud, Callback keep_local, bool brings_paid);
    bool Start(EArchive archive, EQuestion question, const Callback& begin, const End& end);

    RecordScreen& screen_;
    std::shared_ptr<int> session_ = std::make_shared<int>(0);  // the newest request's number
};
