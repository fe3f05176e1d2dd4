/*
 * Signs the player in through the host, and reads and uploads rank lists there. Callbacks are put
 * into their slots before the host is called, so that they are ready for its answer. In China's
 * channels the rank methods do nothing, while the logins work the same everywhere.
 */
#include "Platform/Facade/FirebaseServices.h"

#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"

using namespace host_facts;

namespace {

// Shared by the check and the login, so both wait in the same two entries and an answer doesn't
// tell which of them asked.
void Await(FirebaseServices::OnFirebaseLogin done, FirebaseServices::PhotoPath photo) {
    Slot::Once(Entry::FirebaseLogin, std::move(done));
    Slot::Provide(Entry::FirebasePhotoPath, std::move(photo));
}

}  // namespace

bool FirebaseServices::CheckFirebaseLogin(OnFirebaseLogin done, PhotoPath photo) {
    Await(std::move(done), std::move(photo));
    // The result is the host's immediate answer; `done` is separate and gets the login itself.
    return AskFlag(kLogin, "CheckFirebaseLogin");
}

void FirebaseServices::FirebaseLogin(OnFirebaseLogin done, PhotoPath photo, bool flag) {
    Await(std::move(done), std::move(photo));
    Tell(kLogin, "FirebaseLogin", flag);
}

bool FirebaseServices::FirebaseLogout() { return AskFlag(kLogin, "FirebaseLogout"); }

void FirebaseServices::VisitorLogin(std::function<void(text, bool)> done) {
    Slot::Once(Entry::VisitorLogin, std::move(done));
    Tell(kLogin, "VisitorLogin");
}

void FirebaseServices::CheckRankList(text database, text path, int64_t number, OnRankEntry on_entry,
                                     std::function<void(int)> on_state,
                                     std::function<std::string(text)> photo) {
    // Leaves before any slot is touched, so none of the three callbacks runs and the caller isn't
    // told.
    if (Channel().IsChinaChannel()) return;
    Slot::Provide(Entry::RankEntry, std::move(on_entry));
    Slot::Kept(Entry::RankState, std::move(on_state));
    Slot::Provide(Entry::RankPhotoPath, std::move(photo));
    Tell(kDatabase, "CheckRankList", database, path, number);
}

void FirebaseServices::UploadUserRankScore(text database, text path, text user_id, text first, text second,
                                           int64_t score) {
    // Nothing is reported back, whether the score was sent or skipped.
    if (!Channel().IsChinaChannel())
        Tell(kDatabase, "UploadUserRankScore", database, path, user_id, first, second, score);
}
