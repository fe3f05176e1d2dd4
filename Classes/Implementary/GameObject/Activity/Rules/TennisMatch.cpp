/*
 * Runs a timed match against a robot on top of the event's own fields, so a TennisMatch holds no
 * state and can be made anew wherever it's needed. Begin picks a rival by strength and fills the
 * fields, CountLevel decides at a level's start whether it counts, and End clears them for the
 * next match. The start time doubles as the sign that a match is on. Wins outlive the match and
 * set the next rival and prize.
 */
#include "Implementary/GameObject/Activity/Rules/TennisMatch.h"

#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"

namespace {

// The order must match the list that Begin writes, since Stored reads by these indexes. The
// score's place is filled with 0, while rival_score asks the list of rivals.
enum { kFace, kName, kScore, kRival };  // places in the event's `custom_list`

}  // namespace

// With exactly 3600 seconds left a match can't begin; it takes more than that.
bool TennisMatch::CanBegin() const { return !IsBegun() && event_.life_left_secs() > kSecs; }

void TennisMatch::Begin() {
    const Settings::Batch together;
    TennisRivals().OpenActiveBegin();
    const int id = TennisRivals().GetRobotPlayerIdByType(strength());
    const RankPlayerInfo* rival = TennisRivals().rank_player_info(id);
    // Without a rival's record the face and name are 0, but the id is kept, as the score is looked
    // up by it.
    event_.custom_list = {rival ? rival->head_icon : 0, rival ? rival->name_id : 0, 0, id};
    event_.time_stamp = Clock::Get().Seconds();
    event_.SetProgress(0);
    event_.SetMatchCounts(true);
    Events().SaveActivities();
}

bool TennisMatch::IsBegun() const { return event_.time_stamp != 0; }

// Negative once the hour has passed, and 0 if no match is on, so IsOver also asks IsBegun.
// Fractions are cut off: with half a second left this gives 0, and the match is over.
int TennisMatch::SecondsLeft() const {
    return IsBegun() ? static_cast<int>(event_.time_stamp + kSecs - Clock::Get().Seconds()) : 0;
}

void TennisMatch::CountLevel() const {
    event_.SetMatchCounts(SecondsLeft() > 0);
    Events().SaveActivities();
}

void TennisMatch::End(bool won) {
    const Settings::Batch together;
    // Raises wins(), on which Prize and strength depend. Whoever shows this match's prize must
    // therefore read it before End.
    if (won) event_.SetCustomData4(wins() + 1);
    event_.time_stamp = 0;
    event_.custom_list.clear();
    event_.SetProgress(0);
    event_.SetMatchCounts(false);
    TennisRivals().RankDispose();
    Events().SaveActivities();
}

int TennisMatch::Stored(int index) const { return EntryOr0(event_.custom_list, index); }
int TennisMatch::rival_face() const { return Stored(kFace); }
int TennisMatch::rival_name() const { return Stored(kName); }
int TennisMatch::rival_score() const { return TennisRivals().GetScoreByPlayerId(Stored(kRival)); }
int TennisMatch::score() const { return event_.progress(); }
int TennisMatch::wins() const { return event_.custom_data4(); }

TennisMatch::Result TennisMatch::GetResult() const {
    return score() > rival_score() ? kWon : score() < rival_score() ? kLost : kDrawn;
}

// Once all prizes are won, each further win brings the last prize again.
const RewardInfo* TennisMatch::Prize() const {
    const IntList& prizes = event_.static_activity()->reward_ids();
    const int last = static_cast<int>(prizes.size()) - 1;
    // With 3 prizes, wins 0, 1 and 2 pick one each, and 5 wins still pick index 2.
    return last < 0 ? nullptr : PlayerLists::GetRewardList()->reward(prizes[std::min(wins(), last)]);
}
