// How an event's life begins, runs out and ends.
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

using namespace ActivityKinds;
using ActivityCalendar::kDay;

namespace {

// From this party on, adventures stay alive past their time until their menu has shown the ranking.
constexpr int kFirstRankedAdventure = 3041;

bool ContestKeeps(const ActivityInfo& event) {
    const CookingSkillPlayerList& contest = CookingRivals();
    // Without an opened ranking, or with a wrong start date, nothing holds the contest back from
    // ending.
    if (!contest.rank_opened() || event.IsLifeDateError()) return false;
    if ((event.IsRunning() && !contest.show_over_rank()) || event.IsAliveDay()) return true;
    const RankingInfo* leader = contest.GetRankingInfo(0);
    // The player has won if the finished ranking's first place is the player's own, or if its
    // score is below the event's progress. An empty first place means no win.
    const bool has_won =
        contest.IsOverRanking() && leader && (leader->is_user || leader->score < event.progress());
    // A winner keeps the event until as many rewards were taken as the row lists.
    return has_won && event.reward_got_count() < event.static_activity()->reward_size();
}

bool RoadKeeps(const ActivityInfo& event) {
    // This check also changes state, as it resets the road's reward infos before counting. The
    // road stays while a reward is counted or a box can be claimed; -1 means no box.
    ChefRoad().ResetRewardInfos();
    return ChefRoad().GetRewardNums(true) > 0 || ChefRoad().NextClaimableBox(&event) != -1;
}

// The event's time left. When it is over, a lottery goes on for a time of grace; then its menu ends the
// event. Once no menu shows the event, Lottery() counts the time of grace.
float SecondsToPlay(const ActivityInfo& event) {
    if (event.Is(ActivityType::kLottery) && Lottery().IsAlive()) return Lottery().GetGraceLeftSecs();
    const int left = event.life_left_secs();
    if (left > 0 || !event.Is(ActivityType::kLottery) || !event.IsRunning()) return static_cast<float>(left);
    const int64_t grace = ConstantValue(ConstantId::kLotteryGraceSecs);
    // With a grace of 600 seconds and an end 200 seconds ago, 400 are left. Past the grace the
    // result is negative.
    return static_cast<float>(grace - Utils::getSecondsDistanceDate(event.GetActivityEndDate()));
}

void HandOverToLottery(const ActivityInfo& event) {
    // KeepsLife() can come here again at later attempts to end the event, so a lottery that is
    // already alive is not started twice.
    if (!Lottery().IsAlive()) Lottery().StartTick(&event);
    Lottery().CheckLotteryLife(&event);
}

}  // namespace

// --- Time

int64_t ActivityInfo::SecondsAlive() const { return Utils::getSecondsDistanceDate(life_date_); }

bool ActivityInfo::IsAliveDay() const { return IsAlive() && SecondsAlive() >= 1 && SecondsAlive() <= kDay; }

// A start more than a day in the future counts as an error, unless IsClockBehind() accounts for
// it. Smaller differences are tolerated.
bool ActivityInfo::IsLifeDateError() const { return IsAlive() && SecondsAlive() < -kDay && !IsClockBehind(); }

bool ActivityInfo::IsLifeDateOut() const {
    // The life is over at exactly its duration. Both parts need a living event, so without a life
    // the answer is false.
    return IsLifeDateError() || (IsAlive() && SecondsAlive() >= GetDuration());
}

int ActivityInfo::GetLifeLeftSecs() const {
    if (IsDevParty()) return ActivityCalendar::kHour;
    // A living event with no levels ahead and no quiz question has nothing left to play and counts
    // as over, whatever the calendar says.
    if (IsLifeDateOut() || (IsAlive() && !HasLevelsAhead() && !HasQuizQuestion())) return 0;
    // If the clock stands before the start, the wait is added to the duration, up to one day: with
    // a duration of 172800 and a start 3600 seconds ahead, 176400 are left.
    if (IsAlive() && SecondsAlive() < 0)
        return static_cast<int>(GetDuration() - std::max<int64_t>(SecondsAlive(), -kDay));
    const int left = ActivityCalendar::SecondsLeft(*row_);
    const bool by_weekday = row_->date_type() <= StaticActivity::kRota;
    // The turn check comes last because it can take this party off the played list. A party that
    // must let another go first has no time left.
    return left > 0 && by_weekday && CheckMainLinePartyWeekLifeStartLimit() ? 0 : left;
}

std::string ActivityInfo::GetActivityEndDate() const {
    return IsAlive() ? Utils::getSystemTimeFormatForDayAddSec(life_date_, GetDuration()) : "";
}

int ActivityInfo::GetChefRoadPassDay() const {
    const int left = GetLifeLeftSecs();
    // Counts full days: with a duration of 7 days and 5.5 left, 1 has passed. max() covers a time
    // left above the duration, which a clock before the start can cause.
    return left > 0 ? std::max(GetDuration() - left, 0) / kDay : 0;
}

bool ActivityInfo::IsExceedActivityOpenData(const char* date) const {
    if (IsLifeDateOut()) return true;
    if (row_->date_type() == StaticActivity::kOnce) return Utils::IsExceedData(row_->date().c_str());
    if (row_->date_type() != StaticActivity::kYearly) return false;
    // A yearly date needs a year in front of it; without `date` there is none, and the event
    // counts as past.
    if (!date || !*date) return true;
    return Utils::IsExceedData((std::to_string(Utils::ToInt(date)) + "|" + row_->date()).c_str());
}

std::string ActivityInfo::GetCurLeftTimeStr() const { return Texts().time_str(SecondsToPlay(*this), false); }

float ActivityInfo::GetActivityTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(SecondsToPlay(*this));
}

// --- Checks

bool ActivityInfo::IsInUse() const {
    // IsCurLoadingGamePlayScreen() is true from the tap on "Play" until the player leaves the level's result.
    return menus_ > 0 || (is_started_ && Screens().IsCurLoadingGamePlayScreen());
}

void ActivityInfo::Tick() {
    // An event can run out and still stay alive, so the flag keeps RunOut() from being repeated on
    // each tick. CheckLifeEnd() and StartLife() clear it.
    if (!has_run_out_) CheckTime();
}

void ActivityInfo::CheckTime() {
    // An event in use is left alone; the flag stays unset, so a later tick tries again.
    if (IsInUse() || !IsLifeDateOut() || IsDevParty()) return;
    RunOut();
    // EndLife() may have refused, so the list is refreshed only if the life is really gone.
    if (!IsAlive()) ActivityHud::RefreshList();
}

void ActivityInfo::RunOut() {
    // Set before EndLife() and kept even if that refuses. RankStop() also comes before it, because
    // EndLife() disposes of the ranking.
    has_run_out_ = true;
    // A cooking contest that the player has begun goes on to the end of its day.
    if (!Is(kCookingSkill)) RankStop();
    EndLife(false);
}

bool ActivityInfo::CheckLifeEnd() {
    // An event whose time is out does not end while a menu or level still uses it.
    if (!IsAlive() || (IsInUse() && IsTimeOut())) return false;
    // A ranked event with a wrong start date is ended by force, since otherwise KeepsLife() would
    // hold it while it is running.
    if (EndLife(Is(kRanks) && IsLifeDateError())) return true;
    has_run_out_ = false;
    if (IsTimeOut()) {
        // RunOut() stops the ranking and tries EndLife() once more, which is why CheckLife() reads
        // IsAlive() afterwards and not this method's result.
        RunOut();
    } else {
        CheckActivity();
        CheckPartyChapterLevelsInfo(false);
        CheckForceRankActive();
    }
    return false;
}

bool ActivityInfo::CheckLifeStart() { return StartLife(); }

bool ActivityInfo::CheckLife() {
    // The old life must end first, since CanStartLife() refuses a living event; this way one call
    // can end a life and begin the next.
    CheckLifeEnd();
    CheckLifeStart();
    return IsAlive() && !(Is(kCookingSkill) && CookingRivals().show_over_rank());
}

bool ActivityInfo::CheckNewActivity() {
    if (Is(kPondTreasure)) CheckPondTreasure(true);
    return IsNew();
}

bool ActivityInfo::HasLife(bool started) {
    if (!IsAlive() && !IsOpen()) return false;
    if (!CheckActivityCsbFile()) return false;
    // The order matters: CanStartLife() may fetch content and is asked only if the event has no
    // fitting life yet.
    return (started ? IsRunning() : IsAlive()) || CanStartLife() || CheckNewActivity();
}

bool ActivityInfo::CheckActivity() {
    if (IsRunning() && Is(kPlainGoods) && IsGotFinalReward()) EndActivity();
    return IsRunning();
}

// --- Beginning

bool ActivityInfo::CanStartLife() {
    // The files are checked last, so content is fetched only for an event that nothing else holds
    // back. Until it has arrived, the answer stays false.
    if (!CanStartSummaryActivityLife() || IsAlive() || CheckLifeLimit(true)) return false;
    if (CheckActivityCsbFile()) return true;
    ActivityContent::FetchWithItsCity(*this);
    return false;
}

bool ActivityInfo::StartLife() {
    if (!CanStartLife()) return false;
    Settings::Batch batch;
    // The life is dated back so that it ends with the calendar: with a duration of 3 days and 2
    // left, it began a day ago. The time left is worked out before life_date_ changes.
    life_date_ = Utils::getSystemTimeFormatForDay(GetDuration() - GetLifeLeftSecs());
    time_stamp = reward_got_count_ = progress_ = 0;
    progress_add = progress_before = 0;
    is_continue_ = is_started_ = has_run_out_ = false;
    // kPondTreasure stays at 1; for other kinds the count tells one life from the next.
    life_count_ = Is(kPondTreasure) ? 1 : life_count_ + 1;
    DealSpecialActivityInit();
    ResetGifts();
    StartClearRankInfo();
    RankActive();
    Events().AddPlayedMainLineSingleParty(this);
    HandleFeatureActivtyProgress(true);
    Save();
    return true;
}

void ActivityInfo::ClearCustomData() {
    // kPondTreasure carries its kPlayed bit over into the next life and loses the other bits.
    custom_data_ = Is(kPondTreasure) ? custom_data_ & kPlayed : 0;
    custom_data2_ = custom_data4_ = 0;
}

void ActivityInfo::DealSpecialActivityInit() {
    if (Is(kChefRoads) && ChefRoad().steps().empty()) ChefRoad().Initialize();
    if (Is(kDiceParty)) DiceBoard().Reset();
    if (Is(kCommonRanks)) {
        // Common ranks clear only this value and keep custom_data_ and custom_data2_.
        custom_data4_ = 0;
        Events().SynRankChefData(GetActivityType(), nullptr);
    } else {
        ClearCustomData();
    }
    // EndLife() undoes this with -1.
    if (Is(kBigSingleParties)) User().SetAniActivityId(GetActivityID());
    if (Is(kLottery)) {
        Lottery().ResetLotteryData();
        Lottery().SetIsFirstPurchase(true);
    }
}

bool ActivityInfo::StartActivity() {
    if (!CheckNewActivity()) return false;
    Settings::Batch batch;
    is_started_ = true;
    ResetLovePrograss();
    Save();
    CheckPartyChapterLevelsInfo(IsNeedUseChapterCurIndexParty());
    Events().ClearActivitySortIndex();
    InitSpecialActivity();
    ActivityHud::RefreshList();
    return true;
}

void ActivityInfo::InitSpecialActivity() {
    if (Is(kChefRoads)) ChefRoad().Reset();
    if (Is(kSingleRanks)) PlayerLists::GetSingleEndlessList()->ResetInitData(this);
}

// --- End

bool ActivityInfo::EndActivity() {
    if (!is_started_) return false;
    // Cleared before EndLife(), because KeepsLife() looks at it: a lottery would otherwise be
    // handed over and stay alive.
    is_started_ = false;
    // EndLife() saves when it succeeds; if it refuses, the cleared flag still has to be saved
    // here.
    if (!EndLife(false)) Save();
    Events().ClearActivitySortIndex();
    ActivityHud::RefreshList();
    return true;
}

bool ActivityInfo::CanEndLife() const {
    if (!IsAlive()) return false;
    // While time is left, a life can end only if the event was closed or the map rules it out.
    if (IsOpen() && !CheckActivityMapLimit() && GetLifeLeftSecs() > 0) return false;
    // A reward still to be taken holds a running event, but not one with a wrong start date.
    return IsLifeDateError() || !(IsRunning() && CanGetReward());
}

// Some kinds stay alive until their menu has shown a result and ends them with `force`.
bool ActivityInfo::KeepsLife(bool force) {
    // The contest and the road are asked before `force` is looked at, so even a forced end waits
    // for them.
    if (Is(kCookingSkill)) return ContestKeeps(*this);
    if (Is(kChefRoads)) return RoadKeeps(*this);
    if (force) return false;
    if (Is(kMotorBoatRace)) return CheckMotorBoatRaceRobotResultData() == 0;  // until its prize is paid
    if (Is(kLottery) && is_started_) {  // in a lottery that wasn't started, nothing is left to play
        HandOverToLottery(*this);
        return true;
    }
    if (Is(kMagic)) return custom_data2_ > 0;  // a run is played to its end
    if (Is(kOvercomeDial)) return HasDialTurn();
    if (Is(kDriveIn)) return IsRunning() && HasEarnedPrize();
    if (Is(kTennisPK)) return time_stamp != 0;  // until the result of a match was shown
    // Applies only while no reward was taken; after the first one, the event may end with its
    // time.
    if (Is(kLevels)) return IsRunning() && !IsAnyRewardGot() && (HasLostPrize() || HasPrizeAtStake());
    const bool is_ranked =
        Is(kAdventureParty) ? GetActivityID() >= kFirstRankedAdventure : Is({kSingleRanks, kCommonRanks});
    return is_ranked && IsRunning();
}

bool ActivityInfo::EndLife(bool force) {
    // `force` skips CanEndLife() but not KeepsLife().
    if ((!force && !CanEndLife()) || KeepsLife(force)) return false;
    Settings::Batch batch;
    // Must be read before life_date_ is cleared below, as must the end date. The end is kept in
    // time_stamp for HasJustRunOut(); a life that ends early leaves 0 there.
    const bool has_run_out = IsAlive() && SecondsAlive() >= GetDuration();
    time_stamp = has_run_out ? Utils::ToLong(GetActivityEndDate()) : 0;
    if (Is(kDiceParty)) DiceBoard().Reset();
    if (Is(kMotorBoatRace)) BoatRivals().CleanMotorBoatRaceRobot(true);
    // Kinds in kWithRankLevel carry their custom data over into the next life.
    if (!Is(kWithRankLevel)) ClearCustomData();
    is_started_ = is_continue_ = is_give_up_ = false;
    RankDispose();
    life_date_.clear();
    progress_ = reward_got_count_ = 0;
    // kPondTreasure keeps custom_list beyond its life, but custom_list2 is cleared for it too.
    if (!Is(kPondTreasure)) custom_list.clear();
    custom_list2.clear();
    EndGifts();
    ClearActivityData();
    Save();
    if (Is(kBigSingleParties)) User().SetAniActivityId(-1);
    return true;
}

void ActivityInfo::ClearActivityData() {
    if (Is(kBigSingleParties)) PlayerLists::GetSingleEndlessList()->Reset();
}
